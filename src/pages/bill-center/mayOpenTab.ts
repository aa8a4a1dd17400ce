/*
 * Decides whether a user may open a tab: its main right or one of its `otherRights` is enough.
 */
import { container } from '@client/base/container/storeContainer';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { BillCenterTab } from './BillCenterTab';

export const mayOpenTab = ({ right, otherRights = [] }: BillCenterTab): boolean =>
  container.resolve(PermissionSvc).hasAnyPermission([right, ...otherRights].map(({ id }) => id));
