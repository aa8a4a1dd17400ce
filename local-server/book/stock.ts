import { sumGroups, type Where } from '../core/sums';
import { type SkuIds, skuKey } from './Bill';
import type { Book } from './Book';
import type { StockMovement } from './entries';
import { stockCosts, worthOf } from './stockCosts';

export interface SkuStock extends SkuIds {
  shopId: string;
  num: string;
}

export interface LocationSkuStock extends SkuStock {
  locationId: string;
}

const skuOf = ({ shopId, styleId, colorId, sizeId }: StockMovement) => ({ shopId, styleId, colorId, sizeId });

/** The stock of every shop and SKU that has a matching movement. */
export function stockOf(book: Book, where?: Where<StockMovement>): SkuStock[] {
  const by = (movement: StockMovement) => `${movement.shopId}_${skuKey(movement)}`;
  const groups = sumGroups(book.movements, { where, by, sum: ['num'] });
  return [...groups.values()].map(({ rows: [first], num }) => ({ ...skuOf(first), num }));
}

/** As `stockOf`, with what the pieces are worth as `cost`. */
export function valuedStock(book: Book, where?: Where<StockMovement>): (SkuStock & { cost: string })[] {
  const { ofSku } = book.cached(stockCosts);
  return stockOf(book, where).map((sku) => ({ ...sku, cost: worthOf(sku.num, ofSku(sku)) }));
}

/** As `stockOf`, for each storage location. */
export function locationStockOf(book: Book, where?: Where<StockMovement>): LocationSkuStock[] {
  const by = (movement: StockMovement) => `${movement.shopId}_${movement.locationId}_${skuKey(movement)}`;
  const groups = sumGroups(book.movements, { where, by, sum: ['num'] });
  return [...groups.values()].map(({ rows: [first], num }) => ({
    ...skuOf(first),
    locationId: first.locationId,
    num,
  }));
}

const stockBySku = (book: Book) =>
  new Map(stockOf(book).map((sku) => [`${sku.shopId}_${skuKey(sku)}`, sku.num]));

/** The stock of one SKU in a shop or warehouse. */
export const skuStock = (book: Book, shopId: string, sku: SkuIds): string =>
  book.cached(stockBySku).get(`${shopId}_${skuKey(sku)}`) ?? '0';
