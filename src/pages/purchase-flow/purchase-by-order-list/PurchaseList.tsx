import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { purchaseOrderKind } from '@/billing/kinds/purchaseOrder';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { ReportList } from '@/components/report/ReportList';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PurchaseBillByOrderListStore } from './PurchaseBillByOrderListStore';

const PurchaseBillByOrderList = observer(function PurchaseBillByOrderList({
  route,
}: ScreenProps<'PurchaseBillByOrderList'>) {
  const store = useLocalStore<PurchaseBillByOrderListStore>();
  const load = useListLoad(store);
  useLayoutEffect(() => store.startWith(route.params), [store, route.params]);
  useBillChanges(purchaseOrderKind, () => void load(true));
  return (
    <HeaderPage titleItem={store.title}>
      <ReportList />
    </HeaderPage>
  );
});

/** The orders of which goods are still to be received. */
export const PurchaseList = withLocalStore(PurchaseBillByOrderList, PurchaseBillByOrderListStore);
