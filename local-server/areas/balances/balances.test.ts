/*
 * Checks that the balances agree wherever they are shown: in the lists by customer, shop and
 * parent, the lines, the billing sheet, the statistics, the home page, statements and printouts.
 * Each test opens a counter of its own, sells to its customer and reads the results through the
 * public operations. A debt is a negative balance throughout, whereas unpaid amounts in billing
 * and statistics are positive. Amounts are compared as strings, the form in which the operations
 * return them.
 */
import { customerBalanceOps, logisBalanceOps, providerBalanceOps } from '@client/contract/balances';
import { customerOps } from '@client/contract/customers';
import { homeOps } from '@client/contract/home';
import { ConfigScene, ConnectType } from '@client/contract/printerConfig';
import { type PrintParams, printOps } from '@client/contract/printing';
import { StatementOrder, StatementTarget } from '@client/contract/statements';
import { statisticsOps } from '@client/contract/statistics';
import { bookOf } from '../../book/bookOf';
import { agencyBalances } from '../../book/money';
import type { Call } from '../../core/answer';
import { negated, sumOf } from '../../core/numbers';
import { dayText } from '../../core/times';
import { exportTarget } from '../../exports/exportTargets';
import { partners } from '../../seed/partners';
import { cloudTasks } from '../printing/cloudPrints';
import { printerConfigs, type StoredConfig } from '../printing/printerConfigs';
import { salesCounters, scarves } from '../sales/testSales';

/**
 * Calling it gives a test its send and sell functions, its account set and the customer dwid that
 * it sells to.
 */
const openCounter = salesCounters();
const today = dayText(Date.now());
/**
 * A period of today alone, which takes in the sales that the tests make.
 */
const inPeriod = { prodate1: today, prodate2: today };

test('sales in two shops change the balances of the customer, the shops and the day, and their lines', async () => {
  const { send, sell, dwid } = await openCounter();
  const load = async () => {
    // The operation returns balances of a period only on request, hence needPeriodBalance.
    const [total] = (await send(customerBalanceOps.totals, { dwid, needPeriodBalance: 1, ...inPeriod }))
      .dataList!;
    return total!;
  };
  expect(await load()).toMatchObject({ dwbalance: '0', periodBalance: '0' });
  // The first sale leaves 100 - 40 = 60 open in shop 1, the second one 50 in shop 2, together a
  // balance of -110.
  await sell({ details: [scarves(1, 100)], finpay_cash: 40 });
  await sell({ details: [scarves(1, 50)], shopid: '2' });

  expect(await load()).toMatchObject({ dwbalance: '-110', periodBalance: '-110', lastPaidDate: today });
  const byShop = (await send(customerBalanceOps.byShop, { pagesize: 0 })).dataList!;
  expect(byShop.filter((row) => row.dwid === dwid)).toMatchObject([
    { shopid: '1', balance: '-60' },
    { shopid: '2', balance: '-50' },
  ]);
  const linesOf = async (operation: typeof customerBalanceOps.openLines, shopid = '') =>
    (await send(operation, { dwid, shopid })).dataList!.map(({ due, paid, balance }) => [due, paid, balance]);
  // The later sale comes first, so slice(1) below leaves the line of shop 1.
  const lines = [
    ['50', '0', '-50'],
    ['100', '40', '-60'],
  ];
  expect(await linesOf(customerBalanceOps.openLines)).toEqual(lines);
  expect(await linesOf(customerBalanceOps.allLines)).toEqual(lines);
  expect(await linesOf(customerBalanceOps.openLinesByShop, '1')).toEqual(lines.slice(1));
  expect((await send(customerBalanceOps.byDate, { dwid, ...inPeriod })).dataList).toMatchObject([
    { prodate: today, due: '150', paid: '40', balance: '-110' },
  ]);
  // Both sales together: 150 sold, 40 received in cash, 110 still unpaid and two pieces. The sheet
  // by customer and the sum of its bills must both show this.
  const billing = { totalmoney: '150', paysum: '40', cash: '40', specmoney: '110', num: '2' };
  expect((await send(customerBalanceOps.billing, { dwid, ...inPeriod })).dataList).toMatchObject([billing]);
  expect((await send(customerBalanceOps.billedBills, { dwid, ...inPeriod })).sumrow).toMatchObject(billing);
});

test('the debt of a disabled customer stays in the sums and lists, until it is paid', async () => {
  const { send, sell, set, dwid } = await openCounter();
  await sell({ details: [scarves(1, 100)] });
  // The list by parent needs a customer with a child. So this one becomes a top-level customer,
  // and a new branch is put under it.
  set.table(partners).change(dwid, { superid: '0' });
  const { pk: child = '' } = await send(customerOps.save, { jsonparam: { nameshort: `Branch ${dwid}` } });
  set.table(partners).change(child, { superid: dwid });
  const figures = async () => {
    const home = (await send(homeOps.figures, { jsonParam: { ...inPeriod, shopIds: [] } })).data!;
    return {
      debt: home.debtMoney,
      customers: Number(home.totalCustomCount),
      total: (await send(customerBalanceOps.totals, {})).sumrow?.dwbalance,
      ofStatements: (await send(customerBalanceOps.allLines, { pagesize: 0 })).sumrow?.balance,
    };
  };
  const lists = async () => {
    const [totals, byShop, byParent] = [
      await send(customerBalanceOps.totals, { pagesize: 0 }),
      await send(customerBalanceOps.byShop, { pagesize: 0 }),
      await send(customerBalanceOps.byParent, { pagesize: 0 }),
    ].map(({ dataList = [] }) => dataList as { id: string; dwid?: string }[]);
    // Rows by shop carry the customer in dwid and have an id of their own, while the other two
    // lists use the customer as id.
    return [totals, byShop, byParent].map((rows) => rows!.some((row) => (row.dwid ?? row.id) === dwid));
  };
  const before = await figures();
  await send(customerOps.disable, { pk: dwid });
  // Disabling lowers the number of customers by one and must leave the debt and all sums as they
  // were.
  expect(await figures()).toEqual({ ...before, customers: before.customers - 1 });
  expect(await lists()).toEqual([true, true, true]);
  // Paying the 100 brings the balance to zero, and with nothing open a disabled customer leaves
  // all three lists.
  await sell({ finpay_cash: 100 });
  expect(await lists()).toEqual([false, false, false]);
});

test('a debt of one shop that is settled in another one is open in neither', async () => {
  const { send, sell, dwid } = await openCounter();
  const { pk: finpay_verifybillids } = await sell({ details: [scarves(1, 100)], shopid: '2' });
  // The payment is taken in the default shop 1 for a bill of shop 2. It must clear the debt where
  // it arose, without leaving a credit in shop 1 and a debt in shop 2.
  await sell({ finpay_verifybillids, finpay_verifysum: -100, finpay_cash: 100 });
  const { dataList = [] } = await send(customerBalanceOps.byShop, { pagesize: 0 });
  // Both accounts are still listed at zero because the customer is enabled.
  expect(dataList.filter((row) => row.dwid === dwid).map(({ balance }) => balance)).toEqual(['0', '0']);
  const { sumrow } = await send(customerBalanceOps.allLinesByShop, { dwid, shopid: '2' });
  expect(sumrow).toEqual({ due: '0', paid: '0', balance: '0' });
});

test('what a payment for several bills leaves unpaid is owed on the payment, in every sum', async () => {
  const { send, sell, dwid } = await openCounter();
  const staff = { jsonParam: { startDate: today, endDate: today, staffId: '101' } };
  // The staff member has debts from other sales as well, so the test compares the figures before
  // and after.
  const debtOfStaff = async () => Number((await send(statisticsOps.staff, staff)).data!.debtSum);
  const before = await debtOfStaff();
  const bills = [await sell({ details: [scarves(1, 100)] }), await sell({ details: [scarves(1, 50)] })];
  const ids = bills.map(({ pk }) => pk).join();
  // Settles both bills in one payment: -150 is the sum of their debts of 100 and 50. The ids are
  // joined with commas and given under both field names.
  const settled = { finpay_verifysum: -150, finpay_verifybillids: ids, finpayVerifybillids: ids };
  // Only 60 of the 150 are paid, which leaves 90 owed.
  const { pk: paymentId } = await sell({ ...settled, cash: 60, finpay_cash: 60 });

  expect((await send(customerBalanceOps.billing, { dwid })).sumrow).toMatchObject({
    ...{ specmoney: '90', paysum: '60' },
  });
  expect((await send(statisticsOps.incomeByOrder, { jsonParam: { dwid } })).data?.sum).toMatchObject({
    ...{ total: '150', received: '60', debt: '90' },
  });
  expect((await debtOfStaff()) - before).toBe(90);
  const { dataList } = await send(customerBalanceOps.openLines, { dwid });
  // The two bills no longer appear as open lines. The payment stands in for them with the whole
  // 150 due, and names their numbers.
  expect(dataList).toMatchObject([
    { due: '150', paid: '60', balance: '-90', settledBillnos: bills.map(({ billno }) => billno).join(', ') },
  ]);

  // The rest is paid later: it counts on the bills, as the first payment does.
  await sell({ finpayVerifybillids: paymentId, finpay_verifysum: -90, cash: 90 });
  const { rows, sum } = (await send(statisticsOps.incomeByOrder, { jsonParam: { dwid } })).data!;
  // With 60 + 90 received, both bills are covered in full, so they show 50 and 100 and the payment
  // has no row of its own.
  expect(rows.map(({ received }) => received)).toEqual(['50', '100']);
  expect(sum).toMatchObject({ received: '150', debt: '0' });
});

test('what a payment for several bills has left over counts as received on the payment', async () => {
  const { send, sell, dwid } = await openCounter();
  const bills = [await sell({ details: [scarves(1, 100)] }), await sell({ details: [scarves(1, 50)] })];
  const ids = bills.map(({ pk }) => pk).join();
  // Pays 170 for debts of 150, so 20 are left over.
  await sell({
    ...{ finpay_verifysum: -150, finpay_verifybillids: ids, finpayVerifybillids: ids },
    ...{ cash: 170, finpay_cash: 170 },
  });

  const { rows, sum } = (await send(statisticsOps.incomeByOrder, { jsonParam: { dwid } })).data!;
  // The sort compares text, which puts 100 before 20 and 50. The 20 form a row of their own, and
  // the three rows add up to the 170 received.
  expect(rows.map(({ received }) => received).sort()).toEqual(['100', '20', '50']);
  expect(sum).toMatchObject({ total: '150', received: '170', debt: '0' });
});

test('the balances add up to the bills behind them, and the debts to those of the home page', async () => {
  const { send, set } = await openCounter();
  // A page size of 0 asks for all rows, so that nothing is cut off from the lists.
  const all = { pagesize: 0 };
  const { debtMoney } = (await send(homeOps.figures, { jsonParam: { ...inPeriod, shopIds: [] } })).data!;
  const debts = await send(customerBalanceOps.totals, { ...all, balanceType: '2' });
  // The home page gives the debts as a positive amount, the list as a negative balance, so one of
  // them is negated. Type 2 keeps only the customers in debt, as credits would lower the sum.
  expect(debts.sumrow!.dwbalance).toBe(negated(String(debtMoney)));

  const total = (await send(customerBalanceOps.totals, all)).sumrow!.dwbalance;
  expect((await send(customerBalanceOps.byShop, all)).sumrow!.balance).toBe(total);
  const { allLines, openLines, openLinesByShop } = customerBalanceOps;
  // Open lines must give the same sum as all lines, because a settled line adds nothing to the
  // balance.
  for (const operation of [allLines, openLines, openLinesByShop]) {
    expect((await send(operation, all)).sumrow!.balance).toBe(total);
  }

  const [parent] = (await send(customerBalanceOps.byParent, all)).dataList!;
  // Relies on the seed data, in which customer 2060 has 16 children.
  expect(parent).toMatchObject({ id: '2060', childNum: '16' });
  for (const operation of [customerBalanceOps.openLinesByParent, customerBalanceOps.allLinesByParent]) {
    // The lines of the whole family must add up to the balance that the list shows for the parent.
    expect((await send(operation, { ...all, dwid: '2060' })).sumrow!.balance).toBe(parent!.balance);
  }

  const providers = await send(providerBalanceOps.totals, all);
  expect((await send(providerBalanceOps.byShop, all)).sumrow).toEqual(providers.sumrow);
  // The first provider must be one with a debt, otherwise the comparison of its lines could pass
  // with zeros.
  const { dwid, balance } = providers.dataList![0]!;
  expect(Number(balance)).toBeLessThan(0);
  expect((await send(providerBalanceOps.lines, { ...all, dwid })).sumrow!.balance).toBe(balance);
  expect((await send(providerBalanceOps.lines, all)).sumrow!.balance).toBe(providers.sumrow!.balance);
  // The operations of customers need no right to the balances of providers.
  expect((await send(allLines, { ...all, dwid })).dataList).toEqual([]);

  const companies = (await send(logisBalanceOps.list, all)).dataList!;
  const { id } = companies[0]!;
  // The list has a row for each company and shop, so the rows of one company are added up before
  // they are compared with its balance in the book.
  expect(sumOf(companies.filter((row) => row.id === id).map((row) => row.balance))).toBe(
    agencyBalances(bookOf(set))(id),
  );
  const { shopid, balance: collected } = companies[0]!;
  // Narrowed to one company and one shop, the lines must explain that single row.
  expect((await send(logisBalanceOps.lines, { ...all, dwid: id, shopid })).sumrow!.balance).toBe(collected);
});

test('the payment methods of the billing sheet add up to what was received', async () => {
  const { send } = await openCounter();
  const { cash, card, remit, daishou, weixinpay, alipay, mobilepay, paysum } = (
    await send(customerBalanceOps.billing, { pagesize: 0 })
  ).sumrow!;
  // A payment method that is missing from the sheet, or counted twice, would make this sum differ
  // from paysum.
  expect(sumOf([cash, card, remit, daishou, weixinpay, alipay, mobilepay])).toBe(paysum);
});

test('a statement closes with the balance in any order, and can include the child customers', async () => {
  const { send, set } = await openCounter();
  // A partial call, cast to the full type: it holds just the account set and the staff member of
  // the session.
  const call = { set, session: { login: { staffId: '101' } } } as Call;
  const statement = async (params: object) => {
    const target = exportTarget(StatementTarget.byBill);
    const { rows, sums } = await target.load({ clientid: '2060', ...params }, call);
    const shown = rows as { shop?: string; balance: string }[];
    // Lines without a shop are skipped here, so only real shop names are compared for their order.
    return {
      shops: shown.flatMap(({ shop }) => shop ?? []),
      closing: [shown.at(-1)!.balance, (sums as { balance: string }).balance],
    };
  };
  const { balance } = (await send(customerBalanceOps.byParent, {})).dataList![0]!;
  const { shops, closing } = await statement({ withChildren: '1', orderby: StatementOrder.shop });
  expect(closing).toEqual([balance, balance]);
  // Sorts a copy, because sorting the array in place would make the comparison pass in any order.
  expect(shops).toEqual([...shops].sort());
  // Without withChildren the statement covers the parent alone, so it must not close with the
  // balance of the family.
  expect((await statement({ orderby: StatementOrder.style })).closing).not.toContain(balance);
});

test('a cloud printer prints the list that the client shows', async () => {
  const { send, sell, set, dwid } = await openCounter();
  await sell({ details: [scarves(1, 100)] });
  const { name } = set.table(partners).get(dwid);
  // The scene and the connection type match those of the print request below, which also names
  // this printer by its id.
  const printer = { code: 'CLOUD-1', scene: ConfigScene.ticket, connectTypeId: ConnectType.cloud };
  const { id } = set.table(printerConfigs).add({ ...printer, clientDeviceNo: '1' } as StoredConfig);
  // Prints the export target 15001, the customer balances by shop, narrowed to this customer by
  // name.
  await send(printOps.cloudReport, {
    ...{ target: '15001', name, needPeriodBalance: 1 },
    ...{
      title: 'CLOUD-1',
      connectTypeIds: ConnectType.cloud,
      printerConfigIds: id,
      scene: ConfigScene.ticket,
    },
    ...{ printChannelId: 6, printType: 15, printCount: 1 },
  } as PrintParams);
  const [task] = set.table(cloudTasks).all();
  expect(task!.content).toContain(name);
  // The unpaid sale of 100 must appear on the printout as the balance -100.
  expect(task!.content).toContain('-100');
});
