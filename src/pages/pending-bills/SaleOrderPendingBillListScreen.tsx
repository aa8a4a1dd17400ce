/*
 * Binds the page of pending bills to sale orders: `withLocalStore` provides the store, and the
 * matching kind supplies form and printing. The two belong together.
 */
import { withLocalStore } from '@client/base/container/storeContainer';
import { saleOrderKind } from '@/billing/kinds/saleOrder';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PendingBillList } from './PendingBillList';
import { SaleOrderPendingBillListStore } from './SaleOrderPendingBillListStore';

export const SaleOrderPendingBillListScreen = withLocalStore(
  ({ route }: ScreenProps<'SaleOrderPendingBillList'>) => (
    <PendingBillList params={route.params} kind={saleOrderKind} />
  ),
  SaleOrderPendingBillListStore,
);
