import { type EffectCallback, useLayoutEffect, useRef, useState } from 'react';

/**
 * Runs `setUp` for the page's store before the first paint, and its result when the page unmounts. Until then it returns
 * false, and a page that renders nothing meanwhile renders its content once, not twice.
 */
export function useSetUp(store: object, setUp: EffectCallback): boolean {
  const [preparedStore, setPreparedStore] = useState<object>();
  const first = useRef(setUp);
  useLayoutEffect(() => {
    const end = first.current();
    setPreparedStore(store);
    return end;
  }, [store]);
  return preparedStore === store;
}
