import { type RoleChange, roleChangeTags } from '@client/contract/roles';
import type { Id } from '@client/contract/session';

/** What to reload after a configuration change. */
export type ReloadKind = 'sysparam' | RoleChange;

/** The part of a push message that describes a configuration change. */
export interface ConfigMessage {
  msgBean?: {
    body?: { code?: Id; codes?: Id[]; roleIds?: Id[] };
    metas?: { tagOne?: Id };
  };
  metas?: { tagOne?: Id };
}

export interface WantedReloads {
  kinds: Set<ReloadKind>;
  /** The system parameters named in the messages. */
  codes: string[];
  /** The sensitive fields named in the messages. Empty if a message concerns all of them. */
  sensitiveCodes: string[];
}

const ROLE_CHANGES = Object.keys(roleChangeTags) as RoleChange[];
const SYSTEM_PARAM_TAG = '126';

const listOf = (values: unknown): string[] =>
  Array.isArray(values) ? values.map(String).filter(Boolean) : [];

/** What a user with these roles must reload for a batch of messages. */
export function readConfigMessages(messages: readonly ConfigMessage[], userRoles: string[]): WantedReloads {
  const wanted: WantedReloads = { kinds: new Set(), codes: [], sensitiveCodes: [] };
  let isEveryField = false;
  for (const { msgBean, metas } of messages) {
    const { code, codes, roleIds } = msgBean?.body ?? {};
    const tag = String(msgBean?.metas?.tagOne ?? metas?.tagOne);
    const kind = ROLE_CHANGES.find((change) => roleChangeTags[change] === tag);
    if (!kind) {
      if (tag === SYSTEM_PARAM_TAG || code) wanted.kinds.add('sysparam');
      if (code) wanted.codes.push(String(code));
      continue;
    }
    const roles = listOf(roleIds);
    if (roles.length && userRoles.length && !roles.some((role) => userRoles.includes(role))) continue;
    wanted.kinds.add(kind);
    if (kind === 'sensitive') {
      const named = code ? [String(code)] : listOf(codes);
      isEveryField ||= !named.length;
      wanted.sensitiveCodes.push(...named);
    }
  }
  return isEveryField ? { ...wanted, sensitiveCodes: [] } : wanted;
}
