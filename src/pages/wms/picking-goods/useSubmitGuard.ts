import { useCallback, useRef } from 'react';

/** Runs one submit action of a screen at a time. Another one that is started meanwhile is ignored. */
export function useSubmitGuard(): (action: () => unknown) => Promise<void> {
  const isRunning = useRef(false);
  return useCallback(async (action) => {
    if (isRunning.current) return;
    isRunning.current = true;
    try {
      await action();
    } finally {
      isRunning.current = false;
    }
  }, []);
}
