/*
 * Runs the goods search store and the storage distribution store against a local test service,
 * with no screen drawn. One service serves the whole run, while each test starts a new loaded
 * session. The tests act on a store and then check either its state or the last query the service
 * received. Several store calls start a request without returning it, so those checks poll with
 * `waitFor`.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { onShelfOps } from '@client/contract/locations';
import { waitFor } from '@testing-library/react-native';
import { showStockSelector } from '@/components/stock-selector/showStockSelector';
import { moveToShop } from '@/components/switch-shop/moveToShop';
import { LocatOnApi } from '@/core/api/LocatOnApi';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import type { AccountSet } from '../../../../local-server/core/AccountSet';
import { sumOf } from '../../../../local-server/core/numbers';
import { skus } from '../../../../local-server/seed/goods';
import { staff } from '../../../../local-server/seed/organisation';
import { WAREHOUSE } from '../../../../local-server/seed/params';
import { TestService } from '../../../../local-server/testing';
import { StorageDistributionStore } from '../storage-distribution/StorageDistributionStore';
import { SearchGoodsByGoodsStore } from './SearchGoodsByGoodsStore';

// Jest moves this above the imports, so the stores get the mock. The last test reads its arguments
// in place of opening a picker.
jest.mock('@/components/stock-selector/showStockSelector');

let service: TestService;
let set: AccountSet;

beforeAll(async () => {
  service = await TestService.start();
});
beforeEach(async () => {
  set = await startLoadedTestSession(service);
});
afterEach(() => {
  // Writes the same `depid` after every test, whether or not it moved to another shop, so the next
  // one starts from a known value.
  set.table(staff).change('101', { depid: '1' });
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

/**
 * A function, so that `waitFor` sees the newest call on each try. It gives undefined when the
 * operation has not been called yet.
 */
const lastQuery = () => service.callsOf(onShelfOps.styles).at(-1)?.params['jsonParam'];

/**
 * Resolves the store and waits for page 1, so a test can read `list` and `lastQuery()` at once.
 */
async function openedSearch() {
  const store = container.resolve(SearchGoodsByGoodsStore);
  await store.load(1);
  return store;
}

test('in a warehouse, the locations of a style add up to its stock', async () => {
  await moveToShop(WAREHOUSE);
  const store = await openedSearch();
  expect(lastQuery()).toMatchObject({ invId: WAREHOUSE, hasStock: 1, styleFlag: 0 });
  // Only a style on more than one location makes the sum below meaningful. The Set counts distinct
  // locations, because several details can share one.
  const style = store.list.find(
    ({ details }) => new Set(details.map(({ locationId }) => locationId)).size > 1,
  )!;
  expect(sumOf(style.details.map(({ invNum }) => invNum))).toBe(style.invNum);
  expect(store.batchActionItems.map(({ key }) => key)).toEqual(['printBarCode']);

  // The first query carried `hasStock` 1. Setting the filter to 1 must turn this into 0 in the
  // next query, which is not awaited here and so is polled for.
  store.setFilterValue({ hasStock: 1 });
  await waitFor(() => expect(lastQuery()).toMatchObject({ hasStock: 0 }));
});

test('a style without a list of its stock is listed', async () => {
  // The row has no stock details at all. The store must fill in empty arrays, as users of the list
  // go through `details` and `showLocations` without checking them.
  service.change(onShelfOps.styles, { data: { rows: [{ styleId: '1' }] } });
  expect((await openedSearch()).list).toEqual([{ styleId: '1', details: [], showLocations: [] }]);
});

test('scanned codes replace the search text until the user types, and unknown ones change nothing', async () => {
  await moveToShop(WAREHOUSE);
  const store = await openedSearch();
  // A position code searches by its part after the prefix: CWN:A-01 leaves A-01 as the search key,
  // switches to the location field and sends a `locatId` with the query.
  await store.scanGoodsCode('CWN:A-01');
  await waitFor(() => expect(lastQuery()).toMatchObject({ locatId: expect.anything() }));
  expect(store.searchField.key).toBe('locationLikeName');
  // The query is seen by the service before its reply is in the store, so the list may be kept for
  // comparison only once loading has ended.
  await waitFor(() => expect(store.pagination.loading).toBe(false));
  const found = store.list;
  // Needed before the next check, since `every` is true for an empty list.
  expect(found.length).toBeGreaterThan(0);
  expect(found.every(({ showLocations }) => showLocations.includes('A-01'))).toBe(true);

  // An unknown position resolves quietly and an unknown goods code rejects, but the first must
  // leave both the search key and the found list as they were.
  await store.scanGoodsCode('CWN:Z-99');
  expect(store).toMatchObject({ searchKey: 'A-01', list: found });
  await expect(store.scanGoodsCode('HW-no-goods')).rejects.toThrow('goodsNotFound');

  const [sku] = set.table(skus).all();
  await store.scanGoodsCode(sku!.barcode);
  // The table holds the style id as text while the query carries a number, hence the conversion.
  // The search text still shows the scanned barcode.
  await waitFor(() => expect(lastQuery()).toMatchObject({ styleId: Number(sku!.styleid) }));
  expect(store.searchText).toBe(sku!.barcode);

  store.setSearchText('A');
  expect(store.searchText).toBe('A');
  await waitFor(() => expect(lastQuery()).toMatchObject({ styleLikeName: 'A' }));
  // `toMatchObject` ignores extra keys, so a style id left over from the scan would go unnoticed
  // without this check.
  expect(lastQuery()).not.toHaveProperty('styleId');
});

test('selected styles get one position', async () => {
  const store = await openedSearch();
  expect(store.batchActionItems.map(({ key }) => key)).toContain('batchSetLocation');
  const [first, second] = store.list;
  // Only the first style is selected; the second serves as the control and must keep its
  // locations.
  store.toggleSelectStyle(first!.styleId);

  await store.setLocation('4');
  // Loads the page again so that the check reads what the service stored, where position 4 has the
  // name B-01-01.
  await store.load(1);
  expect(store.list[0]?.showLocations).toEqual(['B-01-01']);
  store.setSearchText(second!.styleCode);
  await waitFor(() => expect(store.list[0]?.styleId).toBe(second!.styleId));
  expect(store.list[0]?.showLocations).toEqual(second!.showLocations);
});

test('the sheet shows the stock of its style when the record does not load', async () => {
  const [style] = (await openedSearch()).list;
  // Set after the search has loaded, because the search uses this same operation. The sheet then
  // gets no record, so `info` stays empty, while its rows and location names must still be filled.
  service.fail(onShelfOps.styles, { code: -1, msg: 'Busy' });
  const sheet = container.resolve(StorageDistributionStore);
  await sheet.initFetch({ styleId: style!.styleId });
  expect(sheet.info).toEqual({});
  expect(sheet.rows.length).toBeGreaterThan(0);
  expect(sheet.locationNames).toEqual(style!.showLocations);
});

test('a style that lies on two positions opens the position picker with both', async () => {
  // Replaces the session from `beforeEach` with one that has this parameter set, so it has to come
  // before the stores are used.
  await startLoadedTestSession(service, { params: { dres_location_mode: '1' } });
  const [style] = (await openedSearch()).list;
  const { styleId } = style!;
  // Gives one entry for each position, 3 and 4, both with the same style, so a single call puts
  // the style on two positions.
  const skuInfos = ['3', '4'].map((locationId) => ({ locationId, styleId }));
  await container.resolve(LocatOnApi).locationBatchPutOn({ invId: '1', skuInfos });

  const sheet = container.resolve(StorageDistributionStore);
  await sheet.initFetch({ styleId });
  sheet.handleLocationTagClick();
  // Confirmed positions replace the earlier ones, so a missing one would be lost.
  expect(jest.mocked(showStockSelector).mock.lastCall?.[0].value).toMatchObject([{ id: '3' }, { id: '4' }]);
});
