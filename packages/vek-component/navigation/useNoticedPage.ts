import { NOTICE_MS } from '@client/base/util/PressGuard';
import { useCallback, useEffect, useRef } from 'react';
import { useNavigation } from './useNavigation';

/** Returns a function that tells whether the page around a component has been displayed for `NOTICE_MS`. */
export function useNoticedPage(): () => boolean {
  const navigation = useNavigation();
  const shownAt = useRef(0);
  useEffect(() => {
    const noteShown = () => {
      shownAt.current = Date.now();
    };
    noteShown();
    return navigation?.addListener('focus', noteShown);
  }, [navigation]);
  // A clock that was set back must not block the buttons.
  return useCallback(() => Math.abs(Date.now() - shownAt.current) >= NOTICE_MS, []);
}
