import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { sameId } from '@client/base/util/sameId';
import { BillState, PayState, type PayWay } from '@client/contract/bills';
import type { CollectedAmounts } from '@client/contract/collections';
import type { NamedPayment } from '@/components/void-question/voidQuestion';
import type { BillType } from '../BillType';
import type { LoadedBill } from '../billRecord';
import { isPurchaseKind } from '../goods/billKinds';
import type { Amount } from '../lines/billLine';
import { findPayWay, PayKey } from './payWays';

type PaidBill = Pick<
  LoadedBill,
  'invalidflag' | 'finpay_paysum' | 'finpay_paystat' | 'finpay_verifysum' | 'agencyReceiptNo'
> &
  Partial<Record<PayWay, Amount>>;

/** The text key that names the payments which a saved bill has received, or made. */
export const earlierLabel = (billType: BillType) =>
  isPurchaseKind(billType) ? 'earlierPaymentsMade' : 'earlierPayments';

/** Whether `finpay_paysum` includes a payment, by the key of its pay way: one by code does so once it was made. */
export const isBooked = (key: string, bill: PaidBill = {}): boolean =>
  key !== PayKey.aggregate || bill.finpay_paystat === PayState.paid;

/** Whether the money of a payment has changed hands. A logistics company first has to pay over what it collects. */
export const isReceived = (key: string, bill: PaidBill = {}): boolean =>
  isBooked(key, bill) && (key !== PayKey.agency || Boolean(bill.agencyReceiptNo));

/**
 * The money that has changed hands for a bill, also by later payments. Below 0 it went the other way, as for a return that
 * was paid out. A held bill has received nothing yet.
 */
export function receivedOn(bill: PaidBill = {}): number {
  if (sameId(bill.invalidflag, BillState.pending)) return 0;
  const expected = isReceived(PayKey.agency, bill) ? 0 : bill.finpay_agency;
  return decimalMath.minus(bill.finpay_paysum, expected);
}

const paymentsBy = (
  amounts: readonly (readonly [key: PayWay, amount: Amount | undefined])[],
): NamedPayment[] =>
  amounts
    .map(([key, amount]) => ({ title: findPayWay(key)?.title(), amount: numberOf(amount) }))
    .filter(({ amount }) => amount);

/**
 * `receivedOn` by pay way, and what was deducted. What was paid later is one payment without a title: the bill does not say how
 * it was paid.
 */
export function paymentsOn(bill: PaidBill = {}): NamedPayment[] {
  if (sameId(bill.invalidflag, BillState.pending)) return [];
  const keys = Object.values(PayKey).filter((key) => isReceived(key, bill));
  const payments = paymentsBy(keys.map((key) => [key, bill[key]]));
  // Top-ups have no such sum, and no later payments.
  if (bill.finpay_paysum === undefined) return payments;
  const later = decimalMath.minus(receivedOn(bill), ...payments.map(({ amount }) => amount));
  if (later) payments.push({ amount: later });
  const deduction = numberOf(bill.finpay_verifysum);
  return deduction > 0 ? [...payments, { amount: deduction, isDeduction: true }] : payments;
}

const COLLECTED_FIELDS = [
  ['cash', PayKey.cash],
  ['card', PayKey.card],
  ['remit', PayKey.remit],
  ['finpayWeixinpay', PayKey.weixin],
  ['finpayAlipay', PayKey.alipay],
  ['mobilepay', PayKey.mobilePay],
] as const;

/**
 * What a later payment has received, by pay way. Its row doesn't tell whether a logistics company has paid over what it
 * collected, but the payment can't be voided then.
 */
export const paymentsOnCollection = (row: CollectedAmounts): NamedPayment[] =>
  paymentsBy(COLLECTED_FIELDS.map(([field, key]) => [key, row[field]]));
