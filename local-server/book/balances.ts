import { BillState } from '@client/contract/bills';
import { minus, sumOf } from '../core/numbers';
import { sumGroups, sumRows, type Where } from '../core/sums';
import type { Bill } from './Bill';
import type { Book } from './Book';
import type { PartnerEntry } from './entries';
import { lapsedOn } from './letOffs';
import { openOrders } from './orderDelivery';

function amountsBy(book: Book, field: 'partnerId' | 'openBillId', where?: Where<PartnerEntry>) {
  const groups = sumGroups(book.partnerEntries, { where, by: (entry) => entry[field], sum: ['amount'] });
  return (id: string) => groups.get(id)?.amount ?? '0';
}

const wholeBalances = (book: Book) => amountsBy(book, 'partnerId');

/**
 * Looks up a partner's balance, or its part that matches, such as that of one shop. A negative one is a debt: the
 * customer's, or ours with a provider.
 */
export const partnerBalances = (book: Book, where?: Where<PartnerEntry>) =>
  where ? amountsBy(book, 'partnerId', where) : book.cached(wholeBalances);

/** Later payments of bills without a customer. They write no partner entries either. */
const paymentsWithoutPartner = (book: Book) =>
  sumGroups(
    book.validBills().filter(({ kind, partnerId }) => kind.paysSource && !partnerId),
    { by: ({ sourceId }) => sourceId, sum: [] },
  );

/** The partner entries that a bill would write if it were valid and had a partner. */
const possibleEntries = (bill: Bill) =>
  bill.kind.effects({ ...bill, partnerId: bill.partnerId || 'anyone' }).partners ?? [];

/**
 * Looks up what is unpaid (negative) or overpaid on a bill and not yet verified by a later one. The open
 * amounts of a partner's bills add up to the partner's balance. A held or disabled bill, or one without a partner, has
 * open what its payments and verified bills leave of its total. `exceptBillId` leaves out the entries of a bill that is
 * being edited.
 */
export function openAmounts(book: Book, exceptBillId?: string): (id: string) => string {
  const bookedOn = amountsBy(book, 'openBillId', ({ billId }) => billId !== exceptBillId);
  return (id) => {
    const bill = book.find(id);
    if (!bill || (bill.partnerId && bill.state === BillState.valid)) return bookedOn(id);
    const payments = book.cached(paymentsWithoutPartner).get(id)?.rows ?? [];
    const open = sumRows([bill, ...payments].flatMap(possibleEntries), 'amount', { openBillId: id });
    return minus(open, lapsedOn(book, bill));
  };
}

/**
 * The part of a bill's open amount that other bills have changed: later payments, and bills that verify this one. A save of
 * the bill changes nothing of it, also if a part lapses.
 */
export function settledByOthers(book: Book, bill: Bill): string {
  const own = sumRows(possibleEntries(bill), 'amount', { openBillId: bill.id });
  return sumOf([minus(book.cached(openAmounts)(bill.id), own), lapsedOn(book, bill)]);
}

/**
 * Looks up what is open on a bill, for its page, its form and the lists. An order owes what is still to come, less what
 * is left of its deposit: goods that were delivered are owed on the bills that charged them.
 */
export function openBalances(book: Book): (bill: Bill) => string {
  const openAmount = openAmounts(book);
  const openOrder = openOrders(book);
  return (bill) =>
    bill.kind.billedAs ? minus(openAmount(bill.id), openOrder(bill).total) : openAmount(bill.id);
}
