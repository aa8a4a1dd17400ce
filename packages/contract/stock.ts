import { assumed } from './assumed';
import type { StockRow } from './goodsStatistics';
import type { StockAlertType } from './messages';
import {
  byApiKey,
  byInterface,
  type DateFilter,
  type ListParams,
  type ListResult,
  type PageParams,
  type PageResult,
  type ServerResult,
} from './operation';
import type { Id } from './session';

type Texts<Field extends string> = Record<Field, string>;

/** Export targets. */
export const StockTarget = {
  bySku: '1932',
  byStyle: '1934',
  byColor: '1940',
  value: '1935',
  valueByPrice: '1937',
  differences: '1938',
} as const;

/** A comparison of the stock with 0. */
export const StockFlag = { above: '1', below: '2', zero: '3', notZero: '4' } as const;

export interface StockFilter {
  /** The user's own shop by default. */
  invid: Id;
  /** Several shops, joined by ",". */
  invids: string;
  propdresStyleid: Id;
  /** Several styles, joined by ",". */
  propdresStyleids: string;
  propdresColorid: Id;
  propdresSizeid: Id;
  /** 0: only styles in use. */
  propdresStyleFlag: Id;
  propdresStyleYear1: string;
  propdresStyleClassid: Id;
  propdresStyleBrandid: Id;
  propdresStyleDwid: Id;
  propdresStyleSeason: Id;
  /** A value of `StockFlag`. */
  stockFlag: Id;
  /** The search text: a part of the style's code or name. */
  concatPropdresStyleCodePropdresStyleName: string;
  scmCuttingAvailFlag: 1;
}

/** What lies in a shop of one colour and size. */
export interface CurrentStockRow
  extends StockRow,
    Texts<
      | 'id'
      /** The id of the SKU. */
      | 'matid'
      | 'styleid'
      | 'invid'
      | 'inventoryName'
      | 'propdresStyleCode'
      | 'propdresStyleName'
      | 'styleUnitName'
      /** The default sales price. */
      | 'price'
      /** The style's pictures. */
      | 'stylefileid'
      | 'stylefileidSigned'
      | 'thumbUrl'
      /** The names of the storage locations that hold the SKU, joined by ",". */
      | 'locationName'
      /** The stock without the goods that picking bills hold. */
      | 'availablePickNum'
    > {
  /** The colour's picture, if it has one of its own. */
  fileid?: string;
}

export interface StyleStockFilter extends StockFilter {
  /** Several styles, joined by ",". */
  styleids: string;
  marketdate1: string;
  marketdate2: string;
  /** The style's provider. */
  dwid: Id;
  season: Id;
  brandId: Id;
  /** The search text: a part of the style's code or name. */
  stylecodename: string;
}

export type StyleStockSums = Texts<
  | 'onroadnum'
  /** To deliver to customers. */
  | 'ordernum'
  /** Ordered from providers and not received yet. */
  | 'purednum'
  | 'invnum'
  | 'availableNum'
> & { scmCuttingInProdNum?: string };

/** What lies in a shop of one style. */
export interface StyleStockRow
  extends StyleStockSums,
    Texts<
      | 'id'
      | 'styleid'
      | 'invid'
      | 'style_code'
      | 'style_name'
      | 'style_marketdate'
      | 'inventory_name'
      | 'dwxx_name'
      /** Purchased in all. */
      | 'totalIn'
      | 'styleUnitName'
      | 'fileid'
      | 'fileidSigned'
    > {}

export interface StockValueFilter {
  marketdate1: string;
  marketdate2: string;
  invid: Id;
  depId: Id;
  dwid: Id;
  seasonid: Id;
  brandid: Id;
  classid: Id;
  year: string;
  styleid: Id;
  /** The search text: a part of the style's code or name. */
  code: string;
}

/** The value at cost of what lies in a shop of one style. */
export type StockValueRow = Texts<
  | 'id'
  | 'invid'
  | 'styleid'
  | 'stylecode'
  | 'stylename'
  | 'invname'
  | 'invnum'
  | 'total'
  | 'show_styleUnit'
  | 'stylefileid'
  | 'stylefileidSigned'
  | 'brandname'
  | 'show_season'
>;

/** As `StockValueRow`, for one colour and size. */
export type SkuValueRow = StockValueRow & Texts<'colorname' | 'sizename'>;

/** What lies in a shop of one style, with a value under the key of each price column. */
export type PricedStockRow = Omit<StockValueRow, 'total' | 'brandname' | 'show_season'> &
  Record<string, string>;

export interface PriceColumn {
  /** "0" is the purchase price. */
  priceType?: Id;
  type?: string;
  label?: string;
  colIndex?: Id;
}

export interface PricedStockResult extends ListResult<PricedStockRow> {
  /** Describes the columns, by their keys. */
  fieldStatus?: { content?: Record<string, PriceColumn | null> };
}

/** A bill's change of the stock. */
export type StockFlowRow = Texts<
  | 'billId'
  | 'billTypeName'
  | 'opName'
  /** The customer, provider or other shop, or else the bill's remark. */
  | 'abstractMsg'
  /** Negative when goods leave the shop. */
  | 'num'
  /** The stock after the change. */
  | 'afterChangeNum'
> & {
  /** A `ServerBillType`, as a number. */
  billType: number;
  billNo?: string;
  /** "YYYY-MM-DD HH:mm:ss" */
  optime?: string;
};

export type StockFlowSums = Texts<'invNum' | 'inNum' | 'outNum'>;

export type SkuChange = Texts<'colorName' | 'sizeName' | 'num'>;

/** A bill's change of the stock of one colour and size. */
export type SkuFlowRow = StockFlowRow &
  SkuChange &
  Texts<
    | 'id'
    /** The id of the SKU. */
    | 'matId'
    | 'styleId'
    | 'styleCode'
    | 'styleName'
    | 'styleUnitName'
    | 'fileId'
    | 'fileIdSigned'
    | 'invId'
    | 'invName'
  >;

export interface StockFlowFilter extends DateFilter {
  /** The SKU. */
  matid: Id;
  styleId: Id;
  invId: Id;
  optime1: string;
  optime2: string;
  /** The operator. */
  mainDeliver: Id;
  /** A part of the bill's number. */
  mainBillno: string;
  /** A `ServerBillType`. */
  billType: Id;
  /** The search text: a part of the style's code or name. */
  styleCodeName: string;
}

/** A line of a bill that corrected the stock. `num` and `total`, which is at cost, are positive for a surplus. */
export type CountDifference = Texts<
  | 'id'
  | 'mainBillno'
  | 'optime'
  | 'mainInventoryName'
  | 'propdresStyleCode'
  | 'propdresStyleName'
  /** The names of the colour and the size. */
  | 'propdresColorid'
  | 'propdresSizeid'
  | 'fileid'
  | 'fileidSigned'
  | 'num'
  | 'total'
  /** The stock before the correction, and what was counted. */
  | 'checkprenum'
  | 'recvnum'
>;

export interface CountDifferenceFilter extends DateFilter {
  propdresStyleid: Id;
  mainInvid: Id;
  /** "1": only surpluses; "2": only missing goods. */
  proAndLoss: string;
  /** "0": only lines without a difference. */
  numZero: string;
}

export interface StockAlertFilter {
  stockAlertType: StockAlertType;
}

/** A style with colours and sizes outside their limits. */
export type StockAlertRow = Texts<
  | 'id'
  | 'style_code'
  | 'style_name'
  | 'fileid'
  | 'fileidSigned'
  | 'styleUnitName'
  /** The pieces beyond the limits. */
  | 'lessnum'
  /** The stock of the colours and sizes that are beyond their limits. */
  | 'invnum'
>;

export interface StockAlertDetail {
  goodsBaseInfo?: Partial<Texts<'fileid' | 'style_code' | 'style_name' | 'price'>>;
  /** The names of colours and sizes, which have the fields of ids. */
  list?: { colorid: string; itemList?: Texts<'sizeid' | 'lessnum' | 'invnum'>[] }[];
  /** Assumed field. */
  sum?: Texts<'lessnum' | 'invnum'>;
}

export const stockOps = {
  /**
   * One row per SKU and shop. With `propdresStyleid` or `propdresStyleids`, every SKU of the styles has a row, also
   * without stock. An adjustment of this stock sends the `stockVersion` back, an
   * assumed field.
   */
  current: byInterface<ListParams<StockFilter>, ListResult<CurrentStockRow> & { stockVersion?: Id }>(
    'ql-1932',
  ),
  /** One row per style and shop, without the shops that never had the style. */
  byStyle: byInterface<
    ListParams<StyleStockFilter>,
    ListResult<StyleStockRow, Partial<StyleStockSums & { toltalEntry: string }>>
  >('ql-1934'),
  value: byInterface<ListParams<StockValueFilter>, ListResult<StockValueRow>>(assumed('ql-1935')),
  valueBySku: byInterface<ListParams<StockValueFilter>, ListResult<SkuValueRow>>(assumed('ql-1936')),
  valueByPrice: byInterface<ListParams<StockValueFilter> & { needFieldStatus?: 1 }, PricedStockResult>(
    assumed('ql-1937'),
  ),
  /** The bills that changed the stock of one style in one shop, the latest first. */
  flow: byApiKey<
    PageParams<Pick<StockFlowFilter, 'styleId' | 'invId'>>,
    PageResult<StockFlowRow, StockFlowSums>
  >(assumed('qv-vek-inv-findStyleFlow'), { numbers: { billType: 1 } }),
  /** What one bill changed of a style, by colour and size. */
  flowOfBill: byApiKey<
    { jsonParam: { styleId: Id; billId: Id; invId: Id } },
    ServerResult<{ rows?: SkuChange[] }>
  >(assumed('qv-vek-inv-findSkuFlow')),
  /** Every change of a colour and size, the latest first. */
  flowBySku: byApiKey<PageParams<StockFlowFilter>, PageResult<SkuFlowRow, StockFlowSums>>(
    assumed('qv-vek-inv-findFlowList'),
    { numbers: { billType: 1 } },
  ),
  /** What stock counts and adjustments found. */
  differences: byInterface<ListParams<CountDifferenceFilter>, ListResult<CountDifference>>(
    assumed('ql-1938'),
  ),
  alerts: byApiKey<PageParams<StockAlertFilter>, PageResult<StockAlertRow>>(
    assumed('qv-vek-inv-findStockAlertList'),
  ),
  alertDetail: byApiKey<{ jsonParam: StockAlertFilter & { styleid: Id } }, ServerResult<StockAlertDetail>>(
    assumed('qv-vek-inv-findStockAlertDetail'),
  ),
};
