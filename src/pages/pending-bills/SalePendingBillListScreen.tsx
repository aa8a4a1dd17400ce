/*
 * Binds the page of pending bills to sales: the sale store holds the rows, and the sale kind
 * decides how they are resumed and printed.
 */
import { withLocalStore } from '@client/base/container/storeContainer';
import { saleKind } from '@/billing/kinds/sale';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PendingBillList } from './PendingBillList';
import { SalePendingBillListStore } from './SalePendingBillListStore';

export const SalePendingBillListScreen = withLocalStore(
  ({ route }: ScreenProps<'SalePendingBillList'>) => (
    <PendingBillList params={route.params} kind={saleKind} />
  ),
  SalePendingBillListStore,
);
