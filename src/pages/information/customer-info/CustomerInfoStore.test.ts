/*
 * Checks the customer page's store, together with the account and sale flow stores, against a
 * local test service. Many tests compare sums from different requests, so that the figures, the
 * rows and their lines have to agree with each other instead of with fixed numbers. Others
 * replace, fail or hold back a reply and then look at the rows that remain. The service is shared
 * by all tests, while each test starts its own session before it resolves a store.
 */
import { container } from '@client/base/container/storeContainer';
import { decimalMath } from '@client/base/math/decimalMath';
import { customerOps } from '@client/contract/customers';
import { owedGoodsOps } from '@client/contract/owedGoods';
import { saleBillOps } from '@client/contract/saleBills';
import { saleOrderOps } from '@client/contract/saleOrders';
import { waitFor } from '@testing-library/react-native';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { TestService } from '../../../../local-server/testing';
import { CustomerAccountStore } from '../customer-account/CustomerAccountStore';
import { CustomerSaleFlowStore } from '../customer-account/CustomerSaleFlowStore';
import { CustomerInfoStore } from './CustomerInfoStore';
import { getPayWay, largestClasses } from './customerFigures';
import { infoRowsOf, MASKED_PHONE } from './customerInfoRows';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

/**
 * The store is opened on its first tab but has loaded no customer and no rows, so each test
 * decides what is requested and in which order.
 */
async function newStore(id = '2002') {
  await startLoadedTestSession(service);
  const store = container.resolve(CustomerInfoStore);
  store.open(id);
  return store;
}

/**
 * Adds as decimals and returns text, so the sum can be compared directly with the texts in the
 * service's replies.
 */
const total = (values: (string | undefined)[]) => String(decimalMath.plus(0, ...values));
/**
 * The parameters of the latest request, or undefined when the operation was not called.
 */
const lastParams = (operation: Parameters<TestService['callsOf']>[0]) =>
  service.callsOf(operation).at(-1)?.params;

test('the figures, the goods taken and the account agree with the record', async () => {
  const store = await newStore();
  const { situation } = store;
  const account = container.resolve(CustomerAccountStore);
  account.dwid = store.id;
  await Promise.all([
    store.loadCustomer(),
    store.loadSituation(),
    store.loadTabData('proceeds'),
    account.load(true),
  ]);
  // Figures are looked up by key, so their order on the page does not matter.
  const figure = (key: string) => situation.basicData.find((each) => each.key === key)?.value;
  // Guards the sums below, which would prove little if there were no goods at all.
  expect(situation.takeGoodsData.length).toBeGreaterThan(0);
  expect(total(situation.takeGoodsData.map(({ salenum }) => salenum))).toBe(figure('goodsTakeSomeOneNumber'));
  expect(total(situation.takeGoodsData.map(({ saleSum }) => saleSum))).toBe(figure('takeGoodsSum'));
  expect(total(store.tabs.proceeds.rows.map(({ originData }) => originData.actualpay))).toBe(
    store.totalProceed,
  );

  // The row carries a balance of 7, yet the first item must go on showing the customer's own
  // balance. The 5 of the sum row appears as ¥5, and the sum that is left out as ¥0.
  service.change(customerOps.accountMovements, {
    dataList: [{ id: '1', finpayLastbalanceglobal: '7' }],
    sumrow: { finpayPaysum: '5' },
  });
  await account.load();
  expect(account.bottomItems.slice(0, 3).map(({ titleValue }) => titleValue)).toEqual([
    store.bizParamsStore.moneyText(store.getLastBalance()),
    '¥5',
    '¥0',
  ]);

  // Brings the normal replies back. The period chosen next has no movements, and the balance must
  // still be today's and not fall to zero with the empty list.
  service.reset();
  account.scope.updateDate({ start: '2020-01-01', end: '2020-01-02' });
  await account.load(true);
  expect([account.rows.length, account.bottomItems[0]?.titleValue]).toEqual([
    0,
    store.bizParamsStore.moneyText(store.getLastBalance()),
  ]);
});

test('a failed page is requested again, and a page that arrives after a new search is dropped', async () => {
  const store = await newStore();
  const { bills } = store.tabs;
  await store.loadTabData('bills');
  service.fail(saleBillOps.list, { code: -1, msg: 'busy' });
  await store.loadTabData('bills', false);
  await store.loadTabData('bills', false);
  // The first load brought 20 rows. The failed request for page 2 must not move the page number
  // on, so the next call asks for page 2 again and makes it 40 rows. Had the number moved, page 2
  // would be skipped.
  expect([bills.pageNo, bills.rows.length]).toEqual([2, 40]);

  const release = service.hold(saleBillOps.list);
  const late = store.loadTabData('bills', false);
  // Three requests went out before: page 1, the failed page 2 and its repetition. The fourth is
  // the one held back, and it has to be on its way before the search changes.
  await waitFor(() => expect(service.callsOf(saleBillOps.list)).toHaveLength(4));
  const { billno } = bills.rows[0]!.originData;
  store.searches.bills?.setText(billno);
  // This search finishes while the older page is still held. Once released, that page must not add
  // its rows to the new result, which is the single bill searched for.
  await store.loadTabData('bills');
  release();
  await late;
  expect(bills.rows.map(({ originData }) => originData.billno)).toEqual([billno]);
});

// Pairs each tab with the operation that feeds it. Delivery and ordering history share one,
// because without separate deliveries both list sale orders.
test.each([
  ['owe', owedGoodsOps.orderGroups],
  ['bills', saleBillOps.list],
  ['proceeds', customerOps.collections],
  ['delivery', saleOrderOps.list],
  ['orderingHistory', saleOrderOps.list],
] as const)('the tab "%s" keeps its rows after a failed reload', async (key, operation) => {
  const store = await newStore();
  await store.loadTabData(key);
  // Taken before the failure, so that the rows afterwards are compared with those that were really
  // loaded.
  const { rows } = store.tabs[key];
  expect(rows).not.toHaveLength(0);
  service.fail(operation, { code: -1, msg: 'Busy' });
  await store.loadTabData(key);
  expect([store.tabs[key].error?.message, store.tabs[key].rows]).toEqual(['Busy', rows]);
});

test('sales, payments and orders hide their amounts from a user who may not see them', async () => {
  await startLoadedTestSession(service, { mobile: '13800000017' });
  const store = container.resolve(CustomerInfoStore);
  store.open('2002');
  await Promise.all([store.loadBills(), store.loadProceeds(), store.loadOrderingHistoryList()]);
  const { bills, proceeds, orderingHistory } = store.tabs;
  for (const { rows } of [bills, proceeds, orderingHistory]) {
    const amounts = rows.flatMap(({ contentItems = [] }) => contentItems.filter(({ isFigure }) => isFigure));
    // The sets must be equal, so a tab without any amounts fails as well: its set would be empty.
    expect(new Set(amounts.map(({ titleValue }) => titleValue))).toEqual(new Set(['***']));
  }
  expect(store.totalProceed).toBe('***');
});

test('each mode sends the order by days owed in its own form', async () => {
  const store = await newStore();
  await store.sortOweGoods({ key: 'notDeliverDays' });
  // Without separate deliveries the sort goes out under the field's own name, with '1' for
  // descending.
  expect(lastParams(owedGoodsOps.orderGroups)).toMatchObject({
    sortField: 'notDeliverDays',
    sortfieldOrder: '1',
  });
  const days = store.tabs.owe.rows.map(({ data }) => Number(data.owingDays));
  // Compares with a sorted copy, as `sort` would otherwise reorder the array under test. The most
  // days owed come first.
  expect(days).toEqual([...days].sort((a, b) => b - a));

  await store.bizParamsStore.updateSystemParams([{ code: 'sales_deliver_separate_mode', val: '1' }]);
  await store.loadTabData('owe');
  // The same choice turns into a time here, and the direction flips: the most days owed means the
  // earliest time first, so `orderByDesc` is 0.
  expect(lastParams(owedGoodsOps.saleGroups)).toMatchObject({
    jsonParam: { orderBy: 'earliestOwingTime', orderByDesc: 0 },
  });
  await store.bizParamsStore.updateSystemParams([{ code: 'sales_deliver_separate_mode', val: '0' }]);
});

test('an owed style loads once, pages by 20 and has all its bills from the start', async () => {
  const store = await newStore();
  await store.loadTabData('owe');
  const style = store.tabs.owe.rows[0]!;
  // Two presses at once and two more afterwards must leave the style open and cost no more than
  // the requests of its first opening.
  await Promise.all([style.onToggleClick(), style.onToggleClick()]);
  await style.onToggleClick();
  await style.onToggleClick();
  expect(service.callsOf(owedGoodsOps.orderLines)).toHaveLength(2);
  expect([style.expanded, style.hasMore, style.detailRows.length]).toEqual([true, true, 20]);
  // The rows stop at 20, but the bills already add up to the whole owed quantity, so they cannot
  // have been made from the loaded rows alone.
  expect(total(style.bills.flatMap(({ children }) => children.map(({ restNum }) => restNum)))).toBe(
    style.data.restNum,
  );
  // Loads the remaining pages until none is left. The sum then shows that no line was lost or
  // repeated between pages.
  while (style.hasMore) await style.loadMoreDetail();
  expect(total(style.detailRows.map(({ restNum }) => restNum))).toBe(style.data.restNum);
});

test('child units arrive in chunks of 15, and a reload does not repeat them', async () => {
  const store = await newStore('2060');
  await store.loadCustomer();
  // `loadCustomer` may return before all units are in place: the 16 units need two chunks, 15 and
  // then 1. Hence the wait.
  await waitFor(() => expect(store.childDwxx).toHaveLength(16));
  // Hands over the same list a second time. The count must stay at 16 and not grow to 32.
  await store.loadChildDwxxByChunk(store.customerItem?.childDwxx);
  expect(store.childDwxx).toHaveLength(16);
  const rows = infoRowsOf(store.customerItem!, store.userStore, false);
  expect(rows.find(({ key }) => key === 'phone')?.value).toBe(MASKED_PHONE);
});

test('the search kind is remembered', async () => {
  const store = await newStore();
  store.searches.bills?.chooseType(1);
  // Resolves the store again and reads the kind back. Only the bills' search was changed; the
  // ordering search remembers its kind under a label of its own and must stay by bill.
  const { searches } = container.resolve(CustomerInfoStore);
  await searches.bills?.readLastSearchLabel();
  await searches.orderingHistory?.readLastSearchLabel();
  expect([searches.bills?.isByStyle, searches.orderingHistory?.isByStyle]).toEqual([true, false]);
  // The remembered kind outlives this store, so it is put back for the tests that follow.
  store.searches.bills?.chooseType(0);
});

test("a history row's lines add up to the row", async () => {
  const store = await newStore();
  await Promise.all([store.loadBills(), store.loadOrderingHistoryList()]);
  const bill = store.tabs.bills.rows[0]!.originData;
  const order = store.tabs.orderingHistory.rows[0]!.originData;
  const quantity = async (...row: Parameters<typeof store.loadLines>) => {
    const { expandHeaderItems, expandContentItems } = await store.loadLines(...row);
    // Bills and orders have different columns, so the quantity is found by its header and not by a
    // fixed position.
    const column = expandHeaderItems.indexOf('Quantity');
    return total(expandContentItems.map((cells) => String(cells[column]?.value)));
  };
  expect(await quantity('bills', bill.id)).toBe(bill.totalnum);
  expect(await quantity('orderingHistory', order.id)).toBe(order.num);
});

test('without separate deliveries the delivery list holds the sale orders', async () => {
  const store = await newStore();
  await Promise.all([store.loadDeliveryBillList(), store.loadOrderingHistoryList()]);
  // The two tabs build their rows differently, one with `key` and one with `id`, but both must
  // name the same orders in the same order.
  const orders = store.tabs.orderingHistory.rows.map(({ key }) => key);
  expect(orders.length).toBeGreaterThan(0);
  expect(store.tabs.delivery.rows.map(({ id }) => id)).toEqual(orders);
});

test('the sale flow has one row per style on a bill, and sums to the figures', async () => {
  await startLoadedTestSession(service);
  const flow = container.resolve(CustomerSaleFlowStore);
  flow.id = '2002';
  // Large enough for one page to hold the whole flow; the sums below need every row.
  flow.pageSize = 1000;
  const [rows] = await Promise.all([flow.load(true), flow.situation.loadFigures()]);
  const figure = (key: string) => flow.situation.basicData.find((each) => each.key === key)?.value;
  expect(new Set(rows.map(({ mainid, styleid }) => `${mainid} ${styleid}`)).size).toBe(rows.length);
  // The flow's quantities are net: goods taken minus goods returned.
  expect(total(rows.map(({ num }) => num))).toBe(
    String(decimalMath.minus(figure('goodsTakeSomeOneNumber'), figure('backNum'))),
  );
});

test('everybody chooses the shop of an account, and only a general manager that of the sale flow', async () => {
  await startLoadedTestSession(service);
  const choices = () => [
    container.resolve(CustomerAccountStore).scope.needShowShopPicker,
    container.resolve(CustomerSaleFlowStore).situation.scope.needShowShopPicker,
  ];
  expect(choices()).toEqual([true, true]);
  const userStore = container.resolve(UserStore);
  // A user without roles is no general manager. The stores are resolved again by `choices`, after
  // the change, and only the sale flow's picker goes away.
  userStore.basicDictModel = { ...userStore.basicDictModel, role_list: [] };
  expect(choices()).toEqual([true, false]);
});

test('the trend of all shops has an empty shop, and keeps its last six months', async () => {
  const { situation } = await newStore();
  // Nine months, '1' to '9', of which the trend keeps the last six, '4' to '9'.
  const dataList = [...'123456789'].map((month) => ({ month, monthMoney: '1' }));
  service.change(customerOps.monthlyMoney, { dataList });
  await situation.customSituationRefresh();
  expect(situation.consumeTredencyData?.items.map(({ x }) => x)).toEqual([...'456789']);
  expect(lastParams(customerOps.monthlyMoney)).toMatchObject({ clientId: '2002', shopId: '' });
});

test('a failed reload keeps the customer, and a failed first load rejects', async () => {
  const store = await newStore();
  service.fail(customerOps.load, { code: -1, msg: 'busy' });
  // With no customer to fall back on, the failure has to reach the caller. After the successful
  // load that follows, the same failure is swallowed and the customer stays.
  await expect(store.loadCustomer()).rejects.toMatchObject({ message: 'busy' });
  await store.loadCustomer();
  service.fail(customerOps.load, { code: -1, msg: 'busy' });
  await store.loadCustomer();
  expect(store.customerItem?.pk).toBe('2002');
});

test('goods without a class form one entry, even at 0', () => {
  const rows = [{ className: 'Coats', salenum: '4' }, { salenum: '2' }, { className: '', salenum: '3' }];
  // The two rows without a class add up to 2 + 3 = 5, which puts their entry before the coats with
  // 4. Without any rows the entry is still there, at 0.
  expect(largestClasses(rows).map(({ salenum }) => salenum)).toEqual([5, 4]);
  expect(largestClasses([])).toEqual([{ className: 'No category', salenum: 0 }]);
});

test('a payment that has only its pay ways shows nothing else', async () => {
  const store = await newStore();
  service.change(customerOps.collections, { data: { rows: [{ id: '1', cash: '50' }] } });
  await store.loadProceeds();
  const [{ contentItems = [] } = {}] = store.tabs.proceeds.rows;
  // Items without a value may exist but must be marked as hidden, so just the cash is left to
  // show.
  expect(contentItems.filter(({ hide }) => !hide).map(({ titleValue }) => titleValue)).toEqual(['Cash: 50']);
});

test('pay ways leave out zeros', () => {
  // A zero counts as zero in any notation, here '0.00'. Cash comes before card although the row
  // names them the other way round.
  expect(getPayWay({ card: '5', alipay: '0.00', cash: '10' }).payDes).toBe('Cash:10 Card:5');
});
