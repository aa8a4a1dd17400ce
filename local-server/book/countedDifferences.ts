import { BillState } from '@client/contract/bills';
import { minus } from '../core/numbers';
import { sumRows } from '../core/sums';
import { type Bill, type BillLine, type SkuIds, skuKey } from './Bill';
import type { Book } from './Book';
import { locationCountKind } from './kinds/locationCount';
import { stockAdjustmentKind } from './kinds/stockAdjustment';
import { withNum } from './lines';

const countsOf = (book: Book, shopId: string, locationId: string): Bill[] =>
  book
    .bills(locationCountKind)
    .filter(({ stockShopId, extra }) => stockShopId === shopId && extra['wmsLocatId'] === locationId);

const linesOf = (counts: readonly Bill[]): BillLine[] =>
  counts.filter(({ state }) => state === BillState.valid).flatMap(({ lines }) => lines);

/** Looks up by how much the approved counts of a location have changed the stock of a SKU there. */
export function correctedNums(book: Book, shopId: string, locationId: string): (sku: SkuIds) => string {
  const corrections = linesOf(countsOf(book, shopId, locationId));
  return (sku) => sumRows(corrections, 'num', (line) => skuKey(line) === skuKey(sku));
}

/**
 * The lines of a count that is being approved. A difference that another count has posted since the goods were counted
 * is not posted again, and goods that a later count or an adjustment has corrected already stay as they are.
 */
export function countedDifferences(book: Book, count: Bill): BillLine[] {
  const locationId = String(count.extra['wmsLocatId']);
  const counts = countsOf(book, count.stockShopId, locationId);
  const adjustments = book
    .validBills(stockAdjustmentKind)
    .filter(({ stockShopId }) => stockShopId === count.stockShopId);
  const later = [
    ...counts.slice(counts.indexOf(count) + 1),
    ...adjustments.filter(({ id }) => Number(id) > Number(count.id)),
  ];
  const correctedLater = new Set(linesOf(later).map(skuKey));
  const correctedNum = correctedNums(book, count.stockShopId, locationId);
  return count.lines.map((line) => {
    const posted = minus(correctedNum(line), String(line.extra['corrected']));
    return withNum(line, correctedLater.has(skuKey(line)) ? '0' : minus(line.num, posted));
  });
}
