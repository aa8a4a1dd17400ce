import { useCallback, useRef, useState } from 'react';
import { PressGuard } from './PressGuard';

/** A press handler that ignores presses within `interval` ms of the last one and while its promise is pending. */
export function useGuardedPress<Args extends unknown[] = []>(
  action?: (...args: Args) => unknown,
  interval?: number,
): { busy: boolean; press(...args: Args): void } {
  const [guard] = useState(() => new PressGuard(interval));
  const [busy, setBusy] = useState(false);
  const working = useRef(false);
  const latest = useRef(action);
  latest.current = action;

  const press = useCallback(
    (...args: Args) => {
      if (working.current) return;
      const result = guard.onPress(() => latest.current?.(...args));
      if (!(result instanceof Promise)) return;
      working.current = true;
      setBusy(true);
      const end = () => {
        working.current = false;
        setBusy(false);
      };
      result.then(end, (error) => {
        end();
        throw error;
      });
    },
    [guard],
  );

  return { busy, press };
}
