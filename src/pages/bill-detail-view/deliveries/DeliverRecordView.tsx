/*
 * Shows the deliveries of one sales bill as a paged list under a head with two segments and, in
 * the delivered one, the totals. The bill's id or number goes from the props into a store local to
 * this view, which loads the rows that each card draws. Changes flow back as events: a changed
 * delivery reloads the list, and a disabled one closes the page and reports the sales bill as
 * changed. What a press on a card opens depends on the user's rights.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import { permissionMap } from '@client/contract/permissions';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { Navigation } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { showShareDocument } from '../share/ShareDocument';
import { DELIVERED_SEGMENT, DeliverRecordStore } from './DeliverRecordStore';
import { DeliveryBillItem } from './DeliveryBillItem';
import type { ParsedDeliveryRow } from './deliveryCard';
import { mayUseDelivery } from './deliveryRights';

interface DeliverRecordViewProps {
  /** The sales bill, by id or by number. */
  billid?: string;
  salesBillNo?: string;
  navigation: Navigation;
}

/**
 * As an observer it draws again when the segment, the totals or the rows behind `allSizes` change,
 * since all of them are read while rendering.
 */
const DeliverRecords = observer(function DeliverRecords({
  billid,
  salesBillNo,
  navigation,
}: DeliverRecordViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<DeliverRecordStore>();
  const load = useListLoad(store);
  const { activeIndex, allSizes, bizParamsStore, orderSumrow } = store;
  // Without this right the cards get no `disable` callback and so draw no button for it.
  const mayDisable = store.permissionSvc.hasPermission(permissionMap.sendGoods.bill.edit.id);

  // Layout effects run before the passive effects of the same commit, so the store knows its bill
  // before any load that such an effect starts. Both fields are plain, not observable: setting
  // them neither draws the view again nor loads anything. A prop that becomes undefined clears its
  // field too.
  useLayoutEffect(() => {
    Object.assign(store, { billid, salesBillNo });
  }, [store, billid, salesBillNo]);
  useEvent(DeviceEventEmitter, EventTypes.SaleDeliverBillDidChangedEvent, () => load(true));
  useUnclearChanges(() => store.load(true));

  // The right to see details is checked before anything opens. A user who can edit bills then
  // lands in the delivery form, which gets only the id; others get the detail page, which also
  // receives the number and the print and share values of the row.
  function open({ id, billNo, printCount, shareFlag }: ParsedDeliveryRow) {
    if (!mayUseDelivery('detail')) return toast.show(t('noPermission'));
    if (store.userStore.isCanEditBill) return navigation.push('SaleDeliverBillForm', { pk: id });
    navigation.push('NewBillDetail', {
      id,
      orderNo: billNo,
      billType: store.billType,
      printCount,
      shareCount: shareFlag,
    });
  }

  async function disable(id: string) {
    if (!(await askToConfirm(t('confirmVoidBill')))) return;
    // A failed request ends here: the page stays open and no event goes out.
    if (!(await runWithLoading(() => store.disableBill(id), { success: t('voided') })).ok) return;
    navigation.goBack();
    // When the sales bill is known only by its number, there is no id to put in the event, so none
    // is sent.
    if (billid) DeviceEventEmitter.emit(EventTypes.saleBillDidChangedSuccessEvent, { pk: billid });
  }

  // The store must change first, because its question reads `activeIndex`. Loading before that
  // would ask for the rows of the segment just left.
  function changeSegment(index: number) {
    store.changeSegment(index);
    void load(true);
  }

  // Joined to the quantity only if the user may see money: a quantity of 12 reads as the prefix
  // and "12", followed by " | " and this text where money is shown.
  const amount = bizParamsStore.moneyText(orderSumrow.mat_money);
  const segments = (
    <View style={styles.head}>
      <View style={styles.segments}>
        {store.segmentData().map((title, index) => (
          <Pressable
            key={title}
            role="button"
            aria-pressed={index === activeIndex}
            hitSlop={4}
            style={[styles.segment, index === activeIndex && styles.activeSegment]}
            onPress={() => changeSegment(index)}
          >
            <EText style={[styles.text, index === activeIndex && styles.activeText]}>{title}</EText>
          </Pressable>
        ))}
      </View>
      {activeIndex === DELIVERED_SEGMENT && numberOf(orderSumrow.num) > 0 && (
        <EText style={styles.text}>
          {`${t('deliveredGoodsPrefix')}${orderSumrow.num}${bizParamsStore.isShowMoney() ? ` | ${amount}` : ''}`}
        </EText>
      )}
    </View>
  );

  // Each item is the model built by `getItemFormModel`, hence the row under `originData`. Every
  // card gets the same `allSizes`, taken from all loaded rows and not just its own.
  return (
    <PageTableView
      store={store}
      insertTipView={segments}
      onRenderItemHandler={({ item: { originData: row } }) => (
        <DeliveryBillItem
          data={row}
          allSizes={allSizes}
          onHeaderClick={() => open(row)}
          share={() => showShareDocument({ billId: row.id, billType: store.billType })}
          disable={mayDisable ? () => disable(row.id) : undefined}
        />
      )}
    />
  );
});

/** The deliveries of one sales bill, in an account that keeps them as bills of their own. */
export const DeliverRecordView = withLocalStore(DeliverRecords, DeliverRecordStore);

/**
 * `flex: 1` gives the segments equal widths. The active styles come later in the style arrays and
 * so override the base colours.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    head: {
      gap: 8,
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    segments: { flexDirection: 'row', gap: 8 },
    segment: {
      flex: 1,
      minHeight: 36,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    activeSegment: { backgroundColor: colors.lightOrangeBackgColor },
    text: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    activeText: { fontWeight: '600', color: colors.navKeyInfoColor },
  });
