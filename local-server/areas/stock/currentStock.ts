/*
 * Answers two questions about the current stock: one row per SKU and place, or one row per style
 * and place. Both pick the styles and the stock places first, read the SKU rows for each pair and
 * pass the result to the common list code for paging, filters and sums. They share the rule for
 * which SKUs a shop knows and the filter on the sign of the stock.
 */
import { StockFlag, type StyleStockRow, stockOps } from '@client/contract/stock';
import { bookOf } from '../../book/bookOf';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { sumOf } from '../../core/numbers';
import { seesProviders } from '../../core/rights';
import { listOf, pagingOf } from '../../core/selectRows';
import { partners } from '../../seed/partners';
import { stockShop } from '../selectMats/goodsList';
import { stockPlacesFor } from './stockPlacesFor';
import { type StockOfSku, stockRows } from './stockRows';
import { stockStyles } from './stockStyles';

/**
 * These fields also decide whether a shop knows a SKU, so a figure added here can bring more rows
 * into both lists.
 */
export const STOCK_FIGURES = [
  'invnum',
  'onroadnum',
  'purednum',
  'ordernum',
  'availStockNum',
  'purchaseToltalnum',
] as const;

const flagTests: Record<string, (stock: number) => boolean> = {
  [StockFlag.above]: (stock) => stock > 0,
  [StockFlag.below]: (stock) => stock < 0,
  [StockFlag.zero]: (stock) => stock === 0,
  [StockFlag.notZero]: (stock) => stock !== 0,
};

/**
 * Works for SKU and style rows alike, as both have the stock under the same field. A flag without
 * a test keeps the row.
 */
const stockFlag = ({ invnum }: { invnum?: unknown }, flag: string) =>
  flagTests[flag]?.(Number(invnum)) ?? true;

/** Whether a shop has ever had the SKU, or expects it. */
const isKnown = ({ row, hasMoved }: StockOfSku) =>
  hasMoved || STOCK_FIGURES.some((figure) => Number(row[figure]) !== 0);

function styleStock(call: Call, params: { invids?: string }): (StyleStockRow & { toltalEntry: string })[] {
  const { set } = call;
  const places = stockPlacesFor(call, { shopIds: params.invids });
  return stockStyles(set, params).flatMap((style) => {
    const rowsOf = stockRows(call, style.id);
    return places.flatMap((place) => {
      // A shop that never had or expected the style gets no row. One that sold out keeps its row
      // with a stock of 0, because its goods have moved.
      const known = rowsOf(place).filter(isKnown);
      const [first] = known;
      if (!first) return [];
      const sum = (field: (typeof STOCK_FIGURES)[number]) =>
        sumOf(known.map(({ row }) => String(row[field])));
      // The shop, the unit and the picture belong to the style and place, not to a colour or size,
      // so the first SKU can supply them.
      const { inventoryName, styleUnitName, stylefileidSigned } = first.row;
      // The number bought goes out under two names, and the list sums the second.
      const bought = sum('purchaseToltalnum');
      return {
        id: `${place}_${style.id}`,
        styleid: style.id,
        invid: place,
        style_code: style.code,
        style_name: style.name,
        style_marketdate: style.marketdate ?? '',
        inventory_name: inventoryName,
        dwxx_name: nameOf(set, partners, style.dwid),
        onroadnum: sum('onroadnum'),
        ordernum: sum('ordernum'),
        purednum: sum('purednum'),
        totalIn: bought,
        toltalEntry: bought,
        invnum: sum('invnum'),
        availableNum: sum('availStockNum'),
        styleUnitName,
        fileid: style.fileid,
        fileidSigned: stylefileidSigned,
      };
    });
  });
}

export const currentStockAnswers = [
  answer(stockOps.current, (params, call) => {
    const query = { ...params, ...params.jsonparam };
    const { propdresStyleid, propdresStyleids, invid, invids, propdresColorid, propdresSizeid } = query;
    // A question about given styles looks at a single shop and keeps SKUs that the shop has never
    // had, so that all colours and sizes appear. Without a style or a shop, the answer covers all
    // places in question and leaves unknown SKUs out.
    const isOfStyles = Boolean(propdresStyleid || propdresStyleids);
    const places = invid || isOfStyles ? [stockShop(call, invid)] : stockPlacesFor(call, { shopIds: invids });
    const rows = stockStyles(call.set, params).flatMap(({ id }) =>
      places
        .flatMap(stockRows(call, id))
        .filter((sku) => isOfStyles || isKnown(sku))
        .map(({ row }) => row),
    );
    // The styles and places have been chosen above, so just the filters on single rows go to the
    // list.
    const filters = { propdresColorid, propdresSizeid, stockFlag: query.stockFlag };
    const list = listOf(
      rows,
      { ...pagingOf(params), ...filters },
      {
        fields: { propdresColorid: 'colorid', propdresSizeid: 'sizeid' },
        filters: { stockFlag },
        sums: [...STOCK_FIGURES, 'toltalnum'],
      },
    );
    // The number rises with each entry in the journal, so an unchanged one means that nothing was
    // added since.
    return { ...list, stockVersion: bookOf(call.set).journal.length };
  }),

  answer(stockOps.byStyle, (params, call) =>
    listOf(
      styleStock(call, params),
      { ...pagingOf(params), stockFlag: params.stockFlag },
      {
        filters: { stockFlag },
        sums: ['onroadnum', 'ordernum', 'purednum', 'invnum', 'availableNum', 'toltalEntry'],
        hidden: seesProviders(call) ? [] : ['dwxx_name'],
      },
    ),
  ),
];
