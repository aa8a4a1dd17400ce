import { assumed } from './assumed';
import { byApiKey, byInterface, type ListResult, type Paging, type ServerResult } from './operation';
import type { Id } from './session';

/** Values of a record's `opType`. */
export const OpType = {
  edit: '1',
  create: '2',
  disable: '3',
  waybill: '4',
  printTicket: '5',
  verify: '6',
  allot: '7',
  ship: '8',
  codePayment: '9',
  owedChange: '11',
  /** A delivery of a sales bill. */
  deliverSale: '21',
  /** A sales bill made from an order. */
  deliverOrder: '22',
  /** A purchase made from a purchase order. */
  receiveOrder: '23',
  printWaybill: '26',
  printBarcodes: '27',
  printSticker: '28',
  shareTicket: '29',
  sharePreview: '30',
} as const;
export type OpType = (typeof OpType)[keyof typeof OpType];

export const PRINT_OP_TYPES: readonly string[] = [
  OpType.printTicket,
  OpType.printWaybill,
  OpType.printBarcodes,
  OpType.printSticker,
];
export const SHARE_OP_TYPES: readonly string[] = [OpType.shareTicket, OpType.sharePreview];

/** The `field`s of main entries whose values are amounts. */
export const MONEY_FIELDS: readonly string[] = ['totalsum', 'paysum', 'verifysum'];

/** A field of the bill's head. In a delivery record, the entry without a name holds the delivering bill's id. */
export interface MainEntry {
  field?: string;
  name?: string;
  oldVal?: string;
  newVal?: string;
}

export interface ColorSizeChange {
  /** Empty for a modification. */
  opType?: 'add' | 'delete' | '';
  color?: string;
  size?: string;
  oldColor?: string;
  oldSize?: string;
  /** Quantities. */
  oldVal?: string;
  newVal?: string;
  priceOldVal?: string;
  priceNewVal?: string;
  discountOldVal?: string;
  discountNewVal?: string;
  oldRem?: string;
  newRem?: string;
}

/** A changed line. An other charge has no colour and size, and its amount in `price`. */
export interface LineEntry {
  styleCode?: string;
  styleName?: string;
  oldStyleCode?: string;
  oldStyleName?: string;
  price?: string;
  /** Only the first is used. */
  colorSizeDets?: ColorSizeChange[];
}

export interface ChangeRecord {
  id: string;
  /** The record's title. */
  opName: string;
  /** The number of a related bill. */
  keyword?: string;
  updatedDate: string;
  opType: string;
  opTypeName: string;
  /** JSON text of a list of `MainEntry`, or empty. */
  mainDatas?: string;
  /** JSON text of a list of `LineEntry`, or empty. */
  detDatas?: string;
}

/** Who made and who changed a bill. Orders and other bills use different fields for it. */
export interface GeneralInfo {
  opname?: string;
  optime?: string;
  updateopstaffName?: string;
  updateoptime?: string;
  createrName?: string;
  createoptime?: string;
  opstaffName?: string;
  modifyCount?: number | string;
  printtime?: string;
}

export interface HistoryQuery extends Paging {
  billid: Id;
  /** A `ServerBillType`. */
  billType?: number;
  billno?: string;
  orderno?: string;
  shopid?: string;
  /** The tab on which the page was opened. */
  activeKey?: string;
  /** "saleOrder" or "purchaseOrder" selects the fields of `generalInfo`. */
  type?: string;
  /** `OpType` values joined by ","; all when absent. */
  opTypes?: string;
}

export interface SummaryRow {
  opType: number;
  opTypeDesc: string;
  opCount: number;
}

export type HistorySummary = ServerResult<{ rows?: SummaryRow[] }>;

export const billHistoryOps = {
  /** Newest first. */
  list: byInterface<HistoryQuery, ListResult<ChangeRecord> & { generalInfo?: GeneralInfo }>(
    assumed('ql-bill-history'),
  ),
  printCount: byApiKey<{ billid: Id }, HistorySummary>(assumed('qv-bill-history-printCount'), {
    numbers: { opCount: 1, opType: 1 },
  }),
  shareCount: byApiKey<{ billid: Id }, HistorySummary>(assumed('qv-bill-history-shareCount'), {
    numbers: { opCount: 1, opType: 1 },
  }),
};
