import { magnitude, minus, negated, sumOf } from '../core/numbers';
import { sumGroups, sumRows, type Where } from '../core/sums';
import type { Bill, BillLine, LineInput } from './Bill';
import type { Book, Submission } from './Book';
import type { ProgressEntry } from './entries';
import { saleKind } from './kinds/sale';
import { terminationKind } from './kinds/termination';
import { withNum } from './lines';

/** The figures have the sign of their line. */
export interface Progress {
  delivered: string;
  terminated: string;
  /** Still to deliver. 0 when more than the line's quantity has been delivered. */
  open: string;
  /** The part of `open` that is set aside or being picked. */
  reserved: string;
}

export type TrackedLine = BillLine & Progress;

/**
 * Looks up the lines of a bill with their progress. Goods that left with their own bill count as delivered.
 * `where` limits the deliveries that count, such as to those up to a day.
 */
export function trackedLines(book: Book, where?: Where<ProgressEntry>): (bill: Bill) => TrackedLine[] {
  const groups = sumGroups(book.progressEntries, {
    where,
    by: ({ sourceLineId }) => sourceLineId,
    sum: ['delivered', 'terminated', 'reserved'],
  });
  return (bill) =>
    bill.lines.map((line) => {
      if (!bill.kind.tracks?.(bill, line)) {
        return { ...line, delivered: line.num, terminated: '0', open: '0', reserved: '0' };
      }
      const { delivered = '0', terminated = '0', reserved = '0' } = groups.get(line.id) ?? {};
      const rest = minus(magnitude(line.num), sumOf([delivered, terminated]));
      const open = Number(rest) > 0 ? rest : '0';
      const signed = (pieces: string) => (Number(line.num) < 0 ? negated(pieces) : pieces);
      return {
        ...line,
        delivered: signed(delivered),
        terminated: signed(terminated),
        open: signed(open),
        reserved: signed(Number(reserved) < Number(open) ? reserved : open),
      };
    });
}

/**
 * As `trackedLines`, but the goods of an order count as delivered only once they have left: what its sales bills still
 * owe is open, and what was ended on them is terminated.
 */
export function shippedLines(book: Book): (order: Bill) => TrackedLine[] {
  const linesOf = book.cached(trackedLines);
  const owing = book.validBills(saleKind).filter(({ deliversLater }) => deliversLater);
  const billed = sumGroups(owing.flatMap(linesOf), {
    by: ({ source }) => source?.lineId ?? '',
    sum: ['num', 'delivered', 'open', 'terminated'],
  });
  return (order) =>
    linesOf(order).map((line) => {
      const sold = billed.get(line.id);
      if (!sold) return line;
      return {
        ...line,
        // More pieces may have left than were billed.
        delivered: sumOf([line.delivered, negated(sold.num), sold.delivered]),
        open: sumOf([line.open, sold.open]),
        terminated: sumOf([line.terminated, sold.terminated]),
      };
    });
}

/** Whether any line is open. The total can be 0 although lines are open, since returns count as negative. */
export const hasOpenLines = (lines: Progress[]) => lines.some(({ open }) => open !== '0');

export const totalProgress = (lines: TrackedLine[]): Progress => ({
  delivered: sumRows(lines, 'delivered'),
  terminated: sumRows(lines, 'terminated'),
  open: sumRows(lines, 'open'),
  reserved: sumRows(lines, 'reserved'),
});

/** A new line that delivers or terminates `num` pieces of a line of `source`. */
export function followingLine(source: Bill, line: BillLine, num: string): LineInput {
  const { id, styleId, colorId, sizeId, price, discount, realprice, total, cost, remark, extra } = line;
  const copy = { styleId, colorId, sizeId, num, price, discount, realprice, total, cost, remark, extra };
  const following = { ...copy, uniCodes: [], source: { billId: source.id, lineId: id } };
  // The total of a whole line may have been typed.
  return num === line.num ? following : withNum(following, num);
}

/** Every termination is a record of its own, so that it can be revoked alone. */
export function terminate(book: Book, bill: Bill, line: BillLine, num: string, submission: Submission) {
  const { id: sourceId, shopId, partnerId } = bill;
  book.post(
    terminationKind,
    { shopId, partnerId, sourceId, lines: [followingLine(bill, line, num)] },
    submission,
  );
}

/** Terminates every open quantity of a bill. Returns whether there was any. */
export function finish(book: Book, bill: Bill, submission: Submission): boolean {
  const lines = trackedLines(book)(bill).filter(({ open }) => open !== '0');
  for (const line of lines) terminate(book, bill, line, line.open, submission);
  return lines.length > 0;
}
