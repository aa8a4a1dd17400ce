import { sumGroups, type Where } from '../core/sums';
import type { Book } from './Book';
import type { PartnerEntry } from './entries';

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

/**
 * Looks up what is unpaid (negative) or overpaid on a bill and not yet verified by a later one. The open
 * amounts of a partner's bills add up to the partner's balance. `exceptBillId` leaves out the entries of a
 * bill that is being edited.
 */
export const openAmounts = (book: Book, exceptBillId?: string) =>
  amountsBy(book, 'openBillId', ({ billId }) => billId !== exceptBillId);
