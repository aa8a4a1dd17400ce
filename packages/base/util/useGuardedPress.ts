import { useCallback, useRef, useState } from 'react';
import { PressGuard } from './PressGuard';

/** The press handler of a button that ignores presses right after one that ran, and while its work goes on. */
export function useGuardedPress(action?: () => unknown): { busy: boolean; press(): void } {
  const [guard] = useState(() => new PressGuard());
  const [busy, setBusy] = useState(false);
  const working = useRef(false);
  const latest = useRef(action);
  latest.current = action;

  const press = useCallback(() => {
    if (working.current) return;
    const result = guard.onPress(() => latest.current?.());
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
  }, [guard]);

  return { busy, press };
}
