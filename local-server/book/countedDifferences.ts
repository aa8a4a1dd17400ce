import { BillState } from '@client/contract/bills';
import { minus } from '../core/numbers';
import { sumRows } from '../core/sums';
import { type Bill, type BillLine, skuKey } from './Bill';
import type { Book } from './Book';
import { locationCountKind } from './kinds/locationCount';
import { withNum } from './lines';

/** The counts that waited for their approval when this one was saved. The books that it was compared with lack them. */
const idsBefore = ({ extra }: Bill) => String(extra['waitingIds'] ?? '').split(',');

/** What a new count of a location must name as `waitingIds`. */
export const waitingCountIds = (book: Book, invId: string, locatId: string): string =>
  book
    .bills(locationCountKind)
    .filter(({ state }) => state === BillState.pending)
    .filter(({ stockShopId, extra }) => stockShopId === invId && extra['wmsLocatId'] === locatId)
    .map(({ id }) => id)
    .join();

/**
 * The lines of a count that is being approved, with the differences that the approved counts of the same goods leave.
 * Of several counts that waited together, the last one decides.
 */
export function countedDifferences(book: Book, count: Bill): BillLine[] {
  const approved = book.validBills(locationCountKind);
  const later = approved.filter((other) => idsBefore(other).includes(count.id));
  const earlier = approved.filter(({ id }) => idsBefore(count).includes(id)).flatMap(({ lines }) => lines);
  return count.lines.map((line) => {
    const isSku = (other: BillLine) => skuKey(other) === skuKey(line);
    const isReplaced = later.some(({ lines }) => lines.some(isSku));
    return withNum(line, isReplaced ? '0' : minus(line.num, sumRows(earlier, 'num', isSku)));
  });
}
