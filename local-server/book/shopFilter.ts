import { type Caller, isManager } from '../core/rights';
import { shops, staff } from '../seed/organisation';
import { shopOfPlace, stockPlacesOf } from './stockPlaces';
import { stockShopOf } from './stockShopOf';

type ShopTest = (shopId: string) => boolean;

/**
 * The given shops, or all of them, as far as the user may see their figures: managers all, anyone else their own with its
 * separate stores.
 */
export function shopFilter(caller: Caller, shopIds: readonly string[] = []): ShopTest {
  const { set, session } = caller;
  const { depid } = set.table(staff).get(session.login.staffId);
  const seesAll = isManager(caller);
  return (shopId) =>
    (seesAll || shopOfPlace(set, shopId) === depid) && (!shopIds.length || shopIds.includes(shopId));
}

/** A filter for the bills, lines and payments of a report: it passes those of the shops that `shopFilter` passes. */
export function isReportedFor(caller: Caller): (entry: { shopId: string }) => boolean {
  const isSeen = shopFilter(caller);
  return ({ shopId }) => isSeen(shopId);
}

/** The shops, separate stores and warehouses that hold the stock of the shops that `shopFilter` passes. */
export function stockShopFilter(caller: Caller, shopIds: readonly string[] = []): ShopTest {
  if (isManager(caller) && !shopIds.length) return () => true;
  const { set } = caller;
  const shopsOfCompany = set.table(shops).all();
  const places = stockPlacesOf(
    set,
    shopsOfCompany.map(({ id }) => id),
  );
  const seen = places.filter(shopFilter(caller, shopIds));
  const holders = new Set(seen.map((id) => stockShopOf(set, id)));
  return (shopId) => holders.has(shopId);
}
