/*
 * Runs the stores and merge functions of this folder against the kit's test session, whose service
 * records calls and can be told to fail. The tests cover sending by customer, the rules of
 * `canMerge`, merging before picking, and the bills of a single order. Several of them load a list
 * again after an action, to see what the service has really changed. They take their orders and
 * groups from the seeded data, so they depend on what it contains.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { pickingBillOps, pickingDeliveryOps } from '@client/contract/pickingBills';
import { PickingBillFlag, PickingBillType } from '@client/contract/warehouse';
import { withKitSession } from '@client/vek-component/testing/kitTestSession';
import type { Bill } from '../../../local-server/book/Bill';
import { bookOf } from '../../../local-server/book/bookOf';
import { pickingBillKind } from '../../../local-server/book/kinds/pickingBill';
import { pricedLine } from '../../../local-server/book/lines';
import { skuStock } from '../../../local-server/book/stock';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { CombinePickingByCustomerStore } from './CombinePickingByCustomerStore';
import { CombineSendByCustomerStore, customersOf } from './CombineSendByCustomerStore';
import { CombineSendByOrderStore } from './CombineSendByOrderStore';
import { canMerge } from './canMerge';
import type { CombineBill, CombineRow } from './combineGroups';
import { mergeBeforePick } from './mergeBeforePick';
import { OrderBillsStore } from './OrderBillsStore';

const SHOP = '1';
const session = withKitSession();

/**
 * `invId` is set before loading, as the request is limited to that shop.
 */
async function openSendList() {
  const store = container.resolve(CombineSendByCustomerStore);
  store.invId = SHOP;
  await store.load(1);
  return store;
}

/** The group with several bills, and one of another customer. */
function twoCustomers({ list }: CombineSendByCustomerStore): number[] {
  // Gives indexes, since `toggleGroup` takes an index. The second is the first group whose
  // customer differs from that of the first.
  const several = list.findIndex(({ billCount }) => billCount > 1);
  return [several, list.findIndex(({ bizOwnerId }) => bizOwnerId !== list[several]?.bizOwnerId)];
}

test('checked bills of two customers are sent with one delivery for each', async () => {
  const store = await openSendList();
  for (const index of twoCustomers(store)) store.toggleGroup(index);
  // The rows are kept before sending, because the list changes afterwards.
  const chosen = twoCustomers(store).map((index) => store.list[index]!);
  const sent = await store.send(store.checkedGroups);
  // The ids of the deliveries come as one string joined by ",", so two customers give two parts.
  expect(sent?.billId.split(',')).toHaveLength(2);
  // Both sides are sorted, as the order of the customers does not matter.
  expect(sent?.dwids?.split(',').sort()).toEqual(chosen.map(({ bizOwnerId }) => bizOwnerId).sort());
  // With several customers the result has `dwids` in place of a single `dwid`.
  expect(sent?.dwid).toBeUndefined();
  await store.reload();
  const waiting = store.list.flatMap(({ combineDetails }) =>
    combineDetails.map(({ pickingBillId }) => pickingBillId),
  );
  for (const { combineDetails } of chosen) expect(waiting).not.toContain(combineDetails[0]!.pickingBillId);
});

test('bills that are not sent with the others stay checked', async () => {
  const store = await openSendList();
  for (const index of twoCustomers(store)) store.toggleGroup(index);
  const [sent, left] = store.checkedGroups;
  // Sends one of the two checked groups, so the other has to survive the update of the list after
  // the merge.
  await store.send([sent!]);
  expect(store.checkedGroups.map(({ bizOwnerId }) => bizOwnerId)).toEqual([left!.bizOwnerId]);
});

test('nothing is sent without a checked bill, and a failed delivery has no result', async () => {
  const store = await openSendList();
  expect(await store.send(store.checkedGroups)).toBeUndefined();
  // An empty choice returns before the merge request.
  expect(session.service.callsOf(pickingBillOps.merge)).toEqual([]);
  // The merge still succeeds and just the delivery fails, which tests the second step of `send` by
  // itself.
  session.service.fail(pickingDeliveryOps.confirmBatch, { code: -1, msg: 'No stock' });
  store.toggleGroup(0);
  expect(await store.send(store.checkedGroups)).toBeUndefined();
});

/**
 * The cast allows a row with no more than the fields these tests need.
 */
const groupOf = (bizOwnerId: string, shopId: string) =>
  ({ bizOwnerId, bizOwnerName: `Customer ${bizOwnerId}`, shopId }) as CombineRow;

test('two groups of one customer count as one customer', () => {
  expect(customersOf([groupOf('7', '1'), groupOf('7', '2')])).toMatchObject({
    dwid: '7',
    customerName: 'Customer 7',
    customers: [{ dwid: '7' }, { dwid: '7' }],
  });
});

/**
 * A bill that breaks no rule; the cases below change one field of a copy.
 */
const bill = {
  pickingBillId: '1',
  flag: PickingBillFlag.Prepared,
  bizOwnerId: 7,
  shopId: 1,
  assignStaffId: 5,
};

// Each case breaks a single rule, so the order of the checks in `canMerge` does not influence the
// reason.
test.each([
  ['select_at_least_2', [bill]],
  ['status_not_prepared', [bill, { ...bill, flag: PickingBillFlag.Picked }]],
  ['diff_customer', [bill, { ...bill, bizOwnerId: 8 }]],
  ['diff_shop', [bill, { ...bill, shopId: 2 }]],
  ['diff_staff', [bill, { ...bill, assignStaffId: 6 }]],
])('refuses a merge with the reason %s', (reason, bills) => {
  expect(canMerge(bills)).toEqual({ ok: false, msgKey: `pre_pick_merge_${reason}` });
});

test('equal bills are merged, and one is enough if it is sent at once', () => {
  // The customer is 7 in one bill and "7" in the other, which must not count as a difference.
  expect(canMerge([bill, { ...bill, bizOwnerId: '7' }])).toEqual({ ok: true });
  expect(canMerge([bill], { allowSingle: true })).toEqual({ ok: true });
});

test('goods to pick of different pickers are refused before a request is sent', async () => {
  const store = container.resolve(CombinePickingByCustomerStore);
  store.invId = SHOP;
  await store.load(1);
  // Looks for a group whose own bills have different pickers, as checking that one group is enough
  // to be refused.
  const index = store.list.findIndex(
    ({ combineDetails }) => new Set(combineDetails.map(({ assignStaffId }) => assignStaffId)).size > 1,
  );
  store.toggleGroup(index);
  expect(await store.merge(store.checkedGroups, false)).toEqual({ ok: false });
  expect(session.service.callsOf(pickingBillOps.merge)).toEqual([]);
});

// The last value is the number of merge requests expected. Two bills without a flag count as
// prepared, and the name stands in for the missing picker id: Ann and Ann give one request, Ann
// and Bob none.
test.each<[string, Partial<CombineBill>, number]>([
  ['is merged with one of the same picker', { assignStaffName: 'Ann' }, 1],
  ['is not merged with one of another picker', { assignStaffName: 'Bob' }, 0],
  ['is not merged with a picked one', { assignStaffName: 'Ann', flag: PickingBillFlag.Picked }, 0],
])('a bill that names its picker, but neither his id nor its state, %s', async (_, other, requests) => {
  // Replaced by a function that does nothing, so that a refusal shows no real alert.
  jest.spyOn(alertHelper, 'alert').mockImplementation();
  const combineDetails = [{ assignStaffName: 'Ann' }, other] as CombineBill[];
  const store = container.resolve(CombinePickingByCustomerStore);
  await store.merge([{ ...groupOf('7', '1'), combineDetails }], false);
  expect(session.service.callsOf(pickingBillOps.merge)).toHaveLength(requests);
});

test('the picking bills of one order are offered, and merged into one', async () => {
  const orders = container.resolve(CombineSendByOrderStore);
  Object.assign(orders, { invId: SHOP, isBeforePicking: true });
  await orders.load(1);
  const order = orders.list[0]!;
  const store = container.resolve(OrderBillsStore);
  // The flag must fit the list: these orders are listed before picking, while the store looks for
  // picked bills by default.
  Object.assign(store, { billId: order.id, flag: PickingBillFlag.Prepared });
  await store.load();
  expect(store.checkedBills).toHaveLength(order.billCount);
  // The goods rows name the bill they belong to, so as many different `mainId` values as bills
  // shows that the goods of all of them were loaded.
  expect(new Set(store.goodsList.map(({ mainId }) => mainId)).size).toBe(order.billCount);
  const candidates = store.checkedBills.map(({ id, flag, assignStaffId }) => ({
    pickingBillId: id,
    flag,
    assignStaffId,
    bizOwnerId: order.dwId,
    shopId: order.shopId,
  }));
  expect(await mergeBeforePick(candidates, { allowDirectDeliver: false })).toEqual({ ok: true });
  await store.load();
  // Loading again finds the merged bill in place of the former ones.
  expect(store.pickingOrderList).toHaveLength(1);
});

// With a stock of S, sending 1 leaves S - 1. The next two bills need S - 1 + 2 = S + 1, which is 2
// more than is left. Cancelling the question keeps S - 1, and confirming it gives -2.
test('more than is in stock is merged and sent only after a question', async () => {
  const { service } = session;
  const set = service.state.accountSet(service.login(ENGLISH_LOGIN).extProps.bizUnitId);
  const book = bookOf(set);
  const sku = { styleId: '10001', colorId: '1', sizeId: '1' };
  const stock = Number(skuStock(book, SHOP, sku));
  // Posts a picking bill straight to the book. This does not lower the stock yet, as the check
  // after the cancelled question shows.
  const pick = (num: number) => {
    const lines = [pricedLine(sku, { num: String(num), price: '20', cost: '10' })];
    const extra = { billType: PickingBillType.Other };
    return book.post(pickingBillKind, { shopId: SHOP, lines, extra }, { operatorId: '101' });
  };
  const send = (...bills: Bill[]) => {
    // The shared `bill` supplies equal customer, shop and picker, so that nothing but the stock
    // can stand in the way.
    const candidates = bills.map(({ id }) => ({ ...bill, pickingBillId: id }));
    return mergeBeforePick(candidates, { allowDirectDeliver: true, allowSingle: true });
  };
  // A bare spy still calls the real function; the answers are set for one call at a time below.
  const ask = jest.spyOn(alertHelper, 'alertConfirm');
  expect(await send(pick(1))).toMatchObject({ ok: true });
  expect(ask).not.toHaveBeenCalled();

  const bills = [pick(stock - 1), pick(2)];
  // The third argument is the cancel callback and the second, used further down, the confirm
  // callback.
  ask.mockImplementationOnce((_message, _confirm, cancel) => cancel?.());
  expect(await send(...bills)).toEqual({ ok: false });
  expect(skuStock(book, SHOP, sku)).toBe(String(stock - 1));
  ask.mockImplementationOnce((_message, confirm) => confirm?.());
  // The same bills can be sent again, so the cancelled attempt has not used them up.
  expect(await send(...bills)).toMatchObject({ ok: true });
  expect(skuStock(book, SHOP, sku)).toBe('-2');
});

test('the checked picking bills of an order are sent, and are no longer offered', async () => {
  const orders = container.resolve(CombineSendByOrderStore);
  orders.invId = SHOP;
  await orders.load(1);
  const store = container.resolve(OrderBillsStore);
  store.billId = orders.list[0]!.id;
  await store.load();
  const [bill] = store.checkedBills;
  // The expected id is that of the bill itself: `sendChecked` skips the merge when fewer than two
  // bills are checked.
  expect(await store.sendChecked()).toMatchObject({ pickingBillId: bill!.id, addr: bill!.address });
  await store.load();
  expect(store.pickingOrderList).toEqual([]);
});
