import type { Bill } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { terminationKind } from '../../book/kinds/termination';
import { withNum } from '../../book/lines';
import { type TrackedLine, trackedLines } from '../../book/progress';
import { minus } from '../../core/numbers';

const linesBeforeTerminations = (book: Book) =>
  trackedLines(book, ({ type }) => type !== terminationKind.type);

/**
 * The lines of a provider's bill with the pieces that its customer receives: all but those that the provider has ended.
 * Owed goods that were credited are taken back by the bill that credits them.
 */
export function receivedLines(book: Book, bill: Bill): TrackedLine[] {
  const before = book.cached(linesBeforeTerminations)(bill);
  return book
    .cached(trackedLines)(bill)
    .map((line, index) => {
      const ended = minus(before[index]!.open, line.open);
      return ended === '0' ? line : withNum(line, minus(line.num, ended));
    })
    .filter(({ num }) => num !== '0');
}
