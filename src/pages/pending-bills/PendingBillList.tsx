import { useGlobalData, useLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { useEffect, useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import type { purchaseKind } from '@/billing/kinds/purchase';
import type { saleKind } from '@/billing/kinds/sale';
import type { saleOrderKind } from '@/billing/kinds/saleOrder';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PrintSvc } from '@/core/print/PrintSvc';
import type { PendingBillListStore } from './PendingBillListStore';
import type { PendingListParams, ResumedBill } from './pendingParams';

interface PendingBillListProps {
  params: PendingListParams | undefined;
  kind: typeof saleKind | typeof saleOrderKind | typeof purchaseKind;
}

/** The page of a `PendingBillListStore`. A form shows it as a route or with `showSidePanel`. */
export function PendingBillList({ params, kind }: PendingBillListProps) {
  const { printType } = kind;
  const { form } = kind.routes;
  const { t } = useTranslation();
  const store = useLocalStore<PendingBillListStore>();
  const navigation = useNavigation();
  const printSvc = useGlobalData(PrintSvc);
  const load = useListLoad(store);
  const { completeHandler, dwItem } = params ?? {};

  useLayoutEffect(() => {
    if (dwItem) store.defaultFilterUpdate({ dwid: { value: dwItem.value, paramValue: dwItem.paramValue } });
  }, [store, dwItem]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another partner needs another first page
  useEffect(() => void load(true), [load, dwItem]);
  useBillChanges(kind, () => load(true));

  function resume(id: string) {
    const bill: ResumedBill = {
      id,
      pendingBill: true,
      ...(form === 'SaleBillForm' && { isFromPending: true }),
    };
    if (completeHandler) completeHandler(bill);
    else navigation.navigate(form, { ...bill, key: `${id}_${Date.now()}` });
  }

  function print(pk: string) {
    printSvc.printBill(
      { printType, param: { pk }, callback: () => load(true), navigateCallBack: modalPortal.hide },
      navigation,
    );
  }

  async function share(pk: string) {
    const { ok } = await runWithLoading(() => store.share(pk));
    if (ok) await load(true);
  }

  const disable = (pk: string) => runWithLoading(() => store.disableBill(pk), { success: t('7nkz1is') });

  function confirmAction(pk: string, action: string | undefined) {
    if (action === 'print') alertHelper.alertConfirm(t('_bill.askToPrint'), () => print(pk));
    else if (action === 'share') alertHelper.alertConfirm(t('_bill.askToShare'), () => share(pk));
    else alertHelper.alertConfirm(t('fCUzEA'), () => disable(pk));
  }

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('batch_temp_list')}
        alwaysShowBackItem
        onGoBack={navigation.canGoBack() ? undefined : () => navigation.goBack()}
      />
      <PaneSafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
        <PageTableView
          store={store}
          subCompLoad
          onItemClick={({ originData }) => resume(originData.id)}
          onSwipeItemClick={({ originData }, { key }) => confirmAction(originData.id, key)}
        />
      </PaneSafeAreaView>
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
