import { bookOf } from '../../book/bookOf';
import { stockOf } from '../../book/stock';
import { shopOfPlace, stockPlacesOf } from '../../book/stockPlaces';
import { stockShopOf } from '../../book/stockShopOf';
import type { AccountSet } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { isManager } from '../../core/rights';
import { filterRows } from '../../core/sums';
import { type StoredShop, shops } from '../../seed/organisation';
import { departmentsOfShop } from '../../seed/trees';
import { stockShop } from '../selectMats/goodsList';

interface AskedPlaces {
  /** One or several ids, joined by ",". Empty or "0" for all. */
  shopIds?: unknown;
  departmentId?: unknown;
}

/** A disabled shop counts while goods are left there, since the stock of a style includes them. */
const isCounted = (set: AccountSet, { id, delflag }: StoredShop) =>
  delflag === '0' ||
  stockOf(bookOf(set)).some(({ shopId, num }) => Number(num) && shopOfPlace(set, shopId) === id);

/** The shops, separate stores and warehouses whose stock the user may view, as far as they are asked for. */
export function stockPlacesFor(call: Call, { shopIds, departmentId }: AskedPlaces = {}): string[] {
  const { set } = call;
  const asked = String(shopIds ?? '')
    .split(',')
    .filter((id) => Number(id) !== 0);
  const holders = new Set(asked.map((id) => stockShopOf(set, id)));
  const viewable = filterRows(set.table(shops).all(), {
    id: isManager(call) ? undefined : stockShop(call),
  }).filter(
    (shop) =>
      isCounted(set, shop) &&
      (!departmentId ||
        [shop, ...departmentsOfShop(set, shop)].some(({ id }) => id === String(departmentId))),
  );
  const places = stockPlacesOf(
    set,
    viewable.map(({ id }) => id),
  );
  return asked.length ? places.filter((id) => holders.has(id)) : places;
}
