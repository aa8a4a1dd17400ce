import { type SkuIds, skuKey } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { stockShopFilter } from '../../book/shopFilter';
import type { Call } from '../../core/answer';
import { flattened } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';

/** The shops that a request names; none if it asks for all. */
export function askedShops(params: object): string[] {
  const { shopid, shopId, invid } = flattened(params);
  return String(shopid ?? shopId ?? invid ?? '')
    .split(',')
    .filter((id) => Number(id) > 0);
}

/** The colours and sizes of the requested style that the requested shops have in stock. */
export function stockedSkus(call: Call, params: object): SkuIds[] {
  const { styleid } = flattened(params);
  const holdsStock = stockShopFilter(call, askedShops(params));
  const groups = sumGroups(bookOf(call.set).movements, {
    where: ({ styleId, shopId }) => styleId === String(styleid) && holdsStock(shopId),
    by: skuKey,
    sum: ['num'],
  });
  return [...groups.values()].filter(({ num }) => Number(num)).map(({ rows: [sku] }) => sku);
}

/** Looks up the pieces in stock for the shops that a request names. `by` gives the key of a style or SKU. */
export function stockPieces(
  call: Call,
  params: object,
  by: (sku: SkuIds) => string = ({ styleId }) => styleId,
): (key: string) => string {
  const holdsStock = stockShopFilter(call, askedShops(params));
  const groups = sumGroups(bookOf(call.set).movements, {
    where: ({ shopId }) => holdsStock(shopId),
    by,
    sum: ['num'],
  });
  return (key) => groups.get(key)?.num ?? '0';
}

/** By colour, then by size. */
export const bySku = (a: SkuIds, b: SkuIds) =>
  Number(a.colorId) - Number(b.colorId) || Number(a.sizeId) - Number(b.sizeId);
