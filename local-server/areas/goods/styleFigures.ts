/*
 * Computes the sales, purchase and order figures of styles from the lines of the book: per SKU,
 * per buyer, per bill and per day. Lines first pass through matching, which applies the request's
 * filter and the user's shops, and are then grouped and summed. The handlers turn the groups into
 * rows and hand them to listOf with the paging, the columns to sum and the money columns to hide
 * from users without the right. The daily trend is the exception: it is returned whole, without
 * paging.
 */
import { type BuyerRow, goodsStatisticOps, type StyleFigureFilter } from '@client/contract/goodsStatistics';
import dayjs from 'dayjs';
import { type BillKind, skuKey } from '../../book/Bill';
import type { PostedLine } from '../../book/Book';
import { billNames, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { linesToDeliver } from '../../book/openLines';
import { isReportedFor } from '../../book/shopFilter';
import {
  isGoods,
  isTaken,
  purchaseCount,
  purchaseLines,
  salesLines,
  type TradeLine,
} from '../../book/tradeLines';
import { answer, type Call } from '../../core/answer';
import { hiddenFields } from '../../core/rights';
import { listOf, matchingRows, pagingOf } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';

/**
 * The filter may come at the top level or inside jsonparam, depending on the request.
 */
type Params = Partial<StyleFigureFilter> & { jsonparam?: Partial<StyleFigureFilter> };

/** The lines that the request asks for, of the shops that the user may see. */
function matching<Line extends PostedLine | TradeLine>(call: Call, lines: Line[], params: Params): Line[] {
  return matchingRows(lines, params, {
    fields: { styleid: 'styleId', shopid: 'shopId', dwid: 'partnerId', colorid: 'colorId', sizeid: 'sizeId' },
  }).filter(isReportedFor(call));
}

/**
 * Only goods lines count as sales here; other lines of a sales bill are dropped before the filter.
 */
const salesOf = (call: Call, params: Params) =>
  matching(call, salesLines(bookOf(call.set)).filter(isGoods), params);

/** Per SKU, the lines of the bills and the sums of the orders. */
function bySku(call: Call, params: Params, traded: TradeLine[], orderKind: BillKind) {
  // No sums are needed here, only the grouped rows: the callers add up the columns they want.
  const lines = sumGroups(matching(call, traded.filter(isGoods), params), { by: skuKey, sum: [] });
  const orders = sumGroups(matching(call, bookOf(call.set).lines(orderKind), params), {
    by: skuKey,
    sum: ['num', 'total'],
  });
  // Joins the keys of both sides, so that a SKU that was only ordered, or only traded, still gets
  // a row.
  return [...new Set([...lines.keys(), ...orders.keys()])].map((key) => {
    const ordered = orders.get(key);
    const rows = lines.get(key)?.rows ?? [];
    // A key without traded lines must have come from the orders, which is why ordered can't be
    // missing here.
    const sku = rows[0] ?? ordered!.rows[0];
    const { color: colorName, size: sizeName } = skuNames(call.set, sku);
    const sums = { orderNum: ordered?.num ?? '0', orderSum: ordered?.total ?? '0' };
    return { row: { colorId: sku.colorId, sizeId: sku.sizeId, colorName, sizeName, ...sums }, lines: rows };
  });
}

/**
 * The dates are YYYY-MM-DD texts, so sorting them as text puts the latest last. No lines give an
 * empty text.
 */
const lastDate = (lines: TradeLine[]) =>
  lines
    .map(({ prodate }) => prodate)
    .sort()
    .at(-1) ?? '';

function buyerRows(call: Call, params: Params): Required<BuyerRow>[] {
  const groups = sumGroups(salesOf(call, params), {
    // Leaves out lines without a real partner, whose id is 0 or empty.
    where: ({ partnerId }) => Number(partnerId) > 0,
    by: ({ partnerId }) => partnerId,
    sum: ['num', 'total', 'backNum', 'backSum'],
  });
  // What is still to be delivered, by partner. The sales groups below lead, so a partner found
  // only here gets no row.
  const owed = sumGroups(matching(call, linesToDeliver(bookOf(call.set)), params), {
    where: { type: saleKind.type },
    by: ({ partnerId }) => partnerId,
    sum: ['open'],
  });
  return [...groups].map(([dwid, { rows, num, total, backNum, backSum }]) => {
    // The two dates rest on different lines: the last purchase on those that were taken, the last
    // return on those with a returned quantity other than 0.
    const bought = rows.filter(isTaken);
    const returned = rows.filter(({ backNum }) => backNum !== '0');
    return {
      dwid,
      dwxxname: billNames(call.set, rows[0].bill).partner,
      salenum: num,
      saleSum: total,
      ordernum: owed.get(dwid)?.open ?? '0',
      buytimes: purchaseCount(rows),
      main_optime: lastDate(bought),
      backnum: backNum,
      backSum,
      back_optime: lastDate(returned),
    };
  });
}

export const styleBuyers = (call: Call, params: Params) =>
  listOf(buyerRows(call, params), pagingOf(params), {
    hidden: hiddenFields(call, { saleSum: 'salesshowmoney', backSum: 'salesshowmoney' }),
    // The quantities are texts and must be compared as numbers, or "9" would come before "10". The
    // largest buyer comes first.
    order: (a, b) => Number(b.salenum) - Number(a.salenum),
  });

/**
 * Shared by the summary and the analysis, which return the same figures in different envelopes.
 */
function skuSales(call: Call, params: Params) {
  const rows = bySku(call, params, salesLines(bookOf(call.set)), saleOrderKind).map(({ row, lines }) => ({
    ...row,
    saleNum: sumRows(lines, 'num'),
    saleSum: sumRows(lines, 'total'),
    cost: sumRows(lines, 'cost'),
    profit: sumRows(lines, 'profit'),
  }));
  return listOf(rows, pagingOf(params), {
    sums: ['saleNum', 'saleSum', 'cost', 'profit', 'orderNum', 'orderSum'],
    hidden: hiddenFields(call, {
      ...{ saleSum: 'salesshowmoney', orderSum: 'salesshowmoney', cost: 'purprice', profit: 'purprice' },
    }),
  });
}

export const styleFigureAnswers = [
  answer(goodsStatisticOps.summary, (params, call) => skuSales(call, params)),
  answer(goodsStatisticOps.analysis, (params, call) => {
    // Renames the parts of the list and nests them under data, the shape this request expects.
    const { dataList: rows, sumrow: sum, count } = skuSales(call, params);
    return { data: { rows, sum, count } };
  }),

  answer(goodsStatisticOps.stockData, (params, call) => {
    const rows = bySku(call, params, purchaseLines(bookOf(call.set)), purchaseOrderKind).map(
      ({ row, lines }) => ({
        ...row,
        purchaseNum: sumRows(lines, 'num'),
        purchaseSum: sumRows(lines, 'total'),
      }),
    );
    return listOf(rows, pagingOf(params), {
      sums: ['purchaseNum', 'purchaseSum', 'orderNum', 'orderSum'],
      hidden: hiddenFields(call, { purchaseSum: 'purprice', orderSum: 'purprice' }),
    });
  }),

  answer(goodsStatisticOps.buyerBills, (params, call) => {
    const { set } = call;
    // One row per bill, summing only those of its lines that match the filter.
    const bills = sumGroups(salesOf(call, params), {
      by: ({ bill }) => bill.id,
      sum: ['num', 'total'],
    });
    const rows = [...bills].map(([mainid, { rows: lines, num, total }]) => {
      // The lines of a group share one bill, so the first can speak for its number and date.
      const { billno } = lines[0].bill;
      const stylename = skuNames(set, lines[0]).style.name;
      return { mainid, billno, prodate: lines[0].prodate, stylename, num, total };
    });
    // Turns the order of the groups around, so the bill whose lines come last in the book is
    // listed first.
    return listOf(rows.reverse(), pagingOf(params), {
      hidden: hiddenFields(call, { total: 'salesshowmoney' }),
    });
  }),

  // One point per day. Days before the company's first bill and after today are left out.
  answer(goodsStatisticOps.saleTrend, ({ jsonParam: { styleId, proDateGte, proDateLte } }, call) => {
    // Taken without a filter because the first day depends on the sales of all styles. The
    // requested style is picked out in the grouping below.
    const all = salesOf(call, {});
    const sold = sumGroups(all, {
      where: { styleId: String(styleId) },
      by: ({ prodate }) => prodate,
      sum: ['num'],
    });
    const today = dayjs().format('YYYY-MM-DD');
    // Without any sales the list is empty, and today stands in as the opening day.
    const [opened = today] = all.map(({ prodate }) => prodate).sort();
    // The later of the requested start and the first sale.
    const first = dayjs([proDateGte, opened].sort().at(-1));
    // The 1 makes both ends count: from 1 to 3 March the difference is 2 and the length 3. A start
    // after the last day gives a length of 0 or less, and so no points.
    const length = dayjs(proDateLte && proDateLte < today ? proDateLte : today).diff(first, 'day') + 1;
    const days = Array.from({ length }, (_, index) => first.add(index, 'day').format('YYYY-MM-DD'));
    // A day without sales still gets a point, with 0.
    return { data: { rows: days.map((proDate) => ({ proDate, salesNum: sold.get(proDate)?.num ?? '0' })) } };
  }),
];
