import { container } from '@client/base/container/storeContainer';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { HomeFunction } from '@/core/params/catalogues';
import { PermissionSvc } from '@/core/params/PermissionSvc';

export interface RightsHolder {
  permissionSvc: PermissionSvc;
  bizParamsStore: BizParamsStore;
}

export const currentRights = (): RightsHolder => ({
  permissionSvc: container.resolve(PermissionSvc),
  bizParamsStore: container.resolve(BizParamsStore),
});

/** Whether the user may open a function. */
export function isGranted(item: HomeFunction, { permissionSvc, bizParamsStore }: RightsHolder): boolean {
  const { permissionKey, sensitiveField } = item;
  return (
    (!permissionKey || permissionSvc.hasAnyPermission(permissionKey)) &&
    (!sensitiveField || bizParamsStore.hasSensitiveFieldsPermission(sensitiveField).val === '1')
  );
}

/** Whether a function is listed. This also excludes functions that the account set does not use. */
export function isOffered(item: HomeFunction, rights: RightsHolder): boolean {
  const { systemParamsField } = item;
  return (
    isGranted(item, rights) &&
    (!systemParamsField || rights.bizParamsStore.hasSystemParamPermission(systemParamsField).val === '1')
  );
}

/** The functions that are listed for the user, in display order. */
export function offeredFunctions(): HomeFunction[] {
  const rights = currentRights();
  return rights.bizParamsStore.functionList.filter((item) => isOffered(item, rights));
}
