import { permissionMap } from '@client/contract/permissions';
import type { Id } from '@client/contract/session';
import { SALE_BACK_LOCAT_ID } from '@client/contract/warehouse';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { PermissionSvc } from '@/core/params/PermissionSvc';

/** Whether goods that customers have returned can be sent back to their providers in one go. */
export const mayReturnSaleBack = (bizParams: BizParamsStore, permissionSvc: PermissionSvc): boolean =>
  bizParams.isOn('wms_one_click_return_enabled') &&
  permissionSvc.hasPermission(permissionMap.warehouse.saleBackReturn.id);

export const isSaleBackLoc = (id: Id | undefined): boolean =>
  id !== undefined && Number(id) === SALE_BACK_LOCAT_ID;
