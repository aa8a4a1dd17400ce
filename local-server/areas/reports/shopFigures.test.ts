/*
 * Checks the figures of the data tab against the home page, the customer list and the balances.
 * The first test compares the figures before and after a few known bills, because the data may
 * already hold sales; the others compare two answers about the same data. The sign and type of a
 * figure can differ between operations, so some are converted before the comparison.
 */
import { customerBalanceOps } from '@client/contract/balances';
import { customerOps } from '@client/contract/customers';
import { homeOps } from '@client/contract/home';
import { saleOrderOps } from '@client/contract/saleOrders';
import { statisticsOps } from '@client/contract/statistics';
import { minus, sumOf } from '../../core/numbers';
import { dayText } from '../../core/times';
import { salesCounters, scarves } from '../sales/testSales';

const openCounter = salesCounters();
const today = dayText(Date.now());

/** What changed between two records of figures. */
const changes = (after: object, before: object) =>
  Object.fromEntries(
    Object.entries(after)
      .filter(([, value]) => typeof value === 'string' || typeof value === 'number')
      .map(([name, value]) => [name, Number(minus(String(value), String(before[name as never])))])
      .filter(([, change]) => change !== 0),
  );

test('sales, returns, orders and payments move the figures, which equal those of the home', async () => {
  const { send, sell, dwid } = await openCounter();
  const period = { prodate1: today, prodate2: today };
  // The statistics name the period startDate and endDate, but the collections below take prodate1
  // and prodate2.
  const jsonParam = { startDate: today, endDate: today, shopId: '1' };
  // Merges three answers into one record, where a later answer wins if two share a name.
  const load = async () => ({
    ...(await send(statisticsOps.business, { jsonParam })).data!,
    ...(await send(statisticsOps.customers, { jsonParam })).data!,
    ...(await send(statisticsOps.collections, { jsonParam: { ...period, shopId: '1' } })).data!,
  });
  const before = await load();

  await sell({ details: [scarves(5, 100)], finpay_cash: 300 });
  // An exchange on one bill: 100 - 200 = -100, which lowers the customer's debt.
  await sell({ details: [scarves(1, 100), scarves(-2, 100)] });
  // An order that is not delivered adds to order and nosend but not to the sales; its deposit
  // counts as a payment.
  await send(saleOrderOps.save, {
    jsonparam: { action: 'add', clientid: dwid, details: [scarves(4, 100)], finpay_card: 50 },
  });

  const after = await load();
  // Net sales are 5 + 1 - 2 = 4 pieces and 500 - 100 = 400; payments are 300 + 50 = 350, which
  // leaves 50 owed. One customer made both bills, so the counts rise by 1, and the second bill is
  // the repeat sale of -100. Unchanged figures are filtered out, so any other figure that moved
  // would fail the test.
  expect(changes(after, before)).toEqual({
    ...{ realSaleNum: 4, realSaleSum: 400, backNum: 2, order: 4, nosend: 4 },
    ...{ cost: expect.any(Number), profit: expect.any(Number) },
    ...{ saleCount: 1, saleSum: 400, backCount: 1, backSum: 200, replenishCount: 1, replenishSum: -100 },
    ...{ arrears: 50, notPaidCount: 1, noPaidSum: 50 },
    ...{ actualSum: 350, paySum: 350, cash: 300, card: 50, depositMoney: 50 },
  });

  const home = (await send(homeOps.figures, { jsonParam: { ...period, shopIds: ['1'] } })).data!;
  expect(after).toMatchObject({
    ...{ realSaleNum: home.salesNum, realSaleSum: home.salesMoney, order: home.orderNum },
    ...{ actualSum: home.paidMoney, arrears: home.debtMoney },
  });
  const { weixinPay, aliPay, mobilePay, agency, cash, card, remit } = after;
  // The deposit is left out of this sum because its 50 is already in the card payments.
  expect(sumOf([weixinPay, aliPay, mobilePay, agency, cash, card, remit])).toBe(after.paySum);
});

test('the goods and purchases of all shops equal those of the home', async () => {
  const { send } = await openCounter();
  const home = (await send(homeOps.figures, { jsonParam: { prodate1: today, prodate2: today, shopIds: [] } }))
    .data!;
  // Leaving out the shop has to mean the same as the empty list of shops sent to the home page.
  const jsonParam = { startDate: today, endDate: today };
  expect((await send(statisticsOps.goods, { jsonParam })).data).toMatchObject({
    ...{ saleNum: home.salesNum, invNum: home.stockNum, invValue: home.stockMoney },
  });
  expect((await send(statisticsOps.purchases, { jsonParam })).data).toMatchObject({
    ...{ purchaseNum: home.purinNum, purchaseSum: home.purinMoney },
  });
});

test("a shop's customers and debts equal those of the customer list and of the balances", async () => {
  const { send, sell } = await openCounter();
  // Leaves a debt of 100 in shop 1. Taken over both shops the customer would have a credit of 200,
  // so they count as a debtor only if debts are kept per shop.
  await sell({ details: [scarves(1, 100)] });
  // The credit in another shop is more than the debt.
  await sell({ details: [scarves(-3, 100)], shopid: '2' });
  const jsonParam = { startDate: today, endDate: today, shopId: '1' };
  const { count, notPaidCount, noPaidSum } = (await send(statisticsOps.customers, { jsonParam })).data!;
  // One row per page is enough, as just the count and the sum row are read.
  const listed = (filter: object) =>
    send(customerOps.list, {
      ...{ curpageno: 1, pagesize: 1, search_sum: 1 },
      jsonparam: { shopid: '1', delflag: '0', ...filter },
    });
  const debtors = await listed({ debtFlag: '1' });
  expect([(await listed({})).count, debtors.count].map(Number)).toEqual([count, notPaidCount].map(Number));
  // A debt is a negative balance in the lists but a positive amount in the statistics.
  expect(Number(debtors.sumrow?.lastbalance)).toBe(-Number(noPaidSum));
  const balances = await send(customerBalanceOps.byShop, { invid: '1', deflag: '1', pagesize: 0 });
  expect([balances.count, Number(balances.sumrow?.balance)]).toEqual([notPaidCount, -Number(noPaidSum)]);
});
