import { assumed } from './assumed';
import type { ServerBillType } from './bills';
import { byApiKey, byInterface, type ListResult, type RecordResult, type ServerResult } from './operation';
import type { Id } from './session';

/** Values of `searchType`: a subset of the goods, or an order. */
export const GoodsSearchType = {
  hot: 1,
  byStock: 2,
  priceDescending: 6,
  priceAscending: 7,
  bought: 8,
  special: 9,
  notBought: 14,
} as const;

/** Values of `searchLabel`: the field that `stylename` is searched in. */
export enum GoodsSearchLabel {
  styleName,
  remark,
  price,
  providerCode,
  provider,
}

export interface GoodsQuery {
  /** "0": only styles in use. */
  flag?: string;
  /** The shop whose stock is returned. */
  invid?: Id;
  styleid?: Id;
  /** The search text. */
  stylename?: string;
  searchLabel?: GoodsSearchLabel;
  searchType?: Id;
  sortField?: string;
  /** "1": the largest first. */
  sortfieldOrder?: string;
  /** The price type of the returned `price`; "0" with `purchaseFlag` for purchases. */
  stdpricetype?: Id;
  purchaseFlag?: 1;
  /** The partner that the search types "bought" and "notBought" refer to. */
  dwid?: Id;
  /** 1: combination styles are left out. */
  excludeCombo?: 1;
  classid?: Id;
  marketdate1?: string;
  marketdate2?: string;
  priceGte?: Id;
  priceLte?: Id;
  /** The keys of the filter rows: "brandid", "firmid", "colorids", "sizeid", "season", "year1" and others. */
  [filter: string]: unknown;
}

/** The address of a picture, or several of them. */
export interface CenterDoc {
  urls?: string | string[];
}

/** A style of the goods list. */
export interface GoodsRow {
  id: string;
  code: string;
  name: string;
  /** Under the requested price type. */
  price?: string;
  /** Stock in the requested shop. Absent in rows from the local database. */
  invnum?: string;
  fileid?: string;
  fileidSigned?: string | string[];
  /** The pictures of a style that has no `fileidSigned`, first in a small size. */
  centerDocThumbUrls?: CenterDoc[];
  centerDocOriginUrls?: CenterDoc[];
  colorids: string;
  sizeids: string;
  unit?: string;
  discount?: string;
  /** "1": a special-price style. */
  special?: string;
  skuPriceFlag?: Id;
  comboFlag?: Id;
  /** "1": disabled. */
  delflag?: string;
  rem?: string;
}

export interface SkuIds {
  styleid: Id;
  colorid: Id;
  sizeid: Id;
}

export interface SkuQuantity extends SkuIds {
  num?: Id;
}

/** What a partner has bought of an SKU, or supplied when it is a provider. */
export interface ReturnCheckRow extends SkuIds {
  totalBuyNum?: Id;
  firstBuyDate?: string;
}

export interface StyleUnit {
  unitId: Id;
  unitName: string;
  /** Pieces of the base unit in one of this unit. */
  num: Id;
}

export interface SkuStockRow {
  invid: Id;
  colorid: Id;
  sizeid: Id;
  invnum?: Id;
  /** Quantity on the way to the shop. */
  onroadnum?: Id;
}

/** The bills that per-SKU last prices are taken from. */
export enum SkuPriceBizType {
  purchaseOrder = 1,
  purchase = 2,
  saleOrder = 3,
  sale = 4,
}

/** `biztype` of the style-level last prices; without it they come from sales or purchase bills. */
export const LastPriceBizType = { purchaseOrder: 2, saleOrder: 150 } as const;

export interface LastPriceParams {
  dwid: Id;
  styleid: Id;
  shopid?: Id;
  /** The bill being edited, which is left out. */
  pk?: Id;
  biztype?: number;
}

/** Both fields are absent when there is no such price. */
export type PriceResult = RecordResult<{ price?: Id; discount?: Id }>;

export interface SkuLastPrice {
  colorId: Id;
  sizeId: Id;
  price?: Id;
  discount?: Id;
}

/** One colour and size of a combination style; `status` 1 is active. */
export interface ComboGroup {
  status?: Id;
  comboColorId?: Id | null;
  comboSizeId?: Id | null;
}

/** `groups` is either in `data` or at the top level. */
export type ComboGroupsResult = ServerResult<{ groups?: ComboGroup[] }> & { groups?: ComboGroup[] };

/** A line of `HistoryBill.details`, after parsing. */
export interface HistoryLine {
  mat_color: string;
  mat_size: string;
  num: string;
  realprice: string;
  total: string;
}

/** An earlier bill of a partner, reduced to one style. */
export interface HistoryBill {
  id: string;
  billno: string;
  /** Date and time, separated by a blank. */
  prodate: string;
  billType: ServerBillType;
  /** One JSON text of a `HistoryLine` per line. */
  details: string[];
}

/** Taken and returned goods of bills; the count, quantity and amount of orders. Returns are positive. */
export type HistorySums = Record<
  'actualNum' | 'actualSum' | 'backNum' | 'backSum' | 'purchaseCount' | 'purchaseNum' | 'purchaseSum',
  string
>;

type Rows<Row> = ServerResult<{ rows?: Row[] }>;

export const selectMatOps = {
  goods: byInterface<
    { doc_sign?: 1; curpageno: number; pagesize: number; jsonparam: GoodsQuery },
    ListResult<GoodsRow>
  >('ql-1223'),

  lastSalePrice: byInterface<LastPriceParams, PriceResult>(assumed('cs-getLastSalePrice')),
  lastPurchasePrice: byInterface<LastPriceParams, PriceResult>(assumed('cs-getLastPurPrice')),
  /** `styleids` are joined by ",". A provider's prices come from purchases. */
  lastPriceBatch: byInterface<
    { dwid?: Id; shopid?: Id; styleids: string; biztype?: number; pk?: Id },
    ListResult<{ styleid: Id; price: Id; discount?: Id }>
  >(assumed('cs-getLastPriceBatch')),
  lastSkuPrice: byApiKey<
    { jsonParam: { styleId: Id; dwId: Id; shopId?: Id; bizType?: Id; priceType?: Id } },
    Rows<SkuLastPrice>
  >(assumed('qv-vek-findLastSkuPrice')),
  /** The lowest and the highest last price among the SKUs of each style. */
  lastPriceRanges: byApiKey<
    { jsonParam: { dwId: Id; shopid?: Id; styleids: Id[]; priceType?: Id; biztype?: SkuPriceBizType } },
    Rows<{ styleId: Id; priceMin: Id; priceMax: Id }>
  >(assumed('qv-vek-findLastSkuPriceRange')),

  fixedPrice: byInterface<{ dwid: Id; styleid: Id; shopid?: Id; pricetype: Id }, PriceResult>(
    assumed('cs-getFixedSalePrice'),
  ),
  /** `originalPrice` is the price of the price type, `price` the partner's fixed price. */
  fixedPriceBatch: byInterface<
    { dwid: Id; styleids: string; shopid?: Id; pricetype: Id },
    ListResult<{ styleId: Id; originalPrice: Id; price: Id }>
  >(assumed('cs-getFixedSalePriceBatch')),

  comboGroups: byApiKey<{ styleId: Id }, ComboGroupsResult>(assumed('qv-vek-findComboGroups')),
  /** The base unit comes first. */
  units: byApiKey<{ styleId: Id }, Rows<StyleUnit>>(assumed('qv-vek-findStyleUnits')),
  /** Of the shop `invid`; without it, of the user's shop when `isCurShop` is 1 and else of all shops. */
  stock: byInterface<{ styleid: Id; invid?: Id; isCurShop?: 1 }, ListResult<SkuStockRow>>(
    'cs-getinvnum-bycolorsize',
  ),

  /** SKUs that the partner never bought have no row. */
  returnCheck: byInterface<
    { jsonparam: { dwid: Id; shopid?: Id; skus: SkuQuantity[] } },
    ListResult<ReturnCheckRow>
  >(assumed('cs-checkReturnNum')),
  /** The newest first. Sales bills, or a provider's purchase bills; with `billType`, bills of that type. */
  buyHistory: byInterface<
    { curpageno: number; pagesize: number; jsonparam: { styleid: Id; dwid?: Id; billType?: ServerBillType } },
    ListResult<HistoryBill, HistorySums>
  >(assumed('cs-getStyleBuyHistory')),
  /** `val` "1": the customer has bought the SKU before; for a saved bill `pk`, on a bill before that one. */
  secondSale: byInterface<
    { jsonparam: { dwid: Id; pk?: Id; billno?: Id; details: (SkuQuantity & { detId?: Id })[] } },
    ListResult<SkuIds & { val: string }>
  >(assumed('cs-checkSecondSale')),
};
