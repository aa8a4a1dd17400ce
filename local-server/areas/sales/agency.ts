import { type AgencyBill, type AgencyReceipt, billPaymentOps } from '@client/contract/billPayments';
import { permissionMap } from '@client/contract/permissions';
import type { Bill } from '../../book/Bill';
import { billNames, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { authorOf } from '../../book/journal';
import { agencyReceiptKind, settledBillIds } from '../../book/kinds/agencyReceipt';
import { collectionKind } from '../../book/kinds/collection';
import { saleKind } from '../../book/kinds/sale';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { hiddenFields, requireRight } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { sumRows } from '../../core/sums';
import { logisticsCompanies } from '../../seed/logistics';

function headOf(set: AccountSet, bill: Bill) {
  const { id, billno, prodate, extra } = bill;
  const logisDwid = String(extra['logis_dwid'] ?? '');
  const logisdwxxname = nameOf(set, logisticsCompanies, logisDwid);
  return { id, billno, prodate, shopname: billNames(set, bill).shop, logisDwid, logisdwxxname };
}

function agencyBills(set: AccountSet): AgencyBill[] {
  const book = bookOf(set);
  const settled = new Set(book.validBills(agencyReceiptKind).flatMap(settledBillIds));
  return book
    .validBills(saleKind, collectionKind)
    .filter(({ id, payments }) => !settled.has(id) && payments.some(({ way }) => way === 'finpay_agency'))
    .map((bill) => ({
      ...headOf(set, bill),
      dwxxname: billNames(set, bill).partner,
      logisbillno: bill.marks.waybill ?? String(bill.extra['logis_billno'] ?? ''),
      finpayagency: sumRows(bill.payments, 'amount', { way: 'finpay_agency' }),
    }));
}

function agencyReceipts(set: AccountSet): AgencyReceipt[] {
  const book = bookOf(set);
  return book.bills(agencyReceiptKind).map((bill) => ({
    ...headOf(set, bill),
    optime: bill.createdAt,
    shopid: bill.shopId,
    opname: billNames(set, bill).operator,
    verifybillnos: settledBillIds(bill)
      .map((id) => book.get(id).billno)
      .join(),
    totalmoney: bill.total,
    rem: bill.remark,
    invalidflag: bill.state,
  }));
}

export const agencyAnswers = [
  answer(billPaymentOps.agencyBills, (params, { set }) =>
    listOf(agencyBills(set), { ...params, pagesize: 0 }, { sums: ['finpayagency'], order: newestFirst }),
  ),
  answer(billPaymentOps.agencyReceipts, (params, call) =>
    listOf(agencyReceipts(call.set), params, {
      search: { billno: ['billno'] },
      sums: ['totalmoney'],
      hidden: hiddenFields(call, { totalmoney: agencyReceiptKind.amounts }),
      order: newestFirst,
    }),
  ),
  answer(billPaymentOps.cancelAgencyReceipt, ({ pk }, call) => {
    requireRight(call, permissionMap.billCenter.agency.verify);
    const book = bookOf(call.set);
    book.disable(book.get(pk, agencyReceiptKind).id, authorOf(call));
    return {};
  }),
];
