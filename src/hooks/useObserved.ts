import { reaction } from 'mobx';
import { useCallback, useRef, useSyncExternalStore } from 'react';

/**
 * Reads a value from observable state and re-renders the caller when it changes, even if the caller is not an
 * observer.
 */
export function useObserved<Value extends string | number | boolean | undefined>(read: () => Value): Value {
  const latest = useRef(read);
  latest.current = read;
  const subscribe = useCallback((listener: () => void) => reaction(() => latest.current(), listener), []);
  return useSyncExternalStore(subscribe, read);
}
