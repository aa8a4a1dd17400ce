import { createPickings } from '../../book/picking/createPickings';
import { finishPicking } from '../../book/picking/pickGoods';
import type { SampleTrade } from './SampleTrade';
import { mainShop } from './stockBills';
import { pickingOf, postOrder, stocked } from './warehouseBills';

const PICKERS = ['101', '106'] as const;

/**
 * In the main shop, picked goods of several orders of two customers, one of whom has two addresses, and orders to
 * pick of one customer that have different pickers. Another order of that customer is picked in two parts.
 */
export function postOrdersToCombine(trade: SampleTrade) {
  const { book, set } = trade;
  const { shopId } = mainShop;
  const styles = trade.stylesOnSale.filter((style) => stocked(trade, style, shopId).length > 1);
  const [first, second] = trade.customers.slice(10, 12);
  if (!styles.length || !first || !second) return;
  const author = { operatorId: PICKERS[0], time: trade.time };
  const orders = [first, first, first, second, second, second, second].map((customer, index) =>
    postOrder(trade, customer, styles[index % styles.length]!, shopId),
  );
  const addr = set.say(['广州市白云区站南路12号', '12 Station Road, Leeds']);
  book.edit(orders[0]!.id, { extra: { ...orders[0]!.extra, addr } }, author);
  for (const [index, order] of orders.entries()) {
    const pickerId = PICKERS[index % PICKERS.length];
    const [picking] = createPickings(book, set, [pickingOf(order)], author, { pickerId });
    if (index < 5) finishPicking(book, picking!, author);
  }
  // One order in two picking bills, if the others have left enough goods.
  if (stocked(trade, styles[0]!, shopId).length < 2) return;
  const { lines, ...picking } = pickingOf(postOrder(trade, second, styles[0]!, shopId));
  for (const part of [lines.slice(0, 1), lines.slice(1)]) {
    createPickings(book, set, [{ ...picking, lines: part }], author, { pickerId: PICKERS[0] });
  }
}
