import type { NavigationState, PartialState } from '@react-navigation/native';

/** The subset of the navigation container that the browser's back button needs. */
export interface BackTarget {
  getRootState(): NavigationState | undefined;
  canGoBack(): boolean;
  goBack(): void;
}

/** The number of back steps to the first page. */
export function stepsBack(state: NavigationState | PartialState<NavigationState> | undefined): number {
  if (!state) return 0;
  const { index = 0, history, routes } = state;
  // Tab navigators keep their back history in `history`, not in `index`.
  return (history ? history.length - 1 : index) + stepsBack(routes[index]?.state);
}
