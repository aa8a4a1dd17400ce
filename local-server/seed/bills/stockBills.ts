import { handlingOf } from '../../book/handleCounts';
import { countHandlingKind } from '../../book/kinds/countHandling';
import { purchaseKind } from '../../book/kinds/purchase';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { stockAdjustmentKind } from '../../book/kinds/stockAdjustment';
import { stockTakeKind } from '../../book/kinds/stockTake';
import { transferInKind } from '../../book/kinds/transferIn';
import { transferOutKind } from '../../book/kinds/transferOut';
import { pricedLine } from '../../book/lines';
import { followingLine } from '../../book/progress';
import { correctionLine } from '../../book/stockCorrections';
import { shops } from '../organisation';
import { type SampleTrade, skusOf } from './SampleTrade';
import { linesAtCost, MAIN_SHOP, OWNER } from './supplies';

export const mainShop = { shopId: MAIN_SHOP, staffId: OWNER };
export const secondShop = { shopId: '2', staffId: '105' };

/** An open order, one with a deposit, and one that is partly received. */
function postPurchaseOrders(trade: SampleTrade) {
  const [, , received] = trade.dice.pickSome(trade.stylesOnSale, 3).map((style, index) =>
    trade.post(purchaseOrderKind, {
      ...mainShop,
      partnerId: style.dwid,
      lines: linesAtCost(style, () => trade.dice.int(4, 12)),
      payments: trade.payments(mainShop.shopId, 'finpay_remit', index === 1 ? '500' : '0'),
    }),
  );
  if (!received) return;
  const lines = received.lines.slice(0, 2).map((line) => followingLine(received, line, '2'));
  trade.post(purchaseKind, { ...mainShop, partnerId: received.partnerId, sourceId: received.id, lines });
}

/** Lines for the SKUs of some styles that a shop has in stock. */
const stockedLines = (trade: SampleTrade, num: (stock: number) => number, shopId = MAIN_SHOP) =>
  trade.dice.pickSome(trade.stylesOnSale, 2).flatMap((style) =>
    skusOf(style)
      .filter((sku) => trade.inStock(shopId, sku) > 1)
      .map((sku) => {
        const { purprice } = style;
        return pricedLine(sku, {
          num: String(num(trade.inStock(shopId, sku))),
          price: purprice,
          cost: purprice,
        });
      }),
  );

/** A stock count with missing pieces, which has been handled, and one that has not. */
function postStockTakes(trade: SampleTrade) {
  const [handled] = [1, 0].map((mostMissing) => {
    const lines = stockedLines(trade, (stock) => stock - trade.dice.int(0, mostMissing));
    return trade.post(stockTakeKind, { ...mainShop, lines });
  });
  trade.post(countHandlingKind, { ...mainShop, ...handlingOf(trade.book, trade.set, [handled!]) });
}

/** Purchase orders, a transfer to each other shop, and two stock counts. */
export function postStockBills(trade: SampleTrade) {
  postPurchaseOrders(trade);
  for (const { id: invidref } of trade.set.table(shops).all()) {
    if (invidref === MAIN_SHOP) continue;
    trade.post(transferOutKind, { ...mainShop, lines: stockedLines(trade, () => 1), extra: { invidref } });
  }
  postStockTakes(trade);
}

/** A received transfer in each direction between the two shops, and one that the main shop still has to receive. */
export function postReceipts(trade: SampleTrade) {
  const routes = [
    { from: mainShop, to: secondShop, isReceived: true },
    { from: secondShop, to: mainShop, isReceived: true },
    { from: secondShop, to: mainShop, isReceived: false },
  ];
  for (const { from, to, isReceived } of routes) {
    const lines = stockedLines(trade, () => 1, from.shopId);
    const transfer = trade.post(transferOutKind, { ...from, lines, extra: { invidref: to.shopId } });
    if (!isReceived) continue;
    trade.post(transferInKind, {
      ...to,
      sourceId: transfer.id,
      lines: transfer.lines.map((line) => followingLine(transfer, line, line.num)),
      extra: { invidref: from.shopId },
    });
  }
}

/** Pieces that were found, and pieces that had to be thrown away. */
export function postAdjustments(trade: SampleTrade) {
  for (const difference of [2, -1]) {
    const lines = skusOf(trade.dice.pick(trade.stylesOnSale))
      .filter((sku) => trade.inStock(MAIN_SHOP, sku) > 1)
      .map((sku) => {
        const stock = trade.inStock(MAIN_SHOP, sku);
        return correctionLine(trade.set, sku, { before: String(stock), after: String(stock + difference) });
      });
    trade.post(stockAdjustmentKind, { ...mainShop, lines });
  }
}
