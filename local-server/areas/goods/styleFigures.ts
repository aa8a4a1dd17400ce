import { type BuyerRow, goodsStatisticOps, type StyleFigureFilter } from '@client/contract/goodsStatistics';
import dayjs from 'dayjs';
import { type BillKind, skuKey } from '../../book/Bill';
import { billNames, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { purchaseKind } from '../../book/kinds/purchase';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { trackedLines } from '../../book/progress';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { amount, minus, sumOf, times } from '../../core/numbers';
import { listOf, matchingRows, pagingOf } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';

type Params = Partial<StyleFigureFilter> & { jsonparam?: Partial<StyleFigureFilter> };

const linesOf = (set: AccountSet, params: Params, ...kinds: BillKind[]) =>
  matchingRows(bookOf(set).lines(...kinds), params, {
    fields: { styleid: 'styleId', shopid: 'shopId', dwid: 'partnerId', colorid: 'colorId', sizeid: 'sizeId' },
  });

type Line = ReturnType<typeof linesOf>[number];

/** Per SKU, the lines of the bills and the sums of the orders. */
function bySku(set: AccountSet, params: Params, billKind: BillKind, orderKind: BillKind) {
  const groups = sumGroups(linesOf(set, params, billKind, orderKind), { by: skuKey, sum: [] });
  return [...groups.values()].map(({ rows }) => {
    const { colorId, sizeId } = rows[0];
    const { color: colorName, size: sizeName } = skuNames(set, rows[0]);
    const ordered = rows.filter(({ bill }) => bill.kind === orderKind);
    const orders = { orderNum: sumRows(ordered, 'num'), orderSum: sumRows(ordered, 'total') };
    return {
      row: { colorId, sizeId, colorName, sizeName, ...orders },
      lines: rows.filter(({ bill }) => bill.kind === billKind),
    };
  });
}

const lastDate = (lines: Line[]) =>
  lines
    .map(({ prodate }) => prodate)
    .sort()
    .at(-1) ?? '';

function buyerRows(set: AccountSet, params: Params): BuyerRow[] {
  const tracked = trackedLines(bookOf(set));
  const groups = sumGroups(linesOf(set, params, saleKind), {
    where: ({ partnerId }) => Number(partnerId) > 0,
    by: ({ partnerId }) => partnerId,
    sum: ['num', 'total'],
  });
  return [...groups].map(([dwid, { rows, num, total }]) => {
    const bought = rows.filter((line) => Number(line.num) > 0);
    const returned = rows.filter((line) => Number(line.num) < 0);
    return {
      dwid,
      dwxxname: billNames(set, rows[0].bill).partner,
      salenum: num,
      saleSum: total,
      ordernum: sumOf(rows.map(({ id, bill }) => sumRows(tracked(bill), 'open', { id }))),
      buytimes: String(new Set(bought.map(({ bill }) => bill.id)).size),
      main_optime: lastDate(bought),
      backnum: minus('0', sumRows(returned, 'num')),
      backSum: minus('0', sumRows(returned, 'total')),
      back_optime: lastDate(returned),
    };
  });
}

export const styleBuyers = (set: AccountSet, params: Params) =>
  listOf(buyerRows(set, params), pagingOf(params), {
    order: (a, b) => Number(b.salenum) - Number(a.salenum),
  });

export const styleFigureAnswers = [
  answer(goodsStatisticOps.summary, (params, { set }) => {
    const rows = bySku(set, params, saleKind, saleOrderKind).map(({ row, lines }) => {
      const saleSum = sumRows(lines, 'total');
      const cost = sumOf(lines.map((line) => amount(times(line.num, line.cost))));
      return { ...row, saleNum: sumRows(lines, 'num'), saleSum, cost, profit: minus(saleSum, cost) };
    });
    return listOf(rows, pagingOf(params), {
      sums: ['saleNum', 'saleSum', 'cost', 'profit', 'orderNum', 'orderSum'],
    });
  }),

  answer(goodsStatisticOps.stockData, (params, { set }) => {
    const rows = bySku(set, params, purchaseKind, purchaseOrderKind).map(({ row, lines }) => ({
      ...row,
      purchaseNum: sumRows(lines, 'num'),
      purchaseSum: sumRows(lines, 'total'),
    }));
    return listOf(rows, pagingOf(params), { sums: ['purchaseNum', 'purchaseSum', 'orderNum', 'orderSum'] });
  }),

  answer(goodsStatisticOps.buyerBills, (params, { set }) => {
    const bills = sumGroups(linesOf(set, params, saleKind), {
      by: ({ bill }) => bill.id,
      sum: ['num', 'total'],
    });
    const rows = [...bills].map(([mainid, { rows: lines, num, total }]) => {
      const { billno } = lines[0].bill;
      const stylename = skuNames(set, lines[0]).style.name;
      return { mainid, billno, prodate: lines[0].prodate, stylename, num, total };
    });
    return listOf(rows.reverse(), pagingOf(params));
  }),

  // One point per day. Days before the company's first bill and after today are left out.
  answer(goodsStatisticOps.saleTrend, ({ jsonParam: { styleId, proDateGte, proDateLte } }, { set }) => {
    const all = bookOf(set).lines(saleKind);
    const sold = sumGroups(all, {
      where: { styleId: String(styleId) },
      by: ({ prodate }) => prodate,
      sum: ['num'],
    });
    const today = dayjs().format('YYYY-MM-DD');
    const [opened = today] = all.map(({ prodate }) => prodate).sort();
    const first = dayjs([proDateGte, opened].sort().at(-1));
    const length = dayjs(proDateLte && proDateLte < today ? proDateLte : today).diff(first, 'day') + 1;
    const days = Array.from({ length }, (_, index) => first.add(index, 'day').format('YYYY-MM-DD'));
    return { data: { rows: days.map((proDate) => ({ proDate, salesNum: sold.get(proDate)?.num ?? '0' })) } };
  }),
];
