/*
 * Prepares the accounts that a login offers by joining them with their account sets. Both exported
 * functions return new arrays in the order of the input and leave the items themselves unchanged.
 */
import type { AccessibleErp, AccountSet } from '@client/contract/accountSets';
import type { DemoItem, ErpItem } from '@client/contract/login';
import { AuthType } from '@client/contract/values';
import type { DemoChoice, ErpChoice, ListedAccountSet } from '../LoginError';

/**
 * Compares as text, so that the number 12 and the string '12' count as the same tenant.
 */
const sameText = (one: unknown, other: unknown) => String(one) === String(other);

/**
 * The key joins tenant and set: tenant '12' with set 5 gives '12_5', which stays distinct from set
 * 5 of another tenant.
 */
const listed = (sn: string, sets: AccountSet[] = []): ListedAccountSet[] =>
  sets.map((set) => ({ ...set, key: `${sn}_${set.id}` }));

const isPro = ({ devType }: DemoItem) => Number(devType) === AuthType.ProAuthType;
const isAltimo = ({ devType }: DemoItem) =>
  [AuthType.AuthTypeMain, AuthType.AuthTypeSub].includes(Number(devType));

/** Attaches account sets to the first demo account of each edition; the others get none. */
export function demoChoices(
  items: DemoItem[],
  { altimo, pro }: { altimo: AccountSet[]; pro: AccountSet[] },
): DemoChoice[] {
  // Keyed by the item object itself. An edition without an item yields the key undefined, which no
  // item looks up.
  const offered = new Map([
    [items.find(isPro), pro],
    [items.find(isAltimo), altimo],
  ]);
  return items.map((item) => {
    const sets = offered.get(item)?.filter(({ bizTenantSn }) => sameText(bizTenantSn, item.sn));
    return sets ? { ...item, accountList: listed(item.sn, sets) } : item;
  });
}

/** Attaches each tenant's name and account sets. An inaccessible tenant gets none. */
export const erpChoices = (items: ErpItem[], accessible: AccessibleErp[] = []): ErpChoice[] =>
  items.map((item) => {
    const erp = accessible.find(({ sn }) => sameText(sn, item.sn));
    return erp ? { ...item, ...erp, accountList: listed(erp.sn, erp.tenants) } : item;
  });
