import type { AccountSet } from '../core/AccountSet';
import { nameOf } from '../core/names';
import { filterRows } from '../core/sums';
import { shops, subStores } from '../seed/organisation';

/** Goods lie in shops, in warehouses, and in separate stores, each of which belongs to a shop. */
export const getStockPlace = (set: AccountSet, id: string): { id: string; name: string } =>
  set.table(subStores).find(id) ?? set.table(shops).get(id);

export const stockPlaceName = (set: AccountSet, id: string): string =>
  nameOf(set, shops, id) || nameOf(set, subStores, id);

/** The shop that a separate store belongs to, or the shop itself. */
export const shopOfPlace = (set: AccountSet, id: string): string =>
  set.table(subStores).find(id)?.shopId ?? id;

/** The given shops, each followed by its separate stores. */
export const stockPlacesOf = (set: AccountSet, shopIds: readonly string[]): string[] =>
  shopIds.flatMap((shopId) => [
    shopId,
    ...filterRows(set.table(subStores).all(), { shopId }).map(({ id }) => id),
  ]);
