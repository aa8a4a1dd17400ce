/*
 * Wraps the by-bill list with a local store of its own and fills the tab's header with the export
 * menu built from that same store.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import type { BillCenterTabProps } from '../BillCenterTab';
import { ByBillList } from '../by-bill/ByBillList';
import { useNavItems } from '../useNavItems';
import { BillCenterSaleListStore } from './BillCenterSaleListStore';
import { useSaleExports } from './useSaleExports';

function SaleList(props: BillCenterTabProps) {
  const store = useLocalStore<BillCenterSaleListStore>();
  // The hook's result is memoised, as useNavItems needs an array that stays the same between
  // renders.
  useNavItems(props.superStore, 'byBill', useSaleExports(store));
  return <ByBillList {...props} />;
}

export const BillCenterSaleListView = withLocalStore(SaleList, BillCenterSaleListStore);
