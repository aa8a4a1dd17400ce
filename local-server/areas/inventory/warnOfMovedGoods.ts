import type { StockTakeBody } from '@client/contract/inventory';
import { type Bill, type LineInput, skuKey } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { bookOf } from '../../book/bookOf';
import { changesSince } from '../../book/changesSince';
import { describeStockChanges } from '../../book/describeStockChanges';
import { placesOfCounts } from '../../book/handleCounts';
import { countHandlingKind } from '../../book/kinds/countHandling';
import { locationCountKind } from '../../book/kinds/locationCount';
import { stockAdjustmentKind } from '../../book/kinds/stockAdjustment';
import { skuStock } from '../../book/stock';
import { getStockPlace } from '../../book/stockPlaces';
import { stockShopOf } from '../../book/stockShopOf';
import type { Call } from '../../core/answer';
import { minus } from '../../core/numbers';
import { refuseUnlessSkipped } from '../../core/refuseUnlessSkipped';
import { sumGroups } from '../../core/sums';
import { timeText } from '../../core/times';

/** Bills that correct the books. No goods move. */
const corrections = [countHandlingKind, locationCountKind, stockAdjustmentKind];

/** By how many pieces the stock of a shop has changed since the journal had `length` entries, by SKU. */
function stockChanges(book: Book, shopId: string, length: number) {
  const changes = changesSince(book, length, { rowsOf: ({ movements }) => movements, except: corrections });
  return sumGroups(changes, { where: { shopId }, by: skuKey, sum: ['num'] });
}

/**
 * Asks whether the counted quantities are still right if goods have come or gone since the form was opened. Of an edited
 * count only the changed quantities matter, because the others keep their time. They count as entered now, but may correct
 * a typing error, so the user is also asked about what has moved since the former quantity was entered.
 */
export function warnOfMovedGoods(
  { set }: Pick<Call, 'set'>,
  { invid, openSeconds, skipMsgIds }: StockTakeBody,
  lines: readonly LineInput[],
  stored: Bill | undefined,
) {
  if (openSeconds === undefined) return;
  const book = bookOf(set);
  const shopId = stockShopOf(set, getStockPlace(set, String(invid)).id);
  const opened = timeText(Date.now() - Number(openSeconds) * 1000);
  const openedAt = book.journal.findLastIndex(({ time }) => time <= opened) + 1;
  const storedNums = sumGroups(stored?.lines ?? [], { by: skuKey, sum: ['num'] });
  const startOf = (key: string) =>
    stored && storedNums.has(key) ? Math.min(openedAt, placesOfCounts(book)(stored.id, key)) : openedAt;
  const counted = sumGroups(lines, { by: skuKey, sum: ['num'] });
  const entered = [...counted].filter(([key, { num }]) => num !== storedNums.get(key)?.num);
  const starts = new Set(entered.map(([key]) => startOf(key)));
  const changes = new Map([...starts].map((start) => [start, stockChanges(book, shopId, start)]));
  const moved = entered.flatMap(([key, { rows }]) => {
    const change = changes.get(startOf(key))?.get(key)?.num ?? '0';
    if (change === '0') return [];
    const [sku] = rows;
    const after = skuStock(book, shopId, sku);
    return { sku, before: minus(after, change), after };
  });
  if (!moved.length) return;
  const described = describeStockChanges(set, moved);
  refuseUnlessSkipped(skipMsgIds, 'counted_goods_moved', [
    `以下商品的库存在盘点期间有变动，盘点数量仍然正确吗？\n${described}`,
    `The stock of these goods has changed during the count. Are the counted quantities still right?\n${described}`,
  ]);
}
