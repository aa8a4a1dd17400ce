/*
 * Puts the sample warehouse's goods on shelves and takes orders through picking. An order is
 * posted as a bill, pickingOf turns it into a picking, createPickings books that, and
 * startPicking, finishPicking and sendPicked carry it further. Which SKUs take part depends on the
 * stock that the trade counts at that moment, so the opening stock has to be posted before.
 */
import { PickingBillType } from '@client/contract/warehouse';
import type { Bill, LineInput, SkuIds } from '../../book/Bill';
import { locationMoveKind } from '../../book/kinds/locationMove';
import { putAwayKind } from '../../book/kinds/putAway';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { DEFAULT_LOCATION, RETURNS_LOCATION } from '../../book/LocationStock';
import { pricedLine } from '../../book/lines';
import { createPickings, type Picking } from '../../book/picking/createPickings';
import { finishPicking, startPicking } from '../../book/picking/pickGoods';
import { sendPicked } from '../../book/picking/sendPicked';
import { followingLine } from '../../book/progress';
import { deliversSeparately } from '../../core/deliversSeparately';
import { filterRows } from '../../core/sums';
import type { Style } from '../goods';
import { locations } from '../locations';
import { WAREHOUSE } from '../params';
import type { Partner } from '../partners';
import { type SampleTrade, skusOf } from './SampleTrade';
import { linesAtCost, MAIN_SHOP } from './supplies';

const OWNER = '101';
const SELLER = '103';
const KEEPER = '106';
const PICKER = '110';

/**
 * Shared by the bills that move goods between locations inside the warehouse.
 */
const head = { shopId: WAREHOUSE, staffId: KEEPER };

/**
 * At 12 pieces or more, even the smallest share moved below, a tenth, still comes to a whole
 * piece.
 */
export const stocked = (trade: SampleTrade, style: Style, shopId = WAREHOUSE) =>
  skusOf(style).filter((sku) => trade.inStock(shopId, sku) >= 12);

/** Half of what is there of a style, or less. */
const movedLines = (trade: SampleTrade, style: Style, share: number) =>
  stocked(trade, style).map((sku) => {
    // Rounded down, so that no more is moved than the share allows: half of 25 pieces gives 12.
    const num = String(Math.floor(trade.inStock(WAREHOUSE, sku) * share));
    return pricedLine(sku, { num, price: style.purprice, cost: style.purprice });
  });

/** Puts goods on the shelves of the warehouse, one style on each, and some among the returned goods. */
function fillLocations(trade: SampleTrade, styles: Style[]) {
  const shelves = filterRows(trade.set.table(locations).all(), { invId: WAREHOUSE });
  for (const [index, { id: onLocatId }] of shelves.entries()) {
    // Styles repeat when there are more shelves than styles: with 8 styles, the ninth shelf gets
    // the first one again.
    const lines = movedLines(trade, styles[index % styles.length]!, 0.5);
    trade.post(putAwayKind, { ...head, lines, extra: { offLocatId: DEFAULT_LOCATION, onLocatId } });
  }
  const extra = { offLocatId: DEFAULT_LOCATION, onLocatId: RETURNS_LOCATION };
  trade.post(locationMoveKind, { ...head, lines: movedLines(trade, styles.at(-1)!, 0.1), extra });
}

/**
 * One entry becomes one bill line, so the same SKU may occur twice in an order.
 */
interface WantedSku {
  style: Style;
  sku: SkuIds;
  num: string;
}

/** An order of the main shop that the warehouse delivers, or another shop. */
function postOrderOf(
  trade: SampleTrade,
  customer: Partner,
  wanted: WantedSku[],
  stockShopId = WAREHOUSE,
): Bill {
  // Customers pay the wholesale price less their own discount, while the cost stays at the
  // purchase price.
  const lines = wanted.map(({ style, sku, num }) =>
    pricedLine(sku, { num, price: style.stdprice2, discount: customer.discount, cost: style.purprice }),
  );
  const order = { shopId: MAIN_SHOP, stockShopId, staffId: SELLER, partnerId: customer.id, lines };
  // The account set decides how an order is booked: as a sale whose goods follow later, or as a
  // sale order. Callers get a bill either way, and pickingOf reads the same fields from both.
  return deliversSeparately(trade.set)
    ? trade.post(saleKind, { ...order, deliversLater: true })
    : trade.post(saleOrderKind, { ...order, extra: { orderType: '1' } });
}

/** Orders three pieces each of some SKUs of a style. */
export function postOrder(
  trade: SampleTrade,
  customer: Partner,
  style: Style,
  stockShopId = WAREHOUSE,
): Bill {
  // Takes fewer than three SKUs if fewer are well stocked, and none at all gives an order without
  // lines.
  const wanted = stocked(trade, style, stockShopId)
    .slice(0, 3)
    .map((sku) => ({ style, sku, num: '3' }));
  return postOrderOf(trade, customer, wanted, stockShopId);
}

/**
 * Asks for the full quantity of every order line. `sourceId` and followingLine tie the picking to
 * the order and its lines.
 */
export const pickingOf = (order: Bill): Picking => ({
  billType: PickingBillType.Order,
  sourceId: order.id,
  partnerId: order.partnerId,
  shopId: order.shopId,
  stockShopId: order.stockShopId,
  lines: order.lines.map((line) => followingLine(order, line, line.num)),
});

/** A task of which one SKU lies on two shelves, and both customers want it from the second. */
function postTaskByLocation(trade: SampleTrade, style: Style) {
  const { book, set } = trade;
  // Takes the first and the fourth shelf, so the warehouse needs at least four locations.
  const [first, , , fourth] = filterRows(set.table(locations).all(), { invId: WAREHOUSE });
  const sku = stocked(trade, style)[0]!;
  // The first shelf gets 3 pieces, too few for the order of 4 below. The fourth gets 8, enough for
  // both orders, 4 + 1 = 5.
  for (const [onLocatId, num] of [
    [first!.id, '3'],
    [fourth!.id, '8'],
  ] as const) {
    const lines = [pricedLine(sku, { num, price: style.purprice, cost: style.purprice })];
    trade.post(putAwayKind, { ...head, lines, extra: { offLocatId: DEFAULT_LOCATION, onLocatId } });
  }
  // The third and fourth customers order. Both pickings go into one createPickings call, which
  // makes them a common task.
  const pickings = ['4', '1'].map((num, index) =>
    pickingOf(postOrderOf(trade, trade.customers[index + 2]!, [{ style, sku, num }])),
  );
  createPickings(book, set, pickings, { operatorId: KEEPER, time: trade.time }, { pickerId: KEEPER });
}

/** A task of the main shop, which has no locations. One SKU is on two lines. */
function postTaskByRows(trade: SampleTrade) {
  const { book, set } = trade;
  // Six pieces cover the order below, which takes 2 + 2 = 4 of the first SKU and 2 of the second.
  const inShop = (sku: SkuIds) => trade.inStock(MAIN_SHOP, sku) >= 6;
  const style = trade.stylesOnSale.find((each) => skusOf(each).filter(inShop).length > 1);
  // Without a style that has two such SKUs there is no order and no task.
  if (!style) return;
  const [first, second] = skusOf(style).filter(inShop) as [SkuIds, SkuIds];
  const wanted = [first, second, first].map((sku) => ({ style, sku, num: '2' }));
  const picking = pickingOf(postOrderOf(trade, trade.customers[2]!, wanted, MAIN_SHOP));
  createPickings(book, set, [picking], { operatorId: SELLER, time: trade.time }, { pickerId: OWNER });
}

/** Goods on shelves, orders that the warehouse delivers, and picking bills of all kinds in every state. */
export function postWarehouseBills(trade: SampleTrade) {
  const { book, set } = trade;
  // More than two stocked SKUs, so that each order from postOrder can fill its three lines.
  const all = trade.stylesOnSale.filter((style) => stocked(trade, style).length > 2);
  const styles = all.slice(0, 8);
  // Leaves before the remainders below would divide by zero styles.
  if (!styles.length) return;
  fillLocations(trade, styles);

  const author = { operatorId: KEEPER, time: trade.time };
  // One picking goes in, so the first bill returned is the one wanted.
  const create = (picking: Picking, pickerId = PICKER) =>
    createPickings(book, set, [picking], author, { pickerId })[0]!;
  // Seven customers order, each a style in turn. The first order is skipped here and stays without
  // a picking bill.
  const [, toPick, picking, picked, reserved, sent, cancelled] = trade.customers
    .slice(3, 10)
    .map((customer, index) => pickingOf(postOrder(trade, customer, styles[index % styles.length]!)));
  if (!toPick || !picking || !picked || !reserved || !sent || !cancelled) return;
  // An empty picker id leaves this one unassigned. The next ones are started, finished, finished
  // and reserved, finished and sent, and cancelled.
  create(toPick, '');
  startPicking(book, create(picking), author);
  finishPicking(book, create(picked), author);
  book.mark(finishPicking(book, create(reserved), author).id, { isReserved: true }, author);
  const [delivery] = sendPicked(book, [finishPicking(book, create(sent), author)], author);
  // Owed goods count as gone since they were sold.
  if (delivery?.kind === saleKind) trade.countStock(delivery);
  book.disable(create(cancelled).id, author);

  // Only the first style is certain after the check above, so the later uses fall back to it.
  const [first, second, third] = styles as [Style, Style?, Style?];
  // Builds a picking without a source bill: one piece each of at most two SKUs. `more` comes last
  // and can override the defaults.
  const byHand = (billType: PickingBillType, style: Style, more: Partial<Picking> = {}) => {
    const lines: LineInput[] = linesAtCost(style, () => 1).slice(0, 2);
    return create({ billType, shopId: WAREHOUSE, stockShopId: WAREHOUSE, lines, ...more });
  };
  finishPicking(book, byHand(PickingBillType.Transfer, first, { receiverId: '2' }), author);
  byHand(PickingBillType.ReturnFactory, second ?? first, { partnerId: (second ?? first).dwid });
  byHand(PickingBillType.Other, third ?? first);

  // The ninth style isn't among the eight given to fillLocations, so that step has put none of it
  // on a shelf.
  if (all[8]) postTaskByLocation(trade, all[8]);
  postTaskByRows(trade);
}
