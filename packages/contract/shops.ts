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

/** A shop's payment codes are stored in numbered slots of four fields. */
export const QR_SLOTS = [1, 2, 3, 4, 5, 6] as const;

export type QRSlots = Partial<
  Record<
    `ticketQr${'Topic' | 'QrContent' | 'IconFileid' | 'QrcodeFileid'}${(typeof QR_SLOTS)[number]}`,
    string
  >
>;

/** A shop or warehouse; its id is the `invid` of users and bills. */
export interface Shop extends QRSlots {
  id: string;
  pk: string;
  /** The department by which staff records name this shop. */
  depid: string;
  name: string;
  code: string;
  phone: string;
  addr: string;
  /** Further address lines, joined by "]]". */
  addr2: string;
  /** The shop whose stock this one uses, "0" for its own. */
  bindinvid: string;
  show_bindinvid: string;
  logofileid: string;
  /** Derived from `logofileid`; never sent. */
  logoUrl?: string;
  /** Assumed field. "1": a warehouse. */
  isWarehouse?: string;
  optime: string;
  delflag: string;
}

export interface SubStore {
  id: string;
  shopId: string;
  name: string;
  delflag: string;
}

/** A staff member as listed under a shop. */
export interface ShopStaff {
  id: string;
  shopId: string;
  depName: string;
  name: string;
  code: string;
  mobile: string;
  /** Assumed field. Joined by ",". */
  roleNames?: string;
  delflag: string;
}

export const shopOps = {
  list: byInterface<ListParams<NameFilter>, ListResult<Shop>>('ql-1501'),
  load: byInterface<FormLoad & { doc_sign?: 1 }, RecordResult<Shop & { subInvList: SubStore[] }>>('qf-1501'),
  save: byInterface<FormSave<Partial<Shop>>, SaveResult>('sf-1501'),
  disable: byInterface<{ pk: string }>('cs-1501-2'),
  enable: byInterface<{ pk: string }>('cs-1501-3'),
  staff: byApiKey<
    { shopId?: string; nameLike?: string; pageNo: number; pageSize: number },
    ServerResult<{ rows: ShopStaff[] }>
  >('qv-wbz-findShopStaffList'),
  subStores: byApiKey<{ shopId: string; pageSize?: number }, ServerResult<{ rows: SubStore[] }>>(
    'qv-vek-findSubInvList',
  ),
  saveSubStore: byApiKey<{ jsonParam: Partial<SubStore> }, ServerResult<{ id: string }>>('qv-vek-saveSubInv'),
};
