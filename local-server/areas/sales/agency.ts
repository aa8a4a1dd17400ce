/*
 * Lists the bills whose money a logistics company has collected and not yet paid over, lists the
 * receipts for such money, and saves or cancels those receipts. Nothing is marked on a bill when
 * it is settled: it counts as settled while a valid receipt names its id. The client's list and
 * the check in saveReceipt both come from agencyBills, so they agree on what is open. Posting a
 * receipt takes its bills out of that list, and they return once the receipt is no longer valid.
 */
import {
  type AgencyBill,
  type AgencyReceipt,
  type AgencyReceiptBody,
  billPaymentOps,
} from '@client/contract/billPayments';
import type { PayWay } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { Id } from '@client/contract/session';
import type { Bill } from '../../book/Bill';
import { billNames, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { disableBill } from '../../book/forms/billActions';
import { readFigure, readLines } from '../../book/forms/readLines';
import { saveResult } from '../../book/forms/saveBill';
import { agencyReceiptKind, settledBillIds } from '../../book/kinds/agencyReceipt';
import { collectionKind } from '../../book/kinds/collection';
import { saleKind } from '../../book/kinds/sale';
import { payment } from '../../book/payments';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { amount } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { hiddenFields, requireRight } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { sumRows } from '../../core/sums';
import { logisticsCompanies } from '../../seed/logistics';
import { shops, staff } from '../../seed/organisation';
import { waybillNoOf } from '../logistics/waybills';

function headOf(set: AccountSet, bill: Bill) {
  const { id, billno, prodate, extra } = bill;
  const logisDwid = String(extra['logis_dwid'] ?? '');
  const logisdwxxname = nameOf(set, logisticsCompanies, logisDwid);
  return { id, billno, prodate, shopname: billNames(set, bill).shop, logisDwid, logisdwxxname };
}

/**
 * A sale with 40 in cash and 60 by 'finpay_agency' appears here with finpayagency 60, as the other
 * ways of payment are left out of the sum.
 */
function agencyBills(set: AccountSet): AgencyBill[] {
  const book = bookOf(set);
  const settled = new Set(book.validBills(agencyReceiptKind).flatMap(settledBillIds));
  // Collections are read along with sales because a later payment is a bill of its own and can
  // carry agency money under its own id.
  return book
    .validBills(saleKind, collectionKind)
    .filter(({ id, payments }) => !settled.has(id) && payments.some(({ way }) => way === 'finpay_agency'))
    .map((bill) => ({
      ...headOf(set, bill),
      dwxxname: billNames(set, bill).partner,
      logisbillno: waybillNoOf(bill),
      finpayagency: sumRows(bill.payments, 'amount', { way: 'finpay_agency' }),
    }));
}

function agencyReceipts(set: AccountSet): AgencyReceipt[] {
  const book = bookOf(set);
  // Takes bills, not validBills, so that a cancelled receipt stays in the list and shows its state
  // in invalidflag.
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

const receivedWays = ['finpay_cash', 'finpay_card', 'finpay_remit'] as const;

function saveReceipt(call: Call, body: AgencyReceiptBody) {
  const { set, session } = call;
  const book = bookOf(set);
  const { staffId: operatorId } = session.login;
  requireRight(call, permissionMap.billCenter.agency.verify);
  // Has to come before the bills are checked. A receipt that is sent twice would otherwise find
  // its bills settled by the first one and be told to choose again.
  book.refuseRepeat(body.hashkey);

  const { logisVerifybillids = '', logis_dwid } = body;
  // Splitting an empty string gives one empty id. The filter removes it, so a receipt without
  // bills has a length of 0 below.
  const ids = logisVerifybillids.split(',').filter(Boolean);
  const settled = agencyBills(set).filter(
    ({ id, logisDwid }) => ids.includes(id) && logisDwid === String(logis_dwid),
  );
  const isAsShown = amount(readFigure(body.logisVerifysum)) === sumRows(settled, 'finpayagency');
  // The lengths differ when a bill has been settled meanwhile, belongs to another company or is
  // named twice: '7,7' gives two ids but one bill. The sum also catches a bill whose agency amount
  // has changed since the client loaded it.
  if (settled.length !== ids.length || !isAsShown) {
    throw new Refusal(['代收单据已变化，请重新选择', 'The bills to settle have changed. Choose them again.']);
  }
  const accountIds: Partial<Record<PayWay, Id>> = {
    finpay_card: body.cardaccountid,
    finpay_remit: body.remitaccountid,
  };
  const ownShop = set.table(staff).get(operatorId).depid;
  const shopId = set.table(shops).get(String(body.shopid || ownShop)).id;
  const payments = receivedWays.flatMap((way) => {
    const received = readFigure(body[way]);
    // A way without an amount adds no payment, so payments can end up empty.
    return received === '0' ? [] : payment(set, shopId, way, received, accountIds[way]);
  });
  if (!ids.length && !payments.length) {
    throw new Refusal(['请选择单据或输入金额', 'Choose bills or enter an amount.']);
  }
  // The total is the money received, not the sum of the settled bills. For bills of 30 with a
  // charge of 2 and 28 in cash, it is 28.
  const receipt = book.post(
    agencyReceiptKind,
    {
      shopId,
      payments,
      charges: readLines(set, body.details).charges,
      total: sumRows(payments, 'amount'),
      remark: body.remark ?? '',
      ...(body.prodate && { prodate: body.prodate.slice(0, 10) }),
      extra: { logis_dwid, logisVerifybillids },
    },
    { operatorId, hashkey: body.hashkey },
  );
  return saveResult(receipt);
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
  answer(billPaymentOps.saveAgencyReceipt, ({ jsonparam }, call) => saveReceipt(call, jsonparam)),
  answer(
    billPaymentOps.cancelAgencyReceipt,
    disableBill(agencyReceiptKind, permissionMap.billCenter.agency.verify),
  ),
];
