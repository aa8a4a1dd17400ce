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
import { TestService } from '../../local-server/testing';

/** The owner of a company with separate deliveries. */
const LOGIN = '13800000018';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service, { mobile: LOGIN });
});
afterAll(() => service.stop());

interface ListPage {
  load(refresh: boolean): Promise<unknown>;
  lines(): readonly unknown[];
  /** Asks for something else, as the user does before a reload. */
  search(): void;
}

const delivery = (change: (store: SaleDeliverNewBillStore) => void) => (): ListPage => {
  const store = container.resolve(SaleDeliverNewBillStore);
  return {
    load: (refresh) => store.load(refresh),
    lines: () => store.choice.lines,
    search: () => change(store),
  };
};

test.each([
  [
    'goods to receive',
    mergedReceiptOps.list,
    () => {
      const store = container.resolve(MultiStockInStore);
      return {
        load: (refresh) => store.load(refresh),
        lines: () => store.choice.lines,
        search: () => store.setSearchText('x'),
      };
    },
  ],
  [
    'goods to deliver, searched by style',
    owedGoodsOps.bills,
    delivery((store) => store.setSelection({ type: 'goods', items: [{ id: '999999', name: 'x' }] })),
  ],
  [
    'goods to deliver, after a scanned bill',
    owedGoodsOps.bills,
    delivery((store) => store.setBillId({ billId: '999999' })),
  ],
  [
    'owed quantities',
    owedGoodsOps.bills,
    () => {
      const store = container.resolve(OweEditorStore);
      return {
        load: (refresh) => store.load(refresh),
        lines: () => store.choice.lines,
        search: () => store.setSearchText('x'),
      };
    },
  ],
  [
    'samples to return',
    sampleLendingOps.openBills,
    () => {
      const store = container.resolve(SampleClothingReturnBillStore);
      return {
        load: (refresh) => store.load(refresh),
        lines: () => store.choice.lines,
        search: () => store.setSearchText('x'),
      };
    },
  ],
] satisfies [string, unknown, () => ListPage][])(
  'the list of %s keeps its lines after a failed search, and continues the one before',
  async (_, operation, open) => {
    service.reset();
    const { load, lines, search } = open();
    await load(true);
    const loaded = lines();
    expect(loaded).not.toHaveLength(0);
    search();
    service.fail(operation, { code: -1, msg: 'Busy' });
    await expect(load(true)).rejects.toThrow('Busy');
    expect(lines()).toEqual(loaded);

    await load(false);
    const [first, failed, next] = service.callsOf(operation).map(({ params }) => {
      const { cliReqId: _id, pageNo: _page, curpageno: _number, ...query } = params;
      return query;
    });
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
  service.fail(stockOps.flow, { code: -1, msg: 'Busy' }, 2);
  await expect(store.loadInvFlow(true)).rejects.toThrow('Busy');
  expect(store.invFlow.rows).toEqual(rows);
  store.filterStore.changeFilterParam('invid', '2', 'Other shop');
  await expect(store.loadInvFlow(true)).rejects.toThrow('Busy');
  expect(store.invFlow.rows).toEqual([]);
});
