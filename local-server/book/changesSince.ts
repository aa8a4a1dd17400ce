import { negated } from '../core/numbers';
import type { BillKind } from './Bill';
import type { Book } from './Book';
import type { JournalEntry } from './journal';

interface Compared<Row> {
  /** What a bill has booked, as of an entry of the journal. */
  rowsOf(entry: JournalEntry): readonly Row[];
  /** The kinds of bills to leave out. */
  except: readonly BillKind[];
}

/** What bills have booked since the journal had `length` entries. Former quantities of changed bills are negated. */
export function changesSince<Row extends { num: string }>(
  book: Book,
  length: number,
  { rowsOf, except }: Compared<Row>,
): Row[] {
  const before = new Map<string, JournalEntry>();
  const changed = new Map<string, JournalEntry>();
  for (const [index, entry] of book.journal.entries()) {
    if (!except.includes(entry.bill.kind)) (index < length ? before : changed).set(entry.bill.id, entry);
  }
  return [...changed].flatMap(([id, entry]) => {
    const earlier = before.get(id);
    const withdrawn = earlier ? rowsOf(earlier) : [];
    return [...rowsOf(entry), ...withdrawn.map((one) => ({ ...one, num: negated(one.num) }))];
  });
}
