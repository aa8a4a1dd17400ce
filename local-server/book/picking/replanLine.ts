import { Refusal } from '../../core/Refusal';
import type { Bill } from '../Bill';
import type { Book } from '../Book';
import { locationIn } from '../effects';
import type { Author } from '../journal';
import { atLocations } from './createPickings';
import { isConfirmed } from './pickGoods';

/**
 * Plans an open line anew, for goods that are not where they should be. Its present location comes last. Refused if
 * the goods are at no other.
 */
export function replanLine(book: Book, bill: Bill, lineId: string, author: Author): Bill {
  const line = bill.lines.find(({ id }) => id === lineId);
  if (!line || isConfirmed(line)) {
    throw new Refusal(['该明细已拣货，不能重新分配库位', 'This line has been picked already.']);
  }
  const locationId = locationIn('wmsLocatId', bill, line);
  const lastResort = { locationId, num: line.num };
  const planned = atLocations(book, { stockShopId: bill.stockShopId, lines: [line] }, { lastResort });
  if (planned.every(({ extra }) => extra['wmsLocatId'] === locationId)) {
    throw new Refusal(['其他库位没有可拣的该商品', 'No other location has these goods free to pick.']);
  }
  const lines = bill.lines.flatMap((one) => (one === line ? planned : one));
  return book.edit(bill.id, { lines }, author);
}
