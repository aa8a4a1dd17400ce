import { PickingBillFlag } from '@client/contract/warehouse';
import type { AccountSet } from '../../core/AccountSet';
import { type PickingWave, pickingWaves } from '../../seed/pickingWaves';
import type { Book } from '../Book';
import type { Author } from '../journal';
import { startPicking } from './pickGoods';
import { pickingFlags } from './pickingState';

/** Starts the picking bills that wait. A task without a picker goes to the one who starts it. */
export function startTask(book: Book, set: AccountSet, { id, billIds }: PickingWave, author: Author): void {
  const flagOf = pickingFlags(book);
  const waiting = billIds
    .map((billId) => book.get(billId))
    .filter((bill) => !bill.marks.mergedInto && flagOf(bill) === PickingBillFlag.Prepared);
  for (const bill of waiting) startPicking(book, bill, author);
  const tasks = set.table(pickingWaves);
  if (!tasks.get(id).assignStaffId) tasks.change(id, { assignStaffId: author.operatorId });
}
