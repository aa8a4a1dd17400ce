/*
 * Shows the styles as an endless list that hands each row nothing but its id. A row looks up its
 * data in the store, so a price that arrives late redraws that row and not the list. Pulling down,
 * reaching the end and scrolling near it lead to the store's loads, and an empty list explains
 * itself by the state of the first page.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { FREE_POSITION } from '@client/vek-component/list/RecycledList';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { observer } from 'mobx-react-lite';
import { useCallback } from 'react';
import { GoodsCell } from './GoodsCell';
import { handleFooterRefresh, isNearListBottom, shouldTriggerFooterRefresh } from './paging';
import type { SelectMatsFlow } from './SelectMatsFlow';

/**
 * The ids are the keys already. Defined outside the component, the function stays the same between
 * renders.
 */
const keyOf = (id: string) => id;

interface GoodsRowProps {
  flow: SelectMatsFlow;
  id: string;
}

const GoodsRow = observer(function GoodsRow({ flow, id }: GoodsRowProps) {
  const { store } = flow;
  const row = store.itemOf(id);
  // The id may outlive its row for a moment while the list is replaced; such a row draws nothing.
  if (!row) return null;
  return (
    <GoodsCell
      row={row}
      look={store.cellLook}
      pickedText={store.getPickedText(row)}
      checked={flow.params.mode === 'multiChoose' ? Boolean(row.checked) : undefined}
      onPress={() => flow.onGoodsItemClick(row)}
    />
  );
});

/**
 * The list outside quick billing. It holds only the keys of its rows, each of which observes the store by itself: prices
 * and stock arrive after the rows.
 */
export const GoodsRows = observer(function GoodsRows({ flow }: { flow: SelectMatsFlow }) {
  const { store } = flow;
  const ids = store.itemIds;
  // Depends on the flow alone, so a new page of ids doesn't pass the list a new renderItem, which
  // would make it draw the existing rows again.
  const renderItem = useCallback(({ item }: { item: string }) => <GoodsRow flow={flow} id={item} />, [flow]);

  // Called by both the list's end and each scroll event near it, so the refresh state has to be
  // asked before a load starts. The scroll path also needs at least one full page of ids: with a
  // page size of 20, a list of 8 isn't retried.
  function loadMore() {
    if (shouldTriggerFooterRefresh(store.refreshState)) handleFooterRefresh(store, alertHelper.alert);
  }

  return (
    <RefreshListView
      listRef={flow.list}
      testID="goods-list"
      data={ids}
      renderItem={renderItem}
      keyExtractor={keyOf}
      maintainVisibleContentPosition={FREE_POSITION}
      refreshState={store.refreshState}
      keyboardShouldPersistTaps="handled"
      ListEmptyComponent={<NoGoods flow={flow} />}
      onHeaderRefresh={() => flow.headerRefresh()}
      onFooterRefresh={loadMore}
      // The list reports its end once; scrolling on retries a page that failed or was cancelled.
      onScroll={(event) => ids.length >= store.pageSize && isNearListBottom(event) && loadMore()}
    />
  );
});

const NoGoods = observer(function NoGoods({ flow }: { flow: SelectMatsFlow }) {
  const { t } = useTranslation();
  // The list is empty during the first load as well, so loading and failure are told apart before
  // "no goods" is claimed.
  if (flow.firstPage === 'loading') return <LoadingRows />;
  if (flow.firstPage === 'failed') {
    return (
      <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={() => flow.refresh()} />
    );
  }
  const { appliedFilters } = flow.store.filterStore;
  // Without filters, the typed text decides between "nothing found" and "no data". With filters,
  // the message names each on its own line: two filters give three lines.
  if (!appliedFilters.length)
    return <EmptyView emptyViewType={flow.store.searchText ? 'SEARCH' : 'NODATA'} />;
  return (
    <EmptyView emptyViewType="SEARCH" desc={[t('nothingMatchesFilter'), ...appliedFilters].join('\n')} />
  );
});
