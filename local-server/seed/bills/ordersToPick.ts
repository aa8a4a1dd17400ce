/*
 * Posts orders of the main shop with pickings at different stages, orders to be picked in the
 * warehouse, and a requisition from the shop to the warehouse. Goods are chosen by the stock at
 * the time of the call, so the bills that bring goods in must be posted before.
 */
import type { Bill } from '../../book/Bill';
import { requisitionKind } from '../../book/kinds/requisition';
import { pricedLine } from '../../book/lines';
import { createPickings } from '../../book/picking/createPickings';
import { mergePickings } from '../../book/picking/mergePickings';
import { finishPicking, startPicking } from '../../book/picking/pickGoods';
import { WAREHOUSE } from '../params';
import type { Partner } from '../partners';
import { type SampleTrade, skusOf } from './SampleTrade';
import { mainShop } from './stockBills';
import { pickingOf, postOrder, stocked } from './warehouseBills';

const OWNER = '101';

/** An order for goods that the shop or warehouse has. */
function postStockedOrder(trade: SampleTrade, customer: Partner | undefined, shopId: string): Bill {
  // A style qualifies if more than one entry of it is stocked in that shop. Without such a style
  // the first one on sale is ordered all the same, which is why postOrdersToPick stops early when
  // nothing is on sale.
  const style = trade.stylesOnSale.find((one) => stocked(trade, one, shopId).length > 1);
  return postOrder(trade, customer ?? trade.regularCustomer, style ?? trade.stylesOnSale[0]!, shopId);
}

/** Picking tasks of the main shop in every state, one of them merged, and two orders that wait to be picked. */
function postShopPickings(trade: SampleTrade) {
  const { book, set } = trade;
  // With too few customers some of these are undefined, and postStockedOrder then takes the
  // regular customer.
  const [waiting, toPick, picking, picked, merged] = trade.customers.slice(3, 8);
  const orderOf = (customer?: Partner) => postStockedOrder(trade, customer, mainShop.shopId);
  const author = { operatorId: OWNER, time: trade.time };
  // Every call posts a new order and makes one picking from it, so two calls for the same customer
  // give two pickings that can be merged.
  const create = (customer?: Partner, pickerId = '') =>
    createPickings(book, set, [pickingOf(orderOf(customer))], author, { pickerId })[0]!;
  // These two orders get no picking and so stay waiting.
  orderOf(waiting);
  orderOf(waiting);
  create(toPick);
  startPicking(book, create(picking, OWNER), author);
  finishPicking(book, create(picked, OWNER), author);
  mergePickings(book, set, [create(merged), create(merged)], author);
}

/** The main shop asks the warehouse for more than it has of one SKU. */
function postRequisitionToWarehouse(trade: SampleTrade) {
  const skus = trade.stylesOnSale.flatMap((style) => skusOf(style).map((sku) => ({ ...sku, style })));
  const stockedSkus = skus
    .map(({ style, ...sku }) => ({ sku, style, num: trade.inStock(WAREHOUSE, sku) }))
    .filter(({ num }) => num > 0)
    .sort((a, b) => a.num - b.num);
  // The sort puts the scarcest SKUs first, and each line asks for two more than the warehouse has:
  // a stock of 3 becomes '5'.
  const lines = stockedSkus
    .slice(0, 2)
    .map(({ sku, style: { purprice }, num }) =>
      pricedLine(sku, { num: String(num + 2), price: purprice, cost: purprice }),
    );
  if (!lines.length) return;
  trade.postWithoutStock(requisitionKind, { ...mainShop, lines, extra: { targetinvid: WAREHOUSE } });
}

export function postOrdersToPick(trade: SampleTrade) {
  if (!trade.stylesOnSale.length) return;
  postShopPickings(trade);
  for (const customer of trade.customers.slice(4, 7)) postStockedOrder(trade, customer, WAREHOUSE);
  postRequisitionToWarehouse(trade);
}
