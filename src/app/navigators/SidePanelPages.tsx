import { useMemo } from 'react';
import type { SidePanelStackProps } from '@/components/side-panel/SidePanelPagesContext';
import { AppMainPushStackScreens } from './AppMainPushStackScreens';
import { RouteStack } from './RouteStack';
import { mainPushStackScreenOptions } from './screenOptions';

/** The navigator of a side panel: the given pages, then the other pages of the main stack except its home. */
export function SidePanelPages({ pages }: SidePanelStackProps) {
  const entries = useMemo(() => {
    const main = AppMainPushStackScreens();
    const own = pages.flatMap(({ route, name = route, params }) =>
      main
        .filter((entry) => entry.name === route)
        .map((entry) => ({ ...entry, name, initialParams: params })),
    );
    const taken = ['HomeTab', ...own.map(({ name }) => name)];
    return [...own, ...main.filter(({ name }) => !taken.includes(name))];
  }, [pages]);
  return <RouteStack entries={entries} screenOptions={mainPushStackScreenOptions()} />;
}
