/*
 * Renders the customer page, and once the account page, against a test service and drives it
 * through presses, events and parameter changes. The checks read the text on screen, the current
 * route with its parameters, and the requests that the service has recorded. Settings and replies
 * that the first load must already find go in through `beforeOpen`; later changes are made on the
 * open page. Callbacks that the page hands to another route are called from
 * `currentRoute().params`, in place of the page that would call them.
 */
import { container } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { customerOps } from '@client/contract/customers';
import { permissionMap } from '@client/contract/permissions';
import { saleBillOps } from '@client/contract/saleBills';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { saleOrderOps } from '@client/contract/saleOrders';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { BillType } from '@/billing/BillType';
import type { RouteParams } from '@/core/navigation/RouteParamList';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { partnerBalances } from '../../../../local-server/book/balances';
import { bookOf } from '../../../../local-server/book/bookOf';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { pricedLine } from '../../../../local-server/book/lines';
import { SEPARATE_DELIVERY_LOGIN } from '../../../../local-server/seed/accounts';

// Index 3 is the ordering tab while separate deliveries are off. Its missing right must stop the
// request itself, not just hide the rows. The owed goods need no right, so their count still
// appears in the tab title.
test('without its right the ordering tab asks for nothing, and the owed goods are still counted', async () => {
  const withoutRights = [permissionMap.basicMessage.customer.orderingHistory.id];
  const service = await renderPage('CustomerInfoNew2', { id: '2002', secondTabIndex: 3 }, { withoutRights });
  await screen.findAllByText(/permission/i);
  await screen.findAllByText(/Owed goods \(\d+\)/);
  expect(service.callsOf(saleOrderOps.list)).toHaveLength(0);
});

test('collecting hands on the chosen bills, and loads the customer again afterwards', async () => {
  const service = await renderPage('CustomerInfoNew2', { id: '2002' });
  fireEvent.press(await screen.findByText('Payment'));
  await waitFor(() => expect(currentRoute().name).toBe('VertifyListNew'));
  const vertifyData = { finpay_verifysum: '-5', finpay_verifybillids: '1' };
  // The callback travels in the route parameters, so the test answers for the list of bills
  // without choosing any there.
  const { completeHanlder } = currentRoute().params as RouteParams<'VertifyListNew'>;
  act(() => completeHanlder(vertifyData as Parameters<typeof completeHanlder>[0]));
  expect(currentRoute()).toMatchObject({
    name: 'CollectPayment',
    params: { vertifyData, customer: { id: '2002' } },
  });
  // The expected count of 2 includes the load made when the page opened.
  act(() => (currentRoute().params as RouteParams<'CollectPayment'>).completeCallBack?.());
  await waitFor(() => expect(service.callsOf(customerOps.load)).toHaveLength(2));
});

test('a payment starts from the balance that a colleague has changed meanwhile, and the page shows it', async () => {
  const service = await renderPage('CustomerInfoNew2', { id: '2002' });
  const payment = await screen.findByText('Payment');
  const book = bookOf(service.state.accountSet('7001'));
  const lines = [
    pricedLine({ styleId: '10003', colorId: '1', sizeId: '1' }, { num: '1', price: '100', cost: '50' }),
  ];
  // Posted straight into the server's book after the page has loaded, so the page still holds the
  // old balance when Payment is pressed.
  book.post(saleKind, { shopId: '1', partnerId: '2002', lines }, { operatorId: '102' });
  fireEvent.press(payment);
  // Read after the sale was posted, so a payment page that gets the old balance fails the check.
  const balance = partnerBalances(book)('2002');
  await waitFor(() =>
    expect(currentRoute()).toMatchObject({ name: 'VertifyListNew', params: { customer: { balance } } }),
  );
  await waitFor(() => expect(service.callsOf(customerOps.load)).toHaveLength(2));
});

// Of these three combinations, only order mode without separate deliveries leads to the list of
// orders. With separate deliveries on, the order mode changes nothing: '1' and '1' still open the
// owed goods.
test.each([
  { separate: '1', mode: '1', route: 'SaleDeliverNewOwe' },
  { separate: '0', mode: '0', route: 'SaleDeliverNewOwe' },
  { separate: '0', mode: '1', route: 'SaleBillByOrderList' },
])('delivering opens $route (separate: $separate, order mode: $mode)', async ({ separate, mode, route }) => {
  const callBack = jest.fn();
  const beforeOpen = () =>
    container.resolve(BizParamsStore).updateSystemParams([
      { code: 'sales_deliver_separate_mode', val: separate },
      { code: 'sales_order_deliver_mode', val: mode },
    ]);
  await renderPage('CustomerInfoNew2', { id: '2002', fromBill: true, callBack }, { beforeOpen });
  const deliver = await screen.findByText('Deliver');
  // A page opened from a bill has no More button.
  expect(screen.queryByText('More')).toBeNull();
  fireEvent.press(deliver);
  expect(currentRoute().name).toBe(route);
  // The lists are compared with their length: one call with the customer before the owed goods
  // open, and no call at all before the list of orders.
  expect(callBack.mock.calls).toMatchObject(route === 'SaleDeliverNewOwe' ? [[{ id: '2002' }]] : []);
});

test('delivering orders lists those of the customer only', async () => {
  const beforeOpen = () =>
    container.resolve(BizParamsStore).updateSystemParams([
      { code: 'sales_deliver_separate_mode', val: '0' },
      { code: 'sales_order_deliver_mode', val: '1' },
    ]);
  const service = await renderPage('CustomerInfoNew2', { id: '2002' }, { beforeOpen });
  fireEvent.press(await screen.findByText('Deliver'));
  // Matching an array also fixes its length, so exactly one list request was sent, and it carries
  // the customer's id. The customer page adds none of its own, because its ordering tab is not
  // active here.
  await waitFor(() =>
    expect(service.callsOf(saleOrderOps.list)).toMatchObject([
      { params: { jsonparam: { clientid: '2002' } } },
    ]),
  );
});

test('an account row can be disabled and shared', async () => {
  await renderPage('CustomerAccount', { dwid: '2002' });
  const [first] = await screen.findAllByText(/^#XS/);
  const title = String(first?.props.children);
  // Looks among hidden elements too and presses the first match. It searches anew on each call, so
  // Share is pressed on a row that is still there after the first one was voided.
  const press = (name: string) =>
    fireEvent.press(screen.getAllByText(name, { includeHiddenElements: true })[0]!);

  press('Void');
  fireEvent.press(await screen.findByText('Confirm'));
  await waitFor(() => expect(screen.queryByText(title)).toBeNull());

  press('Share');
  await screen.findByText('Save picture');
});

test('a bill of the sales history opens with what the list knows of it', async () => {
  await renderPage(
    'CustomerInfoNew2',
    { id: '2002', secondTabIndex: 1 },
    {
      // The reply has just the fields that the detail page needs at once. The print count is
      // handed on unchanged, while the list's `shareFlag` arrives as `shareCount`.
      beforeOpen: (service) =>
        service.change(saleBillOps.list, {
          dataList: [{ id: '7', billno: 'B7', orderNo: 'D7', printCount: '2', shareFlag: '1' }],
        }),
    },
  );
  fireEvent.press(await screen.findByText('#B7'));
  expect(currentRoute()).toMatchObject({
    name: 'NewBillDetail',
    params: { id: '7', orderNo: 'D7', printCount: '2', shareCount: '1' },
  });
});

// The login works with separate deliveries, so index 3 is the delivery tab here and not the
// ordering tab.
test('a delivery without a number and a quantity opens as a delivery', async () => {
  const delivery = { id: '7', prodate: '2026-03-04', printCount: '2', shareFlag: '1' };
  await renderPage(
    'CustomerInfoNew2',
    { id: '2002', secondTabIndex: 3 },
    {
      login: SEPARATE_DELIVERY_LOGIN,
      beforeOpen: (service) => service.change(saleDeliveryOps.list, { dataList: [delivery] }),
    },
  );
  fireEvent.press(await screen.findByText('2026-03-04'));
  // The pattern rules out three leftovers of missing fields: the word "undefined", a title that
  // starts with "#" but has no number, and a quantity unit.
  expect(screen.queryByText(/undefined|^#|pcs/)).toBeNull();
  expect(currentRoute()).toMatchObject({
    name: 'NewBillDetail',
    params: { id: '7', billType: BillType.SaleDeliver, printCount: '2', shareCount: '1' },
  });
});

test('the balance and the history follow a changed bill', async () => {
  const service = await renderPage('CustomerInfoNew2', { id: '2002', secondTabIndex: 1 });
  const [newest] = await screen.findAllByText(/^#XS/);
  const title = String(newest?.props.children);
  // Both replies are replaced before the event goes out, because the event starts the reload that
  // has to find them. The balance of -4321 is shown without its sign, as ¥4,321.
  service.change(customerOps.load, { lastbalance: '-4321' });
  service.change(saleBillOps.list, { dataList: [] });
  act(() => DeviceEventEmitter.emit(EventTypes.saleBillDidChangedSuccessEvent, { pk: '1' }));
  await screen.findByText('¥4,321');
  await waitFor(() => expect(screen.queryByText(title)).toBeNull());
});

test('the balance disappears when the user loses the right to see amounts', async () => {
  await renderPage('CustomerInfoNew2', { id: '2002' });
  await screen.findByText(/^¥\d/);
  // Nothing is awaited after this change: the amounts must vanish with the rendering that the
  // parameter causes, without a new load.
  act(() => container.resolve(BizParamsStore).updateRoleParam('show_money', '0'));
  expect(screen.queryByText(/¥/)).toBeNull();
});
