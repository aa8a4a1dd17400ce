import { assumed } from './assumed';
import {
  byApiKey,
  byInterface,
  byNewInterface,
  type DateFilter,
  type ListParams,
  type ListResult,
  type ServerResult,
} from './operation';
import type { Id } from './session';

/** The quantities that are kept for an SKU in a shop. */
export interface StockFigures {
  invnum?: Id;
  /** Ordered from providers and not received yet. */
  purednum?: Id;
  /** Still to deliver to customers. */
  ordernum?: Id;
  availStockNum?: Id;
  /** In transit from other shops. */
  onroadnum?: Id;
  /** Sold. */
  toltalnum?: Id;
  purchaseToltalnum?: Id;
  /** Allocated. */
  disNum?: Id;
  availSaleStockNum?: Id;
  /** In cutting production; present only with the supply-chain link. */
  scmCuttingInProdNum?: Id;
}

export interface StockRow extends StockFigures {
  colorid: Id;
  sizeid: Id;
  propdresColorName: string;
  propdresSizeName: string;
  /** The fields that the user may not see. */
  fullyUnauthorizedFields?: string[];
}

export interface ShopStockRow extends StockRow {
  /** The id of the SKU. */
  matid: Id;
  invid: Id;
  /** Assumed field. The name of the shop. */
  invname?: string;
  propdresStyleCode: string;
  propdresStyleName: string;
  stylefileidSigned?: string;
}

export interface StockSums extends StockFigures {
  /** The stock at cost. */
  invValue?: Id;
  /** Assumed field. The stock of all shops that the user may view. */
  allInvnum?: Id;
  /** Assumed field. The part of `allInvnum` that warehouses hold. */
  warehouseInvnum?: Id;
  fullyUnauthorizedFields?: string[];
}

/** `shopid` 0 means all shops. */
export interface StyleFigureFilter extends DateFilter {
  styleid: Id;
  shopid: Id;
  /** The customer or provider. */
  dwid?: Id;
  colorid?: Id;
  sizeid?: Id;
}

export type SkuNames = Record<'colorId' | 'colorName' | 'sizeId' | 'sizeName', string>;

/** Net of returns. */
export type SaleFigures = Record<'saleNum' | 'saleSum' | 'cost' | 'profit' | 'orderNum' | 'orderSum', string>;
export type PurchaseFigures = Record<'purchaseNum' | 'purchaseSum' | 'orderNum' | 'orderSum', string>;

/** What one customer bought of a style. `salenum` and `saleSum` are net of returns; `ordernum` is still owed. */
export type BuyerRow = { dwid: string } & Partial<
  Record<
    | 'dwxxname'
    | 'salenum'
    | 'saleSum'
    | 'ordernum'
    | 'buytimes'
    | 'main_optime'
    | 'backnum'
    | 'backSum'
    | 'back_optime',
    string
  >
>;

/** A sales bill with the quantity and amount of its matching lines. `mainid` is the bill's id. */
export type BuyerBillRow = Record<'mainid' | 'billno' | 'prodate' | 'stylename' | 'num' | 'total', string>;

export interface StyleFlowFilter extends DateFilter {
  /** The search text: a part of the style's code or name. */
  stylecodename: string;
  marketdate1: string;
  marketdate2: string;
  /** The style's provider. */
  dwid: Id;
  /** The shop. */
  invid: Id;
  brandid: Id;
  classid: Id;
  season: Id;
  /** Limits what was bought, sold and ordered to the bills of one staff member. */
  deliver: Id;
  /** "1" lists only disabled styles, "0" only those in use. */
  delflag: string;
}

/** Pieces. Purchases, sales, transfers and differences are those of the period, the rest is as at its end. */
export type StyleFlowSums = Record<
  | 'onroadnum'
  | 'invnum'
  /** Net of returns, as is `salesnum`. */
  | 'purnum'
  | 'salesnum'
  | 'callinnum'
  | 'calloutnum'
  /** Count differences and other adjustments. Negative for a loss. */
  | 'breakevennum'
  /** Ordered by customers in the period. */
  | 'ordernum'
  /** Ordered from providers and not received yet. */
  | 'purednum',
  string
>;

/** What was bought and sold of a style, and what is in stock. */
export interface StyleFlow extends StyleFlowSums {
  /** The style's id. */
  id: string;
  CODE: string;
  NAME: string;
  /** The name of the style's provider. */
  dwname: string;
  stylefileid: string;
  stylefileidSigned: string;
  styleUnitName: string;
  marketdate: string;
}

type StyleFigureParams = ListParams<StyleFigureFilter>;

export const goodsStatisticOps = {
  /** Of the shop `invid`; without it, of all shops that the user may view. */
  stock: byInterface<
    { styleid: Id; invid?: Id; scmCuttingAvailFlag?: 1 },
    ListResult<ShopStockRow, StockSums>
  >('cs-findInvNumByMatid'),
  /** Sales and orders by colour and size. */
  summary: byInterface<StyleFigureParams, ListResult<SkuNames & SaleFigures>>('ql-14458'),
  buyers: byNewInterface<StyleFigureParams, ListResult<BuyerRow>>('ql-20067'),
  buyerBills: byNewInterface<StyleFigureParams, ListResult<BuyerBillRow>>(assumed('ql-20068')),
  /** Purchases and purchase orders by colour and size. */
  stockData: byNewInterface<StyleFigureParams, ListResult<SkuNames & PurchaseFigures>>('ql-22001'),
  /** The figures of `summary`, in `data`. */
  analysis: byApiKey<
    StyleFigureParams,
    ServerResult<{ rows: (SkuNames & SaleFigures)[]; sum: Partial<SaleFigures>; count: number }>
  >('qv-wbz-spuDetailAnalysis'),
  stockAndSales: byInterface<
    { styleid: Id },
    ListResult<{ CODE: string; NAME: string; marketdate?: string; invnum?: Id; salesnum?: Id }>
  >('ql-1542'),
  saleTrend: byApiKey<
    { jsonParam: { styleId: Id; proDateGte: string; proDateLte: string } },
    ServerResult<{ rows?: { proDate: string; salesNum: Id }[] }>
  >('qv-vek-sumdet-findDresSalesTrend'),
};
