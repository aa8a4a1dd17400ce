/*
 * Binds the page of pending bills to purchases: `withLocalStore` provides the purchase store, and
 * the matching kind supplies form and printing. Both have to be changed together.
 */
import { withLocalStore } from '@client/base/container/storeContainer';
import { purchaseKind } from '@/billing/kinds/purchase';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PendingBillList } from './PendingBillList';
import { PurchasePendingBillListStore } from './PurchasePendingBillListStore';

export const PurchasePendingBillListScreen = withLocalStore(
  ({ route }: ScreenProps<'PurchasePendingBillList'>) => (
    <PendingBillList params={route.params} kind={purchaseKind} />
  ),
  PurchasePendingBillListStore,
);
