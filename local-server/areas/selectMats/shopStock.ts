/*
 * Answers four client requests for the stock of a style, per shop and SKU. The figures come from
 * stockRows, which prepares one style and returns a function that is then run for each shop id.
 * The first answer picks its shops itself, while the other three go through viewableStock and so
 * cover only the places that stockPlacesFor gives for the call. What is left here is to narrow,
 * page or sum the finished rows.
 */
import { goodsOps } from '@client/contract/goods';
import { goodsStatisticOps } from '@client/contract/goodsStatistics';
import { selectMatOps } from '@client/contract/selectMats';
import type { Id } from '@client/contract/session';
import { idsOf } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { isReportedFor } from '../../book/shopFilter';
import { stockCosts, worthOf } from '../../book/stockCosts';
import { stockPlacesOf } from '../../book/stockPlaces';
import { salesLines } from '../../book/tradeLines';
import { answer, type Call } from '../../core/answer';
import { sumOf } from '../../core/numbers';
import { hiddenFields } from '../../core/rights';
import { listOf, pagingOf } from '../../core/selectRows';
import { sumRows } from '../../core/sums';
import { withoutHidden } from '../../core/withoutHidden';
import { styles } from '../../seed/goods';
import { shops } from '../../seed/organisation';
import { stockPlacesFor } from '../stock/stockPlacesFor';
import { stockRows } from '../stock/stockRows';
import { stockShop } from './goodsList';

/** The rows of all shops whose stock the user may view. */
const viewableStock = (call: Call, styleId: Id) =>
  stockPlacesFor(call).flatMap(stockRows(call, String(styleId)));

/**
 * The answers share no state: each takes its account set from the call and builds its rows anew.
 */
export const shopStockAnswers = [
  answer(selectMatOps.stock, ({ styleid, invid, isCurShop }, call) => {
    // The full shop list is needed only when neither a shop nor the current shop is asked for.
    const everyShop = call.set.table(shops).all();
    const shopIds =
      invid || isCurShop
        ? [stockShop(call, invid)]
        : stockPlacesOf(
            call.set,
            everyShop.map(({ id }) => id),
          );
    // stockRows filters the style's lines once here, and only the function it returns is repeated
    // per shop.
    const rows = shopIds.flatMap(stockRows(call, String(styleid)));
    // SKUs that a shop never had and does not expect have no row.
    const known = rows.filter(({ row, hasMoved }) => hasMoved || row.onroadnum !== '0');
    return { dataList: known.map(({ row }) => row) };
  }),

  answer(goodsOps.skuStock, ({ propdresStyleid, ...paging }, call) => {
    // The style id is split off above, so that only paging parameters reach pagingOf.
    const rows = viewableStock(call, propdresStyleid).map(({ row }) => row);
    return listOf(rows, pagingOf(paging), { sums: ['invnum'] });
  }),

  answer(goodsStatisticOps.stockAndSales, ({ styleid }, call) => {
    const { id, code, name, marketdate } = call.set.table(styles).get(String(styleid));
    // Stock and sales are narrowed by different rules: stock by the viewable places, sales by
    // isReportedFor.
    const invnum = sumRows(
      viewableStock(call, id).map(({ row }) => row),
      'invnum',
    );
    const sold = salesLines(bookOf(call.set)).filter(isReportedFor(call));
    const salesnum = sumRows(sold, 'num', { styleId: id });
    return { dataList: [{ CODE: code, NAME: name, marketdate, invnum, salesnum }] };
  }),

  answer(goodsStatisticOps.stock, ({ styleid, invid }, call) => {
    const { set } = call;
    const all = viewableStock(call, styleid);
    // The rows are narrowed after loading, because two of the sums below still need those of the
    // other shops.
    const asked = invid ? all.filter(({ row }) => row.invid === stockShop(call, invid)) : all;
    const dataList = asked.map(({ row }) => row);
    const allRows = all.map(({ row }) => row);
    const isWarehouse = ({ invid: id }: { invid: string }) => set.table(shops).find(id)?.isWarehouse === '1';
    const { ofSku } = bookOf(set).cached(stockCosts);
    // With invid given, the first sums cover that shop and the last two all viewable places. If
    // the shop has 3 pieces and a warehouse 5, invnum is 3, allInvnum 8 and warehouseInvnum 5.
    const sums = {
      invnum: sumRows(dataList, 'invnum'),
      availStockNum: sumRows(dataList, 'availStockNum'),
      ordernum: sumRows(dataList, 'ordernum'),
      purednum: sumRows(dataList, 'purednum'),
      onroadnum: sumRows(dataList, 'onroadnum'),
      invValue: sumOf(dataList.map((row) => worthOf(row.invnum, ofSku(idsOf(row))))),
      allInvnum: sumRows(allRows, 'invnum'),
      warehouseInvnum: sumRows(allRows, 'invnum', isWarehouse),
    };
    // The stock value is derived from costs, so its visibility is tied to that of the purchase
    // price.
    return { dataList, sumrow: withoutHidden(sums, hiddenFields(call, { invValue: 'purprice' })) };
  }),
];
