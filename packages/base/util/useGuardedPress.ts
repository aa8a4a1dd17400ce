import { useState } from 'react';
import { useGuardedHandler } from './useGuardedHandler';

/** `useGuardedHandler` for a component that shows whether it is busy, and is rendered again when that changes. */
export function useGuardedPress<Args extends unknown[] = []>(
  action?: (...args: Args) => unknown,
  interval?: number,
): { busy: boolean; press(...args: Args): void } {
  const [busy, setBusy] = useState(false);
  return { busy, press: useGuardedHandler(action, interval, setBusy) };
}
