/*
 * Tests the home's store against a local test service, from the figures and best sellers to the
 * picked goods and the classic menu. One service runs for the whole file, while storage, session
 * and store are made anew before each test. The tests set up replies with the service's change,
 * fail and hold, call the store as the screen would, and then check its state or the parameters of
 * the last request. Tests that need another user start a second session and must resolve the store
 * again.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { send } from '@client/base/request/send';
import { localStorage } from '@client/base/storage/localStorage';
import { BillState } from '@client/contract/bills';
import { homeOps, MarketMode } from '@client/contract/home';
import type { ParamsOf } from '@client/contract/operation';
import { saleBillOps } from '@client/contract/saleBills';
import { taskOps } from '@client/contract/tasks';
import { keyValueStore } from '@client/platform/key-value';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import '@/app/start-up/catalogues';
import { BillType } from '@/billing/BillType';
import { testLine } from '@/billing/lines/testLines';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { TestService } from '../../../../local-server/testing';
import { HotGoodsSettingStore } from '../hot-goods-setting/HotGoodsSettingStore';
import { readHotGoodsRecord } from '../hot-goods-setting/hotGoodsOptions';
import { TaskScreenStore } from '../tasks/TaskScreenStore';
import { figureText } from './figureText';
import { HomeStore } from './HomeStore';

let service: TestService;
let store: HomeStore;

beforeAll(async () => {
  service = await TestService.start();
});
// The order matters: storage is emptied first so that shops or settings saved by one test do not
// reach the next, and the store is resolved once the new session is loaded. The market mode is
// fixed here, so the tests of best sellers share one starting point.
beforeEach(async () => {
  await keyValueStore.clear();
  await startLoadedTestSession(service);
  store = container.resolve(HomeStore);
  store.setHotGoodsOptions({ marketMode: MarketMode.all });
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

/** The parameters of the figures in a home that is opened again. */
async function figuresOfNextVisit() {
  // A newly resolved store has none of the previous one's choices in memory, so what it sends
  // shows what was kept outside it.
  await container.resolve(HomeStore).loadHomePageData();
  return lastCall(homeOps.figures) as ParamsOf<typeof homeOps.figures>;
}

/**
 * Gives undefined if the operation has not been called, so a comparison with expected parameters
 * then fails instead of throwing here.
 */
const lastCall = (operation: Parameters<TestService['callsOf']>[0]) =>
  service.callsOf(operation).at(-1)?.params;

describe('figures', () => {
  test('the first request has the stored shops, and the sales agree with the bill list', async () => {
    // The store already exists at this point, so the test also requires that the stored shops are
    // read during the load and not when the store is made.
    await localStorage.save({ key: 'homeSelectShopsIds-101', data: ['2'] });
    const [prodate1, prodate2] = [dateUtil.transferDaySinceToday(9), dateUtil.transferDaySinceToday(1)];
    store.setDates(prodate1, prodate2);
    await store.loadHomePageData();

    // The bill list is asked for the same days, shop and valid bills, which makes its sum row an
    // independent check of the figures.
    const jsonparam = { prodate1, prodate2, shopid: '2', invalidflag: BillState.valid };
    const { sumrow } = await send(saleBillOps.list, { jsonparam });
    // Without this check, two empty results would agree and the test would prove nothing.
    expect(Number(sumrow?.totalnum)).toBeGreaterThan(0);
    expect(store.homePageData).toMatchObject({ salesNum: sumrow?.totalnum, salesMoney: sumrow?.totalmoney });
    expect(store.birthDayUser[0]?.date).toBe(dateUtil.currentDate());
  });

  const birthday = { id: '2001', name: 'Ann', date: '2026-03-04' };
  // In the last row null, a bare string, an entry without name and date, and one whose date is an
  // object are all dropped, so one entry of five is left. A plain count of 3 shows nobody and
  // therefore counts as 0.
  test.each([
    ['a count', 3, []],
    ['an object', { count: 1, rows: [birthday] }, []],
    ['a list', [null, 'Ann', { id: '1' }, { ...birthday, date: { month: 3 } }, birthday], [birthday]],
  ])('of birthdays that come as %s, the complete entries are shown and counted', async (_, sent, shown) => {
    service.change(taskOps.backlog, { data: { birthday: sent } }, 2);
    const tasks = container.resolve(TaskScreenStore);
    // Both stores must come to the same number: the home lists the people, and the task screen
    // shows how many there are.
    await Promise.all([store.loadHomePageData(), tasks.load()]);
    expect(store.birthDayUser).toEqual(shown);
    expect(tasks.items.find(({ key }) => key === 'birthday')?.count).toBe(shown.length);
  });

  test('shops that were chosen in another company are not those of this one', async () => {
    // One shop is saved for the first company; after the login to the other company the request
    // must name all of that company's shops.
    await store.saveSelectShops(store.getShops().slice(0, 1));
    await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN, params: { sc_home_shop_select: '1' } });
    store = container.resolve(HomeStore);
    await store.loadHomePageData();
    const shopIds = store.getShops().map(({ data }) => data.id);
    // With a single shop, "all shops" could not be told from a choice of one.
    expect(shopIds.length).toBeGreaterThan(1);
    expect(lastCall(homeOps.figures)).toMatchObject({ jsonParam: { shopIds } });
  });

  test('all shops, once they are confirmed, include a shop that opens later', async () => {
    await startLoadedTestSession(service, { params: { sc_home_shop_select: '1' } });
    store = container.resolve(HomeStore);
    await store.loadHomePageData();
    await store.saveSelectShops(store.getShops());
    const { basicDictModel } = store.userStore;
    const opened = { id: 99, name: 'New Street', typeid: 0, parentId: 0 };
    // The new shop is added after the confirmation, so a saved list of ids could not contain it.
    // The request has it as the string "99", although the dictionary holds a number.
    runInAction(() => {
      basicDictModel.invbyuser = [...basicDictModel.invbyuser!, opened];
    });
    const { jsonParam } = await figuresOfNextVisit();
    expect(jsonParam.shopIds).toContain('99');
  });

  test.each([
    ['yesterday', 1, 1, 0],
    ['seven days', 6, 0, 0],
    ['today', 0, 0, 1],
  ])(
    'on the next day, %s chosen in the calendar: days %i to %i move on by %i',
    async (_, from, to, moved) => {
      store.setDates(dateUtil.transferDaySinceToday(from), dateUtil.transferDaySinceToday(to));
      // The expected days are worked out before the clock moves. For "today" the shift is 1, so 0
      // - 1 = -1 days ago, which is tomorrow as seen from now. "Yesterday" has shift 0 and keeps
      // its date.
      const expected = [from, to].map((days) => dateUtil.transferDaySinceToday(days - moved));
      // The clock is one day ahead (86,400,000 ms) just while the load starts. Real timers return
      // before the await, since the request could otherwise wait on timers that nobody advances.
      // The store must therefore read the date in the synchronous part of the call.
      jest.useFakeTimers({ now: Date.now() + 86_400_000 });
      const loading = store.loadHomePageData();
      jest.useRealTimers();
      await loading;
      expect([store.startDate, store.endDate]).toEqual(expected);
    },
  );

  test('a slow response for earlier dates does not replace a newer one', async () => {
    service.reset();
    const release = service.hold(homeOps.figures);
    const slow = store.loadHomePageData();
    // Waits until the first request has reached the service, so that the held response belongs to
    // the old dates and not to the second load.
    await waitFor(() => expect(service.callsOf(homeOps.figures)).toHaveLength(1));
    store.setDates('2001-01-01', '2001-01-02');
    await store.loadHomePageData();
    release();
    await slow;
    // The days in 2001 have no sales. If the late response were accepted, the sales of the earlier
    // dates would stand here.
    expect(store.homePageData.salesNum).toBe('0');
  });

  test('a failed request keeps the figures, but not those of other dates', async () => {
    // A failed load of the figures does not reject, so the outcome is read from the text: a dash
    // while there is nothing to show for the chosen dates.
    service.fail(homeOps.figures, { code: -1, msg: 'Busy' });
    await store.loadHomePageData();
    expect(figureText(store, 'salesMoney')).toBe('–');
    // The failure applied to one request, so this load succeeds and supplies the figure that the
    // next failure must leave in place.
    await store.loadHomePageData();
    const sold = figureText(store, 'salesMoney');
    expect(sold).toMatch(/\d/);
    service.fail(homeOps.figures, { code: -1, msg: 'Busy' });
    await store.loadHomePageData();
    expect(figureText(store, 'salesMoney')).toBe(sold);
    // New dates make the old figure wrong, so after a failure the dash must return instead of the
    // amount for other days.
    store.setDates(dateUtil.transferDaySinceToday(9), dateUtil.transferDaySinceToday(1));
    service.fail(homeOps.figures, { code: -1, msg: 'Busy' });
    await store.loadHomePageData();
    expect(figureText(store, 'salesMoney')).toBe('–');
  });

  test('a salesperson chooses no shops and sees no costs', async () => {
    await startLoadedTestSession(service, { mobile: '13800000005' });
    store = container.resolve(HomeStore);
    await store.loadHomePageData();
    // No shop ids are sent for this user. The cost figure is masked with asterisks, while the
    // sales stay readable.
    expect(lastCall(homeOps.figures)).toMatchObject({ jsonParam: { shopIds: [] } });
    expect(figureText(store, 'stockMoney')).toBe('***');
    expect(figureText(store, 'salesMoney')).toMatch(/\d/);
  });
});

describe('best sellers', () => {
  test('a failed page is asked for again, and nothing is asked for beyond the limit', async () => {
    // The first page brings 25 rows. The failed call must not use up page two, so the repeated one
    // brings rows 26 to 50, and the descending order shows that the pages follow each other.
    await store.load(true);
    service.fail(homeOps.hotGoods, { code: -1, msg: 'Busy' });
    await expect(store.loadMore()).rejects.toThrow('Busy');
    await store.loadMore();
    const sold = store.items.map(({ num }) => Number(num));
    expect(sold).toHaveLength(50);
    expect(sold).toEqual([...sold].sort((a, b) => b - a));

    // At 50 rows the limit is reached: another call changes the state to NoMoreData and sends no
    // request. A refresh then starts again with 25 rows.
    const requests = service.callsOf(homeOps.hotGoods).length;
    await store.loadMore();
    expect([store.refreshState, service.callsOf(homeOps.hotGoods).length]).toEqual([
      RefreshState.NoMoreData,
      requests,
    ]);
    await store.load(true);
    expect([store.refreshState, store.items.length]).toEqual([RefreshState.Idle, 25]);
  });

  test("after a failed search the next load replaces the old rows instead of adding the search's second page", async () => {
    await store.load(true);
    store.setSearchText('no such style');
    service.fail(homeOps.hotGoods, { code: -1, msg: 'Busy' });
    await expect(store.load(true)).rejects.toThrow('Busy');
    // After the failed search, loadMore has to ask for the first page of the new search. No style
    // matches, so the list ends empty; going on to page two would have left the old rows in place.
    await store.loadMore();
    expect(store.items).toEqual([]);
  });

  test('a next page that is asked for during a refresh only waits for it', async () => {
    await store.load(true);
    await store.load();
    // Two pages are loaded before this. The refresh and the next page start together, and the
    // result must be page 1 with 25 rows, so the second call adds nothing of its own.
    await Promise.all([store.load(true), store.load()]);
    expect([store.pageNo, store.items.length]).toEqual([1, 25]);
  });

  test('they count as loading until the first response has come, even if it is a failure', async () => {
    service.reset();
    // Nothing has been requested yet, but the store already reports loading, which lets the screen
    // show loading rows instead of an empty view from the start.
    expect(store.isLoadingGoods).toBe(true);
    service.fail(homeOps.hotGoods, { code: -1, msg: 'Busy' });
    await expect(store.load(true)).rejects.toThrow('Busy');
    expect(store.isLoadingGoods).toBe(false);
  });

  test('a style that the local table lacks is left out', async () => {
    // Both rows carry the same outdated name. Row 404 is unknown locally and disappears; row 10001
    // stays with a name from elsewhere than the reply, and its price 12.3456 is rounded to 12.35.
    const row = { name: 'Old name', code: '', num: '3', price: '12.3456' };
    service.change(homeOps.hotGoods, {
      dataList: [
        { ...row, id: '404' },
        { ...row, id: '10001' },
      ],
    });
    await store.load(true);
    expect(store.items).toMatchObject([
      { id: '10001', price: '12.35', name: expect.not.stringContaining('Old') },
    ]);
  });

  test('a saved setting reaches the next request, and a reversed range is refused', async () => {
    const setting = container.resolve(HotGoodsSettingStore);
    const dates = { customMarketDate1: '2020-02-01', customMarketDate2: '2020-01-01' };
    setting.change({ ...dates, marketMode: MarketMode.custom, maxSize: 0, goodsCanAdd: true });
    await expect(setting.save()).rejects.toThrow('must not be after');
    // Changing the end date alone repairs the range. The other values from the first change are
    // kept, as the checks after the save show.
    setting.change({ customMarketDate2: '2020-03-01' });
    await setting.save();

    await store.getHotGoodsParamsSetting();
    expect(store).toMatchObject({ maxSize: 0, goodsCanAdd: true });
    // With a maxSize of 0 the load yields no rows, yet the request is still sent with the saved
    // mode and dates.
    expect(await store.load(true)).toEqual([]);
    expect(lastCall(homeOps.hotGoods)).toMatchObject({ marketMode: '4', customMarketDate2: '2020-03-01' });
  });

  // The first part of tds selects the size: "2" gives 100 and "3" gives 0. Options that are not
  // valid JSON, such as a lone brace, must not throw, and the parts of tds are read all the same.
  test.each([
    [
      { tds: '2,4,1', options: '{' },
      { maxSize: 100, marketMode: '4', goodsCanAdd: true },
    ],
    [{ tds: '3,,' }, { maxSize: 0, goodsCanAdd: false }],
    [
      { tds: '', options: '{}' },
      { customMarketDate1: '', customMarketDate2: '' },
    ],
  ])('the stored setting %j', (record, options) => {
    expect(readHotGoodsRecord(record)).toEqual(options);
  });
});

describe('picks', () => {
  let id: string;
  // Different sizes make different SKUs of the same style, so picks of one size can add up while
  // two sizes stay separate lines.
  const pick = (size: number, num: number) =>
    store.addDetailsForSpu(id, [testLine({ sku: `${id}_1_${size}`, num })]);
  const picked = () => store.checkedSkus.map(({ num }) => num);
  // This runs after the outer beforeEach, so the store exists; a loaded list is needed to get the
  // id of a real style.
  beforeEach(async () => {
    await store.load(true);
    id = String(store.items[0]?.id);
  });

  test('picks add up across a refresh, and a return stays apart', async () => {
    pick(1, 2);
    await store.load(true);
    pick(1, 3);
    pick(1, -1);
    // The picks 2 and 3 of one SKU become 5, also across the refresh, while -1 remains a line of
    // its own. The line of 5 has a total of 50, and the style's number is 5 - 1 = 4.
    expect(picked()).toEqual([5, -1]);
    expect([store.checkedSkus[0]?.total, store.getTotalNumOfSPU(store.items[0])]).toEqual([50, 4]);
  });

  test('a new quantity replaces packs by its pieces', () => {
    store.addDetailsForSpu(id, [testLine({ sku: `${id}_1_1`, num: 2, conversionCoefficient: 12 })]);
    // The pick was 2 packs of 12. The bill reports 30 pieces, so the total becomes 30 × 10 = 300;
    // had the factor 12 stayed, it would be 3600.
    store.followBill({ skuKey: `${id}_1_1`, num: 30 });
    expect(store.checkedSkus).toMatchObject([{ num: 30, total: 300 }]);
  });

  // The changes are functions because this table is built before any beforeEach has run, when id
  // has no value yet. The deleted line's key has one more part than the picked SKU and must still
  // match it. A whole style is removed for a sales bill but kept for a purchase bill.
  test.each([
    ['a style deleted from a sales bill', () => ({ spuId: id, billType: BillType.Sale }), []],
    ['a style deleted from another bill', () => ({ spuId: id, billType: BillType.Purchase }), [2, 3]],
    ['a deleted line', () => ({ skuKey: `${id}_1_2_1`, num: 0, billType: BillType.Purchase }), [2]],
    ['a new quantity', () => ({ skuKey: `${id}_1_1`, num: 7 }), [7, 3]],
    ['a style that is not picked', () => ({ skuKey: '9_1_1', num: 7 }), [2, 3]],
  ])('following %s', (_, change, left) => {
    pick(1, 2);
    pick(2, 3);
    store.followBill(change());
    expect(picked()).toEqual(left);
  });
});

// Semicolons separate the parts of the menu: the keys before the first one form the header, those
// after it the centre. "Scan" alone names no centre, so a default that begins with GoodsList and
// Customer is used. The last row just requires that two given keys are in the header, in any
// order.
test.each([
  ['Scan,Customer;GoodsList;1', ['Scan', 'Customer'], 'GoodsList'],
  ['Scan', ['Scan'], 'GoodsList,Customer'],
  ['Scan;;1', expect.arrayContaining(['SaleBillForm', 'SaleOrderBill']), 'GoodsList,Customer'],
])('the classic menu "%s"', async (tds, header, centre) => {
  // The setting must be in place before actionBtnInit, which builds both lists from it. It is an
  // observable of the user store, hence the action.
  runInAction(() => {
    store.userStore.customHomePageConfig = { superHomePage: { tds } };
  });
  await store.actionBtnInit();
  expect(store.headerList.map(({ key }) => key)).toEqual(header);
  // Only the start and the end of the centre are fixed, so further functions may stand between
  // them, but AllFunction has to be last.
  expect(store.centerActionList.map(({ key }) => key).join()).toMatch(
    new RegExp(`^${centre},.*AllFunction$`),
  );
});
