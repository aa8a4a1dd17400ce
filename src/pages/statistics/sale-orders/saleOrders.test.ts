/*
 * Runs the order stores against a local test service and checks that a list and the page behind
 * its rows agree. A list store is given route parameters, dates and filters, is loaded, and then
 * hands a link to the details store, which must arrive at the same sums. The remaining tests cover
 * the parameters that are sent, handed on or exported. All tests share one service and one
 * session, until the last test starts a session of its own.
 */
import { container, type StoreClass } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { saleOrderOps } from '@client/contract/saleOrders';
import type { ReportStore } from '@/components/report/ReportStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { OrderDetailByStyleStore, ProviderDetailByStyleStore } from './OrderDetailByStyleStore';
import { SaleOrderByCustomerStore } from './SaleOrderByCustomerStore';
import { SaleOrderByProviderStore } from './SaleOrderByProviderStore';
import { SaleOrderByShopStore } from './SaleOrderByShopStore';
import { SaleOrderByStaffStore } from './SaleOrderByStaffStore';
import { SaleOrderByStyleStore } from './SaleOrderByStyleStore';
import { StaffDetailStore } from './StaffDetailStore';
import { StyleDetailByCustomerStore } from './StyleDetailByCustomerStore';

/**
 * The part of a report that these tests use, so that stores with different row types fit into one
 * table.
 */
type Report = Pick<
  ReportStore<object>,
  | 'setRouteParam'
  | 'setDate'
  | 'changeFilterParam'
  | 'load'
  | 'rows'
  | 'linkOf'
  | 'bottomItems'
  | 'setTabMode'
>;

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service);
});
afterAll(() => service.stop());

/**
 * Picks four figures by their title, in a fixed order and without the colon that some titles end
 * with. A title that is not found leaves undefined at its place, so the other positions still
 * match.
 */
const figuresOf = (items: readonly { title?: string; titleValue?: unknown }[] = []) =>
  ['Ordered', 'Delivered quantity', 'To deliver', 'Order amount'].map(
    (name) => items.find(({ title }) => title?.replace(':', '') === name)?.titleValue,
  );

// The columns are the expected route, the store of the list, the store of the details, and a
// second tab to check. An empty string means that there is no second tab.
test.each<[string, StoreClass<Report>, StoreClass<Report>, string]>([
  ['StyleDetailByCustomer', SaleOrderByStyleStore, StyleDetailByCustomerStore, 'byStyle'],
  ['CustomerDetailByStyle', SaleOrderByCustomerStore, OrderDetailByStyleStore, ''],
  ['StaffDetail', SaleOrderByStaffStore, StaffDetailStore, 'byStyle'],
  ['ProviderDetailByStyle', SaleOrderByProviderStore, ProviderDetailByStyleStore, ''],
  ['ShopDetailByStyle', SaleOrderByShopStore, OrderDetailByStyleStore, ''],
])(
  'the page behind a row has the sums of the row, in a filtered list: %s',
  async (route, Store, Details, other) => {
    const store = container.resolve(Store);
    store.setRouteParam();
    store.setDate('2020-01-01', dateUtil.currentDate());
    store.changeFilterParam('season', '1');
    await store.load(true);
    const row = store.rows[0]!;
    const { screen, payLoad } = store.linkOf(row)!;
    expect(screen).toBe(route);

    const details = container.resolve(Details);
    // The details get nothing but the payload of the link, so the sums agree only if the period
    // and the season travel with it.
    details.setRouteParam(payLoad as object);
    await details.load(true);
    expect(figuresOf(details.bottomItems)).toEqual(figuresOf(row.contentItems));
    if (!other) return;
    details.setTabMode(other);
    // Switching the tab needs a load of its own before the sums are read.
    await details.load(true);
    expect(figuresOf(details.bottomItems)).toEqual(figuresOf(row.contentItems));
  },
);

test('all dates are neither sent nor handed on', async () => {
  const store = container.resolve(SaleOrderByStyleStore);
  store.setRouteParam();
  // Two empty strings stand for all dates.
  store.setDate('', '');
  await store.load(true);
  const { params } = service.callsOf(saleOrderOps.analysisByStyle).at(-1)!;
  expect(Object.keys(params)).not.toEqual(expect.arrayContaining(['prodate1']));
  // An empty date left in the payload would fail here, as only the id may remain.
  expect(store.linkOf(store.rows[0]!)!.payLoad).toEqual({ id: String(store.rows[0]!.key) });
});

test('opened from the statistics it takes their period and their shop', () => {
  const store = container.resolve(SaleOrderByStyleStore);
  const period = { prodate1: '2026-01-01', prodate2: '2026-01-31' };
  store.setRouteParam({ ...period, isFromStatistics: true, shopId: '2', shopName: 'Station Road' });
  // The parameters can be read without a load, and the shopId of the route has become invid.
  expect(store.getPdfParam()).toMatchObject({ ...period, invid: '2' });
});

test('only a company with several types of orders filters by them, also behind a row', async () => {
  const store = container.resolve(SaleOrderByStyleStore);
  store.setRouteParam();
  expect(store.filterRows.map(({ key }) => key)).not.toContain('orderType');

  // The store is resolved again once this session has started, so that its filters are built with
  // the new parameter. Nothing restores the first session afterwards.
  await startLoadedTestSession(service, { params: { sales_multi_order_type: '1' } });
  const filtered = container.resolve(SaleOrderByStyleStore);
  filtered.setRouteParam();
  filtered.changeFilterParam('orderType', '1');
  await filtered.load(true);
  expect(filtered.linkOf(filtered.rows[0]!)!.payLoad).toMatchObject({ orderType: '1' });
});
