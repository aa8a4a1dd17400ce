import { BillState, CHANGED_MEANWHILE } from '@client/contract/bills';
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

/** Finds where in the journal a bill's quantity of a SKU took effect. */
type PlaceOf = (billId: string, sku: string) => number;

/**
 * A quantity that an edit of a count has changed was counted then, and the others when they were first saved. A handling
 * takes effect with the last of its counts that have the SKU, or of all if none has.
 */
function effectivePlaces(book: Book): PlaceOf {
  const saved = new Map<string, number>();
  const counted = new Map<string, Map<string, { num?: string; at: number }>>();
  for (const [place, { bill }] of book.journal.entries()) {
    if (bill.state !== BillState.valid) continue;
    if (!saved.has(bill.id)) saved.set(bill.id, place);
    if (bill.kind !== stockTakeKind) continue;
    const before = counted.get(bill.id);
    const nums = sumGroups(bill.lines, { by: skuKey, sum: ['num'] });
    const entries = [...new Set([...(before?.keys() ?? []), ...nums.keys()])].map((sku) => {
      const former = before?.get(sku);
      const num = nums.get(sku)?.num;
      return [sku, former && former.num === num ? former : { num, at: place }] as const;
    });
    counted.set(bill.id, new Map(entries));
  }
  const handled = new Map(book.validBills(countHandlingKind).map((bill) => [bill.id, handledCountIds(bill)]));
  const placeOfCount: PlaceOf = (billId, sku) => counted.get(billId)?.get(sku)?.at ?? saved.get(billId)!;
  return (billId, sku) => {
    const countIds = handled.get(billId);
    if (!countIds?.length) return placeOfCount(billId, sku);
    const having = countIds.filter((id) => counted.get(id)?.get(sku)?.num !== undefined);
    return Math.max(...(having.length ? having : countIds).map((id) => placeOfCount(id, sku)));
  };
}

/** Where in the journal the quantity that a count has of a SKU was entered. */
export const placesOfCounts = (book: Book): PlaceOf => book.cached(effectivePlaces);

function refuseUnlessOpen(book: Book, counts: readonly Bill[]) {
  const [first] = counts;
  if (!first) throw new Refusal(['请选择盘点单', 'Choose the stock counts to update the stock from.']);
  const handled = counts.find(({ id }) => book.cached(handlingsByCount).has(id));
  if (handled) {
    throw new Refusal(
      [
        `盘点单${handled.billno}已更新过库存`,
        `The stock has already been updated from count ${handled.billno}.`,
      ],
      -1,
      { msgId: CHANGED_MEANWHILE },
    );
  }
  if (counts.some(({ shopId, prodate }) => shopId !== first.shopId || prodate !== first.prodate)) {
    throw new Refusal([
      '只能同时更新同一门店同一天的盘点单',
      'Update the stock from the counts of one shop and day at a time.',
    ]);
  }
  return first;
}

/** A counted quantity, and where in the journal it was complete. */
interface Counted {
  sku: SkuIds;
  num: string;
  at: number;
}

/**
 * The handling that brings the stock to some counts of one shop and day. Counts of the same goods add up, and are
 * compared with the stock when the last of them was entered. Goods that a later count or an adjustment has corrected since
 * are left out. With `clearsUncounted`, goods that no count of the day has go to 0.
 */
export function handlingOf(
  book: Book,
  set: AccountSet,
  counts: readonly Bill[],
  clearsUncounted = false,
): BillInput & { shopId: string } {
  const { shopId, stockShopId, prodate } = refuseUnlessOpen(book, counts);
  const placeOf = placesOfCounts(book);
  const placeIn = (entry: SkuIds & { billId: string }) => placeOf(entry.billId, skuKey(entry));
  const isHere = ({ bill }: { bill: Bill }) => bill.stockShopId === stockShopId;

  const countLines = book.lines(stockTakeKind).filter(isHere);
  const groups = sumGroups(countLines, {
    where: ({ bill }) => counts.includes(bill),
    by: skuKey,
    sum: ['num'],
  });
  const counted = [...groups.values()].map(
    ({ num, rows }): Counted => ({ sku: rows[0], num, at: Math.max(...rows.map(placeIn)) }),
  );

  const movements = sumGroups(book.movements, { where: { shopId: stockShopId }, by: skuKey, sum: [] });
  const stockBefore = ({ sku, at }: Counted) =>
    sumRows(movements.get(skuKey(sku))?.rows ?? [], 'num', (movement) => placeIn(movement) < at);
  if (clearsUncounted) {
    const isCounted = new Set(countLines.filter((line) => line.prodate === prodate).map(skuKey));
    const others = [...movements].map(([key, { rows }]): Counted => {
      const at = Math.max(...counts.map(({ id }) => placeOf(id, key)));
      return { sku: rows[0], num: '0', at };
    });
    counted.push(...others.filter((one) => !isCounted.has(skuKey(one.sku)) && stockBefore(one) !== '0'));
  }

  const corrected = sumGroups(book.lines(countHandlingKind, stockAdjustmentKind), {
    where: isHere,
    by: skuKey,
    sum: [],
  });
  const correctionsOf = ({ sku }: Counted) => corrected.get(skuKey(sku))?.rows ?? [];
  const current = counted.filter((one) => correctionsOf(one).every((line) => placeIn(line) < one.at));
  const earlierIds = new Set(current.flatMap(correctionsOf).map(({ billId }) => billId));
  return {
    shopId,
    stockShopId,
    prodate,
    lines: current.map((one) => correctionLine(set, one.sku, { before: stockBefore(one), after: one.num })),
    extra: { countIds: counts.map(({ id }) => id).join(), earlierIds: [...earlierIds].join() },
  };
}
