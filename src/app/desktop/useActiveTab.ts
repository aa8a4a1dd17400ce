/*
 * Follows the root navigation state and derives the active tab's name from it. The snapshot is a
 * plain string, so state changes that leave the tab alone cause no new render.
 */
import {
  NavigationContainerRefContext,
  type NavigationState,
  type PartialState,
} from '@react-navigation/native';
import { useCallback, useContext, useSyncExternalStore } from 'react';

type AnyState = NavigationState | PartialState<NavigationState>;

const TABS = 'HomeTab';

/** The active main tab, wherever the tabs page is in the navigation state. */
function activeTabOf(state: AnyState | undefined): string {
  for (const route of state?.routes ?? []) {
    if (route.name !== TABS) {
      if (route.state) return activeTabOf(route.state);
      continue;
    }
    // Nested state may be absent or lack an index. Then the first route counts, or `HomeTab`
    // itself if there are no routes.
    const { routes, index } = route.state ?? {};
    return routes?.[index ?? 0]?.name ?? TABS;
  }
  return TABS;
}

export function useActiveTab(): string {
  const root = useContext(NavigationContainerRefContext);
  const subscribe = useCallback(
    (listener: () => void) => root?.addListener('state', listener) ?? (() => {}),
    [root],
  );
  return useSyncExternalStore(subscribe, () => activeTabOf(root?.getRootState()));
}
