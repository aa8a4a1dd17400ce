/*
 * Checks the sale order lists against a test session: which filters they start with, what their
 * rows and sums show, and which sort and filter keys the service accepts. Each test that loads a
 * list starts the session first and then resolves a store from the container. Where the request
 * itself matters, the parameters of the latest list call are compared.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { saleOrderOps } from '@client/contract/saleOrders';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { salesSession } from '../testSalesSession';
import { SaleOrderByStockoutQueryListStore } from './SaleOrderByStockoutQueryListStore';
import { SaleOrderDetailsListStore } from './SaleOrderDetailsListStore';
import { SaleOrderListStore } from './SaleOrderListStore';
import { saleOrderFilters } from './saleOrderFilters';

const session = salesSession();
/**
 * Reads the newest call at the moment it is used, so it has to be called after the load in
 * question.
 */
const lastAsked = () => session.service.callsOf(saleOrderOps.list).at(-1)?.params;

test("the order list starts with today's valid orders, and shows their progress and deposit", async () => {
  const { order } = await session.start();
  const [plain, prepaid] = [await order(), await order({ finpay_cash: 300 })];
  const store = container.resolve(SaleOrderListStore);
  await store.load(true);
  const today = dateUtil.currentDate();
  expect(lastAsked()).toMatchObject({ jsonparam: { prodate1: today, prodate2: today, invalidflag: '0' } });
  // The first two content items are the quantity and the amount, so the notes are the delivery
  // progress and the deposit.
  const notes = (id: string) =>
    store.rowsMap
      .get(id)
      ?.contentItems?.slice(0, 2)
      .map(({ footerText }) => footerText);
  expect(notes(plain)).toEqual(['(Delivered:0,To deliver:10)', '']);
  expect(notes(prepaid)?.[1]).toMatch(/Deposit:¥300/);

  await store.disableBill(plain);
  expect(store.rowsMap.has(plain)).toBe(false);
  // Replaces the default state '0' in the request, so the order that was just voided comes back.
  store.updateFilterRow('invalidflag', { data: [{ title: '', paramValue: '1', isSelected: true }] });
  await store.load(true);
  const { header, swipeoutItems } = store.rowsMap.get(plain)!;
  // The voided mark is the last tag of the row, and printing is the only action left.
  expect([header?.tags?.at(-1)?.title, swipeoutItems?.map(({ key }) => key)]).toEqual(['Voided', ['print']]);
});

test('delivery states without a sid are sent by their id', () => {
  const dict_deliverStatus = [
    { id: '7', name: 'Sent' },
    { id: '1', sid: '8', name: 'Open' },
  ];
  // The delivery state is the last filter row. The first state has no sid and sends its id '7',
  // while the second sends its sid '8' and not its id '1'.
  expect(saleOrderFilters({ dict_deliverStatus }).at(-1)?.data).toMatchObject([
    { title: 'Sent', paramValue: '7' },
    { title: 'Open', paramValue: '8' },
  ]);
});

test("the list of orders to deliver starts with its opener's shop and dates", async () => {
  await session.start();
  const store = container.resolve(SaleOrderListStore);
  store.setUpForDelivery({ shopId: '11', defaultValue: { dateStart: '2020-01-02', dateEnd: '2020-03-04' } });
  await store.load(true);
  expect(lastAsked()).toMatchObject({
    jsonparam: { shopid: '11', prodate1: '2020-01-02', prodate2: '2020-03-04' },
  });
  // A given period leaves openOnly unset, so the combined option for open orders is not put before
  // the three states.
  expect(store.filterRowsMap.get('flag')?.data?.map(({ paramValue }) => paramValue)).toEqual(['1', '2', '3']);
});

test('without a period, the list of orders to deliver starts with the open ones of all days', async () => {
  const { ann: customer, order } = await session.start();
  const old = await order({ prodate: '2020-01-02' });
  // This second order is finished and has nothing left to deliver, so only the old one may appear.
  // That one also shows that the period is open, as it dates from 2020.
  await container.resolve(SaleOrderFlowApi).finishBill({ pk: await order() });
  const store = container.resolve(SaleOrderListStore);
  store.setUpForDelivery({ customer });
  await store.load(true);
  expect([...store.rowsMap.keys()]).toEqual([old]);
  expect(store.searchConfig.hidden).toBe(false);
});

test.each([
  [SaleOrderDetailsListStore, ['10', '0', '10', '¥2,000']],
  [SaleOrderByStockoutQueryListStore, ['10', '0', '10']],
])(
  '%p sums the orders of a style, and the service accepts each of its filters and sorts',
  async (list, sums) => {
    const { styleId, order } = await session.start();
    await order();
    const store = container.resolve<SaleOrderDetailsListStore | SaleOrderByStockoutQueryListStore>(list);
    // Limits the sums to the one style. They have to stay the same under every sort choice tried
    // below.
    store.updateFilterRow('styleid', { paramValue: styleId });
    for (const item of store.sortItems) {
      store.onSortItemClick(item);
      await store.load(true);
      expect(store.bottomItems.map(({ titleValue }) => titleValue)).toEqual(sums);
    }
    // Puts a value that matches nothing into all filter rows at once, so the load has to succeed
    // and come back empty.
    for (const key of store.filterRowsMap.keys()) store.updateFilterRow(key, { paramValue: '999999' });
    expect(await store.load(true)).toEqual([]);
  },
);
