import type { DataRight, PermissionNode } from '@client/contract/roles';
import type { Id } from '@client/contract/session';

/** One record per function whose departments have loaded. The other functions keep their rights on the server. */
export function buildSaveItems(rows: readonly PermissionNode[], roleId: Id): DataRight[] {
  return rows.flatMap(({ id: target, children: departments }) => {
    if (!departments) return [];
    const depIds = departments
      .flatMap((department) => [department, ...(department.children ?? [])])
      .filter(({ checked }) => checked)
      .map(({ id }) => id)
      .join(',');
    return { roleId, target, depIds };
  });
}
