/*
 * Takes payment by code for sales bills and orders. A customer either opens the page behind the QR
 * code, which pays at once, or shows a code that charge accepts, refuses or leaves waiting in
 * openCharges. A waiting charge advances only when payStatus is polled, so without polls it stays
 * open. The result is kept in the bill's codePayment mark, which goes from paid to refunded. Both
 * ways of paying pass unpaidBill first and end in markPaid.
 */
import { AWAITING_CONFIRMATION, billPaymentOps } from '@client/contract/billPayments';
import { PayState } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { FastifyInstance } from 'fastify';
import type { Bill } from '../../book/Bill';
import { openAmounts, settledByOthers } from '../../book/balances';
import { bookOf } from '../../book/bookOf';
import { amountByCode } from '../../book/forms/readSettlement';
import { authorOf } from '../../book/journal';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { type AccountSet, defineTable } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { htmlPage } from '../../core/html';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import type { ServiceState } from '../../core/ServiceState';
import { SAMPLE_CAPTCHA } from '../../seed/accounts';
import { partners } from '../../seed/partners';

/** Customers' payment codes. Any other code is charged once the status has been polled `CONFIRMATION_POLLS` times. */
export const samplePayCodes = { refused: '130000000000000000', paidAtOnce: '131111111111111111' };
export const CONFIRMATION_POLLS = 3;

const PAY_PAGE = '/qvPayH5/pay';

/** Charges that wait for the customer's confirmation, by bill id. */
const openCharges = defineTable<{ id: string; polls: number }>('openCharges', () => []);

const payableBill = (set: AccountSet, pk: string) => bookOf(set).getValid(pk, saleKind, saleOrderKind);

/** What is still owed on a sales bill, if it has been paid meanwhile and the code would take more than that. */
function restBelowCode(set: AccountSet, bill: Bill) {
  // Returns undefined when the code may be charged in full, and a number when it may not. That
  // number can be 0, so callers must compare with undefined instead of testing for a truthy value.
  const book = bookOf(set);
  // An order owes nothing for which its deposit could be too much.
  if (bill.kind !== saleKind || Number(settledByOthers(book, bill)) <= 0) return undefined;
  // A debt is negative in the open amounts. With '-60' open and a code amount of 100 the rest is
  // 60, which is returned. With '-100' open the code fits exactly and the result is undefined. A
  // surplus of '30' gives a rest of 0, not a negative one.
  const rest = Math.max(0, -Number(openAmounts(book)(bill.id)));
  return rest < Number(amountByCode(bill.payments)) ? rest : undefined;
}

function unpaidBill(set: AccountSet, pk: string) {
  const bill = payableBill(set, pk);
  // Only the paid mark stops a bill here. A refunded one gets past this check and can be paid by
  // code again.
  if (bill.marks.codePayment === PayState.paid)
    throw new Refusal(['该单据已支付', 'This bill has been paid.']);
  if (Number(amountByCode(bill.payments)) <= 0)
    throw new Refusal(['该单据没有聚合支付金额', 'This bill has no amount to pay by code.']);
  const rest = restBelowCode(set, bill);
  if (rest === undefined) return bill;
  throw new Refusal(
    rest
      ? [`该单据已收款，只剩${rest}待付`, `This bill has been paid meanwhile. Only ${rest} is left to pay.`]
      : ['该单据已收款，无需再付', 'This bill has been paid meanwhile. Nothing is left to pay.'],
  );
}

function markPaid(set: AccountSet, billId: string) {
  // A waiting charge may exist even when the bill was paid through the page. Removing it keeps
  // later polls from counting on; they just report the mark.
  set.table(openCharges).remove(billId);
  bookOf(set).mark(billId, { codePayment: PayState.paid });
}

/** Refuses a wrong code. Whether a bill needs one is the client's decision. */
export function checkStoredValueCode(code: string | undefined) {
  if (code && code !== SAMPLE_CAPTCHA)
    throw new Refusal(['储值验证码错误', 'The stored-value code is wrong.']);
}

export const codePaymentAnswers = [
  answer(billPaymentOps.payCode, ({ pk }, { set, origin }) => {
    const { id, payments } = unpaidBill(set, pk);
    return {
      data: {
        qrcode: `${origin}${PAY_PAGE}?epid=${set.profile.epid}&pk=${id}`,
        amount: amountByCode(payments),
      },
    };
  }),
  answer(billPaymentOps.charge, ({ pk, authCode }, call) => {
    requireRight(call);
    const { set } = call;
    const { id } = unpaidBill(set, pk);
    if (!authCode || authCode === samplePayCodes.refused) {
      throw new Refusal(['付款码无效或余额不足', 'The payment code is invalid, or its balance is too low.']);
    }
    if (authCode === samplePayCodes.paidAtOnce) {
      markPaid(set, id);
      return {};
    }
    // The charge has to be stored before the throw, which ends the request. The refusal carries
    // AWAITING_CONFIRMATION so that the client can tell waiting from failure.
    set.table(openCharges).add({ id, polls: 0 });
    throw new Refusal(['等待顾客确认付款', 'Waiting for the customer to confirm.'], AWAITING_CONFIRMATION);
  }),
  answer(billPaymentOps.payStatus, ({ pk }, { set }) => {
    const charge = set.table(openCharges).find(payableBill(set, pk).id);
    // Polls count from 0, so the first two return 1 and 2 and the third reaches
    // CONFIRMATION_POLLS. Without an open charge nothing is counted.
    if (
      charge &&
      set.table(openCharges).change(pk, { polls: charge.polls + 1 }).polls >= CONFIRMATION_POLLS
    ) {
      // The bill may have been paid in another way while the charge was waiting. If less is left
      // than the code would take, the charge is dropped and the bill stays unpaid by code.
      if (restBelowCode(set, payableBill(set, pk)) === undefined) markPaid(set, pk);
      else set.table(openCharges).remove(pk);
    }
    // Looked up after the mark is set, so the poll that completes the charge already answers paid.
    return { data: { paid: payableBill(set, pk).marks.codePayment === PayState.paid } };
  }),
  answer(billPaymentOps.refund, ({ pk }, call) => {
    const { id, kind, marks } = payableBill(call.set, pk);
    // The right depends on the kind of bill, so the bill has to be loaded before the right can be
    // checked.
    requireRight(call, (kind === saleKind ? permissionMap.sale : permissionMap.saleOrder).refund);
    if (marks.codePayment !== PayState.paid)
      throw new Refusal(['没有可退的款项', 'There is no payment to refund.']);
    bookOf(call.set).mark(id, { codePayment: PayState.refunded }, authorOf(call));
    return {};
  }),

  answer(billPaymentOps.sendStoredValueCode, ({ dwid }, { set }) => {
    if (set.table(partners).get(dwid).phone) return {};
    throw new Refusal(['该客户没有手机号', 'This customer has no mobile number.']);
  }),
];

/** The page behind a bill's QR code. Opening it pays the bill. */
export function registerPayPage(app: FastifyInstance, service: ServiceState) {
  app.get<{ Querystring: { epid?: string; pk?: string } }>(
    PAY_PAGE,
    async ({ query: { epid = '', pk = '' } }, reply) => {
      const set = service.accountSet(epid);
      // Loading the page a second time is refused here, since the first visit has marked the bill
      // as paid.
      const { id, billno, payments } = unpaidBill(set, pk);
      markPaid(set, id);
      const title = set.say(['支付成功', 'Payment received']);
      return reply
        .type('text/html')
        .send(htmlPage(title, `<h1>${title}</h1><p>${billno}: ${amountByCode(payments)}</p>`));
    },
  );
}
