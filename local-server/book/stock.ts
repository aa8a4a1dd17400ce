import { sumGroups, type Where } from '../core/sums';
import { type SkuIds, skuKey } from './Bill';
import type { Book } from './Book';
import type { StockMovement } from './entries';

export interface SkuStock extends SkuIds {
  shopId: string;
  num: string;
  cost: string;
}

/** The stock of every shop and SKU that has a matching movement. */
export function stockOf(book: Book, where?: Where<StockMovement>): SkuStock[] {
  const groups = sumGroups(book.movements, {
    where,
    by: (movement) => `${movement.shopId}_${skuKey(movement)}`,
    sum: ['num', 'cost'],
  });
  return [...groups.values()].map(({ rows: [{ shopId, styleId, colorId, sizeId }], num, cost }) => ({
    shopId,
    styleId,
    colorId,
    sizeId,
    num,
    cost,
  }));
}
