import { useMemo } from 'react';
import type { DetailStackProps } from '@/components/split-view/DetailStackContext';
import { AppMainPushStackScreens } from './AppMainPushStackScreens';
import { RouteStack } from './RouteStack';
import { mainPushStackScreenOptions } from './screenOptions';

/** The stack of a pad's detail pane: all routes of the main stack except its home page. */
export function DetailStack({ emptyPage }: DetailStackProps) {
  const entries = useMemo(
    () => [emptyPage, ...AppMainPushStackScreens().filter(({ name }) => name !== 'HomeTab')],
    [emptyPage],
  );
  return (
    <RouteStack
      entries={entries}
      initialRouteName={emptyPage.name}
      // The detail of a new search result must not take the focus from the search field beside it.
      screenOptions={{ ...mainPushStackScreenOptions(), keyboardHandlingEnabled: false }}
    />
  );
}
