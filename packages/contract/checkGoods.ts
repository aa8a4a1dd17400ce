import { assumed } from './assumed';
import type { BillLineBody, BillRecord, BillState } from './bills';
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

type BillQuery = { jsonparam: { pk: string } };

/** The goods that a customer gets. */
export interface CheckedDelivery extends BillRecord {
  dwid: string;
  show_dwid: string;
  /** "1": checked. */
  invdisflag: string;
}

/** A bill with the counted quantities. The form's items go under their own keys. */
export interface CheckedBill {
  jsonparam: {
    action: 'edit';
    pk: Id;
    shopid: Id;
    enableSkip: 0 | 1;
    /** See `BillBody`. */
    version?: Id;
    details: (BillLineBody & { recvnum?: Id })[];
    [formItem: string]: unknown;
  };
}

export interface CheckGoodsRow {
  id: string;
  billno: string;
  prodate: string;
  dwxx_name: string;
  shopid: string;
  shop_name: string;
  opid: string;
  opstaff_name: string;
  /** "1": the bill has been paid. */
  flag: string;
  /** "1": shipped, and checked. */
  shipFlag: string;
  invdisflag: string;
  optime: string;
  invdisopid: string;
  invdisoptime: string;
  invalidflag: BillState;
  /** The quantity on the bill, and the counted one. */
  outnum: string;
  recvNum: string;
}

interface CheckGoodsFilter
  extends DateFilter,
    Pick<
      CheckGoodsRow,
      'shopid' | 'opid' | 'flag' | 'shipFlag' | 'invdisflag' | 'invdisopid' | 'invalidflag'
    > {
  billNoOrDwName: string;
  billno1: string;
  billno2: string;
  searchSpecialSum: 1;
  returnDresCountFlag: 1;
}

type CheckGoodsList = ListParams<CheckGoodsFilter> & { type: '21' };

/** Checking the goods that customers get. A load is refused when there is no such bill. */
export const checkGoodsOps = {
  /** While sale and delivery are one document. */
  orderModeDelivery: byNewInterface<BillQuery, RecordResult<CheckedDelivery>>('qf-20005-1'),
  /** While sale and delivery are separate documents. */
  oweModeDelivery: byNewInterface<BillQuery, RecordResult<CheckedDelivery>>(assumed('qf-20006-1')),
  saveOrderMode: byNewInterface<CheckedBill, SaveResult>(assumed('sf-20005-1')),
  saveOweMode: byNewInterface<CheckedBill, SaveResult>(assumed('sf-20006-1')),
  orderModeList: byInterface<CheckGoodsList, ListResult<CheckGoodsRow>>(assumed('ql-20005')),
  oweModeList: byInterface<CheckGoodsList, ListResult<CheckGoodsRow>>(assumed('ql-20006')),
};
