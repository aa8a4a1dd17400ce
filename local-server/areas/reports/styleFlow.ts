import { goodsOps } from '@client/contract/goods';
import type { StyleFlow, StyleFlowFilter, StyleFlowSums } from '@client/contract/goodsStatistics';
import { bookOf } from '../../book/bookOf';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { transferInKind } from '../../book/kinds/transferIn';
import { transferOutKind } from '../../book/kinds/transferOut';
import { type Dated, isInScope } from '../../book/ledger';
import { linesInTransit, linesToReceive, type OpenLine } from '../../book/openLines';
import { shopFilter } from '../../book/shopFilter';
import { stockDifferences } from '../../book/stockDifferences';
import { purchaseLines, salesLines } from '../../book/tradeLines';
import { firstPictureUrl } from '../../core/addresses';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { negated } from '../../core/numbers';
import { columnOf } from '../../core/rights';
import { listOf, matchingRows, pagingOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { units } from '../../seed/dictionaries';
import { styles } from '../../seed/goods';
import { partners } from '../../seed/partners';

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
  return (id) => groups.get(id)?.num ?? '0';
}

function figuresOf(
  call: Call,
  { prodate1, prodate2, invid, deliver }: Partial<StyleFlowFilter>,
): Record<keyof StyleFlowSums, (styleId: string) => string> {
  const book = bookOf(call.set);
  const isSeen = shopFilter(call);
  const shopid = String(invid ?? '');
  const isUntilEnd = isInScope({ shopid, prodate2 });
  const isInPeriod = isInScope({ shopid, prodate1, prodate2 });
  const held = (row: Dated) => isSeen(row.shopId) && isUntilEnd(row);
  const moved = (row: Dated) => isSeen(row.shopId) && isInPeriod(row);
  const traded = (row: Dated & { staffId: string }) =>
    moved(row) && (!deliver || row.staffId === String(deliver));
  const openPieces = (lines: OpenLine[]) =>
    piecesByStyle(lines.filter(held).map(({ styleId, open }) => ({ styleId, num: open })));

  const movements = book.movements.filter(held);
  const transfers = movements.filter(moved);
  const sentOut = piecesByStyle(transfers.filter(({ type }) => type === transferOutKind.type));
  return {
    onroadnum: openPieces(linesInTransit(book, prodate2)),
    invnum: piecesByStyle(movements),
    purnum: piecesByStyle(purchaseLines(book).filter(traded)),
    salesnum: piecesByStyle(salesLines(book).filter(traded)),
    callinnum: piecesByStyle(transfers.filter(({ type }) => type === transferInKind.type)),
    calloutnum: (id) => negated(sentOut(id)),
    breakevennum: piecesByStyle(stockDifferences(book).filter(moved)),
    ordernum: piecesByStyle(book.lines(saleOrderKind).filter(traded)),
    purednum: openPieces(linesToReceive(book, prodate2)),
  };
}

export const styleFlowAnswer = answer(goodsOps.purchaseSaleStock, (params, call) => {
  const { set, origin } = call;
  const pieces = figuresOf(call, { ...params, ...params.jsonparam });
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
    hidden: columnOf(call, 'styleproviderid') === '1' ? [] : ['dwname'],
    order: (a, b) => Number(b.id) - Number(a.id),
  });
});
