/*
 * Answers the reports that break sales down further: by a property of the style, by buyer, by
 * colour and size, and by style code. The first two describe their groups and rows to
 * `salesReport`. The other two fetch the lines with `reportedSales`, group them with `sumGroups`
 * by `skuKey` and build the list themselves, since one adds the stock and the other may split by
 * day. All four count goods alone, so charges such as freight do not appear in them.
 */
import {
  type CustomerPurchase,
  DetailSortItemOptions,
  type SaleDetailRow,
  type StyleCodeSalesRow,
  type StyleSalesRow,
  saleSumOps,
} from '@client/contract/saleSums';
import { skuKey } from '../../book/Bill';
import { skuNames } from '../../book/billRows';
import { isGoods, type TradeLine } from '../../book/tradeLines';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { hiddenFields } from '../../core/rights';
import { flattened, listOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { brands, goodsClasses, units } from '../../seed/dictionaries';
import { type Style, styles } from '../../seed/goods';
import { partners } from '../../seed/partners';
import { reportedSales } from './reportedSales';
import { customerName, styleFields } from './reportRows';
import { salesReport } from './salesReport';
import { bySku, stockedSkus, stockPieces } from './stockPieces';

const unitOf = ({ set }: Call, styleId: string) => nameOf(set, units, set.table(styles).get(styleId).unit);

const { byStyleCode, byProvider, byClass, byBrand } = DetailSortItemOptions;

/**
 * The field of the style whose value becomes the id of a row in the details.
 */
const groupFields: Partial<Record<DetailSortItemOptions, keyof Style>> = {
  [byStyleCode]: 'id',
  [byProvider]: 'dwid',
  [byClass]: 'classid',
  [byBrand]: 'brandid',
};

/**
 * Style codes do not get here, because `describe` handles them first. What is neither a supplier
 * nor a class is looked up as a brand.
 */
function nameOfGroup(group: DetailSortItemOptions, id: string, set: AccountSet): string {
  if (group === byProvider) return nameOf(set, partners, id);
  return group === byClass ? nameOf(set, goodsClasses, id) : nameOf(set, brands, id);
}

/**
 * A style may have no supplier, class or brand. Its sales still get a row, under the wording for a
 * value that is not set, so the sums stay complete.
 */
const describe = (group: DetailSortItemOptions, id: string, call: Call) =>
  group === byStyleCode
    ? styleFields(call, id)
    : { name: nameOfGroup(group, id, call.set) || call.set.say(['未设置', 'Not set']) };

const FIGURES = ['num', 'total', 'takenNum', 'backNum', 'backSum'] as const;
/**
 * Has the keys of `FIGURES`, so that a SKU without sales passes through the same mapping as a sold
 * one.
 */
const NO_SALES = { num: '0', total: '0', takenNum: '0', backNum: '0', backSum: '0' };

export const saleDetailAnswers = [
  salesReport(saleSumOps.details, {
    groups({ charttype }, call) {
      // An empty or missing charttype groups by style.
      const group = (charttype || DetailSortItemOptions.byStyleCode) as DetailSortItemOptions;
      return {
        // An empty property gives the group '' and keeps the line, whereas undefined is for lines
        // that are not goods.
        by: (line) =>
          isGoods(line)
            ? String(call.set.table(styles).get(line.styleId)[groupFields[group] ?? 'id'] ?? '')
            : undefined,
        // The sold figures are before returns and the totals after them: 5 sold and 2 returned
        // give salenum 5, backnum 2 and totalnum 3.
        row: (id, sales): SaleDetailRow => ({
          id,
          ...describe(group, id, call),
          salenum: sales.takenNum,
          salesum: sales.takenSum,
          backnum: sales.backNum,
          backsum: sales.backSum,
          totalnum: sales.num,
          totalsum: sales.total,
        }),
      };
    },
    ignores: ['charttype'],
    sums: ['salenum', 'salesum', 'backnum', 'backsum', 'totalnum', 'totalsum'],
    amounts: ['salesum', 'backsum', 'totalsum'],
  }),

  salesReport(saleSumOps.buyers, {
    groups: (_, call) => ({
      by: (line) => (isGoods(line) ? line.partnerId : undefined),
      // Here salenum is the net quantity, unlike in the details. The unit comes from the first
      // line of the customer.
      row: (clientid, { num, rows: [line] }): CustomerPurchase => ({
        clientid,
        dwname: customerName(call.set, clientid),
        salenum: num,
        styleUnitName: unitOf(call, line.styleId),
      }),
    }),
    ignores: ['charttype'],
    sums: ['salenum'],
    amounts: [],
  }),

  answer(saleSumOps.byColorAndSize, (params, call) => {
    const { charttype } = flattened(params);
    // A customer's statement covers all shops.
    const isSeen = charttype ? undefined : () => true;
    // When isSeen is undefined, the default parameter of `reportedSales` applies and limits the
    // lines to the shops that the user may see.
    const lines = reportedSales(call, params, ['charttype'], isSeen).filter(isGoods);
    // The pieces are counted per SKU, so they must be looked up with the same `skuKey`.
    const piecesOf = stockPieces(call, params, skuKey);
    const sold = sumGroups(lines, { by: skuKey, sum: FIGURES });
    // A report also lists what is only in stock, so that its stock is that of the style.
    const unsold = charttype ? stockedSkus(call, params).filter((sku) => !sold.has(skuKey(sku))) : [];
    // The first line of a sold group stands for its SKU, as all lines of the group share it.
    // Sorting after the merge places unsold SKUs among the sold ones instead of at the end.
    const skus = [
      ...[...sold.values()].map(({ rows: [sku], ...figures }) => ({ sku, ...figures })),
      ...unsold.map((sku) => ({ sku, ...NO_SALES })),
    ].sort((a, b) => bySku(a.sku, b.sku));
    const rows = skus.map(({ sku, num, total, takenNum, backNum, backSum }): StyleSalesRow => {
      const { color, size } = skuNames(call.set, sku);
      return {
        colorid: sku.colorId,
        mat_color: color,
        mat_size: size,
        salenum: takenNum,
        backnum: backNum,
        backsum: backSum,
        num,
        mat_money: total,
        invnum: piecesOf(skuKey(sku)),
        styleUnitName: unitOf(call, sku.styleId),
      };
    });
    // The order that the pages name is that of the service's own tables.
    return listOf(
      rows,
      { pagesize: 0 },
      {
        sums: ['salenum', 'backnum', 'num', 'mat_money', 'backsum', 'invnum'],
        hidden: hiddenFields(call, { mat_money: 'salesshowmoney', backsum: 'salesshowmoney' }),
      },
    );
  }),

  answer(saleSumOps.byStyleCode, (params, call) => {
    const { groupByDate, curpageno, pagesize, sortField, sortfieldOrder } = flattened(params);
    const lines = reportedSales(call, params, ['groupByDate']).filter(isGoods);
    // A SKU sold on two days gives two rows when grouped by date, and otherwise one row with the
    // sum of both.
    const keyOf = (line: TradeLine) =>
      groupByDate === '1' ? `${line.prodate}_${skuKey(line)}` : skuKey(line);
    const rows = [...sumGroups(lines, { by: keyOf, sum: ['num', 'total'] }).values()].map(
      ({ rows: [line], num, total }): StyleCodeSalesRow => {
        // Any line of the group would do for the names. Its date is shown only when the date is
        // part of the key.
        const { style, color, size } = skuNames(call.set, line);
        return {
          mat_code: style.code,
          mat_name: style.name,
          colorid: line.colorId,
          mat_color: color,
          mat_size: size,
          num,
          mat_money: total,
          allfileid: style.fileid,
          ...(groupByDate === '1' && { main_optime: line.prodate }),
        };
      },
    );
    return listOf(
      rows,
      { curpageno, pagesize, sortField, sortfieldOrder },
      {
        sums: ['num', 'mat_money'],
        hidden: hiddenFields(call, { mat_money: 'salesshowmoney' }),
        // The latest day comes first. Without grouping by date there is no main_optime, so all
        // rows compare as equal.
        order: (a, b) => (b.main_optime ?? '').localeCompare(a.main_optime ?? ''),
      },
    );
  }),
];
