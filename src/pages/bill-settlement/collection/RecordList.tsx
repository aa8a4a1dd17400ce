/*
 * Connects a RecordListStore to the refreshable list: it passes on the rows and the refresh state,
 * and picks what to show when there are no rows. Pulling down and the retry button run the same
 * refresh, which the store carries out.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { type ListHandle, RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { observer } from 'mobx-react-lite';
import { type ReactElement, useRef } from 'react';
import { View } from 'react-native';
import type { RecordListStore } from './RecordListStore';

interface RecordListProps<Row extends object> {
  store: RecordListStore<Row>;
  header: ReactElement;
  gap: number;
  renderRow(row: Row): ReactElement;
}

/** All rows of a store below a header, with the states of loading. */
export const RecordList = observer(function RecordList<Row extends object>(props: RecordListProps<Row>) {
  const { store, header, gap, renderRow } = props;
  const { t } = useTranslation();
  const list = useRef<ListHandle>(null);
  const { refreshState, hasLoaded } = store;

  // The list handle is null until the list is mounted, hence the optional call. The store handles
  // a failed load itself, so the promise isn't awaited.
  function refresh() {
    list.current?.scrollToOffset({ offset: 0, animated: true });
    void store.refresh();
  }
  // Covers the time before a first successful load. The store reports Failure only in that time,
  // so a later failed refresh keeps the rows or the empty notice.
  const pending =
    refreshState === RefreshState.Failure ? (
      <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={refresh} />
    ) : (
      <LoadingRows />
    );
  return (
    <RefreshListView
      listRef={list}
      data={store.items}
      refreshState={refreshState}
      ListHeaderComponent={header}
      ListEmptyComponent={hasLoaded ? <EmptyView emptyViewType="NODATA" /> : pending}
      ItemSeparatorComponent={() => <View style={{ height: gap }} />}
      renderItem={({ item }) => renderRow(item)}
      onHeaderRefresh={refresh}
    />
  );
});
