import { inventoryOps } from '@client/contract/inventory';
import { skuKey } from '../book/Bill';
import { billNames, skuNames } from '../book/billRows';
import { bookOf } from '../book/bookOf';
import { stockTakeKind } from '../book/kinds/stockTake';
import { stockOf } from '../book/stock';
import { firstPictureUrl } from '../core/addresses';
import { answer } from '../core/answer';
import { skus } from '../seed/goods';

export const inventoryAnswers = [
  answer(inventoryOps.loadStockTake, ({ jsonparam }, { set, origin }) => {
    const bill = bookOf(set).get(jsonparam.pk, stockTakeKind);
    const names = billNames(set, bill);
    const details = bill.lines.map((line) => {
      const { style, color, size } = skuNames(set, line);
      return {
        styleid: line.styleId,
        show_styleid: `${style.name},${style.code}`,
        colorid: line.colorId,
        show_colorid: color,
        sizeid: line.sizeId,
        show_sizeid: size,
        fileid: style.fileid,
        fileidSigned: firstPictureUrl(origin, style.fileid),
        num: line.num,
      };
    });
    return {
      pk: bill.id,
      billno: bill.billno,
      invid: bill.shopId,
      show_invid: names.shop,
      optime: bill.createdAt,
      show_deliver: names.staff,
      rem: bill.remark,
      totalnum: bill.totalNum,
      details,
    };
  }),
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
