import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useCallback, useEffect, useRef } from 'react';
import type { PageTableBaseStore } from './PageTableBaseStore';

/**
 * Loads a list's first or next page; answers whether it came. The user is told of a failure as long as the caller is
 * mounted.
 */
export function useListLoad(
  store: Pick<PageTableBaseStore<object, object>, 'load'>,
): (isFirst: boolean) => Promise<boolean> {
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);

  return useCallback(
    async (isFirst) => {
      try {
        await store.load(isFirst);
        return true;
      } catch (error) {
        if (isMounted.current) alertHelper.alert(error as Error);
        return false;
      }
    },
    [store],
  );
}
