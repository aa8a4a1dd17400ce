import { BillState } from '@client/contract/bills';
import type { AccountSet } from '../core/AccountSet';
import { Refusal } from '../core/Refusal';
import { sumGroups, sumRows } from '../core/sums';
import { type Bill, type BillInput, type SkuIds, skuKey } from './Bill';
import type { Book } from './Book';
import { countHandlingKind, handledCountIds } from './kinds/countHandling';
import { stockAdjustmentKind } from './kinds/stockAdjustment';
import { stockTakeKind } from './kinds/stockTake';
import { correctionLine } from './stockCorrections';

/** The handling of each handled stock count, by the count's id. */
export const handlingsByCount = (book: Book): ReadonlyMap<string, Bill> =>
  new Map(
    book
      .validBills(countHandlingKind)
      .flatMap((handling) => handledCountIds(handling).map((countId) => [countId, handling])),
  );

/** The order in which the bills took effect, by id. A handling takes effect with the last of its counts. */
function effectiveOrder(book: Book): ReadonlyMap<string, number> {
  const order = new Map<string, number>();
  book.journal.forEach(({ bill }, place) => {
    if (bill.state === BillState.valid && !order.has(bill.id)) order.set(bill.id, place);
  });
  for (const handling of book.validBills(countHandlingKind)) {
    const places = handledCountIds(handling).map((countId) => order.get(countId)!);
    if (places.length) order.set(handling.id, Math.max(...places));
  }
  return order;
}

function refuseUnlessOpen(book: Book, counts: readonly Bill[]) {
  const [first] = counts;
  if (!first) throw new Refusal(['请选择盘点单', 'Choose the stock counts to process.']);
  const handled = counts.find(({ id }) => book.cached(handlingsByCount).has(id));
  if (handled) {
    throw new Refusal([
      `盘点单${handled.billno}已处理`,
      `Stock count ${handled.billno} has already been processed.`,
    ]);
  }
  if (counts.some(({ shopId, prodate }) => shopId !== first.shopId || prodate !== first.prodate)) {
    throw new Refusal([
      '只能同时处理同一门店同一天的盘点单',
      'Process the counts of one shop and day together.',
    ]);
  }
  return first;
}

/** A counted quantity, and the count at which it was complete. */
interface Counted {
  sku: SkuIds;
  num: string;
  at: number;
}

/**
 * The handling that brings the stock to some counts of one shop and day. Counts of the same goods add up, and are
 * compared with the stock when the last of them was saved. Goods that a later count or an adjustment has corrected since
 * are left out. With `clearsUncounted`, goods that no count of the day has go to 0.
 */
export function handlingOf(
  book: Book,
  set: AccountSet,
  counts: readonly Bill[],
  clearsUncounted = false,
): BillInput & { shopId: string } {
  const { shopId, stockShopId, prodate } = refuseUnlessOpen(book, counts);
  const order = book.cached(effectiveOrder);
  const orderOf = ({ billId }: { billId: string }) => order.get(billId)!;
  const isHere = ({ bill }: { bill: Bill }) => bill.stockShopId === stockShopId;

  const countLines = book.lines(stockTakeKind).filter(isHere);
  const groups = sumGroups(countLines, {
    where: ({ bill }) => counts.includes(bill),
    by: skuKey,
    sum: ['num'],
  });
  const counted = [...groups.values()].map(
    ({ num, rows }): Counted => ({ sku: rows[0], num, at: Math.max(...rows.map(orderOf)) }),
  );

  const movements = sumGroups(book.movements, { where: { shopId: stockShopId }, by: skuKey, sum: [] });
  const stockBefore = ({ sku, at }: Counted) =>
    sumRows(movements.get(skuKey(sku))?.rows ?? [], 'num', (movement) => orderOf(movement) < at);
  if (clearsUncounted) {
    const at = Math.max(...counts.map(({ id }) => order.get(id)!));
    const isCounted = new Set(countLines.filter((line) => line.prodate === prodate).map(skuKey));
    const others = [...movements.values()].map(({ rows: [sku] }): Counted => ({ sku, num: '0', at }));
    counted.push(...others.filter((one) => !isCounted.has(skuKey(one.sku)) && stockBefore(one) !== '0'));
  }

  const corrected = sumGroups(book.lines(countHandlingKind, stockAdjustmentKind), {
    where: isHere,
    by: skuKey,
    sum: [],
  });
  const correctionsOf = ({ sku }: Counted) => corrected.get(skuKey(sku))?.rows ?? [];
  const current = counted.filter((one) => correctionsOf(one).every((line) => orderOf(line) < one.at));
  const earlierIds = new Set(current.flatMap(correctionsOf).map(({ billId }) => billId));
  return {
    shopId,
    stockShopId,
    prodate,
    lines: current.map((one) => correctionLine(set, one.sku, { before: stockBefore(one), after: one.num })),
    extra: { countIds: counts.map(({ id }) => id).join(), earlierIds: [...earlierIds].join() },
  };
}
