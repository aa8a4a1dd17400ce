import { type Caller, isManager } from '../core/rights';
import { shops, staff } from '../seed/organisation';
import { stockShopOf } from './stockShopOf';

type ShopTest = (shopId: string) => boolean;

/** The given shops, or all of them, as far as the user may see their figures: managers all, anyone else their own. */
export function shopFilter(caller: Caller, shopIds: readonly string[] = []): ShopTest {
  const { depid } = caller.set.table(staff).get(caller.session.login.staffId);
  const seesAll = isManager(caller);
  return (shopId) => (seesAll || shopId === depid) && (!shopIds.length || shopIds.includes(shopId));
}

/** A filter for the bills, lines and payments of a report: it passes those of the shops that `shopFilter` passes. */
export function isReportedFor(caller: Caller): (entry: { shopId: string }) => boolean {
  const isSeen = shopFilter(caller);
  return ({ shopId }) => isSeen(shopId);
}

/** The shops and warehouses that hold the stock of the shops that `shopFilter` passes. */
export function stockShopFilter(caller: Caller, shopIds: readonly string[] = []): ShopTest {
  if (isManager(caller) && !shopIds.length) return () => true;
  const seen = caller.set
    .table(shops)
    .all()
    .map(({ id }) => id)
    .filter(shopFilter(caller, shopIds));
  const holders = new Set(seen.map((id) => stockShopOf(caller.set, id)));
  return (shopId) => holders.has(shopId);
}
