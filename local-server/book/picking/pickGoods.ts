import { PickingBillFlag } from '@client/contract/warehouse';
import { Refusal } from '../../core/Refusal';
import type { Bill } from '../Bill';
import type { Book } from '../Book';
import type { Author } from '../journal';
import { pickingFlags } from './pickingState';

const { Prepared, Picking, Picked } = PickingBillFlag;

function refuseUnless(book: Book, bill: Bill, allowed: PickingBillFlag[]) {
  if (allowed.includes(pickingFlags(book)(bill)) && !bill.marks.mergedInto) return;
  throw new Refusal([
    `拣货单${bill.billno}的状态已变化，请刷新`,
    `The state of picking bill ${bill.billno} has changed. Refresh the page.`,
  ]);
}

export function startPicking(book: Book, bill: Bill, author: Author): Bill {
  refuseUnless(book, bill, [Prepared]);
  return book.mark(bill.id, { picking: Picking }, author);
}

/** Ends the picking of a bill. `nums` has the picked quantities by line id; by default everything was there. */
export function finishPicking(book: Book, bill: Bill, author: Author, nums?: Map<string, string>): Bill {
  refuseUnless(book, bill, [Prepared, Picking]);
  const lines = bill.lines.map((line) => ({
    ...line,
    extra: { ...line.extra, actualNum: nums ? (nums.get(line.id) ?? '0') : line.num },
  }));
  book.edit(bill.id, { lines }, author);
  return book.mark(bill.id, { picking: Picked }, author);
}
