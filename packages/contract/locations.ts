import { byApiKey, type ServerResult } from './operation';
import type { Id } from './session';

/** A storage location of a shop or warehouse. */
export interface StorageLocation {
  id: string;
  name: string;
  capacity?: string | number;
  delFlag?: string | number;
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
type Rows<Row = Fields, Sum = Fields> = ServerResult<{ rows?: Row[]; sum?: Sum }>;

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
  keyWord?: string;
  timeStart?: string;
  timeEnd?: string;
}

interface Sku {
  styleId: Id;
  colorId: Id;
  sizeId: Id;
}

interface JobGoodsFilter {
  locatId?: Id;
  invId?: Id;
  barcode?: string;
  matIds?: string;
  hasInvStock?: Id | boolean;
  hasStock?: Id | boolean;
  needOtherLocatNum?: Id | boolean;
  needRecommendLocat?: Id | boolean;
  includeAuditing?: Id | boolean;
}

interface MoveBill {
  offLocatId: Id;
  offLocatName: string;
  onLocatId: Id;
  onLocatName: string;
  details: (Fields & { num: Id })[];
}

export const locationOps = {
  info: byApiKey<LocationQuery, ServerResult<StorageLocation>>('qv-vek-wms-getInvLocatInfo'),
  detail: byApiKey('qv-vek-wms-getInvLocat'),
  /** The first area holds the default location and the special ones. */
  areas: byApiKey<
    { curpageno: number; pagesize: number; jsonParam: { invId?: Id } },
    Rows<{ areaCode: string; locats?: StorageLocation[] }>
  >('qv-vek-wms-findAreaLocats'),
  areaCodes: byApiKey<{ jsonParam?: { hideEmptyArea: 0 | 1 } }, Rows<string>>(
    'qv-vek-wms-findLocatAreaCodes',
  ),
  list: byApiKey<
    Paged<Fields & { showInvNum?: 1; name?: string; areaCode?: string; locatId?: Id }>,
    Rows<StorageLocation>
  >('qv-vek-wms-findLocats'),
  /** The locations that styles, colours or SKUs are bound to outside warehouse mode. */
  goodsLocations: byApiKey<
    { pageNo: number; pageSize: number; onlyEmpty: 0 | 1; searchKey?: string; delFlag?: 0 },
    Rows<{ locationId: Id; locationName: string; delFlag?: Id }>
  >('qv-vek-dres-findLocationList'),
  /** The best location comes first. */
  recommended: byApiKey<{ styleId?: Id; invId?: Id }, Rows<StorageLocation>>(
    'qv-vek-wms-recommendStyleLocats',
  ),
  lastSkuLocations: byApiKey<{ jsonParam: Sku[] }, Rows<Sku & { locatId: Id; locatName: string }>>(
    'qv-vek-wms-getLastLocatOnLocatId',
  ),
  create: byApiKey('qv-vek-wms-createInvLocats'),
  /** `locatIds` are joined by ",". */
  disable: byApiKey<{ locatIds?: string }>('qv-vek-wms-disableInvLocats'),
  enable: byApiKey<{ locatIds?: string }>('qv-vek-wms-enableInvLocats'),
  history: byApiKey<Fields, Rows>('qv-vek-wms-locatNumOpHistoryList'),

  goods: byApiKey<Fields, Rows>('qv-vek-wms-findLocatNumByQry'),
  jobGoods: byApiKey<Paged<JobGoodsFilter> & { jobType: LocationJobType }, Rows>(
    'qv-vek-wms-findJobLocatNums',
  ),

  moveBills: byApiKey<Paged<BillFilter>, Rows>('qv-vek-wms-locatMoveBillList'),
  moveBill: byApiKey<{ id: Id }, ServerResult<MoveBill>>('qv-vek-wms-locatMoveBillfullDetail'),
  createMoveBill: byApiKey<{
    jsonParam: { offLocatId: Id; onLocatId: Id; details: { matId: Id; invNum: Id; num: Id }[] };
  }>('qv-vek-wms-createInvLocatMoveBill'),
};

export const onShelfOps = {
  /** Colour and size are sent as far as the location mode binds them. */
  putOn: byApiKey<{ invId: Id; skuInfos: (Partial<Sku> & { locationId: Id; styleId: Id })[] }>(
    'qv-vek-dres-locationBatchPutOn',
  ),
  styles: byApiKey<
    Paged<Sorted & { searchType: 1; invId: Id }>,
    Rows<Fields, { invNum: Id; lockNum: Id; availableNum: Id }>
  >('qv-vek-wms-findDresStyleList'),

  bills: byApiKey<Paged<BillFilter>, Rows>('qv-vek-wms-locatOnBillList'),
  bill: byApiKey<
    { id: Id },
    ServerResult<{ onLocatId: Id; onLocatName: string; details: (Fields & { actualNum: Id })[] }>
  >('qv-vek-wms-getLocatOnBillFullDetail'),
  /** Either the bill or each of its lines names the location. */
  createBill: byApiKey<{
    jsonParam: { locatId?: Id; details: { matId: Id; actualNum: Id; locatId?: Id }[] };
  }>('qv-vek-wms-createManualInvLocatOnBill'),
};
