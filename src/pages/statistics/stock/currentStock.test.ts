/*
 * Checks the stores, filters and exports of the stock reports without rendering a page. All tests
 * share one local test service and one loaded session, from which the stores are resolved through
 * the container. A test first sets the service's answer with `change`, then loads a store and
 * looks at its rows, or reads the sent parameters back with `callsOf`. The answer has to be set
 * before the load that is to receive it.
 */
import { container, type StoreClass } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { type CountDifference, type CurrentStockRow, stockOps } from '@client/contract/stock';
import { excelExportModal } from '@client/vek-component/excel-export/excelExportModal';
import { exportList } from '@/components/page-tableview/ExportMenu';
import type { ReportStore } from '@/components/report/ReportStore';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { DocSvc } from '@/core/documents/DocSvc';
import type { Navigation } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { CheckProfitLossListStore } from './CheckProfitLossListStore';
import { CurrentInventoryListStore } from './CurrentInventoryListStore';
import { CurrentSPUInvByDetailStore } from './CurrentSPUInvByDetailStore';
import { CurrentSPUInvListStore } from './CurrentSPUInvListStore';
import { currentStockExports } from './currentStockExports';
import { buildProfitLossFilterRow } from './profitLossType';

let service: TestService;
beforeAll(async () => {
  // The session is started with the service, so the service has to be up first.
  service = await TestService.start();
  await startLoadedTestSession(service);
});
afterAll(() => service.stop());

/**
 * Colour and size serve as both name and id, so a test can expect 'A' wherever either is shown.
 * `more` comes last and can replace any field.
 */
const sku = (color: string, size: string, more: Partial<CurrentStockRow> = {}) =>
  ({
    propdresColorName: color,
    colorid: color,
    propdresSizeName: size,
    sizeid: size,
    invnum: '1',
    ...more,
  }) as CurrentStockRow;

/**
 * Opens the page's store for a style with the given rows as the service's answer. The sum row has
 * 7 pieces in cutting in every case, whether or not a row has any.
 */
async function openStyle(dataList: CurrentStockRow[], styleId = '10002') {
  service.change(stockOps.current, { dataList, sumrow: { scmCuttingInProdNum: '7' } });
  const store = container.resolve(CurrentInventoryListStore);
  store.routeParam = { propdresStyleid: styleId, invid: '1' };
  // With this height the store shows one colour after loading, which the tests on paging and on
  // marks count on.
  store.windowHeight = 100;
  await Promise.all([store.load(), store.loadGoodsInfo()]);
  return store;
}

test('colours stand in the order of their first rows and appear page by page', async () => {
  // The index becomes the size, so the two rows of A differ and have to end up as two sizes under
  // one colour.
  const rows = ['A', 'B', 'A', 'C', 'D', 'E'].map((color, index) => sku(color, String(index)));
  const store = await openStyle(rows);
  // A colour with the number of its sizes: 'A2' is colour A with two sizes.
  const shown = () =>
    store.dataList.map(({ propdresColorName, children }) => `${propdresColorName}${children.length}`);
  expect(shown()).toEqual(['A2']);
  store.getPartData();
  expect(shown()).toEqual(['A2', 'B1']);
  // Three colours are left for five calls, so the surplus calls must neither fail nor repeat a
  // colour.
  for (let page = 0; page < 5; page += 1) store.getPartData();
  expect(shown()).toEqual(['A2', 'B1', 'C1', 'D1', 'E1']);
});

test('colours and sizes that the style no longer has are marked, unless the style is not on the device', async () => {
  // Both fields are comma-separated lists of ids. The first id of each surely belongs to the
  // style, in contrast to '999'.
  const { colorids, sizeids } = (await container.resolve(GoodsDao).getGoodsWithID('10002'))!;
  const [color, size] = [colorids!.split(',')[0]!, sizeids!.split(',')[0]!];
  const rows = [sku(color, size), sku(color, '999'), sku('999', size)];
  // For each shown colour, its own mark followed by the marks of its sizes.
  const marks = async (styleId: string) =>
    (await openStyle(rows, styleId)).dataList.map(({ delFlag, children }) => [
      delFlag,
      ...children.map((row) => (row as { delFlag?: boolean }).delFlag),
    ]);
  // One group, as only the first colour is shown after loading: the colour and its first size are
  // known, size '999' is marked.
  expect(await marks('10002')).toEqual([[false, false, true]]);
  // Without the style in the device's database there is nothing to compare with, so even '999'
  // stays unmarked.
  expect(await marks('nowhere')).toEqual([[false, false, false]]);
});

test('goods in cutting production add a column and a sum', async () => {
  // The number of columns and the last of the sums.
  const titles = ({ tabData, figures }: CurrentInventoryListStore) => [tabData.length, figures.at(-1)];
  // The sum row has pieces in cutting here, too, but no row has, so neither the column nor the sum
  // appears.
  expect(titles(await openStyle([sku('A', 'S')]))).toMatchObject([8, { label: 'Total out' }]);
  const linked = await openStyle([sku('A', 'S', { scmCuttingInProdNum: '7' })]);
  expect(titles(linked)).toEqual([9, { label: 'In cutting', value: '7' }]);
});

test('an export of colours and sizes has the filters under other names', async () => {
  const store = container.resolve(CurrentSPUInvListStore);
  store.changeFilterParam('dwid', '7');
  store.changeFilterParam('season', '3');
  store.changeFilterParam('brandId', '5');
  store.setSearchText('coat');
  // Sets an order just to show that the export leaves it out.
  store.onSortItemClick({ key: 'invnum' });
  // The skipped entry is the export by colour, which builds its parameters with the same function
  // as the one by colour and size.
  const [byStyle, , bySku] = currentStockExports().map(({ exportParams }) =>
    exportParams!(store.getPdfParam()),
  );
  const search = { concatPropdresStyleCodePropdresStyleName: 'coat', propdresStyleFlag: '0' };
  expect(byStyle).toEqual({ ...search, stylecodename: 'coat', dwid: '7', season: '3', brandId: '5' });
  // Unit and season appear only under their new names, the brand under both, and the search text
  // only under the name that all targets share.
  expect(bySku).toEqual({
    ...search,
    ...{ propdresStyleDwid: '7', propdresStyleSeason: '3', propdresStyleBrandid: '5', brandId: '5' },
  });
});

test('an export of colours and sizes is named after its rows', async () => {
  // Keeps the dialog from opening and records the title it would have had.
  const show = jest.spyOn(excelExportModal, 'show').mockImplementation(() => {});
  const navigation = { navigate: jest.fn() } as unknown as Navigation;
  const bySku = currentStockExports().at(-1)!;
  await exportList(container.resolve(CurrentSPUInvListStore), bySku, navigation);
  expect(show.mock.lastCall?.[0].excelTitle).toBe('By colour and size');
  show.mockRestore();
});

test.each([
  [{ prodate1: '2026-01-01' }, '2026-01-01 Sales', 'Start date: 2026-01-01'],
  [{ prodate2: '2026-01-31' }, '2026-01-31 Sales', 'End date: 2026-01-31'],
  [{}, undefined, undefined],
])('an exported PDF of %j is named "%s"', async (dates, fileTitle, text) => {
  // Finishes the download at once with a file, so that exportList goes on to the navigation whose
  // parameters are checked.
  jest
    .spyOn(container.resolve(DocSvc), 'downloadPdf')
    .mockImplementation(async (_, __, done) => done(undefined, { uri: 'file:///1.pdf' }));
  const navigate = jest.fn();
  const list = { title: 'Sales', getPdfParam: () => dates };
  await exportList(list, { format: 'pdf', target: '1' }, { navigate } as unknown as Navigation);
  expect(navigate.mock.lastCall?.[1]).toMatchObject({ fileTitle, text });
});

test('a row by colour and size has the picture of its colour, and no quantity that the service leaves out', () => {
  const store = container.resolve(CurrentSPUInvByDetailStore);
  const rowOf = (record: object) => store.getItemFormModel(record as CurrentStockRow);
  const shown = (record: object) =>
    rowOf(record)
      .contentItems!.filter(({ hide }) => !hide)
      .map(({ title }) => title);
  const totals = ['Purchased', 'Sold'];
  // A quantity of '0' is a value and is shown; only a missing one hides its item.
  expect(shown({ purchaseToltalnum: '0', toltalnum: '0' })).toEqual(expect.arrayContaining(totals));
  expect(shown({}).filter((title = '') => totals.includes(title))).toEqual([]);
  const pictures = { fileid: '1,2', stylefileidSigned: 'first' };
  // The record has a signed address, yet the row passes on none for either index.
  expect([0, 1].map((docIndex) => rowOf({ ...pictures, docIndex }).docUrls)).toEqual([undefined, undefined]);
});

test.each([
  [CurrentSPUInvListStore, stockOps.byStyle],
  [CurrentSPUInvByDetailStore, stockOps.current],
])('%p lists a row once, also if it is sent again', async (List, operation) => {
  const store = container.resolve(List as StoreClass<ReportStore<object>>);
  // Id 1 comes twice within the first page, and id 2 comes again on the second. The rows without
  // an id can't be matched with each other.
  const pages = [
    [{ id: '1' }, { id: '2' }, { id: '1', invnum: '5' }, {}, {}],
    [{ id: '2', invnum: '7' }, {}],
  ];
  // The answers queue up, one for each of the two loads below.
  for (const dataList of pages) service.change(operation, { dataList });
  await store.load(true);
  await store.load(false);
  // A repeated row keeps its first place and takes the later values. All three rows without an id
  // stay.
  expect(store.rows.map(({ originData }) => originData)).toMatchObject([
    { id: '1', invnum: '5' },
    { id: '2', invnum: '7' },
    ...[{}, {}, {}],
  ]);
});

test('each change that a bill has made to a stock is listed', async () => {
  const change = { billId: '7', optime: '2026-03-05 14:30:00', num: '-1', afterChangeNum: '5' };
  // Same bill, time and quantity; only the stock afterwards differs. Neither row may be dropped as
  // a repeat of the other.
  const rows = [change, { ...change, afterChangeNum: '6' }];
  service.change(stockOps.flow, { data: { rows } });
  const store = container.resolve(CurrentInventoryListStore);
  await store.loadInvFlow(true);
  expect(store.invFlow.rows).toMatchObject(rows);
});

test('the differences start with the type of the last visit', async () => {
  // One visit to the page: prepares the filter and returns the parameters of the latest request.
  const open = async () => {
    const store = container.resolve(CheckProfitLossListStore);
    await store.prepareFilter();
    return { store, params: service.callsOf(stockOps.differences).at(-1)!.params };
  };
  const { store, params } = await open();
  const today = dateUtil.currentDate();
  expect(params).toMatchObject({ prodate1: today, prodate2: today });
  expect(params).not.toHaveProperty('proAndLoss');

  // Swaps the row of the type for one with '2' chosen and keeps the other filters. Titles are
  // blank because only key and value matter here.
  store.onFilterConfirm([
    ...store.filterSections.filter(({ key }) => key !== 'profitLossType'),
    buildProfitLossFilterRow('2', { title: '', options: [] }),
  ]);
  store.handleFilterSearchData();
  await store.load(true);
  const again = (await open()).params;
  // The type travels as `proAndLoss`; the key of the filter row itself must not reach the service.
  expect(again).toMatchObject({ proAndLoss: '2' });
  expect(again).not.toHaveProperty('profitLossType');
});

// Trailing zeros are dropped, and a missing number reads as 0 instead of staying blank.
test.each([
  ['2.00', '2'],
  ['-0.50', '-0.5'],
  [undefined, '0'],
])('a difference of %p pieces is shown as %s', (num, shown) => {
  const row = container.resolve(CheckProfitLossListStore).getItemFormModel({ num } as CountDifference);
  expect(row.contentItems!.find(({ title }) => title === 'Count difference')?.titleValue).toBe(shown);
});

test('the colour of a difference shows its sign, but not that of a masked amount', () => {
  const store = container.resolve(CheckProfitLossListStore);
  // Counts the different styles of a positive, a negative and a zero amount. They are compared as
  // JSON because a Set would tell equal objects apart.
  const distinctColors = () =>
    new Set(
      ['2', '-2', '0'].map((total) => {
        const { contentItems } = store.getItemFormModel({ total } as CountDifference);
        return JSON.stringify(contentItems!.at(-1)!.titleValueStlye);
      }),
    ).size;
  expect(distinctColors()).toBe(3);
  // Masks the purchase price. All three amounts must then look alike, or the colour would still
  // give away the sign.
  container.resolve(BizParamsStore).updateSensitiveField('purprice', '0');
  expect(distinctColors()).toBe(1);
});
