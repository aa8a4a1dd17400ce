import type { ListHandle } from '@client/vek-component/refresh-list/RefreshListView';
import { useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent } from 'react-native';

/**
 * For a list with an overview above pinned tabs. When `firstRow` changes, a list that was scrolled past the overview
 * returns to its first row. The content is always tall enough for the tabs to stay pinned: their pinned copy would
 * otherwise unmount, and its search field would lose the focus while the user types.
 */
export function usePinnedTabs(firstRow: unknown) {
  const listRef = useRef<ListHandle>(null);
  const offset = useRef(0);
  const [overviewHeight, setOverviewHeight] = useState(0);
  const [listHeight, setListHeight] = useState(0);
  const pinnedAt = Math.ceil(overviewHeight) + 1;

  // biome-ignore lint/correctness/useExhaustiveDependencies: only other rows move the list
  useEffect(() => {
    if (offset.current > pinnedAt) listRef.current?.scrollToOffset({ offset: pinnedAt, animated: false });
  }, [firstRow]);

  return {
    onOverviewLayout: ({ nativeEvent }: LayoutChangeEvent) => setOverviewHeight(nativeEvent.layout.height),
    onFrameLayout: ({ nativeEvent }: LayoutChangeEvent) => setListHeight(nativeEvent.layout.height),
    listProps: {
      listRef,
      contentContainerStyle: { minHeight: pinnedAt + listHeight },
      onScroll({ nativeEvent }: { nativeEvent: NativeScrollEvent }) {
        offset.current = nativeEvent.contentOffset.y;
      },
    },
  };
}
