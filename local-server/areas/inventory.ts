import { inventoryOps } from '@client/contract/inventory';
import { skuKey } from '../book/Bill';
import { bookOf } from '../book/bookOf';
import { stockOf } from '../book/stock';
import { answer } from '../core/answer';
import { skus } from '../seed/goods';

export const inventoryAnswers = [
  answer(inventoryOps.current, ({ propdresStyleids, invid }, { set }) => {
    const styleIds = new Set(propdresStyleids.split(','));
    const stock = new Map(
      stockOf(bookOf(set), { shopId: String(invid) }).map((sku) => [skuKey(sku), sku.num]),
    );
    const dataList = set
      .table(skus)
      .all()
      .filter(({ styleid }) => styleIds.has(styleid))
      .map(({ styleid, colorid, sizeid }) => ({
        styleid,
        colorid,
        sizeid,
        availStockNum: stock.get(skuKey({ styleId: styleid, colorId: colorid, sizeId: sizeid })) ?? '0',
      }));
    return { dataList };
  }),
];
