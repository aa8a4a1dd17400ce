import type { BillLineRecord, BillRecord, Figure, LineGoods, PlainLineBody } from './bills';
import { byApiKey, byInterface, type ListResult, type PageOrder, type ServerResult } from './operation';
import type { ReturnNoticeState } from './returnNotices';
import type { Id } from './session';

/** `srcType` of the sales bill that a received return has made. */
export const RECEIVED_RETURN = '61';

/** The goods are named in both ways. */
export interface ReturnOrderLine extends BillLineRecord, LineGoods {
  fileidSigned: string;
}

/** Goods that a customer sends back to a warehouse. */
export interface ReturnOrderRecord extends Omit<BillRecord, 'details'> {
  dwid: string;
  show_dwid: string;
  deliver: string;
  show_deliver: string;
  /** The receiving warehouse. */
  invid: string;
  show_invid: string;
  wmsLocatId: string;
  show_wmsLocatId: string;
  receiverAddress: string;
  logisBillno: string;
  flag: ReturnNoticeState;
  details: ReturnOrderLine[];
}

export interface ReturnOrderRow {
  id: string;
  billno: string;
  dwid: string;
  dwname: string;
  receiverAddress: string;
  invname: string;
  shopname: string;
  remark: string;
  opname: string;
  optime: string;
  prodate: string;
  totalnum: string;
  flag: ReturnNoticeState;
  flagName: string;
}

export interface ReturnOrderFilter {
  /** A part of the order's number, or of the customer's name. */
  keyWord: string;
  dwid: Id;
  shopid: Id;
  flag: string;
  /** Business dates. */
  timeStart: string;
  timeEnd: string;
}

interface ReturnOrderLineBody extends Pick<PlainLineBody, 'pk' | 'styleid' | 'colorid' | 'sizeid' | 'num'> {
  price?: Figure;
  rem?: string;
  uniCodes?: string | string[];
}

/** What a form sends. The lines have prices only when the goods are received. */
export interface ReturnOrderBody {
  [formItem: string]: unknown;
  /** Default: "add". */
  action?: 'add' | 'edit';
  pk?: Id;
  hashkey?: string;
  /** Of the loaded order. If it has changed since, it is neither saved nor received. */
  version?: Figure;
  /** The customer. */
  dwid?: Id;
  deliver?: Id;
  /** The receiving warehouse. */
  invid?: Id;
  wmsLocatId?: Id;
  remark?: string;
  details: ReturnOrderLineBody[];
}

export const returnOrderOps = {
  list: byApiKey<
    PageOrder & { jsonParam?: Partial<ReturnOrderFilter> },
    ServerResult<{ rows: ReturnOrderRow[]; count?: number }>
  >('ql-14120'),
  load: byApiKey<{ pk: Id; doc_sign?: 1; confirmBack?: '1' }, ServerResult<ReturnOrderRecord>>('qf-14120'),
  save: byApiKey<
    { jsonParam: ReturnOrderBody },
    ServerResult<{ pk: string; billno: string; version: string }>
  >('sf-14120'),
  /** Takes the goods in at the prices of the lines. */
  confirm: byInterface<{
    jsonparam: ReturnOrderBody & { enableSkip?: 0 | 1; skipMsgIds?: string };
  }>('cs-salebackreceive-confirm'),
  /** `styleids` are joined by ",". */
  salePrices: byInterface<
    { dwid: Id; shopid: Id; styleids: string; pricetype: Id },
    ListResult<{ styleId: string; price: Figure }>
  >('cs-getSalePrices'),
};
