/*
 * Builds a table with one row per style that sets stock, purchases, sales, transfers and open
 * orders side by side. figuresOf turns the filters of the request into one lookup per figure, with
 * the pieces already added up by style, and the answer then calls each lookup with the id of each
 * listed style. Shop, period and staff member shape the figures but not the choice of styles, so a
 * style without any trade still has its row.
 */
import { goodsOps } from '@client/contract/goods';
import type { StyleFlow, StyleFlowFilter, StyleFlowSums } from '@client/contract/goodsStatistics';
import { bookOf } from '../../book/bookOf';
import { isStockDifference } from '../../book/isStockDifference';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { transferInKind } from '../../book/kinds/transferIn';
import { transferOutKind } from '../../book/kinds/transferOut';
import { type Dated, isInScope } from '../../book/ledger';
import { linesInTransit, linesToReceive, type OpenLine } from '../../book/openLines';
import { shopFilter, stockShopFilter } from '../../book/shopFilter';
import { purchaseLines, salesLines } from '../../book/tradeLines';
import { firstPictureUrl } from '../../core/addresses';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { negated } from '../../core/numbers';
import { seesProviders } from '../../core/rights';
import { listOf, matchingRows, pagingOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { units } from '../../seed/dictionaries';
import { styles } from '../../seed/goods';
import { partners } from '../../seed/partners';

/**
 * These keys fill the rows and also name the columns to add up. A new figure needs an entry here
 * as well as in figuresOf, since the cast where the rows are built would hide a gap.
 */
const FIGURES = [
  'onroadnum',
  'invnum',
  'purnum',
  'salesnum',
  'callinnum',
  'calloutnum',
  'breakevennum',
  'ordernum',
  'purednum',
] as const satisfies (keyof StyleFlowSums)[];

/** Looks up the pieces of a style. */
function piecesByStyle(rows: { styleId: string; num: string }[]): (id: string) => string {
  const groups = sumGroups(rows, { by: ({ styleId }) => styleId, sum: ['num'] });
  // A style without rows has no group, hence the '0'.
  return (id) => groups.get(id)?.num ?? '0';
}

function figuresOf(
  call: Call,
  { prodate1, prodate2, invid, deliver }: Partial<StyleFlowFilter>,
): Record<keyof StyleFlowSums, (styleId: string) => string> {
  const book = bookOf(call.set);
  // An invid of 0 or an empty one gives no ids, which asks for all shops; '1,2' gives ['1', '2'].
  const shopIds =
    Number(invid) === 0
      ? []
      : String(invid ?? '')
          .split(',')
          .filter(Boolean);
  const isShop = shopFilter(call, shopIds);
  const holdsStock = stockShopFilter(call, shopIds);
  const isInPeriod = isInScope({ prodate1, prodate2 });
  const traded = (line: Dated & { staffId: string }) =>
    isShop(line.shopId) && isInPeriod(line) && (!deliver || line.staffId === String(deliver));
  // What is outstanding on a line is in open, so it is renamed to the num that piecesByStyle adds
  // up.
  const openPieces = (lines: OpenLine[]) =>
    piecesByStyle(
      lines.filter(({ shopId }) => isShop(shopId)).map(({ styleId, open }) => ({ styleId, num: open })),
    );

  // Stock is a running total: movements count from the very first up to prodate2, and prodate1
  // plays no part. Pieces that came in before the period are therefore in invnum, but not in the
  // transfers below.
  const held = book.movements.filter(
    ({ shopId, prodate }) => holdsStock(shopId) && (!prodate2 || prodate <= prodate2),
  );
  // Transfers and stock differences start from held, so they follow the shops that hold stock and
  // not the filter for trade.
  const moved = held.filter(isInPeriod);
  const sentOut = piecesByStyle(moved.filter(({ type }) => type === transferOutKind.type));
  return {
    onroadnum: openPieces(linesInTransit(book, prodate2)),
    invnum: piecesByStyle(held),
    purnum: piecesByStyle(purchaseLines(book).filter(traded)),
    salesnum: piecesByStyle(salesLines(book).filter(traded)),
    callinnum: piecesByStyle(moved.filter(({ type }) => type === transferInKind.type)),
    // Goods that leave a shop are negative movements, so a sum of '-6' is shown as 6 pieces sent
    // out.
    calloutnum: (id) => negated(sentOut(id)),
    breakevennum: piecesByStyle(moved.filter(isStockDifference)),
    ordernum: piecesByStyle(book.lines(saleOrderKind).filter(traded)),
    purednum: openPieces(linesToReceive(book, prodate2)),
  };
}

export const styleFlowAnswer = answer(goodsOps.purchaseSaleStock, (params, call) => {
  const { set, origin } = call;
  // Filters may stand at the top level or in jsonparam; the nested ones win where both are given.
  const pieces = figuresOf(call, { ...params, ...params.jsonparam });
  // The ignored fields steer the figures and are no properties of a style to match.
  const asked = matchingRows(set.table(styles).all(), params, {
    search: { stylecodename: ['code', 'name'] },
    ignores: ['prodate1', 'prodate2', 'invid', 'deliver'],
  });
  const rows = asked.map(
    (style): StyleFlow => ({
      id: style.id,
      CODE: style.code,
      NAME: style.name,
      dwname: nameOf(set, partners, style.dwid),
      stylefileid: style.fileid,
      stylefileidSigned: firstPictureUrl(origin, style.fileid),
      styleUnitName: nameOf(set, units, style.unit),
      marketdate: style.marketdate ?? '',
      ...(Object.fromEntries(FIGURES.map((figure) => [figure, pieces[figure](style.id)])) as StyleFlowSums),
    }),
  );
  return listOf(rows, pagingOf(params), {
    sums: FIGURES,
    hidden: seesProviders(call) ? [] : ['dwname'],
    // Ids are compared as numbers, because as text '9' would come before '10' in descending order.
    order: (a, b) => Number(b.id) - Number(a.id),
  });
});
