import { reaction } from 'mobx';
import { useCallback, useRef, useSyncExternalStore } from 'react';

/** A value read from observable state. It redraws the caller when it changes, also one that observes nothing itself. */
export function useObserved<Value extends string | number | boolean | undefined>(read: () => Value): Value {
  const latest = useRef(read);
  latest.current = read;
  const subscribe = useCallback((listener: () => void) => reaction(() => latest.current(), listener), []);
  return useSyncExternalStore(subscribe, read);
}
