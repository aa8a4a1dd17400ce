/*
 * Shows the requisitions per bill and ties the list to the rest of the app. The wrapper at the end
 * provides the store that `RequisitionList` picks up. The filter parameters of the tab go into
 * that store, and a change of a requisition calls the list's load again.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { requireGoodsKind } from '@/billing/kinds/requireGoods';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { PageTableExtView } from '@/components/page-tableview/PageTableExtView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { BillCenterTabProps } from '../BillCenterTab';
import { useFilterParams } from '../useFilterParams';
import { RequireGoodsByBillsStore } from './RequireGoodsByBillsStore';

const { form } = requireGoodsKind.routes;

function RequisitionList({ filterParams }: BillCenterTabProps) {
  const store = useLocalStore<RequireGoodsByBillsStore>();
  const navigation = useNavigation();
  const load = useListLoad(store);
  useFilterParams(store, filterParams);
  useBillChanges(requireGoodsKind, () => load(true));
  // Both handlers open the same route: a pressed row passes its id, the add button passes none.
  return (
    <PageTableExtView
      store={store}
      underFloatingBar
      onItemClick={({ originData: { id } }) => navigation.navigate(form, { id })}
      onAddBtnClick={() => navigation.navigate(form)}
    />
  );
}

export const RequireGoodsByBillsView = withLocalStore(RequisitionList, RequireGoodsByBillsStore);
