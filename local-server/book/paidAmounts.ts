/*
 * Breaks down what was paid on a bill into one field per pay way, plus what it took from top-ups.
 * The payments include those of later collections, while the top-up part comes from a separate
 * lookup.
 */
import type { PaidAmounts, PayWay } from '@client/contract/bills';
import { sumOf } from '../core/numbers';
import type { Bill, Payment } from './Bill';
import type { Book } from './Book';
import { paymentsOnBills } from './money';
import { topUpsSpent } from './topUpsSpent';

/**
 * The record type demands a field for each pay way except `aggregate_pay`, which `wayOf` counts as
 * `finpay_mobilePay`.
 */
const paidFields: Record<Exclude<PayWay, 'aggregate_pay'>, keyof PaidAmounts> = {
  finpay_weixinpay: 'weixinpay',
  finpay_alipay: 'alipay',
  finpay_cash: 'cash',
  finpay_card: 'card',
  finpay_remit: 'remit',
  finpay_agency: 'distribretsum',
  finpay_mobilePay: 'mobilepay',
};

export const paidFieldNames = [...Object.values(paidFields), 'storedValueCost'] as const;

const wayOf = ({ way }: Payment) => (way === 'aggregate_pay' ? 'finpay_mobilePay' : way);

/** Looks up how a bill was paid, also by later collections. */
export function paidAmounts(book: Book): (bill: Bill) => PaidAmounts {
  const paymentsOn = book.cached(paymentsOnBills);
  const spentOn = book.cached(topUpsSpent);
  return (bill) => {
    const payments = paymentsOn(bill);
    // Goes through the fields, not the payments, so that a way nobody used still gets its field.
    const paid = Object.entries(paidFields).map(([way, field]) => [
      field,
      sumOf(payments.filter((payment) => wayOf(payment) === way).map(({ amount }) => amount)),
    ]);
    return { ...Object.fromEntries(paid), storedValueCost: spentOn(bill) };
  };
}
