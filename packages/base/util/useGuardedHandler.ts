import { useCallback, useRef, useState } from 'react';
import { PressGuard } from './PressGuard';

/**
 * A press handler that ignores presses within `interval` ms of the last one and while its promise is pending.
 * `onBusy` is told when that begins and ends.
 */
export function useGuardedHandler<Args extends unknown[] = []>(
  action?: (...args: Args) => unknown,
  interval?: number,
  onBusy?: (busy: boolean) => void,
): (...args: Args) => void {
  const [guard] = useState(() => new PressGuard(interval));
  const working = useRef(false);
  const latest = useRef({ action, onBusy });
  latest.current = { action, onBusy };

  return useCallback(
    (...args: Args) => {
      if (working.current) return;
      const result = guard.onPress(() => latest.current.action?.(...args));
      if (!(result instanceof Promise)) return;
      const setWorking = (isWorking: boolean) => {
        working.current = isWorking;
        latest.current.onBusy?.(isWorking);
      };
      setWorking(true);
      result.then(
        () => setWorking(false),
        (error) => {
          setWorking(false);
          throw error;
        },
      );
    },
    [guard],
  );
}
