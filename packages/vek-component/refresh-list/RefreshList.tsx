import { isObservableArray } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { LoadStatus } from '../list/LoadStatus';
import { FREE_POSITION } from '../list/RecycledList';
import { showRow } from '../list/showRow';
import { useScreenFocusEffect } from '../navigation/useScreenFocus';
import {
  appendNoMoreItem,
  isNoMoreItem,
  NO_MORE_ITEM_KEY,
  type NoMoreItem,
  needsLayoutCacheReset,
  resolveFooterState,
} from './footerRules';
import { ListFooter } from './ListFooter';
import { type FlatRefreshListProps, type ListHandle, RefreshListView } from './RefreshListView';
import { RefreshState } from './RefreshState';
import { type Pagination, usePaging } from './usePaging';

type OwnProps = 'refreshState' | 'onHeaderRefresh' | 'onFooterRefresh' | 'listRef';

interface RefreshListProps<Item> extends Omit<FlatRefreshListProps<Item>, OwnProps> {
  pagination: Pagination;
  /** Loads page 1 on mount. */
  initFetch?: boolean;
  /** Another object brings the row with this key into view. */
  scanned?: { key: string };
}

/** A list that asks its store for pages: page 1 on a pull, the next one at the end. Rows are recycled. */
export const RefreshList = observer(function RefreshList<Item>(props: RefreshListProps<Item>) {
  const {
    data,
    pagination,
    initFetch = false,
    scanned,
    renderItem,
    keyExtractor,
    getItemType,
    style,
    ...rest
  } = props;
  const items = isObservableArray(data) ? (data.slice() as Item[]) : data;
  const { load, loadPage, loadMore } = usePaging(pagination, items, initFetch);

  const list = useRef<ListHandle>(null);
  const previous = useRef(items);
  // Must run before the list renders the new rows.
  if (previous.current !== items && needsLayoutCacheReset(previous.current, items))
    list.current?.clearLayoutCacheOnUpdate();
  previous.current = items;
  const { version } = pagination;
  const scrollToTop = () => list.current?.scrollToOffset({ offset: 0, animated: false });
  useEffect(scrollToTop, [version]);
  const seenVersion = useRef(version);
  useScreenFocusEffect((isFocused) => {
    const isChanged = seenVersion.current !== version;
    seenVersion.current = version;
    if (!isFocused || !isChanged) return undefined;
    // The search had a page of its own. A browser scrolls the list only once that page has begun to leave.
    let triesLeft = 6;
    const timer = setInterval(() => {
      scrollToTop();
      triesLeft -= 1;
      if (!triesLeft) clearInterval(timer);
    }, 50);
    return () => clearInterval(timer);
  });
  useEffect(() => {
    if (scanned)
      showRow<Item>(list, (row, index) => !isNoMoreItem(row) && keyExtractor?.(row, index) === scanned.key);
  }, [scanned]);

  function stateOf(): RefreshState {
    if (load?.error) return RefreshState.Failure;
    if (load?.isPulled) return RefreshState.HeaderRefreshing;
    if (load || pagination.loading) return RefreshState.FooterRefreshing;
    return pagination.error ? RefreshState.Failure : RefreshState.Idle;
  }
  const state = stateOf();
  const error = load ? load.error : pagination.error;
  const footer = resolveFooterState(
    state,
    pagination.hasMore || state === RefreshState.Failure,
    items.length,
  );
  const rows = useMemo(() => appendNoMoreItem(items, footer), [items, footer]);
  const isPending = state === RefreshState.Failure || state === RefreshState.FooterRefreshing;

  return (
    <View style={[styles.list, style]}>
      <RefreshListView<Item | NoMoreItem>
        maintainVisibleContentPosition={FREE_POSITION}
        {...rest}
        listRef={list}
        data={rows}
        refreshState={state}
        onHeaderRefresh={() => loadPage(1, true)}
        onFooterRefresh={pagination.hasMore || load?.error ? loadMore : undefined}
        ListEmptyComponent={
          isPending ? <LoadStatus error={error} onRetry={() => loadPage(1)} /> : rest.ListEmptyComponent
        }
        keyExtractor={(row, index) =>
          isNoMoreItem(row) ? NO_MORE_ITEM_KEY : (keyExtractor?.(row, index) ?? String(index))
        }
        getItemType={(row) => (isNoMoreItem(row) ? NO_MORE_ITEM_KEY : (getItemType?.(row) ?? 'row'))}
        renderItem={({ item, index }) =>
          isNoMoreItem(item) ? (
            <ListFooter state={RefreshState.NoMoreData} onRetry={loadMore} />
          ) : (
            renderItem({ item, index })
          )
        }
      />
    </View>
  );
});

const styles = StyleSheet.create({ list: { flex: 1 } });
