import { assumed } from './assumed';
import type {
  BillBody,
  BillId,
  BillLineFilter,
  BillLineRow,
  BillLoad,
  BillRecord,
  BillSaveResult,
  BillShareInfo,
  BillState,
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
} from './operation';
import type { Id } from './session';

/** The `sid`s of the dictionary `dict_deliverStatus`. */
export const DeliverStatus = {
  none: '1',
  partial: '2',
  /** Nothing is open: the order was delivered whole, or finished. */
  complete: '3',
} as const;
export type DeliverStatus = (typeof DeliverStatus)[keyof typeof DeliverStatus];

export interface SaleOrderBody extends BillBody {
  /** The customer; absent or "0" for none. */
  clientid?: Id;
  /** The clerk; defaults to the user. */
  sellerid?: Id;
  /** A `sid` of `dict_orderType`. */
  orderType?: Id;
}

export interface SaleOrderRecord extends BillRecord {
  orderno: string;
  clientid: string;
  show_clientid: string;
  sellerid: string;
  show_sellerid: string;
  /** The shop or warehouse that delivers the order. `shopid` sold it. */
  invid: string;
  show_invid: string;
  flag: DeliverStatus;
  /** Still to bill. What is still to deliver is on the lines. */
  restnum: string;
  /** An unpaid sales bill of the order, or empty. Its deposit is for that bill, and is not paid back. */
  unpaidbillid: string;
  orderType?: string;
}

/** Delivered and open quantities. What was terminated is in neither. */
interface OrderProgress {
  recvnum: string;
  diffnum: string;
  cancelnum: string;
}

export interface SaleOrderRow extends OrderProgress, PaidAmounts {
  id: string;
  billno: string;
  prodate: string;
  optime: string;
  clientid: string;
  dwname: string;
  sellerid: string;
  /** The clerk's name. */
  deliver: string;
  shopid: string;
  invname: string;
  num: string;
  totalsum: string;
  /** The deposit. */
  paysum: string;
  /** The delivery status as a text to show. */
  flag: string;
  deliverStatus: DeliverStatus;
  orderType: string;
  /** Still to bill. */
  restnum: string;
  /** "1": approved. */
  auditflag: string;
  printflag: string;
  invalidflag: BillState;
  rem: string;
}

export interface SaleOrderFilter extends DateFilter {
  id: Id;
  /** The lowest and the highest order number. */
  id1: string;
  id2: string;
  /** Both search the order number and the customer's name. */
  searchToken: string;
  billNoOrClientName: string;
  styleid: Id;
  shopid: Id;
  clientid: Id;
  sellerid: Id;
  orderType: Id;
  invalidflag: string | number;
  /** `DeliverStatus` values joined by ",". */
  flag: string;
  returnDresCountFlag: string | number;
}

/** Some pages read the names of the last part. */
export interface SaleOrderLineRow extends BillLineRow, OrderProgress {
  propdresStyleCode: string;
  propdresStyleName: string;
  /** The names of the colour and the size. */
  propdresColorid: string;
  propdresSizeid: string;
  total: string;
  delivernum: string;
  mainOrderno: string;
  mainProdate: string;
  mainDwxxName: string;
  mainSellerName: string;
  mainShopName: string;
}

interface SaleOrderLineFilter extends BillLineFilter {
  propdresStyleName: string;
  concatPropdresStyleCodePropdresStyleName: string;
  propdresStyleid: Id;
  propdresStyleClassid: Id;
  providerid: Id;
  mainShopid: Id;
  mainClientid: Id;
  mainSellerid: Id;
  mainRemark: string;
  invalidflag: string;
}

/** An SKU of which a shop has less in stock than its orders still need. */
export interface StockoutRow
  extends Pick<
    BillLineRow,
    | 'id'
    | 'shopid'
    | 'shopname'
    | 'styleid'
    | 'mat_code'
    | 'mat_name'
    | 'fileid'
    | 'colorid'
    | 'mat_color'
    | 'sizeid'
    | 'mat_size'
  > {
  /** Open on orders. */
  diffnum: string;
  invnum: string;
  /** `diffnum` minus `invnum`. */
  lacknum: string;
}

/** A row of the order analysis. `id` is the style; the customer, colour and size are those it is grouped by. */
export interface OrderAnalysisRow {
  id: string;
  stylecode: string;
  stylename: string;
  /** The ids of the style's pictures, and the address of the first. */
  imgUrl: string;
  imgUrlSigned: string;
  styleUnitName: string;
  dwxxname?: string;
  stylecolor?: string;
  stylesize?: string;
  /** The stock, and the stock minus what the listed orders still need. */
  invnum: string;
  availStockNum: string;
  /** Quantities: ordered, delivered, open, terminated. */
  totalnumsum: string;
  delivernumsum: string;
  restnumsum: string;
  cancelnum: string;
  /** Amounts: open, ordered. */
  restsum: string;
  totalsum: string;
}

interface OrderAnalysisFilter extends DateFilter {
  /** The style whose details are asked for. */
  id: Id;
  stylename: string;
  shopid: Id;
  invid: Id;
  /** The customer. */
  dwid: Id;
  /** The staff member. */
  sellerid: Id;
  /** The provider of the style. */
  styledwid: Id;
  year: Id;
  styleid: Id;
  brandid: Id;
  classid: Id;
  season: Id;
  orderType: Id;
}

type OrderAnalysis = ListParams<OrderAnalysisFilter>;

export enum OrderGroup {
  customer = 'customer',
  staff = 'staff',
  provider = 'provider',
  shop = 'shop',
}

/** The orders of a customer, a staff member, a provider or a shop. */
export type OrderGroupRow = Pick<
  OrderAnalysisRow,
  'id' | 'totalnumsum' | 'delivernumsum' | 'restnumsum' | 'cancelnum' | 'restsum' | 'totalsum'
> & { name: string };

/** What a clerk's orders are broken down by. */
export enum StaffDetailSearchType {
  customer = '1',
  style = '2',
}

export interface StaffOrderRow {
  /** Of the customer or the style. */
  name: string;
  /** Quantities: ordered, delivered, open. */
  total: string;
  sent: string;
  rest: string;
  restsum: string;
  totalsum: string;
}

export const saleOrderOps = {
  load: byNewInterface<BillLoad, RecordResult<SaleOrderRecord>>(assumed('qf-20003-1')),
  save: byNewInterface<{ jsonparam: SaleOrderBody }, BillSaveResult>(assumed('sf-20003-1')),
  /** Also disables pending orders. Refused while a sales bill was made from the order. */
  disable: byInterface<BillId>(assumed('cs-cancel-saleorder-bill')),
  /** Terminates every open quantity. */
  finish: byInterface<BillId>(assumed('cs-finish-saleorder-bill')),
  /** `pk` names one or several orders, joined by ",". */
  audit: byInterface<BillId>(assumed('cs-audit-saleorder-bill')),
  cancelAudit: byInterface<BillId>(assumed('cs-unaudit-saleorder-bill')),

  /** Leaves out pending orders. */
  list: byInterface<ListParams<SaleOrderFilter>, ListResult<SaleOrderRow>>(assumed('ql-14433')),
  pendingList: byInterface<ListParams<PendingBillFilter>, ListResult<PendingBillRow>>(assumed('ql-14434')),
  lineList: byInterface<ListParams<SaleOrderLineFilter>, ListResult<SaleOrderLineRow>>(assumed('ql-14435')),
  stockouts: byInterface<
    ListParams<Pick<BillLineFilter, 'stylename' | 'styleid' | 'shopid' | 'colorid' | 'sizeid'>>,
    ListResult<StockoutRow>
  >(assumed('ql-14436')),

  shareInfo: byInterface<BillId, BillShareInfo>(assumed('cs-getSaleOrderShareInfo')),
  ticketPage: byApiKey<{ id: Id }, TicketPage>(assumed('qv-ticket-getSaleOrderHtml')),

  analysisByStyle: byInterface<OrderAnalysis, ListResult<OrderAnalysisRow>>(assumed('ql-14441')),
  styleAnalysisBySku: byInterface<OrderAnalysis, ListResult<OrderAnalysisRow>>(assumed('ql-14442')),
  styleAnalysisByCustomer: byInterface<OrderAnalysis, ListResult<OrderAnalysisRow>>(assumed('ql-14443')),
  analysisByGroup: byInterface<
    ListParams<OrderAnalysisFilter & { groupType: OrderGroup; name: string }>,
    ListResult<OrderGroupRow>
  >(assumed('ql-14445')),
  staffAnalysis: byInterface<
    ListParams<OrderAnalysisFilter & { searchType: StaffDetailSearchType }>,
    ListResult<StaffOrderRow>
  >(assumed('ql-14444')),
};
