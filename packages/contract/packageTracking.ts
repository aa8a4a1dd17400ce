import {
  byApiKey,
  byInterface,
  type NameFilter,
  type PageOrder,
  type PageResult,
  type SaveResult,
} from './operation';
import type { Id } from './session';

export interface PackageStatus {
  id: string;
  sid: string;
  name: string;
  delflag: string;
}

export interface PackageRecord {
  id: string;
  billId: string;
  /** The `sid` and the name of the status. */
  packFlag: string;
  packFlagName: string;
  fileIds: string;
  remark: string;
  opName: string;
  optime: string;
}

export const packageTrackingOps = {
  statuses: byApiKey<{ pagesize: 0 } & Partial<NameFilter>, PageResult<PackageStatus>>(
    'qv-vek-findPackStatusList',
  ),
  records: byApiKey<{ pagesize: 0; jsonParam: { billId: Id } }, PageResult<PackageRecord>>(
    'qv-vek-findBillPackRecords',
  ),
  setStatus: byApiKey<{
    billId: Id;
    packFlag: Id;
    setType?: Id;
    fileIds?: string;
    remark?: string;
    skipMsgIds?: string;
  }>('qv-vek-updateBillPackStatus'),
};

export const packageStatusOps = {
  list: byApiKey<PageOrder & Partial<NameFilter>, PageResult<PackageStatus>>('ql-1436'),
  save: byInterface<{ jsonparam: { name: string; pk?: number; action?: string } }, SaveResult>('sf-1436'),
  disable: byApiKey<{ pk: Id }>('cs-1436-2'),
  enable: byApiKey<{ pk: Id }>('cs-1436-3'),
};
