/*
 * Runs the stores and pages of the sales analysis against a local service, and checks which
 * parameters arrive there and where presses lead. One service serves all tests and records its
 * calls, so a test awaits its load and then looks at the last call of the operation. Rights are
 * changed by spies on the shared parameters, and answers by replacing them in the service.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { DateGroup, DetailSortItemOptions, saleSumOps } from '@client/contract/saleSums';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { SaleAnalyseDetailsListStore } from './SaleAnalyseDetailsListStore';
import { SaleAnalysisFormStore } from './SaleAnalysisFormStore';
import { type SaleAnalysisParams, type SaleDetailsParams, SortItemOptions } from './SaleAnalysisParams';

let service: TestService;
// The session is loaded from the service, so the service has to run first.
beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service);
});
afterAll(() => service.stop());
// Without this, the rights mocked in one test would still hold in the next.
afterEach(() => jest.restoreAllMocks());

const month = { prodate1: '2026-05-01', prodate2: '2026-05-31' };
const ofShop = { ...month, shopId: '2', shopName: 'Riverside Arcade' };

/**
 * Sets the route parameters as opening the page would. The store has to be a new one at each call,
 * because its constructor reads the rights to providers and departments.
 */
function openAnalysis(params?: SaleAnalysisParams) {
  const store = container.resolve(SaleAnalysisFormStore);
  store.setRouteParam(params);
  return store;
}

/**
 * Fails with a type error if the operation was not called yet, so a load must be awaited before.
 */
const lastParams = (operation: keyof typeof saleSumOps) =>
  service.callsOf(saleSumOps[operation]).at(-1)!.params;

test('the groupings follow the rights, and a department lists only what is below it', () => {
  const params = container.resolve(BizParamsStore);
  const keys = (route?: SaleAnalysisParams) => openAnalysis(route).tabItems.map(({ key }) => key);
  const always = ['byShop', 'bySpu', 'byDate', 'byCustomer'];
  expect(keys()).toEqual([...always, 'byProvider', 'byStaff']);
  // The mocks come before the next store is made. They swap the two groupings that depend on
  // rights: providers go, departments come.
  jest.spyOn(params, 'isSensitiveProvide').mockReturnValue(false);
  jest.spyOn(params, 'isEnableDepartment').mockReturnValue(true);
  expect(keys()).toEqual([...always, 'byStaff', 'byDepartment']);
  // The right to departments is still mocked here; without it no grouping at all would be offered.
  expect(keys({ parentShopId: '100', title: 'Sales' })).toEqual(['byDepartment']);
});

test('the shop of the statistics page is searched among the shops, and filters the other lists', async () => {
  const store = openAnalysis(ofShop);
  await store.load(true);
  // Among the shops, the name goes out as the search text and the id as shopid.
  expect(lastParams('byShop')).toMatchObject({ ...month, invname: 'Riverside Arcade', shopid: '2' });
  // Once the user types another text, the id must go, or the list would stay limited to the first
  // shop.
  store.setSearchText('Riverside');
  await store.load(true);
  expect(lastParams('byShop')).not.toHaveProperty('shopid');

  // In another grouping the shop is a plain filter, and the text typed for shops must not be sent
  // as a customer's name.
  store.setTabMode('byCustomer');
  await store.load(true);
  expect(lastParams('byCustomer')).toMatchObject({ ...month, shopid: '2' });
  expect(lastParams('byCustomer')).not.toHaveProperty('dwxxname');

  // The id "0" means that no single shop was chosen, so neither a search text nor a shop filter
  // may be sent, even though a name is given.
  const ofAllShops = openAnalysis({ ...ofShop, shopId: '0', tabMode: 'bySpu' });
  await ofAllShops.load(true);
  expect(['stylename', 'shopid'].filter((name) => name in lastParams('byStyle'))).toEqual([]);
});

test('sales by date are grouped by day, month or year, and a press opens the days of the row', async () => {
  const store = openAnalysis({ tabMode: 'byDate' });
  store.setDateGroupType(DateGroup.month);
  const today = dateUtil.currentDate();
  // Choosing months shows the current month, so on 2026-05-14 the list would start at 2026-05-01.
  expect(store.startDate).toBe(`${today.slice(0, 7)}-01`);
  expect(store.pickerPrecision).toBe('month');
  // The list by date marks the figure it is ordered by, which is checked below by the title of the
  // one styled value.
  store.onSortItemClick({ key: 'saleSum' });
  await store.load(true);
  expect(lastParams('byDate')).toMatchObject({ groupType: '2', prodate1: store.startDate });
  const [row] = store.rows;
  const marked = row!.contentItems!.filter(({ titleValueStlye }) => titleValueStlye);
  expect(marked.map(({ title }) => title)).toEqual(['Sales amount']);
  // The list starts within February, so the row "2024-02" may open from the 10th only, and its end
  // is that of the month, not of the list.
  store.setDate('2024-02-10', '2024-12-31');
  expect(store.linkOf({ ...row!, originData: { groupDate: '2024-02' } })?.payLoad).toMatchObject({
    ...{ type: 'byDate', prodate1: '2024-02-10', prodate2: '2024-02-29' },
  });
});

test.each([
  ['byShop', 'byShop', {}],
  ['bySpu', 'byStyle', {}],
  ['byCustomer', 'byCustomer', {}],
  ['byStaff', 'byStaff', {}],
  // Unlike the others, it needs both dates.
  ['byDate', 'byDate', { pageNo: '2', prodate1: '', prodate2: '' }],
] as const)(
  '%s requests its second page with the parameter names of the service',
  async (tabMode, name, more) => {
    const store = openAnalysis({ tabMode });
    // Open dates show the difference: the list by date sends both as empty texts, the others leave
    // them out.
    store.setDate('', '');
    // The first call starts the list over, the second asks for the next page.
    await store.load(true);
    await store.load();
    const { pageNo, prodate1, prodate2, pagesize, ...sent } = lastParams(name);
    // toEqual ignores undefined properties, so an empty object demands that none of the four names
    // was sent. The page size must arrive as pageSize, never as pagesize.
    expect({ pageNo, prodate1, prodate2, pagesize }).toEqual(more);
    expect(sent).toMatchObject({ curpageno: '2', pageSize: '20' });
  },
);

test('after sales by month, the other groupings load exactly the chosen days, and that by date whole months', async () => {
  const store = openAnalysis({ tabMode: 'byDate' });
  store.setDateGroupType(DateGroup.month);
  store.setTabMode('byShop');
  const days = [dateUtil.transferDaySinceToday(1), dateUtil.currentDate()] as const;
  // The unit was month a moment ago. Away from the list by date it must be day again, or these two
  // days would not reach the service as chosen.
  store.setDate(...days);
  await store.load(true);
  expect(lastParams('byShop')).toMatchObject({ prodate1: days[0], prodate2: days[1] });

  // Months are still chosen for the list by date, so going back to it widens 10 to 20 November to
  // the whole month.
  store.setDate('2025-11-10', '2025-11-20');
  store.setTabMode('byDate');
  await store.load(true);
  expect(lastParams('byDate')).toMatchObject({ prodate1: '2025-11-01', prodate2: '2025-11-30' });
});

test('an export has the filters under the names of its template, without the order and the search text', () => {
  const store = openAnalysis({ ...month, tabMode: 'byDate' });
  // The ampersand shows that the name is encoded for the export: "Ann & Co" becomes
  // "Ann%20%26%20Co".
  store.changeFilterParam('dwname', 'Ann & Co');
  store.changeFilterParam('shopid', '2');
  store.onSortItemClick({ key: 'num' });
  // The exact comparison also proves that the chosen order is absent. The shop appears under both
  // spellings of its key.
  expect(store.getPdfParam()).toEqual({
    ...{ ...month, groupType: DateGroup.day, dwname: 'Ann%20%26%20Co', shopid: '2', shopId: '2' },
  });
  // After the change of grouping, the date grouping and the customer's name are gone, while period
  // and shop stay. The search text is not exported, as that is kept for departments.
  store.setTabMode('byCustomer');
  store.setSearchText('Ann');
  expect(store.getPdfParam()).toEqual({ ...month, shopid: '2', shopId: '2' });
});

describe('the details', () => {
  // Opens the details as a link would, through the route parameters alone.
  const openDetails = (params: SaleDetailsParams) => {
    const store = container.resolve(SaleAnalyseDetailsListStore);
    store.setRouteParam(params);
    return store;
  };
  const viewsOf = (params: SaleDetailsParams) => openDetails(params).sortItems.map(({ key }) => key);

  test('have the views that fit what was pressed', () => {
    // Details of a shop can be split by provider, but those of a provider cannot, as there would
    // be one group. A single style has two views of its own.
    expect(viewsOf({ type: SortItemOptions.byShop })).toEqual([
      'byStyleCode',
      'byProvider',
      'byClass',
      'byBrand',
    ]);
    expect(viewsOf({ type: SortItemOptions.byProvider })).toEqual(['byStyleCode', 'byClass', 'byBrand']);
    expect(viewsOf({ type: 'byStyleCode' })).toEqual(['byStyleCodeDetail', 'byCustomerBuy']);
  });

  test('send all parameters of the route except those of the page itself', async () => {
    // Includes keys that the details do not know, such as tabMode, to show that they are passed on
    // as filters.
    const route = { ...ofShop, isFromStatistics: true, tabMode: 'byStaff', deliver: '103' };
    const store = openDetails({ ...route, type: SortItemOptions.byStaff, title: 'Mia' });
    await store.load(true);
    const sent = lastParams('details');
    // The boolean arrives as text, and the details start with the view by style.
    expect(sent).toMatchObject({ ...route, isFromStatistics: 'true', charttype: 'byStyleCode' });
    expect(['type', 'title'].filter((name) => name in sent)).toEqual([]);
  });

  test('list the purchases of a buyer by date and colour, and ask for them once', async () => {
    // The three rows differ in size or date but share the colour, so that both levels of grouping
    // show: two sizes under 2 May, one under 1 May.
    const purchase = { main_optime: '2026-05-02', mat_color: 'Red', num: '2' };
    service.change(saleSumOps.buyers, { dataList: [{ clientid: '7', dwname: 'Ann', salenum: '5' }] });
    service.change(saleSumOps.byStyleCode, {
      dataList: [
        { ...purchase, mat_size: 'M' },
        { ...purchase, mat_size: 'L' },
        { ...purchase, mat_size: 'M', main_optime: '2026-05-01' },
      ],
    });
    const store = openDetails({
      ...month,
      ...{ type: 'byStyleCode', styleid: '10001', deliver: '103', shopId: '1' },
    });
    // The buyers are a view of their own, so it has to be chosen before the load.
    store.onSortItemClick({ key: DetailSortItemOptions.byCustomerBuy });
    await store.load(true);
    // The first press on a buyer fetches the purchases and opens the row.
    await store.toggleLines(store.rows[0]!);
    expect(store.rows[0]).toMatchObject({
      isExpand: true,
      expandContentItems: [
        { value: '2026-05-02', data: [{ value: 'Red', data: [{ mat_size: 'M' }, { mat_size: 'L' }] }] },
        { value: '2026-05-01', data: [{ value: 'Red', data: [{ mat_size: 'M' }] }] },
      ],
    });
    // The request for one buyer uses other names than the route: deliver becomes deliverId, and
    // shopId becomes shopid.
    expect(lastParams('byStyleCode')).toMatchObject({
      ...month,
      clientid: '7',
      ...{ styleid: '10001', deliverId: '103', shopid: '1' },
      pagesize: '0',
    });
    // The row is closed and opened again. An unchanged number of calls shows that the purchases
    // were kept.
    const calls = service.callsOf(saleSumOps.byStyleCode).length;
    await store.toggleLines(store.rows[0]!);
    await store.toggleLines(store.rows[0]!);
    expect(service.callsOf(saleSumOps.byStyleCode)).toHaveLength(calls);
  });
});

test('a department opens the page again with what is below it, and a shop opens its goods', async () => {
  // Renders the real page, so that presses and navigation are covered as well as the store.
  await renderPage('SaleAnalysisForm', { tabMode: 'byDepartment' }, { login: '13800000018' });
  fireEvent.press(await screen.findByText('Sales'));
  // The page stays the same screen from one department to the next, so the changed parentShopId is
  // what tells that the press took effect. Each step waits for it before the next press.
  await waitFor(() => expect(currentRoute().params).toMatchObject({ parentShopId: '100' }));
  fireEvent.press(await screen.findByText('Wholesale team'));
  await waitFor(() => expect(currentRoute().params).toMatchObject({ parentShopId: '101' }));
  fireEvent.press(await screen.findByText('Market Street'));
  // A shop ends the descent: it leads to another screen, with its id as the filter and its name as
  // the title.
  await waitFor(() => expect(currentRoute().name).toBe('SaleAnalyseDetailsList'));
  expect(currentRoute().params).toMatchObject({ shopid: '1', title: 'Market Street' });
});
