/*
 * Shows one saved bill with its actions; the id and the type come from the route. The store holds
 * the loaded bill, `useBillDetail` supplies `reload` and `run` for it, and the button lists are
 * worked out from the store on each render. A pressed key is looked up in one `actions` object,
 * which merges the page's actions, the bill's actions and two that are defined here. As the
 * component is an observer, a change in the store data it reads renders it again and so renews the
 * buttons.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import type { SalesBillInfo } from '@client/contract/saleDeliveries';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { BillType } from '@/billing/BillType';
import { kindOf } from '@/billing/kinds/allKinds';
import { restOf } from '@/billing/SavedBill';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { savedBillSource } from '../region-control/billSource';
import { useBillRegionControl } from '../region-control/useBillRegionControl';
import { BillContent } from './BillContent';
import { billActions, COPY_TARGETS } from './billActions';
import { billButtons, MORE_KEYS } from './billButtons';
import { BillTypeMap } from './billKinds';
import { DetailBottomBar } from './DetailBottomBar';
import { NewBillDetailStore } from './NewBillDetailStore';
import { pageActions } from './pageActions';
import { useBillDetail } from './useBillDetail';

const NewBillDetail = observer(function NewBillDetail({ navigation, route }: ScreenProps<'NewBillDetail'>) {
  const { id, billType = BillType.Sale, onBtnClick, hideEditBtn } = route.params;
  const { t } = useTranslation();
  const store = useLocalStore<NewBillDetailStore>();
  const { reload, run } = useBillDetail(store, id, billType);
  // The hook runs for every type, since hooks may not be called conditionally. Only the flag
  // depends on the kind, and a type without a kind counts as false.
  const billRegionControl = useBillRegionControl(Boolean(kindOf(billType)?.hasAreaControl));
  const { data: bill, appStore, bizParamStore } = store;

  // Later entries win: a key that both spreads have takes its function from `billActions`.
  const actions = {
    ...pageActions(store, { navigation, reload }),
    ...billActions(store, {
      navigation,
      reload,
      close: () => {},
      copyTargets: COPY_TARGETS.filter((target) => target !== 'purchaseOrder' || !appStore.isWms),
      // A plain copy is pushed, so this bill stays underneath. A copy as another kind replaces the
      // page, except for the two sale forms: 'SaleBillForm' is pushed, 'PurchaseOrderBillForm'
      // replaces.
      openCopy(form, params, isCopyAs) {
        const staysOpen = !isCopyAs || form === 'SaleBillForm' || form === 'SaleOrderBillForm';
        navigation[staysOpen ? 'push' : 'replace'](form, params);
      },
      onPrinted: () => onBtnClick?.('print', id),
      onDisabled() {
        onBtnClick?.('discard', id);
        // In the right pane the page is the first one, and stays unless its list closes it.
        return navigation.canGoBack() ? navigation.goBack() : reload();
      },
    }),
    regionControl() {
      const result = billRegionControl?.(() => savedBillSource(billType, store.data));
      if (result) navigation.push('RegionControl', { ...result, title: t('regionControl') });
    },
    // `moreBtns` is declared further down, which works because this runs on a press, after the
    // render has filled it. The menu gets titles only, so its index must refer to the same array;
    // an index outside it does nothing.
    more: () =>
      showBottomModalMenus(
        { topTitle: t('moreActions'), options: moreBtns.map(({ title }) => title) },
        (index) => {
          const chosen = moreBtns[index];
          if (chosen) void run(actions[chosen.key]);
        },
      ),
  };

  const moreBtns = [
    ...(bill && billRegionControl ? [{ key: 'regionControl' as const, title: t('regionControl') }] : []),
    ...billButtons(store, ['fileid', ...MORE_KEYS, 'oweEdit', 'deleteOweReopen', 'discard']),
  ];
  const btns = [
    ...(moreBtns.length ? [{ key: 'more' as const, title: t('more') }] : []),
    ...billButtons(store, ['remark', 'logistics']),
  ];
  // Without a first element `edit` is undefined, so the header word is missing both when the route
  // hides it and when the bill may not be edited.
  const [edit] = hideEditBtn ? [] : billButtons(store, ['edit']);
  const hasTrack = Boolean(bill) && !appStore.isWms && billType !== BillType.check;
  // A sale leads to its deliveries only in separate mode or while something is left to deliver;
  // other types skip that test. Before the load the rest is taken from an empty object.
  const deliversLater = billType !== BillType.Sale || bizParamStore.isSeparateMode || restOf(bill ?? {}) > 0;

  function openSalesBill({ salesBillId }: SalesBillInfo) {
    if (!store.permissionSvc.hasPermission(permissionMap.sale.detail.id))
      return toast.show(t('noPermission'));
    navigation.push('NewBillDetail', { id: salesBillId, billType: BillType.Sale });
  }

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={BillTypeMap[billType]?.name}
        rightItem={
          <View style={styles.words}>
            {hasTrack && (
              <HeaderWord
                text={t('operationHistory')}
                testID="bill_detail_track_btn"
                onPress={() => actions.changeTrack()}
              />
            )}
            {edit && <HeaderWord text={edit.title} testID="bill_detail_edit_btn" onPress={actions.edit} />}
          </View>
        }
      />
      <BillContent
        store={store}
        known={route.params}
        onRetry={reload}
        onPartnerPress={actions.openPartner}
        onSalesBillPress={openSalesBill}
        onDeliveriesPress={
          hasTrack && store.detail.finish && deliversLater ? () => actions.changeTrack('send') : undefined
        }
        onCollectRecordPress={actions.collectRecord}
        onSettlePress={actions.settle}
      />
      <DetailBottomBar
        btns={btns}
        rightBtns={billButtons(store, ['print', 'share'])}
        onPress={(key) => void run(actions[key])}
      />
    </View>
  );
});

/** One saved bill of any kind, with its actions. */
export const NewBillDetailScreen = withLocalStore(NewBillDetail, NewBillDetailStore);

const styles = StyleSheet.create({ page: { flex: 1 }, words: { flexDirection: 'row' } });
