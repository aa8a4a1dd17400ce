/*
 * Lists the stock differences that bills have caused. The movements that count as differences at
 * the stock places in question are added up by bill line, and each line gets its bill, goods, cost
 * and counted numbers. The answer then filters, sums and sorts these rows, and hides their value
 * from callers who may not see purchase prices.
 */
import { type CountDifference, stockOps } from '@client/contract/stock';
import { skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isStockDifference } from '../../book/isStockDifference';
import { correctionOf } from '../../book/stockCorrections';
import { stockCosts, worthOf } from '../../book/stockCosts';
import { stockPlaceName } from '../../book/stockPlaces';
import { firstPictureUrl } from '../../core/addresses';
import { answer, type Call } from '../../core/answer';
import { hiddenFields } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { stockPlacesFor } from './stockPlacesFor';

/** One row per line of the bills that corrected the stock. */
function differenceRows(call: Call, shopIds: unknown) {
  const { set, origin } = call;
  const book = bookOf(set);
  const places = new Set(stockPlacesFor(call, { shopIds }));
  const differences = sumGroups(book.movements, {
    where: (move) => isStockDifference(move) && places.has(move.shopId),
    // If a line has several movements, their net number counts: -3 and 1 give one row of -2.
    by: ({ lineId }) => lineId,
    sum: ['num'],
  });
  const { ofLines } = book.cached(stockCosts);
  return [...differences].map(
    ([
      id,
      {
        rows: [first],
        num,
      },
    ]) => {
      // The movements of a group share their line, so the first one can supply the bill and the
      // goods.
      const bill = book.get(first.billId);
      const { style, color, size } = skuNames(set, first);
      // The costs are read by the position of the line, so the index must come from the bill's
      // full list of lines.
      const index = bill.lines.findIndex((each) => each.id === id);
      const line = bill.lines[index]!;
      // A line without a stored count from before has no correction to read, and both counts stay
      // empty.
      const { before = '', after = '' } = 'before' in line.extra ? correctionOf(line) : {};
      return {
        id,
        mainBillno: bill.billno,
        prodate: bill.prodate,
        optime: bill.createdAt,
        mainInventoryName: stockPlaceName(set, first.shopId),
        propdresStyleid: style.id,
        propdresStyleCode: style.code,
        propdresStyleName: style.name,
        propdresColorid: color,
        propdresSizeid: size,
        fileid: style.fileid,
        fileidSigned: firstPictureUrl(origin, style.fileid),
        num,
        total: worthOf(num, ofLines(bill)[index]),
        checkprenum: before,
        recvnum: after,
      } satisfies CountDifference & { prodate: string; propdresStyleid: string };
    },
  );
}

/**
 * A value inside jsonparam wins over one of the same name beside it.
 */
export const countDifferenceAnswer = answer(stockOps.differences, (params, call) =>
  listOf(differenceRows(call, { ...params, ...params.jsonparam }.mainInvid), params, {
    ignores: ['mainInvid'],
    filters: {
      // Type 1 keeps the gains and another type the losses. A difference of 0 is in neither.
      proAndLoss: ({ num }, type) => (type === '1' ? Number(num) > 0 : Number(num) < 0),
      numZero: ({ num }) => Number(num) === 0,
    },
    sums: ['num', 'total'],
    hidden: hiddenFields(call, { total: 'purprice' }),
    // The latest come first. At equal times the higher line id does, compared as a number so that
    // 10 precedes 9.
    order: (a, b) => b.optime.localeCompare(a.optime) || Number(b.id) - Number(a.id),
  }),
);
