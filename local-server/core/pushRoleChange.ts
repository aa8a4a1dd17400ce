import { type RoleChange, roleChangeTags } from '@client/contract/roles';
import type { Call } from './answer';

/** Makes the users who hold one of the roles reload that part of their rights. */
export function pushRoleChange({ service, session }: Call, change: RoleChange, roleIds: string[]) {
  const tagOne = roleChangeTags[change];
  service.pushes.push(
    { epid: session.epid },
    { bizType: Number(tagOne), metas: { tagOne }, body: { roleIds } },
  );
}
