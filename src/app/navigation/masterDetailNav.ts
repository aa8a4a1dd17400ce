/*
 * Sends navigation calls to one of two navigators, so that callers need not know whether a right
 * pane is on screen. The `detail_` functions check for the pane on each call, so the same call can
 * reach the pane now and the main stack later. The `master_` functions skip that check, and
 * nothing is remembered here between calls.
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
import type { RouteParams, ScreenNavigation } from './Navigator';

// A detail opens beside the current page while the right pane is mounted, else as a new page on the main stack.

export function detail_push(name: string, params?: RouteParams): void {
  (isDetailsNavigatorMounted() ? detailsPush : masterNavigator.push)(name, params);
}

export function detail_navigate(name: string, params?: RouteParams): void {
  // The fallback is a push, so navigating twice to `Detail` on the main stack adds two pages
  // instead of reusing the open one.
  (isDetailsNavigatorMounted() ? detailsNavigate : masterNavigator.push)(name, params);
}

export function detail_replace(name: string, params?: RouteParams): void {
  // A replacement keeps its meaning without a pane: the top page is exchanged and the depth of the
  // stack stays the same.
  (isDetailsNavigatorMounted() ? detailsReplace : masterNavigator.replace)(name, params);
}

export function detail_reset(name: string, params?: RouteParams): void {
  // Resetting the main stack would discard the page the user came from, so without a pane the
  // detail is put on top of it.
  (isDetailsNavigatorMounted() ? detailsReset : masterNavigator.push)(name, params);
}

export function master_push(name: string, params?: RouteParams): void {
  masterNavigator.push(name, params);
}

export function master_navigate(name: string, params?: RouteParams): void {
  masterNavigator.navigate(name, params);
}

export function master_replace(name: string, params?: RouteParams): void {
  masterNavigator.replace(name, params);
}

export function master_reset(name: string, params?: RouteParams): void {
  masterNavigator.reset(name, params);
}

export function master_pop(navigation: ScreenNavigation, name: string, params?: RouteParams): void {
  masterNavigator.popByScreenName(navigation, name, params);
}

export function master_dispatch(action: NavigationAction): void {
  masterNavigator.dispatch(action);
}

export function master_get_root_state(): NavigationState | undefined {
  return masterNavigator.getRootState();
}

/** An image view inside a modal may always open the browser, elsewhere only from a screen. */
export function canOpenImageBrowser(view: { mode?: string; hasNavigation?: boolean }): boolean {
  return view.mode === 'modal' || view.hasNavigation === true;
}
