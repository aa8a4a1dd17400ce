import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useCallback, useEffect, useRef } from 'react';

export interface Loadable {
  load(isFirst: boolean): Promise<unknown>;
}

/**
 * Returns a function that loads the first or next page and resolves to whether it succeeded. Failures are
 * shown to the user while the caller is mounted.
 */
export function useListLoad(store: Loadable): (isFirst: boolean) => Promise<boolean> {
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
