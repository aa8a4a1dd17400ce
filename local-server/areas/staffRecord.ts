import type { StaffRecord } from '@client/contract/staff';
import type { AccountSet } from '../core/AccountSet';
import { posts, type StoredStaff, shops } from '../seed/organisation';

/** A staff member with the names of the shop and the posts. */
export const staffRecord = (person: StoredStaff, set: AccountSet) =>
  ({
    ...person,
    pk: person.id,
    show_depid: set.table(shops).find(person.depid)?.name ?? '',
    show_roleids: person.roleids
      .split(',')
      .map((id) => set.table(posts).find(id)?.name ?? '')
      .join(),
  }) satisfies StaffRecord;
