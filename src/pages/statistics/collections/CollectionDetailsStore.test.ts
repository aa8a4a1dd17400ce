/*
 * Drives the store against a local test service: it starts a test session, sets the shop and
 * period of the opening page, then compares the request sent and the rows shown after loading. A
 * second load covers the stored value parameter and a response without data.
 */
import { container } from '@client/base/container/storeContainer';
import { statisticsOps } from '@client/contract/statistics';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { CollectionDetailsStore } from './CollectionDetailsStore';

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

test('shows the period and the shop of the page before, and stored value only with its parameter', async () => {
  await startLoadedTestSession(service);
  const store = container.resolve(CollectionDetailsStore);
  store.setRouteParam({ prodate1: '2024-01-01', prodate2: '2024-12-31', shopId: '2' });
  service.change(statisticsOps.collections, { data: { paySum: '50', cash: '50' } });
  await store.load();
  expect(service.callsOf(statisticsOps.collections).at(-1)?.params).toMatchObject({
    jsonParam: { prodate1: '2024-01-01', prodate2: '2024-12-31', shopId: '2' },
  });
  expect(store.showDate).toEqual({ startDate: '24.01.01', endDate: '24.12.31' });
  expect(store.data).toHaveLength(9);
  expect(store.data.slice(0, 2).map(({ value }) => value)).toEqual(['¥50', '¥0']);

  container
    .resolve(BizParamsStore)
    .onGetSystemParams({ dataList: [{ name: 'sales_enable_stored_value', val: '2' }] });
  // With no data in the second response the sums of the first stay, so paySum and cash still read
  // ¥50. The tenth row finds no sum under its key and falls back to 0.
  service.change(statisticsOps.collections, { data: undefined });
  await store.load();
  expect(store.data.map(({ value }) => value).filter((value) => value === '¥50')).toHaveLength(2);
  expect(store.data[9]).toEqual({ title: 'Paid from stored value', value: '¥0' });
});
