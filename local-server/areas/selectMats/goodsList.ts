/*
 * Answers the goods picker: the list of styles with stock, sales and open orders, the goods
 * classes in use, and the colour and size groups and units of one style. For the list, `goodsRows`
 * works out the figures of all styles, `rowsOfScene` narrows them to the chosen search type, and
 * `listOf` then filters, sorts and pages. The same `searchType` thus either selects rows or names
 * an order, and the hot type does both.
 */
import { goodsBaseDataOps } from '@client/contract/goodsBaseData';
import {
  type GoodsQuery,
  GoodsSearchLabel,
  GoodsSearchType,
  selectMatOps,
} from '@client/contract/selectMats';
import type { Id } from '@client/contract/session';
import { bookOf } from '../../book/bookOf';
import { skusOf } from '../../book/findSku';
import { linesToDeliver } from '../../book/openLines';
import { stockShopOf } from '../../book/stockShopOf';
import { salesLines } from '../../book/tradeLines';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { listOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { goodsClasses } from '../../seed/dictionaries';
import { styles } from '../../seed/goods';
import { staff } from '../../seed/organisation';
import { matchesText, propertyFilters } from '../goods/styleFilters';
import { unitsOf } from '../goods/styleRecord';
import { isTaken, partnerLines } from './partnerLines';
import { stylePrice } from './stylePrice';

const HOT_STYLES = 30;

/** The shop that holds the stock of the given shop, or of the user's. */
export function stockShop({ set, session }: Call, invid?: Id): string {
  return stockShopOf(set, String(invid || set.table(staff).get(session.login.staffId).depid));
}

/**
 * Stock and open deliveries are those of one stock shop, while the sold quantity counts the sales
 * of every shop.
 */
function goodsRows(call: Call, query: GoodsQuery) {
  const { set } = call;
  const book = bookOf(set);
  const byStyle = ({ styleId }: { styleId: string }) => styleId;
  const shopId = stockShop(call, query.invid);
  const stock = sumGroups(book.movements, { where: { shopId }, by: byStyle, sum: ['num'] });
  const sold = sumGroups(salesLines(book), { by: byStyle, sum: ['num'] });
  const owed = sumGroups(linesToDeliver(book), {
    where: ({ bill }) => bill.stockShopId === shopId,
    by: byStyle,
    sum: ['open'],
  });
  // A style without movements, sales or open orders has no group in the sums, so its figures fall
  // back to '0'.
  return set
    .table(styles)
    .all()
    .map((style) => ({
      ...style,
      firmid: style.dwid,
      price: stylePrice(set, style, query.stdpricetype),
      invnum: stock.get(style.id)?.num ?? '0',
      num: sold.get(style.id)?.num ?? '0',
      ordernum: owed.get(style.id)?.open ?? '0',
    }));
}

type Row = ReturnType<typeof goodsRows>[number];

/** The rows of a scene. The other search types are orders, which `sortField` also names. */
function rowsOfScene(set: AccountSet, rows: Row[], { searchType, dwid }: GoodsQuery): Row[] {
  // A missing search type becomes NaN, which equals no type, so all rows are kept.
  const type = Number(searchType);
  if (type === GoodsSearchType.special) return rows.filter(({ special }) => special === '1');
  if (type === GoodsSearchType.hot) {
    // Styles that were not sold, or whose returns cancel out their sales, can't be hot, so fewer
    // than 30 may remain. Filtering also makes a new array, so sorting leaves `rows` untouched.
    const sold = rows.filter(({ num }) => Number(num) > 0);
    return sold.sort((a, b) => Number(b.num) - Number(a.num)).slice(0, HOT_STYLES);
  }
  if (type !== GoodsSearchType.bought && type !== GoodsSearchType.notBought) return rows;
  // '0' stands in for a missing partner because `partnerLines` without a `dwid` gives the lines of
  // all partners. Returns are left out: they alone don't make a style bought.
  const lines = partnerLines(set, { dwid: dwid || '0' }).filter(isTaken);
  const bought = new Set(lines.map(({ styleId }) => styleId));
  // One comparison serves both types: for the bought ones `has` must be true, for the others
  // false.
  return rows.filter(({ id }) => bought.has(id) === (type === GoodsSearchType.bought));
}

/**
 * The types that name an order. Any other type falls back to `newestFirst`.
 */
const ORDERS: Partial<Record<string, (a: Row, b: Row) => number>> = {
  [GoodsSearchType.hot]: (a, b) => Number(b.num) - Number(a.num),
  [GoodsSearchType.byStock]: (a, b) => Number(b.invnum) - Number(a.invnum),
  [GoodsSearchType.priceDescending]: (a, b) => Number(b.price) - Number(a.price),
  [GoodsSearchType.priceAscending]: (a, b) => Number(a.price) - Number(b.price),
};

/**
 * Styles changed at the same time are ordered by id, the higher one first, so that their order
 * stays fixed between pages.
 */
const newestFirst = (a: Row, b: Row) => b.optime.localeCompare(a.optime) || Number(b.id) - Number(a.id);

export const goodsListAnswers = [
  answer(selectMatOps.goods, (params, call) => {
    const { set } = call;
    const query = params.jsonparam;
    const label = Number(query.searchLabel ?? GoodsSearchLabel.styleName);
    // A shop filter replaces the shop whose stock is shown.
    const invid = String(query['invids'] || query['shopId'] || query.invid || '').split(',')[0];
    // `goodsRows` gets the chosen shop. The shop fields are also listed under `ignores`, since
    // they pick the stock that is shown and must not filter the styles.
    return listOf(rowsOfScene(set, goodsRows(call, { ...query, invid }), query), params, {
      fields: {
        flag: 'delflag',
        styleid: 'id',
        invNum: 'invnum',
        year1: 'year',
      },
      filters: {
        stylename: (row, text) => matchesText(set, row, text, label),
        ...propertyFilters(query),
        // The sent value plays no part: wherever this filter is applied, combos are dropped.
        excludeCombo: (row) => row.comboFlag !== '1',
        // "1": in stock; "0": sold out.
        stockFlag: (row, flag) => Number(row.invnum) > 0 === (flag === '1'),
      },
      ignores: [
        'invid',
        'invids',
        'shopId',
        'dwid',
        'searchLabel',
        'searchType',
        'stdpricetype',
        'purchaseFlag',
      ],
      order: ORDERS[query.searchType ?? ''] ?? newestFirst,
    });
  }),

  answer(goodsBaseDataOps.usedClasses, (_, { set }) => {
    // Classes without a style are left out, so that choosing a class can't lead to an empty list
    // for want of goods.
    const used = new Set(
      set
        .table(styles)
        .all()
        .map(({ classid }) => classid),
    );
    const classes = set
      .table(goodsClasses)
      .all()
      .filter(({ id }) => used.has(id));
    return { usedmatcls: classes.map(({ id, name }) => ({ id, name })) };
  }),

  answer(selectMatOps.comboGroups, ({ styleId }, { set }) => {
    // Each SKU of the style becomes one group with the same status.
    const groups = skusOf(set, styleId).map(({ colorid, sizeid }) => ({
      status: '1',
      comboColorId: colorid,
      comboSizeId: sizeid,
    }));
    return { data: { groups } };
  }),

  answer(selectMatOps.units, ({ styleId }, { set }) => ({
    data: { rows: unitsOf(set, set.table(styles).get(styleId)) },
  })),
];
