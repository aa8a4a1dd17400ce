import type { PayWay } from '@client/contract/bills';
import type { ReceivedByMethod } from '@client/contract/saleSums';
import type { Bill } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { paymentsOnBills } from '../../book/money';
import type { TradeLine } from '../../book/tradeLines';
import type { AccountSet } from '../../core/AccountSet';
import { sumRows } from '../../core/sums';

const METHODS: [keyof ReceivedByMethod, ...PayWay[]][] = [
  ['cash', 'finpay_cash'],
  ['card', 'finpay_card'],
  ['remit', 'finpay_remit'],
  ['daishou', 'finpay_agency'],
  ['weixinpay', 'finpay_weixinpay'],
  ['alipay', 'finpay_alipay'],
  ['mobilepay', 'finpay_mobilePay', 'aggregate_pay'],
];

/** Splits payments by their method. A payment by code is a scan payment. */
export const receivedByMethod = (payments: readonly { way: PayWay; amount: string }[]) =>
  Object.fromEntries(
    METHODS.map(([field, ...ways]) => [field, sumRows(payments, 'amount', ({ way }) => ways.includes(way))]),
  ) as ReceivedByMethod;

/** The fields of `ReceivedByMethod`. */
export const methodFields = METHODS.map(([field]) => field);

export const billsOf = (lines: readonly TradeLine[]): Bill[] => [...new Set(lines.map(({ bill }) => bill))];

/** What was paid on the bills of these lines, also by later collections. */
export function paidOnBillsOf(
  set: AccountSet,
  lines: readonly TradeLine[],
): ReceivedByMethod & { paysum: string } {
  const payments = billsOf(lines).flatMap(bookOf(set).cached(paymentsOnBills));
  return { ...receivedByMethod(payments), paysum: sumRows(payments, 'amount') };
}
