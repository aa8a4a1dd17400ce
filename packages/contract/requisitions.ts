import type {
  BillBody,
  BillId,
  BillLineBody,
  BillLineRecord,
  BillLoad,
  BillRecord,
  BillSaveResult,
  Figure,
  PlainLineBody,
  PlainLineRecord,
} from './bills';
import {
  byInterface,
  byNewInterface,
  type DateFilter,
  type ListParams,
  type ListResult,
  type RecordResult,
} from './operation';
import type { Id } from './session';

/** A shop asks another shop or a warehouse for goods. `shopid` and `invid` are the shop that asks. */
export interface RequisitionRecord extends Omit<BillRecord, 'details'> {
  invid: string;
  /** The shop that is asked. */
  targetinvid: string;
  show_targetinvid: string;
  deliver: string;
  show_deliver: string;
  details?: PlainLineRecord[];
}

interface RequisitionBody extends BillBody {
  actid: 28;
  targetinvid?: Id;
  deliver?: Id;
  rem?: string;
  details: PlainLineBody[];
}

/** How much of a requisition has been sent, or ordered from providers. */
export enum RequisitionProgress {
  none = '0',
  partial = '1',
  complete = '2',
}

export interface RequisitionRow {
  id: string;
  billno: string;
  printflag: string;
  printCount?: string;
  /** The status in words, and "2" once nothing is open. */
  deliveryflag: string;
  flag: string;
  invalidflag: string;
  sendFlag: RequisitionProgress;
  sendFlagName: string;
  orderFlag: RequisitionProgress;
  orderFlagName: string;
  selvoFlag: string;
  invid: string;
  targetinvid: string;
  deliver: string;
  invName: string;
  targetinvName: string;
  totalnum: string;
  totalSendnum: string;
  totalOrdernum: string;
  totalDiffNum: string;
  prodate: string;
  optime: string;
  staffName: string;
  rem: string;
}

export interface RequisitionLineRow {
  billno: string;
  stylecode: string;
  stylename: string;
  propdresStyleid: string;
  colorid: string;
  sizeid: string;
  invid: string;
  targetinvid: string;
  invalidflag: string;
  fileid: string;
  colorname: string;
  sizename: string;
  invname: string;
  targetinvname: string;
  num: string;
  sendnum: string;
  ordernum: string;
  diffnum: string;
  /** The status code of the line, and the status in words. */
  flagid: string;
  flag: string;
  prodate: string;
  optime: string;
  opstaffname: string;
  rem: string;
}

interface RequisitionFilter extends DateFilter {
  /** A search text. */
  billno: string;
  billno1: string;
  billno2: string;
  invid: Id;
  targetinvid: Id;
  invalidflag: string;
  rem: string;
}

export const requireGoodsOps = {
  load: byInterface<BillLoad, RecordResult<RequisitionRecord>>('qf-2317-1'),
  /** `key` is the bill's id. */
  save: byInterface<{ jsonparam: RequisitionBody }, BillSaveResult & { key: string }>('sf-2320-1'),
  /** Nothing more will be sent. */
  end: byInterface<BillId, RecordResult<{ key: string }>>('cs-invAskDoEnd'),
  list: byInterface<
    ListParams<RequisitionFilter & { deliver: Id; sendFlag: string; orderFlag: string }>,
    ListResult<RequisitionRow>
  >('ql-2321'),
  lineList: byInterface<
    ListParams<
      RequisitionFilter & { propdresStyleid: Id; propdresColorid: Id; propdresSizeid: Id; flag: string }
    >,
    ListResult<RequisitionLineRow>
  >('ql-2322'),
};

/** A requisition that waits for an answer. */
export interface WaitingRequisitionRow {
  id: string;
  billno: string;
  prodate: string;
  optime: string;
  /** The shop that asks. */
  invid: string;
  invName: string;
  staffName: string;
  totalnum: string;
  totalSendnum: string;
  /** Still to send. */
  restnum: string;
  rem: string;
}

/** An unsaved transfer with the open quantities of a requisition, which is both `pk` and `billid`. */
export interface ProposedTransfer extends BillRecord {
  billid: string;
  /** The receiving shop. */
  invidref: string;
  show_invidref: string;
  /** `billid` is the line of the requisition, and `locationNames` a list as JSON text. */
  details: (BillLineRecord & { locationNames: string })[];
}

/** `billid` is the requisition. */
interface AnswerBody extends BillBody {
  billid: Id;
  /** The warnings that the user has passed over, as `MORE_THAN_OWED`. */
  skipMsgIds?: string;
  /** `restNum` is what was open when the transfer was proposed. */
  details: (BillLineBody & { restNum?: Figure })[];
}

/** Answering a requisition with a transfer. */
export const requisitionTransferOps = {
  list: byInterface<
    ListParams<DateFilter & { billno: string; billno1: string; billno2: string; invid: Id; rem: string }>,
    ListResult<WaitingRequisitionRow>
  >('ql-2324'),
  load: byNewInterface<{ jsonparam: { pk: Id; action: 'add' } }, RecordResult<ProposedTransfer>>(
    'qf-22042-1',
  ),
  save: byNewInterface<{ jsonparam: AnswerBody }, BillSaveResult>('sf-22042-1'),
};
