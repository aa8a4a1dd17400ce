/*
 * Checks that a list whose reload fails still shows the lines it had, and that loading more then
 * continues the query behind those lines. Each row of the table pairs a service operation with an
 * opener made by `list`; the shared test loads, changes the search, lets the reload fail and loads
 * on, then compares the queries that the service recorded. The stock flow has its own test,
 * because its rows are kept for the same shop but dropped for another. All cases share one service
 * and one session, started before the first of them.
 */
import { container } from '@client/base/container/storeContainer';
import { mergedReceiptOps } from '@client/contract/mergedReceipts';
import { owedGoodsOps } from '@client/contract/owedGoods';
import { sampleLendingOps } from '@client/contract/sampleLendings';
import { stockOps } from '@client/contract/stock';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { MultiStockInStore } from '@/pages/purchase-flow/merged-stock-in/MultiStockInStore';
import { OweEditorStore } from '@/pages/sale-flow/owe-editor/OweEditorStore';
import { SaleDeliverNewBillStore } from '@/pages/sale-flow/sale-deliver/SaleDeliverNewBillStore';
import { SampleClothingReturnBillStore } from '@/pages/sample-lending/register/SampleClothingReturnBillStore';
import { CurrentInventoryListStore } from '@/pages/statistics/stock/CurrentInventoryListStore';
import { SEPARATE_DELIVERY_LOGIN } from '../../local-server/seed/accounts';
import { TestService } from '../../local-server/testing';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service, { mobile: SEPARATE_DELIVERY_LOGIN });
});
afterAll(() => service.stop());

/**
 * What the shared test needs of a store: `load(true)` starts the list again, `load(false)`
 * continues it.
 */
interface LineList {
  load(refresh: boolean): Promise<unknown>;
  choice: { lines: readonly unknown[] };
}

/** Opens a list. `search` asks for something else, as the user does before a reload. */
const list =
  <Store extends LineList>(create: () => Store, search: (store: Store) => void) =>
  () => {
    const store = create();
    // The cast gives the rows of the table one common type, while `search` still reaches the
    // setters of the concrete store.
    return { store: store as LineList, search: () => search(store) };
  };

const delivery = () => container.resolve(SaleDeliverNewBillStore);
/**
 * This only has to make the query differ from the first one. The reload that uses it is made to
 * fail, so no result for it is needed.
 */
const nothing = [{ id: '999999', name: 'x' }];

test.each([
  [
    'goods to receive',
    mergedReceiptOps.list,
    list(
      () => container.resolve(MultiStockInStore),
      (store) => store.setSearchText('x'),
    ),
  ],
  [
    'goods to deliver, searched by style',
    owedGoodsOps.bills,
    list(delivery, (store) => store.setSelection({ type: 'goods', items: nothing })),
  ],
  [
    'goods to deliver, after a scanned bill',
    owedGoodsOps.bills,
    list(delivery, (store) => store.setBillId({ billId: '999999' })),
  ],
  [
    'owed quantities',
    owedGoodsOps.bills,
    list(
      () => container.resolve(OweEditorStore),
      (store) => store.setSearchText('x'),
    ),
  ],
  [
    'samples to return',
    sampleLendingOps.openBills,
    list(
      () => container.resolve(SampleClothingReturnBillStore),
      (store) => store.setSearchText('x'),
    ),
  ],
])(
  'the list of %s keeps its lines after a failed search, and continues the one before',
  async (_, operation, open) => {
    service.reset();
    const { store, search } = open();
    await store.load(true);
    const loaded = store.choice.lines;
    // With an empty list, the comparison after the failure would pass without showing anything.
    expect(loaded).not.toHaveLength(0);
    search();
    service.fail(operation, { code: -1, msg: 'Busy' });
    await expect(store.load(true)).rejects.toThrow('Busy');
    expect(store.choice.lines).toEqual(loaded);

    await store.load(false);
    // The order is the first load, the failed reload, then the continuation, so a failed call has
    // to be recorded like the others.
    const [first, failed, next] = service.callsOf(operation).map(({ params }) => {
      // These three fields may differ between two calls of one query, so only the remaining
      // parameters are compared.
      const { cliReqId: _id, pageNo: _page, curpageno: _number, ...query } = params;
      return query;
    });
    // Shows that the search really changed the request; otherwise the next check could pass with
    // the new search still in force.
    expect(failed).not.toEqual(first);
    expect(next).toEqual(first);
  },
);

test("a style's stock flow keeps its bills after a failed reload, but not for another shop", async () => {
  const store = container.resolve(CurrentInventoryListStore);
  store.routeParam = { propdresStyleid: '10002', invid: '1' };
  await store.loadInvFlow(true);
  const { rows } = store.invFlow;
  expect(rows).not.toHaveLength(0);
  // Both reloads below have to fail: the one for the same shop and the one after the filter
  // changes `invid` from 1 to 2.
  service.fail(stockOps.flow, { code: -1, msg: 'Busy' }, 2);
  await expect(store.loadInvFlow(true)).rejects.toThrow('Busy');
  expect(store.invFlow.rows).toEqual(rows);
  store.filterStore.changeFilterParam('invid', '2', 'Other shop');
  await expect(store.loadInvFlow(true)).rejects.toThrow('Busy');
  // The old rows belong to the first shop, so keeping them here would show them under the wrong
  // one.
  expect(store.invFlow.rows).toEqual([]);
});
