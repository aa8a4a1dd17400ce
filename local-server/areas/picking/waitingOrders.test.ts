/*
 * Runs the list of waiting orders, the change of colour or size, and picking and delivery against
 * a started test service. The tests share one service and one account set, and each begins with
 * postOrder, which empties the book and posts the same purchase and order. They send requests as a
 * client would, then compare the waiting lines, and in places the book itself, with the expected
 * figures.
 */
import { type WaitingLine, waitingOrderOps } from '@client/contract/ordersToPick';
import { pickingBillOps } from '@client/contract/pickingBills';
import { pickingTaskOps } from '@client/contract/pickingTasks';
import { PickingOrderType } from '@client/contract/warehouse';
import type { Bill } from '../../book/Bill';
import { bookOf, emptyBookOf } from '../../book/bookOf';
import { purchaseKind } from '../../book/kinds/purchase';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { pricedLine, withNum } from '../../book/lines';
import { skuStock } from '../../book/stock';
import type { AccountSet } from '../../core/AccountSet';
import { ENGLISH_LOGIN } from '../../seed/accounts';
import { styles } from '../../seed/goods';
import { WAREHOUSE } from '../../seed/params';
import { partners } from '../../seed/partners';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

const by = { operatorId: '106' };
const SHOP = '1';

let service: TestService;
let set: AccountSet;
let send: ReturnType<typeof testRequester>;
// The service must be running before the requester and the login can use it, and the account set
// is found through the unit id that the login returns.
beforeAll(async () => {
  service = await TestService.start();
  send = testRequester(service, ENGLISH_LOGIN);
  set = service.state.accountSet(service.login(ENGLISH_LOGIN).extProps.bizUnitId);
});
afterAll(() => service.stop());

/** An order of 5 pieces of one SKU, of which the warehouse has 3. */
function postOrder(): { order: Bill; otherColor: string } {
  // Bills of an earlier test would add to the stock and to the list, so the book is emptied first.
  emptyBookOf(set);
  // A comma in the colour ids means at least two colours, which the tests need to have another one
  // to change to.
  const style = set
    .table(styles)
    .all()
    .find(({ colorids }) => colorids.includes(','))!;
  const [colorId = '', otherColor = ''] = style.colorids.split(',');
  const sku = { styleId: style.id, colorId, sizeId: style.sizeids.split(',')[0]! };
  const lineOf = (num: string) => pricedLine(sku, { num, price: '50', cost: '50' });
  const book = bookOf(set);
  // This purchase is the only source of stock, so the warehouse holds exactly 3.
  book.post(purchaseKind, { shopId: WAREHOUSE, partnerId: '3001', lines: [lineOf('3')] }, by);
  const partnerId = set.table(partners).all()[0]!.id;
  // The order belongs to shop 1 but takes its goods from the warehouse, which is why it shows in
  // the warehouse's list.
  const order = book.post(
    saleOrderKind,
    { shopId: '1', stockShopId: WAREHOUSE, partnerId, lines: [lineOf('5')] },
    by,
  );
  return { order, otherColor };
}

/**
 * Flattens the orders to their lines. The given filter is spread last, so a test can also replace
 * the defaults.
 */
async function waiting(filter = {}) {
  const { data } = await send(waitingOrderOps.list, {
    jsonParam: { targetInvId: WAREHOUSE, orderType: PickingOrderType.saleOrder, ...filter },
  });
  return data!.rows.flatMap(({ items }) => items);
}
const figures = async () => (await waiting()).map(({ planNum, pickableNum }) => [planNum, pickableNum]);

test('the list has what is open and not being picked, and what the free stock allows', async () => {
  const { order } = postOrder();
  // All 5 pieces are open, but only 3 are in stock.
  expect(await figures()).toEqual([[5, 3]]);
  const items = [{ orderId: order.id, orderDetId: order.lines[0]!.id, planNum: 2 }];
  const jsonParam = { rows: [{ items }], hashkey: 'once' };
  const { pickBillIds } = (await send(pickingBillOps.create, { jsonParam })).data!;
  // The same hashkey a second time is refused, so a repeated request does not make a second
  // picking bill.
  await expect(send(pickingBillOps.create, { jsonParam })).rejects.toThrow('already been saved');
  // The 2 pieces in the picking bill lower both figures: 5 - 2 = 3 open and 3 - 2 = 1 pickable.
  expect(await figures()).toEqual([[3, 1]]);
  expect(await waiting({ hasStock: 1, keyWord: order.billno, stylePreciseSearch: '1' })).toHaveLength(1);
  // A precise search wants the whole bill number, so one without its first character finds
  // nothing.
  expect(await waiting({ keyWord: order.billno.slice(1), stylePreciseSearch: '1' })).toEqual([]);
  await send(pickingTaskOps.cancel, { jsonParam: { pickingBillId: pickBillIds } });
  // Cancelling the task frees its 2 pieces again.
  expect(await figures()).toEqual([[5, 3]]);
});

test('goods of a shop that are delivered from the list of a warehouse leave the warehouse', async () => {
  const { order } = postOrder();
  const book = bookOf(set);
  const lines = order.lines.map(({ id: _, ...line }) => withNum(line, '2'));
  // No stock shop is given here, unlike in postOrder, so the order is found under the shop itself
  // by the invId filter below.
  book.post(saleOrderKind, { shopId: SHOP, partnerId: order.partnerId, lines }, by);
  const jsonParam = { targetInvId: WAREHOUSE, invId: SHOP, orderType: PickingOrderType.saleOrder };
  const { rows } = (await send(waitingOrderOps.list, { jsonParam })).data!;
  // Only the shop's order is listed. Its 2 pieces are covered by the 3 that are free in the
  // warehouse.
  expect(rows).toMatchObject([{ shopId: SHOP, items: [{ planNum: 2, pickableNum: 2, freeNum: 3 }] }]);
  await send(pickingBillOps.deliverDirectly, { jsonParam: { rows } });
  const [sku] = lines;
  // The warehouse goes from 3 to 1, and the shop, which had none, stays at 0 instead of falling to
  // -2.
  expect([skuStock(book, WAREHOUSE, sku!), skuStock(book, SHOP, sku!)]).toEqual(['1', '0']);
});

test('changed pieces are a line of their own until the change is cancelled', async () => {
  const { order, otherColor } = postOrder();
  const [line] = order.lines;
  const change = (colorId: string, chgNum: number) =>
    send(waitingOrderOps.changeSku, {
      jsonParam: {
        orderId: order.id,
        orderDetId: line!.id,
        details: [{ styleId: line!.styleId, sizeId: line!.sizeId, colorId, chgNum }],
      },
    });
  // One more than the 5 open pieces is refused.
  await expect(change(otherColor, 6)).rejects.toThrow('neither sent nor being picked');
  // The line's own colour with its own size is no change.
  await expect(change(line!.colorId, 1)).rejects.toThrow('other colours or sizes');
  await change(otherColor, 2);
  const [rest, changed] = await waiting();
  expect([rest, changed]).toMatchObject([
    { planNum: 3, changeSku: false },
    { planNum: 2, changeSku: true, colorId: otherColor },
  ]);
  // The change is looked up by the id of the new line, which the list returned after the edit.
  const jsonParam = { orderId: order.id, orderDetId: changed!.orderDetId };
  expect((await send(waitingOrderOps.skuChanges, { jsonParam })).data?.rows).toMatchObject([
    { chgNum: 2, color: changed!.color, __preColorName: `${rest!.color} / ${rest!.size}` },
  ]);
  await send(waitingOrderOps.cancelSkuChange, { jsonParam });
  // The 2 pieces rejoin the 3 that stayed, so a single line of 5 is left.
  expect(await waiting()).toMatchObject([{ planNum: 5, colorId: line!.colorId }]);
});

test('a line that was changed whole is restored', async () => {
  const { order, otherColor } = postOrder();
  const [line] = order.lines;
  await send(waitingOrderOps.changeSku, {
    jsonParam: {
      orderId: order.id,
      orderDetId: line!.id,
      details: [{ styleId: line!.styleId, sizeId: line!.sizeId, colorId: otherColor, chgNum: 5 }],
    },
  });
  // With all 5 pieces changed no source line remains, and the only waiting line is the new one.
  const [changed] = await waiting();
  await send(waitingOrderOps.cancelSkuChange, {
    jsonParam: { orderId: order.id, orderDetId: changed!.orderDetId },
  });
  // The restored line has an id without an entry in the change marks, so it no longer counts as
  // changed.
  expect(await waiting()).toMatchObject([{ planNum: 5, colorId: line!.colorId, changeSku: false }]);
});

test('pieces of a changed line that were neither sent nor are being picked are changed back', async () => {
  const { order, otherColor } = postOrder();
  const [line] = order.lines;
  const { styleId, sizeId, colorId } = line!;
  const details = [{ styleId, sizeId, colorId: otherColor, chgNum: 5 }];
  await send(waitingOrderOps.changeSku, {
    jsonParam: { orderId: order.id, orderDetId: line!.id, details },
  });
  const [{ orderDetId }] = (await waiting()) as [WaitingLine];
  const changed = { orderId: order.id, orderDetId };
  // The same request is sent twice, first to deliver 1 piece and then to put 1 into a picking
  // bill. Of the 5 changed pieces, 3 stay free.
  const jsonParam = { rows: [{ items: [{ ...changed, planNum: 1 }] }] };
  await send(pickingBillOps.deliverDirectly, { jsonParam });
  await send(pickingBillOps.create, { jsonParam });
  await send(waitingOrderOps.cancelSkuChange, { jsonParam: changed });
  expect(await waiting()).toMatchObject([{ planNum: 3, colorId }]);
  // The changed line keeps the sent piece and the one being picked. The other 3 form a new line,
  // as the source was changed whole.
  expect(bookOf(set).get(order.id).lines).toMatchObject([
    { num: '2', colorId: otherColor },
    { num: '3', colorId },
  ]);
  // The changed line still exists, but none of its 2 pieces is free, so a second cancel is
  // refused.
  await expect(send(waitingOrderOps.cancelSkuChange, { jsonParam: changed })).rejects.toThrow('were sent');
});
