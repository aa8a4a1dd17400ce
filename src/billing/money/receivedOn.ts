import { decimalMath } from '@client/base/math/decimalMath';
import { sameId } from '@client/base/util/sameId';
import { BillState, type PaidAmounts, PayState } from '@client/contract/bills';
import type { LoadedBill } from '../billRecord';
import { PayKey } from './payWays';

type PaidBill = Pick<
  LoadedBill,
  'invalidflag' | 'finpay_paysum' | 'finpay_paystat' | 'finpay_agency' | 'agencyReceiptNo'
>;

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

/**
 * What goes back if the bill of a row is voided. Rows don't tell whether a logistics company has paid over what it
 * collected, but the bill can't be voided then.
 */
export const receivedOnRow = (row: Partial<PaidAmounts>): number =>
  decimalMath.plus(row.cash, row.card, row.remit, row.weixinpay, row.alipay, row.mobilepay);
