import { Refusal } from '../../core/Refusal';
import type { Bill } from '../Bill';
import type { Book } from '../Book';
import { locationIn } from '../effects';
import type { Author } from '../journal';
import { atLocations } from './createPickings';
import { isConfirmed } from './pickGoods';

/** Plans an open line anew, for goods that are not where they should be. Its present location comes last. */
export function replanLine(book: Book, bill: Bill, lineId: string, author: Author): Bill {
  const line = bill.lines.find(({ id }) => id === lineId);
  if (!line || isConfirmed(line)) {
    throw new Refusal(['该明细已拣货，不能重新分配库位', 'This line has been picked already.']);
  }
  const lastResort = { locationId: locationIn('wmsLocatId', bill, line), num: line.num };
  const planned = atLocations(book, { stockShopId: bill.stockShopId, lines: [line] }, { lastResort });
  const lines = bill.lines.flatMap((one) => (one === line ? planned : one));
  return book.edit(bill.id, { lines }, author);
}
