/*
 * Checks that the page behind a report row has the same totals as the row. Each test loads a
 * report from the test service, follows the link of one or more rows to the store of the linked
 * screen, loads that too and compares the figures. Service and session are shared; the last test
 * starts a session with another login, so a test placed after it would run under that login.
 */
import { container, type StoreClass } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { DateGroup } from '@client/contract/saleSums';
import dayjs from 'dayjs';
import type { ReportStore } from '@/components/report/ReportStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { SECOND_SHOP_LOGIN } from '../../../local-server/seed/accounts';
import { TestService } from '../../../local-server/testing';
import { SaleSumBuCustomerMarketStore } from './buying-analysis/SaleSumBuCustomerMarketStore';
import { SaleSumByStlyeCodeMarketStore } from './buying-analysis/SaleSumByStlyeCodeMarketStore';
import { SaleAnalyseDetailsListStore } from './sale-analysis/SaleAnalyseDetailsListStore';
import { SaleAnalysisFormStore } from './sale-analysis/SaleAnalysisFormStore';
import { SaleSumByCustomerMarketDetailStore } from './sale-lines/SaleSumByCustomerMarketDetailStore';
import { SaleSumByStyleCodeMarketDetailsStore } from './sale-lines/SaleSumByStyleCodeMarketDetailsStore';

/**
 * The part of a report that the tests use, so that stores with different row types fit into one
 * table.
 */
type Report = Pick<
  ReportStore<object>,
  'setRouteParam' | 'setDate' | 'changeFilterParam' | 'load' | 'rows' | 'linkOf' | 'bottomItems'
>;

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service);
});
afterAll(() => service.stop());

/**
 * Finds the store for the `screen` of a link. A report that links to a further screen needs an
 * entry here, otherwise the lookup gives undefined and there is nothing to resolve.
 */
const pages: Record<string, StoreClass<Report>> = {
  SaleAnalyseDetailsList: SaleAnalyseDetailsListStore,
  SaleSumByCustomerMarketDetail: SaleSumByCustomerMarketDetailStore,
  SaleSumByStyleCodeMarketDetails: SaleSumByStyleCodeMarketDetailsStore,
};

const daysAgo = (days: number) => dateUtil.stringFromDate(dayjs().subtract(days, 'day').toDate());

/** The net quantity, and the stock where the report has it. */
const figuresOf = (items: readonly { title?: string; titleValue?: unknown }[] = []) =>
  ['Net quantity', 'Quantity', 'Stock'].flatMap(
    (name) => items.find(({ title }) => title === name)?.titleValue ?? [],
  );

/** Expects the page behind a row to have the figures of the row. */
async function compareWithPage(store: Report, row: Report['rows'][number]) {
  const { screen, payLoad } = store.linkOf(row)!;
  const opened = container.resolve(pages[screen]!);
  // The payload is all that the opened store is given. Period and filters of the list must be in
  // it, or the page would count other sales than the row.
  opened.setRouteParam(payLoad as object);
  await opened.load(true);
  // `figuresOf` picks by title in a fixed order, so the two sides may list their items
  // differently. A row with net quantity 5 and stock 3 gives [5, 3], and the page has to give the
  // same two.
  expect(figuresOf(opened.bottomItems)).toEqual(figuresOf(row.contentItems));
}

test.each<[string, StoreClass<Report>]>([
  ...['byShop', 'bySpu', 'byDate', 'byCustomer', 'byProvider', 'byStaff'].map(
    (tab): [string, StoreClass<Report>] => [tab, SaleAnalysisFormStore],
  ),
  ['customers', SaleSumBuCustomerMarketStore],
  ['styles', SaleSumByStlyeCodeMarketStore],
])('the page that a row opens has the figures of the row, in a filtered list: %s', async (tabMode, Store) => {
  const store = container.resolve(Store);
  store.setRouteParam({ tabMode });
  // The first and the last month are covered in part.
  if (store instanceof SaleAnalysisFormStore) store.setDateGroupType(DateGroup.month);
  // Counting both ends this is 38 days, more than any month has, so the period touches at least
  // two calendar months whatever the day of the run.
  store.setDate(daysAgo(40), daysAgo(3));
  store.changeFilterParam('shopid', '2');
  await store.load(true);
  await compareWithPage(store, store.rows[0]!);
});

test('a style opens what the customer of the filter bought', async () => {
  const store = container.resolve(SaleAnalysisFormStore);
  store.setRouteParam({ tabMode: 'byCustomer' });
  store.setDate(daysAgo(40), daysAgo(3));
  await store.load(true);
  // The key becomes the filter value below, so a row with an empty key would not do.
  const customer = store.rows.find(({ key }) => key)!;
  store.setTabMode('bySpu');
  store.changeFilterParam('dwid', String(customer.key));
  await store.load(true);
  for (const row of store.rows.slice(0, 5)) await compareWithPage(store, row);
});

test('for the manager of a shop, the page behind a style has the sales of that shop only', async () => {
  await startLoadedTestSession(service, { mobile: SECOND_SHOP_LOGIN });
  const store = container.resolve(SaleSumByStlyeCodeMarketStore);
  store.setRouteParam();
  store.setDate(daysAgo(40), daysAgo(3));
  await store.load(true);
  for (const row of store.rows.slice(0, 5)) await compareWithPage(store, row);
});
