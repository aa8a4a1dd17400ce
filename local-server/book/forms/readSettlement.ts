import {
  type BillBody,
  OFFSET_CHANGED,
  type PayAccountField,
  PayState,
  type PayWay,
  payAccountFields,
  payWays,
} from '@client/contract/bills';
import type { AccountSet } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { amount } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { sumRows } from '../../core/sums';
import type { Wording } from '../../core/wording';
import { staff } from '../../seed/organisation';
import type { Bill, BillKind, Payment, Verification } from '../Bill';
import { bookOf } from '../bookOf';
import { paymentsMade } from '../effects';
import { agencyReceiptOf } from '../money';
import { AccountSide, payment } from '../payments';
import { refuseChanged } from '../refuseOutdated';
import { belongsTo, verifiableBills } from '../verifiableBills';
import { isGiven, readFigure } from './readLines';

export const accountFields: Partial<Record<PayWay, PayAccountField>> = payAccountFields;

export const amountByCode = (payments: Payment[]) => sumRows(payments, 'amount', { way: 'aggregate_pay' });

const companyIn = (items: Record<string, unknown>) => String(items['logis_dwid'] || '0');

/** What a logistics company has paid over for a bill stays as it was, and with that company. */
function refuseIfPaidOver(set: AccountSet, body: BillBody, stored: Bill, payments: Payment[]) {
  const collected = (of: Payment[]) => sumRows(of, 'amount', { way: 'finpay_agency' });
  const amount = collected(stored.payments);
  const isKept = collected(payments) === amount && companyIn(body) === companyIn(stored.extra);
  if (isKept || amount === '0') return;
  const receipt = agencyReceiptOf(bookOf(set), stored);
  if (!receipt) return;
  throw new Refusal([
    `物流公司已交付该代收款（${receipt.billno}），请先作废后者`,
    `The logistics company has paid over this amount with ${receipt.billno}. Void that one first.`,
  ]);
}

/**
 * Names the payment by code or on delivery that was received since the form was loaded, if the save has another amount for
 * it. Forms never change a payment by code that they know was made.
 */
export function describeMissedPayment(set: AccountSet, body: BillBody, stored: Bill): Wording | undefined {
  const { billno, payments, marks } = stored;
  if (!isGiven(body.version)) return undefined;
  const isChanged = (way: PayWay) =>
    body[way] !== undefined && readFigure(body[way]) !== sumRows(payments, 'amount', { way });
  if (marks.codePayment === PayState.paid && isChanged('aggregate_pay'))
    return [`单据${billno}已扫码支付`, `${billno} has been paid by code meanwhile.`];
  const receipt = isChanged('finpay_agency') && agencyReceiptOf(bookOf(set), stored);
  if (!receipt || receipt.billno === body.agencyReceiptNo) return undefined;
  return [
    `物流公司已交付单据${billno}的代收款（${receipt.billno}）`,
    `The logistics company has paid over its amount for ${billno} meanwhile (${receipt.billno}).`,
  ];
}

/**
 * An empty field removes a payment. An absent one keeps it: a user who may not see money sends none. A refunded payment
 * by code always stays. The money belongs to the user's shop; a payment that an edit corrects stays where it was taken.
 * So does cash that replaces a payment that was made in another pay way, since the form offers no account for it.
 */
export function readPayments(
  { set, session }: Call,
  body: BillBody,
  { amounts }: BillKind,
  stored?: Bill,
): Payment[] {
  const side = amounts === 'purprice' ? AccountSide.purchases : AccountSide.sales;
  const { depid: ownShop } = set.table(staff).get(session.login.staffId);
  const isRefunded = stored?.marks.codePayment === PayState.refunded;
  const booked = stored?.isPending ? undefined : stored;
  const replaced =
    booked &&
    paymentsMade(booked).find(({ way }) => body[way] !== undefined && readFigure(body[way]) === '0');
  const payments = payWays.flatMap((way) => {
    if (body[way] === undefined || (isRefunded && way === 'aggregate_pay'))
      return stored?.payments.filter((kept) => kept.way === way) ?? [];
    const paid = readFigure(body[way]);
    const field = accountFields[way];
    const accountId = field && Number(body[field]) ? String(body[field]) : undefined;
    if (paid === '0') return [];
    const taken = booked?.payments.find((one) => one.way === way);
    if (taken && (!accountId || accountId === taken.accountId)) return { ...taken, amount: paid };
    const shopId = (way === 'finpay_cash' && replaced?.shopId) || ownShop;
    return payment(set, shopId, way, paid, accountId, side);
  });
  if (
    stored?.marks.codePayment === PayState.paid &&
    amountByCode(payments) !== amountByCode(stored.payments)
  ) {
    throw new Refusal([
      '已完成的聚合支付不能修改，请先退款',
      'A completed payment by code cannot be changed. Refund it first.',
    ]);
  }
  if (stored) refuseIfPaidOver(set, body, stored, payments);
  return payments;
}

const offsetRefusal = (reason: Wording) => new Refusal(reason, -1, { msgId: OFFSET_CHANGED });

/**
 * A save that names no verified bills keeps those of the stored bill, as long as its partner is the same. `namesChange`: a
 * refusal says who has changed one of them, for a page that the user opens again.
 */
export function readVerifications(
  set: AccountSet,
  body: BillBody,
  partnerId: string,
  stored?: Bill,
  { namesChange = false } = {},
): Verification[] {
  const kept = stored && !stored.isPending && stored.partnerId === partnerId ? stored.verifications : [];
  if (body.finpay_verifybillids === undefined) return kept;
  const ids = [...new Set(String(body.finpay_verifybillids).split(',').filter(Boolean))];
  const sum = amount(readFigure(body.finpay_verifysum));
  const isAsSent = (verifications: Verification[]) =>
    verifications.length === ids.length &&
    verifications.every(({ billId }) => ids.includes(billId)) &&
    amount(sumRows(verifications, 'amount')) === sum;
  if (isAsSent(kept)) return kept;

  const open = verifiableBills(bookOf(set), stored?.id);
  const chosen = open
    .filter(({ bill }) => ids.includes(bill.id) && belongsTo(set, bill.partnerId, partnerId))
    .map(({ bill, openAmount }) => ({ billId: bill.id, partnerId: bill.partnerId, amount: openAmount }));
  if (isAsSent(chosen)) return chosen;
  if (namesChange && ids.length)
    refuseChanged(
      set,
      ids.map((id) => bookOf(set).get(id)),
    );
  const settled = ids.filter((id) => !open.some(({ bill }) => bill.id === id));
  if (settled.length) {
    const numbers = settled.map((id) => bookOf(set).get(id).billno);
    throw offsetRefusal([
      `核销的单据已结清或作废（${numbers.join('、')}），请重新选择`,
      `These bills to offset have been settled or voided: ${numbers.join(', ')}. Choose them again.`,
    ]);
  }
  throw offsetRefusal([
    '核销的单据已变化，请重新选择',
    'The bills to offset have changed or belong to somebody else. Choose them again.',
  ]);
}
