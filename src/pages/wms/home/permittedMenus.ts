import type { AppMode } from '@client/contract/values';
import { WMSMode } from '@client/contract/warehouse';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { PermissionSvc } from '@/core/params/PermissionSvc';
import { HomeMenu } from './HomeMenu';
import { homeTiles } from './homeTiles';

/** The tiles that an application mode's home offers to the user in the current shop or warehouse. */
export function permittedMenus(
  appMode: AppMode,
  bizParamsStore: BizParamsStore,
  permissionSvc: PermissionSvc,
): HomeMenu[] {
  const wmsMode = bizParamsStore.isWmsMode() ? WMSMode.OPEN : WMSMode.CLOSE;
  return homeTiles
    .filter(({ modes, openMode }) => modes.includes(appMode) && openMode.includes(wmsMode))
    .filter(({ right }) => permissionSvc.hasPermission(right.id))
    .map((tile) => new HomeMenu(tile));
}
