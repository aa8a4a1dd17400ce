import { BillState } from '@client/contract/bills';
import type { SaleBillRecord } from '@client/contract/saleBills';
import type { Bill } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { openAmounts } from '../../book/balances';
import { billNames, flagOf } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { billRecord } from '../../book/forms/billRecord';
import { billBalances } from '../../book/money';
import type { Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { sumRows } from '../../core/sums';
import { logisticsCompanies } from '../../seed/logistics';
import { staff } from '../../seed/organisation';

/** What is open on a sales bill. A debt that a later bill has verified is no longer open on this one. */
export const openOnSale = (book: Book, bill: Bill) =>
  bill.partnerId && bill.state === BillState.valid ? openAmounts(book)(bill.id) : billBalances(book)(bill);

export function saleRecord(call: Call, bill: Bill): SaleBillRecord {
  const { set } = call;
  const record = billRecord(call, bill);
  const names = billNames(set, bill);
  const { deliver2 } = bill.extra;
  return {
    ...record,
    finpay_balance: openOnSale(bookOf(set), bill),
    dwid: bill.partnerId,
    show_dwid: names.partner,
    deliver: bill.staffId,
    show_deliver: names.staff,
    show_deliver2: nameOf(set, staff, String(deliver2)),
    show_logis_dwid: nameOf(set, logisticsCompanies, record.logis_dwid),
    restNum: sumRows(record.details, 'restNum'),
    invdisflag: flagOf(bill.marks.isAllotted),
    mainextend_shipFlag: flagOf(bill.marks.isShipped),
    billid: bill.sourceId,
  };
}
