/*
 * Tests the purchase sums, the line exports and the hiding of amounts against a running test
 * service. All tests share one service and one shop, so what one test saves is still there for the
 * next. They therefore filter by provider, clean up where it matters, and depend on their order.
 */
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { purchaseOrderOps } from '@client/contract/purchaseOrders';
import { PurchaseSumTarget, purchaseSumOps } from '@client/contract/purchaseSums';
import type { Call } from '../../core/answer';
import { dayText } from '../../core/times';
import { exportTable } from '../../exports/exportTable';
import { ENGLISH_LOGIN } from '../../seed/accounts';
import { postRights } from '../../seed/organisation';
import { TestShop } from '../../TestShop';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';
import { charge } from '../sales/testSales';

let service: TestService;
let send: ReturnType<typeof testRequester>;
let shop: TestShop;
/**
 * Worked out once when the tests load, and used as both ends of the period for what is bought
 * today.
 */
const today = dayText(Date.now());

beforeAll(async () => {
  service = await TestService.start();
  shop = new TestShop(service);
  send = testRequester(service, ENGLISH_LOGIN);
});
afterAll(() => service.stop());

/**
 * A line of one style and colour at a price of 20, so only size and quantity vary. A negative
 * quantity makes it a return.
 */
const scarves = (sizeId: string, num: number) => ({
  ...{ mat_propdres_styleid: '10001', mat_propdres_colorid: '1', mat_propdres_sizeid: sizeId },
  ...{ num, price: 20 },
});

/** Orders 20 pieces, receives 8 of them in two sizes, and returns 2. */
async function buy(dwid: string) {
  const { pk: billid } = await send(purchaseOrderOps.save, {
    jsonparam: { action: 'add', dwid, details: [scarves('1', 12), scarves('2', 8)] },
  });
  // The receipt is first loaded from the order, so that its lines keep their link to the order's
  // lines. Only quantity and total are then changed, to 5 pieces for 100 and 3 pieces for 60.
  const receipt = await send(purchaseBillOps.loadByOrder, { jsonparam: { action: 'add', billid } });
  await send(purchaseBillOps.saveByOrder, {
    jsonparam: {
      ...{ action: 'add', dwid, billid, hashkey: `receipt ${dwid}`, invid: receipt.invid },
      details: receipt.details.map((line, index) => ({
        ...line,
        num: index ? 3 : 5,
        total: index ? 60 : 100,
      })),
    },
  });
  // The return is a bill of its own without an order, so it leaves the order's received quantity
  // at 8.
  await send(purchaseBillOps.save, { jsonparam: { action: 'add', dwid, details: [scarves('1', -2)] } });
}

test('orders show what is still to come, and purchases what was taken in and returned, in every grouping', async () => {
  await buy(shop.ann);
  // 12 and 8 pieces are ordered at 20, which makes 400. With 5 and 3 received, 20 - 8 = 12 are
  // still to come.
  const ordered = { num: '20', recvnum: '8', restnum: '12', cancelnum: '0', total: '400' };
  const period = { prodate1: today, prodate2: today };
  const { ordersByStyle, ordersByProvider, ordersByShop, orderDetail } = purchaseSumOps;
  for (const operation of [ordersByStyle, ordersByProvider, ordersByShop, orderDetail]) {
    expect((await send(operation as typeof ordersByStyle, { dwid: shop.ann, ...period })).sumrow).toEqual(
      ordered,
    );
  }

  // 8 pieces taken in less 2 returned make 6, and 160 - 40 makes 120. The count is 1, as the bill
  // with the return is not another purchase.
  const bought = { num: '6', asknum: '8', diffnum: '2', askcountnum: '1', total: '120' };
  const { byProvider, byCode, byClass, byBrand, returnsByProvider } = purchaseSumOps;
  for (const operation of [byProvider, byCode, byClass, byBrand]) {
    expect((await send(operation as typeof byProvider, { maindwid: shop.ann, ...period })).sumrow).toEqual(
      bought,
    );
  }
  // Returned quantity and amount are positive here, although the same 2 pieces lower the totals
  // above by 40.
  expect((await send(returnsByProvider, { maindwid: shop.ann })).dataList).toMatchObject([
    { id: shop.ann, backnum: '2', backsum: '40', backcount: '1' },
  ]);
});

test('charges are part of the purchases by provider, unless goods are asked for', async () => {
  const { pk } = await send(purchaseBillOps.save, {
    jsonparam: { action: 'add', dwid: shop.bob, details: [scarves('1', 3), charge('901', 1, 8)] },
  });
  const total = async (operation: typeof purchaseSumOps.byProvider, filter = {}) =>
    (await send(operation, { maindwid: shop.bob, ...filter })).sumrow?.total;
  // Three scarves at 20 and a charge of 8 make 68. The charge drops out when a style is asked for,
  // and it is not part of the sums by brand, which leaves 60 in both cases.
  expect(await total(purchaseSumOps.byProvider)).toBe('68');
  expect(await total(purchaseSumOps.byProvider, { styleid: '10001' })).toBe('60');
  expect(await total(purchaseSumOps.byBrand)).toBe('60');
  // The next test buys from the same provider and expects exactly 8 pieces, so this bill must not
  // count any more.
  await send(purchaseBillOps.disable, { pk });
});

test('the lines are exported one by one, and with a column per size', async () => {
  const dwid = shop.bob;
  await send(purchaseBillOps.save, {
    jsonparam: { action: 'add', dwid, details: [scarves('1', 5), scarves('2', 3)] },
  });
  // A minimal call for the exporter. Its run ignores what it is asked for and sends the one list
  // request for this provider, and so the filter does not depend on the exporter's parameters.
  const call = { set: shop.set, run: () => send(purchaseBillOps.lineList, { mainDwid: dwid, pagesize: 0 }) };
  const cells = async (target: string) => {
    // Quantity and amount are the last two columns in both exports, so their sums can be compared
    // even though the size columns differ in number.
    const { rows, sumRow } = await exportTable({ target }, call as unknown as Call);
    return { count: rows.length, sums: sumRow!.slice(-2) };
  };
  const lines = await cells(PurchaseSumTarget.lines);
  const joined = await cells(PurchaseSumTarget.linesWithSizeColumns);
  // The two sizes of one style and colour are two lines, but share a row once sizes are columns.
  expect(joined.count).toBeLessThan(lines.count);
  expect(joined.sums).toEqual(lines.sums);
  expect(lines.sums).toEqual(['8', '160']);
});

test('no list of purchases has amounts for a user who may not see them', async () => {
  await buy(shop.bob);
  // Takes the right to see purchase prices from the user. It is done after buying and is not
  // undone, so tests that need amounts have to come before this one.
  shop.set.table(postRights).add({
    ...{ id: '1', trees: {}, params: {}, dataRights: {} },
    columns: { purprice: '0' },
  });
  const lists = [
    ...Object.values(purchaseSumOps).map((operation) => send(operation as typeof purchaseSumOps.byCode, {})),
    send(purchaseBillOps.lineList, {}),
  ];
  for (const { dataList = [], sumrow } of await Promise.all(lists)) {
    // An empty list would pass the checks below without proving anything.
    expect(dataList.length).toBeGreaterThan(0);
    // The row of sums is checked too, since a total there would give away what the rows hide.
    for (const row of [...dataList, sumrow]) {
      for (const amount of ['total', 'backsum', 'price', 'mat_money', 'realprice', 'diffsum']) {
        expect(row).not.toHaveProperty(amount);
      }
    }
  }
});
