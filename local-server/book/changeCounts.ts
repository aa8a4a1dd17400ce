import type { Bill } from './Bill';
import type { Book } from './Book';
import type { JournalEntry } from './journal';

/** False for prints, shares and flags. */
export const isContentChange = ({ action }: JournalEntry) => action !== 'mark' && action !== 'output';

export const followsBill = ({ lines }: Bill, id: string) => lines.some(({ source }) => source?.billId === id);

/** A number per bill that grows with every change of the bill, and of a bill that follows its lines. */
export function changeCounts(book: Book): ReadonlyMap<string, number> {
  const counts = new Map<string, number>();
  for (const [index, entry] of book.journal.entries()) {
    if (!isContentChange(entry)) continue;
    const { bill } = entry;
    const sources = bill.lines.flatMap(({ source }) => source?.billId ?? []);
    for (const id of [bill.id, ...sources]) counts.set(id, index + 1);
  }
  return counts;
}
