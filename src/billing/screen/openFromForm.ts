import { container } from '@client/base/container/storeContainer';
import { AppStore } from '@/core/app/AppStore';
import { detail_navigate, detail_reset } from '@/core/navigation/masterDetailNav';
import type { OpenRoute, RouteName, RouteParams } from '@/core/navigation/RouteParamList';

/** Opens a page of a bill form. In the desktop mode the form itself is in the right pane, which a reset would close. */
export const openFromForm: OpenRoute = (name: RouteName, params?: RouteParams<RouteName>) =>
  (container.resolve(AppStore).showMode === 'desktop' ? detail_navigate : detail_reset)(name, params);
