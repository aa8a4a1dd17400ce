import { minus, sumOf } from '../core/numbers';
import { sumGroups } from '../core/sums';
import type { Bill } from './Bill';
import type { Book } from './Book';
import { topUpKind } from './kinds/topUp';
import { within } from './money';

/**
 * Looks up what a bill has taken from its customer's top-ups. A bill takes over a top-up as a whole, and what it leaves
 * of it stays open on the bill, for the next one that verifies it.
 */
export function topUpsSpent(book: Book): (bill: Bill) => string {
  const own = sumGroups(book.partnerEntries, {
    where: ({ billId, openBillId }) => billId === openBillId,
    by: ({ billId }) => billId,
    sum: ['amount'],
  });
  const left = new Map<string, string>();
  const spent = new Map<string, string>();
  for (const { id, verifications } of book.validBills()) {
    const taken = sumOf(
      verifications.map(({ billId, amount }) =>
        book.get(billId).kind === topUpKind ? amount : within(amount, left.get(billId) ?? '0'),
      ),
    );
    if (taken === '0') continue;
    const rest = within(own.get(id)?.amount ?? '0', taken);
    left.set(id, rest);
    spent.set(id, minus(taken, rest));
  }
  return ({ id }) => spent.get(id) ?? '0';
}
