/*
 * Answers the request for one stored stock count. The bill is looked up by its key as a stock
 * count, and each of its lines becomes a detail with the names and picture of its goods.
 */
import { inventoryOps } from '@client/contract/inventory';
import { billNames, skuNames } from '../book/billRows';
import { bookOf } from '../book/bookOf';
import { stockTakeKind } from '../book/kinds/stockTake';
import { firstPictureUrl } from '../core/addresses';
import { answer } from '../core/answer';

export const inventoryAnswers = [
  answer(inventoryOps.loadStockTake, ({ jsonparam }, { set, origin }) => {
    const bill = bookOf(set).get(jsonparam.pk, stockTakeKind);
    const names = billNames(set, bill);
    const details = bill.lines.map((line) => {
      // The ids come from the line itself, the texts from the goods' records. Style name and code
      // share one field, joined by a comma.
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
];
