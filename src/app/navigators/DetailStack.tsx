import { useMemo } from 'react';
import type { DetailStackProps } from '@/components/split-view/DetailStackContext';
import { AppMainPushStackScreens } from './AppMainPushStackScreens';
import { RouteStack } from './RouteStack';
import { mainPushStackScreenOptions } from './screenOptions';

/** The pages that a pad shows beside a list: those of the main stack but its home, which stays below. */
export function DetailStack({ emptyPage }: DetailStackProps) {
  const entries = useMemo(
    () => [emptyPage, ...AppMainPushStackScreens().filter(({ name }) => name !== 'HomeTab')],
    [emptyPage],
  );
  return (
    <RouteStack
      entries={entries}
      initialRouteName={emptyPage.name}
      screenOptions={mainPushStackScreenOptions()}
    />
  );
}
