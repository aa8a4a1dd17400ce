import { byApiKey, byInterface, byNewInterface, type ListResult, type ServerResult } from './operation';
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
  invname: string;
  propdresStyleCode: string;
  propdresStyleName: string;
  stylefileidSigned?: string;
}

export interface StockSums extends StockFigures {
  /** The stock at cost. */
  invValue?: Id;
  /** The stock of all shops that the user may view. */
  allInvnum?: Id;
  /** The part of `allInvnum` that warehouses hold. */
  warehouseInvnum?: Id;
  fullyUnauthorizedFields?: string[];
}

type Loose = Record<string, unknown>;

export const goodsStatisticOps = {
  /** Of the shop `invid`; without it, of all shops that the user may view. */
  stock: byInterface<
    { styleid: Id; invid?: Id; scmCuttingAvailFlag?: 1 },
    ListResult<ShopStockRow, StockSums>
  >('cs-findInvNumByMatid'),
  summary: byInterface<Loose, ListResult<Loose>>('ql-14458'),
  buyers: byNewInterface<Loose, ListResult<Loose>>('ql-20067'),
  stockData: byNewInterface<Loose, ListResult<Loose>>('ql-22001'),
  incomeStatement: byInterface<Loose, ListResult<Loose>>('ql-14470'),
  analysis: byApiKey('qv-wbz-spuDetailAnalysis'),
  stockAndSales: byInterface<
    { styleid: Id },
    ListResult<{ CODE: string; NAME: string; marketdate?: string; invnum?: Id; salesnum?: Id }>
  >('ql-1542'),
  saleTrend: byApiKey<
    { jsonParam: { styleId: Id; proDateGte: string; proDateLte: string } },
    ServerResult<{ rows?: { proDate: string; salesNum: Id }[] }>
  >('qv-vek-sumdet-findDresSalesTrend'),
  owedByCustomer: byApiKey('qv-sales-findWaitDeliverSumByDwxx'),
  owedBySku: byApiKey('qv-sales-findWaitDeliverSumBySku'),
};
