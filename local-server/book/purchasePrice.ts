import type { AccountSet } from '../core/AccountSet';
import { skuPrices, skus, styles } from '../seed/goods';
import type { SkuIds } from './Bill';

/** The purchase price of a colour and size, or else of the style. */
export function purchasePrice(set: AccountSet, { styleId, colorId, sizeId }: SkuIds): string {
  const { purprice, skuPriceFlag } = set.table(styles).get(styleId);
  if (skuPriceFlag !== '1') return purprice;
  const sku = set
    .table(skus)
    .all()
    .find(({ styleid, colorid, sizeid }) => styleid === styleId && colorid === colorId && sizeid === sizeId);
  return set.table(skuPrices).find(sku?.id)?.purPrice ?? purprice;
}
