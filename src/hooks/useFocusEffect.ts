import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { useEffect, useRef } from 'react';
import { afterNextFrame } from './afterNextFrame';
import { useAppReturn } from './useAppReturn';

/**
 * Runs `effect` whenever a page or a section is shown, also by a return to the app, and when a watched value changes while
 * it is. The page is painted first: even sending a request would delay that on a cheap phone.
 */
export function useFocusEffect(isShown: boolean, effect: () => void, watched: readonly unknown[] = []): void {
  const run = useLatestCallback(effect);
  const wasShown = useRef(false);
  useEffect(() => {
    const opens = isShown && !wasShown.current;
    wasShown.current = isShown;
    if (opens) return afterNextFrame(run);
    if (isShown) run();
    return undefined;
  }, [isShown, run, ...watched]);
  useAppReturn(run, isShown);
}
