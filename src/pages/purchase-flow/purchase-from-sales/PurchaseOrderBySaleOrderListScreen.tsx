import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { purchaseOrderKind } from '@/billing/kinds/purchaseOrder';
import { saleOrderKind } from '@/billing/kinds/saleOrder';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PurchaseOrderBySaleOrderListStore } from './PurchaseOrderBySaleOrderListStore';

function PurchaseOrderBySaleOrderList({ navigation }: ScreenProps<'PurchaseOrderBySaleOrderList'>) {
  const store = useLocalStore<PurchaseOrderBySaleOrderListStore>();
  const load = useListLoad(store);
  const reload = () => void load(true);
  useBillChanges(purchaseOrderKind, reload);
  useBillChanges(saleOrderKind, reload);
  return (
    <PageTableScreen
      store={store}
      onItemClick={({ originData }) =>
        navigation.navigate('PurchaseOrderBySaleOrderForm', store.needsOf(originData))
      }
    />
  );
}

/** What sale orders need, by provider. */
export const PurchaseOrderBySaleOrderListScreen = withLocalStore(
  PurchaseOrderBySaleOrderList,
  PurchaseOrderBySaleOrderListStore,
);
