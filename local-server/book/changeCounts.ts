import type { Book } from './Book';

/**
 * A number per bill that grows with every change of the bill, and of a bill that delivers its goods. A save that names
 * no submission returns it, so that a repeated one is refused: see `refuseOutdated`.
 */
export function changeCounts(book: Book): ReadonlyMap<string, number> {
  const counts = new Map<string, number>();
  for (const [index, { bill, action }] of book.journal.entries()) {
    if (action === 'mark' || action === 'output') continue;
    const sources = bill.lines.flatMap(({ source }) => source?.billId ?? []);
    for (const id of [bill.id, ...sources]) counts.set(id, index + 1);
  }
  return counts;
}
