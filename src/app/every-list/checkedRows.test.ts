/*
 * Checks against a local test service that rows checked in a list still reach the next action
 * after another search or a reload has replaced the listed rows, and that the action after that no
 * longer names them. Each list is wrapped in the same small interface, so one test can search,
 * check and act without knowing the store behind it. That test lets the service answer a search
 * with a single chosen record, then looks for the checked ids in the parameters of the action's
 * requests. Two more tests cover the batch actions on goods and the lists whose rows consist of
 * several lines or bills.
 */
import '@/app/start-up/catalogues';
import { clearGlobalData, container, type StoreClass } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { customerOps } from '@client/contract/customers';
import { goodsOps } from '@client/contract/goods';
import { locationOps, onShelfOps } from '@client/contract/locations';
import { mergedReceiptOps } from '@client/contract/mergedReceipts';
import type { Operation } from '@client/contract/operation';
import { requireGoodsPickingOps, waitingOrderOps } from '@client/contract/ordersToPick';
import { owedGoodsOps, waitDeliverOps } from '@client/contract/owedGoods';
import { pickingBillOps } from '@client/contract/pickingBills';
import { providerOps } from '@client/contract/providers';
import { saleOrderOps } from '@client/contract/saleOrders';
import { sampleLendingOps } from '@client/contract/sampleLendings';
import type { LineChoice } from '@client/vek-component/line-choice/LineChoice';
import type { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { CombineSendByCustomerStore } from '@client/vek-wms-modules/combine/CombineSendByCustomerStore';
import { PendingSendStore } from '@client/vek-wms-modules/send-goods/PendingSendStore';
import { PickingGoodsStore } from '@client/vek-wms-modules/waiting-picking/PickingGoodsStore';
import type { PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { Navigation } from '@/core/navigation/Navigation';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { BillCenterSaleOrderListStore } from '@/pages/bill-center/sale-order/BillCenterSaleOrderListStore';
import { BillCenterSaleOrderStore } from '@/pages/bill-center/sale-order/BillCenterSaleOrderStore';
import { batchHandlers } from '@/pages/goods-flow/list/batchHandlers';
import { GoodsListStore } from '@/pages/goods-flow/list/GoodsListStore';
import type { BatchActionKey } from '@/pages/goods-flow/list/listOptions';
import { CustomerStore } from '@/pages/information/customer-list/CustomerStore';
import { ProviderStore } from '@/pages/information/provider-list/ProviderStore';
import { MultiStockInStore } from '@/pages/purchase-flow/merged-stock-in/MultiStockInStore';
import { SaleDeliverNewBillStore } from '@/pages/sale-flow/sale-deliver/SaleDeliverNewBillStore';
import { SampleClothingReturnBillStore } from '@/pages/sample-lending/register/SampleClothingReturnBillStore';
import { WarehouseStore } from '@/pages/wms/locations/WarehouseStore';
import { RequireGoodsPickingStore } from '@/pages/wms/picking/RequireGoodsPickingStore';
import { SearchGoodsByGoodsStore } from '@/pages/wms/search-goods/SearchGoodsByGoodsStore';
import { SEPARATE_DELIVERY_LOGIN } from '../../../local-server/seed/accounts';
import { TestService } from '../../../local-server/testing';

let service: TestService;
// The actions use up the rows of the sample data.
beforeEach(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service);
  // Confirms at once, so an action that asks first goes on without a dialog. A question without a
  // confirm callback is passed over.
  jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((_message, confirm) => confirm?.());
});
afterEach(async () => {
  clearGlobalData();
  await service.stop();
});

/** A list whose rows are checked for an action. */
interface OpenList {
  /**
   * The promise has to settle when the rows are there, because records and checkAll read the store
   * right after it.
   */
  search(text: string): Promise<unknown>;
  /** The listed records, as the service sends them. */
  records(): readonly object[];
  /** Checks all that is listed. Returns the ids by which the action names it. */
  checkAll(): readonly unknown[];
  /**
   * A refusal has to come as a rejected promise: the first test catches rejections, but not an
   * error that is thrown synchronously.
   */
  act(): unknown;
}

type TableList = Pick<PageTableBaseStore, 'setSearchText' | 'load' | 'rowsList' | 'doSelectAll'>;

/**
 * Returns a function instead of a list, since the table of lists is built when the module loads.
 * The store is resolved when a test calls that function, after beforeEach has started the session.
 */
const tableList =
  <Store extends TableList>(Store: StoreClass<Store>, act: (store: Store) => unknown) =>
  (): OpenList => {
    const store = container.resolve(Store);
    return {
      search(text) {
        // The text has to be in the store before load, which is not given it.
        store.setSearchText(text);
        return store.load(true);
      },
      // The unwrapped record can be handed back to the service as its next answer, which the row
      // around it could not.
      records: () => store.rowsList.map(({ originData }) => originData),
      checkAll() {
        store.doSelectAll(true);
        // Reads the keys of the rows listed now. Rows checked under an earlier search are not
        // among them, so the test can add up the ids of several searches.
        return store.rowsList.map(({ key }) => key);
      },
      act: () => act(store),
    };
  };

/**
 * Does for stores with a list and a search key what tableList does for tables. How such a store
 * checks its rows differs from one to the next, so each entry passes its own way. It also passes
 * idsOf, because a row may stand for several ids: an order with two lines gives two. The optional
 * start prepares a store that needs parameters before its first load.
 */
const kitList =
  <Row extends object, Store extends Pick<RefreshListStore<Row>, 'list' | 'load' | 'setSearchKey'>>(
    Store: StoreClass<Store & { readonly list: readonly Row[] }>,
    idsOf: (row: Row) => readonly unknown[],
    checkAll: (store: Store) => unknown,
    act: (store: Store) => unknown,
    start?: (store: Store) => unknown,
  ) =>
  (): OpenList => {
    const store = container.resolve(Store);
    // Has to run before the first search, which already loads the list.
    start?.(store);
    return {
      search(text) {
        store.setSearchKey(text);
        return store.load(1);
      },
      records: () => store.list,
      checkAll() {
        checkAll(store);
        // Flattens the ids of the rows, so that rows with ids [1, 2] and [3] give [1, 2, 3].
        return store.list.flatMap(idsOf);
      },
      act: () => act(store),
    };
  };

/**
 * For stores that keep their checked lines in a LineChoice. The ids come from the choice's own
 * rules, so they are those by which the choice itself tells lines apart. A caller whose action
 * names something else ignores them and collects its own.
 */
function checkLines<Line>({ choice }: { choice: LineChoice<Line> }) {
  choice.checkAll(true);
  return choice.lines.map(choice.rules.idOf);
}

/**
 * The batch actions belong to the store around the list, so the list is put into one first. This
 * relies on approving being the first batch action: with another order of actions, the entry for
 * orders would wait for the wrong operation.
 */
async function approve(list: BillCenterSaleOrderListStore) {
  const kind = new BillCenterSaleOrderStore([]);
  kind.addList('byBill', list);
  await kind.batchActions[0]!.run();
}

/**
 * Replaces the session from beforeEach by one of another account before it resolves the store.
 * This login is why a list may also be opened as a promise.
 */
async function openOwedGoods(): Promise<OpenList> {
  await startLoadedTestSession(service, { mobile: SEPARATE_DELIVERY_LOGIN });
  const store = container.resolve(SaleDeliverNewBillStore);
  return {
    search(name) {
      // This list is searched by customer instead of by text. The text serves as both id and name,
      // and an empty one clears the selection. No customer called "first" has to exist, because
      // the service's answer is set beforehand.
      store.setSelection({ type: 'customer', items: name ? [{ id: name, name }] : [] });
      return store.load();
    },
    records: () => store.bills.rows,
    checkAll() {
      store.updateCountBySale();
      return checkLines(store);
    },
    // The checked groups are read when the action runs, not when the list is opened, so they
    // include what was checked in between.
    act: () => store.saveToWaitDeliver(store.checkGroupData),
  };
}

function openLentSamples(): OpenList {
  const store = container.resolve(SampleClothingReturnBillStore);
  return {
    search(text) {
      store.setSearchText(text);
      return store.load();
    },
    records: () => store.bills.rows,
    checkAll: () => checkLines(store),
    act: () => store.save(),
  };
}

function openGoodsToReceive(): OpenList {
  const store = container.resolve(MultiStockInStore);
  return {
    search(text) {
      store.setSearchText(text);
      return store.load(true);
    },
    records: () => store.list.rows.map(({ head }) => head),
    checkAll() {
      checkLines(store);
      // The request names the details of a receipt, not the receipt, so the ids that checkLines
      // returns would not be found in it. A receipt with three details counts as three checked
      // ids.
      return store.choice.lines.flatMap(({ details }) => details.map(({ detId }) => detId));
    },
    act: () => store.save(),
  };
}

/**
 * The id alone lets operations with different parameters and results stand in one table.
 */
type AnyOperation = Pick<Operation, 'id'>;

/** Each list with the operation that lists its records, and the one that takes the checked ones. */
const lists: Record<
  string,
  [open: () => OpenList | Promise<OpenList>, list: AnyOperation, action: AnyOperation]
> = {
  goods: [
    tableList(GoodsListStore, (store) => store.batchResetBarCode()),
    goodsOps.list,
    goodsOps.resetBarcodes,
  ],
  customers: [
    tableList(CustomerStore, (store) => store.setCheckedEnabled(false)),
    customerOps.list,
    customerOps.disable,
  ],
  suppliers: [
    tableList(ProviderStore, (store) => store.setCheckedEnabled(false)),
    providerOps.list,
    providerOps.disable,
  ],
  orders: [tableList(BillCenterSaleOrderListStore, approve), saleOrderOps.list, saleOrderOps.audit],
  'goods in the warehouse': [
    kitList(
      SearchGoodsByGoodsStore,
      ({ styleId }) => [styleId],
      (store) => store.selectAll(),
      (store) => store.setLocation('4'),
    ),
    onShelfOps.styles,
    onShelfOps.putOn,
  ],
  locations: [
    kitList(
      WarehouseStore,
      ({ id }) => [id],
      (store) => store.checkAll(),
      (store) => store.disbaleLoc(),
    ),
    locationOps.list,
    locationOps.disable,
  ],
  'picked goods': [
    kitList(
      PendingSendStore,
      ({ id }) => [id],
      (store) => store.checked.setAll(),
      (store) => store.mergePickingBillBatch(),
    ),
    pickingBillOps.list,
    pickingBillOps.merge,
  ],
  'picked goods by customer': [
    kitList(
      CombineSendByCustomerStore,
      ({ combineDetails }) => combineDetails.map(({ pickingBillId }) => pickingBillId),
      (store) => store.toggleGroup(0),
      (store) => store.send(store.checkedGroups),
    ),
    pickingBillOps.combinable,
    pickingBillOps.merge,
  ],
  'goods to pick': [
    kitList(
      PickingGoodsStore,
      ({ items }) => items.map(({ orderDetId }) => orderDetId),
      (store) => store.checkAll(),
      (store) => store.createPickingOrder({ list: store.chosenOrders }),
      (store) => store.open({ invInfo: { id: '3' } }),
    ),
    waitingOrderOps.list,
    pickingBillOps.create,
  ],
  requisitions: [
    kitList(
      RequireGoodsPickingStore,
      ({ items }) => items.map(({ orderDetId }) => orderDetId),
      (store) => store.checkAll(),
      (store) => store.createPickingOrder(store.chosenOrders),
    ),
    requireGoodsPickingOps.list,
    requireGoodsPickingOps.create,
  ],
  'owed goods': [openOwedGoods, owedGoodsOps.bills, waitDeliverOps.addSaleLines],
  'lent samples': [openLentSamples, sampleLendingOps.openBills, sampleLendingOps.register],
  'goods to receive': [openGoodsToReceive, mergedReceiptOps.list, mergedReceiptOps.save],
};

// The search for "first" lists and checks one record, the search for "second" another one. The
// repeated search for "second" is the reload. By then the first record is no longer listed, so it
// reaches the action only if the store remembers checked rows apart from the listed ones.
test.each(Object.entries(lists))(
  '%s that were checked before another search or a reload are part of the action, but not of the next one',
  async (_, [open, list, action]) => {
    // The methods are taken off their object, so an OpenList must not use "this" in them. The ones
    // above refer to their store directly.
    const { search, records, checkAll, act } = await open();
    const find = async (text: string, found: object) => {
      // Fills both shapes of an answer, dataList at the top and rows under data, so that the same
      // change suits the different lists. The answer holds this one record whatever the text is.
      service.change(list, { dataList: [found], data: { rows: [found] } });
      await search(text);
    };
    await search('');
    // The sample data has to hold at least two records of each list for this test.
    const [first, second] = records() as [object, object];
    await find('first', first);
    const checked = [...checkAll()];
    await find('second', second);
    checked.push(...checkAll());
    await find('second', second);
    /** Which of the checked ids an action has sent. */
    const taken = async () => {
      // The service keeps the calls of earlier actions too. Counting them first lets the second
      // run look at its own requests alone: after one earlier call, the slice starts at index 1.
      const before = service.callsOf(action).length;
      // Some actions refuse to run without a checked row.
      await Promise.resolve(act()).catch(() => {});
      // Without what every request contains, such as the version "1.0.0".
      const common = service.callsOf(list)[0]!.params;
      const calls = service.callsOf(action).slice(before);
      // Drops the parameters that have the same value in the list's first request. Values are
      // compared with !==, so an object stays in unless both requests hold the very same one.
      const sent = JSON.stringify(
        calls.map(({ params }) => Object.entries(params).filter(([name, value]) => value !== common[name])),
      );
      // The word boundaries keep id 1 from being found inside 12 or 210. Filtering keeps the order
      // of the checked ids, so the results can be compared without sorting.
      return checked.filter((id) => new RegExp(`\\b${id}\\b`).test(sent));
    };
    // With a single id, the test could not show that rows of an earlier search are kept.
    expect(checked.length).toBeGreaterThan(1);
    expect(await taken()).toEqual(checked);
    // The second run either sends no request or one without these ids, as nothing has been checked
    // since the first.
    expect(await taken()).toEqual([]);
  },
);

test('every batch action on goods unchecks those that it has taken, and no others', async () => {
  const { params } = service.state.accountSet('7001');
  for (const name of ['marketed_shop', 'mall_open']) params.set(name, '1');
  const store = container.resolve(GoodsListStore);
  // Leaves the flag filter without options. Confirming is needed as well, because changed filter
  // rows do not apply before that.
  store.filterStore.updateFilterRow('flag', { data: [] });
  store.filterStore.onFilterConfirm(store.filterStore.filterSections);
  // Stands for the pages that some actions open, and reports success at once, as if the user had
  // finished there. If a route has both callbacks, only onSaveSuccess is called.
  const navigate = jest.fn((_route, { onSaveSuccess, onPrinted }) => (onSaveSuccess ?? onPrinted)?.());
  const handlers = batchHandlers(store, { navigate } as unknown as Pick<Navigation, 'navigate'>, () => {});
  // The actions share one store and one service, so each meets what the former ones left. With
  // "disable" right before "enable", the latter has disabled goods to work on.
  const actions: BatchActionKey[] = [
    'printBarCode',
    'share',
    'cloudBillUp',
    'cloudBillDown',
    'syncToMicroMall',
    'editProperty',
    'resetBarCode',
    'disable',
    'enable',
  ];
  const left: Partial<Record<BatchActionKey, number>> = {};
  await store.load(true);
  for (const key of actions) {
    store.checkAll(true);
    await handlers[key]();
    // Counts after a reload, so a row stays in the count only if its check outlives the new list.
    await store.load(true);
    left[key] = store.selectCount;
    // Without this, a row that one action left checked would be counted again for the next.
    store.checkAll(false);
  }
  // One of the styles is disabled already, and never listed in the catalogue.
  const none = Object.fromEntries(actions.map((key) => [key, 0]));
  // For these two actions the count of 1 is the style that they do not take, which has to stay
  // checked. The other actions leave 0.
  expect(left).toEqual({ ...none, cloudBillUp: 1, disable: 1 });
});

/** Searches of these lists filter the lines of an order, or the picking bills of a customer. */
test.each([
  ['goods to pick', 'items', 'orderDetId'],
  ['requisitions', 'items', 'orderDetId'],
  ['picked goods by customer', 'combineDetails', 'pickingBillId'],
])(
  '%s of one row that were found by different searches are sent together, and once',
  async (...[name, field, id]) => {
    const [open, list, action] = lists[name]!;
    const { search, records, checkAll, act } = await open();
    await search('');
    const [row] = records() as [Record<string, object[]>];
    const [part] = row[field]!;
    // Two parts of the same row: the real line, and a copy that differs in its id alone. Each
    // search below shows the row with one of them, as a search does that filters inside rows.
    const parts = [part, { ...part, [id]: '1000' }];
    const find = async (text: string, found: object) => {
      service.change(list, { data: { rows: [found] } });
      await search(text);
    };
    await find('first', { ...row, [field]: [parts[0]] });
    const checked = [...checkAll()];
    await find('second', { ...row, [field]: [parts[1]] });
    checked.push(...checkAll());
    // The same line in a row that stands for several orders.
    await find('merged', { ...row, id: 'merged', [field]: [parts[1]] });
    await act();
    const { rows: orders, pickBillIdsList } = service.callsOf(action).at(-1)!.params['jsonParam'] as {
      rows?: { items: { orderDetId: string }[] }[];
      pickBillIdsList?: string[];
    };
    // Picking orders name their lines in rows, merges name their bills in strings joined by
    // commas. Both become one flat list, so "5,1000" gives 5 and 1000.
    const sent =
      orders?.flatMap(({ items }) => items.map(({ orderDetId }) => orderDetId)) ??
      pickBillIdsList?.flatMap((ids) => ids.split(','));
    // The order does not matter here, but an id that is sent twice makes the arrays differ in
    // length.
    expect(sent?.sort()).toEqual(checked.sort());
    // Both bills have to be in one string. Two strings would hold the same ids, but as two
    // separate merges.
    if (pickBillIdsList) expect(pickBillIdsList).toHaveLength(1);
  },
);
