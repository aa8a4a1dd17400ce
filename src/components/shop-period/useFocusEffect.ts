import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { useEffect } from 'react';

/** Runs `effect` whenever the section is shown, and when a watched value changes while it is. */
export function useFocusEffect(isShown: boolean, effect: () => void, watched: readonly unknown[] = []): void {
  const run = useLatestCallback(effect);
  useEffect(() => {
    if (isShown) run();
  }, [isShown, run, ...watched]);
}
