import { container } from '@client/base/container/storeContainer';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { type ActionKey, ANYONE, type KindDetail } from './KindDetail';

/** Whether the user may do this with the bills of a kind. False also for an action that the kind does not have. */
export function mayUseAction({ actions }: KindDetail, key: ActionKey): boolean {
  const right = actions[key];
  return (
    right === ANYONE || (right !== undefined && container.resolve(PermissionSvc).hasPermission(right.id))
  );
}
