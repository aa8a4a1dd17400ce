import type { AccountSet } from '../core/AccountSet';
import { shops } from '../seed/organisation';

/** The shop or warehouse that holds the stock of a shop. */
export function stockShopOf(set: AccountSet, shopId: string): string {
  const bound = set.table(shops).find(shopId)?.bindinvid;
  return Number(bound) > 0 ? String(bound) : shopId;
}
