/*
 * Answers three requests about how stock came to its present level: the changes of one style, the
 * SKUs that one bill moved, and the changes by SKU with filters. The first and the last pass the
 * book's movements to `changesOf`, which merges them per bill and stock and keeps a running total.
 * Restricting the movements to the wanted stocks must come before that step, and filtering or
 * paging the changes after it. Otherwise the stock shown after each change would be wrong.
 */
import { type SkuFlowRow, type StockFlowRow, stockOps } from '@client/contract/stock';
import { type Bill, idsOf, skuKey } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { billNames, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import type { StockMovement } from '../../book/entries';
import { findSku } from '../../book/findSku';
import { stockPlaceName } from '../../book/stockPlaces';
import { firstPictureUrl } from '../../core/addresses';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { negated, sumOf } from '../../core/numbers';
import { seesProviders } from '../../core/rights';
import { matchingRows, pageOf, pagingOf, selectRows } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { units } from '../../seed/dictionaries';
import { skus, styles } from '../../seed/goods';
import { stockPlacesFor } from './stockPlacesFor';
import { stockStyles } from './stockStyles';

/**
 * One bill's effect on one stock. What counts as a stock depends on the key given to `changesOf`:
 * a style across several places, or a SKU in one shop.
 */
interface Change {
  bill: Bill;
  /** The first of the bill's movements that the change sums up. */
  first: StockMovement;
  /**
   * Signed: above zero when goods came in, below zero when they went out.
   */
  num: string;
  /** The stock after the change. */
  after: string;
}

/**
 * The change that each bill made to each stock, in reverse order of saving. `stockKey` identifies a stock. Not sorted
 * by time, because some of today's sample bills have a time in the future.
 */
function changesOf(
  book: Book,
  movements: readonly StockMovement[],
  stockKey: (movement: StockMovement) => string,
): Change[] {
  // The bill is part of the key, so several lines of a bill for the same stock become one change.
  const groups = sumGroups(movements, { by: (move) => `${move.billId}_${stockKey(move)}`, sum: ['num'] });
  // Holds the latest total of each stock while the changes are walked from the oldest to the
  // newest. Changes of 5 and then -2 give 5 and 3 as the stock after them, and the reversed result
  // lists the 3 first. The walk relies on the movements being in order of saving.
  const stocks = new Map<string, string>();
  const changes = [...groups.values()].map(({ rows: [first], num }) => {
    const key = stockKey(first);
    const after = sumOf([stocks.get(key), num]);
    stocks.set(key, after);
    return { bill: book.get(first.billId), first, num, after };
  });
  // Goods that only moved to another location did not change the stock.
  return changes.filter(({ num }) => num !== '0').reverse();
}

/**
 * The description is the first text found among the partner, the place that `invidref` names, and
 * the remark.
 */
function flowRow(call: Call, { bill, num, after }: Change): StockFlowRow {
  const { set } = call;
  const names = billNames(set, bill);
  // On bills whose amounts are purchase prices the partner is blanked for users who may not see
  // providers. The description then falls back to the place or the remark, so the name does not
  // slip through there.
  const partner = bill.kind.amounts === 'purprice' && !seesProviders(call) ? '' : names.partner;
  return {
    billId: bill.id,
    billNo: bill.billno,
    billType: Number(bill.kind.type),
    billTypeName: set.say(bill.kind.name),
    opName: names.operator,
    abstractMsg: partner || stockPlaceName(set, String(bill.extra['invidref'] ?? '')) || bill.remark,
    optime: bill.createdAt,
    num,
    afterChangeNum: after,
  };
}

/**
 * Adds the goods and the shop to the plain flow row. The id includes the first line, because one
 * bill can change several SKUs and the bill's id alone would repeat.
 */
function skuFlowRow(call: Call, change: Change): SkuFlowRow {
  const { set, origin } = call;
  const { bill, first } = change;
  const { style, color, size } = skuNames(set, first);
  return {
    ...flowRow(call, change),
    id: `${bill.id}_${first.lineId}`,
    matId: findSku(set, first)?.id ?? '',
    styleId: style.id,
    styleCode: style.code,
    styleName: style.name,
    styleUnitName: nameOf(set, units, style.unit),
    fileId: style.fileid,
    fileIdSigned: firstPictureUrl(origin, style.fileid),
    colorName: color,
    sizeName: size,
    invId: first.shopId,
    invName: stockPlaceName(set, first.shopId),
  };
}

/**
 * The stock comes from the movements, but the ins and outs from the changes, which the caller may
 * have filtered. Changes of 5 and -2 give 5 in and 2 out, the latter without its sign.
 */
const flowSums = (movements: readonly { num: string }[], changes: readonly { num: string }[]) => ({
  invNum: sumRows(movements, 'num'),
  inNum: sumRows(changes, 'num', ({ num }) => Number(num) > 0),
  outNum: negated(sumRows(changes, 'num', ({ num }) => Number(num) < 0)),
});

export const stockFlowAnswers = [
  answer(stockOps.flow, (params, call) => {
    const { set } = call;
    const { styleId, invId } = params.jsonParam ?? {};
    const places = stockPlacesFor(call, { shopIds: invId });
    const movements = bookOf(set).movements.filter(
      (move) => move.styleId === String(styleId) && places.includes(move.shopId),
    );
    // With the style as the only key, all the asked places form one stock. A bill that moves goods
    // from one of them to another adds up to zero and is not listed.
    const changes = changesOf(bookOf(set), movements, ({ styleId }) => styleId);
    const { data } = pageOf(
      changes.map((change) => flowRow(call, change)),
      pagingOf(params),
    );
    return { data: { ...data, sum: flowSums(movements, changes) } };
  }),

  answer(stockOps.flowOfBill, ({ jsonParam: { styleId, billId, invId } }, call) => {
    const { set } = call;
    const places = stockPlacesFor(call, { shopIds: invId });
    // Grouped by SKU alone, so the quantities of one SKU in several places are added up. A SKU
    // whose movements cancel out is still listed, with 0.
    const moved = sumGroups(bookOf(set).movements, {
      where: (move) =>
        move.billId === String(billId) && move.styleId === String(styleId) && places.includes(move.shopId),
      by: skuKey,
      sum: ['num'],
    });
    const rows = [...moved.values()].map(({ rows: [first], num }) => {
      const { color: colorName, size: sizeName } = skuNames(set, first);
      return { colorName, sizeName, num };
    });
    return { data: { rows } };
  }),

  answer(stockOps.flowBySku, (params, call) => {
    const { set } = call;
    const { jsonParam, ...paging } = params;
    // A value in `jsonParam` wins over one of the same name beside it. What is left after taking
    // out the names of stocks serves as filters for the finished changes.
    const { matid, invId, styleId, styleCodeName, ...filters } = { ...paging, ...jsonParam };
    const named = { propdresStyleid: styleId, stylecodename: styleCodeName };
    const asked = new Set(stockStyles(set, named).map(({ id }) => id));
    const places = new Set(stockPlacesFor(call, { shopIds: invId }));
    const sku = matid ? set.table(skus).get(String(matid)) : undefined;
    // The stock after a change needs all earlier ones, so only filters that name a stock apply to the movements.
    const movements = bookOf(set).movements.filter(
      (move) =>
        places.has(move.shopId) && asked.has(move.styleId) && (!sku || skuKey(move) === skuKey(idsOf(sku))),
    );
    // Here the shop belongs to the key, so each SKU has its own running total per shop, and a
    // transfer shows up as one change in each of the two shops.
    const changes = changesOf(bookOf(set), movements, (move) => `${move.shopId}_${skuKey(move)}`);
    // Every SKU has changes: only those on the page are described in full.
    const sortable = changes.map((change) => {
      // Only the fields needed for filtering and sorting are laid out. `change` travels along so
      // that the full row can be built from it after paging.
      const { bill, first, num } = change;
      const { code: styleCode } = set.table(styles).get(first.styleId);
      const { billno: billNo, operatorId, prodate, createdAt: optime } = bill;
      const billType = Number(bill.kind.type);
      return { change, num, billNo, billType, operatorId, prodate, optime, styleCode };
    });
    const found = matchingRows(sortable, filters, {
      search: { mainBillno: ['billNo'] },
      fields: { mainDeliver: 'operatorId' },
    });
    const { rows, count } = selectRows(found, pagingOf(params));
    return {
      data: {
        rows: rows.map(({ change }) => skuFlowRow(call, change)),
        count,
        sum: flowSums(movements, found),
      },
    };
  }),
];
