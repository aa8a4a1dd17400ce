import { allPermissionIds, permissionMap } from '@client/contract/permissions';
import { postOf } from '../seed/organisation';
import type { Call } from './answer';
import { Refusal } from './Refusal';

export interface Right {
  id: string;
}

export const MANAGER = 'gm';
export const AUDITOR = 'auditor';

/** Shops, staff, money accounts and finance. */
const managersOnly = /^(37|38|39|46)/;

/** Entries of `permissionMap` that only show something. A right that is not named here counts as a write. */
const readEntries = new Set(
  `home stock hotGoods sumBar statistics salesByCustomer task application detail sumData sum changeHistory records
  sendGoods bill billDetail oweBillAnalysis sendBillAnalysis customer statement saleHistory info consumption
  collections orderingHistory provider balanceSum shop goodsManage totalInv checkInv profit saleCondtion
  purchaseCondtion color size invFlow byBill byDetail received reports salesByGoods onlinePay profitRanking flow
  bills`.split(/\s+/),
);

const readIdsOf = (entries: object): string[] =>
  Object.entries(entries).flatMap(([name, entry]: [string, string | Partial<Right>]) =>
    typeof entry === 'string'
      ? []
      : [...(entry.id && readEntries.has(name) ? [entry.id] : []), ...readIdsOf(entry)],
  );

type Caller = Pick<Call, 'set' | 'session'>;

const postName = ({ set, session }: Caller) => postOf(set, session.login.staffId).typename;

/** Sellers and warehouse keepers see no purchase prices. */
export const seesCosts = (caller: Caller) => !['seller', 'warehouse'].includes(postName(caller) ?? '');

export const isManager = (caller: Caller) => postName(caller) === MANAGER;

/** The permission ids of the session's user. */
export function rightsOf(caller: Caller): string[] {
  const post = postName(caller);
  if (post === MANAGER) return allPermissionIds;
  return post === AUDITOR
    ? readIdsOf(permissionMap)
    : allPermissionIds.filter((id) => !managersOnly.test(id));
}

/** Refuses a write that the user has no right to. A write without a right of its own is open to all but auditors. */
export function requireRight(caller: Caller, right?: Right) {
  if (right ? rightsOf(caller).includes(right.id) : postName(caller) !== AUDITOR) return;
  throw new Refusal(['没有该操作的权限', 'You do not have permission to do this.']);
}
