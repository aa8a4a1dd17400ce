import { type SkuIds, skuKey } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { linesToReceive } from '../../book/openLines';
import type { Call } from '../../core/answer';
import { sumGroups } from '../../core/sums';
import { stockPieces } from '../reports/stockPieces';

/**
 * Looks up what the shops that a request names have in stock, and what providers have yet to deliver to any shop: by
 * SKU or by style.
 */
export function goodsFigures(call: Call, params: object, by: 'sku' | 'style') {
  const keyOf = by === 'sku' ? skuKey : ({ styleId }: SkuIds) => styleId;
  const piecesOf = stockPieces(call, params, keyOf);
  const orders = sumGroups(linesToReceive(bookOf(call.set)), { by: keyOf, sum: ['open'] });
  return {
    inStock: (goods: SkuIds) => piecesOf(keyOf(goods)),
    onOrder: (goods: SkuIds) => orders.get(keyOf(goods))?.open ?? '0',
  };
}
