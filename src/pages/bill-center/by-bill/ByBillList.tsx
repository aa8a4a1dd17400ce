/*
 * Binds a `ByBillListStore` to the table view and keeps its rows current. Filters come in from the
 * page, the store is registered with `superStore` as the list `byBill`, and presses on a row go
 * out to `useBillActions`. Swipe items and the "more" sheet both end in `actions.run` with the row
 * and a key, so a new key needs handling there and not here.
 */
import { useLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useEffect, useLayoutEffect } from 'react';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { PageTableExtView } from '@/components/page-tableview/PageTableExtView';
import { showExpandSlide } from '@/components/table-list-cell/TableCellExpandSlide';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { BillCenterTabProps } from '../BillCenterTab';
import { useFilterParams } from '../useFilterParams';
import type { ByBillListStore, ListedBill } from './ByBillListStore';
import { useBillActions } from './useBillActions';

/** The list of a `ByBillListStore`. */
export function ByBillList({ superStore, filterParams }: BillCenterTabProps) {
  const store = useLocalStore<ByBillListStore<ListedBill>>();
  const navigation = useNavigation();
  const actions = useBillActions(store);
  const { kind } = store;

  useFilterParams(store, filterParams);
  useLayoutEffect(() => superStore.addList('byBill', store), [superStore, store]);
  // A change may also concern other bills, such as those that a voided bill had offset.
  useBillChanges(kind, () => void store.reloadShown().catch(alertHelper.alert));
  // Printing alters one mark of one bill, so the row is patched in place instead of reloading the
  // list. A kind without a `printEvent` gets no listener here, and `useBillActions` then announces
  // its prints on the kind's general event.
  useEffect(() => {
    const printed = kind.printEvent?.addListener((change) => store.markPrinted(change?.pk));
    return () => printed?.remove();
  }, [kind, store]);

  return (
    <PageTableExtView
      store={store}
      underFloatingBar
      onItemClick={actions.open}
      onSwipeItemClick={(row, { key }) => actions.run(row, key)}
      onMoreActionItemClick={({ key }, row) => actions.run(row, key)}
      onExpandItemClick={(row) => showExpandSlide(row, () => store.onExpandItemClick(row))}
      onAddBtnClick={() => store.openForm(navigation)}
    />
  );
}
