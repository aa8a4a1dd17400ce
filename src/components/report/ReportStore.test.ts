/*
 * Runs the report store against small report definitions and checks what it requests, which rows
 * and sort items it offers, and how modes, filters and unfolded lines behave. `reportOf` builds a
 * fresh store for each case around a mocked request, so the tests can read the parameters that
 * were sent. The session and its test service are shared by the whole file and must be up before
 * the first store is made.
 */
import { autorun } from 'mobx';
import { choiceRow, customerRow, option, shopRow, todayRow } from '@/components/list-filter/rowMakers';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../local-server/testing';
import type { ReportDefinition } from './ReportDefinition';
import type { ReportParams } from './ReportParams';
import { ReportStore } from './ReportStore';
import { quantity, text } from './reportFields';
import { name } from './reportHeads';

interface Row {
  id: string;
  name: string;
  num?: string;
  rest?: string;
}

let service: TestService;
// The service has to run first, because the session is started with it.
beforeAll(async () => {
  service = await TestService.start();
  startTestSession(service);
});
afterAll(() => service.stop());

const rows: Row[] = [{ id: '1', name: 'A', num: '-1200', rest: '3' }];

/**
 * Entries in `definition` replace the defaults. `lastParams` follows the default request only, so
 * a test that passes another `request` must keep its own mock. It returns undefined before the
 * first load.
 */
function reportOf(definition: Partial<ReportDefinition<Row>>) {
  const request = jest.fn(async (_params: object) => ({ dataList: rows, data: undefined }));
  const store = new ReportStore<Row>({
    request,
    search: 'text',
    filters: () => [shopRow('shopid')],
    head: name('name'),
    fields: { name: text('name'), num: quantity('num'), rest: quantity('stock') },
    sort: [{ field: 'num', serverName: 'total_num' }],
    row: ['num'],
    sums: ['num'],
    ...definition,
  });
  return { store, lastParams: () => request.mock.lastCall?.[0] };
}

// By default the filters stand beside the paging. "jsonparam" nests them but leaves the order
// outside. "jsonParam" nests the order too, as `orderBy` and `orderByDesc`, and the page number is
// then called `pageNo`.
test.each([
  [undefined, { curpageno: 1, sortField: 'total_num', sortfieldOrder: 1, text: 'x', shopid: '2', all: 1 }],
  ['jsonparam', { curpageno: 1, sortField: 'total_num', jsonparam: { text: 'x', shopid: '2', all: 1 } }],
  [
    'jsonParam',
    { pageNo: 1, jsonParam: { text: 'x', shopid: '2', orderBy: 'total_num', orderByDesc: 1, all: 1 } },
  ],
] as const)('the filters are sent in the parameter %p', async (filtersIn, params) => {
  const { store, lastParams } = reportOf({ filtersIn, params: ({ groupId }) => ({ all: groupId }) });
  // `params` reads `groupId` from the route, which is how `all: 1` gets into the request.
  store.routeParam = { groupId: 1 };
  store.changeFilterParam('shopid', '2', 'Shop');
  store.setSearchText('x');
  // The key of a sort item is the `serverName` where there is one, so "total_num" is pressed, not
  // "num".
  store.onSortItemClick({ key: 'total_num' });
  await store.load(true);
  expect(lastParams()).toMatchObject(params);
  // `toMatchObject` tolerates extra keys, so a `sortField` left beside "jsonParam" would go
  // unnoticed without this check.
  expect(Object.keys(lastParams()!).includes('sortField')).toBe(filtersIn !== 'jsonParam');
});

test('a mode replaces parts of the report and keeps the filters that both modes have', async () => {
  const other = jest.fn(async (_params: object) => ({ dataList: rows }));
  const { store } = reportOf({
    filters: () => [todayRow(), shopRow('shopid'), customerRow('dwid')],
    modes: [
      { key: 'byNum', title: 'num' },
      { key: 'hidden', title: 'money', isOffered: () => false },
      {
        key: 'byStock',
        title: 'stock',
        request: other,
        // This mode has no customer row, so the `dwid` chosen below must not reach its request.
        filters: () => [todayRow(), shopRow('shopid')],
        row: ['rest'],
        sort: ['rest'],
      },
    ],
  });
  store.setParam('2026-01-01', '2026-01-31', '2', 'Shop');
  store.changeFilterParam('dwid', '7', 'Customer');
  await store.load(true);
  expect(store.tabItems.map(({ key }) => key)).toEqual(['byNum', 'byStock']);

  store.setTabMode('byStock');
  // Switching the mode empties the rows at once, before anything is loaded.
  expect([store.rows, store.sortItems.map(({ key }) => key)]).toEqual([[], ['default', 'rest']]);
  await store.load(true);
  const params = other.mock.lastCall![0];
  expect(params).toMatchObject({ prodate1: '2026-01-01', prodate2: '2026-01-31', shopid: '2' });
  expect(params).not.toHaveProperty('dwid');
  expect(store.rows[0]?.contentItems).toMatchObject([{ title: 'Stock', titleValue: '3' }]);
  // There is no load after this change: the export parameters follow the current filters, not
  // those of the last request.
  store.changeFilterParam('shopid', '3');
  expect(store.getPdfParam()).toMatchObject({ prodate1: '2026-01-01', shopid: '3' });
});

test('modes in the sort bar switch the grouping and send no order', async () => {
  const { store, lastParams } = reportOf({
    hasModesInSortBar: true,
    modes: [
      { key: 'byNum', title: 'num' },
      { key: 'byStock', title: 'stock', row: ['rest'] },
      { key: 'byName', title: 'name', isOffered: ({ hasNames }) => Boolean(hasNames) },
    ],
  });
  // With modes in the sort bar, pressing an item selects the mode of that key.
  store.onSortItemClick({ key: 'byStock' });
  await store.load(true);
  expect(store.sortItems.map(({ key, selected }) => [key, selected])).toEqual([
    ['byNum', false],
    ['byStock', true],
  ]);
  expect(store.rows[0]?.contentItems).toMatchObject([{ title: 'Stock' }]);
  expect([lastParams(), store.getPdfParam()].flatMap((params) => Object.keys(params!))).not.toContain(
    'sortField',
  );
  // `isOffered` gets the route's parameters, so the third mode appears once `hasNames` is set.
  store.setRouteParam({ hasNames: true } as ReportParams);
  expect(store.sortItems.map(({ key }) => key)).toEqual(['byNum', 'byStock', 'byName']);
});

// Route and default filters disagree only about the first day. Opened from the statistics, the
// route's 2026-01-01 wins, otherwise the default filter's 2025-05-01.
test.each([
  [true, '2026-01-01'],
  [false, '2025-05-01'],
])('the route sets the filters (opened from the statistics: %p)', async (isFromStatistics, prodate1) => {
  const { store, lastParams } = reportOf({ filters: () => [todayRow(), shopRow('shopid')] });
  store.setRouteParam({
    isFromStatistics,
    prodate1: '2026-01-01',
    prodate2: '2026-01-31',
    defaultFilterParams: {
      prodate: { start: '2025-05-01', end: '2026-01-31' },
      shopid: { value: 'Shop', paramValue: '2' },
    },
  });
  await store.load(true);
  expect(lastParams()).toMatchObject({ prodate1, prodate2: '2026-01-31', shopid: '2' });
});

test('a filter stays set while another mode without it is shown', () => {
  const { store } = reportOf({
    modes: [
      { key: 'byCustomer', title: 'customer', filters: () => [shopRow('shopid')] },
      { key: 'byShop', title: 'shop', filters: () => [] },
    ],
  });
  store.changeFilterParam('shopid', '2', 'Shop');
  store.setTabMode('byShop');
  // The shop is left out because this mode has no row for it, yet its value is kept for the way
  // back.
  expect(store.getFilterParam()).toEqual({});
  store.setTabMode('byCustomer');
  expect(store.getFilterParam()).toEqual({ shopid: '2' });
});

test('a response of the previous mode is dropped', async () => {
  const { store } = reportOf({
    modes: [
      { key: 'byNum', title: 'num' },
      { key: 'byStock', title: 'stock', row: ['rest'], opens: 'details' },
    ],
  });
  // Not awaited yet, so that the mode changes while the request is under way.
  const loaded = store.load(true);
  store.setTabMode('byStock');
  await loaded;
  expect(store.rows).toEqual([]);
});

test('each mode restores its own filters', async () => {
  // Each visit is a new store with the same `page`, so a second one can know the filters only from
  // the storage.
  const visit = () =>
    reportOf({
      filters: () => [choiceRow('owed', 'Owed', option('Yes', '1'), option('No', '0')), shopRow('shopid')],
      modes: [
        { key: 'a', title: 'num' },
        { key: 'b', title: 'name' },
      ],
      remembers: { page: 'owedGoods', filters: ['owed', 'shopid'] },
    }).store;
  const first = visit();
  first.updateFilterRow('owed', { data: [option('Yes', '1', true), option('No', '0')] });
  first.onFilterConfirm(first.filterSections);
  first.changeFilterParam('shopid', '2', 'Shop');
  await first.load(true);

  const second = visit();
  await second.loadLastFilter();
  expect(second.getFilterParam()).toEqual({ owed: '1', shopid: '2' });
  second.setTabMode('b');
  await second.loadLastFilter();
  // The filters were set in mode "a", so mode "b" has nothing to restore.
  expect(second.getFilterParam()).toEqual({});
});

test('the lines of a row are requested once, and a row without lines does not unfold', async () => {
  const load = jest.fn(async () => [[{ value: 'M' }]]);
  const { store } = reportOf({ lines: { heads: ['size'], load } });
  store.setSearchText('x');
  await store.load(true);
  const toggle = async () => {
    await store.toggleLines(store.rows[0]!);
    return store.rows[0]!.isExpand;
  };
  // The first call requests the lines, the second folds the row, and the third unfolds it with the
  // lines it already has.
  expect([await toggle(), await toggle(), await toggle()]).toEqual([true, false, true]);
  expect(load).toHaveBeenCalledTimes(1);
  expect(load).toHaveBeenCalledWith(rows[0], { text: 'x' });

  // An empty answer leaves the row folded.
  load.mockResolvedValueOnce([]);
  await store.load(true);
  expect(await toggle()).toBe(false);
});

test('an unfolded row stays unfolded when the shown rows are loaded again, and so are its lines', async () => {
  const load = jest.fn(async () => [[{ value: 'M' }]]);
  const { store } = reportOf({ lines: { heads: ['size'], load } });
  await store.load(true);
  await store.toggleLines(store.rows[0]!);
  load.mockResolvedValue([[{ value: 'L' }]]);
  const wasUnfolded: unknown[] = [];
  // `autorun` records the state now and after each change, so a row that folded or vanished for a
  // moment during the reload would add a second value to the set.
  const stop = autorun(() => wasUnfolded.push(store.rows[0]?.isExpand));
  await store.reloadShown();
  stop();
  expect(new Set(wasUnfolded)).toEqual(new Set([true]));
  // "L" instead of "M" proves that the lines were requested again, not carried over.
  expect(store.rows[0]!.expandContentItems).toEqual([[{ value: 'L' }]]);
});
