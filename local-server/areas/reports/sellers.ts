/*
 * Ranks goods by how well or how badly they sell, and sets the pieces in stock beside the sales.
 * The best sellers and their breakdown by colour and size share one grouping step, which reads
 * sales of all time and then sums the requested period within each group. The slow sellers start
 * from the styles instead, since goods that never sold have no sales line to be found by.
 */
import { type SaleSlowRow, type SaleWellLine, type SaleWellRow, saleSumOps } from '@client/contract/saleSums';
import dayjs from 'dayjs';
import { type SkuIds, skuKey } from '../../book/Bill';
import { skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isInScope } from '../../book/ledger';
import { shopFilter } from '../../book/shopFilter';
import { isGoods, salesLines, type TradeLine } from '../../book/tradeLines';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { hiddenFields } from '../../core/rights';
import { flattened, listOf, matchingRows, pagingOf } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { styles } from '../../seed/goods';
import { shops } from '../../seed/organisation';
import { reportedSales } from './reportedSales';
import { styleFields } from './reportRows';
import { askedShops, bySku, stockedSkus, stockPieces } from './stockPieces';

const SEARCH = { styleName: ['code', 'name'] } as const;

const goodsOf = (call: Call, styleid: string) => {
  // A style without a market date gets an empty text, so the field is present in every row.
  const { marketdate = '' } = call.set.table(styles).get(styleid);
  return { styleid, marketdate, ...styleFields(call, styleid) };
};

/** Groups the sales of goods of all time, with the sums of the requested period. */
function soldGoods(call: Call, params: object, ignores: string[], by: (line: TradeLine) => string) {
  // The period is taken out of the filters before the sales are read; left in, it would cut
  // totalSaleNum down to the period as well.
  const { prodate1, prodate2, jsonparam: _, ...filters } = flattened(params) as Record<string, string>;
  const isInPeriod = isInScope({ prodate1, prodate2 });
  const lines = reportedSales(call, filters, ignores).filter(isGoods);
  // With 2 pieces sold before the period and 4 in it, num is 4 and totalSaleNum 6. The first line
  // stands for its group, so callers may rely only on the fields that the key is made of.
  return [...sumGroups(lines, { by, sum: ['num'] }).values()].map(({ rows, num: totalSaleNum }) => ({
    line: rows[0],
    num: sumRows(rows, 'num', isInPeriod),
    total: sumRows(rows, 'total', isInPeriod),
    totalSaleNum,
  }));
}

export const sellerAnswers = [
  answer(saleSumOps.bestSellers, (params, call) => {
    const { groupByShop, styleName } = flattened(params);
    const isByShop = groupByShop === '1';
    // Stock is worked out once per shop and reused for the shop's other styles. Without grouping
    // by shop there is a single entry, under the empty key.
    const piecesIn = new Map<string, (styleId: string) => string>();
    const stockOf = (shopId: string, styleId: string) => {
      const pieces = piecesIn.get(shopId) ?? stockPieces(call, isByShop ? { shopId } : params);
      piecesIn.set(shopId, pieces);
      return pieces(styleId);
    };
    const by = ({ styleId, shopId }: TradeLine) => (isByShop ? `${styleId}_${shopId}` : styleId);
    // Goods of all time come back, so those with nothing sold in the period, or with returns that
    // cancel their sales, are dropped here.
    const rows = soldGoods(call, params, ['groupByShop', 'styleName'], by)
      .filter(({ num }) => Number(num) > 0)
      .map(
        ({ line: { styleId, shopId }, num, total, totalSaleNum }): SaleWellRow => ({
          ...goodsOf(call, styleId),
          ...(isByShop && { invid: shopId, invname: nameOf(call.set, shops, shopId) }),
          num,
          total,
          totalSaleNum,
          invnum: stockOf(isByShop ? shopId : '', styleId),
        }),
      );
    // The search text was ignored when the lines were read and is applied here, to the finished
    // rows.
    return listOf(
      rows,
      { ...pagingOf(params), styleName },
      {
        search: SEARCH,
        sums: ['num', 'total'],
        hidden: hiddenFields(call, { total: 'salesshowmoney' }),
        // The figures are texts; compared as such, 9 would rank above 10.
        order: (a, b) => Number(b.num) - Number(a.num),
      },
    );
  }),

  answer(saleSumOps.bestSellerLines, (params, call) => {
    const ignores = ['groupByShop', 'styleName', 'fileid', 'sortByColorSize', 'pageoffset', 'pagerows'];
    // With skuKey as the key, pieces are looked up by colour and size instead of by style.
    const piecesOf = stockPieces(call, params, skuKey);
    const sold = soldGoods(call, params, ignores, skuKey).map(({ line, ...figures }) => ({
      sku: line as SkuIds,
      ...figures,
    }));
    // Keeps a colour and size that is both sold and in stock from being listed twice.
    const soldKeys = new Set(sold.map(({ sku }) => skuKey(sku)));
    // Stock that never sold gets a row with zeros, so the invnum of the rows adds up to the stock
    // of the style.
    const unsold = stockedSkus(call, params)
      .filter((sku) => !soldKeys.has(skuKey(sku)))
      .map((sku) => ({ sku, num: '0', total: '0', totalSaleNum: '0' }));
    const rows = [...sold, ...unsold]
      .sort((a, b) => bySku(a.sku, b.sku))
      .map(({ sku, ...figures }): SaleWellLine => {
        const { color, size } = skuNames(call.set, sku);
        const invnum = piecesOf(skuKey(sku));
        return { colorId: sku.colorId, colorname: color, sizename: size, invnum, ...figures };
      });
    const { curpageno, pagesize } = flattened(params);
    return listOf(rows, { curpageno, pagesize }, { hidden: hiddenFields(call, { total: 'salesshowmoney' }) });
  }),

  answer(saleSumOps.slowSellers, (params, call) => {
    const { set } = call;
    const isAskedShop = shopFilter(call, askedShops(params));
    // Returns are left out, so goods brought back yesterday do not count as sold yesterday. No
    // period applies.
    const sold = salesLines(bookOf(set)).filter(({ shopId, num }) => isAskedShop(shopId) && Number(num) > 0);
    const lastSales = new Map<string, string>();
    for (const { styleId, prodate } of sold) {
      // Dates are compared as text, which gives the right order only while they are written year
      // first with padded months and days.
      if (prodate > (lastSales.get(styleId) ?? '')) lastSales.set(styleId, prodate);
    }
    const piecesOf = stockPieces(call, params);
    // The shop parameters describe sales and stock, not styles, and are therefore ignored here;
    // they have been applied above.
    const asked = matchingRows(set.table(styles).all(), params, {
      fields: { styleid: 'id', providerId: 'dwid' },
      search: SEARCH,
      ignores: ['invid', 'shopid', 'shopId'],
    });
    const rows = asked
      .filter(({ id }) => Number(piecesOf(id)) > 0)
      .map(({ id, marketdate, optime }): SaleSlowRow => {
        const lastprodate = lastSales.get(id) ?? '';
        // A style that never sold counts from its market date, or else from its optime. The
        // operator must skip empty texts, not just undefined. Both ends of the count are moved to
        // the start of their day, so a sale today gives 0 at any hour.
        const since = lastprodate || marketdate || optime;
        return {
          ...goodsOf(call, id),
          lastprodate,
          days: String(dayjs().startOf('day').diff(dayjs(since).startOf('day'), 'day')),
          invnum: piecesOf(id),
        };
      });
    return listOf(rows, pagingOf(params), {
      sums: ['invnum'],
      order: (a, b) => Number(b.days) - Number(a.days),
    });
  }),
];
