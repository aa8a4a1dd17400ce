/*
 * Sells scarves through a test counter and checks that the sales reports agree with one another,
 * with the home page and with the bills just written. Every test opens a counter, writes its bills
 * and then sends report requests through that counter, so the selling has to come before the
 * reading. Where other sales may already be in the data, a test compares reports or takes a
 * difference; exact figures are expected where a filter narrows the result to the test's own
 * bills.
 */
import { homeOps } from '@client/contract/home';
import { DateGroup, DetailSortItemOptions, type ShopSales, saleSumOps } from '@client/contract/saleSums';
import { statisticsOps } from '@client/contract/statistics';
import { minus, sumOf } from '../../core/numbers';
import { dayText } from '../../core/times';
import { postRights, staff } from '../../seed/organisation';
import { charge, salesCounters, scarves } from '../sales/testSales';

const openCounter = salesCounters();
/**
 * Read once when the tests load, so the bills' expected date and the asked period share one value.
 */
const today = dayText(Date.now());
const inPeriod = { prodate1: today, prodate2: today };
const everything = { ...inPeriod, pagesize: 0 };

test('all groupings of the sales add up to the amount on the home page', async () => {
  const { send, sell } = await openCounter();
  // The goods come to 5 × 100 and the charge to 10, so the bill of 510 is fully paid by 300 in
  // cash and 210 by card.
  await sell({ details: [scarves(5, 100), charge('901', 1, 10)], finpay_cash: 300, finpay_card: 210 });
  await sell({ details: [scarves(-2, 100)] });

  const home = (await send(homeOps.figures, { jsonParam: { ...inPeriod, shopIds: [] } })).data!;
  const [byShop, byDay, byCustomer, byStaff, byDepartment, byStyle, byProvider, byBrand] = [
    (await send(saleSumOps.byShop, everything)).sumrow!.actualmoney,
    (await send(saleSumOps.byDate, { ...everything, groupType: DateGroup.day })).sumrow!.mat_money,
    (await send(saleSumOps.byCustomer, everything)).sumrow!.totalmoney,
    (await send(saleSumOps.byStaff, everything)).sumrow!.totalmoney,
    (await send(saleSumOps.byDepartment, everything)).sumrow!.actualSaleSum,
    (await send(saleSumOps.byStyle, everything)).sumrow!.mat_money,
    (await send(saleSumOps.byProvider, everything)).sumrow!.totalmoney,
    (await send(saleSumOps.details, { ...everything, charttype: DetailSortItemOptions.byBrand })).sumrow!
      .totalsum,
  ];
  // These five reports count whole bills, so the charge is in their sums as well as the goods.
  expect([byDay, byCustomer, byStaff, byDepartment]).toEqual(Array(4).fill(byShop));
  expect(byShop).toBe(home.salesMoney);
  // The reports on goods are compared with one another and not with the shop's amount, because a
  // charge belongs to no style. The two bills add 310 to the reports above, but 300 to these.
  expect([byProvider, byBrand]).toEqual([byStyle, byStyle]);
});

test('a customer has the sales, returns and payments of their bills, also in the details', async () => {
  const { send, sell, dwid } = await openCounter();
  await sell({ details: [scarves(5, 100), charge('901', 1, 10)], finpay_cash: 300, finpay_card: 210 });
  // The return carries no payment, so it lowers the total from 510 to 310 while the payments stay
  // at 510.
  await sell({ details: [scarves(-2, 100)] });

  const asked = { ...everything, dwid };
  // An expected array must have the same length as the received one, so this also proves that the
  // filter leaves a single customer.
  expect((await send(saleSumOps.byCustomer, asked)).dataList).toMatchObject([
    {
      ...{ id: dwid, num: '5', backnum: '2', backmoney: '200', actualnum: '3', totalmoney: '310' },
      ...{ paysum: '510', cash: '300', card: '210', weixinpay: '0' },
    },
  ]);
  // The pages pass these on, and name the customer differently.
  const opened = { ...inPeriod, dwId: dwid, shopId: '1', isFromStatistics: true, shopName: 'Market Street' };
  const view = { ...opened, charttype: DetailSortItemOptions.byStyleCode };
  // The charge gets no row here: the customer's 310 shrinks to 500 - 200 = 300 for the scarves.
  expect((await send(saleSumOps.details, view)).dataList).toMatchObject([
    {
      id: '10001',
      salenum: '5',
      salesum: '500',
      backnum: '2',
      backsum: '200',
      totalnum: '3',
      totalsum: '300',
    },
  ]);
  const ofStyle = {
    ...opened,
    styleid: '10001',
    charttype: DetailSortItemOptions.byStyleCodeDetail,
    pagesize: 10000,
  };
  const sizes = await send(saleSumOps.byColorAndSize, ofStyle);
  expect(sizes.sumrow).toMatchObject({ salenum: '5', backnum: '2', num: '3', mat_money: '300' });
  // Here salenum is what the buyer kept, 5 - 2 = 3, whereas the sizes above use the same name for
  // the 5 pieces sold before returns.
  expect((await send(saleSumOps.buyers, ofStyle)).dataList).toMatchObject([{ clientid: dwid, salenum: '3' }]);
  // This request names the customer clientid and the shops shopids, unlike the dwId and shopId
  // above, and must still find the same sales.
  const lines = await send(saleSumOps.byStyleCode, {
    ...{ ...inPeriod, clientid: dwid, styleid: '10001', shopids: '1', pagesize: 0 },
    groupByDate: 1,
  });
  expect(lines.dataList).toMatchObject([{ main_optime: today, num: '3' }]);
});

test('departments hold sub-departments, and these their shops', async () => {
  const { send } = await openCounter();
  // Without a parent the request returns the top level; with one, the level directly below it.
  // Three fields are kept so that whole rows can be compared.
  const below = async (parentDepId?: string) =>
    (await send(saleSumOps.byDepartment, { pagesize: 0, parentDepId })).dataList!.map(
      ({ depId, shopId, actualSaleSum }) => ({ depId, shopId, actualSaleSum }),
    );
  const [sales, ...others] = await below();
  expect(others).toEqual([]);
  const teams = await below(sales!.depId);
  // Sorted because the order of the rows depends on their amounts, which this test does not fix.
  expect(teams.map(({ depId }) => depId).sort()).toEqual(['101', '102']);
  expect(sumOf(teams.map(({ actualSaleSum }) => actualSaleSum))).toBe(sales!.actualSaleSum);
  // One level further down the row is a shop. It keeps the department's id, and as the only shop
  // there it must carry the department's whole amount.
  const [shop] = await below('101');
  expect(shop).toEqual({
    depId: '101',
    shopId: '1',
    actualSaleSum: teams.find((one) => one.depId === '101')!.actualSaleSum,
  });
});

test('a best seller moves with its sales, and its colours and sizes add up to it', async () => {
  const { send, sell } = await openCounter();
  const period = { ...inPeriod, invid: '1', groupByShop: '1' };
  const row = async () =>
    (await send(saleSumOps.bestSellers, { ...period, pagesize: 0 })).dataList!.find(
      ({ styleid }) => styleid === '10001',
    );
  // Ten days back lies outside the period, so this sale may raise totalSaleNum but not num.
  await sell({ prodate: dayText(Date.now() - 10 * 86_400_000), details: [scarves(2, 100)] });
  const before = await row();
  await sell({ details: [scarves(3, 100), scarves(1, 100, { mat_propdres_sizeid: '2' })] });
  const after = (await row())!;
  // The old sale was already written when the first row was read, so the difference is 3 + 1 = 4.
  // A style without sales in the period has no row at all, hence the fallback to 0.
  expect(minus(after.num, before?.num ?? '0')).toBe('4');
  expect(after).toMatchObject({ invid: '1', invname: 'Market Street' });

  const { dataList = [] } = await send(saleSumOps.bestSellerLines, {
    ...{ ...period, pageoffset: 0, pagesize: 1000, pagerows: 1000 },
    jsonparam: { ...period, styleid: '10001', fileid: after.fileid, sortByColorSize: 1 },
  });
  // The sum of invnum holds only if colours and sizes that are in stock but were never sold are
  // listed too, and totalSaleNum only if the older sale is counted.
  for (const figure of ['num', 'total', 'totalSaleNum', 'invnum'] as const) {
    expect(sumOf(dataList.map((line) => line[figure]))).toBe(after[figure]);
  }

  // Over all time they are the best sellers of the home page.
  const { dataList: hot = [] } = await send(homeOps.hotGoods, { invid: '1', pagesize: 0 } as never);
  const { dataList: best = [] } = await send(saleSumOps.bestSellers, { invid: '1', pagesize: 0 });
  // The list may hold more styles than the home page shows, but each of the home page's must be in
  // it with the same number.
  expect(Object.fromEntries(best.map(({ styleid, num }) => [styleid, num]))).toMatchObject(
    Object.fromEntries(hot.map(({ id, num }) => [id, num])),
  );
});

test('slow sellers are in stock, the longest unsold first', async () => {
  const { send, sell } = await openCounter();
  await sell({ details: [scarves(1)] });
  const { dataList = [] } = await send(saleSumOps.slowSellers, { invid: '0', pagesize: 0 });
  const days = dataList.map((row) => Number(row.days));
  // Sorting a copy leaves the received order intact for the comparison.
  expect(days).toEqual(days.toSorted((a, b) => b - a));
  expect(dataList.every(({ invnum }) => Number(invnum) > 0)).toBe(true);
  // A sale made today resets the count to 0 days, however long the style had been unsold before.
  expect(dataList.find(({ styleid }) => styleid === '10001')).toMatchObject({
    lastprodate: today,
    days: '0',
  });
});

test('the figures of a staff member follow their bills', async () => {
  const { send, sell, set } = await openCounter();
  const { id: _, ...fields } = set.table(staff).get('103');
  // A copy of an existing staff member under a new id has no earlier bills, so the figures below
  // can be exact.
  const { id: deliver } = set.table(staff).add(fields);
  const jsonParam = { startDate: today, endDate: today, staffId: deliver };
  await sell({ deliver, details: [scarves(4, 100)], finpay_cash: 300 });
  await sell({ deliver, details: [scarves(-1, 100)], finpay_cash: -100 });
  // One of four pieces came back, which gives a ratio of 25. Payments are 300 - 100 = 200 against
  // net sales of 400 - 100 = 300, so 100 remains owed.
  expect((await send(statisticsOps.staff, { jsonParam })).data).toMatchObject({
    ...{
      saleNum: '4',
      saleSum: '400',
      backNum: '1',
      backSum: '100',
      actualSaleNum: '3',
      actualSaleSum: '300',
    },
    ...{ backRatio: '25', avgPrice: '400', paySum: '200', cash: '200', debtSum: '100' },
  });
});

test('amounts and providers are left out for a user who may not see them', async () => {
  const { send, sell, set } = await openCounter();
  await sell({ details: [scarves(1)] });
  const [{ actualmoney }] = (await send(saleSumOps.byShop, everything)).dataList as [ShopSales];
  // Shows that the amount is visible before the rights change, so its absence afterwards is the
  // effect of the new row.
  expect(Number(actualmoney)).toBeGreaterThan(0);
  set.table(postRights).add({
    ...{ id: '1', trees: {}, dataRights: {} },
    ...{ columns: { styleproviderid: '0' }, params: { show_money: '0' } },
  });
  // Sorting by the amount that is to be hidden must not bring it back into the rows or the sum
  // row.
  const { dataList = [], sumrow } = await send(saleSumOps.byStyle, { ...everything, sortField: 'mat_money' });
  for (const row of [...dataList, sumrow]) expect(row).not.toHaveProperty('mat_money');
  expect(dataList[0]).not.toHaveProperty('providerid');
  // Numbers of pieces stay visible: the right concerns amounts.
  expect(Number(dataList[0]!.num)).toBeGreaterThan(0);
});
