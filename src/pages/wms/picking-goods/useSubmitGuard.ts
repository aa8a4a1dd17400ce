import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { useEffect, useRef, useState } from 'react';

interface SubmitGuardOptions {
  /** After how many milliseconds `onTimeout` is called. The action still runs. */
  timeoutMs?: number;
  /** Called instead of an action that is started while another one runs. */
  onDuplicate?(action: string): void;
  onTimeout?(action: string): void;
}

/** Runs one submit action of a screen at a time. */
export function useSubmitGuard({ timeoutMs = 10_000, onDuplicate, onTimeout }: SubmitGuardOptions = {}) {
  const [pendingAction, setPendingAction] = useState<string>();
  const running = useRef<string>(undefined);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isMounted = useRef(true);

  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
      clearTimeout(timer.current);
    };
  }, []);

  const run = useLatestCallback(async (action: string, fn: () => unknown): Promise<void> => {
    if (running.current) return onDuplicate?.(action);
    running.current = action;
    setPendingAction(action);
    clearTimeout(timer.current);
    timer.current = setTimeout(() => onTimeout?.(action), timeoutMs);
    try {
      await fn();
    } finally {
      clearTimeout(timer.current);
      running.current = undefined;
      if (isMounted.current) setPendingAction(undefined);
    }
  });
  return { pendingAction, run };
}
