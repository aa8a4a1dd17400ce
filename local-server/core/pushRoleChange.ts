import { type RoleChange, roleChangeTags } from '@client/contract/roles';
import type { Call } from './answer';

const messageOf = (tagOne: string, roleIds?: string[]) => ({
  bizType: Number(tagOne),
  metas: { tagOne },
  body: { roleIds },
});

/** Makes the users who hold one of the roles reload that part of their rights. */
export function pushRoleChange({ service, session }: Call, change: RoleChange, roleIds: string[]) {
  service.pushes.push({ epid: session.epid }, messageOf(roleChangeTags[change], roleIds));
}

/** Makes all clients of the company reload its shops, accounts, price types, units and custom properties. */
export const pushBaseDataChange = (call: Call) => pushRoleChange(call, 'basedata', []);

/** Makes a staff member's clients reload all their rights, which depend on the member's roles and shop. */
export function pushStaffChange({ id }: { id: string }, { service, session }: Call) {
  for (const { mobile, staffId, epids } of service.logins) {
    if (staffId !== id || !epids.includes(session.epid)) continue;
    for (const tag of Object.values(roleChangeTags)) service.pushes.push({ mobile }, messageOf(tag));
  }
}
