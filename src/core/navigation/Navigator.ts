import {
  CommonActions,
  type NavigationAction,
  type NavigationState,
  type PartialState,
  StackActions,
} from '@react-navigation/native';
import type { OpenRoute, RouteName, RouteParams } from './RouteParamList';

type AnyState = NavigationState | PartialState<NavigationState>;

/** What a holder needs of a navigation container or of a navigator's own navigation object. */
export interface NavigationTarget {
  dispatch(action: NavigationAction): void;
  getRootState?(): NavigationState | undefined;
  getState?(): NavigationState | undefined;
}

/** The navigation object of a screen, as far as going back to an earlier page needs it. */
export interface ScreenNavigation {
  getState(): NavigationState | undefined;
  dispatch(action: NavigationAction): void;
}

/** The key of the outermost mounted navigator that knows a route. */
function keyOfNavigatorWith(route: string, state: AnyState | undefined): string | undefined {
  let level = state ? [state] : [];
  while (level.length) {
    const found = level.find((one) => one.routeNames?.includes(route));
    if (found) return found.key;
    level = level.flatMap((one) => one.routes.flatMap((child) => (child.state ? [child.state] : [])));
  }
  return undefined;
}

/**
 * Holds one navigation container or navigator, for code outside the navigation tree.
 * An action goes to the outermost navigator that knows the route, not to the one in focus: a page opened on
 * the main stack must not land in a pane or a tab that happens to know it too.
 */
export class Navigator {
  private navigator?: NavigationTarget;

  setNavigator = (navigator: NavigationTarget | null | undefined): void => {
    this.navigator = navigator ?? undefined;
  };

  isMounted = (): boolean => this.navigator !== undefined;

  dispatch = (action: NavigationAction): void => {
    if (!this.navigator) throw new Error('No navigator is mounted');
    this.navigator.dispatch(action);
  };

  getRootState = (): NavigationState | undefined =>
    this.navigator?.getRootState ? this.navigator.getRootState() : this.navigator?.getState?.();

  /** Brings the open page of that name back, or opens it. */
  navigate: OpenRoute = (name: RouteName, params?: object) =>
    this.send(name, CommonActions.navigate(name, params, { pop: true }));

  /** Opens a new page, also when one of that name is open. */
  push: OpenRoute = (name: RouteName, params?: object) => this.send(name, StackActions.push(name, params));

  replace: OpenRoute = (name: RouteName, params?: object) =>
    this.send(name, StackActions.replace(name, params));

  /** Leaves just this page. */
  reset: OpenRoute = (name: RouteName, params?: object) =>
    this.send(name, CommonActions.reset({ index: 0, routes: [{ name, params }] }));

  /** Goes back to the first page of that name in a screen's own stack, or opens it there. */
  popByScreenName = <Name extends RouteName>(
    navigation: ScreenNavigation,
    name: Name,
    params?: RouteParams<Name>,
  ): void => {
    const state = navigation.getState();
    if (!state) return;
    const found = state.routes.findIndex((route) => route.name === name);
    if (found < 0) navigation.dispatch(CommonActions.navigate(name, params));
    else if (found < state.index) navigation.dispatch(StackActions.pop(state.index - found));
  };

  /** Whether a navigator that knows the route is on screen. */
  knows = (route: string): route is RouteName => keyOfNavigatorWith(route, this.getRootState()) !== undefined;

  private send(route: string, action: NavigationAction): void {
    this.dispatch({ ...action, target: keyOfNavigatorWith(route, this.getRootState()) });
  }
}
