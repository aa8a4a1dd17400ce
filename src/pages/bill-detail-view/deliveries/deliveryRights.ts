import { container } from '@client/base/container/storeContainer';
import { permissionMap, wmsDeliveryRights } from '@client/contract/permissions';
import { PermissionSvc } from '@/core/params/PermissionSvc';

/** Whether the user may open or print a delivery, by the shop's right or by the warehouse's. */
export const mayUseDelivery = (action: keyof typeof wmsDeliveryRights): boolean =>
  [permissionMap.sendGoods.bill, wmsDeliveryRights].some((rights) =>
    container.resolve(PermissionSvc).hasPermission(rights[action].id),
  );
