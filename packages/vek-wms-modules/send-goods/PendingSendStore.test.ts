/*
 * Runs the stores for picked and for sent goods against the service of the test session, so that a
 * bill goes through real requests and list reloads. A bill is taken from a loaded list, delivered,
 * looked up again and voided, while a listener counts the announcements. Other tests change or
 * drop an answer, or read the recorded calls, to see what the stores send and what they make of a
 * failure.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { pickingBillOps, pickingDeliveryOps } from '@client/contract/pickingBills';
import { PickingBillFlag, PickingBillType } from '@client/contract/warehouse';
import { withKitSession } from '@client/vek-component/testing/kitTestSession';
import { HasSendStore } from './HasSendStore';
import { PendingSendStore, SendListTab, shouldPreselectShop } from './PendingSendStore';

const SHOP = '1';
const session = withKitSession();

/**
 * The shop has to be set by start before the load, because the query takes targetInvId from the
 * params.
 */
async function openList() {
  const store = container.resolve(PendingSendStore);
  store.start({ invId: SHOP });
  await store.load(1);
  return store;
}

/**
 * Looks at the loading flag every 5 ms until it is off. Needed after setters such as
 * setSelecteKey, which start a reload without handing back its promise.
 */
const idle = (store: PendingSendStore | HasSendStore) =>
  new Promise<void>((resolve) => {
    const look = () => (store.pagination.loading ? setTimeout(look, 5) : resolve());
    look();
  });

test('a sent bill is announced, listed as sent, and waits again after it was voided', async () => {
  const onChange = jest.fn();
  const subscription = DeviceEventEmitter.addListener(EventTypes.SaleDeliverBillDidChangedEvent, onChange);
  const store = await openList();
  const bill = store.list.find(({ billType }) => billType === PickingBillType.Order)!;
  // The bill is checked first, so that the empty checkedRows further down proves that a delivery
  // unchecks it.
  store.checked.toggle(bill);
  const billId = await store.pickingBillConfirmDeliver(bill);
  expect(billId).not.toBe('');
  expect(store.checkedRows).toEqual([]);
  expect(onChange).toHaveBeenCalledTimes(1);
  await store.reload();
  expect(store.list.some(({ id }) => id === bill.id)).toBe(false);

  const sentList = container.resolve(HasSendStore);
  sentList.start({ invId: SHOP }, bill.billNo);
  await sentList.load(1);
  expect(sentList.list.map((sent) => [sent.billId, sent.pickingBillId])).toEqual([[billId, bill.id]]);
  expect(await sentList.cancelBill(sentList.list[0]!)).toBe(true);
  expect(onChange).toHaveBeenCalledTimes(2);
  await store.reload();
  expect(store.list.find(({ id }) => id === bill.id)?.flag).toBe(PickingBillFlag.Picked);
  subscription.remove();
});

test('a bill leaves the list also if the response of its delivery was lost', async () => {
  const onChange = jest.fn();
  const subscription = DeviceEventEmitter.addListener(EventTypes.SaleDeliverBillDidChangedEvent, onChange);
  const store = await openList();
  const bill = store.list[0]!;
  // The delivery still takes place in the service, but the store sees a failed call. It therefore
  // has no id to return, yet must announce the change so that lists drop the bill.
  session.service.loseAnswer(pickingDeliveryOps.confirm, 20);
  expect(await store.pickingBillConfirmDeliver(bill)).toBe('');
  expect(onChange).toHaveBeenCalledTimes(1);
  await store.reload();
  expect(store.list.some(({ id }) => id === bill.id)).toBe(false);
  subscription.remove();
});

test('a bill with logistics is voided only after a question', async () => {
  // Answers the question at once by calling the third argument, the cancel callback, so cancelBill
  // resolves to false without a request.
  const ask = jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((_, __, onCancel) => onCancel?.());
  const store = container.resolve(HasSendStore);
  const bill = { billId: '1', billType: PickingBillType.Order, hasLogisFlag: 1 };
  expect(await store.cancelBill(bill)).toBe(false);
  expect(ask).toHaveBeenCalledTimes(1);
  expect(session.service.callsOf(pickingDeliveryOps.cancel)).toEqual([]);
  ask.mockRestore();
});

test('sends the recipients, the tab and the given bill numbers with the request', async () => {
  const store = container.resolve(PendingSendStore);
  store.start({ invId: SHOP }, 'JH1,JH2');
  const value = [2001, 2002].map((id) => ({ id: String(id), name: '' }));
  store.setFilterValue({ target: { type: 'customer', value } });
  // Switching the tab starts the request whose parameters are checked below. It must come after
  // the filter is set, so that this last request carries both.
  store.setSelecteKey(SendListTab.all);
  await idle(store);
  const { jsonParam } = session.service.callsOf(pickingBillOps.list).at(-1)!.params;
  // The recipients arrive as customerIds because their type is 'customer', joined from the ids
  // 2001 and 2002. The order is that of the first sort option, descending.
  expect(jsonParam).toEqual({
    targetInvId: SHOP,
    flagList: [PickingBillFlag.Picked, PickingBillFlag.Delivered],
    keyWord: '',
    orderBy: 'billNo',
    orderByDesc: true,
    customerIds: '2001,2002',
    pickingBillNos: 'JH1,JH2',
  });
});

test.each(['rows', 'dataList'])('the shops that a user may deliver for are read from "%s"', async (field) => {
  const shops = [{ id: '7', name: 'Dock' }];
  session.service.change(pickingDeliveryOps.shops, { data: { [field]: shops } });
  const store = container.resolve(HasSendStore);
  await store.loadAccessShops();
  expect(store.accessShops).toEqual(shops);
});

// Tries with no checked bill and then with one. Both are below two, so no merge request may be
// recorded.
test('merging needs two checked bills', async () => {
  const store = await openList();
  await store.mergePickingBillBatch();
  store.checked.toggle(store.list[0]!);
  await store.mergePickingBillBatch();
  expect(session.service.callsOf(pickingBillOps.merge)).toEqual([]);
});

test.each([
  ['its own shop', true, 7, undefined, true],
  ['a shop that is chosen already', true, 7, '7', false],
  ['a shop without access', true, 8, undefined, false],
  ['any shop while users deliver for all', false, 7, undefined, false],
] as const)('whether to preselect %s', (_, isIsolated, shopId, current, expected) => {
  // The access list holds just '7'. The shop id 7 is a number in the first case and still matches,
  // so ids are compared regardless of their type.
  expect(shouldPreselectShop(isIsolated, shopId, [{ id: '7' }], current)).toBe(expected);
});
