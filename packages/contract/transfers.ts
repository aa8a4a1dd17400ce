import type {
  BillBody,
  BillId,
  BillLineBody,
  BillLineRow,
  BillLoad,
  BillRecord,
  BillSaveResult,
  BillState,
} from './bills';
import {
  byInterface,
  byNewInterface,
  type DateFilter,
  type ListParams,
  type ListResult,
  type RecordResult,
  type SaveResult,
} from './operation';
import type { Id } from './session';

/** `flag` of a loaded transfer, and the filter of sent transfers. Their rows have the state's name. */
export enum ReceiptState {
  inTransit = '0',
  received = '2',
}

/** A transfer or a receipt as a list has it. */
export interface TransferRow {
  id: string;
  billno: string;
  prodate: string;
  /** The shop that made the bill: the sender of a transfer, and the receiver of a receipt. */
  shopid: string;
  shopname: string;
  /** The other shop. */
  invidref: string;
  inventoryrefName: string;
  staffName: string;
  totalnum: string;
  totalmoney: string;
  remark: string;
  invalidflag: BillState;
  /** Whether the goods have been received, in words. */
  flag: string;
  selvoFlag: string;
}

export interface TransferFilter extends DateFilter {
  /** A part of the bill number. */
  idlike: string;
  /** The first and the last bill number. */
  id1: string;
  id2: string;
  shopid: Id;
  invidref: Id;
  invalidflag: string;
}

interface TransferRecord extends BillRecord {
  /** The other shop. */
  invidref: string;
  show_invidref: string;
  deliver: string;
  show_deliver: string;
  /** "1": the goods were counted before they left. */
  invdisflag?: string;
}

/** `shopid` is the sending shop. */
export interface TransferOutRecord extends TransferRecord {
  shop_name: string;
  flag?: ReceiptState;
}

/** A transfer that has not been received: `invid` is the sending shop. */
export interface WaitingTransferRecord extends TransferOutRecord {
  invid: string;
}

/** `invid` is the receiving shop, and `invidref` the sending one. */
export interface TransferInRecord extends TransferRecord {
  invid: string;
  wmsLocatOnMode?: string;
  wmsLocatId?: string;
  wmsLocatName?: string;
}

/** A receipt. Its lines name those of the transfer as `billid`. */
export interface ReceiptBody extends BillBody {
  /** The transfer. */
  billid?: Id;
  /** The receiving shop. */
  invid?: Id;
  /** `recvnum` is the counted quantity. Without it, `num` has been received. */
  details: (BillLineBody & { recvnum?: Id })[];
}

/** One line of goods of a transfer or a receipt. `shopid` and `invidref` are those of `TransferRow`. */
export interface TransferLineRow extends BillLineRow {
  invidref: string;
  inventoryrefName: string;
}

/** The filters of the two reports have the same meaning under different names. */
interface ReceivedLineFilter extends DateFilter {
  /** A text in the style's code or name. */
  stylename: string;
  /** The sending shop. */
  invidref: Id;
  /** The receiving shop. */
  shopid: Id;
  classid: Id;
  colorid: Id;
  sizeid: Id;
}

interface SentLineFilter extends DateFilter {
  stylename: string;
  /** The sending shop. */
  mainShopid: Id;
  /** The receiving shop. */
  mainInvidref: Id;
  propdresStyleClassid: Id;
  propdresColorid: Id;
  propdresSizeid: Id;
}

export const transferOutOps = {
  list: byInterface<ListParams<TransferFilter & { flag: string }>, ListResult<TransferRow>>('ql-1862'),
  load: byNewInterface<BillLoad, RecordResult<TransferOutRecord>>('qf-22031-1'),
  save: byNewInterface<{ jsonparam: BillBody }, BillSaveResult>('sf-22031-1'),
  disable: byInterface<BillId>('cs-cancel-moveout-bill'),
  lineList: byInterface<ListParams<SentLineFilter>, ListResult<TransferLineRow>>('ql-1865'),
};

export const transferInOps = {
  list: byInterface<ListParams<TransferFilter>, ListResult<TransferRow>>('ql-1863'),
  load: byNewInterface<BillLoad, RecordResult<TransferInRecord>>('qf-22033-1'),
  waitingList: byInterface<ListParams<TransferFilter>, ListResult<TransferRow>>('ql-1867'),
  loadWaiting: byNewInterface<BillLoad, RecordResult<WaitingTransferRecord>>('qf-22032-1'),
  save: byNewInterface<{ jsonparam: ReceiptBody }, BillSaveResult>('sf-22032-1'),
  disable: byInterface<BillId>('cs-cancel-movein-bill'),
  /** The same as `disable`, under its former id. */
  disableOld: byInterface<BillId>('cs-1867'),
  lineList: byInterface<ListParams<ReceivedLineFilter>, ListResult<TransferLineRow>>('ql-18661'),
};

/** A transfer in the lists from which goods are counted. */
export interface CountedTransferRow {
  id: string;
  billno: string;
  prodate: string;
  shopid: string;
  shop_name: string;
  invidref: string;
  inventoryref_name: string;
  opid: string;
  opstaff_name: string;
  optime: string;
  /** "1": the goods were counted before they left. */
  invdisflag: string;
  invdisopid: string;
  invdisopStaff_name: string;
  invdisoptime: string;
  totalnum: string;
  invalidflag: BillState;
}

interface CountedTransferFilter extends DateFilter {
  billNoOrDwName: string;
  id1: string;
  id2: string;
  shopid: Id;
  invidref: Id;
  /** Staff ids joined by ",". */
  opid: string;
  invdisopid: string;
  invdisflag: string;
  invalidflag: string;
  returnDresCountFlag: 1;
}

/** Counting the goods of a transfer before it leaves or when it arrives. */
export const transferCountOps = {
  list: byNewInterface<ListParams<CountedTransferFilter>, ListResult<CountedTransferRow>>('ql-22031'),
  waitingList: byNewInterface<ListParams<CountedTransferFilter>, ListResult<CountedTransferRow>>('ql-22032'),
  /** Marks the transfer as counted, and stores the `recvnum` of its lines. */
  save: byInterface<
    { jsonparam: { pk: Id; details: (BillLineBody & { recvnum?: Id })[]; [formItem: string]: unknown } },
    SaveResult & { version: string }
  >('cs-set-moveout-invdisflag'),
};
