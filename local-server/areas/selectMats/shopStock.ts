import { goodsOps } from '@client/contract/goods';
import { goodsStatisticOps, type ShopStockRow } from '@client/contract/goodsStatistics';
import type { Id } from '@client/contract/session';
import { skuKey } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { purchaseKind } from '../../book/kinds/purchase';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { trackedLines } from '../../book/progress';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { minus } from '../../core/numbers';
import { isManager } from '../../core/rights';
import { listOf, pagingOf } from '../../core/selectRows';
import { filterRows, sumRows } from '../../core/sums';
import { colorEntries, sizeEntries } from '../../seed/dictionaries';
import { skus, styles } from '../../seed/goods';
import { shops } from '../../seed/organisation';
import { stockShop } from './goodsList';

/** One row per SKU of the style, and per SKU that was removed from it but has moved in the shop. */
function rowsOfShop(set: AccountSet, styleId: string, shopId: string) {
  const book = bookOf(set);
  const style = set.table(styles).get(styleId);
  const where = { styleId, shopId };
  const movements = filterRows(book.movements, where);
  const sold = filterRows(book.lines(saleKind), where);
  const purchased = filterRows(book.lines(purchaseKind), where);
  const tracked = filterRows(book.validBills(saleKind, saleOrderKind), { shopId }).flatMap(
    trackedLines(book),
  );
  const skuRows = filterRows(set.table(skus).all(), { styleid: styleId });
  const offered = style.colorids
    .split(',')
    .flatMap((colorId) => style.sizeids.split(',').map((sizeId) => ({ styleId, colorId, sizeId })));
  const distinct = new Map([...offered, ...movements].map((sku) => [skuKey(sku), sku]));

  const sizeOrder = set
    .table(sizeEntries)
    .all()
    .map(({ sid }) => sid);
  const inSizeOrder = [...distinct.values()].sort(
    (a, b) => sizeOrder.indexOf(a.sizeId) - sizeOrder.indexOf(b.sizeId),
  );

  return inSizeOrder.map(({ colorId, sizeId }) => {
    const sku = { styleId, colorId, sizeId };
    const invnum = sumRows(movements, 'num', sku);
    const ordernum = sumRows(tracked, 'open', sku);
    const available = minus(invnum, ordernum);
    const row = {
      matid: skuRows.find(({ colorid, sizeid }) => colorid === colorId && sizeid === sizeId)?.id ?? '',
      invid: shopId,
      invname: nameOf(set, shops, shopId),
      colorid: colorId,
      sizeid: sizeId,
      propdresColorName: nameOf(set, colorEntries, colorId),
      propdresSizeName: nameOf(set, sizeEntries, sizeId),
      propdresStyleCode: style.code,
      propdresStyleName: style.name,
      invnum,
      ordernum,
      availStockNum: available,
      availSaleStockNum: available,
      toltalnum: sumRows(sold, 'num', sku),
      purchaseToltalnum: sumRows(purchased, 'num', sku),
      // The book has no purchase orders, transfers or allocations yet.
      purednum: '0',
      onroadnum: '0',
      disNum: '0',
    } satisfies ShopStockRow;
    return { row, cost: sumRows(movements, 'cost', sku) };
  });
}

/** The rows of all shops whose stock the user may view. */
function viewableStock(call: Call, styleId: Id) {
  const { set } = call;
  const viewable = filterRows(set.table(shops).all(), {
    delflag: '0',
    id: isManager(call) ? undefined : stockShop(call),
  });
  return viewable.flatMap(({ id }) => rowsOfShop(set, String(styleId), id));
}

export const shopStockAnswers = [
  answer(goodsOps.skuStock, ({ propdresStyleid, ...paging }, call) => {
    const rows = viewableStock(call, propdresStyleid).map(({ row }) => row);
    return listOf(rows, pagingOf(paging), { sums: ['invnum'] });
  }),

  answer(goodsStatisticOps.stockAndSales, ({ styleid }, call) => {
    const { id, code, name, marketdate } = call.set.table(styles).get(String(styleid));
    const invnum = sumRows(
      viewableStock(call, id).map(({ row }) => row),
      'invnum',
    );
    const salesnum = sumRows(bookOf(call.set).lines(saleKind), 'num', { styleId: id });
    return { dataList: [{ CODE: code, NAME: name, marketdate, invnum, salesnum }] };
  }),

  answer(goodsStatisticOps.stock, ({ styleid, invid }, call) => {
    const { set } = call;
    const all = viewableStock(call, styleid);
    const asked = invid ? all.filter(({ row }) => row.invid === stockShop(call, invid)) : all;
    const dataList = asked.map(({ row }) => row);
    const allRows = all.map(({ row }) => row);
    return {
      dataList,
      sumrow: {
        invnum: sumRows(dataList, 'invnum'),
        availStockNum: sumRows(dataList, 'availStockNum'),
        ordernum: sumRows(dataList, 'ordernum'),
        purednum: sumRows(dataList, 'purednum'),
        onroadnum: sumRows(dataList, 'onroadnum'),
        invValue: sumRows(asked, 'cost'),
        allInvnum: sumRows(allRows, 'invnum'),
        warehouseInvnum: sumRows(
          allRows,
          'invnum',
          (row) => set.table(shops).get(row.invid).isWarehouse === '1',
        ),
      },
    };
  }),
];
