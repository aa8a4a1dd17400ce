import { assumed } from './assumed';
import type {
  BillId,
  BillLineRecord,
  BillRecord,
  BillSaveResult,
  BillState,
  Figure,
  PlainLineRecord,
} from './bills';
import type { WaybillResult } from './logistics';
import {
  byApiKey,
  byInterface,
  type DateFilter,
  type ListParams,
  type ListResult,
  type RecordResult,
  type ServerResult,
} from './operation';
import type { Id } from './session';

/** A sales bill that a delivery serves. */
export interface SalesBillInfo {
  salesBillId: string;
  salesBillNo?: string;
}

export type DeliveryLine = PlainLineRecord & Pick<BillLineRecord, 'mat_propdres_style_unit'>;

/** A line of a saved delivery, by its `pk`. */
export interface CorrectedLine {
  pk?: Id;
  num?: Figure;
  rem?: string;
}

export interface DeliveryRecord extends Omit<BillRecord, 'details'> {
  details?: DeliveryLine[];
  dwid: string;
  show_dwid: string;
  deliver: string;
  show_deliver: string;
  /** The numbers of the sales bills that it delivers, joined by ",". */
  salesBillNo: string;
  /** JSON text of a list of `SalesBillInfo`. */
  salesBillInfos: string;
}

/** Two sets of names are in use for the fields of the style. */
export interface DeliveredStyle {
  id?: string;
  code?: string;
  name?: string;
  fileId?: string;
  styleId?: string;
  styleCode?: string;
  styleName?: string;
  styleFileId?: string;
  skus: { colorId?: string; colorName: string; sizeId?: string; sizeName: string; num?: string }[];
}

export interface DeliveryRow {
  id: string;
  billNo: string;
  salesBillNo: string;
  /** JSON text of a list of `SalesBillInfo`. */
  salesBillInfos: string;
  prodate: string;
  optime: string;
  clientId: string;
  clientName: string;
  shopId: string;
  shopName: string;
  /** The shop or warehouse that the goods left. */
  invName: string;
  staffName: string;
  totalNum: string;
  totalSum: string;
  remark: string;
  printCount: string;
  shareFlag: string;
  invalidFlag: BillState;
  /** JSON text of a list of `BillLineRecord` or `DeliveredStyle`; only with `withDetailsFlag`. */
  details?: string;
}

/** A delivered line. */
export interface DeliveryLineRow {
  /** The delivery. */
  id: string;
  deliverbillno: string;
  salesbillno: string;
  prodate: string;
  clientId: string;
  dwname: string;
  sellerName: string;
  shopid: string;
  shopName: string;
  invid: string;
  invName: string;
  styleId: string;
  mat_code: string;
  mat_name: string;
  mat_colorid: string;
  mat_color: string;
  mat_size: string;
  fileid: string;
  num: string;
  mat_money: string;
  rem: string;
}

interface DeliveryLineFilter extends DateFilter {
  /** Search texts. */
  styleName: string;
  stylename: string;
  deliverBillNo1: string;
  deliverBillNo2: string;
  styleId: Id;
  clientId: Id;
  shopid: Id;
  invid: Id;
  styleclassid: Id;
  season: Id;
  rem: string;
  invalidflag: string | number;
  search_list: 1;
}

export interface DeliveryFilter extends DateFilter {
  /** The id of one delivery. */
  mainId: Id;
  /** A sales bill whose goods it delivers. */
  salesBillId: Id;
  clientId: Id;
  shopId: Id;
  styleId: Id;
  invalidflag: string | number;
  /** Search texts. */
  billNoOrClientName: string;
  search: string;
  styleName: string;
  withDetailsFlag: 1;
  returnDresCountFlag: string | number;
}

interface DeliveryHead {
  dwId: Id;
  deliverRemark?: string;
  /** The delivering shop; defaults to that of the bill. */
  deliverInvId?: Id;
}

/** What is delivered to one customer. The ids of a line's goods are those of the SKU that is sent. */
export interface DeliveryBody extends DeliveryHead {
  billId?: Id;
  details: { billId?: Id; detId: Id; styleId?: Id; colorId?: Id; sizeId?: Id; num: Figure }[];
}

/** The same, of orders. `ver` is the version of the order that the user has seen. */
export interface OrderDeliveryBody extends DeliveryHead {
  billList: {
    id: Id;
    ver?: number;
    details: { id: Id; styleId?: Id; colorId?: Id; sizeId?: Id; deliverNum: Figure }[];
  }[];
}

/**
 * The reason in `skipMsgIds` that lets a delivery pass although it is more than what is owed, or has goods that are
 * being picked.
 */
export const MORE_THAN_OWED = 'deliver_num_grate_than_sales_num';

/** What a delivery sends besides its entries. */
export interface DeliverySubmission {
  /** Identifies the submission; see `RESUBMITTED`. */
  hashkey?: string;
  skipMsgIds?: string;
}

/** `rows` identify the new bills, and `total` is the quantity delivered. */
export type DeliveryResult<Row> = ServerResult<{ rows: Row[]; total: string }>;

export const saleDeliveryOps = {
  /** Takes `pk` at the top level or inside `jsonparam`. */
  load: byInterface<
    { pk?: Id; jsonparam?: BillId; doc_sign?: 1; pagesize?: 0 },
    RecordResult<DeliveryRecord>
  >('qf-1421-1'),
  /**
   * Changes the remark, the attachments, and the quantities and remarks of the lines. A line that is not sent is
   * removed. Other fields of the record may be sent and stay as they are.
   */
  update: byApiKey<
    {
      jsonParam: BillId & {
        remark?: string;
        fileid?: string;
        hashkey?: string;
        /** The warnings that the user has passed over. */
        skipMsgIds?: string;
        details: readonly CorrectedLine[];
      };
    },
    BillSaveResult
  >(assumed('qv-sales-updateDeliverBill')),
  saveFile: byInterface<BillId & { fileid: string; typeid: 1 }>('cs-bill-savefile'),
  /** Makes one delivery per entry from the owed lines of sales bills. */
  deliverSales: byApiKey<{ jsonParam: DeliveryBody[] } & DeliverySubmission, DeliveryResult<string>>(
    assumed('qv-sales-saveDeliverDetail'),
  ),
  /** Makes one sales bill per entry from the open lines of orders. */
  deliverOrders: byApiKey<
    { jsonParam: OrderDeliveryBody[] } & DeliverySubmission,
    DeliveryResult<{ billId: string }>
  >(assumed('qv-salesOrder-saveDeliverDetail')),

  list: byInterface<ListParams<DeliveryFilter>, ListResult<DeliveryRow>>(assumed('ql-1421')),
  lineList: byInterface<ListParams<DeliveryLineFilter>, ListResult<DeliveryLineRow>>(assumed('ql-14211')),

  /** Of a delivery or a sales bill. */
  setWaybill: byInterface<BillId & { jsonparam: { 'logis.billno': string; action: 'edit' } }>(
    assumed('cs-setLogisNo'),
  ),
  cancelWaybill: byInterface<BillId>(assumed('cs-cancelLogisNo')),
  /** No `data` when the number is not recognised. */
  companyOfWaybill: byApiKey<{ logisNo: string }, ServerResult<{ id: string; name: string }>>(
    assumed('qv-logis-getLogisInfoByNumber'),
  ),
  /** Registers a waybill that was ordered elsewhere, and asks for its tracking messages. */
  subscribeWaybill: byApiKey<
    { billId: Id; number: string; company: string; providerId: Id; mobile?: string },
    ServerResult<WaybillResult>
  >(assumed('qv-logis-subscribe')),
};
