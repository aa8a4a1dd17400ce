/*
 * Tests the picking and sending pages by rendering them against a local test server, then
 * pressing, typing and scanning as a user would. The outcome is read from three places: the
 * screen, the current route, and the calls that the server has received. Tests that need exact
 * quantities first put their own bills into an emptied book; the others use the seeded data.
 * Preparation runs in `beforeLaunch` or `beforeOpen`, so that it is done before the page shows its
 * first list.
 */
import { container } from '@client/base/container/storeContainer';
import { layers } from '@client/base/dialogs/layers';
import { i18n } from '@client/base/i18n/i18n';
import { send } from '@client/base/request/send';
import { requireGoodsPickingOps } from '@client/contract/ordersToPick';
import { pickingBillOps, pickingDeliveryOps } from '@client/contract/pickingBills';
import { pickingTaskOps } from '@client/contract/pickingTasks';
import { AppMode } from '@client/contract/values';
import { PickingWaveFlag } from '@client/contract/warehouse';
import { typeNumber } from '@client/vek-component/number-keys/testKeys';
import { tellScan } from '@client/vek-component/scan/scanChannel';
import { VAVUzoStore } from '@client/vek-wms-modules/printing/VAVUzoStore';
import { savePickingSetting } from '@client/vek-wms-modules/waiting-picking/pickingSettings';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { scanByBluetooth } from '@/app/testing/scanByBluetooth';
import { AppStore } from '@/core/app/AppStore';
import { WarehousePrintSvc } from '@/core/print/WarehousePrintSvc';
import { UserStore } from '@/core/session/UserStore';
import type { Bill, BillInput, BillKind } from '../../../../local-server/book/Bill';
import { bookOf, emptyBookOf } from '../../../../local-server/book/bookOf';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { requisitionKind } from '../../../../local-server/book/kinds/requisition';
import { saleOrderKind } from '../../../../local-server/book/kinds/saleOrder';
import { pricedLine } from '../../../../local-server/book/lines';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { partners } from '../../../../local-server/seed/partners';
import type { TestService } from '../../../../local-server/testing';
import { PickingApi } from './PickingApi';

const SHOP = '1';
const KEEPER = '13800000011';
const by = { operatorId: '101' };

/** The user's shop has 4 pieces of one SKU, and a bill asks for 6 of them. */
function askFor6(service: TestService, kind: BillKind, head: BillInput): Bill {
  const set = service.state.accountSet(service.login(ENGLISH_LOGIN).extProps.bizUnitId);
  // The book is emptied first, so that the stock of 4 comes from the purchase below alone.
  emptyBookOf(set);
  // Both bills use the same style, color and size; otherwise the purchased pieces would not serve
  // the bill that asks for them.
  const linesOf = (num: string) => [
    pricedLine({ styleId: '10001', colorId: '1', sizeId: '1' }, { num, price: '50', cost: '50' }),
  ];
  const book = bookOf(set);
  // The purchase is posted first, so the stock is there when the second bill asks for it.
  book.post(purchaseKind, { shopId: SHOP, partnerId: '3001', lines: linesOf('4') }, by);
  // `head` comes last and can replace the shop. The requisition does so: shop 2 asks, and the
  // user's shop is the target warehouse.
  return book.post(kind, { shopId: SHOP, lines: linesOf('6'), ...head }, by);
}

/**
 * Names the first line of the bill, which is enough here because these bills have one line.
 */
const lineId = ({ id, lines }: Bill) => `line_${id}_${lines[0]!.id}`;
/**
 * Waits instead of checking at once, since quantities change after server calls and renders.
 */
const quantity = (id: string, num: number) =>
  waitFor(() => expect(screen.getByTestId(id)).toHaveTextContent(String(num)));

/** Opens the list of waiting orders with an order of 6 pieces. `id` is the test ID of its line. */
async function openWaitingOrder() {
  // Assigned inside `beforeLaunch`, which has run by the time `renderPage` resolves. TypeScript
  // can't see that, hence the `!` below.
  let order: Bill | undefined;
  const service = await renderPage('VAVUzo_WaitPicking', undefined, {
    login: ENGLISH_LOGIN,
    beforeLaunch: (started) => {
      const set = started.state.accountSet(started.login(ENGLISH_LOGIN).extProps.bizUnitId);
      order = askFor6(started, saleOrderKind, { partnerId: set.table(partners).all()[0]!.id });
    },
  });
  const id = lineId(order!);
  await screen.findByTestId(id);
  return { service, id };
}

test('a requisition is picked as far as there is stock, and the rest stays in the list', async () => {
  let id = '';
  const service = await renderPage('VAVUzo_RequireGoodsPicking', undefined, {
    login: ENGLISH_LOGIN,
    beforeLaunch: (service) => {
      id = lineId(askFor6(service, requisitionKind, { shopId: '2', extra: { targetinvid: SHOP } }));
    },
  });
  await screen.findByTestId(id);
  await pressText('Create picking list');
  await screen.findByText('Please select order lines first');
  await pressText('Confirm');

  // The requisition asks for 6 and the stock is 4, so the line offers 4.
  await quantity(id, 4);
  fireEvent.press(screen.getByTestId(`${id}_minus`));
  await quantity(id, 3);
  // Typing may exceed the stock, up to the 6 that are asked for. The question comes when the list
  // is created.
  typeNumber(id, '6');
  await quantity(id, 6);
  await pressText('Create picking list');
  await screen.findByText(/more than can be picked/);
  await pressText('Cancel');
  // Cancelling the question must not have sent anything.
  expect(service.callsOf(requireGoodsPickingOps.create)).toEqual([]);
  await screen.findByTestId(id);

  typeNumber(id, '4');
  await quantity(id, 4);
  await pressText('Create picking list');
  // After 4 pieces are picked, 2 are still asked for but none are in stock. The line therefore
  // stays, with the quantity 0.
  await quantity(id, 0);
  screen.getByText('Quantity: 0');
});

test('the picker of new picking lists can be taken back', async () => {
  await openWaitingOrder();
  await pressText('Picker');
  await pressText('Mia Walker');
  await pressText('Picker');
  // The button shows how many pickers are chosen. Clearing takes effect with the confirmation that
  // follows.
  await pressText('Clear (1)');
  await pressText('Confirm');
  await waitFor(() => expect(screen.queryByText('Mia Walker')).toBeNull());
  await screen.findByText('Please select');
});

test('after a lost response the same order is not picked twice', async () => {
  const { service, id } = await openWaitingOrder();
  await screen.findByText('Picker');
  // 99 is cut down to the 6 pieces of the order.
  typeNumber(id, '99');
  await quantity(id, 6);
  typeNumber(id, '3');
  // The server saves the picking bill, but the screen never learns of it. That is why the second
  // attempt below is told that it has already been saved.
  service.loseAnswer(pickingBillOps.create, 20);
  await pressText('Create picking list');
  // The message appears only after the unanswered request has been given up, which can take far
  // longer than the default timeout.
  await waitFor(() => screen.getByText('Confirm'), { timeout: 30_000 });
  // From here on answers arrive again, so the second attempt reaches its message.
  service.reset();
  await pressText('Confirm');
  await pressText('Create picking list');
  await screen.findByText(/already been saved/);
  await pressText('Confirm');
  // Of 6 ordered pieces 3 are picked and 3 remain. Picking twice would have left 0.
  await quantity(id, 3);
});

test('a delivery comes after a question, which says if more is chosen than can be picked', async () => {
  // The empty mock keeps the test from printing and records whether printing was requested.
  const print = jest.spyOn(WarehousePrintSvc.prototype, 'printBill').mockImplementation();
  const { service, id } = await openWaitingOrder();
  // `open` is off while `eTicket` is on, so the last expectation shows that `eTicket` alone prints
  // nothing.
  container.resolve(VAVUzoStore).setAutoPrintAfterSendConfig({ open: false, eTicket: true });
  // 5 is within the 6 ordered pieces but above the 4 in stock, so this question has to warn. The 4
  // typed later fits and gets the plain question.
  typeNumber(id, '5');
  await quantity(id, 5);
  await pressText('Deliver');
  await screen.findByText(/more than can be picked/);
  await pressText('Cancel');
  expect(service.callsOf(pickingBillOps.deliverDirectly)).toEqual([]);

  await screen.findByTestId(id);
  typeNumber(id, '4');
  await quantity(id, 4);
  await pressText('Deliver');
  await screen.findByText('Orders: 1, pieces: 4. Deliver these goods?');
  await pressText('Confirm');
  // 6 ordered less 4 delivered leaves 2.
  await quantity(id, 2);
  // The cancelled attempt sent nothing, so this single call is the confirmed one.
  expect(service.callsOf(pickingBillOps.deliverDirectly)).toHaveLength(1);
  expect(print).not.toHaveBeenCalled();
});

test('a sent delivery is voided only after a question', async () => {
  const service = await renderPage('VAVUzo_SendGoods', { tab: 'shipped' }, { login: KEEPER });
  await pressText('More');
  await pressText('Void');
  await screen.findByText('Void this delivery?');
  // The question is open and unanswered at this point, and no cancellation may have been sent yet.
  expect(service.callsOf(pickingDeliveryOps.cancel)).toEqual([]);
});

test('a scanned waybill number finds its delivery, and an unknown one is refused', async () => {
  const { state } = await renderPage(
    'VAVUzo_SendGoods',
    { tab: 'shipped' },
    { login: KEEPER, beforeOpen: () => container.resolve(UserStore).setValueByCode('pda_mode', 1) },
  );
  await screen.findByText('More');
  // The list is requested directly to learn which bill belongs to the first delivery.
  const { data } = await send(pickingDeliveryOps.list, {});
  // The waybill number is written into the server's book after the page has loaded, so the rows on
  // the screen don't have it yet.
  bookOf(state.accountSet('7001')).get(data!.rows[0]!.billId).marks.waybill = 'HY7001';
  await act(async () => tellScan('HY7002'));
  await screen.findByText(i18n.t('hasSendScanBillNotFound'));
  await pressText('Confirm');
  // The next scan waits until the message is closed and no other layer is open.
  await waitFor(() => expect(layers.getSnapshot()).toEqual([]));
  await act(async () => tellScan('HY7001'));
  await screen.findByText('More');
});

test('an order whose picking starts in its row gets the printed list that the settings ask for', async () => {
  let order: Bill | undefined;
  const print = jest.spyOn(WarehousePrintSvc.prototype, 'printBill').mockImplementation();
  await renderPage('VAVUzo_WaitPicking', undefined, {
    login: ENGLISH_LOGIN,
    beforeLaunch: (started) => {
      const set = started.state.accountSet(started.login(ENGLISH_LOGIN).extProps.bizUnitId);
      // Account parameters are set before the launch, so the app already starts with them.
      set.params.set('wms_picking_smart_mode', '1');
      order = askFor6(started, saleOrderKind, { partnerId: set.table(partners).all()[0]!.id });
    },
    async beforeOpen() {
      // `currentMode` belongs to a MobX store, so it is changed inside an action.
      runInAction(() => {
        container.resolve(AppStore).currentMode = AppMode.WMS_PRO;
      });
      // The setting has to be saved before the page opens, since the test expects the print from
      // the first picking on.
      await savePickingSetting('waitPicking', { autoPrint: true });
    },
  });
  const id = lineId(order!);
  await screen.findByTestId(id);
  typeNumber(id, '3');
  await quantity(id, 3);
  fireEvent.press(await screen.findByLabelText('Start picking'));
  await waitFor(() => expect(currentRoute().name).toBe('VAVUzo_PickingNoLoc'));
  const { pickingbillIds } = currentRoute().params as { pickingbillIds: string };
  // Comparing the whole list of calls also proves that there was one print only, for the bill that
  // the route now shows.
  expect(print.mock.calls.map(([{ param }]) => param)).toEqual([
    { jsonParam: { pickingBillIds: [pickingbillIds] } },
  ]);
});

test('a task is cancelled after a question, and a new picking bill leads back to the pending tasks', async () => {
  const service = await renderPage('VAVUzo_PickingTasks', undefined, { login: ENGLISH_LOGIN });
  // Tabs are found by their role, so other text with the same words is not pressed by mistake.
  const chooseTab = async (name: string) => fireEvent.press(await screen.findByRole('radio', { name }));
  await pressText('More');
  await pressText('Cancel picking');
  await screen.findByText(/Cancel this task/);
  expect(service.callsOf(pickingTaskOps.cancel)).toEqual([]);
  await pressText('Confirm');
  await waitFor(() => expect(service.callsOf(pickingTaskOps.cancel)).toHaveLength(1));

  await chooseTab('All');
  await pressText('New bill');
  await pressText('Transfer out');
  await waitFor(() => expect(currentRoute().name).toBe('VAVUzo_TransferOutPicking'));
  // The test calls the callback that the new page received, instead of completing a whole transfer
  // there.
  const { refresh } = currentRoute().params as { refresh(): void };
  refresh();
  // The "All" tab was chosen before and lists the newest first. A request with a state flag and
  // ascending order therefore shows that the pending tab is selected again.
  await waitFor(() =>
    expect(service.callsOf(pickingTaskOps.list).at(-1)?.params).toMatchObject({
      jsonParam: { flags: 1, orderByDesc: false },
    }),
  );
});

test('a task that was cancelled without a response leaves the list', async () => {
  const service = await renderPage('VAVUzo_PickingTasks', undefined, { login: ENGLISH_LOGIN });
  // The `queryAll` form gives an empty array when nothing matches, so the same helper serves for
  // waiting and for counting.
  const startButtons = () => screen.queryAllByText('Start picking');
  await waitFor(() => expect(startButtons()).not.toHaveLength(0));
  // The number before the cancellation is kept, because the seeded tasks decide how many there
  // are.
  const { length } = startButtons();
  service.loseAnswer(pickingTaskOps.cancel, 20);
  await pressText('More');
  await pressText('Cancel picking');
  await pressText('Confirm');
  await screen.findByText(/can't be reached/, undefined, { timeout: 30_000 });
  await pressText('Confirm');
  // The user saw an error, yet the server did cancel the task. One start button less shows that
  // the list follows the server.
  await waitFor(() => expect(startButtons()).toHaveLength(length - 1));
});

test('the scanned paper of a picking bill opens its task, also without the terminal mode, and the code of no task gets a message', async () => {
  await renderPage('VAVUzo_PickingTasks', undefined, {
    login: ENGLISH_LOGIN,
    beforeOpen: () => container.resolve(UserStore).setValueByCode('pda_mode', 1),
  });
  await screen.findAllByText('Start picking');
  // No task has this number, so a message must appear and the page must stay usable for the next
  // scan.
  await act(async () => tellScan('JHD:999999'));
  await screen.findByText(/No picking task was found/);

  const { data } = await PickingApi.fetchPickingGoodsList({ jsonParam: { flags: PickingWaveFlag.Pending } });
  const { id, billIds } = data!.rows[0]!;
  // With the mode off, the second scan comes in through the Bluetooth helper instead of the scan
  // channel.
  await act(() => container.resolve(UserStore).setValueByCode('pda_mode', 0));
  // A task can have several bills, joined by commas. The paper carries one number, here the first,
  // and the route must still receive the whole list.
  await scanByBluetooth(`JHD:${billIds.split(',')[0]}`);
  await waitFor(() => expect(currentRoute().name).toBe('VAVUzo_PickingNoLoc'));
  expect(currentRoute().params).toMatchObject({
    waveId: id,
    pickingbillIds: billIds,
    autoStartPicking: true,
  });
});
