import { BillState } from '@client/contract/bills';
import { negated } from '../core/numbers';
import { sumGroups } from '../core/sums';
import { type SkuIds, skuKey } from './Bill';
import type { Book } from './Book';
import { changesSince } from './changesSince';
import { locationIn } from './effects';
import type { JournalEntry } from './journal';
import { locationCountKind } from './kinds/locationCount';
import { pickingBillKind } from './kinds/pickingBill';
import { takenNum } from './picking/goodsBeingPicked';

interface Location {
  shopId: string;
  locationId: string;
}

interface ShelfChange extends SkuIds, Location {
  num: string;
}

/** What a bill has put on shelves or taken from them. Picked goods leave with the picking bill, before they are sent. */
function shelfNums({ bill, movements }: JournalEntry): readonly ShelfChange[] {
  if (bill.kind === pickingBillKind) {
    if (bill.state !== BillState.valid || bill.marks.mergedInto) return [];
    return bill.lines.map((line) => ({
      ...line,
      shopId: bill.stockShopId,
      locationId: locationIn('wmsLocatId', bill, line),
      num: negated(takenNum(bill, line)),
    }));
  }
  const picked = new Set(bill.lines.filter((line) => line.picked?.length).map(({ id }) => id));
  return movements.filter(({ lineId }) => !picked.has(lineId));
}

/**
 * By how many pieces a location has changed since the journal had `length` entries, by SKU. Counts of locations are
 * left out.
 */
export function shelfChanges(
  book: Book,
  { shopId, locationId }: Location,
  length: number,
): Map<string, string> {
  const changes = changesSince(book, length, { rowsOf: shelfNums, except: [locationCountKind] });
  const sums = sumGroups(changes, { where: { shopId, locationId }, by: skuKey, sum: ['num'] });
  return new Map([...sums].flatMap(([key, { num }]) => (num === '0' ? [] : [[key, num]])));
}
