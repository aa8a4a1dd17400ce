import { assumed } from './assumed';
import { byApiKey, type PageParams, type PageResult, type ServerResult } from './operation';
import type { Id } from './session';

/** The stock of one colour and size at one location. Quantities are decimal texts. */
export interface LocatedSku {
  colorId: string;
  colorName: string;
  sizeId: string;
  sizeName: string;
  locationId: string;
  locationName: string;
  /** Joined by ",": outside warehouse mode goods can be bound to several positions. */
  locationNames: string;
  invNum: string;
  /** Held by picking bills and by put-aways under audit. */
  lockNum: string;
  /** The part of `lockNum` that put-aways under audit hold. */
  auditingNum: string;
}

export interface LocatedStockSums {
  invNum: string;
  lockNum: string;
  availableNum: string;
}

/** A style with its stock in one shop or warehouse. */
export interface LocatedStyle extends LocatedStockSums {
  styleId: string;
  styleCode: string;
  styleName: string;
  fileId: string;
  fileidSigned: string;
  details: LocatedSku[];
}

export interface LocatedStyleFilter {
  searchType: 1;
  /** The user's own shop by default. */
  invId: Id;
  /** 1: only styles in stock. 0: all. */
  hasStock: 0 | 1;
  /** 1: disabled styles. */
  styleFlag: Id;
  /** The providers of the styles, joined by ",". */
  dwIds: string;
  /** Searched texts: a part of the provider's code, of the style's code or name, or of a location's name. */
  orgCodeLikeName: string;
  styleLikeName: string;
  locationLikeName: string;
  locatId: Id;
  styleId: Id;
}

/** Whether goods are on a position. */
export enum ShellFlag {
  down = '0',
  up = '1',
}

/** Goods that can be bound to a position: as far as the parameter "dres_location_mode" says, by colour and size. */
export interface BoundSku {
  styleId: Id;
  colorId?: Id;
  sizeId?: Id;
}

/** One colour and size of a style, and whether it is on the asked position. */
export interface ShelfRow {
  id: string;
  flag: ShellFlag;
  styleId: string;
  colorId: string;
  colorName: string;
  sizeId: string;
  sizeName: string;
  matId: string;
}

/** Goods on a position. */
export interface PositionGoodsRow extends ShelfRow {
  styleCode: string;
  styleName: string;
  fileId: string;
  fileidSigned?: string;
  /** Used where the signed address is missing. */
  fileUrl?: string;
}

/** A position, with the number of styles on it. */
export interface PositionRow {
  locationId: string;
  locationName: string;
  delFlag: string;
  styleNum?: number;
}

export interface PositionFilter {
  searchKey: string;
  onlyEmpty: 0 | 1;
  /** 1: disabled positions. */
  delFlag: 0 | 1;
}

interface Position {
  invId: Id;
  locationId: Id;
}

/** Goods and where they lie; and positions to which a shop without warehouse mode binds its goods. */
export const goodsPositionOps = {
  search: byApiKey<
    PageParams<Omit<LocatedStyleFilter, 'invId' | 'hasStock' | 'styleFlag'>>,
    PageResult<LocatedStyle, LocatedStockSums>
  >('qv-vek-wms-searchGoods'),
  /** All goods of a style, for one position. */
  shelf: byApiKey<{ styleId: Id; locationId: Id }, ServerResult<{ rows: ShelfRow[] }>>(
    assumed('qv-vek-dres-findStyleShelfInfo'),
  ),
  /** The goods on one position. */
  goods: byApiKey<PageParams<{ locationId: Id; invId: Id }>, PageResult<PositionGoodsRow>>(
    assumed('qv-vek-dres-findLocationGoods'),
  ),
  putUp: byApiKey<{ jsonParam: Position & { skuInfos: BoundSku[] } }>(
    assumed('qv-vek-dres-putGoodsOnLocation'),
  ),
  /** `pks` are the ids of rows of the shelf. */
  takeDown: byApiKey<{ jsonParam: Position & { pks: string[] } }>(
    assumed('qv-vek-dres-takeGoodsOffLocation'),
  ),
};
