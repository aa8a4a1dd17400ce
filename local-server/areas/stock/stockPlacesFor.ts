import { stockPlacesOf } from '../../book/stockPlaces';
import { stockShopOf } from '../../book/stockShopOf';
import type { Call } from '../../core/answer';
import { isManager } from '../../core/rights';
import { filterRows } from '../../core/sums';
import { shops } from '../../seed/organisation';
import { departmentsOfShop } from '../../seed/trees';
import { stockShop } from '../selectMats/goodsList';

interface AskedPlaces {
  /** One or several ids, joined by ",". Empty or "0" for all. */
  shopIds?: unknown;
  departmentId?: unknown;
}

/** The shops, separate stores and warehouses whose stock the user may view, as far as they are asked for. */
export function stockPlacesFor(call: Call, { shopIds, departmentId }: AskedPlaces = {}): string[] {
  const { set } = call;
  const asked = String(shopIds ?? '')
    .split(',')
    .filter((id) => Number(id) !== 0);
  const holders = new Set(asked.map((id) => stockShopOf(set, id)));
  const viewable = filterRows(set.table(shops).all(), {
    delflag: '0',
    id: isManager(call) ? undefined : stockShop(call),
  }).filter(
    (shop) =>
      !departmentId || [shop, ...departmentsOfShop(set, shop)].some(({ id }) => id === String(departmentId)),
  );
  const places = stockPlacesOf(
    set,
    viewable.map(({ id }) => id),
  );
  return asked.length ? places.filter((id) => holders.has(id)) : places;
}
