/*
 * Spends a customer's points through sales bills and orders, then reads the balance back with the
 * same request that a client sends. `openPointsCounter` gives each test its starting balance and
 * the calls bound to that customer. Since a balance is the stored score less what valid bills and
 * orders take, the tests follow one discount from order to delivery, edit, ending and clean-up,
 * where it must count exactly once.
 */
import type { BillLineBody } from '@client/contract/bills';
import { customerOps } from '@client/contract/customers';
import { saleBillOps } from '@client/contract/saleBills';
import { saleOrderOps } from '@client/contract/saleOrders';
import { scoreOps } from '@client/contract/scores';
import { settingOps } from '@client/contract/settings';
import { charge, salesCounters, scarves } from '../areas/sales/testSales';

const openCounter = salesCounters();

/** A discount that takes `points`. A point is worth a cent. */
const discount = (points: number) => charge('906', -1, points / 100);

/** A customer with 1,000 points. */
async function openPointsCounter() {
  const counter = await openCounter();
  const { send, dwid, sell } = counter;
  await send(scoreOps.adjust, { jsonparam: { dwid, score: '1000' } });
  return {
    ...counter,
    points: async () => Number((await send(customerOps.balanceAndScore, { dwid })).score),
    // `more` is spread last, so a test can turn the sale into an edit, hold it or give it another
    // customer.
    sellWith: (points: number, more = {}) => sell({ details: [scarves(3), discount(points)], ...more }),
    order: (details: BillLineBody[]) =>
      send(saleOrderOps.save, { jsonparam: { action: 'add', clientid: dwid, details } }),
    deliver: (billid: string, details: BillLineBody[]) =>
      send(saleBillOps.saveByOrder, { jsonparam: { action: 'add', billid, dwid, details } }),
  };
}

test('an order and its deliveries take their points once', async () => {
  const { send, dwid, order, deliver, points } = await openPointsCounter();
  const { pk } = await order([scarves(5), discount(700)]);
  expect(await points()).toBe(300);

  // The discount moves from the order to this bill: an order takes only charges still to come, so
  // the 700 isn't taken twice.
  const first = await deliver(pk, [scarves(2), discount(700)]);
  await deliver(pk, [scarves(3)]);
  expect(await points()).toBe(300);
  const { dataList = [] } = await send(scoreOps.details, { dwid });
  expect(dataList.filter(({ billno }) => billno)).toMatchObject([{ score: '-700', billno: first.billno }]);
});

test('an order that is ended gives its points back', async () => {
  const { send, order, deliver, points } = await openPointsCounter();
  const { pk } = await order([scarves(5), discount(700)]);
  await deliver(pk, [scarves(2)]);
  expect(await points()).toBe(300);
  // The delivery carried no discount, so the order itself held the 700 points. Ending it leaves no
  // charge to come.
  await send(saleOrderOps.finish, { pk });
  expect(await points()).toBe(1000);
});

describe('more points than the customer has', () => {
  it('are refused on a new bill, an order, an edit and a held bill that is taken up', async () => {
    const { sellWith, order, points } = await openPointsCounter();
    // A held bill takes no points, so the 600 below still fit and leave 400.
    const held = await sellWith(1000, { invalidflag: '9' });
    const { pk } = await sellWith(600);
    const refusal = /has 400 points/;
    await expect(sellWith(401)).rejects.toThrow(refusal);
    await expect(order([scarves(5), discount(401)])).rejects.toThrow(refusal);
    await expect(sellWith(1000, { action: 'edit', pk: held.pk })).rejects.toThrow(refusal);
    // An edit may spend what its stored bill takes: 600 + 400 left = 1000, so 1001 is one too
    // many.
    await expect(sellWith(1001, { action: 'edit', pk })).rejects.toThrow(/has 1000 points/);
    await sellWith(1000, { action: 'edit', pk });
    expect(await points()).toBe(0);
  });

  it('do not count what the bill or its order has taken before', async () => {
    const { send, dwid, sellWith, order, deliver, points } = await openPointsCounter();
    const { pk } = await sellWith(400);
    const ordered = await order([scarves(5), discount(300)]);
    // 1000 - 400 - 300 leaves 300, and this takes them away. Both saves below pass only because
    // their points were taken before.
    await send(scoreOps.adjust, { jsonparam: { dwid, score: '-300' } });
    await sellWith(400, { action: 'edit', pk, remark: 'Call first' });
    await deliver(ordered.pk, [scarves(5), discount(300)]);
    expect(await points()).toBe(0);
  });

  it('are refused for another customer, who has not paid with them', async () => {
    const { dwid } = await openCounter();
    const { sellWith } = await openPointsCounter();
    const { pk } = await sellWith(400);
    // The stored 400 count only for the customer who spent them.
    await expect(sellWith(400, { action: 'edit', pk, dwid })).rejects.toThrow(/has 0 points/);
  });
});

test('"Clear business data" gives no spent points back', async () => {
  const { send, sellWith, points } = await openPointsCounter();
  await sellWith(400);
  await send(settingOps.sendCleanCode, {});
  // With the bills gone nothing is subtracted any more, so the 600 must now be the customer's
  // stored score.
  await send(settingOps.clean, { jsonParam: { captcha: '8888', keep: ['goods', 'customers'] } });
  expect(await points()).toBe(600);
});
