import { assumed } from './assumed';
import {
  byApiKey,
  byInterface,
  type NameFilter,
  type PageOrder,
  type PageParams,
  type PageResult,
  type Paging,
  type PassedWarning,
  type SaveResult,
  type ServerResult,
} from './operation';
import type { Id } from './session';

export interface PackageStatus {
  id: string;
  sid: string;
  name: string;
  delflag: string;
}

/** How a parcel got its status. */
export const PackChangeType = { NO_SETTING: 0, MANUAL: 1, SCAN: 2 } as const;
export type PackChangeType = (typeof PackChangeType)[keyof typeof PackChangeType];

export interface PackageRecord {
  id: string;
  billId?: string;
  /** The `sid` and the name of the status. */
  packFlag?: string;
  packFlagName: string;
  /** A `PackChangeType`. */
  setType?: string;
  /** The ids of the delivery photos, joined by ",". */
  fileIds?: string;
  remark?: string;
  opName?: string;
  optime?: string;
  /** The addresses of the packing video and of its cover. */
  vedioUrl?: string;
  vedioCoverUrl?: string;
}

/** A delivered bill with the last status of its parcel. */
export interface PackageRow {
  billid: string;
  billno: string;
  prodate: string;
  dwid: string;
  dwname: string;
  phone: string;
  shopid: string;
  shopname: string;
  num: string;
  logis_billno: string;
  /** Empty until the parcel has a status. */
  packFlag: string;
  packFlagName: string;
  /** Assumed field. When the status was set. */
  packTime?: string;
}

/** The pieces of one colour and size in a parcel. */
export interface PackageGoodsRow extends PackageRow {
  styleid: string;
  mat_code: string;
  mat_name: string;
  mat_color: string;
  mat_size: string;
  fileid: string;
}

/** The id of the refusal of a repeated status, which the user cannot pass over. */
export const STATUS_REPEATED = 'wms_pack_flag_anti_duplicate';

export const packageTrackingOps = {
  packages: byApiKey<PageParams<PackageRow & { id: string }>, PageResult<PackageRow>>('ql-1434'),
  goods: byApiKey<PageParams<PackageGoodsRow>, PageResult<PackageGoodsRow>>(assumed('ql-package-goods')),
  records: byApiKey<{ pagesize: 0; jsonParam: { billId: Id } }, PageResult<PackageRecord>>('ql-1435'),
  /** `pickingBillId` stands for the bill that sent the goods of a picking bill. */
  setStatus: byApiKey<
    ({ billId: Id; pickingBillId?: undefined } | { pickingBillId: Id; billId?: undefined }) &
      PassedWarning & {
        packFlag: Id;
        setType?: PackChangeType;
        fileIds?: string;
        remark?: string;
      },
    ServerResult<{ billId: string; packFlowIds: string }>
  >('cs-deliverBill-setPackFlag'),
  /** Replaces the status of records. Their ids are joined by ",". */
  updateRecords: byApiKey<{ packFlowIds: string; packFlag: Id }>('cs-deliverBill-updatePackFlows'),
  /** The statuses in use. */
  statuses: byApiKey<{ dictSource: 211 }, ServerResult<{ dataList: PackageStatus[] }>>('qd-dict'),
};

export const packageStatusOps = {
  list: byApiKey<Paging & PageOrder & Partial<NameFilter>, PageResult<PackageStatus>>('ql-1436'),
  save: byInterface<{ jsonparam: { name: string; pk?: number; action?: string } }, SaveResult>('sf-1436'),
  disable: byApiKey<{ pk: Id }>('cs-1436-2'),
  enable: byApiKey<{ pk: Id }>('cs-1436-3'),
};
