import type { ListHandle } from '@client/vek-component/refresh-list/RefreshListView';
import { type RefObject, useEffect, useMemo, useRef } from 'react';
import { type Loadable, useListLoad } from './useListLoad';

/** Debounce time of the search input. */
const TYPING_PAUSE = 300;

/** Decides what a list's view loads, and when. */
export function usePageLoading(
  store: Loadable & { setSearchText(text: string): void },
  list?: RefObject<ListHandle | null>,
) {
  const load = useListLoad(store);
  const typing = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(typing.current), []);

  return useMemo(() => {
    const refresh = async () => {
      // This load has the typed text already.
      clearTimeout(typing.current);
      // A new query starts at the top.
      if (await load(true)) list?.current?.scrollToOffset({ offset: 0, animated: false });
    };
    return {
      refresh,
      loadMore: () => load(false),
      search(text: string) {
        store.setSearchText(text);
        clearTimeout(typing.current);
        typing.current = setTimeout(refresh, TYPING_PAUSE);
      },
    };
  }, [store, list, load]);
}
