import { PickingBillFlag } from '@client/contract/warehouse';
import type { Bill, BillLine } from '../Bill';
import type { Book } from '../Book';
import type { Author } from '../journal';
import { refuseUnless } from './pickGoods';

/** What was counted of a picked line before it left. */
export interface LineCheck {
  num: string;
  uniCodes: string[];
}

export const checkOf = ({ extra }: BillLine) => extra['check'] as LineCheck | undefined;

/** Stores the counts of picked lines, by line id. They change nothing that is sent but the codes of its pieces. */
export function checkPicked(book: Book, bill: Bill, checks: ReadonlyMap<string, LineCheck>, author: Author) {
  refuseUnless(book, bill, [PickingBillFlag.Picked]);
  const lines = bill.lines.map((line) => {
    const check = checks.get(line.id);
    return check ? { ...line, extra: { ...line.extra, check } } : line;
  });
  book.edit(bill.id, { lines }, author);
}
