import { assumed } from './assumed';
import type { StyleFlow, StyleFlowFilter, StyleFlowSums } from './goodsStatistics';
import {
  byApiKey,
  byInterface,
  type FormLoad,
  type FormSave,
  type ListParams,
  type ListResult,
  type Paging,
  type RecordResult,
  type SaveResult,
  type ServerResult,
} from './operation';
import type { GoodsSearchLabel } from './selectMats';
import type { Id } from './session';

export interface ColorDoc {
  colorId: Id;
  docId: Id;
}

export interface VideoDoc {
  coverUrl: string;
  videoUrl: string;
  videoId: Id;
}

/** The prices of one SKU. The price fields have a capital P here, unlike those of the style. */
export type SkuPriceRow = {
  /** "<colorId>_<sizeId>". */
  key?: string;
  colorId: Id;
  sizeId: Id;
  show_colorId?: string;
  show_sizeId?: string;
  purPrice?: string;
  /** Absent until the SKU is stored. */
  skuId?: Id;
} & Partial<Record<`stdPrice${number}`, string>>;

type ShownId =
  | 'colorids'
  | 'sizeids'
  | 'dwid'
  | 'classid'
  | 'brandid'
  | 'shopid'
  | 'accessShopIds'
  | 'season'
  | 'year1'
  | 'designer'
  | 'unit'
  | 'execstdid'
  | 'safetycatid'
  | 'fabric'
  | 'theme'
  | 'locationid'
  | 'washingrem'
  | `customizeProps.${string}`;

/**
 * A style as the form loads it. Several ids are joined by ","; every id field has its names in "show_" + field. Assumed
 * fields: `show_accessShopIds`, `show_fabric`, `show_theme` and `show_washingrem`.
 */
export interface GoodsRecord
  extends Partial<Record<ShownId | `show_${ShownId}` | `stdprice${number}`, string>> {
  pk: string;
  code: string;
  name: string;
  /** The provider's own code. */
  orgCode?: string;
  /** The style's own barcode. */
  barcode?: string;
  tagprice?: string;
  purprice?: string;
  /** JSON text of `[{"stdprice<sid>": price}]`, for the price types from 10 on. */
  extPrices?: string;
  /** "1": made by processing. */
  isprocess?: string;
  processunitprice?: string;
  /** "1": prices are set per SKU. */
  multiSpecification?: string;
  skuPriceFlag?: string;
  skuPriceDTOList?: SkuPriceRow[];
  /** The prices per shop. */
  pricedetails?: ({ pk?: Id; shopid: Id } & Partial<Record<`stdprice${number}`, string>>)[];
  comboFlag?: Id | boolean;
  /** Document ids of the images, in display order. */
  fileid?: string;
  centerDocIds?: string;
  colorDocs?: ColorDoc[];
  videoDocs?: VideoDoc[];
  marketdate?: string;
  firstPurinDate?: string;
  discount?: string;
  /** "0": no special price. */
  special?: string;
  uselastprice?: string;
  minstock?: string;
  maxstock?: string;
  /** JSON text of `[{unitName, num, unitId}]`. */
  multiUnit?: string;
  lining?: string;
  insideCloth?: string;
  origin?: string;
  locationNames?: string;
  rem?: string;
  /** "1": disabled. */
  delflag?: string;
  /** Above 0 for a sub-style. */
  parentId?: Id;
  hasSubStyleOfCurShop?: boolean;
  /** 1: listed in the catalogue of the user's shop. */
  cloudBillState?: 0 | 1;
}

/** The service can refuse a form load inside a successful response. */
export type GoodsFormResult = RecordResult<GoodsRecord & { errorCode?: Id; msgId?: string; error?: string }>;

export interface GoodsListFilter {
  id: Id;
  /** Style ids joined by ",". */
  ids: string;
  /** The shop whose stock and sales are returned; styles of other shops are left out. Several are joined by ",". */
  shopId: Id;
  searchLabel: GoodsSearchLabel;
  /** The search text for `GoodsSearchLabel.styleName`. */
  codeorname: string;
  /** The search text for every other label. */
  searchContent: string;
  /** Includes the class's descendants. */
  classid: Id;
  /** "0": enabled, "1": disabled. */
  flag: string;
  /** "1" limits `saleNum` to the last `dayFromNowForSaleNum` days, today included. */
  selectSaleNum: '1';
  dayFromNowForSaleNum: Id;
  /** The keys of the filter rows. */
  [filter: string]: unknown;
}

export interface GoodsListRow {
  id: string;
  code: string;
  name: string;
  /** "0": enabled, "1": disabled. */
  flag: string;
  fileid: string;
  /** Thumbnail URLs: a list, or joined by ",". */
  fileidSigned?: string | string[];
  /** JSON text of the `ColorDoc` list. */
  colorDocsStr?: string;
  /** Under the default price type. */
  price?: string;
  invnum: string;
  /** The stock less `ordernum`. */
  availableNum?: string;
  saleNum?: string;
  /** Still to deliver to customers. */
  ordernum?: string;
  marketdate?: string;
  special?: string;
  comboFlag?: string;
}

/** The price sort is the exception: there "1" asks for the lowest price first. */
type GoodsListParams = Omit<Paging, 'sortfieldOrder'> & {
  sortfieldOrder?: '0' | '1';
  jsonparam: Partial<GoodsListFilter>;
};

/** Price ids that are not the `sid` of a price type. */
export const PriceId = { purchase: '0', tag: '51' } as const;

export const AdjustType = { price: '0', discount: '1' } as const;

/** Gives styles new prices, by price id, or a new discount. */
export type StyleAdjustment = { styleids: string } & (
  | { adjustType: typeof AdjustType.price; prices: { priceType: Id; price: string }[] }
  | { adjustType: typeof AdjustType.discount; discount: string }
);

/** Applies the rule of a price type to the styles that were listed between two dates. */
export interface PriceRuleAdjustment {
  priceType: Id;
  marketdate1?: string;
  marketdate2?: string;
}

export interface AdjustmentRecord {
  id: string;
  adjustType: string;
  optime: string;
  opname: string;
  /** One row per style and changed value. A discount has no `priceType`. */
  details: { styleid: string; code: string; priceType?: string; before: string; after: string }[];
}

/** One edit of the properties of several styles. */
export interface PropertyEditRecord {
  id: string;
  optime: string;
  opname: string;
  /** The numbers of the styles. */
  codes: string[];
  revoked: boolean;
  /** Display texts by record field. `before` lists the styles' different values. */
  changes: Partial<Record<string, { before: string; after: string }>>;
}

export type AnalysisDimension = 'brand' | 'class' | 'color' | 'size';

/** Sales and purchases are those of the period, net of returns; the stock is today's. */
export interface GoodsAnalysisRow {
  id: string;
  name: string;
  saleNum: string;
  saleTotal: string;
  purchaseNum: string;
  invnum: string;
}

export interface BarcodeRow {
  id: string;
  colorId: Id;
  sizeId: Id;
  barcode: string;
}

/** Rows are numbered from 0, in the field names. */
export type BarcodeChanges = { styleid: Id; details_maxidx: number } & Partial<
  Record<`details_${'id' | 'pk' | 'barcode'}_${number}`, string>
>;

export interface SkuStockLimit {
  colorid: Id;
  sizeid: Id;
  /** "0": no limit. */
  maxstock: Id;
  minstock: Id;
}

type CloudBillStyles = { jsonParam: { styleIds: string; shopId: Id } };
type Loose = Record<string, unknown>;

/** `pk` of the batch operations and `styleIds` are style ids joined by ",". */
export const goodsOps = {
  list: byInterface<GoodsListParams, ListResult<GoodsListRow>>(assumed('ql-1511')),
  load: byInterface<FormLoad, GoodsFormResult>('qf-1511', { numbers: { cloudBillState: 1 } }),
  save: byInterface<FormSave, SaveResult>(assumed('sf-1511')),
  saveSeveral: byInterface<{ jsonparam: Loose & { pks: string } }>(assumed('cs-1511-batchEdit')),
  propertyEdits: byInterface<Paging, ListResult<PropertyEditRecord>>(assumed('ql-1511-batchEdit')),
  /** Restores the previous values, except those that were changed again since. */
  revokePropertyEdit: byInterface<{ pk: string }>(assumed('cs-1511-batchEdit-revoke')),
  disable: byInterface<{ pk: string }>(assumed('cs-1511-2')),
  enable: byInterface<{ pk: string }>(assumed('cs-1511-3')),
  syncToMicroMall: byInterface<{ pk: string }>('cs-1511-35'),
  createSubStyle: byApiKey<{ parentId: Id; shopid: Id }>('qv-dres-substyle-add'),
  fieldHistory: byInterface<
    { billid: Id; fieldName: string; billType: number; pagesize: number },
    ListResult<{ optime: string; opname: string; before: string; after: string }>
  >('ql-1163'),

  adjust: byInterface<{ jsonparam: StyleAdjustment | PriceRuleAdjustment }>(
    assumed('cs-batchAdjustPriceDiscount'),
  ),
  adjustments: byInterface<
    ListParams<{ optime1: string; optime2: string; adjustType: string }>,
    ListResult<AdjustmentRecord>
  >(assumed('ql-15116')),
  analysis: byInterface<
    ListParams<{ prodate1: string; prodate2: string; shopid: Id; name: string }> & {
      dimension: AnalysisDimension;
    },
    ListResult<GoodsAnalysisRow>
  >(assumed('ql-15117')),

  barcodes: byInterface<Paging & { styleid: Id }, ListResult<BarcodeRow>>('ql-1528'),
  saveBarcodes: byInterface<{ action: 'edit'; jsonparam: BarcodeChanges }>('sf-15282'),
  resetBarcode: byInterface<{ styleid: Id; service: 'DresStyleSvc.oneGenBarcode' }>(
    assumed('cs-callService'),
  ),
  resetBarcodes: byApiKey<{ jsonParam: { styleIds: string } }>(assumed('qv-dres-batchResetBarcode')),

  skuStock: byInterface<
    Paging & { propdresStyleid: Id; search_count?: 0 | 1 },
    ListResult<{ colorid: Id; sizeid: Id; invnum: string }>
  >(assumed('ql-1512')),
  stockLimits: byInterface<
    { action: 'edit'; styleid: Id; shopid: Id },
    RecordResult<{ details?: SkuStockLimit[] }>
  >(assumed('qf-15113')),
  saveStockLimits: byInterface<{ jsonparam: { details: (SkuStockLimit & { styleid: Id; shopid: Id })[] } }>(
    assumed('sf-15113'),
  ),
  purchaseSaleStock: byInterface<ListParams<StyleFlowFilter>, ListResult<StyleFlow, Partial<StyleFlowSums>>>(
    assumed('ql-1541'),
  ),

  videoSign: byInterface<object, RecordResult<{ sign?: string }>>(assumed('cs-getVideoSign')),
  /** The page on which AI-made pictures and videos are chosen. Without `url` the company has no library. */
  aigcPicker: byApiKey<object, ServerResult<{ url?: string }>>(assumed('qv-aigc-getPickerUrl')),
  /** `colorDocs` is the JSON text of a `ColorDoc` list. */
  updateMedia: byInterface<{ pk: Id; fileid: string; colorDocs: string; isMutilVideo: 1 }>(
    assumed('cs-1511-updateVideo'),
  ),
};

/** The shop's online catalogue. */
export const cloudBillOps = {
  /** Only the boolean true means open. */
  status: byApiKey<{ shopId: Id; epid: Id }, ServerResult<{ val?: unknown }>>(
    'cs-getShopCloudBillOpenStatus',
  ),
  list: byApiKey<CloudBillStyles>('qv-ticket-dresStyleMarketToTicketMall'),
  unlist: byApiKey<CloudBillStyles>('qv-ticket-dresStyleDownFromTicketMall'),
  myErpId: byApiKey<{ epid: Id; sn: string; shopid: Id; sessionId: string }, ServerResult<{ mpErpId?: Id }>>(
    assumed('qv-ticket-getMyErpId'),
  ),
  /** The user name of the mini program. */
  originalId: byApiKey<object, ServerResult<{ val?: string }>>(assumed('qv-ticket-getOriginalId')),
};
