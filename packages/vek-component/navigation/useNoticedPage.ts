import { NOTICE_MS } from '@client/base/util/PressGuard';
import type { EventArg, NavigationProp, ParamListBase } from '@react-navigation/native';
import { useCallback, useEffect, useRef } from 'react';
import { useNavigation } from './useNavigation';

/** So long must a page have stood still. */
const REST_MS = 200;
/** A page counts as at rest after this time, even if the end of its transition is never reported. */
const LONGEST_TRANSITION_MS = 1000;

/** Without `data` if the screen is a tab. */
type Transition = EventArg<string, false, { closing: boolean } | undefined>;

/** The transitions of a page in its stack or between tabs. */
interface TransitionEvents {
  addListener(type: 'transitionStart' | 'transitionEnd', listener: (event: Transition) => void): () => void;
}

/**
 * Returns a function to call for each press. It tells whether the user has seen the page around a component: it has been
 * displayed for `NOTICE_MS`, and no longer slides in.
 */
export function useNoticedPage(): () => boolean {
  const navigation = useNavigation() as (NavigationProp<ParamListBase> & TransitionEvents) | undefined;
  const shownAt = useRef(0);
  /** In the future while the page slides in. */
  const restsAt = useRef(0);
  useEffect(() => {
    const noteShown = () => {
      shownAt.current = Date.now();
    };
    noteShown();
    const subscriptions = [
      navigation?.addListener('focus', noteShown),
      navigation?.addListener('transitionStart', ({ data }) => {
        if (!data?.closing) restsAt.current = Date.now() + LONGEST_TRANSITION_MS;
      }),
      navigation?.addListener('transitionEnd', ({ data }) => {
        if (!data?.closing) restsAt.current = Date.now();
      }),
    ];
    return () => {
      for (const unsubscribe of subscriptions) unsubscribe?.();
    };
  }, [navigation]);
  return useCallback(() => {
    const now = Date.now();
    // A clock that was set back must not block the buttons.
    const hasRested = now - restsAt.current >= REST_MS || restsAt.current - now > LONGEST_TRANSITION_MS;
    return hasRested && Math.abs(now - shownAt.current) >= NOTICE_MS;
  }, []);
}
