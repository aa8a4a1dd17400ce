import type { BillLineBody } from './bills';
import {
  byInterface,
  byNewInterface,
  type DateFilter,
  type ListParams,
  type ListResult,
  type SaveResult,
} from './operation';
import type { Id } from './session';

type BillQuery = { jsonparam: { pk: string } };

/** A bill with the counted quantities. The form's items go under their own keys. */
interface CheckedBill {
  jsonparam: {
    action: 'edit';
    pk: Id;
    shopid: Id;
    enableSkip: 0;
    details: (BillLineBody & { recvnum?: Id })[];
    [formItem: string]: unknown;
  };
}

export interface CheckGoodsRow {
  id: string;
  billno: string;
  prodate: string;
  dwxx_name: string;
  shop_name: string;
  opstaff_name: string;
  /** "1": shipped, and checked. */
  shipFlag: string;
  invdisflag: string;
  optime: string;
  invdisoptime: string;
  /** The quantity on the bill, and the counted one. */
  outnum: string;
  recvNum: string;
}

type CheckGoodsList = ListParams<DateFilter & { shopid: Id; dwid: Id }>;

/** Checking the goods of a bill. A load is refused when there is no such bill. */
export const checkGoodsOps = {
  /** While sale and delivery are one document. */
  orderModeDelivery: byNewInterface<BillQuery>('qf-20005-1'),
  /** While sale and delivery are separate documents. */
  oweModeDelivery: byNewInterface<BillQuery>('qf-20006-1'),
  saveOrderMode: byNewInterface<CheckedBill, SaveResult>('sf-20005-1'),
  saveOweMode: byNewInterface<CheckedBill, SaveResult>('sf-20006-1'),
  orderModeList: byInterface<CheckGoodsList, ListResult<CheckGoodsRow>>('ql-20005'),
  oweModeList: byInterface<CheckGoodsList, ListResult<CheckGoodsRow>>('ql-20006'),
};
