import type { BillBody, BillId, BillLoad, BillRecord, Figure, PlainLineBody, PlainLineRecord } from './bills';
import {
  byInterface,
  type DateFilter,
  type ListParams,
  type ListResult,
  type RecordResult,
} from './operation';
import type { Id } from './session';

/** `flag` of a return notice. */
export enum ReturnNoticeState {
  open = '1',
  /** The goods have been returned. */
  completed = '2',
  voided = '-1',
}

/** `source` of a customer's notice that came from a chain shop. Its goods can only be counted. */
export const CHAIN_SHOP = '44';

/** `num` is the announced quantity, and `backNum` what has been returned. */
export interface ReturnNoticeLine extends Omit<PlainLineRecord, 'stylecode' | 'stylename'> {
  styleCode: string;
  styleName: string;
  backNum: string;
  remark: string;
}

/** A notice of goods that go back to a provider, or that a customer brings back. */
export interface ReturnNoticeRecord extends Omit<BillRecord, 'details'> {
  id: string;
  /** The provider or the customer. */
  dwId: string;
  show_dwId: string;
  flag: ReturnNoticeState;
  /** The shop that the goods leave, if the notice was saved with one. */
  invid?: string;
  details?: ReturnNoticeLine[];
}

export interface CustomerReturnNoticeRecord extends ReturnNoticeRecord {
  seller: string;
  /** Assumed field. */
  show_seller?: string;
  /** The shop that the goods come to. */
  invId: string;
  /** Assumed field. */
  show_invId?: string;
  source?: string;
}

export interface ReturnNoticeLineBody extends PlainLineBody {
  remark?: string;
}

export interface ReturnNoticeBody extends BillBody {
  dwId?: Id;
  details: ReturnNoticeLineBody[];
}

interface CustomerReturnNoticeBody extends ReturnNoticeBody {
  seller?: Id;
  invId?: Id;
}

/** The form items of the notice are sent, too. */
interface ReturnedGoods {
  jsonparam: {
    id: Id;
    /** Of the loaded notice. Refused if it has changed since. */
    version?: Figure;
    totalnum: Figure;
    /** With the quantities that are returned. */
    details: PlainLineBody[];
    [formItem: string]: unknown;
  };
}

/** `key` is the notice's id. */
type NoticeSaved = RecordResult<{ key: string; billno: string; version: string }>;

/** What the rows of all lists of notices have. */
interface NoticeRow {
  id: string;
  billNo: string;
  prodate: string;
  dwId: string;
  dwName: string;
  sellerName: string;
  backNum: string;
  flag: ReturnNoticeState;
  flagName: string;
  remark: string;
}

interface NoticeLineRow extends NoticeRow {
  styleId: string;
  styleCode: string;
  styleName: string;
  styleFileId: string;
  colorName: string;
  sizeName: string;
  num: string;
  /** Announced and not returned. */
  diffNum: string;
}

export interface ProviderReturnNoticeRow extends NoticeRow {
  invName: string;
  /** The number of styles. */
  styleNum: string;
  totalNum: string;
  diffNum: string;
}

export interface ProviderReturnNoticeLineRow extends NoticeLineRow {
  invName: string;
  /** "1" on the first line of each style, so that the sum is that of the notices. */
  styleNum: string;
}

/** The sales bill that returned the goods of a customer's notice. */
interface BackBill {
  source: string;
  shopName: string;
  backBillId?: string;
  backBillNo?: string;
}

export interface CustomerReturnNoticeRow extends NoticeRow, BackBill {
  totalNum: string;
  /** Missing for users who may not see the amounts of sales. */
  totalSum: string;
}

export interface CustomerReturnNoticeLineRow extends NoticeLineRow, BackBill {}

interface NoticeFilter extends DateFilter {
  id: Id;
  billNo1: string;
  billNo2: string;
  dwId: Id;
  seller: Id;
  flag: string;
  remark: string;
  /** The search text of the lists by bill: a part of the partner's name. */
  dwName: string;
  /** The search text of the lists by line. */
  styleCodeOrName: string;
}

/** Goods that go back to a provider. */
export const providerReturnNoticeOps = {
  load: byInterface<BillLoad, RecordResult<ReturnNoticeRecord>>('qf-22201'),
  save: byInterface<{ jsonparam: ReturnNoticeBody & { actid: 28; invid: Id } }, NoticeSaved>('sf-22201'),
  cancel: byInterface<BillId>('cs-cancelPuredBackOrder'),
  /** Returns the goods with a purchase bill, which ends the notice. */
  stockOut: byInterface<ReturnedGoods>('cs-ackPuredBack'),
  list: byInterface<
    ListParams<NoticeFilter & { invId: Id; styleId: Id }>,
    ListResult<ProviderReturnNoticeRow>
  >('ql-22201'),
  lineList: byInterface<ListParams<NoticeFilter & { invId: Id }>, ListResult<ProviderReturnNoticeLineRow>>(
    'ql-22202',
  ),
};

/** Goods that a customer brings back. */
export const customerReturnNoticeOps = {
  load: byInterface<BillLoad, RecordResult<CustomerReturnNoticeRecord>>('qf-14404'),
  save: byInterface<
    { action: 'add' | 'edit'; jsonparam: CustomerReturnNoticeBody & { shopId?: Id } },
    NoticeSaved
  >('sf-14404'),
  cancel: byInterface<BillId>('cs-cancelSalesBackOrder'),
  /** Takes the goods back with a sales bill, which ends the notice. */
  stockOut: byInterface<ReturnedGoods>('cs-ackSalesBack'),
  list: byInterface<ListParams<NoticeFilter & { shopId: Id }>, ListResult<CustomerReturnNoticeRow>>(
    'ql-14404',
  ),
  lineList: byInterface<ListParams<NoticeFilter & { shopId: Id }>, ListResult<CustomerReturnNoticeLineRow>>(
    'ql-14405',
  ),
};
