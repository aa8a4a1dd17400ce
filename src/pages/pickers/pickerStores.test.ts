/*
 * Runs the picker stores, and a few other stores that search the same data, against a local test
 * service, without rendering any screen. Most cases follow one path: start a session, open a store
 * with route parameters, load or search, then compare the rows. The service can hold or fail a
 * response and lists the calls it received, which lets the cases check races, retries and request
 * counts as well as results. One service is shared by the whole run, and a session has to be
 * started before a store is opened.
 */
import { container, type StoreClass } from '@client/base/container/storeContainer';
import { syncBaseData } from '@client/contract/baseData';
import { goodsBaseDataOps } from '@client/contract/goodsBaseData';
import { PartnerKind } from '@client/contract/values';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { runInAction, when } from 'mobx';
import { CustomerPopoverStore } from '@/billing/landscape/header/CustomerPopoverStore';
import type { EntitysSelectBaseStore, PickerEntity } from '@/components/entity-picker/EntitysSelectBaseStore';
import type { CustomerSelectParams, ShopSelectParams } from '@/components/entity-picker/PickerParams';
import type { PickerRow } from '@/components/entity-picker/pickerRow';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { GatherFunctionStore } from '@/pages/aggregate-search/GatherFunctionStore';
import { AggrregateType } from '@/pages/aggregate-search/LocalSearch';
import { FilterSelectStore } from '@/pages/select-mat-flow/filter-select/FilterSelectStore';
import type { AccountSet } from '../../../local-server/core/AccountSet';
import { brands } from '../../../local-server/seed/dictionaries';
import { staff } from '../../../local-server/seed/organisation';
import { newPartner, partners } from '../../../local-server/seed/partners';
import { TestService } from '../../../local-server/testing';
import { BrandSelectStore } from './BrandSelectStore';
import { CitySelectStore } from './CitySelectStore';
import { CustomerCateSelectStore } from './CustomerCateSelectStore';
import { CustomerSelectStore } from './CustomerSelectStore';
import { StaffSelectStore } from './StaffSelectStore';
import { ShopSelectStore } from './shop/ShopSelectStore';
import { UnitSelectStore } from './UnitSelectStore';

/** A salesperson of shop 1. */
const CLERK = '13800000005';
/**
 * The failure response used below; its msg is the text that the rejected load carries.
 */
const BUSY = { code: -1, msg: 'Busy' };

/**
 * Assigned in beforeAll, so it may be read inside hooks and tests but not while the describe
 * blocks are being collected.
 */
let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

/**
 * The part of a picker store that the helpers need, so that they accept stores of different
 * entities and parameters.
 */
type AnyPicker = Pick<EntitysSelectBaseStore<PickerEntity>, 'load' | 'setSearchText'>;
type Routed = { setRouteParam(params?: object): void };

/**
 * Opens a picker the way a screen would: the route parameters are set before the first load,
 * because the load depends on them. NoInfer makes the compiler take Params from the store class
 * alone, so a wrong parameter is an error at the call instead of widening the type.
 */
async function open<Params, Store extends AnyPicker>(
  Class: StoreClass<Store & { setRouteParam(params?: Params): void }>,
  params?: NoInfer<Params>,
) {
  const store = container.resolve(Class);
  store.setRouteParam(params);
  await store.load(true);
  return store;
}

/**
 * Returns the promise of the load without awaiting it, so a caller can leave one search pending
 * while it starts another.
 */
function search(store: AnyPicker, text: string) {
  store.setSearchText(text);
  return store.load(true);
}

const idsOf = (rows: readonly PickerRow[]) => rows.map(({ id }) => id);
const titlesOf = (rows: readonly PickerRow[]) => rows.map(({ title }) => title);

describe('loading', () => {
  beforeEach(() => startLoadedTestSession(service));

  // The first page brings 40 customers and the blank row, hence 41. The loop then loads one page
  // at a time while the state is Idle, and the end is 78 customers plus the blank row, so the
  // blank row is added once and not once per page.
  test('customers are loaded page by page until an empty page', async () => {
    const store = await open(CustomerSelectStore);
    expect(store.rows).toHaveLength(41);
    expect(store.rows[0]).toEqual({ id: '', title: '' });
    while (store.refreshState === RefreshState.Idle) await store.load();
    expect(store.rows).toHaveLength(1 + 78);
    expect(store.rowsMap.get('2001')?.title).toBe('零售客户');
    expect(store.rowsMap.get('2002')?.title).toMatch(/^[^,]+,\d{11}$/);
  });

  // The data is cleared a second time because the first picker has filled the table again; without
  // that the popover would find its customers already there and the wait would go untested.
  test('a picker that opens before the first synchronisation waits for its table', async () => {
    await container.resolve(DBSyncSvc).clearData();
    const store = await open(CustomerSelectStore);
    expect(store.rows).toHaveLength(41);

    await container.resolve(DBSyncSvc).clearData();
    const popover = container.resolve(CustomerPopoverStore);
    await popover.search('');
    expect(popover.customers).toHaveLength(50);
  });

  // Reduces a picker to two functions, find and found, so that the table below can treat pickers
  // and other searches alike. The rows are read anew at each call of found, which matters because
  // they change after the last search has ended.
  const openPicker = async (Class: StoreClass<AnyPicker & { rows: readonly PickerRow[] } & Routed>) => {
    const store = await open(Class);
    return { find: (text: string) => search(store, text), found: () => idsOf(store.rows) };
  };
  const addCustomer = (set: AccountSet, name: string) =>
    set.table(partners).add({ ...newPartner(set, PartnerKind.customer), name });

  test.each([
    ['the picker of customers', 'Xaver', addCustomer, () => openPicker(CustomerSelectStore)],
    [
      'the picker of staff',
      'Yvonne',
      (set: AccountSet, name: string) =>
        set.table(staff).add({ ...set.table(staff).get('102'), id: '', name }),
      () => openPicker(StaffSelectStore),
    ],
    [
      'the picker of brands',
      'Zephyr',
      (set: AccountSet, name: string) =>
        set.table(brands).add({ ...set.table(brands).get('1'), id: '', sid: '78', name }),
      () => openPicker(BrandSelectStore),
    ],
    [
      'the search of a pad',
      'Quirin',
      addCustomer,
      async () => {
        // This search is not awaited, as its response is held back by the test. It is enough to
        // wait until the store has taken over the text, after which the next letters can be typed.
        const store = container.resolve(CustomerPopoverStore);
        return {
          find(text: string) {
            void store.search(text);
            return when(() => store.searchText === text);
          },
          found: () => store.customers.map(({ id }) => id),
        };
      },
    ],
    [
      "the home's search",
      'Ysolde',
      addCustomer,
      async () => {
        // The type is chosen before the search, and the results are read from the list of the
        // current tab.
        const store = container.resolve(GatherFunctionStore);
        store.setType(AggrregateType.Dwxx);
        return {
          find(text: string) {
            store.setSearchText(text);
            return store.search();
          },
          found: () => store.currentTabList.map(({ id }) => id),
        };
      },
    ],
  ])(
    '%s finds whom or what another device has just added, after one request for all letters',
    async (_, name, add, openSearch) => {
      // The search is opened before the requests are counted, so synchronisations caused by
      // opening do not enter the comparison.
      const { find, found } = await openSearch();
      const { id } = add(service.state.accountSet('7001'), name);
      const requests = () => service.callsOf(syncBaseData).length;
      const before = requests();
      // From here on synchronisation gets no answer. For Xaver the searches are Xav, Xave and
      // Xaver; each ends with nothing found, since the new row is not yet on the device. After
      // respond() the row must appear without another search, and the three searches together may
      // have caused just one request.
      const respond = service.hold(syncBaseData);
      for (const length of [3, 4, 5]) await find(name.slice(0, length));
      expect(found()).toEqual([]);
      respond();
      await when(() => found().length > 0);
      expect([found(), requests()]).toEqual([[id], before + 1]);
    },
  );

  // The option carries the brand's sid, 79, as its id, not the id of the table row.
  test("the pad's filter offers a brand that another device has just added", async () => {
    const store = container.resolve(FilterSelectStore);
    const table = service.state.accountSet('7001').table(brands);
    table.add({ ...table.get('1'), id: '', sid: '79', name: 'Linen' });
    await store.loadOptionLists();
    expect(store.brandList).toContainEqual({ id: '79', name: 'Linen' });
  });

  // The first request is held while the second search completes, so the older answer arrives last.
  // The rows must still be those of the second search.
  test('a slow response does not replace the result of a newer search', async () => {
    const store = await open(UnitSelectStore);
    const release = service.hold(goodsBaseDataOps.units);
    const slow = search(store, '件');
    await search(store, '包');
    release();
    await slow;
    expect(titlesOf(store.rows)).toEqual(['包']);
  });

  // The page number may advance only after a success: page 2 fails, the 5 rows stay, and the next
  // load asks for page 2 again instead of skipping to 3. The recorded calls are therefore 1, 2, 2.
  test('a failed page keeps the rows and is requested again under the same number', async () => {
    const store = await open(UnitSelectStore);
    service.fail(goodsBaseDataOps.units, BUSY);
    await expect(store.load()).rejects.toThrow('Busy');
    expect([store.rows.length, store.failedPage]).toEqual([5, 'next']);
    await store.load();
    expect(service.callsOf(goodsBaseDataOps.units).map(({ params }) => params.curpageno)).toEqual([
      '1',
      '2',
      '2',
    ]);
  });

  // The names of the two cities do not contain the searched text, so they can be found only
  // through the province above them.
  test('a VIP category is marked, and an area is found by its parent', async () => {
    const categories = await open(CustomerCateSelectStore);
    expect(categories.rows.map(({ subTitle }) => subTitle)).toEqual(['', '', 'VIP']);
    const cities = await open(CitySelectStore);
    await search(cities, '广东');
    expect(titlesOf(cities.rows)).toEqual(['广东', '广州', '深圳']);
  });
});

describe('selection', () => {
  // Starts with 2002, 2003 and 404 preselected, none of them picked from a list. The first search
  // adds 2001, and the second uses the phone number of 2003 to list that customer, already
  // checked, and to deselect it. What remains is 2002 and 2001 in the order of choosing; 404,
  // which matches no customer, yields no item.
  test('choices survive searches, and preselected rows that were never listed stay chosen', async () => {
    await startLoadedTestSession(service);
    const store = await open(CustomerSelectStore, { canMultiple: true, selectIds: '2002,2003,404' });
    expect(idsOf(store.rows)).not.toContain('2002');
    await search(store, '零售客户');
    store.updateSelectItem(store.rows[0]!);
    await search(store, store.getSelectItems()[1]!.originData!.phone!);
    expect(store.rows).toMatchObject([{ id: '2003', checked: true }]);
    store.updateSelectItem(store.rows[0]!);
    expect(store.getSelectItems()).toMatchObject([
      { id: '2002', originData: { id: '2002' } },
      { id: '2001', title: '零售客户' },
    ]);
  });

  // The sid 77 is preselected before the brand exists. The store is marked stale before the
  // reload, and the preselection is then resolved by sid although the resulting item carries the
  // row's own id.
  test('brands are preselected by sid; a refresh finds a brand that a colleague added', async () => {
    const set = await startLoadedTestSession(service);
    const store = await open(BrandSelectStore, { canMultiple: true, selectedKey: 'sid', selectIds: ['77'] });
    const added = set.table(brands).add({ ...set.table(brands).get('1'), id: '', sid: '77', name: 'Linen' });
    store.markStale();
    await store.load(true);
    expect(store.getSelectItems()).toMatchObject([{ id: added.id, title: 'Linen' }]);
  });
});

describe('who is offered', () => {
  // Each row gives the login, the value for both separation parameters, and the shops whose
  // customers must be seen. The clerk belongs to shop 1, so separation removes shop 2 but keeps
  // the customers of shop 0; the general manager sees all three either way.
  test.each<[string, string | undefined, string, string[]]>([
    ['a clerk, shops not separated', CLERK, '0', ['0', '1', '2']],
    ['a clerk, shops separated', CLERK, '1', ['0', '1']],
    ['the general manager', undefined, '1', ['0', '1', '2']],
  ])('%s', async (_, mobile, value, shops) => {
    await startLoadedTestSession(service, {
      mobile,
      params: { sales_diff_client_byinvid: value, sales_acstaff_byshop: value },
    });
    // Multiple choice leaves out the blank row, which has no originData and would add undefined to
    // the set of shops. The second load is needed because the 78 customers take two pages of 40.
    const customers = await open(CustomerSelectStore, { canMultiple: true });
    await customers.load();
    expect([...new Set(customers.rows.map(({ originData }) => originData?.invid))].sort()).toEqual(shops);
    const staff = await open(StaffSelectStore, { canMultiple: true });
    expect(staff.rows.some(({ originData }) => originData?.depid === '2')).toBe(shops.includes('2'));
  });

  // All partners but 2001 are excluded. If a page were merely filtered after loading, it could
  // come out empty although a match exists further on.
  test('excluded customers do not leave the first page empty', async () => {
    const set = await startLoadedTestSession(service);
    const excludeIds = set
      .table(partners)
      .all()
      .map(({ id }) => id)
      .filter((id) => id !== '2001');
    const params: CustomerSelectParams = { excludeIds };
    expect(idsOf((await open(CustomerSelectStore, params)).rows)).toEqual(['', '2001']);
  });
});

describe('shops', () => {
  // Adds the separate stores 11 and 12, children of shops 1 and 2, to the loaded session. This has
  // to follow the session start, which supplies the shops they are appended to, and it runs in an
  // action because the dictionary is observable. Shop 3 gets no store.
  async function startWithSeparateStores(mobile?: string) {
    await startLoadedTestSession(service, { mobile });
    const { basicDictModel } = container.resolve(UserStore);
    const separate = ['1', '2'].map((parentId) => ({
      id: `1${parentId}`,
      name: 'Faulty',
      typeid: 11,
      parentId,
    }));
    runInAction(() => {
      basicDictModel.inv = [...(basicDictModel.inv ?? []), ...separate];
    });
  }
  const options = { showSepStoreData: true, disableTopBlank: true };

  // The columns are login, route parameters, expected shops and expected separate stores. With
  // isShowAllInv the stores shrink from 11 and 12 to 11 alone, because then only those of the
  // user's own shop 1 are offered.
  test.each<[string | undefined, ShopSelectParams, string[], string[]]>([
    [undefined, {}, ['', '1', '2', '3'], []],
    [undefined, { canMultiple: true }, ['1', '2', '3'], []],
    [undefined, { options }, ['1', '2', '3'], ['11', '12']],
    [undefined, { options, isShowAllInv: true }, ['1', '2', '3'], ['11']],
    [undefined, { options, isShowAllInv: true, filterOtherShop: true }, ['1'], ['11']],
    [CLERK, {}, ['', '1'], []],
    [CLERK, { options: { isShowAllInv: true } }, ['', '1', '2', '3'], []],
  ])('login %s with %j', async (mobile, params, master, separate) => {
    await startWithSeparateStores(mobile);
    const store = await open(ShopSelectStore, params);
    expect([idsOf(store.shopData), idsOf(store.sepStoreData)]).toEqual([master, separate]);
  });

  // Sort mode is entered before the order is set, since setSortable clears any dragged order. The
  // later saves happen without a drag, one of them in a picker that lists only shop 1; neither may
  // drop 3 and 2 from the stored order or move them.
  test('the saved order applies to the next picker and survives saves without a drag', async () => {
    await startLoadedTestSession(service);
    const store = await open(ShopSelectStore);
    store.setSortable(true);
    store.setSortOrder(['', '3', '1', '2']);
    await store.saveSort();
    expect([store.sortable, idsOf(store.shopData)]).toEqual([false, ['', '3', '1', '2']]);

    await (await open(ShopSelectStore)).saveSort();
    await (await open(ShopSelectStore, { filterOtherShop: true })).saveSort();
    expect(idsOf((await open(ShopSelectStore)).shopData)).toEqual(['', '3', '1', '2']);
  });
});
