import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { useEffect } from 'react';
import { AppState } from 'react-native';
import { afterNextFrame } from './afterNextFrame';

/** Calls back whenever the user returns to the app, once that frame is painted. */
export function useAppReturn(callback: () => void, isActive = true): void {
  const run = useLatestCallback(callback);
  useEffect(() => {
    if (!isActive) return undefined;
    let cancel: (() => void) | undefined;
    const subscription = AppState.addEventListener('change', (state) => {
      cancel?.();
      cancel = state === 'active' ? afterNextFrame(run) : undefined;
    });
    return () => {
      subscription.remove();
      cancel?.();
    };
  }, [isActive, run]);
}
