import type { AppMode } from '@client/contract/values';
import { WMSMode } from '@client/contract/warehouse';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { PermissionSvc } from '@/core/params/PermissionSvc';
import { HomeMenu } from './HomeMenu';
import { homeTiles } from './homeTiles';

/** Whether the user may open the page of the tile that the right identifies. */
export const mayOpenTile = (rightId: string, appMode: AppMode, permissionSvc: PermissionSvc): boolean =>
  homeTiles
    .filter(({ right }) => right.id === rightId)
    .some(
      ({ right, otherRights = [], openToAllIn }) =>
        openToAllIn === appMode ||
        permissionSvc.hasAnyPermission([right, ...otherRights].map(({ id }) => id)),
    );

/** The tiles that an application mode's home offers to the user in the current shop or warehouse. */
export function permittedMenus(
  appMode: AppMode,
  bizParamsStore: BizParamsStore,
  permissionSvc: PermissionSvc,
): HomeMenu[] {
  const wmsMode = bizParamsStore.isWmsMode() ? WMSMode.OPEN : WMSMode.CLOSE;
  return homeTiles
    .filter(({ modes, openMode }) => modes.includes(appMode) && openMode.includes(wmsMode))
    .filter(({ right }) => mayOpenTile(right.id, appMode, permissionSvc))
    .map((tile) => new HomeMenu(tile));
}
