import { type StockAdjustmentBody, stockAdjustmentOps } from '@client/contract/inventory';
import { billNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { readFigure } from '../../book/forms/readLines';
import { saveResult } from '../../book/forms/saveBill';
import { authorOf } from '../../book/journal';
import { stockAdjustmentKind } from '../../book/kinds/stockAdjustment';
import { lineRow, lineSelection } from '../../book/lineRows';
import { skuStock } from '../../book/stock';
import { correctionLine, correctionOf } from '../../book/stockCorrections';
import { getStockPlace } from '../../book/stockPlaces';
import { stockShopOf } from '../../book/stockShopOf';
import { answer, type Call } from '../../core/answer';
import { sumOf } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { styles } from '../../seed/goods';

function adjustStock(call: Call, { hashkey, styleid, invid, details }: StockAdjustmentBody) {
  requireRight(call);
  const { set } = call;
  const book = bookOf(set);
  book.refuseRepeat(hashkey);
  const style = set.table(styles).get(String(styleid));
  if (style.comboFlag === '1') {
    throw new Refusal(['组合款不能调整库存', 'The stock of a combination style cannot be adjusted.']);
  }
  const shopId = getStockPlace(set, String(invid)).id;
  const lines = details.flatMap(({ colorid, sizeid, num }) => {
    const difference = readFigure(num);
    const sku = { styleId: style.id, colorId: String(colorid), sizeId: String(sizeid) };
    const before = skuStock(book, stockShopOf(set, shopId), sku);
    return difference === '0'
      ? []
      : [correctionLine(set, sku, { before, after: sumOf([before, difference]) })];
  });
  if (!lines.length) throw new Refusal(['库存没有变化', 'The stock has not changed.']);
  return saveResult(book.post(stockAdjustmentKind, { shopId, lines }, { ...authorOf(call), hashkey }));
}

export const stockAdjustmentAnswers = [
  answer(stockAdjustmentOps.save, ({ jsonparam }, call) => adjustStock(call, jsonparam)),
  answer(stockAdjustmentOps.list, (params, call) =>
    listOf(
      bookOf(call.set)
        .lines(stockAdjustmentKind)
        .filter(isListedFor(call, stockAdjustmentKind))
        .map((line) => {
          const { before, after } = correctionOf(line);
          const opname = billNames(call.set, line.bill).operator;
          return { ...lineRow(call.set, line), opname, beforenum: before, afternum: after };
        }),
      params,
      lineSelection(call, stockAdjustmentKind),
    ),
  ),
];
