import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useEffect, useMemo, useRef } from 'react';
import type { PageTableBaseStore } from './PageTableBaseStore';

/** A pause in typing that starts the search. */
const TYPING_PAUSE = 300;

/** Loads a list's pages for its view, and tells the user of a failure as long as the view is there. */
export function usePageLoading(store: PageTableBaseStore<object, object>) {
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
    const load = (isFirst: boolean) => {
      store.load(isFirst).catch((error) => {
        if (isMounted.current) alertHelper.alert(error);
      });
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
  }, [store]);
}
