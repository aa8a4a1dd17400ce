import type { AccountSet } from '../core/AccountSet';
import { skuPrices, styles } from '../seed/goods';
import type { SkuIds } from './Bill';
import { findSku } from './findSku';

/** The purchase price of a colour and size, or else of the style. */
export function purchasePrice(set: AccountSet, sku: SkuIds): string {
  const { purprice, skuPriceFlag } = set.table(styles).get(sku.styleId);
  if (skuPriceFlag !== '1') return purprice;
  return set.table(skuPrices).find(findSku(set, sku)?.id)?.purPrice ?? purprice;
}
