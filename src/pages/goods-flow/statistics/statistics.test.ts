/*
 * Runs the statistics stores and helpers against a local test service, and compares their figures
 * with one another and with sums taken from the service's own book. One service serves all the
 * tests, while each test gets a new session, its book and a style of which something is owed.
 * `styleId` is shared by the helpers, so a test that needs another style must assign it before
 * `openSales`. Failures and late answers are staged through the service, so the stores run their
 * real request path.
 */
import { container } from '@client/base/container/storeContainer';
import { goodsStatisticOps } from '@client/contract/goodsStatistics';
import { type OwedGroup, owedGoodsOps } from '@client/contract/owedGoods';
import { permissionMap } from '@client/contract/permissions';
import { waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { bookOf } from '../../../../local-server/book/bookOf';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { trackedLines } from '../../../../local-server/book/progress';
import { sumRows } from '../../../../local-server/core/sums';
import { SEPARATE_DELIVERY_LOGIN } from '../../../../local-server/seed/accounts';
import { TestService } from '../../../../local-server/testing';
import { BuyerListStore } from './buyers/StyleRecordsStore';
import { GoodsStatisticStore, TOP_BUYERS } from './GoodsStatisticStore';
import { GoodsOweStaiticStore } from './owed/GoodsOweStaiticStore';
import { resolveStatisticHeader } from './resolveStatisticHeader';
import { salePie } from './salePie';

let service: TestService;
let book: ReturnType<typeof bookOf>;
/** A style of which something is owed. */
let styleId: string;
beforeAll(async () => {
  service = await TestService.start();
});
beforeEach(async () => {
  book = bookOf(await startLoadedTestSession(service, { mobile: SEPARATE_DELIVERY_LOGIN }));
  // `open` is a string, hence the comparison with '0'. The `!` expects the seed to hold an owed
  // line; without one, the setup itself throws.
  styleId = book
    .validBills(saleKind)
    .flatMap(trackedLines(book))
    .find(({ open }) => open !== '0')!.styleId;
});
afterAll(() => service.stop());

/**
 * Opens the sale tab over a period wide enough to take in the whole seed, so that totals can be
 * compared with the book. It loads nothing; the test has to call `refresh`.
 */
function openSales() {
  const store = container.resolve(GoodsStatisticStore);
  store.open(styleId, 'sale');
  store.setPeriod('2000-01-01', '2999-01-01');
  return store;
}

// The first case has as many slices as colours and is merely sorted. In the second, four measures
// meet three colours, so 1 and 1 merge into a last slice of 2, or 20% of 10. In the third, the
// total is 0 and the percentages must come out as 0% instead of a failed division.
test.each([
  [
    [1, 6, 3],
    ['6 60%', '3 30%', '1 10%'],
  ],
  [
    [1, 5, 3, 1],
    ['5 50%', '3 30%', '2 20%'],
  ],
  [
    [2, -2],
    ['2 0%', '-2 0%'],
  ],
])('a pie of %j in three colours', (measures, slices) => {
  const rows = measures.map((measure, index) => ({ key: String(index), name: '', measure: String(measure) }));
  expect(salePie(rows, ['a', 'b', 'c']).map(({ sum, percent }) => `${sum} ${percent}`)).toEqual(slices);
});

test('the header, the sums, the pies and the trend agree', async () => {
  const store = openSales();
  await Promise.all([store.fetchGoodsInvData(), store.refresh()]);
  // The trend is waited for separately, as the test doesn't count on `refresh` having filled it.
  await waitFor(() => expect(store.goodsSaleTrendData).not.toHaveLength(0));
  const sum = (values: unknown[]) => values.reduce((total: number, value) => total + Number(value), 0);
  const sold = Number(store.header?.stat?.salesnum);
  // Without this check, four sums of 0 would agree too and the test would prove nothing.
  expect(sold).toBeGreaterThan(0);
  expect([
    store.sumData[0]?.value,
    sum(store.colorPieData.map((slice) => slice.sum)),
    sum(store.sizePieData.map((slice) => slice.sum)),
    sum(store.goodsSaleTrendData.map(({ salesNum }) => salesNum)),
  ]).toEqual([sold, sold, sold, sold]);
});

test("the purchase tab sums the style's purchases, and leaves the sale tab's sums alone", async () => {
  const purchases = book.lines(purchaseKind);
  // Replaces the owed style by one that has purchases, and does so before `openSales` reads it.
  styleId = purchases[0]!.styleId;
  const store = openSales();
  await store.refresh();
  const saleSums = store.sumData;
  store.selectTab('purchase');
  await store.refresh();
  // The first two sums are the quantity and the amount. They are compared as strings, because
  // `sumRows` is expected to yield strings.
  expect(store.sumData.slice(0, 2).map(({ value }) => String(value))).toEqual([
    sumRows(purchases, 'num', { styleId }),
    sumRows(purchases, 'total', { styleId }),
  ]);
  // No refresh follows the switch back: the sale sums must still be there from the earlier load.
  store.selectTab('sale');
  expect(store.sumData).toEqual(saleSums);
});

test('a failed form fails the header only if there is no row of figures', async () => {
  // The form always fails here. With a row, the error is swallowed, and as no `warn` is given, it
  // goes unreported. With just a local record, nothing supplies a code or name, so the error has
  // to come through.
  const sources = { fetchForm: () => Promise.reject(new Error('Gone')), getSigned: async () => [] };
  const dataList = [{ CODE: 'A1', NAME: 'Shirt', invnum: 3 }];
  expect(await resolveStatisticHeader({ ...sources, dataList })).toMatchObject({
    code: 'A1',
    stat: { invnum: 3 },
  });
  await expect(resolveStatisticHeader({ ...sources, localGoods: {} })).rejects.toThrow('Gone');
});

test('the buyers are sorted both ways, and their full list keeps the order', async () => {
  const store = openSales();
  const amounts = (rows: readonly { saleSum?: string }[]) => rows.map(({ saleSum }) => Number(saleSum));
  // Sorts by the same column at each call, so the second call turns the direction round. The full
  // list receives its scope and columns from the statistics store, and its first `TOP_BUYERS`
  // amounts must equal the short table.
  const sort = async () => {
    store.sortBuyers({ dataIndex: 'saleSum' });
    await store.refresh();
    const list = container.resolve(BuyerListStore);
    list.scope = store.getCustomerTakeGoodsParams();
    list.setColumns(store.customerBuyTableHeaderRows);
    const all = amounts(await list.load(true));
    expect(amounts(store.saleInfoData.customerBuyRows)).toEqual(all.slice(0, TOP_BUYERS));
    return all;
  };
  const first = await sort();
  // With equal amounts throughout, the reversed list would look the same and the next check would
  // pass for any order.
  expect(new Set(first).size).toBeGreaterThan(1);
  expect(await sort()).toEqual(first.reverse());
});

test('figures that fail to load again stay, but not under another period', async () => {
  const store = openSales();
  await store.refresh();
  // The summary fails for both refreshes below. The first repeats the period already loaded, so
  // the old figures still fit and stay. The second asks for another period, under which they would
  // be wrong, so figures, details and trend must be empty.
  service.fail(goodsStatisticOps.summary, { code: -1, msg: 'Busy' }, 2);
  await expect(store.refresh()).rejects.toThrow('Busy');
  expect(store.hasFigures).toBe(true);
  store.setPeriod('2000-01-01', '2000-01-02');
  await expect(store.refresh()).rejects.toThrow('Busy');
  expect([store.hasFigures, store.saleInfoData.details, store.goodsSaleTrendData]).toEqual([false, [], []]);
});

test('the response for an earlier period is dropped', async () => {
  const store = openSales();
  // Holds back the answer for the wide period until `release` is called.
  const release = service.hold(goodsStatisticOps.summary);
  const asked = service.callsOf(goodsStatisticOps.summary).length;
  const late = store.refresh();
  // The first request must have reached the service before the period changes, or there would be
  // no late answer to drop.
  await waitFor(() => expect(service.callsOf(goodsStatisticOps.summary)).toHaveLength(asked + 1));
  store.setPeriod('2000-01-01', '2000-01-02');
  const newest = store.refresh();
  // Awaiting the newer refresh before the release makes the answers arrive in reverse order. The
  // two-day period has no details, so any that turn up must come from the late answer.
  await newest;
  release();
  await late;
  expect(store.saleInfoData.details).toEqual([]);
});

test('without the profit right, profit and cost are hidden in the sums and the table', () => {
  const permissions = container.resolve(PermissionSvc);
  const store = openSales();
  // Shows that the column is there while the right is held; its absence further down then follows
  // from the change of rights.
  expect(store.tabData.map(({ key }) => key)).toContain('cost');
  runInAction(() => {
    permissions.permissionIds = permissions.permissionIds.filter(
      (id) => id !== permissionMap.goodsManage.profit.id,
    );
  });
  // Nothing is refreshed in this test: the mask and the missing columns must follow from the
  // rights alone, without a new answer.
  expect(store.sumData[3]?.value).toBe('*');
  expect(store.tabData.filter(({ key }) => ['cost', 'profit'].includes(key))).toEqual([]);
});

test('amounts that the user may not see are masked in the sums and the buyers, not shown as 0', async () => {
  const clerk = await startLoadedTestSession(service, { mobile: '13800000017' });
  const isOfShop = ({ shopId }: { shopId: string }) => shopId === '1';
  // The style is taken from the clerk's own book and from a sale in shop 1, so that there are
  // buyers to show.
  styleId = bookOf(clerk).lines(saleKind).find(isOfShop)!.styleId;
  const store = openSales();
  await store.refresh();
  // Figures that the clerk may see are numbers and are filtered out, which leaves the masks in
  // their order.
  expect(store.sumData.map(({ value }) => value).filter((value) => typeof value === 'string')).toEqual([
    '***',
    '*',
    '***',
  ]);
  expect(store.saleInfoData.customerBuyRows[0]).toMatchObject({ saleSum: '***', backSum: '***' });
});

test('an owed card opens only when its rows have loaded, and the owed bills are listed', async () => {
  const store = container.resolve(GoodsOweStaiticStore);
  store.propdresStyleid = styleId;
  const customer = (await store.load(true))[0] as OwedGroup;
  // Makes the first attempt to open the card fail. That attempt must leave no entry behind: had it
  // marked the card as open, the second call would toggle it shut and `isExpand` would be false.
  service.fail(owedGoodsOps.saleGroups, { code: -1, msg: 'Busy' });
  await expect(store.loadExpandDetailData(customer)).rejects.toThrow();
  await store.loadExpandDetailData(customer);
  const card = store.cards.get(customer.dwId);
  expect(card?.isExpand).toBe(true);
  const rows = card!.colorGroups.flatMap(({ children }) => children);
  // The rows by colour and size must add up to the figure on the customer's row, which shows that
  // both were asked with the same filter.
  expect(rows.reduce((total, { restNum }) => total + Number(restNum), 0)).toBe(Number(customer.restNum));

  // Index 1 is the segment of the bills. It must be set before the load, which reads it to choose
  // the request.
  store.changeSegment(1);
  expect(await store.load(true)).toContainEqual(expect.objectContaining({ id: customer.billId }));
  // The lines come from a request of their own, and at least one cell among them must carry a
  // badge.
  const { expandContentItems } = await store.loadBillLines(customer.billId);
  expect(expandContentItems.flat().some(({ badge }) => badge)).toBe(true);
});
