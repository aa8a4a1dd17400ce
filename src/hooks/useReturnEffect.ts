import { useEffect, useRef } from 'react';
import { useFocusEffect } from './useFocusEffect';

/** Runs `effect` when the user returns to a page, or to the app while the page is shown, but not when it opens. */
export function useReturnEffect(isShown: boolean, effect: () => void): void {
  const wasAway = useRef(!isShown);
  useFocusEffect(isShown, () => {
    if (wasAway.current) effect();
    wasAway.current = true;
  });
  // Another page may open above this one before its first frame.
  useEffect(() => {
    if (!isShown) wasAway.current = true;
  }, [isShown]);
}
