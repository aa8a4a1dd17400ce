import { container } from '@client/base/container/storeContainer';
import type { BillKind } from '@/billing/kinds/defineKind';
import { PermissionSvc } from '@/core/params/PermissionSvc';

/** False also for a right that the kind does not have. */
export function hasKindRight({ rights = {} }: BillKind, right: 'add' | 'detail' | 'sumData'): boolean {
  const { id } = rights[right] ?? {};
  return id !== undefined && container.resolve(PermissionSvc).hasPermission(id);
}
