/*
 * Runs the stores that listStores finds against one local test service, to check their dates and
 * filters when the day or the user changes. The first test keeps stores open past a faked midnight
 * and compares the dates they request with those of stores opened afterwards. The second changes,
 * confirms, reopens and resets the filters of the table lists. Both gather what is wrong in an
 * array and compare it with an empty one at the end, so a single run names each list that fails.
 * The last test follows a kept period into the next day in two particular stores.
 */
import '@/app/start-up/catalogues';
import { container, type StoreClass } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { DeliverType } from '@client/contract/DeliverType';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { PickingGoodsStore } from '@client/vek-wms-modules/waiting-picking/PickingGoodsStore';
import { type FilterRow, SearchType } from '@/components/list-filter/filterRow';
import { PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import { PageTableExtBaseStore } from '@/components/page-tableview/PageTableExtBaseStore';
import { FigureStore } from '@/components/shop-period/FigureStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { SaleDeliverNewBillFilterStore } from '@/pages/sale-flow/sale-deliver/SaleDeliverNewBillFilterStore';
import { TestService } from '../../../local-server/testing';
import { listStores } from './testListStores';

/**
 * Logs in a second user, who must not find the filters that the first one has kept.
 */
const AUDITOR = '13800000013';

/**
 * Names everything that can be faked except the date. As a record over the type, it fails to
 * compile when a name is missing, which a plain array would not.
 */
const TIMERS: Record<Exclude<FakeableAPI, 'Date'>, true> = {
  hrtime: true,
  nextTick: true,
  performance: true,
  queueMicrotask: true,
  requestAnimationFrame: true,
  cancelAnimationFrame: true,
  requestIdleCallback: true,
  cancelIdleCallback: true,
  setImmediate: true,
  clearImmediate: true,
  setInterval: true,
  clearInterval: true,
  setTimeout: true,
  clearTimeout: true,
};

let service: TestService;
let stores: [name: string, Store: StoreClass<object>][];
beforeAll(async () => {
  service = await TestService.start();
  // Loading the modules of all these stores counts towards the limit of 240 seconds below.
  stores = listStores();
}, 240_000);
beforeEach(() => startLoadedTestSession(service));
afterAll(() => service.stop());
// The faked date would otherwise reach the next test, which would start a day late.
afterEach(() => jest.useRealTimers());

/** Fakes the date alone, since the service needs real timers. */
function goToNextDay() {
  // Adds 24 hours to the current date, which may be a faked one already, so a second call leads to
  // the day after next. It has to be read before useRealTimers, which would bring back the real
  // day.
  const now = Date.now() + 86_400_000;
  const doNotFake = Object.keys(TIMERS) as FakeableAPI[];
  jest.useRealTimers();
  jest.useFakeTimers({ now, doNotFake });
}

/** Dates in request parameters, by the path of their field. */
function datesIn(value: unknown, path = ''): [path: string, date: string][] {
  // Cuts off a time that follows the date, so that two requests are compared by day.
  if (typeof value === 'string') return /^\d{4}-\d\d-\d\d/.test(value) ? [[path, value.slice(0, 10)]] : [];
  if (typeof value !== 'object' || value === null) return [];
  // Keys and array indexes are joined to the path: the first entry of field "a" in a request "x"
  // gets the path "x.a.0".
  return Object.entries(value).flatMap(([key, one]) => datesIn(one, `${path}.${key}`));
}

/** Loads a list or figures, and returns the dates that were requested. Pages that need a record's id request none. */
async function load(store: object): Promise<Map<string, string>> {
  // Empties the recorded calls, so that the dates below come from this load and not from an
  // earlier one.
  service.calls.length = 0;
  if (store instanceof PageTableBaseStore) await store.load(true).catch(() => {});
  else if (store instanceof RefreshListStore) await store.load(1).catch(() => {});
  else if (store instanceof FigureStore) await store.refresh();
  // If a load sends the same operation twice, the later date replaces the former under the same
  // path.
  return new Map(service.calls.flatMap(({ id, params }) => datesIn(params, id)));
}

/**
 * Sets the period in the way that each kind of store offers. The first condition has no else, so a
 * store that matches both of the first two gets the period both ways.
 */
function choosePeriod(store: object, start: string, end: string) {
  if (store instanceof PageTableExtBaseStore) store.setDate(start, end);
  if (store instanceof PageTableBaseStore) {
    // A table without a filter store of its own holds the filter parameters itself.
    (store.filterStore ?? store).changeFilterParam('prodate', { startDate: start, endDate: end });
  } else if (store instanceof RefreshListStore) store.date = { start, end };
  else if (store instanceof FigureStore) store.updateDate({ start, end });
}

test('a list that stays open asks on the next day for what it asks for when it is opened then', async () => {
  const opened: { name: string; open: () => object; store: object }[] = [];
  for (const [name, Store] of stores) {
    // Resolving the store again stands for opening its page again.
    const open = () => container.resolve(Store);
    const store = open();
    // Stores that request no date have nothing to compare and are left out.
    if ((await load(store)).size) opened.push({ name, open, store });
  }
  // If the search for stores or dates found next to nothing, the comparisons below would pass
  // without testing much.
  expect(opened.length).toBeGreaterThan(90);

  const stale: string[] = [];
  async function loadNextDay(prepare: (store: object) => void) {
    goToNextDay();
    for (const { name, open, store } of opened) {
      const dates = await load(store);
      const reopened = open();
      // Applied to the reopened store alone. The open one has to move its period on by itself.
      prepare(reopened);
      for (const [path, date] of await load(reopened)) {
        // A date that the open store does not request at all is reported too, as undefined.
        if (dates.get(path) !== date) stale.push(`${name} ${path}: ${dates.get(path)} instead of ${date}`);
      }
    }
  }
  // Six days back up to today makes seven days. Both ends are worked out at each call, so they
  // follow the faked date.
  const chooseLastSevenDays = (store: object) =>
    choosePeriod(store, dateUtil.transferDaySinceToday(6), dateUtil.currentDate());

  // The first round compares the periods that the stores start with.
  await loadNextDay(() => {});
  // The second round needs a period that was chosen a day earlier. It is set and loaded here,
  // before the date moves on again.
  for (const { store } of opened) {
    chooseLastSevenDays(store);
    await load(store);
  }
  await loadNextDay(chooseLastSevenDays);
  expect(stale).toEqual([]);
}, 120_000);

/** Another value than the row starts with. */
function otherValueOf({ type, data }: FilterRow): Partial<FilterRow> {
  // Selects the last option alone: of three options, the third. Rows with options are recognised
  // by their data, whatever their type is.
  if (data)
    return { data: data.map((option, index) => ({ ...option, isSelected: index === data.length - 1 })) };
  if (type === SearchType.SearchTypeRange) return { start: '1', end: '2' };
  const isDate = type === SearchType.SearchTypeDate || type === SearchType.SearchTypeDateNoQuickly;
  if (!isDate) return { value: 'Seven', paramValue: '7' };
  return { start: dateUtil.transferDaySinceToday(6), end: dateUtil.currentDate() };
}

test('filters apply when they are confirmed, a reset drops them, and only the same user finds them again', async () => {
  const lists = stores.flatMap(([name, Store]) => {
    const open = () => container.resolve(Store) as PageTableBaseStore;
    const list = open();
    // The cast above proves nothing, so this check drops the figures and the other kinds of lists.
    if (!(list instanceof PageTableBaseStore)) return [];
    const filter = list.filterStore ?? list;
    if (!filter.filterSections.length) return [];
    return [{ name, open, list, filter, initial: filter.getFilterParam() }];
  });
  expect(lists.length).toBeGreaterThan(100);

  const wrong: string[] = [];
  // Compares as JSON, where the order of keys counts and undefined properties disappear.
  const check = (name: string, step: string, found: unknown, expected: unknown) => {
    if (JSON.stringify(found) !== JSON.stringify(expected)) {
      wrong.push(`${name}, ${step}: ${JSON.stringify(found)} is not ${JSON.stringify(expected)}`);
    }
  };
  const kept: ((typeof lists)[number] & { keys: readonly string[] })[] = [];
  for (const page of lists) {
    const { name, open, list, filter, initial } = page;
    const change = () => {
      for (const row of filter.filterSections) filter.updateFilterRow(row.key, otherValueOf(row));
    };
    // Changes without confirming, as when the filters are closed again. Loading them from the
    // cache has to bring back the initial ones.
    change();
    filter.onLoadFilterDataFromCache();
    check(name, 'left', filter.getFilterParam(), initial);
    change();
    filter.onFilterConfirm(filter.filterSections);
    const chosen = filter.getFilterParam();
    // If the confirmed choice equalled the initial one, the checks that follow could not tell kept
    // filters from untouched ones.
    if (JSON.stringify(chosen) === JSON.stringify(initial)) wrong.push(`${name}: nothing was chosen`);

    const keys = list.filterKeysShouldSaved();
    if (keys.length) {
      await list.load(true);
      // A newly resolved store has none of the choices above, so what it shows after
      // loadLastFilter was kept outside the first store.
      const next = open();
      await next.loadLastFilter();
      const found = next.getFilterParam();
      // Compares the keys that the list says it keeps. The other chosen filters need not return.
      for (const key of keys) check(name, `next visit, ${key}`, found[key], chosen[key]);
      if (next.describeFilters().length < 1) wrong.push(`${name} hides its kept filters`);
      // A reset has to lead to the initial filters, not to the kept ones that this store began
      // with.
      next.onRestFilterDataToInit();
      check(name, 'next visit, reset', next.getFilterParam(), initial);
      kept.push({ ...page, keys });
    }
    filter.onRestFilterDataToInit();
    filter.onFilterConfirm(filter.filterSections);
    check(name, 'reset', filter.getFilterParam(), initial);
  }
  expect(kept.length).toBeGreaterThan(5);
  await startLoadedTestSession(service, { mobile: AUDITOR });
  for (const { name, open, initial } of kept) {
    const list = open();
    await list.loadLastFilter();
    check(name, 'another user', list.getFilterParam(), initial);
  }
  expect(wrong).toEqual([]);
});

// Chooses an option and the last seven days, moves the date on by a day, and expects the same
// option with a period that has moved along.
test('a period that is kept for the next visit has moved on by then, and other kept filters can be reset', async () => {
  const openOwed = async () => {
    const filter = container.resolve(SaleDeliverNewBillFilterStore);
    await filter.start(DeliverType.Sale);
    return filter;
  };
  const lastSevenDays = () => ({ start: dateUtil.transferDaySinceToday(6), end: dateUtil.currentDate() });

  const owed = await openOwed();
  const { data = [] } = owed.filterRowsMap.get('deliverFlag')!;
  owed.updateFilterRow('deliverFlag', {
    data: data.map((one, index) => ({ ...one, isSelected: index === 1 })),
  });
  owed.updateFilterRow('prodate', lastSevenDays());
  owed.onFilterConfirm(owed.filterSections);
  await owed.remember(owed.filterSections);
  // Set on one store and expected from another one further down, so the date has to outlive the
  // store it was set on.
  container.resolve(PickingGoodsStore).setDate(lastSevenDays());
  goToNextDay();

  // Worked out again after the date has changed, so both ends lie one day later than those that
  // were kept.
  const { start, end } = lastSevenDays();
  const toPick = container.resolve(PickingGoodsStore);
  toPick.open({});
  await toPick.load(1);
  expect(toPick.date).toEqual({ start, end });

  const next = await openOwed();
  expect(next.getFilterParam()).toMatchObject({
    prodate1: start,
    prodate2: end,
    deliverFlag: data[1]!.paramValue,
  });
  // One description for the period and one for deliverFlag.
  expect(next.describeFilters()).toHaveLength(2);
  // The period that this filter starts with: from 365 days back up to the faked today.
  const oneYear = { prodate1: dateUtil.transferDaySinceToday(365), prodate2: end };
  next.onRestFilterDataToInit();
  expect(next.getFilterParam()).toEqual(oneYear);

  await startLoadedTestSession(service, { mobile: AUDITOR });
  expect((await openOwed()).getFilterParam()).toEqual(oneYear);
});
