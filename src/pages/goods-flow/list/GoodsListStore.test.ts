/*
 * Runs the goods list store, and the stores for adjusting and analysing goods, against a local
 * test service with seeded styles. Most tests open a fresh session, change the store as the screen
 * would, load, and compare the rows or the last request. Some change the seeded tables or make a
 * request fail to see how the store reacts. Work that continues in the background, such as syncing
 * the local copy, has to be waited for.
 */
import { container } from '@client/base/container/storeContainer';
import { localStorage } from '@client/base/storage/localStorage';
import { cloudBillOps, goodsOps } from '@client/contract/goods';
import { waitFor } from '@testing-library/react-native';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { skus, styles } from '../../../../local-server/seed/goods';
import { TestService } from '../../../../local-server/testing';
import { GoodsAnalysisStore } from '../analysis/GoodsAnalysisStore';
import { GoodsBatchAdjusrPriceDiscountStore } from '../batch-adjust/GoodsBatchAdjusrPriceDiscountStore';
import { GoodsBatchAdjustHistoryStore } from '../batch-adjust/GoodsBatchAdjustHistoryStore';
import { GoodsListStore } from './GoodsListStore';

/**
 * One service serves the whole file, so each test starts with open(), which resets it.
 */
let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

async function open(params: Record<string, string> = {}, mobile?: string) {
  service.reset();
  // The store reads the remembered search type when it is constructed, so this has to be saved
  // before it is resolved. A label that matches no type leaves the first one chosen.
  await localStorage.save({ key: 'kLastGoodsListSearchLabel', data: -1 });
  const set = await startLoadedTestSession(service, { params, mobile });
  return { set, store: container.resolve(GoodsListStore) };
}

/**
 * The params of the latest list request, or undefined before the first.
 */
const asked = () => service.callsOf(goodsOps.list).at(-1)?.params;
const shown = (store: GoodsListStore) => store.rows.map(({ originData }) => originData);

/**
 * Choosing a sort does not reload by itself, so the list is loaded again from its first page.
 */
function sortBy(store: GoodsListStore, title: string) {
  store.chooseSort(store.smartSortData.items.findIndex((item) => item.title === title));
  return store.load(true);
}

test('the request carries search, class, filters and the sales period', async () => {
  const { store } = await open({ sales_dresstyle_byshop: '1' }, '13800000005');
  store.setSearchText('A');
  // Stands for all classes, so no classid is sent.
  store.chooseClass({ id: '-1' });
  // The number 0 is a picker's "none" and is dropped, whereas the text "0" in flag is kept.
  store.filterStore.changeFilterParam('designer', 0);
  // Changes the row in the drawer without confirming it, so it must not reach the request.
  store.filterStore.updateFilterRow('brandid', { paramValue: 'never confirmed' });
  await store.load(true);
  const shopId = store.userStore.shopId;
  // Compared exactly, which also proves that classid, designer and brandid are absent.
  expect(asked()?.jsonparam).toEqual({ shopId, searchLabel: 0, codeorname: 'A', flag: '0' });

  store.chooseSearchType(1);
  store.setSearchText('可补单');
  store.chooseClass({ id: '100' });
  store.setTimeRangeValue(30);
  expect((await sortBy(store, 'Sales: high to low')).length).toBeGreaterThan(0);
  expect(asked()).toMatchObject({
    pagesize: '32',
    sortField: 'saleNum',
    jsonparam: {
      searchLabel: 1,
      searchContent: '可补单',
      classid: '100',
      dayFromNowForSaleNum: 30,
      selectSaleNum: '1',
    },
  });

  // A new store finds the type chosen above in local storage. It reads it asynchronously, hence
  // the wait.
  const reopened = container.resolve(GoodsListStore);
  await waitFor(() => expect(reopened.searchType.title).toBe('Note'));
});

test.each([
  ['Price: low to high', 'price', 1],
  ['Price: high to low', 'price', -1],
  ['Stock: high to low', 'invnum', -1],
] as const)('"%s" orders the rows as it says', async (title, field, direction) => {
  const { store } = await open();
  const figures = (await sortBy(store, title)).map((row) => Number(row[field]));
  // Equal figures would pass in any order, so at least two different ones are required.
  expect(new Set(figures).size).toBeGreaterThan(1);
  // A direction of -1 swaps the comparison: 3, 1, 2 is expected as 3, 2, 1.
  expect(figures).toEqual(figures.toSorted((a, b) => direction * (a - b)));
});

test.each([
  ['a list', ['https://a/1', 'https://a/2']],
  ['one text', 'https://a/1,https://a/2'],
])('the pictures may come as %s of URLs', async (_, fileidSigned) => {
  const { store } = await open();
  // The second style has no pictures and must yield an empty list.
  service.change(goodsOps.list, { dataList: [{ id: '1', fileidSigned }, { id: '2' }] });
  await store.load(true);
  expect(store.rows.map(({ urls }) => urls)).toEqual([['https://a/1', 'https://a/2'], []]);
});

test('with select-all on, later pages arrive checked until one row is unchecked', async () => {
  const { store } = await open();
  await store.load(true);
  store.checkAll(true);
  await store.load();
  // Two pages of 32 rows, the second checked on arrival.
  expect(store.checkedRows).toHaveLength(64);
  store.checkedModelForID(shown(store)[0]!.id);
  await store.load();
  // Unchecking one of 64 leaves 63 and ends select-all, so the 32 rows of the third page arrive
  // unchecked.
  expect([store.rows.length, store.checkedRows.length]).toEqual([96, 63]);
});

test('a changed style is reloaded in place, and a new one goes to the top', async () => {
  const { store, set } = await open();
  // A single style is requested with the user's own shop, not the one in the filter, so its answer
  // may carry other figures than the list.
  store.filterStore.changeFilterParam('shopId', '2');
  await sortBy(store, 'Sales: high to low');
  const before = shown(store);
  set.table(styles).change(before[3]!.id, { name: 'Renamed' });
  await store.loadSingle(before[3]!.id);
  await store.loadSingle('10001');
  // The changed row keeps its place and its old figures; only the name differs. 10001 was not
  // listed before, so it comes first.
  expect(shown(store)).toEqual([
    expect.objectContaining({ id: '10001' }),
    ...before.with(3, { ...before[3]!, name: 'Renamed' }),
  ]);
});

test('a style that was disabled elsewhere is not reloaded into the list of enabled styles', async () => {
  const { set, store } = await open();
  await store.load(true);
  const [removed, listed, ...others] = shown(store).map(({ id }) => id);
  // One style has already left the list and the other is still in it. Reloading must not bring
  // back the first and must drop the second.
  store.removeModelForID(removed!);
  for (const id of [removed!, listed!]) {
    set.table(styles).change(id, { delflag: '1' });
    await store.loadSingle(id);
  }
  expect(shown(store).map(({ id }) => id)).toEqual(others);
});

test('disabling and enabling reach the row and the local copy', async () => {
  const { store } = await open({ marketed_shop: '1' });
  await store.load(true);
  const { id } = shown(store)[0]!;
  // A style missing from the local copy gives "undefined", which also counts as not enabled below.
  const localFlag = async () => String((await container.resolve(GoodsDao).getGoodsWithID(id))?.delflag);

  await store.disableBatch(id);
  expect(shown(store)[0]?.flag).toBe('1');
  // The local copy is synced in the background after disableBatch has resolved, so it may lag
  // behind the row.
  await waitFor(async () => expect(await localFlag()).not.toBe('0'));
  expect(await store.enableBatch(id)).toMatchObject({ needCloudBillUp: true, pks: id });
  expect(shown(store)[0]?.flag).toBe('0');
  await waitFor(async () => expect(await localFlag()).toBe('0'));

  service.change(cloudBillOps.status, { data: { val: 'true' } });
  expect(await store.enableBatch(id)).not.toHaveProperty('needCloudBillUp');
  // A failing status request only suppresses the offer; enabling itself still succeeds.
  service.fail(cloudBillOps.status, { code: -1, msg: 'Busy' });
  expect(await store.enableBatch(id)).not.toHaveProperty('needCloudBillUp');
});

test('new barcodes are unique, and the rows are unchecked only after a success', async () => {
  const { store, set } = await open();
  await store.load(true);
  const { id } = shown(store)[0]!;
  const before = new Set(
    set
      .table(skus)
      .all()
      .map(({ barcode }) => barcode),
  );
  store.checkedModelForID(id);
  service.fail(goodsOps.resetBarcodes, { code: -1, msg: 'Busy' });
  await expect(store.batchResetBarCode()).rejects.toThrow('Busy');
  // Works without checking the row again, which shows that the failure left it checked. With
  // nothing checked, the call would throw.
  await store.batchResetBarCode();
  expect(store.checkedRows).toEqual([]);
  const after = set.table(skus).all();
  expect(new Set(after.map(({ barcode }) => barcode)).size).toBe(after.length);
  // Holds in both directions: every SKU of the style has a new barcode, and no SKU of another
  // style has.
  expect(after.filter(({ barcode }) => !before.has(barcode))).toEqual(
    after.filter(({ styleid }) => styleid === id),
  );
});

test.each([
  ['the owner', { mall_open: '1' }, undefined, 10],
  ['the owner, with SKU prices and no online shop', { sc_enableSkuPrice: '1' }, undefined, 8],
  ['the auditor', { sc_enableSkuPrice: '' }, '13800000013', 3],
])('batch actions offered to %s', async (_, params, mobile, count) => {
  // The list of actions is fixed in the store's constructor, so the params and the login have to
  // be in place before it is resolved.
  expect((await open(params, mobile)).store.batchActionItems).toHaveLength(count);
});

test('rebuilding the price-zero row keeps the confirmed filters, and its choice finds the styles', async () => {
  const { store, set } = await open();
  const { filterStore } = store;
  // Gives one style a zero price and confirms its brand as a filter, which the rebuilt row must
  // not discard.
  filterStore.changeFilterParam('brandid', set.table(styles).change('10005', { stdprice3: '0' }).brandid);
  filterStore.refreshPriceZeroRow();
  const data = filterStore
    .buildPriceZeroOptions()
    .map((each) => ({ ...each, isSelected: each.paramValue === '3' }));
  filterStore.updateFilterRow('priceZeroTypes', { data });
  // Only confirming carries the chosen option into the request.
  filterStore.onFilterConfirm(filterStore.filterSections);
  expect((await store.load(true)).map(({ id }) => id)).toEqual(['10005']);
  expect(asked()).toHaveProperty('jsonparam.brandid');
});

describe('adjusting', () => {
  test('only a discount above 0 and up to 1 is taken', async () => {
    await open();
    const taken = ['0', '1.5', '1', '0.12345', '0.0004', 'abc'].map((text) => {
      // Resolved anew for each text, so an earlier accepted value cannot be mistaken for the
      // result.
      const sheet = container.resolve(GoodsBatchAdjusrPriceDiscountStore);
      sheet.updateDiscountValue(text);
      return sheet.discountData.value;
    });
    // 0.12345 is cut to three decimals, and 0.0004 would become 0 that way, so it is refused like
    // "0".
    expect(taken).toEqual([undefined, undefined, 1, 0.123, undefined, undefined]);
  });

  test('typed prices and the discount are saved and recorded, and a seller does not see the purchase price there', async () => {
    const { set } = await open();
    const old = set.table(styles).get('10004');
    const sheet = container.resolve(GoodsBatchAdjusrPriceDiscountStore);
    sheet.routePram = { styleids: '10004' };
    sheet.setPriceText('2', '-1');
    expect(sheet.canSave).toBe(false);
    // An emptied price means unchanged, so saving is possible again and stdprice2 keeps its old
    // value.
    sheet.setPriceText('2', '');
    sheet.setPriceText('0', '10.005');
    sheet.setPriceText('3', '77.');
    // Switching to the discount keeps the prices typed before, and save() sends both.
    sheet.setType('discount');
    sheet.updateDiscountValue('0.9');
    await sheet.save();
    // 10.005 is rounded to two decimals, and the trailing point of "77." is dropped.
    expect(set.table(styles).get('10004')).toMatchObject({
      purprice: '10.01',
      stdprice2: old.stdprice2,
      stdprice3: '77',
      discount: '0.9',
    });

    await open({}, '13800000005');
    const history = container.resolve(GoodsBatchAdjustHistoryStore);
    const rows = async () => (await history.load(true)).flatMap((record) => history.detailRowsOf(record));
    const discountRow = [old.code, 'Discount', old.discount, '0.9'];
    // The purchase price was changed as well, but its row is missing for this login.
    expect(await rows()).toEqual([discountRow, [old.code, '大客户价', old.stdprice3, '77']]);
    history.changeFilterParam('adjustType', '1');
    expect(await rows()).toEqual([discountRow]);
  });
});

test('every dimension of the analysis adds up to the same sums, which agree with the list', async () => {
  const { store } = await open();
  const analysis = container.resolve(GoodsAnalysisStore);
  const sums: unknown[][] = [];
  for (const { key } of analysis.tabs) {
    analysis.setDimension(key);
    await analysis.load(true);
    sums.push(analysis.bottomItems.map(({ titleValue }) => titleValue));
  }
  // Compares the sums of each dimension with those of the first.
  expect(sums).toEqual(sums.map(() => sums[0]));

  // The list shows only enabled styles by default. Emptying the status filter makes it count the
  // same styles as the analysis.
  store.filterStore.updateFilterRow('flag', { data: [] });
  store.filterStore.onFilterConfirm(store.filterStore.filterSections);
  await store.load(true);
  expect(sums[0]?.at(-1)).toBe(store.sumRow.invnum);
  // Keeps the test from passing on sums that are all zero.
  expect(Number(sums[0]?.[0])).toBeGreaterThan(0);
});
