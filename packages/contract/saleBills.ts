import { byInterface, byNewInterface, type DateFilter, type ListParams, type ListResult } from './operation';

/** A row of the sales bill list. */
export interface SaleBillRow {
  id: string;
  billno: string;
  /** "21" */
  type: string;
  prodate: string;
  dwid: string;
  dwname: string;
  /** The shop. */
  maininvid: string;
  maininvname: string;
  deliver: string;
  delivername: string;
  opname: string;
  optime: string;
  updateoptime: string;
  totalnum: string;
  totalmoney: string;
  actualpay: string;
  /** Sold and not yet delivered. */
  restNum: string;
  paywayid: string;
  /** "0": unpaid. */
  flag: string;
  /** "1": printed. */
  printflag: string;
  modifyShowName: string;
  /** A `BillState`. */
  invalidflag: string;
  invalidname: string;
  rem: string;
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
  returnDresCountFlag: string | number;
}

export const saleBillOps = {
  list: byInterface<ListParams<SaleBillFilter>, ListResult<SaleBillRow>>('ql-142201'),
  loadByOrder: byNewInterface<{ jsonparam: { billid: string; action: 'add' } }>('qf-20002-1'),
  disable: byInterface<{ pk: string }>('cs-20001-3'),
};
