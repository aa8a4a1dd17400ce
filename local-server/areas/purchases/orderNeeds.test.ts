/*
 * Checks how many pieces `orderNeedOps` still asks to be ordered from a provider while a
 * customer's order is purchased, received, billed and delivered. Most tests start from
 * `purchasedForOrder`, which sends the real requests and returns further steps bound to the same
 * order. The order of the steps is what is tested, since goods count as used up only after they
 * have arrived.
 */
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { orderNeedOps, purchaseOrderOps } from '@client/contract/purchaseOrders';
import { saleBillOps } from '@client/contract/saleBills';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { saleOrderOps } from '@client/contract/saleOrders';
import { SECOND_SHOP_LOGIN } from '../../seed/accounts';
import { styles } from '../../seed/goods';
import { salesCounters, scarves } from '../sales/testSales';

const openCounter = salesCounters();

/** A customer has ordered 10 pieces, and the shop has ordered them from their provider, except those `fromStock`. */
async function purchasedForOrder(params?: Record<string, string>, fromStock = 0) {
  const { send, dwid, set } = await openCounter(params);
  const { dwid: offerid } = set.table(styles).get('10001');
  const order = { clientid: dwid, action: 'add' as const };
  const { pk } = await send(saleOrderOps.save, { jsonparam: { ...order, details: [scarves(10)] } });
  // `transferFind` makes the server include sales bills that are still to be delivered, not only
  // the customer's orders.
  const needs = { offerid, clientid: dwid, transferFind: 1 as const };
  // Orders whatever is needed at the moment, so a test can call it again after the need has grown.
  // `originNum` repeats the loaded figure, which the server compares with the current one.
  const purchaseNeeded = async () => {
    const { details } = await send(orderNeedOps.load, { jsonparam: needs });
    return send(orderNeedOps.save, {
      jsonparam: {
        action: 'add',
        dwid: offerid,
        details: details.map(({ billid, num }) =>
          scarves(Number(num) - fromStock, 5, { billid, originNum: num }),
        ),
      },
    });
  };
  const purchase = await purchaseNeeded();
  return {
    send,
    purchase,
    // Receives everything that is still open on the first purchase order.
    receive: async () => {
      const { details: coming } = await send(purchaseBillOps.loadByOrder, {
        jsonparam: { billid: purchase.pk!, action: 'add' },
      });
      await send(purchaseBillOps.saveByOrder, {
        jsonparam: { action: 'add', billid: purchase.pk!, dwid: offerid, details: coming },
      });
    },
    purchaseNeeded,
    // One figure for each sold line with a need, so an empty list means that nothing has to be
    // ordered.
    needed: async () =>
      (await send(orderNeedOps.load, { jsonparam: needs })).details.map(({ num }) => Number(num)),
    // Without a number, everything still open on the order is billed.
    bill: async (num?: number) => {
      const { details: open } = await send(saleBillOps.loadByOrder, {
        jsonparam: { billid: pk, action: 'add' },
      });
      const details = open.map((line) => ({ ...line, num: num ?? line.num }));
      return send(saleBillOps.saveByOrder, { jsonparam: { action: 'add', billid: pk, dwid, details } });
    },
    deliver: async (billId: string, num: number) => {
      const {
        details: [line],
      } = await send(saleBillOps.load, { jsonparam: { pk: billId } });
      await send(saleDeliveryOps.deliverSales, {
        jsonParam: [{ dwId: dwid, details: [{ detId: line!.pk!, num }] }],
      });
    },
    // Spreads the loaded line, so its id stays and the purchases made for it still belong to it.
    reorder: async (num: number) => {
      const {
        details: [line],
      } = await send(saleOrderOps.load, { jsonparam: { pk } });
      return send(saleOrderOps.save, {
        jsonparam: { ...order, action: 'edit', pk, details: [{ ...line!, num }] },
      });
    },
  };
}

// Ending the order takes its 10 open pieces out of what was ordered, so they no longer cover the
// customer's 10.
test('goods are needed again after their purchase order was ended', async () => {
  const { send, purchase, needed } = await purchasedForOrder();
  expect(await needed()).toEqual([]);
  await send(purchaseOrderOps.finish, { pk: purchase.pk });
  expect(await needed()).toEqual([10]);
});

// Either way the 10 purchased pieces serve the bill. Delivered at once, they are used up;
// delivered separately, the open bill claims them first. Of the 14 pieces, 4 are left without
// cover.
test.each(['0', '1'])(
  'purchased goods are not needed again once they are billed, but further pieces are (separate deliveries: %s)',
  async (separate) => {
    const { needed, receive, bill, reorder } = await purchasedForOrder({
      sales_deliver_separate_mode: separate,
    });
    await receive();
    await bill();
    expect(await needed()).toEqual([]);
    await reorder(14);
    expect(await needed()).toEqual([4]);
  },
);

// 6 of 10 pieces are purchased. The 4 billed before the arrival come from the stock and leave the
// 6 for the open 6. After the arrival, billing 5 uses up 5, and the last one covers the last open
// piece.
test('purchased goods are not needed again while the customer gets the rest from the stock', async () => {
  const { needed, receive, bill } = await purchasedForOrder({}, 4);
  expect(await needed()).toEqual([4]);
  await bill(4);
  expect(await needed()).toEqual([]);
  await receive();
  expect(await needed()).toEqual([]);
  await bill(5);
  expect(await needed()).toEqual([]);
});

// The figures are the same, but here the need sits on the sales bill, and the deliveries reduce it
// instead of the bills.
test('the same where the goods are billed before they are delivered', async () => {
  const { needed, receive, bill, deliver } = await purchasedForOrder({ sales_deliver_separate_mode: '1' }, 4);
  const { pk = '' } = await bill();
  expect(await needed()).toEqual([4]);
  await deliver(pk, 4);
  expect(await needed()).toEqual([]);
  await receive();
  await deliver(pk, 5);
  expect(await needed()).toEqual([]);
});

// The second purchase of 4 is linked to the line of the sales bill, the first 10 to the order.
// Voiding the bill reopens 14 pieces on the order, which are covered only if the link through the
// voided bill is still followed.
test('goods that were purchased for a sales bill are there for its order once the bill is voided', async () => {
  const { send, needed, purchaseNeeded, bill, reorder } = await purchasedForOrder({
    sales_deliver_separate_mode: '1',
  });
  await reorder(14);
  const { pk = '' } = await bill();
  await purchaseNeeded();
  await send(saleBillOps.disable, { pk });
  expect(await needed()).toEqual([]);
});

// The sale is owed from the stock of the first shop, so for the second shop nothing is to be
// deducted.
test('an order that another shop delivers leaves the own stock as it is', async () => {
  const { send, as, set, dwid } = await openCounter();
  const { dwid: offerid } = set.table(styles).get('10001');
  await send(saleOrderOps.save, { jsonparam: { action: 'add', clientid: dwid, details: [scarves(10)] } });
  const {
    details: [need],
  } = await as(SECOND_SHOP_LOGIN)(orderNeedOps.load, { jsonparam: { offerid, clientid: dwid } });
  expect(need?.availableNum).toBe(need?.invnum);
});
