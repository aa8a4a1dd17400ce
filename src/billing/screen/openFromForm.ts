import { container } from '@client/base/container/storeContainer';
import { findFocusedRoute } from '@react-navigation/native';
import { AppStore } from '@/core/app/AppStore';
import { detail_navigate, detail_reset, master_get_root_state } from '@/core/navigation/masterDetailNav';
import type { OpenRoute, RouteName, RouteParams } from '@/core/navigation/RouteParamList';

function isInFront(name: RouteName): boolean {
  const state = master_get_root_state();
  return state !== undefined && findFocusedRoute(state)?.name === name;
}

/**
 * Opens a page of a bill form, once if the form is pressed again before a slow phone has rendered the page. In the desktop
 * mode the form itself is in the right pane, which a reset would close.
 */
export const openFromForm: OpenRoute = (name: RouteName, params?: RouteParams<RouteName>) => {
  if (container.resolve(AppStore).showMode === 'desktop') detail_navigate(name, params);
  else if (!isInFront(name)) detail_reset(name, params);
};
