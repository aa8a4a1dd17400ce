import type { Bill } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { type TrackedLine, trackedLines } from '../../book/progress';
import { sumRows } from '../../core/sums';

/** Looks up the lines of a lending that lent goods, with what has come back. */
export function lentLines(book: Book): (bill: Bill) => TrackedLine[] {
  const linesOf = trackedLines(book);
  return (bill) => linesOf(bill).filter(({ num }) => Number(num) > 0);
}

/** What was lent, has come back and is still out. */
export const lentFigures = (lines: readonly TrackedLine[]) => ({
  totalNum: sumRows(lines, 'num'),
  backNum: sumRows(lines, 'delivered'),
  restNum: sumRows(lines, 'open'),
});
