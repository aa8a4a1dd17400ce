import { container } from '@client/base/container/storeContainer';
import { permissionMap } from '@client/contract/permissions';
import { AppStore } from '@/core/app/AppStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';

/** Whether the user may set the stock to the counted quantities. In the warehouse mode everybody may. */
export const mayHandleCounts = (): boolean =>
  container.resolve(AppStore).isVavUzo ||
  container.resolve(PermissionSvc).hasPermission(permissionMap.inventory.handle.id);
