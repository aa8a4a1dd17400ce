import { assumed } from './assumed';
import type {
  BillBody,
  BillId,
  BillLineFilter,
  BillLineRecord,
  BillLineRow,
  BillLoad,
  BillRecord,
  BillSaveResult,
  BillShareInfo,
  PaidAmounts,
  PendingBillFilter,
  PendingBillRow,
  TicketPage,
} from './bills';
import {
  byApiKey,
  byInterface,
  byNewInterface,
  type DateFilter,
  type ListParams,
  type ListResult,
  type RecordResult,
  type ServerResult,
} from './operation';
import type { Id } from './session';

export interface SaleBillBody extends BillBody {
  /** The customer; absent or "0" for none. */
  dwid?: Id;
  /** The clerk; defaults to the user. */
  deliver?: Id;
  /** The warnings that the user has passed over, as `MORE_THAN_OWED`. */
  skipMsgIds?: string;
}

export interface SaleBillRecord extends BillRecord {
  /** Empty without a customer. */
  dwid: string;
  show_dwid: string;
  deliver: string;
  show_deliver: string;
  /** The shop or warehouse that the goods leave. `shopid` sold them. */
  invid: string;
  show_invid: string;
  /** Sold and not yet delivered. */
  restNum: string;
  /** "1": the stock is allotted. */
  invdisflag: string;
  /** "1": marked as shipped. */
  mainextend_shipFlag: string;
  /** The order that the bill was made from, or empty. */
  billid: string;
  deliver2?: string;
  /** Assumed field. */
  show_deliver2?: string;
  show_logis_dwid?: string;
  logisAddressId?: string;
  /** "61": a restocked customer return. */
  srcType?: string;
  /** `isread` "1" makes the form item of that key read-only. */
  formFieldStatus?: Record<string, { isread?: string } | undefined>;
}

/**
 * An unsaved sales bill with the open quantities of an order. `pk` and `billno` are the order's. Nothing is paid
 * on it: the order's deposit is among the bills that can be verified.
 */
export interface SaleByOrderRecord extends Omit<SaleBillRecord, 'details'> {
  /**
   * `num` is what the order's line `billid` has open, and `locationNames` a list as JSON text. Assumed field: `originNum`,
   * which is the same as `num`.
   */
  details: (BillLineRecord & { originNum?: string; locationNames: string })[];
}

/** A row of the sales bill list. */
export interface SaleBillRow extends PaidAmounts {
  id: string;
  billno: string;
  /** "21" */
  type: string;
  prodate: string;
  dwid: string;
  dwname: string;
  /** Assumed field. The shop. */
  maininvid?: string;
  maininvname: string;
  deliver: string;
  /** The name of the clerk. */
  seller?: string;
  /** Assumed field. Stands for `seller`. */
  delivername?: string;
  opname: string;
  optime: string;
  updateoptime: string;
  totalnum: string;
  totalmoney: string;
  actualpay: string;
  /** Sold and not yet delivered. */
  restNum: string;
  /** Ids of the pay-type dictionary, joined by ",". */
  paywayid: string;
  /** "0": money is owed on the bill. */
  flag: string;
  /** "1": printed. */
  printflag: string;
  printCount?: string;
  /** Above 0: shared. */
  shareFlag?: string;
  /** The number of the order behind the bill. */
  orderNo?: string;
  modifyShowName: string;
  /** A `BillState`. */
  invalidflag: string;
  invalidname: string;
  /** "1": the stock is allotted. */
  invdisflag: string;
  /** "1": marked as shipped. */
  shipFlag: string;
  rem: string;
}

export interface SaleLineRow extends BillLineRow {
  /** Still to deliver. */
  restNum: string;
  /** The shop's name. */
  invname: string;
  /** The colour's id. */
  propdresColorCode: string;
}

export interface SaleBillFilter extends DateFilter {
  id: string;
  type: string;
  /** `BillState` values joined by ",". */
  invalidflag: string | number;
  billNoOrClientName: string;
  dwxxNameLike: string;
  billno1: string;
  billno2: string;
  styleid: string;
  shopid: string;
  dwid: string;
  deliver: string;
  paywayid: string;
  rem: string;
  flag: string;
  /** "1": allotted, "0": not. Exports also send "2" for shipped, where the list sends `shipFlag`. */
  invdisflag: string;
  shipFlag: string;
  returnDresCountFlag: string | number;
  searchSpecialSum: 1;
  /** 5: bills whose goods are delivered separately. */
  deliverFlag: 5;
  /** Only bills that still owe goods; with `styleid`, goods of that style. */
  hasRestSumOnly: 1;
}

export const saleBillOps = {
  load: byNewInterface<BillLoad, RecordResult<SaleBillRecord>>('qf-20001-1'),
  save: byNewInterface<{ jsonparam: SaleBillBody }, BillSaveResult>(assumed('sf-20001-1')),
  /** Refused when nothing of the order is open. */
  loadByOrder: byNewInterface<{ jsonparam: { billid: Id; action: 'add' } }, RecordResult<SaleByOrderRecord>>(
    assumed('qf-20002-1'),
  ),
  /** `billid` is the order. */
  saveByOrder: byNewInterface<{ jsonparam: SaleBillBody & { billid?: Id } }, BillSaveResult>(
    assumed('sf-20002-1'),
  ),
  /** Also disables pending bills and deliveries. */
  disable: byInterface<BillId>('cs-cancel-saleout-bill'),
  /** Terminates all that the bill still owes. */
  finish: byInterface<BillId>(assumed('cs-finish-saleout-bill')),
  setAllotted: byInterface<BillId, RecordResult<{ error?: string }>>(assumed('cs-setInvdisflag')),
  cancelAllotted: byInterface<BillId, RecordResult<{ error?: string }>>(assumed('cs-cancelInvdisflag')),
  /** Needs the stock to be allotted. */
  setShipped: byInterface<BillId, RecordResult<{ error?: string }>>(assumed('cs-setShipFlag')),
  cancelShipped: byInterface<BillId, RecordResult<{ error?: string }>>(assumed('cs-cancelShipFlag')),
  /** Reduces the lines to what has been delivered, and the total with them. */
  deleteOweAndReopen: byInterface<BillId, ServerResult<{ pk: string; billno: string }>>(
    'cs-deleteOweAndReopen',
  ),

  /** Leaves out pending bills. */
  list: byInterface<ListParams<SaleBillFilter>, ListResult<SaleBillRow>>('ql-142201'),
  pendingList: byInterface<ListParams<PendingBillFilter>, ListResult<PendingBillRow>>(assumed('ql-142204')),
  lineList: byInterface<ListParams<BillLineFilter>, ListResult<SaleLineRow>>(assumed('ql-1209')),
  /** The lines behind a sales report: those of the shops whose figures the user may see. */
  reportLineList: byInterface<ListParams<BillLineFilter>, ListResult<SaleLineRow>>(
    assumed('ql-sale-report-lines'),
  ),
  /** `pendingid`: the customer's latest pending bill (`billtype` 0) or pending order (2) in the shop `invid`. */
  customerBalance: byInterface<
    { dwid: Id; invid?: Id; billtype: 0 | 2 },
    RecordResult<{ balance: string; pendingid?: string }>
  >(assumed('cs-getCustomerBalance')),

  /** `typeid` "4" for a purchase bill. */
  shareInfo: byInterface<BillId & { typeid?: '4' }, BillShareInfo>(assumed('cs-getSaleBillShareInfo')),
  /** Of a sales bill or a delivery. */
  ticketPage: byApiKey<{ id: Id }, TicketPage>(assumed('qv-ticket-getSaleBillHtml')),
};
