import '@/app/start-up/catalogues';
import { clearGlobalData, container, type StoreClass } from '@client/base/container/storeContainer';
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
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { BillCenterSaleOrderListStore } from '@/pages/bill-center/sale-order/BillCenterSaleOrderListStore';
import { BillCenterSaleOrderStore } from '@/pages/bill-center/sale-order/BillCenterSaleOrderStore';
import { GoodsListStore } from '@/pages/goods-flow/list/GoodsListStore';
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
});
afterEach(async () => {
  clearGlobalData();
  await service.stop();
});

/** A list whose rows are checked for an action. */
interface OpenList {
  search(text: string): Promise<unknown>;
  /** The listed records, as the service sends them. */
  records(): readonly object[];
  /** Checks all that is listed. Returns the ids by which the action names it. */
  checkAll(): readonly unknown[];
  act(): unknown;
}

type TableList = Pick<PageTableBaseStore, 'setSearchText' | 'load' | 'rowsList' | 'doSelectAll'>;

const tableList =
  <Store extends TableList>(Store: StoreClass<Store>, act: (store: Store) => unknown) =>
  (): OpenList => {
    const store = container.resolve(Store);
    return {
      search(text) {
        store.setSearchText(text);
        return store.load(true);
      },
      records: () => store.rowsList.map(({ originData }) => originData),
      checkAll() {
        store.doSelectAll(true);
        return store.rowsList.map(({ key }) => key);
      },
      act: () => act(store),
    };
  };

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
    start?.(store);
    return {
      search(text) {
        store.setSearchKey(text);
        return store.load(1);
      },
      records: () => store.list,
      checkAll() {
        checkAll(store);
        return store.list.flatMap(idsOf);
      },
      act: () => act(store),
    };
  };

function checkLines<Line>({ choice }: { choice: LineChoice<Line> }) {
  choice.checkAll(true);
  return choice.lines.map(choice.rules.idOf);
}

async function approve(list: BillCenterSaleOrderListStore) {
  const kind = new BillCenterSaleOrderStore([]);
  kind.addList('byBill', list);
  await kind.auditBatch();
}

async function openOwedGoods(): Promise<OpenList> {
  await startLoadedTestSession(service, { mobile: SEPARATE_DELIVERY_LOGIN });
  const store = container.resolve(SaleDeliverNewBillStore);
  return {
    search(name) {
      store.setSelection({ type: 'customer', items: name ? [{ id: name, name }] : [] });
      return store.load();
    },
    records: () => store.bills.rows,
    checkAll() {
      store.updateCountBySale();
      return checkLines(store);
    },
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
      return store.choice.lines.flatMap(({ details }) => details.map(({ detId }) => detId));
    },
    act: () => store.save(),
  };
}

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
      (store) => store.send(),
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
      (store) => store.createPickingOrder(),
    ),
    requireGoodsPickingOps.list,
    requireGoodsPickingOps.create,
  ],
  'owed goods': [openOwedGoods, owedGoodsOps.bills, waitDeliverOps.addSaleLines],
  'lent samples': [openLentSamples, sampleLendingOps.openBills, sampleLendingOps.register],
  'goods to receive': [openGoodsToReceive, mergedReceiptOps.list, mergedReceiptOps.save],
};

test.each(Object.entries(lists))(
  '%s that were checked before another search or a reload are part of the action',
  async (_, [open, list, action]) => {
    const { search, records, checkAll, act } = await open();
    const find = async (text: string, found: object) => {
      service.change(list, { dataList: [found], data: { rows: [found] } });
      await search(text);
    };
    await search('');
    const [first, second] = records() as [object, object];
    await find('first', first);
    const checked = [...checkAll()];
    await find('second', second);
    checked.push(...checkAll());
    await find('second', second);
    await act();
    const sent = JSON.stringify(service.callsOf(action).map(({ params }) => params));
    const missing = checked.filter((id) => !new RegExp(`\\b${id}\\b`).test(sent));
    expect([checked.length > 1, missing]).toEqual([true, []]);
  },
);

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
    const sent =
      orders?.flatMap(({ items }) => items.map(({ orderDetId }) => orderDetId)) ??
      pickBillIdsList?.flatMap((ids) => ids.split(','));
    expect(sent?.sort()).toEqual(checked.sort());
    if (pickBillIdsList) expect(pickBillIdsList).toHaveLength(1);
  },
);
