/*
 * Connects a paged store to a table view: the store holds the rows and the load state, and
 * scrolling or pulling asks it for more. Without rows, the table shows an empty notice after a
 * finished load, and otherwise a load status with a retry.
 */
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { TableView, type TableViewProps } from '@client/vek-component/table/TableView';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { shownState } from '@/components/page-tableview/PageTableView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { StyleRecordsStore } from './StyleRecordsStore';

interface RecordsTableProps<Row extends object> extends Omit<TableViewProps<Row>, 'data'> {
  store: StyleRecordsStore<Row>;
}

/** Loads the first page unless the store has it, and further pages as the user scrolls. */
export const RecordsTable = observer(function RecordsTable<Row extends object>({
  store,
  ...table
}: RecordsTableProps<Row>) {
  const load = useListLoad(store);
  useEffect(() => {
    if (!store.hasLoaded) load(true);
  }, [store, load]);

  // The caller's table props come after hideIndex and can override it, but they can't replace the
  // data or the refresh handlers that follow.
  return (
    <TableView
      hideIndex
      {...table}
      data={store.records}
      refreshState={shownState(store)}
      onHeaderRefresh={() => load(true)}
      onFooterRefresh={() => load(false)}
      ListEmptyComponent={
        store.hasLoaded ? (
          <EmptyView />
        ) : (
          <LoadStatus error={store.failedPage && new Error()} onRetry={() => load(true)} />
        )
      }
    />
  );
});
