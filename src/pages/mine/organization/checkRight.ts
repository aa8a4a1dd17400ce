import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { PermissionSvc } from '@/core/params/PermissionSvc';

/** Whether the user holds the right. If not, shows the text with the key `refusal`. */
export function checkRight({ id }: { id: string }, refusal: TextKey = 'noOperationPermission'): boolean {
  const isHeld = container.resolve(PermissionSvc).hasPermission(id);
  if (!isHeld) toast.show(i18n.t(refusal));
  return isHeld;
}
