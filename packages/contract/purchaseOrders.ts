import { assumed } from './assumed';
import type {
  BillBody,
  BillId,
  BillLineRow,
  BillRecord,
  BillSaveResult,
  BillState,
  PaidAmounts,
} from './bills';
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
  type ServerResult,
} from './operation';
import type { Termination, TerminationRow } from './owedGoods';
import type { Id } from './session';

/** The `sid`s of the dictionary `sql_puredmain_type`. */
export const ReceiptStatus = {
  none: '1',
  complete: '2',
  partial: '3',
  terminated: '4',
  /** Only a filter: `none` and `partial`. */
  open: '5',
} as const;
export type ReceiptStatus = (typeof ReceiptStatus)[keyof typeof ReceiptStatus];

/** Several fields have one of two names. */
export interface EndedOrderPart extends Partial<TerminationRow> {
  cancelNum?: string;
  sizeName?: string;
  colorName?: string;
  opname?: string;
  optime?: string;
  code?: string;
}

export interface PurchaseOrderBody extends BillBody {
  /** The provider. */
  dwid?: Id;
  /** The person responsible; defaults to the user. */
  respopid?: Id;
  /** The order's shop. */
  invid?: Id;
  /** The remark. */
  rem?: string;
}

export interface PurchaseOrderRecord extends BillRecord {
  dwid: string;
  show_dwid: string;
  respopid: string;
  show_respopid: string;
  /** The order's shop, as `shopid`. */
  invid: string;
  show_invid: string;
  /** Ordered and not yet received. */
  restnum: string;
}

/** Money fields are missing for a user who may not see purchase prices. */
export interface PurchaseOrderRow extends PaidAmounts {
  id: string;
  billno: string;
  prodate: string;
  dwid: string;
  /** Missing for a user who may not see providers. */
  provideridname: string;
  respopid: string;
  respstaffName: string;
  invid: string;
  invname: string;
  totalnum: string;
  totalsum: string;
  /** Received. */
  purcost: string;
  /** Still to receive. */
  diffnum: string;
  /** The deposit. */
  pricedec: string;
  flag: ReceiptStatus;
  /** The name of `flag`. */
  deliveryflag: string;
  optime: string;
  rem: string;
  printflag: string;
  invalidflag: BillState;
}

/** A line of a purchase order. The amounts and the provider are missing for users who may not see them. */
export interface PurchaseOrderLineRow
  extends Pick<
    BillLineRow,
    | 'id'
    | 'mainid'
    | 'billno'
    | 'prodate'
    | 'fileid'
    | 'styleUnitName'
    | 'mat_code'
    | 'mat_name'
    | 'num'
    | 'price'
  > {
  /** The names of the colour and the size. */
  propdresColorid: string;
  propdresSizeid: string;
  total: string;
  /** Received, and still to receive. */
  recvnum: string;
  restnum: string;
  /** When the order was recorded, and by whom. */
  main_optime: string;
  opname: string;
  invname: string;
  provideridname: string;
}

interface PurchaseOrderLineFilter extends DateFilter {
  optime1: string;
  optime2: string;
  mainInvid: Id;
  mainDwid: Id;
  propdresStyleid: Id;
  propdresStyleClassid: Id;
  season: Id;
}

export interface PurchaseOrderFilter
  extends DateFilter,
    Pick<PurchaseOrderRow, 'id' | 'invid' | 'dwid' | 'respopid'> {
  /** The lowest and the highest order number. */
  id1: string;
  id2: string;
  optime1: string;
  optime2: string;
  styleid: Id;
  rem: string;
  flag: string;
  invalidflag: string;
  /** Searches the order number and the provider's name. */
  searchToken: string;
}

/** Which sale orders to buy for. */
export interface OrderNeedFilter extends DateFilter {
  shopid: Id;
  /** The provider of the goods. */
  offerid: Id;
  sellerid: Id;
  clientid: Id;
  billno: string;
  /** "1": paid in full, "0": not. */
  isPayed: string;
}

/** The provider to order from, and which sales to buy for. */
export interface OrderNeedParams extends Partial<OrderNeedFilter> {
  offerid: Id;
  /** Sales bills that still owe their goods count, too. */
  transferFind?: 1;
}

/** A provider from whom goods are still to be bought for sale orders. */
export interface OrderNeedRow {
  id: string;
  dwname: string;
  num: string;
}

/** One line of a sale order, to be bought. `num` is what has not been ordered for it yet. */
interface OrderNeedLine {
  /** The line of the sale order. A save returns it, so that the order counts as bought for. */
  billid: string;
  styleid: string;
  /** The style's code and name, joined by ",". */
  show_styleid: string;
  colorid: string;
  show_colorid: string;
  sizeid: string;
  show_sizeid: string;
  fileid: string;
  fileidSigned: string;
  price: string;
  num: string;
  /** What stock and open purchase orders have left for these sales, after all others. */
  availableNum: string;
  invnum: string;
  /** The customer's name. */
  clientInfo: string;
  rem: string;
}

export interface OrderNeedRecord {
  dwid: string;
  show_dwid: string;
  invid: string;
  show_invid: string;
  details: OrderNeedLine[];
}

interface OpenOrderLine {
  detId: string;
  styleId?: string;
  styleCode?: string;
  stylename: string;
  fileid: string;
  colorId?: string;
  colorName: string;
  sizeId?: string;
  sizeName: string;
  num: string;
  restNum: string;
}

export const purchaseOrderOps = {
  load: byNewInterface<
    { jsonparam: { pk: Id; isPend?: '0'; action?: 'edit' }; doc_sign?: 1; pagesize?: 0 },
    RecordResult<PurchaseOrderRecord>
  >(assumed('qf-purchase-order')),
  save: byNewInterface<{ jsonparam: PurchaseOrderBody }, BillSaveResult>(assumed('sf-purchase-order')),
  disable: byInterface<BillId>(assumed('cs-cancel-purchase-order')),
  /** Terminates all that has not been received. */
  finish: byInterface<BillId>(assumed('cs-finish-purchase-order')),
  terminate: byInterface<Termination>(assumed('cs-partlyTerminalPurchaseOrder')),
  /** The lines that are still to be received. */
  openLines: byInterface<{ mainId: Id }, ServerResult & { list?: OpenOrderLine[] }>(
    assumed('qd-purchase-order-openLines'),
  ),
  /** The list is in one of three fields. */
  terminations: byInterface<
    { puredMainId: Id },
    ServerResult<EndedOrderPart[]> & { list?: EndedOrderPart[]; dataList?: EndedOrderPart[] }
  >(assumed('ql-purchase-order-terminations')),
  /** `pk`: ids of termination records, joined by ",". */
  revokeTerminations: byInterface<{ pk: string }>(assumed('cs-revokePartlyTerminalPurchaseOrder')),
  list: byInterface<ListParams<PurchaseOrderFilter>, ListResult<PurchaseOrderRow>>(
    assumed('ql-purchase-order'),
  ),
  lineList: byInterface<ListParams<PurchaseOrderLineFilter>, ListResult<PurchaseOrderLineRow>>(
    assumed('ql-purchase-order-lines'),
  ),
};

/** Orders for goods that sale orders still need. */
export const orderNeedOps = {
  providers: byInterface<ListParams<OrderNeedFilter>, ListResult<OrderNeedRow>>(assumed('ql-purchase-needs')),
  /** As `providers`, where goods may be sold before they are there: sales bills count, too. */
  owedByProvider: byApiKey<
    PageParams<
      Pick<OrderNeedFilter, 'prodate1' | 'prodate2' | 'isPayed'> & {
        transferFind: 1;
        shopId: Id;
        providerId: Id;
        deliverId: Id;
        dwId: Id;
        billNo: string;
      }
    > & { search_sum?: 0 | 1 },
    PageResult<{ providerId: string; providerName: string; restNum: string }>
  >(assumed('qv-vek-findPurchaseNeeds')),
  load: byNewInterface<{ jsonparam: OrderNeedParams; doc_sign?: 1 }, RecordResult<OrderNeedRecord>>(
    assumed('qf-purchase-needs'),
  ),
  /** The `billid` of a line names the line of the sale order that it buys for. */
  save: byNewInterface<{ jsonparam: PurchaseOrderBody }, BillSaveResult>(assumed('sf-purchase-needs')),
};
