import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { PermissionSvc } from '../params/PermissionSvc';

/** False, after telling the user, without the right to bind tags. */
export function mayBindTags(): boolean {
  const may = container.resolve(PermissionSvc).hasPermission(permissionMap.settings.bindRfid.id);
  if (!may) toast.show(i18n.t('askForPermission'));
  return may;
}
