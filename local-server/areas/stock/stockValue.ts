/*
 * Answers three requests for the value of the stock: per style at cost, per SKU at cost, and per
 * style at each price the user may see. All of them take their quantities from `heldStock`, which
 * applies the user's places and the style filters and then groups by style or SKU within each
 * shop. The rows are then given names, paged and summed. Rights act in two places: they decide
 * which price columns exist, and which fields are hidden in the list.
 */
import { type PricedStockRow, type SkuValueRow, type StockValueRow, stockOps } from '@client/contract/stock';
import { type SkuIds, skuKey } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { valuedStock } from '../../book/stock';
import { stockPlaceName } from '../../book/stockPlaces';
import type { AccountSet } from '../../core/AccountSet';
import { firstPictureUrl } from '../../core/addresses';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { amount, times } from '../../core/numbers';
import { hiddenFields, seesAmounts, seesCosts, seesPriceType } from '../../core/rights';
import { listOf, pagingOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { brands, colorEntries, priceTypes, sizeEntries, units } from '../../seed/dictionaries';
import { type Style, styles } from '../../seed/goods';
import { dictionaries } from '../../seed/userData';
import { stylePrice } from '../selectMats/stylePrice';
import { stockPlacesFor } from './stockPlacesFor';
import { stockStyles } from './stockStyles';

/**
 * One group of stock in one shop. When grouped by style, the colour and size are merely those of
 * the group's first entry and must not be shown.
 */
interface Held extends SkuIds {
  shopId: string;
  num: string;
  /**
   * The cost of the whole quantity, not of one piece.
   */
  cost: string;
}

type Params = { jsonparam?: object } & object;

const styleOf = ({ styleId }: SkuIds) => styleId;

/** The stock of the requested styles in each shop, grouped by `by`. */
function heldStock(call: Call, params: Params, by: (sku: SkuIds) => string): Held[] {
  const { set } = call;
  // The filters may stand at the top level or inside `jsonparam`, and the latter wins.
  const { invid, depId, styleid }: Record<string, unknown> = { ...params, ...params.jsonparam };
  const places = new Set(stockPlacesFor(call, { shopIds: invid, departmentId: depId }));
  const asked = new Set(stockStyles(set, params).map(({ id }) => id));
  // `styleid` is checked here because `stockStyles` lists it among the filters that it ignores.
  const stock = valuedStock(
    bookOf(set),
    ({ shopId, styleId }) =>
      places.has(shopId) && asked.has(styleId) && (!styleid || styleId === String(styleid)),
  );
  // The shop always belongs to the key. Entries of 2 pieces costing 20 and 3 pieces costing 30
  // become one of 5 pieces costing 50. A group is dropped only if both figures are zero, so a cost
  // left over without goods still counts in the totals.
  const groups = sumGroups(stock, { by: (sku) => `${sku.shopId}_${by(sku)}`, sum: ['num', 'cost'] });
  return [...groups.values()]
    .map(({ rows: [first], num, cost }) => ({ ...first, num, cost }))
    .filter(({ num, cost }) => Number(num) !== 0 || Number(cost) !== 0);
}

const styleFields = ({ set, origin }: Call, { shopId, num }: Held, style: Style) => ({
  invid: shopId,
  styleid: style.id,
  stylecode: style.code,
  stylename: style.name,
  invname: stockPlaceName(set, shopId),
  invnum: num,
  show_styleUnit: nameOf(set, units, style.unit),
  stylefileid: style.fileid,
  stylefileidSigned: firstPictureUrl(origin, style.fileid),
});

/**
 * Returns exactly one row per entry and in the same order, which `skuValueRows` relies on when it
 * pairs the two by index.
 */
function valueRows(call: Call, stock: readonly Held[]): StockValueRow[] {
  const { set } = call;
  const seasons = dictionaries(set).sql_matseason;
  return stock.map((held) => {
    const style = set.table(styles).get(held.styleId);
    return {
      id: `${held.shopId}_${style.id}`,
      ...styleFields(call, held, style),
      total: held.cost,
      brandname: nameOf(set, brands, style.brandid),
      show_season: seasons.find(({ id }) => id === style.season)?.name ?? '',
    };
  });
}

function skuValueRows(call: Call, stock: readonly Held[]): SkuValueRow[] {
  const rows = valueRows(call, stock);
  // The id is replaced because the one from `valueRows` names only the shop and style, and would
  // repeat for each SKU of a style.
  return stock.map((held, index) => ({
    ...rows[index]!,
    id: `${held.shopId}_${skuKey(held)}`,
    colorname: nameOf(call.set, colorEntries, held.colorId),
    sizename: nameOf(call.set, sizeEntries, held.sizeId),
  }));
}

const PURCHASE_KEY = 'price0';

/** The purchase price and the price types in use, as far as the user may see them. */
function priceColumns(call: Call): { key: string; priceType: string; label: string }[] {
  // In this table a `delflag` of "1" marks a price type in use, whereas for shops "0" does. A
  // price type with the id 2 gets the key `price2`.
  const types = call.set
    .table(priceTypes)
    .all()
    .filter(({ sid, delflag }) => delflag === '1' && seesPriceType(call, sid))
    .map(({ sid, name }) => ({ key: `price${sid}`, priceType: sid, label: name }));
  // The purchase price comes first and has no label of its own. Without the right to see costs the
  // column does not exist at all, so no value is computed for it.
  return seesCosts(call) ? [{ key: PURCHASE_KEY, priceType: '0', label: '' }, ...types] : types;
}

/**
 * The quantity times the style's price: 3 pieces at 12.5 are worth 37.5. A style without such a
 * price counts as 0.
 */
const valueAt = (set: AccountSet, { num }: Held, style: Style, priceType: string) =>
  amount(times(num, stylePrice(set, style, priceType) || '0'));

export const stockValueAnswers = [
  answer(stockOps.value, (params, call) =>
    listOf(valueRows(call, heldStock(call, params, styleOf)), pagingOf(params), {
      sums: ['invnum', 'total'],
      hidden: hiddenFields(call, { total: 'purprice' }),
    }),
  ),

  answer(stockOps.valueBySku, (params, call) =>
    listOf(skuValueRows(call, heldStock(call, params, skuKey)), pagingOf(params), {
      sums: ['invnum', 'total'],
      hidden: hiddenFields(call, { total: 'purprice' }),
    }),
  ),

  answer(stockOps.valueByPrice, (params, call) => {
    const { set } = call;
    const columns = priceColumns(call);
    const rows = heldStock(call, params, styleOf).map((held): PricedStockRow => {
      const style = set.table(styles).get(held.styleId);
      // Each value is stored under its column's key, the same key that the sums and `fieldStatus`
      // use.
      const values = columns.map(({ key, priceType }) => [key, valueAt(set, held, style, priceType)]);
      return { ...styleFields(call, held, style), ...Object.fromEntries(values) };
    });
    const prices = columns.map(({ key }) => key);
    const content = Object.fromEntries(
      columns.map(({ key, priceType, label }, colIndex) => [key, { priceType, label, colIndex }]),
    );
    // Without the right to sales amounts, the columns of the price types are hidden. The purchase
    // price is left out of this, since `priceColumns` has already decided on it.
    return {
      ...listOf(rows, pagingOf(params), {
        sums: ['invnum', ...prices],
        hidden: seesAmounts(call, 'salesshowmoney') ? [] : prices.filter((key) => key !== PURCHASE_KEY),
      }),
      fieldStatus: { content },
    };
  }),
];
