import { deliveryAheadKind } from '../../book/kinds/deliveryAhead';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { withNum } from '../../book/lines';
import type { SampleTrade } from './SampleTrade';
import { mainShop } from './stockBills';
import { linesAtCost } from './supplies';

/**
 * Goods on their way from one provider: two orders of the same SKUs, and two deliveries that have arrived ahead of
 * their purchase bill, the second with a piece to return.
 */
export function postArrivals(trade: SampleTrade) {
  const style = trade.dice.pick(trade.stylesOnSale);
  const bill = { ...mainShop, partnerId: style.dwid };
  const lines = (num: number) => linesAtCost(style, () => num).slice(0, 3);
  for (const num of [2, 3]) trade.post(purchaseOrderKind, { ...bill, lines: lines(num) });
  for (const returned of [[], ['-1']]) {
    const [first, ...others] = lines(3);
    const returns = returned.map((num) => withNum(first!, num));
    trade.post(deliveryAheadKind, { ...bill, lines: [first!, ...others, ...returns] });
  }
}
