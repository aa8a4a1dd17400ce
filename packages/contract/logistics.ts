import { assumed } from './assumed';
import {
  byApiKey,
  byInterface,
  type DateFilter,
  type ListParams,
  type ListResult,
  type ServerResult,
} from './operation';
import type { Id } from './session';

/** A province, city or district. The service sends three levels. */
export interface Region {
  label: string;
  /** Equal to `label`; set by the client for the picker. */
  value?: string;
  children?: Region[];
}

export const AddressKind = { sender: 0, receiver: 1 } as const;
export type AddressKind = (typeof AddressKind)[keyof typeof AddressKind];

/** A sender's or receiver's address. The fields from `id` on belong to the address book. */
export interface LogisticsAddressItem {
  type: number;
  name: string;
  mobile: string;
  phone?: string;
  province: string;
  city: string;
  area: string;
  /** Street and house. */
  detail: string;
  /** The customer; empty for a sender. */
  contactId: Id;
  id?: string;
  /** "1" for the default address. */
  defaultFlag?: string;
  town?: string;
  /** Added on the client; `id` is then a local one. */
  isManuadd?: boolean;
  /** 1: created on the client, -1: removed on the client. */
  flag?: number;
}

export interface AddressQuery {
  type: AddressKind;
  contactId?: Id;
  /** Customers, joined by ",". */
  contactIds?: string;
  searchKey?: string;
}

/** A logistics company that takes orders, or that a waybill number belongs to. */
export interface LogisticsProvider {
  name: string;
  providerId: Id;
  logo: string;
  /** 1: the shop has a contract of its own with the company. */
  customerType: number | string;
}

/** The addresses and the payer that a new waybill starts with. */
export interface LogisticsInfo {
  senderId?: Id;
  senderName?: string;
  senderMobile?: string;
  senderPhone?: string;
  senderProvince?: string;
  senderCity?: string;
  senderArea?: string;
  senderAddress?: string;
  receiverName?: string;
  receiverMobile?: string;
  receiverPhone?: string;
  receiverProvince?: string;
  receiverCity?: string;
  receiverArea?: string;
  receiverAddress?: string;
  /** The whole address, where the service holds it as one text. */
  receiverNeedSplitAddr?: string;
  payType?: number;
}

/** `pickStartTime` and `pickEndTime` bound the time at which the parcel is picked up. */
export type WaybillOrder = Omit<LogisticsInfo, 'senderId' | 'receiverNeedSplitAddr'> & {
  receiverId?: Id;
  providerId: Id;
  pickStartTime?: string;
  pickEndTime?: string;
  /** Names the order, so that a repeated request gets the same waybill. */
  hashkey?: string;
};

/** A bill of a batch, as the page of its waybill lists it. */
export interface ExpressItem {
  id: string;
  billNo: string;
  customerName: string;
  num: string;
  shopName: string;
  deliverName: string;
  prodate: string;
  remark: string;
}

/** The number of a new waybill, and the id of the record that the service keeps of it. */
export interface WaybillResult {
  logisBillCode?: string;
  bizOrderId?: Id;
}

export interface TrackEntry {
  /** "2026-03-12 10:30:00" */
  acceptTime: string;
  acceptStation: string;
  otherText?: string;
}

/** A bill that a logistics company carries, with its waybill. */
export interface LogisticsBill {
  id: string;
  /** A `ServerBillType`. */
  billType?: string;
  /** All bills of the same parcel, joined by ",". */
  billIds?: string;
  /** Likewise, but in a list only the number of the row's own bill. */
  billNos?: string;
  /** The waybill number. Empty if only the company is known. */
  logisBillCode?: string;
  providerId?: string;
  providerName?: string;
  /** 1: ordered through the service, which can also cancel it. */
  ordered?: number;
  prodate?: string;
  optime?: string;
  payType?: number;
  customerId?: string;
  customerName?: string;
  /** What the company collects from the customer. */
  agencySum?: string;
  /** The receiver's phone number, which the company asks for before it shows the track. */
  checkPhoneNo?: string;
  pickStartTime?: string;
  pickEndTime?: string;
  sendItem?: LogisticsAddressItem;
  receiveItem?: LogisticsAddressItem;
}

interface LogisticsBillFilter extends DateFilter {
  /** A waybill number, a bill number or a customer's name. */
  searchKey: string;
  providerId: Id;
  billType: string;
}

export const logisticsOps = {
  regions: byApiKey<object, ServerResult<{ rows: Region[] }>>(assumed('qv-logis-getRegionTree')),
  /** Finds the parts of an address in a text. No `data` when there are none. */
  formatAddress: byApiKey<
    { address: string },
    ServerResult<{
      province?: string;
      city?: string;
      county?: string;
      town?: string;
      detail?: string;
      person?: string;
      phoneNum?: string;
    }>
  >(assumed('qv-logis-formatAddress')),
  addresses: byApiKey<{ jsonParam: AddressQuery }, ServerResult<{ rows: LogisticsAddressItem[] }>>(
    assumed('qv-logis-getAddressList'),
    { numbers: { flag: 1, type: 1 } },
  ),
  /** Changes the address with this `id`, or adds one. */
  saveAddress: byApiKey<{ jsonParam: Partial<LogisticsAddressItem> }, ServerResult<{ id: string }>>(
    assumed('qv-logis-saveAddress'),
  ),
  deleteAddress: byApiKey<{ id: Id }>(assumed('qv-logis-deleteAddress')),

  providers: byApiKey<{ customerType: number }, ServerResult<{ rows?: LogisticsProvider[] }>>(
    assumed('qv-logis-getProviderList'),
  ),
  merchantParams: byApiKey<object, ServerResult<{ consigneePay?: boolean }>>(
    assumed('qv-logis-getMerchantParams'),
  ),
  /** What the last waybill of this receiver had, or the address book's entry `id`. */
  lastInfo: byApiKey<{ receiverId?: Id; id?: Id }, ServerResult<LogisticsInfo>>(
    assumed('qv-logis-getLastLogisInfo'),
    {
      numbers: { payType: 1 },
    },
  ),
  /** The receiver as the customer's record and the bill have it. */
  lastReceiver: byApiKey<{ receiverId?: Id; billId?: Id }, ServerResult<LogisticsInfo>>(
    assumed('qv-logis-getLastReceiver'),
    { numbers: { payType: 1 } },
  ),
  /** The sender for bills that are sent together, and these bills. */
  batchInfo: byApiKey<
    { jsonParam: { bizOrderIds: string[] } },
    ServerResult<LogisticsInfo & { bills?: ExpressItem[] }>
  >(assumed('qv-logis-preBatchSave'), { numbers: { payType: 1 } }),

  /** With `logisBillCode`, prints that waybill anew instead of ordering one. */
  order: byApiKey<
    {
      jsonParam: Partial<WaybillOrder> & {
        providerId: Id;
        bizOrderId?: Id;
        printSize?: number;
        logisBillCode?: string;
      };
    },
    ServerResult<WaybillResult>
  >(assumed('qv-logis-saveLogisTrade')),
  batchOrder: byApiKey<
    { jsonParam: WaybillOrder & { bizOrderIds: string[]; count: number } },
    ServerResult<WaybillResult>
  >(assumed('qv-logis-batchSaveLogisTrade')),
  track: byApiKey<
    { number: string; logisCompId: Id; checkPhoneNo?: string },
    ServerResult<{ rows?: TrackEntry[] } | TrackEntry[]>
  >(assumed('qv-logis-getTrack')),

  list: byInterface<ListParams<LogisticsBillFilter>, ListResult<LogisticsBill>>(assumed('ql-1425'), {
    numbers: { flag: 1, ordered: 1, payType: 1, type: 1 },
  }),
  /** The waybill of a bill. No `data` when it has none. */
  ofBill: byApiKey<{ billId: Id }, ServerResult<LogisticsBill>>(assumed('qv-logis-getLogisBill'), {
    numbers: { flag: 1, ordered: 1, payType: 1, type: 1 },
  }),
  cancel: byApiKey<{ billId: Id }>(assumed('qv-logis-cancelLogisTrade')),

  /** `location`: latitude and longitude, joined by ",". */
  addressOfPlace: byApiKey<{ location: string }, ServerResult<{ result: { formatted_address: string } }>>(
    'qv-vek-reverseGeocoding',
  ),
};
