import {
  byApiKey,
  byInterface,
  type FormLoad,
  type FormSave,
  type ListParams,
  type ListResult,
  type NameFilter,
  type RecordResult,
  type SaveResult,
  type ServerResult,
} from './operation';

/** A shop or warehouse; its id is the `invid` of users and bills. */
export interface Shop {
  id: string;
  pk: string;
  name: string;
  code: string;
  phone: string;
  addr: string;
  /** The shop whose stock this one uses, "0" for its own. */
  bindinvid: string;
  show_bindinvid: string;
  logoUrl: string;
  /** "1": a warehouse. */
  isWarehouse: string;
  optime: string;
  delflag: string;
}

export interface SubStore {
  id: string;
  shopId: string;
  name: string;
}

export const shopOps = {
  list: byInterface<ListParams<NameFilter>, ListResult<Shop>>('ql-1501'),
  load: byInterface<FormLoad & { doc_sign?: 1 }, RecordResult<Shop & { subInvList: SubStore[] }>>('qf-1501'),
  save: byInterface<FormSave<Partial<Shop>>, SaveResult>('sf-1501'),
  disable: byInterface<{ pk: string }>('cs-1501-2'),
  enable: byInterface<{ pk: string }>('cs-1501-3'),
  staff: byApiKey<
    { shopId?: string; pageNo: number; pageSize: number },
    ServerResult<{ rows: { id: string; name: string; shopId: string }[] }>
  >('qv-wbz-findShopStaffList'),
  subStores: byApiKey<{ shopId: string }, ServerResult<{ rows: SubStore[] }>>('qv-vek-findSubInvList'),
  saveSubStore: byApiKey<{ jsonParam: Partial<SubStore> }, ServerResult<{ id: string }>>('qv-vek-saveSubInv'),
};
