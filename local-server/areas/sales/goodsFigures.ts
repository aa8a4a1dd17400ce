import { type SkuIds, skuKey } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { linesToReceive } from '../../book/openLines';
import { shopFilter } from '../../book/shopFilter';
import type { Call } from '../../core/answer';
import { sumGroups } from '../../core/sums';
import { askedShops, stockPieces } from '../reports/stockPieces';

/** Looks up what the shops that a request names have in stock and have yet to receive: by SKU or by style. */
export function goodsFigures(call: Call, params: object, by: 'sku' | 'style') {
  const keyOf = by === 'sku' ? skuKey : ({ styleId }: SkuIds) => styleId;
  const piecesOf = stockPieces(call, params, keyOf);
  const isAsked = shopFilter(call, askedShops(params));
  const orders = sumGroups(linesToReceive(bookOf(call.set)), {
    where: ({ shopId }) => isAsked(shopId),
    by: keyOf,
    sum: ['open'],
  });
  return {
    inStock: (goods: SkuIds) => piecesOf(keyOf(goods)),
    onOrder: (goods: SkuIds) => orders.get(keyOf(goods))?.open ?? '0',
  };
}
