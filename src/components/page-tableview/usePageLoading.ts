import { alertHelper } from '@client/base/dialogs/alertHelper';
import { type RefObject, useEffect, useMemo, useRef } from 'react';
import type { ListHandle } from '@/components/refresh-list/RefreshListView';
import type { PageTableBaseStore } from './PageTableBaseStore';

/** A pause in typing that starts the search. */
const TYPING_PAUSE = 300;

/** Loads a list's pages for its view, and tells the user of a failure as long as the view is there. */
export function usePageLoading(
  store: PageTableBaseStore<object, object>,
  list: RefObject<ListHandle | null>,
) {
  const isMounted = useRef(false);
  const typing = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
      clearTimeout(typing.current);
    };
  }, []);

  return useMemo(() => {
    const load = async (isFirst: boolean) => {
      try {
        await store.load(isFirst);
        // What the user has asked for anew begins with its best rows.
        if (isFirst) list.current?.scrollToOffset({ offset: 0, animated: false });
      } catch (error) {
        if (isMounted.current) alertHelper.alert(error as Error);
      }
    };
    return {
      refresh: () => load(true),
      loadMore: () => load(false),
      search(text: string) {
        store.setSearchText(text);
        clearTimeout(typing.current);
        typing.current = setTimeout(() => load(true), TYPING_PAUSE);
      },
    };
  }, [store, list]);
}
