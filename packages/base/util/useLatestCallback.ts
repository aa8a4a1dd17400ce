import { useCallback, useLayoutEffect, useRef } from 'react';

/**
 * A stable function that calls the latest `callback`, for use in effects. React 19.2's `useEffectEvent` keeps the
 * first callback in a `memo` component, and every `observer` is one.
 */
export function useLatestCallback<Args extends unknown[], Result>(callback: (...args: Args) => Result) {
  const latest = useRef(callback);
  useLayoutEffect(() => {
    latest.current = callback;
  });
  return useCallback((...args: Args) => latest.current(...args), []);
}
