/*
 * Loads the prices of a style's SKUs and joins each one with the SKU's colour and size. Prices and
 * SKUs are fetched in parallel by style id, then matched in memory through a map keyed by SKU id.
 */
import { singleton } from '@client/base/container/storeContainer';
import { BarCode } from '../entities/BarCode';
import { SkuPrice } from '../entities/SkuPrice';
import { BaseDao, type Id } from './BaseDao';

/** A price with its SKU's colour and size. Both are undefined until the SKU has been synchronised. */
export type SkuPriceRow = SkuPrice & { colorid?: string; sizeid?: string };

@singleton()
export class GoodsSkuPriceDao extends BaseDao {
  getSkuPriceWithID(styleId: Id): Promise<SkuPriceRow[]> {
    return this.getSkusPriceWithIDs([styleId]);
  }

  async getSkusPriceWithIDs(styleIds: readonly Id[]): Promise<SkuPriceRow[]> {
    const [prices, skus] = await Promise.all([
      this.findIn(SkuPrice, 'styleId', styleIds),
      this.findIn(BarCode, 'styleid', styleIds),
    ]);
    const skuById = new Map(skus.map((sku) => [sku.id, sku]));
    return prices.map((price) => {
      // A price without a matching SKU still gets its row.
      const sku = skuById.get(price.skuId);
      return { ...price, colorid: sku?.colorid, sizeid: sku?.sizeid };
    });
  }
}
