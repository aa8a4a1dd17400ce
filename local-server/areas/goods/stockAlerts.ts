/*
 * Compares the stock of SKUs with their limits and reports those beyond them. The limits lead: a
 * SKU without a limit row is not reported, and stock is requested only for styles that have one.
 */
import { idsOf, type SkuIds, skuKey } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { stockOf } from '../../book/stock';
import { stockShopOf } from '../../book/stockShopOf';
import type { AccountSet } from '../../core/AccountSet';
import { minus } from '../../core/numbers';
import { stockLimits } from './skuSettings';

export interface StockAlert extends SkuIds {
  shopId: string;
  /** The distance from the limit. */
  num: string;
  /** The stock. */
  held: string;
}

/** The SKUs whose stock is above the upper limit, or below the lower one. */
export function stockAlerts(set: AccountSet, side: 'over' | 'short'): StockAlert[] {
  const limits = set.table(stockLimits).all();
  const styleIds = new Set(limits.map(({ styleid }) => styleid));
  const stock = stockOf(bookOf(set), ({ styleId }) => styleIds.has(styleId));
  const held = new Map(stock.map((row) => [`${row.shopId}_${skuKey(row)}`, row.num]));
  return limits.flatMap(({ shopid, maxstock, minstock, ...limit }) => {
    if (!Number(side === 'over' ? maxstock : minstock)) return [];
    const sku = idsOf(limit);
    // Stock is looked up under the shop that stockShopOf gives, while the alert names the limit's
    // own shop. A SKU without a stock row counts as 0.
    const inStock = held.get(`${stockShopOf(set, shopid)}_${skuKey(sku)}`) ?? '0';
    // An upper limit of 12 with 15 in stock gives 3, a lower limit of 2 with none in stock gives
    // 2. Stock equal to the limit gives 0 and no alert.
    const num = side === 'over' ? minus(inStock, maxstock) : minus(minstock, inStock);
    if (Number(num) <= 0) return [];
    return { ...sku, shopId: shopid, num, held: inStock };
  });
}
