import type { BillLine } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { skuGoods } from '../../book/skuGoods';
import type { Call } from '../../core/answer';

/** Looks up the colour and size that were ordered before others took their place. */
export function orderedSkus(call: Pick<Call, 'set' | 'origin'>) {
  const book = bookOf(call.set);
  const goodsOf = skuGoods(call);
  return ({ styleId, source }: BillLine) => {
    const change = source && book.get(source.billId).marks.skuChanges?.[source.lineId];
    if (!change) return { origMatId: '', origColorAndSize: '' };
    const { matId, color, size } = goodsOf({ ...change, styleId });
    return { origMatId: matId, origColorAndSize: `${color} / ${size}` };
  };
}
