/*
 * Opens the page behind a tile. Most tiles go straight to their route, but two are recognised by
 * their permission id: production inbound opens a web page whose URL is built at that moment, and
 * location inquiry opens a page of positions when warehouse mode is off. Where no page can be
 * opened, a toast says so.
 */
import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { LocationModel } from '@client/contract/warehouse';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { buildFactoryQuickInboundUrl } from '@/pages/home/functions/buildFactoryQuickInboundUrl';
import { locationMode } from '../locationStatus';
import type { HomeMenu } from './HomeMenu';

const { locationInquiry, productionInbound } = permissionMap.warehouse;

function openProductionInbound(title: string) {
  const { user, basicDictModel } = container.resolve(UserStore);
  const url = buildFactoryQuickInboundUrl(user, basicDictModel);
  // Without a URL there is nothing to open, so the user is told that the factory system is not set
  // up.
  if (!url) {
    kwlog('生产入库：factoryErpUrlNew 为空，不跳转');
    toast.show(i18n.t('factorySystemNotSetUp'));
    return;
  }
  // The value of `sessionId` is cut out before logging: "?sessionId=abc&x=1" is logged as
  // "?sessionId=&x=1". The page still gets the full URL.
  kwlog(`生产入库 url: ${url.replace(/([?&]sessionId=)[^&]*/, '$1')}`);
  master_navigate('WebView', { title, url });
}

/** Shops without warehouse mode have positions instead of locations. */
function positionRoute(): RouteName {
  const model = locationMode(container.resolve(BizParamsStore));
  return model === LocationModel.location ? 'ShippingSpaceList' : 'PositionAdmin';
}

/** Opens the page of a tile, or tells the user why it cannot be opened. */
export function openHomeMenu(
  menu: Pick<HomeMenu, 'menuPermissionId' | 'title' | 'params'> & { route?: RouteName },
): void {
  const { menuPermissionId, route, params } = menu;
  if (!route) {
    toast.show(i18n.t('functionNotAvailable'));
    return;
  }
  // Intended: this tile needs a route, although it opens a page of the factory system instead.
  if (menuPermissionId === productionInbound.id) {
    openProductionInbound(menu.title);
    return;
  }
  // Both conditions matter: in warehouse mode the same tile keeps its own route.
  const isPositions =
    menuPermissionId === locationInquiry.id && !container.resolve(BizParamsStore).isWmsMode();
  const target = isPositions ? positionRoute() : route;
  // The target is known only at run time, so the compiler cannot match `params` to it and the cast
  // is needed.
  master_navigate(target, params as RouteParams<typeof target>);
}
