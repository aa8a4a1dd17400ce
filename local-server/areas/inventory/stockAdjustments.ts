/*
 * Changes the stock of one style in a shop by differences that the user enters, and lists the
 * adjustments made. Each difference is applied to the stock in the book at the time of saving, so
 * sales made meanwhile don't matter. Corrections do: if another adjustment or a processed count
 * has touched the same goods since the user loaded the stock, saving is refused with a description
 * of what changed. What remains is posted as one bill whose lines hold the stock before and after.
 */
import { CHANGED_MEANWHILE } from '@client/contract/bills';
import { type StockAdjustmentBody, stockAdjustmentOps } from '@client/contract/inventory';
import { type SkuIds, skuKey } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { billNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isContentChange } from '../../book/changeCounts';
import { isListedFor } from '../../book/dataRights';
import { describeStockChanges } from '../../book/describeStockChanges';
import { readFigure } from '../../book/forms/readLines';
import { saveResult } from '../../book/forms/saveBill';
import { authorOf } from '../../book/journal';
import { countHandlingKind } from '../../book/kinds/countHandling';
import { stockAdjustmentKind } from '../../book/kinds/stockAdjustment';
import { lineRow, lineSelection } from '../../book/lineRows';
import { skuStock } from '../../book/stock';
import { correctionLine, correctionOf } from '../../book/stockCorrections';
import { getStockPlace } from '../../book/stockPlaces';
import { stockShopOf } from '../../book/stockShopOf';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { sumOf } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { styles } from '../../seed/goods';

/** The goods that an adjustment or a processed count has corrected in a shop since the journal had `length` entries. */
function correctedSince(book: Book, stockShopId: string, length: number): ReadonlySet<string> {
  // The journal's length serves as a version of the stock: the entries from that position on are
  // what the user hasn't seen.
  const changed = book.journal.slice(length).filter(isContentChange);
  // Lines of '0' corrected nothing and don't count. Bills are matched by the shop whose stock they
  // change, which is the id that `adjustStock` passes in.
  return new Set(
    changed
      .filter(({ bill: { kind } }) => kind === stockAdjustmentKind || kind === countHandlingKind)
      .filter(({ bill }) => bill.stockShopId === stockShopId)
      .flatMap(({ bill }) => bill.lines)
      .filter(({ num }) => num !== '0')
      .map(skuKey),
  );
}

interface StockChange {
  sku: SkuIds;
  stock: string;
  /** What the user has seen. */
  seen: string;
  /**
   * Signed pieces to add to the stock, as text. Entries of '0' are dropped before anything is
   * checked or posted.
   */
  difference: string;
}

/**
 * Does nothing for an empty list, so the caller can pass whatever its filter leaves.
 */
function refuseCorrected(set: AccountSet, changes: readonly StockChange[]) {
  if (!changes.length) return;
  const described = describeStockChanges(
    set,
    changes.map(({ sku, seen, stock }) => ({ sku, before: seen, after: stock })),
  );
  throw new Refusal(
    [
      `以下商品的库存已被调整或盘点，请核对后再保存：\n${described}`,
      `The stock of these goods has been adjusted or counted meanwhile. Check them, and save again:\n${described}`,
    ],
    -1,
    { msgId: CHANGED_MEANWHILE },
  );
}

function adjustStock(call: Call, body: StockAdjustmentBody) {
  const { hashkey, styleid, invid, details, stockVersion } = body;
  requireRight(call);
  const { set } = call;
  const book = bookOf(set);
  // Comes before any other work, so a repeated request is answered as such and not with a
  // complaint about the stock that its first run changed. The key is stored when the bill is
  // posted.
  book.refuseRepeat(hashkey);
  const style = set.table(styles).get(String(styleid));
  if (style.comboFlag === '1') {
    throw new Refusal(['组合款不能调整库存', 'The stock of a combination style cannot be adjusted.']);
  }
  const shopId = getStockPlace(set, String(invid)).id;
  // The stock may be kept under another shop id than the one chosen. Stock and corrections are
  // looked up by this id, while the bill is posted for `shopId`.
  const stockShopId = stockShopOf(set, shopId);
  const changes = details
    .map(({ colorid, sizeid, num, invnum }): StockChange => {
      const sku = { styleId: style.id, colorId: String(colorid), sizeId: String(sizeid) };
      const stock = skuStock(book, stockShopId, sku);
      return { sku, stock, seen: readFigure(invnum, stock), difference: readFigure(num) };
    })
    .filter(({ difference }) => difference !== '0');
  // Without a version from the client, the current length leaves no entries to look at, and
  // nothing is refused.
  const corrected = correctedSince(book, stockShopId, Number(stockVersion ?? book.journal.length));
  refuseCorrected(
    set,
    changes.filter(({ sku }) => corrected.has(skuKey(sku))),
  );
  // With 4 pieces in stock and a difference of 2, the line goes from 4 to 6. The start is the
  // present stock, not the one the user saw.
  const lines = changes.map(({ sku, stock, difference }) =>
    correctionLine(set, sku, { before: stock, after: sumOf([stock, difference]) }),
  );
  // Reached when every difference was '0', so no empty bill is posted.
  if (!lines.length) throw new Refusal(['库存没有变化', 'The stock has not changed.']);
  return saveResult(book.post(stockAdjustmentKind, { shopId, lines }, { ...authorOf(call), hashkey }));
}

export const stockAdjustmentAnswers = [
  answer(stockAdjustmentOps.save, ({ jsonparam }, call) => adjustStock(call, jsonparam)),
  answer(stockAdjustmentOps.list, (params, call) =>
    listOf(
      bookOf(call.set)
        .lines(stockAdjustmentKind)
        .filter(isListedFor(call, stockAdjustmentKind))
        .map((line) => {
          // Reads back from the line the stock before and after that were given when it was saved,
          // so later movements don't alter the list.
          const { before, after } = correctionOf(line);
          const opname = billNames(call.set, line.bill).operator;
          return { ...lineRow(call.set, line), opname, beforenum: before, afternum: after };
        }),
      params,
      lineSelection(call, stockAdjustmentKind),
    ),
  ),
];
