import { minus, negated, within } from '../core/numbers';
import { sumRows } from '../core/sums';
import type { Bill } from './Bill';
import type { Book } from './Book';
import { collectionKind } from './kinds/collection';
import { saleKind } from './kinds/sale';

/** What the customer did not have to pay of the price of a sale. Below 0 it is a refund that he did not get. */
interface LetOff {
  payment: Bill;
  sale: Bill;
  amount: string;
}

/** The total that a sale had when a payment was saved. */
function totalAt(book: Book, payment: Bill, sale: Bill): string {
  const saved = book.journal.findIndex(({ bill }) => bill.id === payment.id);
  return book.journal.slice(0, saved).findLast(({ bill }) => bill.id === sale.id)?.bill.total ?? sale.total;
}

/** A payment for several sales closes them one after the other, so what it lets off is missing on the last ones. */
const findLetOffs = (book: Book): LetOff[] =>
  book.validBills(collectionKind).flatMap((payment) => {
    let left = negated(payment.total);
    const { sourceId, verifications } = payment;
    const dues = sourceId ? [{ billId: sourceId, amount: payment.total }] : [...verifications].reverse();
    return dues.flatMap(({ billId, amount: open }) => {
      const sale = book.find(billId, saleKind);
      const amount = within(left, negated(open));
      if (!sale || amount === '0') return [];
      left = minus(left, amount);
      // A refund that was too high was no part of the price.
      const ofPrice = Number(amount) > 0 ? within(amount, totalAt(book, payment, sale)) : amount;
      return ofPrice === '0' ? [] : { payment, sale, amount: ofPrice };
    });
  });

/**
 * What was let off lapses as far as it is more than the total of the sale: the customer has never paid it. What he has left
 * of a surplus does not.
 */
export function lapsedLetOffs(book: Book): LetOff[] {
  const limits = new Map<string, string>();
  return book.cached(findLetOffs).flatMap(({ payment, sale, amount }) => {
    if (Number(amount) < 0 && Number(sale.total) > 0) return [];
    const limit = limits.get(sale.id) ?? sale.total;
    const valid = within(amount, limit);
    limits.set(sale.id, minus(limit, valid));
    return valid === amount ? [] : { payment, sale, amount: minus(amount, valid) };
  });
}

const sumOn = (letOffs: readonly LetOff[], { id }: Pick<Bill, 'id'>) =>
  sumRows(letOffs, 'amount', ({ sale }) => sale.id === id);

export const letOffOn = (book: Book, sale: Pick<Bill, 'id'>) => sumOn(book.cached(findLetOffs), sale);

export const lapsedOn = (book: Book, sale: Pick<Bill, 'id'>) => sumOn(book.cached(lapsedLetOffs), sale);
