/*
 * Exercises the store of the goods list together with a local test service and a synchronised
 * local database. Most tests post goods and bills, open a store with the parameters of a bill,
 * load pages and then wait for stock and last prices, which arrive after the rows. The first group
 * covers loading and prices, the second the lines that are picked into a bill. The remaining tests
 * deal with settings kept in local storage and with rules that depend on the bill type.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { localStorage } from '@client/base/storage/localStorage';
import { type GoodsRow, selectMatOps } from '@client/contract/selectMats';
import { shopOps } from '@client/contract/shops';
import { stockOps } from '@client/contract/stock';
import { runInAction, when } from 'mobx';
import { BillType } from '@/billing/BillType';
import type { SelectMatsParams } from '@/billing/goods/pickingParams';
import { BLACK, M, S, TestGoods, WHITE } from '@/billing/goods/testGoods';
import { testLine } from '@/billing/lines/testLines';
import { inputRow } from '@/components/list-filter/rowMakers';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { shops } from '../../../../local-server/seed/organisation';
import { WAREHOUSE } from '../../../../local-server/seed/params';
import { TestService } from '../../../../local-server/testing';
import { SelectMatsFlow } from '../goods-list/SelectMatsFlow';
import { changeQuickQuantity } from '../quick-billing/changeQuickQuantity';
import { CANCEL_REQUEST_KEY, resolveSelectMatInvId, shouldExcludeCombo } from './goodsQuery';
import { SelectMatsStore } from './SelectMatsStore';

/**
 * Positions in the list of sort orders, as didCheckSmartSortItemAtIndex expects them.
 */
const PRICE_DESCENDING = 3;
const STOCK_DESCENDING = 1;

/**
 * One service runs for the whole file, while the goods are started anew before each test. A test
 * that needs other account parameters starts them once more itself.
 */
let service: TestService;
let goods: TestGoods;

beforeAll(async () => {
  service = await TestService.start();
});
beforeEach(async () => {
  goods = await TestGoods.start(service);
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

/**
 * The parameters have to be set before the scene, which is set up for the bill they describe.
 * Loading is left to the test, so that it can change the search, order or filters first.
 */
function open(params: SelectMatsParams = { billType: BillType.Sale }) {
  const store = container.resolve(SelectMatsStore);
  store.setup();
  store.setNavigationParam(params);
  store.setUpScene();
  return store;
}

const idsOf = (store: SelectMatsStore) => store.items.map(({ id }) => id);

/**
 * Confirms the given values as if they came from the drawer. Each key also serves as the title of
 * its row, which does not matter to the query.
 */
function setFilters(store: SelectMatsStore, filters: Record<string, string>) {
  store.filterStore.resetFilter(
    Object.entries(filters).map(([key, paramValue]) => ({ ...inputRow(key, key), paramValue })),
  );
}

describe('loading', () => {
  test.each<[string, SelectMatsParams, (store: SelectMatsStore) => unknown]>([
    ['the default order', { billType: BillType.Sale }, () => {}],
    ['a search text', { billType: BillType.Sale }, (store) => store.setSearchText(' -01 ')],
    ['a price order', { priceTypeSid: '1' }, (store) => store.didCheckSmartSortItemAtIndex(PRICE_DESCENDING)],
    ['a purchase', { billType: BillType.Purchase }, (store) => store.setSearchText('-00')],
    ['an extra price type', { priceTypeSid: '10' }, () => {}],
    ['colours and sizes', {}, (store) => setFilters(store, { colorids: `${BLACK},${WHITE}`, sizeid: M })],
    ['a class', {}, (store) => store.loadCategoryData().then(() => store.didCheckCategoryAtIndex(2))],
  ])('the local database gives the rows of the server for %s', async (_, params, prepare) => {
    // Loads two pages of the same query. Without a mode the rows come from the local database,
    // with multiChoose from the server, and isOffline proves which source was used.
    const pagesOf = async (mode?: 'multiChoose') => {
      const store = open({ ...params, mode });
      await prepare(store);
      await store.load(true);
      await store.load(false);
      expect(store.isOffline).toBe(!mode);
      // Stock is filled in after the rows, so comparing earlier would find undefined values.
      await when(() => store.items.every(({ invnum }) => invnum !== undefined));
      return store.items.map(({ id, price, invnum }) => [id, price ?? '', invnum]);
    };
    const local = await pagesOf();
    // Guards against a comparison of two lists that are empty or nearly so.
    expect(local.length).toBeGreaterThan(5);
    const remote = await pagesOf('multiChoose');
    // Equal prices may stand in any order.
    expect(local.map(([, price]) => price)).toEqual(remote.map(([, price]) => price));
    if (params.priceTypeSid !== '1') expect(local).toEqual(remote);
  });

  test('rows keep their stock when they are loaded again without a connection, but not for another shop', async () => {
    const store = open();
    const hasStock = () => store.items.every(({ invnum }) => invnum !== undefined);
    await store.load(true);
    await when(hasStock);
    // From here the stock requests fail, so figures seen after the reload must be those already
    // known.
    service.fail(stockOps.byStyle, 'disconnect', 99);
    await store.load(true);
    expect(hasStock()).toBe(true);
    // Known figures belong to the former shop and must not be shown for the new one.
    store.updateNavigateParam({ invid: '2' });
    await store.load(true);
    expect(hasStock()).toBe(false);
  });

  // The sale bills below return goods, 5 pieces to the own shop and 7 to the warehouse. The
  // expected number therefore tells whose stock was shown, and 0 stands for a shop without any.
  test.each<[string, { invid: string; bound?: string; isReported?: boolean; isListed?: boolean }, number]>([
    ['the own shop', { invid: '' }, 5],
    ['the warehouse of the own shop', { invid: '', bound: '1' }, 7],
    ['another shop', { invid: '2' }, 0],
    ['the warehouse of another shop', { invid: '2', bound: '2' }, 7],
    ['a shop that is missing in stock reports', { invid: WAREHOUSE, isReported: false }, 7],
    [
      'such a shop, of a style that is on another page of the service',
      { invid: WAREHOUSE, isReported: false, isListed: false },
      7,
    ],
  ])('shows the stock of %s', async (_, { invid, bound, isReported = true, isListed = true }, expected) => {
    const { userStore } = open();
    const style = goods.addStyle();
    const dwid = goods.addPartner();
    goods.post(dwid, style, [{ num: -5 }]);
    goods.post(dwid, style, [{ num: -7 }], { shopId: WAREHOUSE });
    await goods.sync();
    // Binds the warehouse to the shop under test, if there is one, and resets the other shop, so
    // that no binding is left from another case.
    for (const id of ['1', '2'])
      goods.set.table(shops).change(id, { bindinvid: id === bound ? WAREHOUSE : '0' });
    await userStore.loadUserShopMessage();
    // Removes the warehouse from the stock report and from the user's own dictionary, so the
    // figure has to be found in another way.
    if (!isReported) {
      service.change(stockOps.byStyle, { dataList: [] });
      runInAction(() => {
        userStore.basicDictModel = { ...userStore.basicDictModel, invByStockV2: [] };
      });
    }
    // The service lists no goods at all, so the row can only come from the local database.
    if (!isListed) service.change(selectMatOps.goods, { dataList: [] });
    const store = open({ invid });
    await store.load(true);
    expect(store.isOffline).toBe(true);
    await when(() => store.itemOf(style)?.invnum !== undefined);
    expect(Number(store.itemOf(style)?.invnum)).toBe(expected);
  });

  test('the shop of the stock is loaded once for all pages', async () => {
    const store = open({ invid: '2' });
    // Opening may have loaded shops already, so the calls are counted from here. Two pages may add
    // just one.
    const { length } = service.callsOf(shopOps.load);
    await store.load(true);
    await store.load(false);
    await when(() => store.items.every(({ invnum }) => invnum !== undefined));
    expect(service.callsOf(shopOps.load)).toHaveLength(length + 1);
  });

  test('a stock that the user may not see is no stock of 0', async () => {
    open();
    const [hidden, missing] = [goods.addStyle(), goods.addStyle()];
    await goods.sync();
    // The answer names the hidden style without a quantity and leaves the other one out. The first
    // must stay undefined, the second counts as 0.
    service.change(stockOps.byStyle, { dataList: [{ styleid: hidden, invid: '1' }] });
    const store = open();
    await store.load(true);
    await when(() => store.itemOf(missing)?.invnum === '0');
    expect(store.itemOf(hidden)?.invnum).toBeUndefined();
  });

  test('a style that another device has just added is found by a search, and after a pull', async () => {
    const store = open();
    const first = goods.addStyle({ code: 'NEW-1' });
    store.setSearchText('NEW');
    // The local database does not know the style yet, so the load itself gives no rows. The row
    // appears later, once the server has been asked.
    expect(await store.load(true)).toEqual([]);
    await when(() => store.items.length > 0);
    const second = goods.addStyle({ code: 'NEW-2' });
    // The second style is added after the search, and pulling the list must bring it in beside the
    // first.
    await new SelectMatsFlow(store, undefined, false).headerRefresh();
    expect(idsOf(store).sort()).toEqual([first, second].sort());
  });

  test.each<[string, (store: SelectMatsStore) => void]>([
    ['a scene', (store) => store.setActiveItemIndex(1)],
    ['the stock order', (store) => store.didCheckSmartSortItemAtIndex(STOCK_DESCENDING)],
    ['a season', (store) => setFilters(store, { season: '1' })],
    ['a brand, which the local table does not hold', (store) => setFilters(store, { brandid: '1' })],
  ])('%s needs the server', async (_, prepare) => {
    const store = open();
    prepare(store);
    // A full page shows that the server has answered, as the local rows are not used for these
    // queries.
    expect(await store.load(true)).toHaveLength(store.pageSize);
    expect(store.isOffline).toBe(false);
  });

  test('a replaced load is cancelled, and further pages continue the loaded query', async () => {
    const store = open({ mode: 'multiChoose' });
    // Holds back the answer, so that the first load is still running when the next calls are made.
    const release = service.hold(selectMatOps.goods);
    store.setSearchText('S8001');
    const slow = store.load(true);
    // A further page cannot be added while the first one is loading, so this call is rejected
    // without a request.
    await expect(store.load(false)).rejects.toBe(CANCEL_REQUEST_KEY);
    // Waits until the first request has reached the service. Otherwise it might be replaced before
    // it is sent, and the page numbers below would not match.
    while (!service.calls.length) await new Promise(setImmediate);
    store.setSearchText('');
    await store.load(true);
    release();
    await expect(slow).rejects.toBe(CANCEL_REQUEST_KEY);

    // The text is changed but not loaded. The next page must still belong to the query without a
    // text, or the list would mix two searches.
    store.setSearchText('not confirmed');
    service.fail(selectMatOps.goods, { code: -1, msg: 'Refused' });
    await expect(store.load(false)).rejects.toThrow();
    // After the failure the same page is requested again and not skipped, hence the page numbers
    // 1, 1, 2, 2. The distinct ids of two full pages show that no row was repeated.
    await store.load(false);
    expect(new Set(idsOf(store)).size).toBe(2 * store.pageSize);
    expect(service.calls.map(({ params }) => params['curpageno'])).toEqual(['1', '1', '2', '2']);
  });

  test("the scenes and prices follow the customer's bills", async () => {
    goods = await TestGoods.start(service, { sc_enableSkuPrice: '1' });
    const [plain, perSku] = [goods.addStyle(), goods.addStyle({ skuPriceFlag: '1' })];
    const [dwid, other] = [goods.addPartner({ pricetype: '3' }), goods.addPartner()];
    goods.post(dwid, plain, [{ num: 1, price: 280 }]);
    goods.post(dwid, perSku, [
      { num: 1, price: 88 },
      { num: 1, price: 120, sku: `${BLACK}_${M}` },
    ]);
    await goods.sync();

    const store = open({ billType: BillType.Sale, dwid });
    // The index is looked up by key, since the scenes on offer depend on the bill and its
    // customer.
    store.setActiveItemIndex(store.sceneData.findIndex(({ key }) => key === 'hadBuy'));
    await store.load(true);
    await when(() => store.lastPriceMap.size === 2);
    // The style with prices per SKU keeps its list price and shows the range 88 to 120 beside it.
    // The plain style takes over its last price of 280. Two sold pieces leave a stock of -2.
    expect(store.items).toMatchObject([
      { id: perSku, price: '300', priceDesc: '88~120', invnum: '-2' },
      { id: plain, price: '280' },
    ]);

    // The other customer has bought neither style, so both the range and the last price must
    // disappear again.
    await store.refreshLastPriceForList(other);
    expect(store.items.map(({ price, priceDesc }) => priceDesc ?? price)).toEqual(['300', '300']);
    expect(store.navigateParam.dwid).toBe(other);
  });

  test('samples are listed at list prices, also where customers have fixed ones', async () => {
    goods = await TestGoods.start(service, { sales_fix_discount: '1' });
    const style = goods.addStyle({ special: '0' });
    const dwid = goods.addPartner({ discount: '0.5' });
    await goods.sync();
    const priceOn = async (billType: BillType) => {
      const store = open({ billType, dwid });
      await store.load(true);
      await store.refreshLastPriceForList(dwid);
      return Number(store.itemOf(style)?.price);
    };
    // The discount of 0.5 turns the list price of 200 into 100 on a sale, while lending samples
    // keeps the 200.
    expect([await priceOn(BillType.Sale), await priceOn(BillType.SampleClothingLending)]).toEqual([100, 200]);
  });

  test('goods that the customer once got for nothing keep their price', async () => {
    goods = await TestGoods.start(service, { sc_enableSkuPrice: '1' });
    // One style with a price for the whole style and one with prices per SKU, as both ways of
    // looking up a last price must ignore 0.
    const given = ['0', '1'].map((skuPriceFlag) => goods.addStyle({ skuPriceFlag }));
    const dwid = goods.addPartner();
    for (const id of given) goods.post(dwid, id, [{ num: 1, price: 0 }]);
    await goods.sync();
    const store = open({ billType: BillType.Sale, dwid });
    await store.load(true);
    // The map of last prices stays empty here, so the flag is the sign that the lookup has
    // finished.
    await when(() => given.every((id) => store.itemOf(id)?.loadLastPriceFlag));
    expect(given.map((id) => store.itemOf(id))).toMatchObject([{ price: '200' }, { price: '200' }]);
    expect(store.lastPriceMap.size).toBe(0);
  });

  test('goods say whether their last price was looked up, and are rendered again only for a new price', async () => {
    const [sold, unsold] = [goods.addStyle(), goods.addStyle()];
    const dwid = goods.addPartner();
    goods.post(dwid, sold, [{ num: 1, price: 280 }]);
    await goods.sync();
    const store = open({ billType: BillType.Sale, dwid });
    // Holding the answer makes the state before the lookup visible, in which the flag is
    // undefined.
    const release = service.hold(selectMatOps.lastPriceBatch);
    await store.load(true);
    const flags = () => [sold, unsold].map((id) => store.itemOf(id)?.loadLastPriceFlag);
    const before = store.itemOf(unsold);
    expect(flags()).toEqual([undefined, undefined]);
    release();
    await when(() => store.lastPriceMap.size === 1);
    expect(flags()).toEqual([true, true]);
    // The unsold style is still the same object although its flag is now set, so its row is not
    // rendered again. The sold one shows its new price.
    expect([store.itemOf(sold)?.price, store.itemOf(unsold) === before]).toEqual(['280', true]);

    // A failed lookup for another customer must take the flags back, because the earlier answer
    // says nothing about the new customer.
    service.fail(selectMatOps.lastPriceBatch, { code: -1, msg: 'Busy' });
    await store.refreshLastPriceForList(goods.addPartner());
    expect(flags()).toEqual([undefined, undefined]);
  });

  test('checks survive a reload, and rows that did not change keep their identity', async () => {
    // This style is checked before any row is loaded, so it is known from the parameters alone.
    const store = open({ mode: 'multiChoose', checkedIds: [{ id: '10001', code: 'S8001', name: 'Scarf' }] });
    await store.load(true);
    const [first, second] = store.items;
    store.checkedModelForID(first!.id);
    // Checking the first row must not replace the second one, or the whole list would render
    // again.
    expect(store.items[1]).toBe(second);
    store.setSearchText('S8001');
    await store.load(true);
    expect(store.items).toMatchObject([{ id: '10001', checked: true }]);
    // A second call for a checked style removes the check. The first style stays checked although
    // the search no longer lists it.
    store.checkedModelForID('10001');
    expect(store.checkedRows.map(({ id }) => id)).toEqual([first?.id]);
    store.checkAll(false);
    expect(store.checkedRows).toEqual([]);
  });
});

describe('picked lines', () => {
  const quantities = (store: SelectMatsStore) => store.checkedSkus.map(({ num }) => num);

  test('a flat list of lines is grouped by style', () => {
    const skus = [
      testLine({ num: 1 }),
      testLine({ sku: '2_1_1', num: 2 }),
      testLine({ sku: '1_1_2', num: -3 }),
    ];
    const store = open({ skus });
    // The return of style 1 moves up beside its other line, ahead of style 2, although it was
    // given last.
    expect(quantities(store)).toEqual([1, -3, 2]);
    // Taken and returned pieces are summed separately and not offset against each other. The id is
    // a number here, while the lines hold it as part of a text.
    expect(store.getTakeReturnNumOfSPU({ id: 1 })).toEqual({
      takeNum: 1,
      returnNum: -3,
      leftTopText: 'Taken 1 Return 3',
    });
    // Passes a copy, so the line must be found by its contents and not by identity. Without the -3
    // the sum is 1 + 2 = 3.
    store.deleteExpireSkusForBack([{ ...skus[2]! }]);
    expect(store.totalNumOfCheckedSKUs).toBe(3);
  });

  test('packs are counted by their pieces, and a number in the row of the style replaces them in their direction', async () => {
    const store = open({
      skus: [testLine({ num: 2, conversionCoefficient: 12 }), testLine({ sku: '2_1_1' })],
    });
    // 2 packs of 12 pieces make 24, and the single piece of style 2 makes 25.
    expect([store.totalNumOfCheckedSKUs, store.getPickedText({ id: 1 })]).toEqual([25, '×24']);
    await changeQuickQuantity(store, { id: '1' } as GoodsRow, { opType: 'replace', val: 30 });
    // The 30 counts pieces and replaces the packs. At a price of 10 the total is 300, and style 2
    // is left alone.
    expect(store.checkedSkus).toMatchObject([{ num: 30, total: 300 }, { num: 1 }]);
    store.setDetailsForSpu('1', [testLine({ num: -6 })]);
    // The style holds only a return now, so the entered 2 keeps that direction and becomes -2.
    await changeQuickQuantity(store, { id: '1' } as GoodsRow, { opType: 'replace', val: 2 });
    expect(store.checkedSkus).toMatchObject([{ num: -2 }, { num: 1 }]);
  });

  test("new lines merge into the bill's, but not into owed goods or returns", () => {
    const owed = testLine({ sku: '1_1_2', billid: 7, capability: '4' });
    // Frozen, so that a store which changed the caller's lines in place would throw.
    const details = Object.freeze([Object.freeze(testLine({ num: 2, restNum: 1 })), owed]);
    const store = open({ isChgRestNum: true, spus: [{ mat_propdres_styleid: 1, details }] });
    const added = [testLine({ num: 3, price: 8 }), testLine({ sku: '1_1_2' }), testLine({ num: -1 })];
    // Only the first line repeats one of the bill. The owed line of the same SKU and the return do
    // not count.
    expect(store.hasRepeatSKU(added)).toEqual({ flag: true, msg: 'C1 S1; ' });

    store.addDetailsForSpu('1', added);
    // 2 + 3 merge into 5. The owed line keeps its 1, and the same SKU gets a line of its own, as
    // does the return.
    expect(quantities(store)).toEqual([5, 1, 1, -1]);
    // The added 3 pieces are also still open, so restNum goes from 1 to 4. The newer price of 8
    // applies to the whole line: 5 × 8 = 40.
    expect(store.checkedSkus[0]).toMatchObject({ restNum: 4, price: 8, total: 40 });
    store.addDetailsForSpu('1', [testLine()], { isDisableMerge: true });
    expect(quantities(store)).toEqual([5, 1, 1, -1, 1]);
    store.addDetailsForSpu('1', [testLine({ num: 9 })], { isReplace: true });
    // Replacing drops the other lines of the style. One piece was settled before, 2 - 1, and it
    // stays settled: 9 - 1 = 8.
    expect(store.checkedSkus).toMatchObject([{ num: 9, restNum: 8 }]);
  });

  test('a return of more than was bought gives a warning', async () => {
    const [style, dwid] = [goods.addStyle(), goods.addPartner()];
    goods.post(dwid, style, [{ num: 2 }]);
    const store = open({ billType: BillType.Sale, dwid });
    const check = (num: number) => store.checkReturnNum(testLine({ sku: `${style}_${BLACK}_${S}`, num }));
    expect(await check(3)).toBeUndefined();
    // Taking goods needs no check, so no request may have been sent.
    expect(service.calls).toEqual([]);
    // Returning exactly what was bought is allowed; one piece more gives the warning.
    expect(await check(-2)).toBeUndefined();
    expect(await check(-3)).toContain(`Style${style} [C2 S3]\nBought: 2, returning: 3\n`);
  });
});

test('the last search type is restored where the bill offers it', async () => {
  const first = open();
  // Choosing a type also stores it, which is what the stores opened further down read back.
  first.changeSearchType(first.searchTypeOptions.indexOf('Price'));
  first.setSearchText('200');
  const style = goods.addStyle();
  await goods.sync();
  await first.load(true);
  expect(idsOf(first)).toContain(style);
  expect(new Set(first.items.map(({ price }) => price))).toEqual(new Set(['200']));

  const activeTypeOn = async (billType: BillType) => {
    const store = open({ billType });
    await store.readLastSearchLabel();
    return store.searchTypeOptions[store.searchTypeIndex];
  };
  expect(await activeTypeOn(BillType.Sale)).toBe('Price');
  // A purchase does not offer the search by price, so the stored type is passed over for the first
  // choice.
  expect(await activeTypeOn(BillType.Purchase)).toBe('Style no.');
});

test.each([
  ['the stored one until the goods have been synchronised', true, PRICE_DESCENDING],
  ['the default one once the goods have been synchronised', false, 0],
])('the list opens in an order: %s', async (_, isUnsynchronised, expected) => {
  // Answers the one question whether the goods still need a whole synchronisation, so true stands
  // for the unsynchronised case.
  jest.spyOn(DBSyncSvc.prototype, 'isWholeSync').mockResolvedValueOnce(isUnsynchronised);
  const store = container.resolve(SelectMatsStore);
  // The order must be in storage before the flow starts, as it is read on the way to the first
  // page. The store is therefore resolved directly and left for the flow to set up.
  await localStorage.save({ key: store.getSortItemCacheKey(), data: PRICE_DESCENDING });
  const flow = new SelectMatsFlow(store, undefined, false);
  flow.start({ billType: BillType.Sale });
  await when(() => flow.firstPage === 'loaded');
  expect(store.smartSortData.items.findIndex(({ checked }) => checked)).toBe(expected);
});

test("the former attribute setting is carried over to the user's key", async () => {
  // The old key holds a partial setting. The fields it lacks are to be filled from the defaults
  // before it is saved under the new key.
  await localStorage.save({
    key: 'selectMatAttributeSetting',
    data: { show: { filterCustomProps: ['fit'] } },
  });
  const store = open();
  // The account's properties must be known before the saved value is read, so that the filter can
  // offer a row for 'fit'.
  await Promise.all([store.userStore.loadCustomerProps(), store.load(true)]);
  await store.loadSavedValue();
  const expected = { show: { ...store.defaultAttributeSetting().show, filterCustomProps: ['fit'] } };
  expect(await localStorage.load({ key: store.getStorageKey() })).toEqual(expected);
  expect(store.filterStore.filterRows.at(-1)?.key).toBe('customizeProps.fit');
});

test('combination styles and the queried shop depend on the bill', () => {
  // A numeric enum also has its names among its values, so they are filtered out to leave one
  // entry for each kind.
  const kinds = Object.values(BillType).filter((kind) => typeof kind === 'number');
  const names = kinds.filter((kind) => !shouldExcludeCombo(kind)).map((kind) => BillType[kind]);
  const inShops = names.filter((name) => !name.endsWith('_WMS'));
  // Of the 8 kinds that admit combination styles, the 3 listed are shop bills and the other 5 end
  // in _WMS.
  expect([shouldExcludeCombo(undefined), inShops, names.length]).toEqual([
    false,
    ['Sale', 'SaleDeliver', 'SaleByOrder'],
    8,
  ]);
  // Without a shop, or with the shop given as third argument, the own shop '1' is queried; another
  // shop such as '7' is kept. The number 5 matches the text '5'.
  expect([undefined, 5, '7'].map((shop) => resolveSelectMatInvId(shop, '1', '5'))).toEqual(['1', '1', '7']);
});
