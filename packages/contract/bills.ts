import type { SysLabel } from './colorTags';
import type { DateFilter, RecordResult, ServerResult } from './operation';
import type { Id } from './session';

/** The server's bill types (`type`, `billType` or `billTypeId` in requests and responses). */
export enum ServerBillType {
  openingStock = '1',
  openingBalance = '2',
  purchase = '10',
  sale = '21',
  transferOut = '25',
  transferIn = '26',
  saleDelivery = '28',
  /** Cancels quantities of a sales bill or an order that have not been delivered. */
  termination = '29',
  stockTake = '30',
  /** Brings the stock to what a stock count found. */
  countHandling = '31',
  stockAdjustment = '32',
  otherStockOut = '33',
  /** A logistics company pays over money that it collected. */
  agencyReceipt = '40',
  /** A customer's later payment for a bill. */
  collection = '41',
  /** Money that a customer pays in advance, with its bonus. */
  topUp = '42',
  customerAdjustment = '43',
  providerAdjustment = '44',
  accountTransfer = '45',
  incomeExpense = '46',
  /** A shop asks another one for goods. */
  requisition = '50',
  providerReturnNotice = '51',
  customerReturnNotice = '52',
  /** Goods that a customer's return brings to a warehouse. */
  customerReturnOrder = '53',
  /** A provider announces goods before they arrive. */
  deliveryAhead = '54',
  /** Reserves goods that a bill still owes. */
  setAside = '55',
  sampleLending = '60',
  sampleReturn = '61',
  pickingBill = '70',
  putAway = '71',
  locationMove = '72',
  locationCount = '73',
  purchaseOrder = '100',
  saleOrder = '150',
}

/** Values of `invalidflag`. */
export const BillState = {
  valid: '0',
  disabled: '1',
  /** Parked: stored on the server, without any effect on stock or money. */
  pending: '9',
} as const;
export type BillState = (typeof BillState)[keyof typeof BillState];

/** Values of `finpay_paystat`: the state of a bill's payment by code. */
export const PayState = {
  none: '0',
  awaited: '1',
  paid: '8',
  refunded: '9',
} as const;
export type PayState = (typeof PayState)[keyof typeof PayState];

/** The fields that carry a bill's payments. */
export const payWays = [
  'finpay_cash',
  'finpay_weixinpay',
  'finpay_alipay',
  'finpay_card',
  'finpay_remit',
  'finpay_mobilePay',
  'aggregate_pay',
  'finpay_agency',
] as const;
export type PayWay = (typeof payWays)[number];

/** The field that names the settlement account of a pay way, where the user can choose one. */
export const payAccountFields = {
  finpay_card: 'finpay_cardaccountid',
  finpay_remit: 'finpay_remitaccountid',
  finpay_weixinpay: 'finpay_weixinaccountid',
  finpay_alipay: 'finpay_aliaccountid',
  finpay_mobilePay: 'finpay_mobilePayAccountid',
} as const;
export type PayAccountField = (typeof payAccountFields)[keyof typeof payAccountFields];

/** What was paid on a bill, by the names that the rows of lists use. */
export interface PaidAmounts {
  weixinpay: string;
  alipay: string;
  cash: string;
  card: string;
  remit: string;
  /** Collected by a logistics company. */
  distribretsum: string;
  /** By scanned code. */
  mobilepay: string;
  /** Taken from what the customer had paid in advance. */
  storedValueCost: string;
}

/**
 * `msgId` of a refused save whose `hashkey` is stored already. The refusal carries that bill's `pk` and `version`, and as
 * `invalidflag` the `BillState` in which that save has stored it, or `disabled` if all bills of that save were voided
 * since.
 */
export const RESUBMITTED = 'resubmit_bill_more';

/**
 * `msgId` of a save that was refused because somebody else has changed the bill, the one that it is made from, or the
 * figure that it corrects, since the user loaded it. If the user may save anyway, the refusal carries the current
 * `version` to send.
 */
export const CHANGED_MEANWHILE = 'bill_changed_meanwhile';

/** `msgId` of a refusal because the bill has been disabled. */
export const BILL_DISABLED = 'bill_disabled';

/** `msgId` of a save that was refused because a bill to offset has changed, or was settled or voided, since it was chosen. */
export const OFFSET_CHANGED = 'offset_changed';

/** `msgId` of a save that was refused because the shop has no account for a pay way. */
export const NO_PAY_ACCOUNT = 'no_pay_account';

/** `flag` of a line that is an other charge instead of goods. */
export const CHARGE_LINE = '2';

/** A quantity or an amount in a request: a number or its text. Responses always carry the text. */
export type Figure = number | string;

/** Fields of a line that the server stores and returns as they were sent. */
interface StoredLineFields<Value> {
  rowid?: Value;
  /** Function note; "4": the line delivers owed goods. */
  capability?: Value;
  /** The line of the order, or of the bill with owed goods, that this one was made from. */
  billid?: Value;
  originalPrice?: Value;
  stdpricetype?: Value;
  /** 1: a special-price line. */
  specialpriceflag?: Value;
  /** The chosen unit and its factor. `num` is always in the base unit. */
  unitId?: Value;
  unitName?: string;
  conversionNum?: Value;
  wmsLocatId?: Value;
  wmsLocatName?: string;
}

/** A line as a save sends it. */
export interface BillLineBody extends StoredLineFields<Figure> {
  /** The id of a saved line. */
  pk?: Id;
  /** On an other charge: the id of its kind. */
  mat_propdres_styleid: Id;
  mat_propdres_colorid: Id;
  mat_propdres_sizeid: Id;
  num: Figure;
  price?: Figure;
  discount?: Figure;
  realprice?: Figure;
  total?: Figure;
  rem?: string;
  /** `CHARGE_LINE` on an other charge. */
  flag?: Id;
  /** A list, or a text joined by ",". */
  uniCodes?: string | string[];
  _fromUniCode?: string | string[];
  /** On a line that is made from another one: what that one had open when it was loaded. */
  originNum?: Figure;
}

/** A line as a loaded bill has it. */
export interface BillLineRecord extends StoredLineFields<string> {
  /** Absent on the lines of a bill that is not saved yet. */
  pk?: string;
  mat_propdres_styleid: string;
  /** The style code. */
  show_mat_propdres_styleid: string;
  mat_propdres_style_name: string;
  mat_propdres_style_fileid: string;
  /** The URL of the style's first image. */
  mat_propdres_style_fileidSigned: string;
  mat_propdres_style_unit: string;
  mat_propdres_colorid: string;
  show_mat_propdres_colorid: string;
  mat_propdres_sizeid: string;
  show_mat_propdres_sizeid: string;
  num: string;
  price: string;
  discount: string;
  realprice: string;
  total: string;
  rem: string;
  flag: string;
  /** Joined by ",". */
  uniCodes?: string;
  /** Still to deliver. Sales bills read `restNum`, orders `restnum`. */
  restNum: string;
  restnum: string;
  deliverNum: string;
  /** Terminated. */
  cancelnum?: string;
  /** Counted by a check of the goods. */
  recvnum?: string;
}

/** The goods of a loaded line, under the field names of deliveries, notices and requisitions. */
export interface LineGoods {
  styleid: string;
  stylecode: string;
  stylename: string;
  colorid: string;
  show_colorid: string;
  sizeid: string;
  show_sizeid: string;
  fileid: string;
}

/** A line whose goods have these names instead of those with "mat_propdres_". */
export interface PlainLineRecord
  extends Omit<BillLineRecord, `mat_propdres_${string}` | `show_mat_propdres_${string}`>,
    LineGoods {
  fileidSigned: string;
}

/** A line that is sent to an operation which reads these names. */
export interface PlainLineBody extends BillLineBody {
  styleid: Id;
  colorid: Id;
  sizeid: Id;
}

/** The earlier bills that a bill verifies. */
export interface VerificationFields<Sum = Figure> {
  /** The sum of their open amounts: positive deducts a surplus, negative repays a debt. */
  finpay_verifysum: Sum;
  /** Joined by ",". */
  finpay_verifybillids: string;
}

/** What the save of every goods bill sends. Further form items go under their own keys and come back on load. */
export interface BillBody
  extends Partial<Record<PayWay | PayAccountField, Figure>>,
    Partial<VerificationFields> {
  action: 'add' | 'edit';
  /** With "edit". */
  pk?: Id;
  /** Identifies the submission; see `RESUBMITTED`. */
  hashkey?: string;
  /** With "edit": the version that the user loaded. If the bill has changed since, the save is refused. */
  version?: Figure;
  /** With "edit": the `settledByOthers` of the loaded bill. If it has changed since, the save is refused. */
  seenSettled?: Figure;
  /** With "edit": that of the loaded bill. If the bill has got one since, the save may not change `finpay_agency`. */
  agencyReceiptNo?: string;
  /** With "add": the `version` of the loaded bill that this one is made from. See `CHANGED_MEANWHILE`. */
  sourceVersion?: Figure;
  /** "9" parks the bill. Without it a pending bill becomes a valid one. */
  invalidflag?: Id;
  /** Defaults to the user's shop. */
  shopid?: Id;
  /** Defaults to today. */
  prodate?: string;
  remark?: string;
  /** Goods lines, then other charges. */
  details: BillLineBody[];
  totalnum?: Figure;
  /** Refused unless it is the sum of the lines, within the account's rounding. */
  totalsum?: Figure;
  /** The code that the customer received for a payment from stored value. */
  finpay_verifycode?: string;
  [formItem: string]: unknown;
}

export type BillSaveResult = RecordResult<{ pk: string; billno: string; version: string }>;

/** A colour tag of a loaded bill. */
export type BillLabel = Pick<SysLabel, 'id' | 'name' | 'code'> & { labelType?: Id };

/** What every loaded goods bill has. */
export interface BillRecord
  extends Partial<Record<PayWay | PayAccountField | `show_${PayAccountField}`, string>>,
    VerificationFields<string> {
  pk: string;
  /** The ids of the colour tags, joined by ",". */
  labelIds?: string;
  /** The same tags. A service may send only one of the two fields, or neither. */
  labels?: BillLabel[];
  /** The logistics company and the waybill number. */
  logis_dwid?: string;
  logis_billno?: string;
  billno: string;
  /** A `ServerBillType`. */
  type: string;
  version: string;
  invalidflag: BillState;
  prodate: string;
  optime: string;
  opname: string;
  shopid: string;
  show_shopid: string;
  remark: string;
  rem: string;
  details: BillLineRecord[];
  totalnum: string;
  totalsum: string;
  /** Paid so far. A payment by code counts once it has succeeded. */
  finpay_paysum: string;
  /** Negative while money is owed on the bill. On an order: for what is still to come, less what its deposit has left. */
  finpay_balance: string;
  /**
   * Assumed field. The part of `finpay_balance` that other bills account for: later payments, and bills that offset
   * this one. Unlike the balance it stays the same when the bill itself is saved or delivered, or its payment by code
   * arrives.
   */
  settledByOthers?: string;
  /**
   * Assumed field. The part of `settledByOthers` that later payments have let the customer off. `finpay_balance` counts
   * it up to the total of the bill: if the goods come back, only what was paid is paid back. Below 0 the customer has
   * left a part of a surplus.
   */
  letOffByOthers?: string;
  /** On an order: the total of what is still to come. The rest was charged by its bills. */
  unbilledsum?: string;
  finpay_paystat: PayState;
  /**
   * Assumed field. The number of the receipt with which a logistics company has paid over `finpay_agency`, which can't
   * be changed then.
   */
  agencyReceiptNo?: string;
  /** Identifies a payment by code that can be refunded. */
  paymentNo?: string;
  /** The numbers of the verified bills, joined by ",". */
  finpay_verifybillnos: string;
  printCount: string;
  shareFlag: string;
  /** Form items that the bill was saved with. */
  pricetype?: string;
  maindiscount?: string;
  addr?: string;
  /** Attachments, joined by ",". */
  fileid?: string;
}

export interface BillLoad {
  jsonparam: { pk: Id };
  doc_sign?: 1;
  pagesize?: 0;
}

export interface BillId {
  pk: Id;
}

/** The link to a bill's share page. */
export type BillShareInfo = RecordResult<{ URL: string; title: string; imgTitle?: string }>;

/** `val` is the HTML of the electronic ticket. */
export type TicketPage = ServerResult<{ val: string }>;

/** A parked bill or order. */
export interface PendingBillRow {
  id: string;
  billno: string;
  prodate: string;
  dwid: string;
  dwname: string;
  deliver: string;
  staffName: string;
  shopid: string;
  shopname: string;
  totalnum: string;
  totalmoney: string;
  optime: string;
  /** The name of the first style; empty on a bill without goods. */
  firstGoods?: string;
  remark: string;
  printFlag: string;
  printCount: string;
  shareFlag: string;
  invalidflag: BillState;
}

export interface PendingBillFilter extends DateFilter {
  /** Search texts. */
  styleCodeName: string;
  dwName: string;
  shopid: Id;
  deliver: Id;
  dwid: Id;
  remark: string;
  /** "9", the default, or "1" for pending bills that were disabled. */
  invalidflag: string;
}

/** A row of a list that has one row per bill line. */
export interface BillLineRow {
  /** The line's id. */
  id: string;
  mainid: string;
  billno: string;
  prodate: string;
  optime: string;
  shopid: string;
  shopname: string;
  dwid: string;
  dw_name: string;
  deliver: string;
  seller: string;
  styleid: string;
  mat_code: string;
  mat_name: string;
  fileid: string;
  styleUnitName: string;
  /** The style's provider, class and season. */
  styledwid: string;
  provideridname: string;
  styleclassid: string;
  season: string;
  colorid: string;
  mat_color: string;
  sizeid: string;
  mat_size: string;
  num: string;
  price: string;
  discount: string;
  realprice: string;
  mat_money: string;
  /** The amount at the undiscounted price minus `mat_money`. */
  diffsum: string;
  rem: string;
  /** "1": a returned quantity. */
  returnFlag: string;
}

export interface BillLineFilter
  extends DateFilter,
    Pick<
      BillLineRow,
      | 'shopid'
      | 'deliver'
      | 'dwid'
      | 'styleid'
      | 'styledwid'
      | 'styleclassid'
      | 'season'
      | 'colorid'
      | 'sizeid'
      | 'rem'
      | 'returnFlag'
    > {
  /** A text in the style's code or name; both spellings are in use. */
  stylename: string;
  styleName: string;
  /** Shop ids joined by ",". */
  sendinvids: string;
}
