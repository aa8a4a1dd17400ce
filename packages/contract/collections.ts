import { assumed } from './assumed';
import type { BillId, Figure, PaidAmounts, PayWay } from './bills';
import {
  byInterface,
  type DateFilter,
  type ListParams,
  type ListResult,
  type RecordResult,
} from './operation';
import type { Id } from './session';

/**
 * The fields that carry the amounts of a collection. It is sent together with the bill that it settles, whose own
 * payments are in the fields named after the pay ways.
 */
export const collectedFields = {
  finpay_weixinpay: 'finpayWeixinpay',
  finpay_alipay: 'finpayAlipay',
  finpay_cash: 'cash',
  finpay_card: 'card',
  finpay_remit: 'remit',
  finpay_agency: 'agency',
  finpay_mobilePay: 'mobilepay',
} as const satisfies Partial<Record<PayWay, string>>;
type CollectedField = (typeof collectedFields)[keyof typeof collectedFields];

/** The open amount of an earlier bill that a collection settles. */
export interface VerifiedAmount {
  billId: Id;
  verifyMoney: Figure;
}

/**
 * What only a collection sends, with the save operation of the bill that it settles, or of a sales bill without
 * goods. It needs at least one of the amounts, `payFavor` or `finpayVerifybillids`.
 */
export interface CollectionFields extends Partial<Record<CollectedField, Figure>> {
  /** What the customer is let off. Negative in a refund, which it makes smaller. */
  payFavor?: Figure;
  /** The earlier bills that are settled too, joined by ",". Their sum is `finpay_verifysum`. */
  finpayVerifybillids?: string;
  /** The same bills with their amounts, when they were chosen by date. */
  finpayVerifyBillDateList?: VerifiedAmount[];
  finpay_verifyBillDateList?: VerifiedAmount[];
  /** With a bill: its `finpay_balance` as the user saw it. If another payment has changed it, this one is refused. */
  seenBalance?: Figure;
  payRemark?: string;
  /** Attachments, joined by ",". */
  payFileId?: string;
  /** The business date. Defaults to today. */
  payDate?: string;
}

/** Amounts by pay way; negative in a refund. */
export type CollectedAmounts = Partial<Record<CollectedField, string>>;

/** A payment that settled a bill after it was saved. */
export interface BillCollection extends CollectedAmounts {
  /** The collection's id. */
  verifyBillId: string;
  billno?: string;
  prodate?: string;
  /** Who saved it. */
  opname?: string;
  actualpay: string;
  payFavor?: string;
}

export interface CollectionRecord extends CollectedAmounts {
  pk?: string;
  billno?: string;
  prodate?: string;
  opname?: string;
  /** Missing for a collection without a customer. */
  dwid?: string;
  show_dwid?: string;
  finpayPaysum: string;
  payFavor?: string;
  /** The sum of `verifyMoney` over the settled bills. */
  finpayVerifysum: string;
  /** What is open now on the bill that was settled; without one, on the collection. Negative for a debt. */
  balance: string;
  payRemark?: string;
  payFileId?: string;
  invalidflag?: string;
}

/** A row of the list of all collections. */
export interface CollectionListRow
  extends CollectedAmounts,
    Partial<Pick<PaidAmounts, 'weixinpay' | 'alipay' | 'distribretsum'>> {
  id: string;
  billno: string;
  dwid: string;
  dwname: string;
  prodate: string;
  optime: string;
  /** Empty if it was never changed. */
  updateoptime: string;
  shopid: string;
  maininvname: string;
  deliver: string;
  seller: string;
  finpayPaysum: string;
  /** The ids of its pay ways, joined by ",". */
  paywayid: string;
  /** "1": it offset earlier bills. */
  flag: string;
  invalidflag: string;
}

interface CollectionFilter extends DateFilter {
  /** Search text. */
  dwxxNameLike: string;
  billno1: string;
  billno2: string;
  shopid: Id;
  deliver: Id;
  paywayid: Id;
  flag: string;
  invalidflag: string;
  returnDresCountFlag: 1;
}

/** A bill that a collection settled, wholly or in part. */
export interface CollectedBill {
  id: string;
  billNo: string;
  sellerName: string;
  prodate: string;
  totalsum: string;
  /** Negative for a debt that was settled, positive for a surplus that was used. */
  verifyMoney: string;
}

interface OfBill {
  bizOrderId: Id;
  pagesize?: number;
}

export const collectionOps = {
  list: byInterface<ListParams<CollectionFilter>, ListResult<CollectionListRow>>(assumed('ql-1447')),
  /** The later payments of a bill. The money that was paid with the bill itself is none. */
  ofBill: byInterface<OfBill & { jsonparam?: { bizOrderId: Id } }, ListResult<BillCollection>>(
    assumed('ql-14471'),
  ),
  load: byInterface<BillId, RecordResult<CollectionRecord>>(assumed('qf-14471')),
  /** `bizOrderId` is the collection. */
  settledBills: byInterface<OfBill, ListResult<CollectedBill>>(assumed('ql-14472')),
  disable: byInterface<BillId>(assumed('cs-cancel-collection')),
};
