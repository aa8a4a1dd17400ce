/*
 * Shows the purchase orders to receive and decides which of two screens does it. PurchaseList
 * looks at the application and at a system parameter and passes its route props on unchanged. The
 * one-by-one screen has a store of its own, takes its first filters from the route and loads again
 * when purchase orders change.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { purchaseOrderKind } from '@/billing/kinds/purchaseOrder';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { ReportList } from '@/components/report/ReportList';
import { AppStore } from '@/core/app/AppStore';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { MultiStockInPropsScreen } from '../merged-stock-in/MultiStockInPropsScreen';
import { PurchaseBillByOrderListStore } from './PurchaseBillByOrderListStore';

/** The value of "pur_order_pured_mode" with which orders are received together. */
const MERGED = '4';

const PurchaseBillByOrderList = observer(function PurchaseBillByOrderList({
  route,
}: ScreenProps<'PurchaseBillByOrderList'>) {
  const store = useLocalStore<PurchaseBillByOrderListStore>();
  const load = useListLoad(store);
  // Layout effects run before ordinary ones, so the opener's filters are in place for a load that
  // starts in an ordinary effect. New route params set the filters again.
  useLayoutEffect(() => store.startWith(route.params), [store, route.params]);
  useBillChanges(purchaseOrderKind, () => void load(true));
  return (
    <HeaderPage titleItem={store.title}>
      <ReportList />
    </HeaderPage>
  );
});

const PurchaseBillByOrderListScreen = withLocalStore(PurchaseBillByOrderList, PurchaseBillByOrderListStore);

/** Receives purchase orders: one by one or, in the shop application of some companies, many at once. */
export const PurchaseList = observer(function PurchaseList(props: ScreenProps<'PurchaseBillByOrderList'>) {
  const { isVEK } = useGlobalData(AppStore);
  const { val } = useGlobalData(BizParamsStore).hasSystemParamPermission('pur_order_pured_mode');
  // Both conditions must hold, and the parameter is compared as text. The two screens are
  // different components, so a change of the result mounts the other one afresh.
  const Screen = isVEK && val === MERGED ? MultiStockInPropsScreen : PurchaseBillByOrderListScreen;
  return <Screen {...props} />;
});
