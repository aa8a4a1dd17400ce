/*
 * Drives the store of the wait-deliver list through a local sales session, mostly once per mode,
 * since sales bills and orders use different requests and line fields. A shared helper creates two
 * bills, sets all they owe aside and loads the list. The tests then delete or deliver lines and
 * look at the reloaded list, at the request that was sent or at the result of saving. Several of
 * them replace `items` with altered lines to reach cases that the helper does not produce.
 */
import { container } from '@client/base/container/storeContainer';
import { DeliverType } from '@client/contract/DeliverType';
import { type WaitDeliverGroup, type WaitDeliverLine, waitDeliverOps } from '@client/contract/owedGoods';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { M, S } from '@/billing/goods/testGoods';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { salesSession } from '@/pages/sale-flow/testSalesSession';
import { SaleWaitDeliverListStore } from './SaleWaitDeliverListStore';

const session = salesSession();

/** The list with all goods of two bills set aside: 2 in S and 3 in M on each. */
async function openList(deliverType: DeliverType, isFromNewOwe = false) {
  const isSale = deliverType === DeliverType.Sale;
  // The company parameter has to fit the requested type: '1' for sales bills that are delivered
  // separately, '0' for orders.
  const { line, order, ann } = await session.start({ sales_deliver_separate_mode: isSale ? '1' : '0' });
  const api = container.resolve(SaleFlowApi);
  for (const [remark, addr] of [
    ['By bus', 'Pier 1'],
    ['Fragile', 'Pier 2'],
  ]) {
    const details = [line({ num: 2 }), line({ num: 3 }, M)];
    const jsonparam = { action: 'add' as const, dwid: ann.id, remark, addr, details };
    if (isSale) await api.saveSalesBillForm({ jsonparam });
    else await order({ addr, details });
  }
  // The ids of the owed lines are not known from saving the bills, so they are read back from the
  // list of owed goods.
  const { data } = await api.fetchNewSaleDeliverList({ jsonParam: { dwId: ann.id } });
  const owed = data!.rows.flatMap(({ ver, spuDetails }) =>
    spuDetails.flatMap(({ id: styleId, skus }) => skus.map((sku) => ({ ...sku, styleId, mainVer: ver }))),
  );
  // Setting aside the full `owingNum` leaves nothing out. Orders take the id of the owed line as
  // `detIds`, and sales take the same id as `detId`, which is added below.
  const skuDets = owed.map(({ id, owingNum, ...sku }) => ({ ...sku, detIds: id, disNum: owingNum }));
  if (isSale)
    await api.saveToWaitDeliver({ jsonParam: skuDets.map((sku) => ({ ...sku, detId: sku.detIds })) });
  else await api.saveOrderToWaitDeliver({ jsonParam: { skuDets } });
  const store = container.resolve(SaleWaitDeliverListStore);
  // The type has to be set before `load`, which picks its request by it.
  store.setUp({ deliverType, isFromNewOwe });
  store.filterStore.changeFilterParam('dwId', ann.id, ann.name);
  await store.load();
  return store;
}

test.each([DeliverType.Sale, DeliverType.SaleOrder])(
  'lines are taken off the list (type %d)',
  async (type) => {
    const store = await openList(type);
    // Both bills belong to one customer and one shop, so they form one group with 2 × (2 + 3) = 10
    // pieces.
    expect([store.groups.length, store.choice.checkedTotalNum]).toEqual([1, 10]);
    const [first] = store.choice.lines;
    // Typing 0 does not remove a line. It is handed back as too low, and the caller decides.
    expect(store.choice.type([first!], '0').tooLow).toEqual([first]);
    await store.deleteLines([first!]);
    await store.load();
    // Two bills with two sizes each make 4 lines, of which 3 are left.
    expect(store.choice.lines).toHaveLength(3);
    await store.deleteLines(store.choice.lines);
    await store.load();
    expect(store.items).toEqual([]);
  },
);

test.each([DeliverType.Sale, DeliverType.SaleOrder])(
  'of an owed line that goes out in two sizes, one can be taken off the list (type %d)',
  async (type) => {
    const store = await openList(type);
    const [{ detId, styleId, colorId }] = store.choice.lines as [WaitDeliverLine];
    // One owed line is set aside again, now as 1 piece in S and 1 in M. This replaces the quantity
    // that the helper had set aside for it.
    const pieces = [S, M].map((sizeId) => ({ styleId, colorId, sizeId, disNum: 1 }));
    if (type === DeliverType.Sale)
      await store.api.saveToWaitDeliver({ jsonParam: pieces.map((one) => ({ ...one, detId })) });
    else {
      const skuDets = pieces.map((one) => ({ ...one, detIds: detId, mainVer: '1' }));
      await store.api.saveOrderToWaitDeliver({ jsonParam: { skuDets } });
    }
    const linesOf = async () => {
      await store.load();
      return store.choice.lines.filter((line) => line.detId === detId);
    };
    const [first] = await linesOf();
    expect(first).toMatchObject({ sizeId: S, disNum: '1' });
    // Two lines now share a `detId`. Adding up both would count what was sold and owed on that
    // line twice and give more than 10.
    expect(store.sumsOf(store.items[0]!)).toEqual({ sold: 10, owed: 10 });
    await store.deleteLines([first!]);
    const rest = await linesOf();
    // The M piece has to survive the removal of the S piece, although both hang on the same owed
    // line.
    expect(rest).toMatchObject([{ sizeId: M, disNum: '1' }]);
    await store.deleteLines(rest);
    expect(await linesOf()).toEqual([]);
  },
);

test('the request to take orders off the list names the customer and the shop of their group', async () => {
  const store = await openList(DeliverType.SaleOrder);
  const [{ dwId, shopId, spuDets }] = store.items as [WaitDeliverGroup];
  // Without these two fields on the lines, the request can take them from the group alone.
  const lines = spuDets!.map(({ dwId: _, shopId: __, ...line }) => line as WaitDeliverLine);
  // The group has to hold the very objects that are deleted below, because the store finds the
  // group by identity.
  store.items = [{ ...store.items[0]!, spuDets: lines }];
  await store.deleteLines(lines);
  const [call] = session.service.callsOf(waitDeliverOps.removeOrderLines);
  expect(call!.params['jsonParam']).toMatchObject({ pk: dwId, invid: shopId });
});

test.each([
  [true, undefined, [0, 1], ['By bus,Fragile']],
  [true, undefined, [1], ['Fragile']],
  [false, undefined, [0, 1], ['By bus', 'Fragile']],
  [true, 'Call first', [1], ['Call first']],
  [false, 'Call first', [0, 1], ['Call first', 'Call first']],
])(
  'a customer gets one delivery from the new page (%s), else one per bill, with the note %s or those of the bills %j',
  async (isFromNewOwe, typed, bills, remarks) => {
    const store = await openList(DeliverType.Sale, isFromNewOwe);
    if (typed) store.updataRem(store.items[0]!, typed);
    // The ids are in the order of the lines, so the numbers 0 and 1 in the table stand for the
    // first and the second bill.
    const billIds = [...new Set(store.choice.lines.map(({ billId }) => billId))];
    const isLeftOut = ({ billId }: WaitDeliverLine) => !bills.includes(billIds.indexOf(billId));
    store.choice.check(store.choice.lines.filter(isLeftOut), false);
    // With nothing typed, the note follows the checked lines: leaving out bill 0 changes it from
    // "By bus,Fragile" to "Fragile".
    expect(store.remarkOf(store.items[0]!)).toBe(
      typed ?? bills.map((at) => ['By bus', 'Fragile'][at]).join(),
    );
    const config = await store.save();
    const sent = session.service.callsOf(saleDeliveryOps.deliverSales)[0]!.params['jsonParam'];
    // The notes are sorted because the order of the deliveries is not what is tested.
    expect((sent as { deliverRemark: string }[]).map(({ deliverRemark }) => deliverRemark).sort()).toEqual(
      remarks,
    );
    // Several deliveries may go to several addresses.
    const [at] = remarks.length > 1 ? [] : bills;
    // One delivery for both bills takes the address of the first, Pier 1. With two deliveries,
    // `at` is undefined and no address is expected.
    expect(config?.addr).toBe(at === undefined ? undefined : ['Pier 1', 'Pier 2'][at]);
    expect(config?.bottomItems?.at(-1)).toMatchObject({
      screen: isFromNewOwe ? 'SaleDeliverNewOwe' : 'SaleDeliver',
    });
  },
);

test('orders are delivered with the chosen lines, and each SKU of a line is chosen by itself', async () => {
  const store = await openList(DeliverType.SaleOrder);
  const [group] = store.items as [WaitDeliverGroup];
  // A line of an order may name its SKU by `matId` alone.
  const spuDets = group.spuDets!.map(({ colorId: _, sizeId: __, ...line }) => line as WaitDeliverLine);
  const [first] = spuDets as [WaitDeliverLine];
  const other = spuDets.find(({ matId }) => matId !== first.matId)!;
  // Both lines now have the same `detId` and no colour or size, so `matId` is all that tells them
  // apart.
  store.items = [{ ...group, spuDets: [first, { ...other, detId: first.detId }] }];
  // If the two lines shared an id, this would uncheck the first one as well.
  store.choice.check(store.choice.lines.slice(1), false);
  // The request is what matters here. The failing answer also shows that `save` passes an error on
  // to its caller.
  session.service.fail(waitDeliverOps.sellOrders, { code: -1, msg: 'busy' });
  await expect(store.save()).rejects.toThrow('busy');
  // `toMatchObject` compares the length of arrays, so a second line in `detailList` would fail the
  // test.
  expect(session.service.callsOf(waitDeliverOps.sellOrders)[0]!.params['jsonParam']).toMatchObject({
    mainList: [{ checked: true, isExpand: true, detailList: [{ matId: first.matId }] }],
  });
});

test('a sales line without a quantity is not sent, and neither is a delivery without lines', async () => {
  const store = await openList(DeliverType.Sale);
  const [first, ...others] = store.choice.lines as [WaitDeliverLine, ...WaitDeliverLine[]];
  // The three lines with 0 include both lines of the second bill, which therefore must not appear
  // as a delivery of its own.
  const none = others.map((line) => ({ ...line, disNum: '0' }));
  store.items = [{ ...store.items[0]!, detailList: [first, ...none] }];
  await store.save();
  expect(session.service.callsOf(saleDeliveryOps.deliverSales)[0]!.params['jsonParam']).toMatchObject([
    { details: [{ detId: first.detId }] },
  ]);
});

test('goods that are delivered from an order go to the address of the order', async () => {
  const store = await openList(DeliverType.SaleOrder);
  const [first] = store.choice.lines;
  store.choice.check(store.choice.lines, false);
  // One checked line is enough to find the address, which comes from the order of that line.
  store.choice.check([first!], true);
  expect(await store.save()).toMatchObject({ addr: 'Pier 1', customerName: 'Ann' });
});
