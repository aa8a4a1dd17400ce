import type { NavigationState, PartialState } from '@react-navigation/native';

/** What the browser's way back needs of the navigation container. */
export interface BackTarget {
  getRootState(): NavigationState | undefined;
  canGoBack(): boolean;
  goBack(): void;
}

/** How many steps back lead to the first page. */
export function stepsBack(state: NavigationState | PartialState<NavigationState> | undefined): number {
  if (!state) return 0;
  const { index = 0, history, routes } = state;
  // Tabs lie beside each other, and keep apart which of them were left.
  return (history ? history.length - 1 : index) + stepsBack(routes[index]?.state);
}
