import type { PermissionNode } from '@client/contract/roles';
import type { Id } from '@client/contract/session';

/** The granted departments and sub-departments. */
export const grantedIn = (departments: readonly PermissionNode[]): Id[] =>
  departments
    .flatMap((department) => [department, ...(department.children ?? [])])
    .filter(({ checked }) => checked)
    .map(({ id }) => id);
