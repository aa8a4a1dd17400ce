/*
 * Marks a batch of picked bills as reserved, after checking them all, so a refusal leaves none of
 * them marked.
 */
import { PickingBillFlag } from '@client/contract/warehouse';
import { Refusal } from '../../core/Refusal';
import type { Bill } from '../Bill';
import type { Book } from '../Book';
import type { Author } from '../journal';
import { pickingFlags } from './pickingState';

/** Keeps picked goods in the warehouse until they are sent. */
export function reservePicked(book: Book, bills: Bill[], author: Author): void {
  const flagOf = pickingFlags(book);
  // An empty batch is refused as well.
  if (!bills.length || bills.some((bill) => flagOf(bill) !== PickingBillFlag.Picked)) {
    throw new Refusal(['只能预留已拣货的单据', 'Only picked goods can be reserved.']);
  }
  // Bills that are reserved already get no second mark.
  for (const { id, marks } of bills) if (!marks.isReserved) book.mark(id, { isReserved: true }, author);
}
