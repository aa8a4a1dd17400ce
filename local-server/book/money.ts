import type { PayWay } from '@client/contract/bills';
import { minus, sumOf } from '../core/numbers';
import { sumGroups, sumRows } from '../core/sums';
import type { Bill } from './Bill';
import { type Book, originOf } from './Book';
import { amountPaid, paymentsMade } from './effects';
import type { Origin } from './entries';
import { agencyReceiptKind } from './kinds/agencyReceipt';
import { collectionKind } from './kinds/collection';
import { saleKind } from './kinds/sale';
import { saleOrderKind } from './kinds/saleOrder';
import { topUpKind } from './kinds/topUp';

/** A payment by a customer; negative for a refund. */
export interface ReceivedPayment extends Origin {
  bill: Bill;
  way: PayWay;
  amount: string;
}

/**
 * The money received from customers. A deposit counts on the day of its order: the bill that uses it does not
 * receive it again. Payments by code count as scan payments.
 */
export const paymentsReceived = (book: Book): ReceivedPayment[] =>
  book.validBills(saleKind, saleOrderKind, collectionKind, topUpKind).flatMap((bill) =>
    paymentsMade(bill).map(({ way, amount }) => ({
      ...originOf(bill),
      bill,
      way: way === 'aggregate_pay' ? 'finpay_mobilePay' : way,
      amount,
    })),
  );

/** Looks up what was paid on a bill: with it, and by later collections. */
export function paidOnBills(book: Book): (bill: Bill) => string {
  const collections = sumGroups(paymentsReceived(book), {
    where: { type: collectionKind.type },
    by: ({ bill }) => bill.sourceId,
    sum: ['amount'],
  });
  return (bill) => sumOf([amountPaid(bill), collections.get(bill.id)?.amount]);
}

/** What a bill's payments and verified bills leave over (positive) or open. */
const ownBalance = (bill: Bill) =>
  minus(sumOf([amountPaid(bill), sumRows(bill.verifications, 'amount')]), bill.total);

/** Looks up what later collections have settled on a bill, including the discounts they granted. */
export function settledLater(book: Book): (bill: Bill) => string {
  const collections = book
    .validBills(collectionKind)
    .map((bill) => ({ sourceId: bill.sourceId, balance: ownBalance(bill) }));
  const collected = sumGroups(collections, { by: ({ sourceId }) => sourceId, sum: ['balance'] });
  return ({ id }) => collected.get(id)?.balance ?? '0';
}

/**
 * Looks up what is unpaid (negative) or overpaid on a bill after its later collections, whether or not a later bill
 * has verified that amount.
 */
export function billBalances(book: Book): (bill: Bill) => string {
  const settled = settledLater(book);
  return (bill) => sumOf([ownBalance(bill), settled(bill)]);
}

const companyOf = ({ extra }: Bill) => String(extra['logis_dwid'] ?? '');

const collectingTypes = [saleKind.type, collectionKind.type];

/** Looks up what a logistics company has collected, and neither paid over nor kept for its service. */
export function agencyBalances(book: Book): (companyId: string) => string {
  const collected = sumGroups(paymentsReceived(book), {
    where: ({ way, type }) => way === 'finpay_agency' && collectingTypes.includes(type),
    by: ({ bill }) => companyOf(bill),
    sum: ['amount'],
  });
  const receipts = book.validBills(agencyReceiptKind).map((bill) => ({
    companyId: companyOf(bill),
    amount: sumOf([bill.total, sumRows(bill.charges, 'total')]),
  }));
  const settled = sumGroups(receipts, { by: ({ companyId }) => companyId, sum: ['amount'] });
  return (id) => minus(collected.get(id)?.amount ?? '0', settled.get(id)?.amount ?? '0');
}

/** Looks up the balance of a settlement account. */
export function accountBalances(book: Book): (accountId: string) => string {
  const groups = sumGroups(book.accountEntries, { by: ({ accountId }) => accountId, sum: ['amount'] });
  return (id) => groups.get(id)?.amount ?? '0';
}
