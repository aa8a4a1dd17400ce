/*
 * Sets up real stores against a local test service for the tests of the colour and size page.
 * `setUpDetailTests` is called once at the top of a test file: it starts one service for the file
 * and returns a function that seeds a style and a partner for one test. Stores made through
 * `create` or `open` are remembered and disposed after the test.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { localStorage } from '@client/base/storage/localStorage';
import { BillType } from '@/billing/BillType';
import type { SelectMatDetailParams } from '@/billing/goods/pickingParams';
import { TestGoods } from '@/billing/goods/testGoods';
import { getTakeSelectCountCacheKey } from '@/billing/tools/toolSettingKeys';
import { UserStore } from '@/core/session/UserStore';
import type { Style } from '../../../../local-server/seed/goods';
import type { Partner } from '../../../../local-server/seed/partners';
import { TestService } from '../../../../local-server/testing';
import { colorSizeKeyOf, isReturnItem, type SizeItem } from './colorSections';
import { SelectMatDetailStore } from './SelectMatDetailStore';

export interface Setting {
  params?: Record<string, string>;
  style?: Partial<Style>;
  partner?: Partial<Partner>;
  takeSelectCount?: boolean;
}

/** For tests: registers the hooks of a test file and returns the function that prepares one style and one partner. */
export function setUpDetailTests() {
  let service: TestService;
  const stores: SelectMatDetailStore[] = [];
  beforeAll(async () => {
    service = await TestService.start();
  });
  afterEach(async () => {
    // `splice(0)` empties the list while handing out its stores, so the next test starts with
    // none. The stored multiple selection is removed too, because it would otherwise outlast the
    // test.
    for (const store of stores.splice(0)) {
      store.dispose();
      await localStorage.remove({ key: store.getMutipleSelectEnableKey() });
    }
    jest.restoreAllMocks();
  });
  afterAll(async () => {
    clearGlobalData();
    await service.stop();
  });

  return async ({ params, style, partner, takeSelectCount = false }: Setting = {}) => {
    const goods = await TestGoods.start(service, params);
    const styleid = goods.addStyle(style);
    const dwid = goods.addPartner(partner);
    const key = getTakeSelectCountCacheKey(container.resolve(UserStore).user?.id, BillType.Sale);
    await localStorage.save({ key, data: takeSelectCount });

    /** A page that is opened from a sales bill, before it has loaded. */
    function create(route: Partial<SelectMatDetailParams> = {}) {
      // A test may open several pages; each store is noted so that the cleanup reaches it.
      const store = container.resolve(SelectMatDetailStore);
      stores.push(store);
      store.setRouteParams({ styleid, dwid, billType: BillType.Sale, isFromBill: true, ...route });
      return store;
    }

    // The order matters: the seeded goods are synced first, and the bill's quantities go in last,
    // when there are items to hold them.
    async function open(route?: Partial<SelectMatDetailParams>) {
      await goods.sync();
      const store = create(route);
      await store.loadLocalCache();
      await store.loadData();
      store.initColorSizeItemsNum();
      return store;
    }

    return { service, goods, styleid, dwid, create, open };
  };
}

/** `sku` is the colour id and the size id, joined by "_"; without a size id it names the one-hand item. */
export function itemOf(store: SelectMatDetailStore, sku: string, isReturn = false): SizeItem {
  const item = store.allSizeItems.find(
    (each) => colorSizeKeyOf(each) === sku && isReturnItem(each) === isReturn,
  );
  // Fails at once with the key, instead of passing undefined on to the store.
  if (!item) throw new Error(`There is no item ${sku}.`);
  return item;
}
