import { minus, sumOf } from '../core/numbers';
import { Refusal } from '../core/Refusal';
import { sumGroups, sumRows } from '../core/sums';
import type { Bill, BillLine, LineInput } from './Bill';
import type { Book, Submission } from './Book';
import { purchaseOrderKind } from './kinds/purchaseOrder';
import { awaitsDelivery, saleKind } from './kinds/sale';
import { saleOrderKind } from './kinds/saleOrder';
import { terminationKind } from './kinds/termination';
import { withNum } from './lines';

export interface Progress {
  delivered: string;
  terminated: string;
  /** Still to deliver; never negative. */
  open: string;
}

export type TrackedLine = BillLine & Progress;

const isTracked = (bill: Bill, line: BillLine) =>
  bill.kind === saleOrderKind ||
  bill.kind === purchaseOrderKind ||
  (bill.kind === saleKind && awaitsDelivery(bill, line));

/**
 * Looks up the lines of a bill with their progress. Goods that left with their own bill count as delivered.
 * `exceptBillId` leaves out the deliveries of a bill that is being edited.
 */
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

/** The line of a bill with at least `num` pieces open. Refuses any other. */
export function openLine(book: Book, bill: Bill, lineId: string, num: string): TrackedLine {
  const line = trackedLines(book)(bill).find(({ id }) => id === lineId);
  if (line && Number(num) > 0 && Number(num) <= Number(line.open)) return line;
  throw new Refusal([
    '数量须大于0且不超过未发货数量',
    'The quantity must be above 0 and within what is still open.',
  ]);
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

/** Terminates every open quantity of a bill. */
export function finish(book: Book, bill: Bill, submission: Submission) {
  const lines = trackedLines(book)(bill).filter(({ open }) => open !== '0');
  if (!lines.length) throw nothingOpen();
  for (const line of lines) terminate(book, bill, line, line.open, submission);
}

export const nothingOpen = () =>
  new Refusal(['该单据没有未发货的商品', 'Nothing is left to deliver on this bill.']);
