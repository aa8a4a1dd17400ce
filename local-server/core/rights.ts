import { allPermissionIds, permissionMap } from '@client/contract/permissions';
import { RoleTree } from '@client/contract/roles';
import { NO_PERMISSION } from '@client/contract/values';
import { postOf, postRights, posts, staff } from '../seed/organisation';
import type { AccountSet } from './AccountSet';
import type { Call } from './answer';
import { Refusal } from './Refusal';

export interface Right {
  id: string;
}

const MANAGER = 'gm';
const AUDITOR = 'auditor';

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

export type Caller = Pick<Call, 'set' | 'session'>;

const postId = ({ set, session }: Caller) => postOf(set, session.login.staffId).id;

/** All posts of the session's user. Column rights and role parameters come from the first one only. */
export const postIdsOf = ({ set, session }: Caller) =>
  set.table(staff).get(session.login.staffId).roleids.split(',');

const postTypesOf = (caller: Caller) =>
  postIdsOf(caller).map((id) => caller.set.table(posts).get(id).typename);

export const isManager = (caller: Caller) => postTypesOf(caller).includes(MANAGER);

/** An auditor may only read. A second post lifts that limit. */
export const isAuditor = (caller: Caller) => postTypesOf(caller).every((type) => type === AUDITOR);

const costColumns = ['purprice', 'movepricemoney'];

/** "1" if the post sees a sensitive column. By default sellers and warehouse keepers see no costs. */
export function columnOfPost(set: AccountSet, id: string, code: string): string {
  // No page has a switch for this column.
  if (code === 'salesshowmoney') return paramOfPost(set, id, 'show_money');
  const { typename = '' } = set.table(posts).get(id);
  const isHidden = costColumns.includes(code) && ['seller', 'warehouse'].includes(typename);
  // A "_readonly" column forbids editing a price type.
  return (
    set.table(postRights).find(id)?.columns[code] ?? (isHidden || code.endsWith('_readonly') ? '0' : '1')
  );
}

/** The value of a role parameter. By default everything is allowed. */
export const paramOfPost = (set: AccountSet, id: string, code: string): string =>
  set.table(postRights).find(id)?.params[code] ?? (code === 'modifyafterprint' ? '2' : '1');

export const columnOf = (caller: Caller, code: string) => columnOfPost(caller.set, postId(caller), code);

export const roleParamOf = (caller: Caller, code: string) => paramOfPost(caller.set, postId(caller), code);

/** Balances with customers, and with suppliers. */
export type BalanceRight = 'show_customer_balance' | 'show_money';

/** Costs, purchases, profit and stock value; sales; transfers; balances. */
export type AmountRight = 'purprice' | 'salesshowmoney' | 'movepricemoney' | BalanceRight;

export function seesAmounts(caller: Caller, right: AmountRight): boolean {
  if (roleParamOf(caller, 'show_money') === '0') return false;
  const value = right.startsWith('show_') ? roleParamOf(caller, right) : columnOf(caller, right);
  return value === '1';
}

export const seesCosts = (caller: Caller) => seesAmounts(caller, 'purprice');

/** Whether the user may see the prices of a price type. */
export const seesPriceType = (caller: Caller, sid: string) => columnOf(caller, `stdprice${sid}`) === '1';

/** Whether the user may know which provider a style comes from. */
export const seesProviders = (caller: Caller) => columnOf(caller, 'styleproviderid') === '1';

/** Whether the user may see the phone numbers of customers. */
export const seesCustomerPhones = (caller: Caller) => columnOf(caller, 'mobile') === '1';

/** Of the given fields, those that the user has no right to see. */
export const hiddenFields = <Field extends string>(
  caller: Caller,
  amounts: Partial<Record<Field, AmountRight>>,
): Field[] =>
  (Object.entries(amounts) as [Field, AmountRight][])
    .filter(([, right]) => !seesAmounts(caller, right))
    .map(([field]) => field);

/** The permission ids that any post of the session's user grants. */
export const rightsOf = (caller: Caller): string[] => [
  ...new Set(postIdsOf(caller).flatMap((id) => rightsOfPost(caller.set, id))),
];

export function rightsOfPost(set: AccountSet, id: string): string[] {
  const saved = set.table(postRights).find(id)?.trees[RoleTree.menu];
  if (saved) return allPermissionIds.filter((right) => saved.includes(right));
  const post = set.table(posts).get(id).typename;
  if (post === MANAGER) return allPermissionIds;
  return post === AUDITOR
    ? readIdsOf(permissionMap)
    : allPermissionIds.filter((id) => !managersOnly.test(id));
}

/** Refuses a write that the user has no right to. A write without a right of its own is open to all but auditors. */
export function requireRight(caller: Caller, right?: Right) {
  if (right ? rightsOf(caller).includes(right.id) : !isAuditor(caller)) return;
  throw new Refusal(['没有该操作的权限', 'You do not have permission to do this.'], -1, {
    msgId: NO_PERMISSION,
  });
}
