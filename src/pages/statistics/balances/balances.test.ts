/*
 * Runs the balance reports against a local test service and checks that they agree with each
 * other: a list's figure with the lines behind it, the period switch with the requests and titles,
 * the exports with their params, and the rights of a role. The usual path is to load a list, take
 * the link of its first row and give the payload to the store of the lines, as navigation would.
 * Service and session start once for the whole file, so state is cleared after each test.
 */
import { container, type StoreClass } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { localStorage } from '@client/base/storage/localStorage';
import { customerBalanceOps, providerBalanceOps, type StatementBill } from '@client/contract/balances';
import type { ServerResult } from '@client/contract/operation';
import type { ReportStore } from '@/components/report/ReportStore';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { ProviderStore } from '@/pages/information/provider-list/ProviderStore';
import { postRights } from '../../../../local-server/seed/organisation';
import { TestService } from '../../../../local-server/testing';
import { BillFormDetailStore } from './bill-form/BillFormDetailStore';
import { CustomerBySuperListStore } from './CustomerBySuperListStore';
import { CustomerOpenDetailSheetStore } from './CustomerOpenDetailSheetStore';
import { CustomerOpenSheetStore } from './CustomerOpenSheetStore';
import { CustomerShopCreditStore } from './CustomerShopCreditStore';
import { CustomerTotalCreditListStore } from './CustomerTotalCreditListStore';
import { LogisCreditDetailsListStore } from './LogisCreditDetailsListStore';
import { LogisSumCreditListStore } from './LogisSumCreditListStore';
import { CustomerBySuperDetailsStore } from './lines/CustomerBySuperDetailsStore';
import { CustomerShopCreditDetailsListStore } from './lines/CustomerShopCreditDetailsListStore';
import { CustomerTotalCreditAllStatisticsStore } from './lines/CustomerTotalCreditAllStatisticsStore';
import { CustomerTotalCreditDetailsStore } from './lines/CustomerTotalCreditDetailsStore';
import { ProviderTotalCreditDetailsStore } from './lines/ProviderTotalCreditDetailsStore';
import type { StatementParams } from './lines/StatementParams';
import { ProviderShopCreditStore } from './ProviderShopCreditStore';
import { ProviderTotalCreditListStore } from './ProviderTotalCreditListStore';

/**
 * The members that the tests need, so that stores with different row types fit into one table.
 */
type Report = Pick<
  ReportStore<object>,
  'setRouteParam' | 'setParam' | 'load' | 'rows' | 'linkOf' | 'bottomItems' | 'autoLoadEnable'
>;

let service: TestService;
// The session is started on the service, which therefore has to run first.
beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service);
});
afterAll(() => service.stop());
// The lists keep the period choice in local storage under one key, so a test that turns it on
// would change how the next one starts. The promise is returned to make the runner wait for the
// removal.
afterEach(() => {
  service.reset();
  return localStorage.remove({ key: 'periodBalance' });
});

// Each entry names a list, the store of the lines it opens and the title under which both show the
// figure. Both provider lists lead to the same store of lines.
test.each<[StoreClass<Report>, StoreClass<Report>, title: string]>([
  [CustomerTotalCreditListStore, CustomerTotalCreditDetailsStore, 'Balance'],
  [CustomerShopCreditStore, CustomerShopCreditDetailsListStore, 'Balance'],
  [CustomerBySuperListStore, CustomerBySuperDetailsStore, 'Balance'],
  [ProviderTotalCreditListStore, ProviderTotalCreditDetailsStore, 'Balance'],
  [ProviderShopCreditStore, ProviderTotalCreditDetailsStore, 'Balance'],
  [LogisSumCreditListStore, LogisCreditDetailsListStore, 'Not yet paid over'],
  [CustomerOpenSheetStore, CustomerOpenDetailSheetStore, 'Received'],
])('the lines behind a row of %p add up to its figure', async (List, Lines, title) => {
  const list = container.resolve(List);
  await list.load(true);
  const row = list.rows[0]!;
  const lines = container.resolve(Lines);
  // The payload goes over unchanged, so a key that the link and the lines name differently shows
  // up here.
  lines.setRouteParam(list.linkOf(row)!.payLoad as object);
  await lines.load(true);
  // Rules out that an empty list matches a figure of zero.
  expect(lines.rows.length).toBeGreaterThan(0);
  // Goes by the shown title and throws if no item has it, so a missing figure cannot pass as two
  // equal undefined values.
  const figureIn = (items: readonly { title?: string; titleValue?: unknown }[] = []) =>
    items.find((item) => item.title === title)!.titleValue;
  expect(figureIn(lines.bottomItems)).toBe(figureIn(row.contentItems));
});

// The shop is '2' where the list finds it by its name, and undefined for the totals, which cover
// all shops.
test.each([
  [CustomerShopCreditStore, customerBalanceOps.byShop, '2'],
  [ProviderTotalCreditListStore, providerBalanceOps.totals, undefined],
])(
  'a row of %p opens the bills of its partner and shop without their ids',
  async (List, operation, shopid) => {
    // Takes the name from the loaded dictionary, the same place where the store looks it up.
    const invname = container
      .resolve(UserStore)
      .basicDictModel.inv?.find(({ id }) => String(id) === '2')?.name;
    // The row has neither dwid nor shopid, so the link must work them out from id and invname.
    service.respond(operation, { dataList: [{ id: '2002', invname, balance: '-5' }] } as ServerResult);
    const list = container.resolve<Report>(List);
    await list.load(true);
    expect(list.linkOf(list.rows[0]!)?.payLoad).toMatchObject({ dwid: '2002', shopid });
  },
);

test('without a period, a row of the billing sheet opens the bills of all days', async () => {
  const list = container.resolve(CustomerOpenSheetStore);
  // The link turns these into empty strings, which the lines must take as no limit on the dates.
  list.setDate('', '');
  await list.load(true);
  const lines = container.resolve(CustomerOpenDetailSheetStore);
  lines.setRouteParam(list.linkOf(list.rows[0]!)!.payLoad as object);
  await lines.load(true);
  expect(lines.rows).not.toHaveLength(0);
});

const titles = (items: readonly { title?: string }[] = []) => items.map(({ title }) => title);

test('the period balance is on in both lists once one shows it', async () => {
  const totals = container.resolve(CustomerTotalCreditListStore);
  // Sets the mode from the stored choice, and so has to come before load. Nothing is stored yet,
  // which means the period balance is hidden.
  await totals.loadLastFilter();
  await totals.load(true);
  expect(titles(totals.bottomItems)).toEqual(['Balance']);
  // While the figure is hidden the flag must be absent from the request, not just zero.
  expect(service.callsOf(customerBalanceOps.totals)[0]!.params).not.toHaveProperty('needPeriodBalance');
  await totals.setShowBalance(true);

  // A new store that was never switched itself: it can know of the choice through local storage
  // alone.
  const byShop = container.resolve(CustomerShopCreditStore);
  await byShop.loadLastFilter();
  await byShop.load(true);
  // Last month is the range that the period filter starts with, and it is sent as prodate1 and
  // prodate2.
  const { start, end } = dateUtil.getLastMonthDate();
  const period = { prodate1: dateUtil.stringFromDate(start), prodate2: dateUtil.stringFromDate(end) };
  const lists: [
    Report & Pick<ReportStore<object>, 'sortItems'>,
    (typeof customerBalanceOps)[keyof typeof customerBalanceOps],
  ][] = [
    [totals, customerBalanceOps.totals],
    [byShop, customerBalanceOps.byShop],
  ];
  for (const [list, operation] of lists) {
    // Looks at the last call, because totals has already loaded once without the period. The flag
    // is set as the number 1 and arrives as the string '1'.
    expect(service.callsOf(operation).at(-1)!.params).toMatchObject({ ...period, needPeriodBalance: '1' });
    expect(titles(list.bottomItems)).toEqual(['Balance', 'Period balance']);
    expect(titles(list.rows[0]!.contentItems)).toContain('Period balance');
    expect(titles(list.sortItems)).toContain('Period balance');
  }

  // The open bills of all dates make up the balance, and all bills of the period make up its balance.
  const row = totals.rows[0]!;
  const openBills = container.resolve(CustomerTotalCreditDetailsStore);
  openBills.setRouteParam(totals.linkOf(row)!.payLoad as StatementParams);
  await openBills.load(true);
  const figure = row.contentItems!.find(({ title }) => title === 'Balance')!.titleValue;
  expect(openBills.bottomItems[0]).toEqual({ title: 'Balance', titleValue: figure });

  const bills = container.resolve(CustomerTotalCreditAllStatisticsStore);
  // The customer and the period reach this store through the row's link and then the params of the
  // open bills.
  bills.setRouteParam(openBills.shownParams);
  await bills.load(true);
  const periodBalance = row.contentItems!.find(({ title }) => title === 'Period balance')!.titleValue;
  // Demands a digit other than zero, so that the next check does not compare two empty sums.
  expect(periodBalance).toMatch(/[1-9]/);
  expect(bills.bottomItems[0]).toEqual({ title: 'Balance', titleValue: periodBalance });
});

test('the export by shop has the search and the hidden period balance, that of all customers no filter', async () => {
  const byShop = container.resolve(CustomerShopCreditStore);
  byShop.setSearchText('abc');
  byShop.onSortItemClick({ key: 'balance' });
  // The text arrives under name, the search field of this list. The sorting chosen above is
  // dropped, and needPeriodBalance is there although nobody switched the period on.
  expect(byShop.getPdfParam()).toEqual({ target: '15001', name: 'abc', needPeriodBalance: 1 });
  const totals = container.resolve(CustomerTotalCreditListStore);
  totals.setSearchText('abc');
  // The same search leaves no trace here, because this list's exportParams returns the target and
  // nothing else.
  expect(totals.getPdfParam()).toEqual({ target: '1350' });
});

test('a bill limited to one style has the lines and sums of that style, and no payments', () => {
  const lineOf = (style: string, num: string, total: string) => ({ mat_propdres_styleid: style, num, total });
  // Style 1 has 2 + 1 = 3 pieces for 20.1 + 10.2 = 30.3. The 5 pieces for 50 of style 2 must not
  // count.
  const details = [lineOf('1', '2', '20.1'), lineOf('2', '5', '50'), lineOf('1', '1', '10.2')];
  const store = container.resolve(BillFormDetailStore);
  store.routeParam = { filterStyleId: '1' };
  // The cash of 80.3 covers all three lines, 20.1 + 50 + 10.2, and not style 1 alone, so no
  // payment may appear among the closing facts.
  store.setModel({ details, cash: '80.3' } as unknown as StatementBill);
  const bill = store.model!;
  expect(store.linesOf(bill).map(({ num }) => num)).toEqual(['2', '1']);
  // The amount is matched in part, which leaves its formatting open.
  expect(store.figuresOf(bill).map(({ value }) => value)).toEqual(['3', expect.stringContaining('30.3')]);
  expect(store.closingFactsOf(bill)).toEqual([]);
});

test('a role without the balances of customers still sees those of suppliers', async () => {
  const set = await startLoadedTestSession(service, { mobile: '13800000015' });
  const params = { show_customer_balance: '0' };
  set.table(postRights).add({ id: '1', trees: {}, columns: {}, params, dataRights: {} });
  // The rights were added after the session had started, so the params must be loaded again before
  // a store can act on them.
  await container.resolve(BizParamsStore).loadRolesParams();
  await expect(container.resolve(CustomerTotalCreditListStore).load(true)).rejects.toThrow(/balances/);

  const lines = container.resolve(ProviderTotalCreditDetailsStore);
  lines.setRouteParam({ dwid: '9001' });
  // Three separate ways to a supplier balance: the supplier list, the balance report and the lines
  // of one supplier.
  const lists = [container.resolve(ProviderStore), container.resolve(ProviderTotalCreditListStore), lines];
  for (const list of lists) {
    await list.load(true);
    // Any digit will do, as the point is that a figure is shown and not how high it is.
    expect(list.bottomItems[0]).toEqual({ title: 'Balance', titleValue: expect.stringMatching(/\d/) });
  }
});
