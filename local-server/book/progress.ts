import { minus, sumOf } from '../core/numbers';
import { sumGroups, sumRows } from '../core/sums';
import type { Bill, BillLine, LineInput } from './Bill';
import type { Book } from './Book';
import { awaitsDelivery, saleKind } from './kinds/sale';
import { saleOrderKind } from './kinds/saleOrder';
import { withNum } from './lines';

export interface Progress {
  delivered: string;
  terminated: string;
  /** Still to deliver; never negative. */
  open: string;
}

export type TrackedLine = BillLine & Progress;

const isTracked = (bill: Bill, line: BillLine) =>
  bill.kind === saleOrderKind || (bill.kind === saleKind && awaitsDelivery(bill, line));

/** Looks up the lines of a bill with their progress. Goods that left with their own bill count as delivered. */
export function trackedLines(book: Book, exceptBillId?: string): (bill: Bill) => TrackedLine[] {
  const groups = sumGroups(book.progressEntries, {
    where: ({ billId }) => billId !== exceptBillId,
    by: ({ sourceLineId }) => sourceLineId,
    sum: ['delivered', 'terminated'],
  });
  return (bill) =>
    bill.lines.map((line) => {
      if (!isTracked(bill, line)) return { ...line, delivered: line.num, terminated: '0', open: '0' };
      const { delivered = '0', terminated = '0' } = groups.get(line.id) ?? {};
      const open = minus(line.num, sumOf([delivered, terminated]));
      return { ...line, delivered, terminated, open: Number(open) > 0 ? open : '0' };
    });
}

export const totalProgress = (lines: TrackedLine[]): Progress => ({
  delivered: sumRows(lines, 'delivered'),
  terminated: sumRows(lines, 'terminated'),
  open: sumRows(lines, 'open'),
});

/** A new line that delivers or terminates `num` pieces of a line of `source`. */
export function followingLine(source: Bill, line: BillLine, num: string): LineInput {
  const { id, styleId, colorId, sizeId, price, discount, realprice, total, cost, remark, extra } = line;
  const copy = { styleId, colorId, sizeId, num, price, discount, realprice, total, cost, remark, extra };
  return withNum({ ...copy, uniCodes: [], source: { billId: source.id, lineId: id } }, num);
}
