import type { PayWay } from '@client/contract/bills';
import { minus, negated, sumOf, within } from '../core/numbers';
import { sumGroups, sumRows } from '../core/sums';
import type { Bill, Payment } from './Bill';
import { type Book, originOf } from './Book';
import { paymentsMade } from './effects';
import type { Origin } from './entries';
import { agencyReceiptKind, settledBillIds } from './kinds/agencyReceipt';
import { collectionKind } from './kinds/collection';
import { saleKind } from './kinds/sale';
import { saleOrderKind } from './kinds/saleOrder';
import { topUpKind } from './kinds/topUp';

/** A payment by a customer; negative for a refund. `shopId` is the shop that took the money. */
export interface ReceivedPayment extends Origin {
  bill: Bill;
  way: PayWay;
  amount: string;
}

const findPaymentsReceived = (book: Book): ReceivedPayment[] =>
  book.validBills(saleKind, saleOrderKind, collectionKind, topUpKind).flatMap((bill) =>
    paymentsMade(bill).map(({ way, amount, shopId = bill.shopId }) => ({
      ...originOf(bill),
      shopId,
      bill,
      way: way === 'aggregate_pay' ? 'finpay_mobilePay' : way,
      amount,
    })),
  );

/**
 * The money received from customers. A deposit counts on the day of its order: the bill that uses it does not
 * receive it again. Payments by code count as scan payments.
 */
export const paymentsReceived = (book: Book): readonly ReceivedPayment[] => book.cached(findPaymentsReceived);

/** The receipt with which a logistics company has paid over what it collected for a bill. */
export const agencyReceiptOf = (book: Book, { id }: Bill): Bill | undefined =>
  book.validBills(agencyReceiptKind).find((receipt) => settledBillIds(receipt).includes(id));

interface Due {
  billId: string;
  /** Negative for money to pay back. */
  amount: string;
}

/** Splits what a collection left open among the bills that it has not paid in full. */
function splitDue({ billId, amount }: Due, unpaid: readonly Due[] = []): Due[] {
  let rest = amount;
  const parts = unpaid.map((due) => {
    const part = within(rest, due.amount);
    rest = minus(rest, part);
    return { ...due, amount: part };
  });
  return [...parts, { billId, amount: rest }];
}

interface CollectedPart extends Payment {
  billId: string;
  collectionId: string;
}

/**
 * Which bills the collections have paid. A collection closes the bills that it verifies, so the money goes to them
 * first, in their order. The rest is for the bill that it was collected for, or stays on the collection. When a later
 * collection pays what an earlier one left open, the money goes to the bills of the earlier one.
 */
function collectedParts(book: Book): CollectedPart[] {
  const unpaidBy = new Map<string, Due[]>();
  return book.validBills(collectionKind).flatMap((collection) => {
    const { id: collectionId } = collection;
    const parts: CollectedPart[] = [];
    let left = paymentsMade(collection);
    const dues = collection.verifications.flatMap(({ billId, amount }) =>
      splitDue({ billId, amount: negated(amount) }, unpaidBy.get(billId)),
    );
    const unpaid = dues.map(({ billId, amount }) => {
      let due = amount;
      left = left.map((payment) => {
        const part = within(payment.amount, due);
        due = minus(due, part);
        parts.push({ ...payment, billId, collectionId, amount: part });
        return { ...payment, amount: minus(payment.amount, part) };
      });
      return { billId, amount: due };
    });
    if (!collection.sourceId) unpaidBy.set(collection.id, unpaid);
    const rest = left.map((payment) => ({
      ...payment,
      billId: collection.sourceId || collectionId,
      collectionId,
    }));
    return [...parts, ...rest].filter(({ amount }) => amount !== '0');
  });
}

/** The collections that name a bill, or whose money has paid it. */
export function collectionsOf(book: Book, id: string): Bill[] {
  const paid = book.cached(collectedParts).filter(({ billId }) => billId === id);
  const payerIds = new Set(paid.map(({ collectionId }) => collectionId));
  return book
    .validBills(collectionKind)
    .filter(
      (collection) =>
        payerIds.has(collection.id) ||
        collection.sourceId === id ||
        collection.verifications.some(({ billId }) => billId === id),
    );
}

/** Looks up the payments on a bill: with it, and by later collections. */
export function paymentsOnBills(book: Book): (bill: Bill) => Payment[] {
  const collected = sumGroups(book.cached(collectedParts), { by: ({ billId }) => billId, sum: [] });
  // The money of a collection counts once, on the bills that it has paid.
  return (bill) => [
    ...(bill.kind === collectionKind ? [] : paymentsMade(bill)),
    ...(collected.get(bill.id)?.rows ?? []),
  ];
}

/** Looks up the sum of the payments on a bill. */
export function paidOnBills(book: Book): (bill: Bill) => string {
  const paymentsOn = book.cached(paymentsOnBills);
  return (bill) => sumRows(paymentsOn(bill), 'amount');
}

const companyOf = ({ extra }: Bill) => String(extra['logis_dwid'] ?? '');

const collectingTypes = [saleKind.type, collectionKind.type];

export interface AgencyEntry {
  companyId: string;
  /** The shop whose money it is. */
  shopId: string;
  /** The bill whose payment was collected, or with which the company paid over. */
  bill: Bill;
  /** Positive for money collected, negative for money paid over or kept for the service. */
  amount: string;
}

const collectedOn = ({ payments }: Bill) => sumRows(payments, 'amount', { way: 'finpay_agency' });

/** What changed the balances of logistics companies. A receipt counts for the shops whose bills it settles. */
export function agencyEntries(book: Book): AgencyEntry[] {
  const collected = paymentsReceived(book)
    .filter(({ way, type }) => way === 'finpay_agency' && collectingTypes.includes(type))
    .map(({ bill, shopId, amount }) => ({ companyId: companyOf(bill), shopId, bill, amount }));
  const paidOver = book.validBills(agencyReceiptKind).flatMap((bill) => {
    const entryOf = (shopId: string, amount: string) => ({
      companyId: companyOf(bill),
      shopId,
      bill,
      amount,
    });
    const settled = settledBillIds(bill).map((id) => book.get(id));
    const total = sumOf([bill.total, sumRows(bill.charges, 'total')]);
    const difference = minus(sumOf(settled.map(collectedOn)), total);
    return [
      ...settled.map((one) => entryOf(one.shopId, negated(collectedOn(one)))),
      ...(difference === '0' ? [] : [entryOf(bill.shopId, difference)]),
    ];
  });
  return [...collected, ...paidOver];
}

/** Looks up what a logistics company has collected, and neither paid over nor kept for its service. */
export function agencyBalances(book: Book): (companyId: string) => string {
  const companies = sumGroups(agencyEntries(book), { by: ({ companyId }) => companyId, sum: ['amount'] });
  return (id) => companies.get(id)?.amount ?? '0';
}

/** Looks up the balance of a settlement account. */
export function accountBalances(book: Book): (accountId: string) => string {
  const groups = sumGroups(book.accountEntries, { by: ({ accountId }) => accountId, sum: ['amount'] });
  return (id) => groups.get(id)?.amount ?? '0';
}
