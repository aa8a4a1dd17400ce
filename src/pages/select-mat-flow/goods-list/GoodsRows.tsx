import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { observer } from 'mobx-react-lite';
import { useCallback } from 'react';
import type { GoodsListItem } from '../list/SelectMatsStore';
import { GoodsCell } from './GoodsCell';
import { handleFooterRefresh, isNearListBottom, shouldTriggerFooterRefresh } from './paging';
import type { SelectMatsFlow } from './SelectMatsFlow';

/** The list outside quick billing. */
export const GoodsRows = observer(function GoodsRows({ flow }: { flow: SelectMatsFlow }) {
  const { store } = flow;
  const look = store.cellLook;
  const hasChecks = flow.params.mode === 'multiChoose';

  const renderItem = useCallback(
    ({ item }: { item: GoodsListItem }) => (
      <GoodsCell
        row={item}
        look={look}
        pickedText={store.getPickedText(item)}
        checked={hasChecks ? Boolean(item.checked) : undefined}
        onPress={() => flow.onGoodsItemClick(item)}
      />
    ),
    [flow, store, look, hasChecks],
  );

  function loadMore() {
    if (shouldTriggerFooterRefresh(store.refreshState)) handleFooterRefresh(store, alertHelper.alert);
  }

  return (
    <RefreshListView
      listRef={flow.list}
      testID="goods-list"
      data={store.items}
      renderItem={renderItem}
      keyExtractor={({ id }) => id}
      refreshState={store.refreshState}
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      ListEmptyComponent={<NoGoods flow={flow} />}
      onHeaderRefresh={() => flow.headerRefresh()}
      onFooterRefresh={loadMore}
      // The list reports its end once; scrolling on retries a page that failed or was cancelled.
      onScroll={(event) => store.items.length >= store.pageSize && isNearListBottom(event) && loadMore()}
    />
  );
});

const NoGoods = observer(function NoGoods({ flow }: { flow: SelectMatsFlow }) {
  const { t } = useTranslation();
  if (flow.firstPage === 'loading') return <LoadingRows />;
  if (flow.firstPage === 'failed') {
    return (
      <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={() => flow.refresh()} />
    );
  }
  const { appliedFilters } = flow.store.filterStore;
  if (!appliedFilters.length)
    return <EmptyView emptyViewType={flow.store.searchText ? 'SEARCH' : 'NODATA'} />;
  return (
    <EmptyView emptyViewType="SEARCH" desc={[t('nothingMatchesFilter'), ...appliedFilters].join('\n')} />
  );
});
