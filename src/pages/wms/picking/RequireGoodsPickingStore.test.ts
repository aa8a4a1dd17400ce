import { clearGlobalData, container } from '@client/base/container/storeContainer';
import type { AnswerOf } from '@client/contract/operation';
import { requireGoodsPickingOps } from '@client/contract/ordersToPick';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { bookOf, emptyBookOf } from '../../../../local-server/book/bookOf';
import { requisitionKind } from '../../../../local-server/book/kinds/requisition';
import { pricedLine } from '../../../../local-server/book/lines';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { TestService } from '../../../../local-server/testing';
import { RequireGoodsPickingStore } from './RequireGoodsPickingStore';

let service: TestService;
beforeEach(async () => {
  service = await TestService.start();
});
afterEach(async () => {
  clearGlobalData();
  await service.stop();
});

type Rows = NonNullable<AnswerOf<typeof requireGoodsPickingOps.list>['data']>['rows'];

/** Two requisitions of one shop. Their lines have none of the fields that only the local service sends. */
async function openList(change = (rows: Rows) => rows) {
  const set = await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
  emptyBookOf(set);
  for (const colorId of ['1', '2']) {
    const lines = [
      pricedLine({ styleId: '10001', colorId, sizeId: '1' }, { num: '6', price: '50', cost: '50' }),
    ];
    const order = { shopId: '3', lines, extra: { targetinvid: '1' } };
    bookOf(set).post(requisitionKind, order, { operatorId: '101' });
  }
  service.change(
    requireGoodsPickingOps.list,
    ({ data }: AnswerOf<typeof requireGoodsPickingOps.list>) => {
      const rows = data!.rows.map((order) => ({
        ...order,
        items: order.items.map(({ orderId, colorId, sizeId, freeNum, ...line }) => line),
      }));
      return { data: { rows: change(rows) } };
    },
    99,
  );
  return container.resolve(RequireGoodsPickingStore);
}

test('lines of two requisitions are chosen one by one, although their ids are equal', async () => {
  const store = await openList((rows) =>
    rows.map((order) => ({ ...order, items: order.items.map((line) => ({ ...line, orderDetId: '1' })) })),
  );
  await store.load(1);
  const [first, second] = store.list;
  store.choice.type(second!.items, '2');
  expect([store.choice.isChecked(first!.items[0]!), store.totalNum]).toEqual([false, 2]);
  expect(store.chosenOrders.map(({ id }) => id)).toEqual([second!.id]);
});

test.each([
  ['before', undefined],
  ['after', 1],
])(
  'requisitions that were chosen %s they were listed as one stay chosen, and are picked',
  async (_, combine) => {
    const store = await openList();
    store.setFilterValue({ combine });
    await store.load(1);
    store.choice.type(store.choice.lines, '2');
    for (const combined of [1, undefined, 1]) {
      store.setFilterValue({ combine: combined });
      await store.load(1);
      expect([store.list.length, store.unlisted, store.totalNum]).toEqual([combined ? 1 : 2, [], 4]);
    }
    store.setSearchKey('another');
    await store.load(1);
    await store.reloadOrders();
    expect(store.totalNum).toBe(4);
    expect(await store.createPickingOrder(store.chosenOrders)).toHaveProperty('pickBillIds');
    const [call] = service.callsOf(requireGoodsPickingOps.create);
    const { rows } = call!.params['jsonParam'] as { rows: Rows };
    expect(rows.flatMap(({ items }) => items).map(({ orderId, planNum }) => [orderId, planNum])).toEqual([
      [undefined, 2],
      [undefined, 2],
    ]);
  },
);
