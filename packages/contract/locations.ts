import { assumed } from './assumed';
import type {
  LocatedStockSums,
  LocatedStyle,
  LocatedStyleFilter,
  PositionFilter,
  PositionRow,
} from './goodsPositions';
import { byApiKey, type PageParams, type PageResult, type SaveResult, type ServerResult } from './operation';
import type { Id } from './session';

/** A storage location of a shop or warehouse. */
export interface StorageLocation {
  id: string;
  name: string;
  capacity?: string | number;
  delFlag?: string | number;
  /** The pieces that lie there, if the request asked for them with `showInvNum`. */
  invNum?: string | number;
}

/** A location is named by its id, its name or its number. */
export interface LocationQuery {
  invId?: string | number;
  locatId?: string;
  locatName?: string;
  locatNo?: string;
}

export type LocationJobType = 'MOVE' | 'CHECK' | 'ONSHELF' | 'SALE_BACK_RETURN';

/** Fields that the warehouse pages define. */
type Fields = Record<string, unknown>;
type Rows<Row = Fields, Sum = Fields, More = unknown> = ServerResult<{ rows?: Row[]; sum?: Sum } & More>;

interface Paged<Filter> {
  pageNo?: number;
  pageSize?: number;
  jsonParam?: Filter;
}

interface Sorted extends Fields {
  orderBy?: string;
  orderByDesc?: boolean;
}

interface BillFilter extends Sorted {
  /** Defaults to the user's warehouse. */
  invId?: Id;
  keyWord?: string;
  timeStart?: string;
  timeEnd?: string;
  /** Ids joined by ",". */
  opStaffId?: Id;
}

export interface Sku {
  styleId: Id;
  colorId: Id;
  sizeId: Id;
}

export interface OtherLocation {
  locatId: Id;
  locatName: string;
}

/** The goods of one SKU at a location. Quantities are numbers here. */
export interface LocationGoods {
  /** The SKU. Absent for goods that the client built from its own data. */
  matId?: Id;
  styleid: Id;
  colorid: Id;
  sizeid: Id;
  styleCode: string;
  styleName: string;
  color: string;
  size: string;
  fileid?: string;
  imgUrls?: string[];
  invNum: number;
  /** Pieces that picking bills and put-aways under audit hold. */
  lockNum?: number;
  /** The part of `lockNum` that put-aways under audit hold. */
  auditingNum?: number;
  /** The part of `lockNum` that has been picked already, and is no longer at the location. */
  pickedNum?: number;
  /** By how much approved counts have changed `invNum`. A new count sends it back with `invNum`. */
  correctedNum?: number;
  otherLocats?: OtherLocation[];
  /** The best location comes first. */
  recommendLocats?: OtherLocation[];
}

/** Names the moment of the figures, for a count to send back. */
interface StockVersion {
  stockVersion?: Id;
}

/**
 * A count is refused with `CHANGED_MEANWHILE` and these fields if goods have come to the location or left it since the
 * client loaded them. Counts by others do not matter. The next save names the new figures.
 */
export interface OutdatedCount extends StockVersion {
  /** The goods to look at again, with their new figures. */
  outdated: LocationGoods[];
}

interface JobGoodsFilter {
  locatId?: Id;
  invId?: Id;
  /** Part of a barcode, of a style's code or of its name, or a unique code. */
  barcode?: string;
  /** With both, the goods of either are listed. */
  matIds?: Id[];
  matKeys?: Sku[];
  /** 1: only goods that lie there. */
  hasInvStock?: Id | boolean;
  /** 1: only goods that have free pieces there. */
  hasStock?: Id | boolean;
  needOtherLocatNum?: Id | boolean;
  needRecommendLocat?: Id | boolean;
  /** 1: with `hasStock`, also goods whose pieces are all under audit. */
  includeAuditing?: Id | boolean;
  /** 1: also the named goods, or those with the whole barcode, that are not at the location. */
  needNoneLocatSkus?: Id | boolean;
}

/** What a save of goods at locations sends besides its lines. */
interface LocationSave {
  /** Identifies the submission; see `RESUBMITTED`. */
  hashkey?: string;
  /** Defaults to the user's warehouse. */
  invId?: Id;
}

interface LocationBillRow {
  id: string;
  totalNum: number;
  opStaffId: string;
  opStaffName: string;
  optime: string;
}

export interface MoveBillRow extends LocationBillRow {
  billNo: string;
  offLocatId: string;
  offLocatName: string;
  onLocatId: string;
  onLocatName: string;
}

interface MoveBill {
  offLocatId: Id;
  offLocatName: string;
  onLocatId: Id;
  onLocatName: string;
  details: (LocationGoods & { num: number })[];
}

/** The state of a put-away. */
export enum TOnShellBillFlag {
  Cancelled = 0,
  Prepared = 1,
  Processing = 2,
  Finished = 3,
  Auditing = 4,
  Rejected = 5,
  Revoked = 6,
}

export interface PutAwayRow extends LocationBillRow {
  billNo: string;
  flag: TOnShellBillFlag;
  /** The locations that the goods were put on, joined by ",". */
  onLocatIds: string;
  onLocatNames: string;
}

interface PutAway {
  flag: TOnShellBillFlag;
  /** Empty if the goods were put on several locations. */
  onLocatId: Id;
  onLocatName: string;
  details: (LocationGoods & { actualNum: number; onLocatId: string; onLocatName: string })[];
}

/** The state of a count of a location. */
export enum TInventoryFlag {
  Cancel = -1,
  NotSet = 0,
  Pass = 1,
  Reject = 2,
}

export interface LocationCountRow extends LocationBillRow {
  vekBillNo: string;
  flag: TInventoryFlag;
  locatId: string;
  locatName: string;
  remark: string;
}

interface LocationCount {
  LocatName: string;
  remark: string;
  flag: TInventoryFlag;
  /** `num` was counted, where the books had `invNum`. */
  details: (LocationGoods & { num: number })[];
}

/** Pieces of a SKU that came to a location or left it. */
export interface LocationFlowRow {
  id: string;
  billId: string;
  billNo: string;
  billTypeName: string;
  locatId: string;
  locatName: string;
  matId: string;
  styleId: string;
  styleCode: string;
  styleName: string;
  color: string;
  size: string;
  /** Negative for pieces that left. */
  num: number;
  opStaffId: string;
  opStaffName: string;
  optime: string;
}

interface LocationFlowFilter extends BillFilter {
  locatId?: Id;
  styleId?: Id;
}

/** Locations named by the area and a number: area "C" and the numbers 1 to 5 make "C-01" to "C-05". */
export interface NewLocations {
  invId?: Id;
  areaCode: string;
  startNo: number;
  endNo: number;
  capacity?: number;
  /** Identifies the submission: a repeated one returns the locations that the first has created. */
  hashkey?: string;
}

/** Of `LocationGoods`. */
const goodsNumbers = { auditingNum: 1, correctedNum: 1, invNum: 1, lockNum: 1, pickedNum: 1 } as const;

export const locationOps = {
  info: byApiKey<LocationQuery, ServerResult<StorageLocation>>('qv-vek-wms-getInvLocatInfo'),
  detail: byApiKey<LocationQuery, ServerResult<StorageLocation>>('qv-vek-wms-getInvLocat'),
  /** The first area holds the default location and the special ones. */
  areas: byApiKey<
    { curpageno: number; pagesize: number; jsonParam: { invId?: Id } },
    Rows<{ areaCode: string; locats?: StorageLocation[] }>
  >('qv-vek-wms-findAreaLocats'),
  /** `sum` is the number of locations. */
  areaCodes: byApiKey<
    { jsonParam?: { hideEmptyArea?: 0 | 1; invId?: Id } },
    ServerResult<{ rows?: string[]; sum?: number }>
  >('qv-vek-wms-findLocatAreaCodes', { numbers: { sum: 1 } }),
  list: byApiKey<
    Paged<{
      showInvNum?: 1;
      name?: string;
      areaCode?: string;
      locatId?: Id;
      delFlag?: Id;
      invId?: Id;
      /** 1: in the order of the way through the warehouse. */
      orderByOrderId?: 1;
    }>,
    Rows<StorageLocation>
  >('qv-vek-wms-findLocats'),
  /** The locations that styles, colours or SKUs are bound to outside warehouse mode. */
  goodsLocations: byApiKey<PageParams & Partial<PositionFilter>, PageResult<PositionRow>>(
    assumed('qv-vek-dres-findLocationList'),
    { numbers: { styleNum: 1 } },
  ),
  /** The best location comes first. */
  recommended: byApiKey<{ styleId?: Id; invId?: Id }, Rows<StorageLocation>>(
    'qv-vek-wms-recommendStyleLocats',
  ),
  lastSkuLocations: byApiKey<{ jsonParam: Sku[] }, Rows<Sku & { locatId: Id; locatName: string }>>(
    'qv-vek-wms-getLastLocatOnLocatId',
  ),
  create: byApiKey<{ jsonParam: NewLocations }, ServerResult<{ locatIds: string }>>(
    'qv-vek-wms-createInvLocats',
  ),
  /** `locatIds` are joined by ",". */
  disable: byApiKey<{ locatIds?: string }>('qv-vek-wms-disableInvLocats'),
  enable: byApiKey<{ locatIds?: string }>('qv-vek-wms-enableInvLocats'),
  history: byApiKey<Paged<LocationFlowFilter>, Rows<LocationFlowRow>>('qv-vek-wms-locatNumOpHistoryList', {
    numbers: { num: 1 },
  }),

  goods: byApiKey<Paged<Pick<JobGoodsFilter, 'locatId' | 'invId' | 'barcode'>>, Rows<LocationGoods>>(
    'qv-vek-wms-findLocatNumByQry',
    { numbers: goodsNumbers },
  ),
  jobGoods: byApiKey<
    Paged<JobGoodsFilter> & { jobType: LocationJobType },
    Rows<LocationGoods, Fields, StockVersion>
  >('qv-vek-wms-findJobLocatNums', {
    numbers: goodsNumbers,
  }),

  moveBills: byApiKey<Paged<BillFilter & { offLocatId?: Id; onLocatId?: Id }>, Rows<MoveBillRow>>(
    'qv-vek-wms-locatMoveBillList',
    { numbers: { totalNum: 1 } },
  ),
  moveBill: byApiKey<{ id: Id }, ServerResult<MoveBill>>('qv-vek-wms-locatMoveBillfullDetail', {
    numbers: { auditingNum: 1, correctedNum: 1, invNum: 1, lockNum: 1, num: 1, pickedNum: 1 },
  }),
  createMoveBill: byApiKey<
    {
      jsonParam: LocationSave & {
        offLocatId: Id;
        onLocatId: Id;
        details: { matId: Id; invNum: Id; num: Id }[];
      };
    },
    SaveResult
  >('qv-vek-wms-createInvLocatMoveBill'),
};

export const locationCountOps = {
  list: byApiKey<Paged<BillFilter & { flag?: TInventoryFlag; vekBillNo?: string }>, Rows<LocationCountRow>>(
    'qv-vek-wms-locatCheckBillList',
    { numbers: { flag: 1, totalNum: 1 } },
  ),
  create: byApiKey<
    {
      jsonParam: LocationSave & {
        locatId: Id;
        remark?: string;
        /** 1: goods of the location that are not among the details were counted as 0. */
        checkAll: 0 | 1;
        /** With `checkAll`: that of the first goods that the client loaded. */
        stockVersion?: Id;
        details: (Sku & { matId?: Id; invNum: Id; correctedNum?: Id; num: Id })[];
      };
    },
    SaveResult
  >('qv-vek-wms-createInvLocatCheckBill', { numbers: goodsNumbers }),
  detail: byApiKey<{ id: Id }, ServerResult<LocationCount>>('qv-vek-wms-locatCheckBillfullDetail', {
    numbers: { auditingNum: 1, correctedNum: 1, flag: 1, invNum: 1, lockNum: 1, num: 1, pickedNum: 1 },
  }),
  cancel: byApiKey<{ jsonParam: { id: Id } }>('qv-vek-wms-cancelInvLocatCheckBills'),
};

export const onShelfOps = {
  /** Colour and size are sent as far as the location mode binds them. */
  putOn: byApiKey<{ invId: Id; skuInfos: (Partial<Sku> & { locationId: Id; styleId: Id })[] }>(
    'qv-vek-dres-locationBatchPutOn',
  ),
  styles: byApiKey<PageParams<LocatedStyleFilter>, PageResult<LocatedStyle, LocatedStockSums>>(
    'qv-vek-wms-findDresStyleList',
  ),

  bills: byApiKey<Paged<BillFilter & { onLocatIds?: Id }>, Rows<PutAwayRow>>('qv-vek-wms-locatOnBillList', {
    numbers: { flag: 1, totalNum: 1 },
  }),
  bill: byApiKey<{ id: Id }, ServerResult<PutAway>>('qv-vek-wms-getLocatOnBillFullDetail', {
    numbers: { actualNum: 1, auditingNum: 1, correctedNum: 1, flag: 1, invNum: 1, lockNum: 1, pickedNum: 1 },
  }),
  /** Either the bill or each of its lines names the location. */
  createBill: byApiKey<
    {
      jsonParam: LocationSave & { locatId?: Id; details: { matId: Id; actualNum: Id; locatId?: Id }[] };
    },
    SaveResult
  >('qv-vek-wms-createManualInvLocatOnBill'),
};
