import type { BillBody, BillLoad, BillRecord, BillSaveResult, BillState, Figure } from './bills';
import {
  byApiKey,
  byInterface,
  byNewInterface,
  type DateFilter,
  type ListParams,
  type ListResult,
  type PageParams,
  type PageResult,
  type RecordResult,
  type SaveResult,
} from './operation';
import type { Id } from './session';

/** How much of a lending has come back. */
export enum LendingStatus {
  none = '0',
  partial = '1',
  complete = '2',
}

/** Lent, returned and still out: returned goods on a lending bill don't count. */
interface LentFigures {
  totalNum: string;
  backNum: string;
  restNum: string;
}

export interface SampleLendingRow extends LentFigures {
  id: string;
  billNo: string;
  dwid: string;
  dwxxName: string;
  shopid: string;
  shopName: string;
  staffName: string;
  invalidflag: BillState;
  status: LendingStatus;
  styleNum: string;
  totalSum: string;
  proDate: string;
  remark: string;
}

interface SampleLendingFilter extends DateFilter, Pick<SampleLendingRow, 'dwid' | 'shopid' | 'status'> {
  /** A text in the bill number or the customer's name. */
  search: string;
  invalidflag: string;
  returnDresCountFlag: 1;
}

export interface SampleLendingRecord extends BillRecord {
  /** The dispatching shop. */
  invid: string;
  show_invid: string;
  dwid: string;
  show_dwid: string;
  deliver: string;
  show_deliver: string;
  /** The day on which the goods are due. */
  rentalScheduledDate?: string;
}

/** A lent line. */
export interface LentSku extends LentFigures {
  detId: string;
  matId: string;
  color: string;
  size: string;
  remark: string;
}

export interface LentStyle extends LentFigures {
  styleFileId: string;
  styleFileUrl: string;
  styleName: string;
  styleCode: string;
  skus: LentSku[];
}

/** A lending with goods that are still out. */
export interface LentBill extends LentFigures {
  billId: string;
  billNo: string;
  dwId: string;
  dwName: string;
  shopId: string;
  shopName: string;
  staffId: string;
  staffName: string;
  proDate: string;
  createoptime?: string;
  rentalScheduledDate?: string;
  spus: LentStyle[];
}

interface LentBillFilter extends Pick<LentBill, 'shopId' | 'dwId' | 'staffId'> {
  search: string;
  /** Joined by ",". */
  styleIds: string;
  billIds: readonly string[];
}

/** Goods of one line that were lent, or that came back. */
export interface LendingRecordRow {
  id: string;
  billNo: string;
  /** Assumed field. The lending, also of goods that came back. */
  lendingId?: string;
  /** Assumed field. "1": the goods came back. */
  backFlag?: string;
  dwName: string;
  styleCode: string;
  styleName: string;
  styleFileId: string;
  color: string;
  size: string;
  num: string;
  proDate: string;
  optime: string;
}

export interface ReturnedSamples {
  hashkey: string;
  /** One entry for each lending. `detId` is its line. */
  bills: readonly { details: readonly { detId: string; num: Figure }[] }[];
}

export const sampleLendingOps = {
  list: byInterface<ListParams<SampleLendingFilter> & { search_count?: 1 }, ListResult<SampleLendingRow>>(
    'ql-2517',
  ),
  load: byNewInterface<BillLoad, RecordResult<SampleLendingRecord>>('qf-20007-1'),
  save: byNewInterface<{ jsonparam: BillBody & { dwid?: Id; deliver?: Id } }, BillSaveResult>('sf-20007-1'),
  /** The lendings with goods that are still out. */
  openBills: byApiKey<PageParams<LentBillFilter>, PageResult<LentBill>>('qv-rental-findRentalSumByGroup'),
  records: byApiKey<PageParams<DateFilter>, PageResult<LendingRecordRow>>('qv-rental-findRentalDetails'),
  /** Registers goods of several lendings as returned. Refused as a whole if one quantity is more than is still out. */
  register: byApiKey<{ jsonParam: ReturnedSamples }, SaveResult>('qv-rental-createRentalBillBatch'),
};
