import type { Bill } from '../../book/Bill';
import { requisitionKind } from '../../book/kinds/requisition';
import { transferOutKind } from '../../book/kinds/transferOut';
import { pricedLine } from '../../book/lines';
import { finish, followingLine } from '../../book/progress';
import type { Style } from '../goods';
import { type SampleTrade, skusOf } from './SampleTrade';
import { mainShop, secondShop } from './stockBills';

/** Asks the main shop for goods of one style that it has in stock. */
function postRequisition(trade: SampleTrade): Bill {
  const stockedSkus = (style: Style) =>
    skusOf(style).filter((sku) => trade.inStock(mainShop.shopId, sku) > 2);
  const style = trade.dice.pick(trade.stylesOnSale.filter((one) => stockedSkus(one).length));
  const { purprice: price } = style;
  return trade.postWithoutStock(requisitionKind, {
    ...secondShop,
    lines: stockedSkus(style)
      .slice(0, 3)
      .map((sku) => pricedLine(sku, { num: '4', price, cost: price })),
    extra: { targetinvid: mainShop.shopId },
  });
}

/** The second shop asks the main shop: an open requisition, one that was sent in part, and one that was ended. */
export function postRequisitions(trade: SampleTrade) {
  postRequisition(trade);
  for (const isEnded of [false, true]) {
    const requisition = postRequisition(trade);
    trade.wait(5);
    trade.post(transferOutKind, {
      ...mainShop,
      sourceId: requisition.id,
      lines: requisition.lines.map((line) => followingLine(requisition, line, '2')),
      extra: { invidref: requisition.shopId },
    });
    if (isEnded) finish(trade.book, requisition, trade.authorOf(requisition));
  }
}
