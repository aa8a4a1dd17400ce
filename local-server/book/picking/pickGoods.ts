import { PickingBillFlag } from '@client/contract/warehouse';
import { Refusal } from '../../core/Refusal';
import type { Bill, BillLine } from '../Bill';
import type { Book } from '../Book';
import type { Author } from '../journal';
import { pickedNum } from '../kinds/pickingBill';
import { pickingFlags } from './pickingState';

const { Prepared, Picking, Picked } = PickingBillFlag;

/** What was picked of a line. */
export interface PickedLine {
  lineId: string;
  num: string;
  uniCodes?: string[];
}

/** Refuses a bill in another state, or one that was merged into another. */
export function refuseUnless(book: Book, bill: Bill, allowed: PickingBillFlag[]) {
  if (allowed.includes(pickingFlags(book)(bill)) && !bill.marks.mergedInto) return;
  throw new Refusal([
    `拣货单${bill.billno}的状态已变化，请刷新`,
    `The state of picking list ${bill.billno} has changed. Refresh the page.`,
  ]);
}

const lineChanged = () =>
  new Refusal(['该明细已变化，请刷新', 'This line has changed meanwhile. Refresh the page.']);

/** Whether the picker has finished the line. Its bill may still be open. */
export const isConfirmed = ({ extra }: BillLine) => extra['isConfirmed'] === true;

/** A bill that was entered by hand may name its pieces. They were picked if none were scanned and none are missing. */
export function withPicked(line: BillLine, { num, uniCodes = [] }: Omit<PickedLine, 'lineId'>): BillLine {
  if (Number(num) < 0 || Number(num) > Number(line.num)) {
    throw new Refusal(['拣货数量不能超过应拣数量', 'No more can be picked than was planned.']);
  }
  const codes = uniCodes.length || num !== line.num ? uniCodes : line.uniCodes;
  return { ...line, uniCodes: codes, extra: { ...line.extra, actualNum: num } };
}

export function startPicking(book: Book, bill: Bill, author: Author): Bill {
  refuseUnless(book, bill, [Prepared]);
  return book.mark(bill.id, { picking: Picking }, author);
}

/**
 * Records lines of one or several bills as finished, or none of them. Repeating it changes nothing, but another
 * quantity is refused.
 */
export function confirmLines(book: Book, bills: Bill[], picked: PickedLine[], author: Author): void {
  const byLine = new Map(picked.map((one) => [one.lineId, one]));
  const stored = new Set(bills.flatMap(({ lines }) => lines.map(({ id }) => id)));
  if (picked.some(({ lineId }) => !stored.has(lineId))) throw lineChanged();
  const confirmed = (line: BillLine) => {
    const one = byLine.get(line.id);
    if (!one) return line;
    if (isConfirmed(line)) {
      if (one.num === pickedNum(line)) return line;
      throw lineChanged();
    }
    const changed = withPicked(line, one);
    return { ...changed, extra: { ...changed.extra, isConfirmed: true } };
  };
  const edits = bills
    .filter(({ lines }) => lines.some(({ id }) => byLine.has(id)))
    .map((bill) => {
      refuseUnless(book, bill, [Picking]);
      return { id: bill.id, lines: bill.lines.map(confirmed) };
    });
  for (const { id, lines } of edits) book.edit(id, { lines }, author);
}

/** Opens a finished line again, with nothing picked. */
export function reopenLine(book: Book, bill: Bill, lineId: string, author: Author): Bill {
  refuseUnless(book, bill, [Picking]);
  const lines = bill.lines.map((line) => {
    if (line.id !== lineId) return line;
    const { actualNum: _num, isConfirmed: _isConfirmed, ...extra } = line.extra;
    return { ...line, uniCodes: [], extra };
  });
  return book.edit(bill.id, { lines }, author);
}

/**
 * Ends the picking of a bill. Without `picked` everything was there. Otherwise, lines that it lacks keep what was
 * confirmed, or were not picked.
 */
export function finishPicking(book: Book, bill: Bill, author: Author, picked?: PickedLine[]): Bill {
  refuseUnless(book, bill, [Prepared, Picking]);
  const byLine = new Map(picked?.map((one) => [one.lineId, one]));
  const lines = bill.lines.map((line) => {
    if (!picked) return withPicked(line, line);
    const one = isConfirmed(line) ? undefined : byLine.get(line.id);
    return withPicked(line, one ?? { num: pickedNum(line), uniCodes: line.uniCodes });
  });
  book.edit(bill.id, { lines }, author);
  return book.mark(bill.id, { picking: Picked }, author);
}
