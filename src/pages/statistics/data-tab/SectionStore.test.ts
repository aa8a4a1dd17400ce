/*
 * Tests the behaviour that sections inherit, using the business section against a local test
 * service. Each test starts from a reset service, a new session and a newly resolved store. The
 * tests change the period, the shop or the service's answers, then compare the requests received
 * with the figure, the failure flag and the message.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { toastMessage } from '@client/base/dialogs/toast';
import { statisticsOps } from '@client/contract/statistics';
import { waitFor } from '@testing-library/react-native';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { TestService } from '../../../../local-server/testing';
import { BusinessStatisticsStore } from './BusinessStatisticsStore';

let service: TestService;
let store: BusinessStatisticsStore;
/**
 * Counts days back from today: day(1) is yesterday and day(-7) a week ahead.
 */
const day = dateUtil.transferDaySinceToday;
const today = day(0);

beforeAll(async () => {
  service = await TestService.start();
  // Without a host no message is kept.
  toastMessage.subscribe(() => {});
});
beforeEach(async () => {
  service.reset();
  await startLoadedTestSession(service);
  store = container.resolve(BusinessStatisticsStore);
});
afterAll(() => service.stop());

/**
 * The filters of the business requests received since the last reset, oldest first.
 */
const asked = () =>
  service.callsOf(statisticsOps.business).map(({ params }) => (params as { jsonParam: object }).jsonParam);
/**
 * Picks the second item of the first group by position, so a new order of the cards breaks these
 * tests.
 */
const netSales = () => store.data[0]!.itemList[1]!.value;

// A period that reaches into the future is asked for only up to today. One that starts tomorrow
// sends no request, shows '-' and brings a message, yet the store keeps the chosen start.
test.each([
  ['today', 0, 0, [{ startDate: today, endDate: today }]],
  ['yesterday to next week', 1, -7, [{ startDate: day(1), endDate: today }]],
  ['tomorrow', -1, -1, []],
])('a period of %s', async (_, start, end, requests) => {
  await store.refresh();
  expect(netSales()).toMatch(/¥\d/);
  // Drops the call of the first refresh, so that only requests caused by the new period are
  // counted.
  service.reset();
  await store.onDateSelected(day(start), day(end));
  expect(asked()).toEqual(requests);
  expect(store.dateParam.startDate).toBe(day(start));
  if (requests.length) expect(netSales()).toMatch(/¥\d/);
  else expect([netSales(), toastMessage.getSnapshot()?.text]).toEqual(['-', expect.stringMatching(/today/)]);
});

test('after a failure the figures stay, unless they are of another shop or period', async () => {
  await store.refresh();
  const figures = netSales();
  // The failure is set for two calls: the refresh of the same shop and the one after the change of
  // shop. The third refresh succeeds again.
  service.fail(statisticsOps.business, { code: -1, msg: 'Closed' }, 2);
  await store.refresh();
  expect([netSales(), store.hasFailed, toastMessage.getSnapshot()?.text]).toEqual([figures, false, 'Closed']);

  // The old figures belong to another shop now, so this failure must show '-' and set hasFailed
  // instead of keeping them.
  store.setShop({ value: '2' });
  await store.refresh();
  expect([netSales(), store.hasFailed]).toEqual(['-', true]);
  await store.refresh();
  expect([asked().at(-1), store.hasFailed]).toEqual([{ ...store.dateParam, shopId: '2' }, false]);
});

test('a late response for an earlier period is dropped', async () => {
  const release = service.hold(statisticsOps.business, { data: { realSaleSum: '1' } });
  const late = store.refresh();
  // The held request must have reached the service before the period changes, or the later request
  // could be the one that is held.
  await waitFor(() => expect(asked()).toHaveLength(1));
  await store.onDateSelected(day(1), day(1));
  const figures = netSales();
  release();
  await late;
  expect(netSales()).toBe(figures);
});

// The id of all shops is the text '0' in the store but the number 0 in the list.
test('only a general manager may choose all shops, anyone else starts on the first', () => {
  expect([store.currentShopId, store.shopData[0]]).toEqual(['0', { id: 0, name: 'All shops' }]);
  const userStore = container.resolve(UserStore);
  const shops = [
    { id: 3, name: 'North' },
    { id: 2, name: 'South' },
  ];
  userStore.basicDictModel = { invbyuser: shops };
  // Resolved after the shops were replaced, since the start shop is checked on a new store. It is
  // the first in the list, 3, not the lowest id.
  const clerks = container.resolve(BusinessStatisticsStore);
  expect([clerks.currentShopId, clerks.currentShopName, clerks.needShowShopPicker]).toEqual([
    '3',
    'North',
    true,
  ]);
  expect(clerks.shopData).toEqual(shops);
});
