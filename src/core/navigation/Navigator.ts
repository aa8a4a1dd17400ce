import {
  CommonActions,
  type NavigationAction,
  type NavigationState,
  type PartialState,
  StackActions,
} from '@react-navigation/native';
import { leavePages } from './leavePages';
import type { OpenRoute, RouteName, RouteParams } from './RouteParamList';

type AnyState = NavigationState | PartialState<NavigationState>;

/** The subset of a navigation container or navigation object that `Navigator` needs. */
export interface NavigationTarget {
  dispatch(action: NavigationAction): void;
  getRootState?(): NavigationState | undefined;
  getState?(): NavigationState | undefined;
}

/** The subset of a screen's navigation object needed to go back to an earlier page. */
export interface ScreenNavigation {
  getState(): NavigationState | undefined;
  dispatch(action: NavigationAction): void;
}

/** A foldable has a stack per tab, and only the one of the focused tab may get a page. */
function visibleRoutesOf({ type, routes, index = 0 }: AnyState): readonly AnyState['routes'][number][] {
  return type === 'tab' ? routes.slice(index, index + 1) : routes;
}

/** The key of the outermost mounted navigator that has the route. */
function keyOfNavigatorWith(route: string, state: AnyState | undefined): string | undefined {
  let level = state ? [state] : [];
  while (level.length) {
    const found = level.find((one) => one.routeNames?.includes(route));
    if (found) return found.key;
    level = level.flatMap((one) =>
      visibleRoutesOf(one).flatMap((child) => (child.state ? [child.state] : [])),
    );
  }
  return undefined;
}

/**
 * Wraps a navigation container or navigator for code outside the navigation tree. An action goes to the
 * outermost navigator that has the route, not to the focused one: a page meant for the main stack must not
 * open in a pane or tab that also has that route.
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

  /** Returns to the open page of that name, or opens it. */
  navigate: OpenRoute = (name: RouteName, params?: object) =>
    this.send(name, CommonActions.navigate(name, params, { pop: true }));

  /** `navigate` for a menu beside the open pages: those with unsaved input ask before they are closed. */
  navigateFromMenu: OpenRoute = (name: RouteName, params?: object) =>
    this.send(name, leavePages(CommonActions.navigate(name, params, { pop: true })));

  /** Opens a new page, even if one of that name is open. */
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

  /** Whether a navigator with this route is mounted. */
  knows = (route: string): route is RouteName => keyOfNavigatorWith(route, this.getRootState()) !== undefined;

  private send(route: string, action: NavigationAction): void {
    this.dispatch({ ...action, target: keyOfNavigatorWith(route, this.getRootState()) });
  }
}
