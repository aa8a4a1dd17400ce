/*
 * Shows the picking bills of an order as a list of checkboxes, with the goods of the checked ones
 * below and a confirm button at the foot. The bills, the checked set and the goods live in the
 * OrderBillsStore that the caller passes in; the view loads them on mount and redraws as an
 * observer when they change. A press on a bill toggles it in the store, which then fetches the
 * goods again. What confirming does is up to the caller, who reads the checked bills from the same
 * store.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import { ReserveFlagEnum } from '@client/contract/warehouse';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { Tag } from '@client/vek-component/controls/Tag';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { InfoRow } from '@client/vek-component/layout/InfoRow';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { type PropsWithChildren, useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { OrderSkuTable, PickedGoodsTable } from './GoodsTable';
import type { OrderBillsStore } from './OrderBillsStore';
import { useShowOrderDetailInMerge } from './useShowOrderDetailInMerge';

interface OrderBillsViewProps {
  /**
   * Its `billId` and `flag` have to be set before the view mounts, since the first effect loads
   * with them.
   */
  store: OrderBillsStore;
  remark?: string;
  confirmTitle: string;
  /** Whether the confirm button has to wait. */
  isBusy?: boolean;
  /**
   * The result is ignored, so an async handler has to deal with its own failures and to set
   * `isBusy` while it runs.
   */
  onConfirm(): unknown;
  onClose(): void;
}

/** The picking bills of an order with their goods. The user checks those to combine. */
export const OrderBillsView = observer(function OrderBillsView(props: OrderBillsViewProps) {
  const { store, remark, confirmTitle, isBusy, onConfirm, onClose } = props;
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const showsOrder = useShowOrderDetailInMerge();
  // `load` lets a failed request for the bills reject, so the message is shown here. The effect
  // runs again only for another store object; changing `billId` on the same store does not load
  // anew.
  useEffect(() => {
    store.load().catch((error: Error) => alertHelper.alert(error.message));
  }, [store]);
  // Needs no catch like the one above, because `loadOrderDetail` runs its request through
  // `runWithLoading` and returns early if that was not ok. The two effects do not wait for each
  // other. The details are fetched even while their section is still closed.
  useEffect(() => {
    if (showsOrder) void store.loadOrderDetail();
  }, [store, showsOrder]);

  return (
    <TallSheet title={i18n.t('pickingDetails')} onClose={onClose}>
      <ScrollView style={styles.page}>
        {remark && (
          <InfoRow
            style={styles.remark}
            infos={[{ title: i18n.t('note'), value: remark, width: 'full', numberOfLines: 3 }]}
          />
        )}
        {store.pickingOrderList.map((bill) => {
          // Comparing by identity works because `checkedBills` is filtered from `pickingOrderList`
          // and so holds the same row objects. Copies of the rows would all appear unchecked.
          const isChecked = store.checkedBills.includes(bill);
          return (
            <Pressable
              key={bill.id}
              role="checkbox"
              aria-label={bill.billNo}
              aria-checked={isChecked}
              style={styles.bill}
              onPress={() => store.toggle(bill.id)}
            >
              <CheckBox checked={isChecked} />
              <View style={styles.texts}>
                <View style={styles.billNo}>
                  <EText style={styles.name}>{bill.billNo}</EText>
                  {bill.reserveFlag === ReserveFlagEnum.Reserved && (
                    <Tag size="small" type="outline" title={i18n.t('reservedTag')} color={colors.blueColor} />
                  )}
                </View>
                <InfoRow
                  infos={[
                    {
                      title: i18n.t('quantity'),
                      value: bill.totalActualNum
                        ? punctuate`${bill.totalPlanNum} (${i18n.t('pickedQuantity')}：${bill.totalActualNum})`
                        : bill.totalPlanNum,
                      width: 'full',
                    },
                    { title: i18n.t('pickingStaff'), value: bill.assignStaffName },
                    {
                      title: i18n.t('pickingUpdatedTime'),
                      value: dateUtil.stringFromDate(bill.optime, dateUtil.shortDayFormatter),
                      width: 'full',
                    },
                  ]}
                />
              </View>
            </Pressable>
          );
        })}
        <Section title={i18n.t('combinedGoodsList')} isOpenAtFirst>
          <PickedGoodsTable rows={store.goodsList} />
        </Section>
        {showsOrder && (
          <Section title={i18n.t('order_detail_section_title')}>
            <OrderSkuTable rows={store.orderDetailList ?? []} />
          </Section>
        )}
      </ScrollView>
      <View style={styles.foot}>
        <ActionButton size="large" title={confirmTitle} disabled={isBusy} onPress={onConfirm} />
      </View>
    </TallSheet>
  );
});

/**
 * A titled part of the page that opens and closes when its title is pressed. While it is closed
 * its children are not mounted, so any state inside them is lost on closing.
 */
function Section({
  title,
  isOpenAtFirst = false,
  children,
}: PropsWithChildren<{ title: string; isOpenAtFirst?: boolean }>) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // `isOpenAtFirst` counts for the first render only; afterwards the user's presses decide.
  const [isOpen, setOpen] = useState(isOpenAtFirst);
  return (
    <>
      <Pressable role="button" aria-expanded={isOpen} style={styles.section} onPress={() => setOpen(!isOpen)}>
        <EText style={styles.name}>{title}</EText>
        <IconFont
          name="youjiantou"
          size={16}
          color={colors.secondaryInfoColor}
          style={isOpen && styles.turned}
        />
      </Pressable>
      {isOpen && children}
    </>
  );
}

/**
 * `turned` rotates the icon of an open section by a quarter turn; a closed one has the icon as it
 * is drawn. `page` takes the height that is left, which keeps the button at the foot in view while
 * the bills scroll.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1 },
    remark: { paddingHorizontal: space.hSpacingSm, paddingTop: 8 },
    bill: {
      flexDirection: 'row',
      gap: 10,
      paddingVertical: 10,
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    texts: { flex: 1 },
    billNo: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    section: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      paddingHorizontal: space.hSpacingSm,
    },
    turned: { transform: [{ rotate: '90deg' }] },
    foot: { padding: 10 },
  });
