/*
 * Routes calls that open a page either to the right pane or to the main stack. The `detail_`
 * functions decide at the moment of the call, so the same function follows the pane as it mounts
 * and unmounts; the `master_` functions stay with the main navigator. Both end in a `Navigator`,
 * which throws if none is bound.
 */
import type { NavigationAction, NavigationState } from '@react-navigation/native';
import {
  detailsNavigate,
  detailsPush,
  detailsReplace,
  detailsReset,
  isDetailsNavigatorMounted,
} from './detailsNavigator';
import { masterNavigator } from './masterNavigator';
import type { ScreenNavigation } from './Navigator';
import type { OpenRoute, RouteName, RouteParams } from './RouteParamList';

/** A detail opens in the right pane while that is mounted, otherwise on the main stack. */
const detail =
  (inPane: OpenRoute, onMainStack: 'push' | 'replace'): OpenRoute =>
  (name: RouteName, params?: RouteParams<RouteName>) =>
    (isDetailsNavigatorMounted() ? inPane : masterNavigator[onMainStack])(name, params);

const master =
  (method: 'push' | 'navigate' | 'replace' | 'reset'): OpenRoute =>
  (name: RouteName, params?: RouteParams<RouteName>) =>
    masterNavigator[method](name, params);

export const detail_push = detail(detailsPush, 'push');
/**
 * Without a pane this pushes: two calls for one route leave two pages, where `navigate` would
 * return to the open one.
 */
export const detail_navigate = detail(detailsNavigate, 'push');
export const detail_replace = detail(detailsReplace, 'replace');
/**
 * A reset of the main stack would drop the list below the detail, so there the page is pushed.
 */
export const detail_reset = detail(detailsReset, 'push');

export const master_push = master('push');
export const master_navigate = master('navigate');
export const master_replace = master('replace');
export const master_reset = master('reset');

/**
 * `params` count only if the page has to be opened; going back to an open one ignores them.
 */
export function master_pop<Name extends RouteName>(
  navigation: ScreenNavigation,
  name: Name,
  params?: RouteParams<Name>,
): void {
  masterNavigator.popByScreenName(navigation, name, params);
}

export function master_dispatch(action: NavigationAction): void {
  masterNavigator.dispatch(action);
}

export function master_get_root_state(): NavigationState | undefined {
  return masterNavigator.getRootState();
}

/** An image view may open the image browser from inside a modal or from a screen, but nowhere else. */
export function canOpenImageBrowser(view: { mode?: string; hasNavigation?: boolean }): boolean {
  return view.mode === 'modal' || view.hasNavigation === true;
}
