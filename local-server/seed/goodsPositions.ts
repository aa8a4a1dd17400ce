import { LocationModel } from '@client/contract/warehouse';
import type { SkuIds } from '../book/Bill';
import { type AccountSet, defineTable } from '../core/AccountSet';
import { styles } from './goods';

/** Goods on a position. An empty colour or size stands for all of them. */
export interface StoredPosition extends SkuIds {
  id: string;
  shopId: string;
  locationId: string;
}

/** The positions of goods in shops without warehouse mode, if a style can have several. */
export const goodsPositions = defineTable<StoredPosition>('goodsPositions', () => []);

export const locationModelOf = (set: AccountSet): LocationModel =>
  Number(set.param('dres_location_mode') ?? 0);

/** The goods as they are bound: by style, by colour or by SKU. */
export function boundAs(set: AccountSet, goods: Partial<SkuIds> & { styleId: string }): SkuIds {
  const model = locationModelOf(set);
  return {
    styleId: goods.styleId,
    colorId: model >= LocationModel.color ? (goods.colorId ?? '') : '',
    sizeId: model === LocationModel.sku ? (goods.sizeId ?? '') : '',
  };
}

export const isBound = (position: SkuIds, sku: SkuIds) =>
  position.styleId === sku.styleId &&
  ['', sku.colorId].includes(position.colorId) &&
  ['', sku.sizeId].includes(position.sizeId);

/** The ids of the positions of an SKU in a shop. */
export function positionIdsOf(set: AccountSet, shopId: string, sku: SkuIds): string[] {
  if (locationModelOf(set) === LocationModel.location) {
    const id = set.table(styles).find(sku.styleId)?.locationid;
    return id ? [id] : [];
  }
  const held = set
    .table(goodsPositions)
    .all()
    .filter((position) => position.shopId === shopId && isBound(position, sku));
  return [...new Set(held.map(({ locationId }) => locationId))];
}
