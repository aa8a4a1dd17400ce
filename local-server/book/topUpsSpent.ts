import { minus, sumOf, within } from '../core/numbers';
import { sumGroups } from '../core/sums';
import { type Bill, openBillIdOf } from './Bill';
import type { Book } from './Book';
import { topUpKind } from './kinds/topUp';

/**
 * Looks up what a bill has taken from its customer's top-ups. A bill takes over a top-up as a whole, and what it leaves
 * of it stays open, for the next bill that verifies it. A later payment leaves it open on the bill that it pays.
 */
export function topUpsSpent(book: Book): (bill: Bill) => string {
  const own = sumGroups(book.partnerEntries, {
    where: ({ billId, openBillId }) => openBillId === openBillIdOf(book.get(billId)),
    by: ({ billId }) => billId,
    sum: ['amount'],
  });
  const withLaterPayments = sumGroups(book.validBills(), { by: openBillIdOf, sum: [] });
  const left = new Map<string, string>();
  const spent = new Map<string, string>();

  /** What is left of top-ups on a bill. A bill that was held may verify one that was first saved after it. */
  function leftOn(id: string): string {
    const known = left.get(id);
    if (known !== undefined) return known;
    // Ends the recursion for bills that verify each other.
    left.set(id, '0');
    let open = '0';
    let rest = '0';
    for (const bill of withLaterPayments.get(id)?.rows ?? []) {
      open = sumOf([open, own.get(bill.id)?.amount]);
      const taken = bill.verifications.map(({ billId, amount }) =>
        book.get(billId).kind === topUpKind ? amount : within(amount, leftOn(billId)),
      );
      if (sumOf(taken) === '0') continue;
      const available = sumOf([rest, ...taken]);
      rest = within(open, available);
      spent.set(bill.id, minus(available, rest));
    }
    left.set(id, rest);
    return rest;
  }

  for (const id of withLaterPayments.keys()) leftOn(id);
  return ({ id }) => spent.get(id) ?? '0';
}
