/*
 * Drives `PickingGoodsStore` against the service of a test session and checks what it requests and
 * which lines stay chosen. A typical test opens a warehouse, changes the filter, the tab or the
 * choice, waits until the list is idle and then reads the last request or the choice. Answers of
 * the service are changed, failed or lost to reach the harder cases. The functions for locations
 * and approvals are tested directly, without a store.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { netRequest } from '@client/base/request/netRequest';
import { waitingOrderOps } from '@client/contract/ordersToPick';
import { pickingBillOps } from '@client/contract/pickingBills';
import { PickingOrderType } from '@client/contract/warehouse';
import { withKitSession } from '@client/vek-component/testing/kitTestSession';
import { waitFor } from '@testing-library/react-native';
import { WmsApi } from '../WmsApi';
import { collectCheckedOrderDetIds, resolveBottomMode } from './detailAudit';
import { PickingGoodsStore } from './PickingGoodsStore';
import {
  buildSpecifiedLocatIds,
  getOrderIndex,
  parseSpecifyLocatOn,
  parseSpecifyLocatPageOn,
  pruneDisabledSelected,
  toggleLocat,
  toSpecifyLocatItems,
} from './specifyLocats';

/** Works in a shop of a company whose warehouse approves order lines. */
const SEPARATE_LOGIN = '13800000018';
const session = withKitSession();

/**
 * Waits for the first page, so that a test starts with a loaded list of warehouse '3'.
 */
async function openStore() {
  const store = container.resolve(PickingGoodsStore);
  store.open({ invInfo: { id: '3' } });
  await store.load(1);
  return store;
}

/**
 * The filter of the newest list request, or undefined before the first one. After a change, wait
 * for `isIdle` before reading it.
 */
const lastFilter = () => session.service.callsOf(waitingOrderOps.list).at(-1)?.params['jsonParam'];
/**
 * The tests do not await the setters of the store, so this polls until the load that they start
 * has ended.
 */
const isIdle = (store: PickingGoodsStore) => waitFor(() => expect(store.pagination.loading).toBe(false));

// The two parsers exclude each other: '3' counts only for the second. `useSpecifyLocatPriority`
// joins them again, so that its `specifyLocatOn` is true for '3' as well.
test.each([
  ['0', false, false],
  ['2', true, false],
  ['3', false, true],
])('"wms_picking_priority_mode" %s', (val, isOn, isPageOn) => {
  const rows = [{ name: 'wms_picking_priority_mode', val }];
  expect([parseSpecifyLocatOn(rows), parseSpecifyLocatPageOn(rows)]).toEqual([isOn, isPageOn]);
});

test('locations are sent in the order in which they were chosen', () => {
  // The id -5 is hidden. The string '9' becomes a number, and its text stands in for the name it
  // lacks.
  const offered = toSpecifyLocatItems([{ id: 4, name: 'A-01' }, { id: -5 }, { id: '9' }]);
  expect(offered).toEqual([
    { locatId: 4, locatName: 'A-01' },
    { locatId: 9, locatName: '9' },
  ]);
  // The taps give [9, 7, 4]. As 7 is not offered, it drops out; 4 moves up from place 3 to place
  // 2, and 7 gets place 0.
  const chosen = toggleLocat(toggleLocat(toggleLocat([], 9), 7), 4);
  const left = pruneDisabledSelected(
    chosen,
    offered.map(({ locatId }) => locatId),
  );
  expect([left, getOrderIndex(left, 4), getOrderIndex(left, 7)]).toEqual([[9, 4], 2, 0]);
  expect([buildSpecifiedLocatIds(true, left), buildSpecifiedLocatIds(true, [])]).toEqual([[9, 4], undefined]);
});

test('lines are approved or withdrawn only where the warehouse asks for an approval', () => {
  // `auditEnd` is a string here and a number in later tests; both forms have to count as on.
  const settings = { pickingRequireOrderAudit: 2, auditEnd: '1' };
  expect([resolveBottomMode(settings, 0), resolveBottomMode(settings, 1)]).toEqual([
    'verify',
    'cancelVerify',
  ]);
  expect(resolveBottomMode({ ...settings, auditEnd: 0 }, 0)).toBe('legacy');
  // The empty id is dropped, and the repeated one is kept once.
  expect(collectCheckedOrderDetIds([{ orderDetId: '7' }, { orderDetId: '' }, { orderDetId: '7' }])).toEqual([
    '7',
  ]);
});

test("the settings of the page's warehouse decide whether lines are approved, not those of the user's shop", async () => {
  const login = session.service.login(SEPARATE_LOGIN);
  // Puts the new session's id into the common parameters, so that the store's requests run under
  // this login.
  netRequest.setCommonParams({ sessionid: login.sessionId });
  expect((await openStore()).isDetailAuditView).toBe(true);
  // The login stays the same and only the warehouse changes, so the different result has to come
  // from the warehouse.
  const ofShop = container.resolve(PickingGoodsStore);
  ofShop.open({ invInfo: { id: '1' } });
  await ofShop.load(1);
  expect(ofShop.isDetailAuditView).toBe(false);
});

test('a search by goods or by a customer sets the filter, and clearing it removes the filter', async () => {
  const store = await openStore();
  // The names fill the search box, joined by a comma, while the ids go into the filter. The names
  // must not be sent as a keyword as well.
  store.setFilterValueFromStylePicker([
    { id: '10001', name: 'Coat' },
    { id: '10002', name: 'Skirt' },
  ]);
  await isIdle(store);
  expect(store.searchKey).toBe('Coat,Skirt');
  expect(lastFilter()).toMatchObject({ styleIds: '10001,10002' });
  expect(lastFilter()).not.toHaveProperty('keyWord');

  // The customer replaces the goods: `styleIds` has to leave the request, not just be joined by
  // `dwid`.
  store.searchCustomer({ id: '2002', name: 'Anna' });
  await isIdle(store);
  expect(lastFilter()).toMatchObject({ dwid: '2002' });
  expect(lastFilter()).not.toHaveProperty('styleIds');
  store.clearSearch();
  await isIdle(store);
  expect(lastFilter()).not.toHaveProperty('dwid');
});

test("the orders of the page's warehouse are listed, or those of the one in the filter", async () => {
  const store = await openStore();
  // `targetInvId` stays with the warehouse of the page, while `invId` follows the filter.
  expect(lastFilter()).toMatchObject({ targetInvId: '3', invId: '3' });
  store.setFilterValue({ invId: { id: '1', name: 'Shop' } });
  await isIdle(store);
  expect(lastFilter()).toMatchObject({ targetInvId: '3', invId: '1' });
});

test('another tab starts with nothing chosen', async () => {
  const store = await openStore();
  store.checkAll();
  // Makes sure that there is a choice to lose; otherwise the zero at the end would prove nothing.
  expect(store.totalNum).toBeGreaterThan(0);
  expect(store.hasChanges).toBe(true);
  store.switchOrderType(PickingOrderType.owedGoods);
  expect([store.hasCheckedItems, store.isCheckAll]).toEqual([false, false]);
  await isIdle(store);
  // Going back to the first tab must not restore the earlier choice either.
  store.switchOrderType(PickingOrderType.saleOrder);
  await isIdle(store);
  expect(store.totalNum).toBe(0);
});

test('after a lost response, another order is picked as well', async () => {
  jest.spyOn(alertHelper, 'alert').mockImplementation();
  const store = await openStore();
  // Takes one line from each of two orders, so that the second attempt asks for something else
  // than the first.
  const [first, second] = store.list.map(({ items }) => items.slice(0, 1));
  const pick = () => store.createPickingOrder({ list: store.list });
  store.choice.check(first!, true);
  // The answer gets lost, so the store cannot tell whether a bill was created and returns nothing.
  session.service.loseAnswer(pickingBillOps.create, 20);
  expect(await pick()).toBeUndefined();
  // Answers arrive again from here on. The unsettled first attempt must not hold up the other
  // order.
  session.service.reset();
  store.choice.check(first!, false);
  store.choice.check(second!, true);
  expect(await pick()).toBeDefined();
});

test.each(['listed', 'hidden by a search'])(
  '%s lines that a colleague has picked meanwhile leave nothing unsaved behind',
  async (place) => {
    jest.spyOn(alertHelper, 'alert').mockImplementation();
    const store = await openStore();
    const [order] = store.list;
    store.choice.type([order!.items[0]!], '1');
    // The search takes the order off the list while its line stays chosen, so the cleanup has to
    // reach lines that are not listed.
    if (place !== 'listed') {
      store.setSearchKey('another');
      await store.load(1);
    }
    // Bypasses the store, which therefore still holds the lines as waiting when it tries to pick
    // them.
    await WmsApi.createOrderPickingBills({ jsonParam: { targetInvId: '3', rows: [order!] } });
    expect(await store.createPickingOrder({ list: store.chosenOrders })).toBeUndefined();
    // The choice may be cleared only after the failed attempt has returned, hence the wait.
    await waitFor(() => expect(store.choice.chosen).toEqual([]));
    expect(store.hasChanges).toBe(false);
  },
);

test('orders of another warehouse that were listed as one row stay chosen as one while a search hides them', async () => {
  const store = await openStore();
  store.setFilterValue({ invId: { id: '1', name: 'Shop' } });
  await isIdle(store);
  const [first, second] = store.list;
  // One row that stands for two orders: ids and numbers joined by commas, with the lines of both.
  const merged = {
    ...first!,
    id: `${first!.id},${second!.id}`,
    orderNos: `${first!.orderNos},${second!.orderNos}`,
    items: [...first!.items, ...second!.items],
  };
  session.service.change(waitingOrderOps.list, { data: { rows: [merged] } });
  await store.reload();
  store.checkAll();
  store.setSearchKey('another');
  await store.load(1);
  // The search hides the row by now, so the chosen order has to survive a refresh that does not
  // list it.
  await store.reloadOrders();
  expect(store.chosenOrders).toEqual([merged]);
});

test('chosen locations hold until a picking bill was created from them', async () => {
  const alert = jest.spyOn(alertHelper, 'alert').mockImplementation();
  const store = await openStore();
  store.setLocatPriority({ specifyLocatOn: true, specifyLocatPageOn: true });
  // The first list request with the chosen location fails. The list then does not match the
  // selection yet, and `listRefreshReady` has to stay false until a load succeeds.
  session.service.fail(waitingOrderOps.list, { code: -1, msg: 'Busy' });
  store.selectLocatsAndReload([13]);
  await waitFor(() => expect(alert).toHaveBeenCalled());
  expect(store.listRefreshReady).toBe(false);

  await store.reload();
  expect(store.listRefreshReady).toBe(true);
  // The failure has not dropped the location: the next request still names it.
  expect(lastFilter()).toMatchObject({ specifiedLocatIds: [13] });
  const [order] = store.list;
  store.choice.type([order!.items[0]!], '1');
  expect(await store.createPickingOrder({ list: store.list })).toHaveProperty('pickBillIds');
  // The bill gets the typed quantity 1 as `planNum`, along with the chosen location.
  expect(session.service.callsOf(pickingBillOps.create)[0]?.params['jsonParam']).toMatchObject({
    specifiedLocatIds: [13],
    targetInvId: '3',
    rows: [{ items: [{ planNum: 1 }] }],
  });
  await isIdle(store);
  // The locations counted for that one bill, so the list request that follows its creation no
  // longer names them.
  expect(lastFilter()).not.toHaveProperty('specifiedLocatIds');
  expect(store.choice.chosen).toEqual([]);
});

test('what is left after the creation of picking bills for all orders starts unchecked', async () => {
  const store = await openStore();
  store.checkAll();
  // Needs lines of more than one piece, so that typing 1 leaves a rest: of 3 planned pieces, 2
  // would remain.
  const [line, leftOut] = store.choice.lines.filter(({ planNum }) => planNum > 1);
  store.choice.type([line!], '1');
  // A typed 0 keeps the line out of the bill, so it comes back with its full number.
  store.choice.type([leftOut!], '0');
  expect(await store.createPickingOrder({ list: store.chosenOrders })).toHaveProperty('pickBillIds');
  await isIdle(store);
  // The other lines were picked in full and are gone; these two remain, in their former order.
  expect(store.choice.lines.map(({ orderDetId, planNum }) => [orderDetId, planNum])).toEqual([
    [line!.orderDetId, line!.planNum - 1],
    [leftOut!.orderDetId, leftOut!.planNum],
  ]);
  expect(store.choice.chosen).toEqual([]);
});

test('the list starts at the top for another search, but not after the creation of a picking bill', async () => {
  const store = await openStore();
  // The test judges the position of the list by this number: the same value means that it stays,
  // another that it starts at the top.
  const { version } = store.pagination;
  store.choice.check(store.list[0]!.items, true);
  expect(await store.createPickingOrder({ list: store.chosenOrders })).toBeDefined();
  await isIdle(store);
  expect(store.pagination.version).toBe(version);
  store.setSearchKey('another');
  // Changes at once, before the new search has loaded.
  expect(store.pagination.version).not.toBe(version);
});

test('"Select all" holds for the search in which it was pressed, not for all orders', async () => {
  const store = await openStore();
  const all = store.list.flatMap(({ items }) => items).length;
  store.setFilterValue({ billNo: store.list[0]!.orderNos });
  await isIdle(store);
  store.checkAll();
  const chosen = store.choice.chosen.map(({ line }) => line.orderDetId);
  // More than none and fewer than all shows that the filter has narrowed the list before the
  // choice is compared.
  expect(chosen.length).toBeGreaterThan(0);
  expect(chosen.length).toBeLessThan(all);
  store.setFilterValue({ billNo: undefined });
  await isIdle(store);
  expect(store.choice.lines).toHaveLength(all);
  // The other lines are listed again but stay unchecked, as they were not part of the search.
  expect(store.choice.chosen.map(({ line }) => line.orderDetId)).toEqual(chosen);
});

test('a change of colour in one order keeps the chosen lines of all loaded pages', async () => {
  const store = await openStore();
  // One order a page, so that the chosen lines of the second order lie on another page than the
  // changed line.
  Object.assign(store, { pageSize: 1 });
  await store.load(1);
  await store.load(2);
  const [first, second] = store.list;
  store.choice.check(second!.items, true);
  const chosen = store.totalNum;
  await store.changeSku(first!.items[0]!, []);
  expect(store.totalNum).toBe(chosen);
  // The refresh after the change must not upset the paging: page 3 adds the third order, with no
  // gap and no repetition.
  await store.load(3);
  expect(store.list).toHaveLength(3);
});

test('an approval is for whole lines, and leaves the orders that follow unchecked', async () => {
  // Has to come before `openStore`, since the store knows the settings of its warehouse once that
  // returns.
  session.service.change(waitingOrderOps.settings, {
    data: { param: { auditEnd: 1, pickingRequireOrderAudit: 2 } },
  });
  const store = await openStore();
  // With one order a page, another order can move up when the first one is approved.
  Object.assign(store, { pageSize: 1 });
  await store.load(1);
  const [first] = store.list;
  store.checkAll();
  const planned = store.totalNum;
  // A typed quantity has no effect here, as a line is approved as a whole; the total stays at the
  // planned number.
  store.choice.type([first!.items.find(({ planNum }) => planNum > 1)!], '1');
  expect(store.totalNum).toBe(planned);
  await store.submitAuditDets(false);
  expect(store.list[0]!.id).not.toBe(first!.id);
  // The order that has moved up must not inherit the check from `checkAll`.
  expect(store.choice.chosen).toEqual([]);
});

test('lines that a colleague has picked meanwhile are unchecked once the withdrawal of their approval is refused', async () => {
  const alert = jest.spyOn(alertHelper, 'alert').mockImplementation();
  session.service.change(waitingOrderOps.settings, {
    data: { param: { auditEnd: 1, pickingRequireOrderAudit: 2 } },
  });
  const store = await openStore();
  store.choice.check(store.list[0]!.items, true);
  // False approves and true withdraws. The approval comes first, so that the other tab has lines
  // to withdraw.
  await store.submitAuditDets(false);
  store.switchAuditTab(1);
  await isIdle(store);
  const [order] = store.list;
  store.choice.check(order!.items, true);
  // Picks the approved lines without the store's knowledge, which makes the service refuse the
  // withdrawal.
  await WmsApi.createOrderPickingBills({ jsonParam: { targetInvId: '3', rows: [order!] } });
  await store.submitAuditDets(true);
  expect(alert).toHaveBeenCalled();
  await waitFor(() => expect(store.choice.chosen).toEqual([]));
});
