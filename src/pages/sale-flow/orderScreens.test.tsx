/*
 * Drives the order form, the delivery form and the order list through rendered pages and a test
 * service. `openOrder` stores an order through the API and opens a form with it, `reach` waits for
 * a route and returns its parameters, and `readOrder` reads back what was stored. Most scenarios
 * therefore check both the navigation and the saved order. Later steps depend on earlier ones
 * having finished, hence the waits between presses.
 */
import { container } from '@client/base/container/storeContainer';
import { permissionMap } from '@client/contract/permissions';
import { type SaleOrderBody, saleOrderOps } from '@client/contract/saleOrders';
import { AppMode } from '@client/contract/values';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { AppStore } from '@/core/app/AppStore';
import { master_dispatch } from '@/core/navigation/masterDetailNav';
import type { Navigation } from '@/core/navigation/Navigation';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { TestService } from '../../../local-server/testing';
import { SaleOrderBillOperator } from './sale-order-form/SaleOrderBillOperator';

/**
 * 10 pieces at 4321 make the total of 43210 that several tests look for.
 */
const line = testLine({ sku: '10001_2_3', num: 10, price: 4321 });
const api = () => container.resolve(SaleOrderFlowApi);
const readOrder = (pk = '') => api().fetchSaleOrderForm({ jsonparam: { pk } });
const press = async (text: string | RegExp) => fireEvent.press((await screen.findAllByText(text))[0]!);

async function reach<Name extends RouteName>(name: Name) {
  // Navigation is asynchronous, so the parameters are read only after the route has changed.
  await waitFor(() => expect(currentRoute().name).toBe(name));
  return currentRoute().params as NonNullable<RouteParams<Name>>;
}

/** Stores an order and opens the form with it. */
async function openOrder(
  form: 'SaleOrderBillForm' | 'SaleBillByOrderForm',
  fields: Partial<SaleOrderBody>,
  prepare?: (service: TestService) => unknown,
) {
  // The form gets this object before there is an order. The id is set in `beforeOpen`, and the
  // object must be changed in place for the form to see it.
  const params = { id: '' };
  await renderPage(form, params, {
    async beforeOpen(service) {
      params.id = (
        await api().saveSaleOrderForm({ jsonparam: { action: 'add', details: [line], ...fields } })
      ).pk;
      // Runs when the order is stored but the form is not yet open, so a test can alter settings
      // or answers that the form reads on loading.
      await prepare?.(service);
    },
  });
  // The goods line shows that the order has loaded; tests can press at once after this.
  await screen.findByTestId('spu_10001');
  return params.id;
}

async function chooseInMenu(title: string) {
  fireEvent.press(await screen.findByTestId('sale_order_nav_more_btn'));
  await press(title);
}

test('an order that starts from lines is parked, recalled and settled', async () => {
  await renderPage('SaleOrderBillForm', { skus: [line] });
  await screen.findByTestId('item_clientid');
  // There is no customer yet, so no profile is offered.
  expect(screen.queryByLabelText('Profile')).toBeNull();
  await chooseInMenu('Hold bill');
  await press('Confirm');
  // Parking must empty the form, or the line found after the recall could be the old one.
  await waitFor(() => expect(screen.queryByTestId('spu_10001')).toBeNull());
  await chooseInMenu('Recall');
  // The parked bill is picked by its total, with or without a thousands separator.
  await press(/43,?210/);
  await screen.findByTestId('spu_10001');
  await press('Settle');
  // Calls the save function that the settlement route received, without going through that page's
  // own buttons.
  await act((await reach('BillSettlement')).save);
  const order = await readOrder((await reach('BillSuccess')).config.pk);
  expect(order).toMatchObject({ invalidflag: '0', totalsum: '43210', finpay_paysum: '0' });
});

test('a further deposit is added to the earlier one', async () => {
  const id = await openOrder('SaleOrderBillForm', { finpay_cash: 500 });
  fireEvent.press(screen.getByTestId('amount_finpay_cash'));
  // The amount field starts out empty although 500 is already paid, so what is typed is a further
  // payment.
  fireEvent.changeText((await screen.findAllByDisplayValue('')).at(-1)!, '200');
  await press('Confirm');
  await screen.findByText('To collect now:');
  await press('Save');
  // The user has to state that the 200 come on top of the 500.
  await screen.findByText('Earlier payments: Cash ¥500. Was ¥200 paid in addition?');
  await press('In advance: ¥200');
  await reach('BillSuccess');
  // 500 + 200 = 700: the stored deposit is the sum, not the last entry.
  expect(await readOrder(id)).toMatchObject({ finpay_cash: '700' });
});

test('an order with unsaved changes is ended only if the user gives them up', async () => {
  const id = await openOrder('SaleOrderBillForm', {});
  fireEvent.changeText(screen.getByPlaceholderText('Enter note'), 'urgent');
  // Two questions follow each other: whether to end the order, then whether to give up the unsaved
  // note.
  const end = async (answer: string) => {
    await chooseInMenu('End');
    await press('Confirm');
    await screen.findByText('This bill has unsaved changes. Leave anyway?');
    await press(answer);
  };
  await end('Keep editing');
  // The dialog must have closed before the menu is opened again for the second round.
  await waitFor(() => expect(screen.queryByText('Keep editing')).toBeNull());
  // `getBy` throws if nothing matches, so this line is a check in itself: the note is still there.
  screen.getByDisplayValue('urgent');
  expect((await readOrder(id)).flag).not.toBe('3');
  await end('Leave');
  await waitFor(() => expect(screen.queryByDisplayValue('urgent')).toBeNull());
  // A `flag` of '3' marks an ended order; the first round must not have set it.
  expect((await readOrder(id)).flag).toBe('3');
});

test('an order whose warehouse and type are 0 has none', async () => {
  // The answer is changed rather than the stored order, so the form has to cope with zeros that
  // come from the service.
  await openOrder('SaleOrderBillForm', {}, (service) =>
    service.change(saleOrderOps.load, { invid: 0, orderType: 0 }, 9),
  );
  expect(screen.queryByText('Order type')).toBeNull();
  fireEvent.press(screen.getByTestId('bill_add_goods'));
  // A warehouse of 0 must not be passed on as an id when goods are chosen.
  expect((await reach('SelectMats')).invid).toBeUndefined();
});

test('a saved order is copied into a sales bill', async () => {
  await openOrder('SaleOrderBillForm', {});
  await chooseInMenu('Copy as');
  await press('Sales bill');
  // The copied line keeps its quantity but has an empty `billid`, so it is not tied to the order
  // it came from.
  expect(await reach('SaleBillForm')).toMatchObject({
    isFromCopy: true,
    routeOfCopiedBill: 'SaleOrderBillForm',
    skus: [{ num: '10', billid: '' }],
  });
});

test("the customer row opens the customer's profile, for a user with that right", async () => {
  await openOrder('SaleOrderBillForm', { clientid: '2002' });
  fireEvent.press(await screen.findByLabelText('Profile'));
  expect(await reach('CustomerStatistics')).toMatchObject({ id: '2002', showPortrait: true });

  // Returns to the order form, where the row is then watched while the right is taken away.
  await act(async () => master_dispatch({ type: 'GO_BACK' }));
  await screen.findByTestId('item_clientid');
  const svc = container.resolve(PermissionSvc);
  const right = permissionMap.basicMessage.customer.consumption.id;
  // `runInAction` groups the change for MobX and `act` lets React render it, so the label can be
  // checked directly afterwards.
  act(() =>
    runInAction(() => {
      svc.permissionIds = svc.permissionIds.filter((id) => id !== right);
    }),
  );
  expect(screen.queryByLabelText('Profile')).toBeNull();
});

test("a list's operator ends an order after a question, and reloads the list", async () => {
  await renderPage('SaleOrderBillList', undefined);
  const { pk } = await api().saveSaleOrderForm({ jsonparam: { action: 'add', details: [line] } });
  const refresh = jest.fn();
  // The operator gets an empty navigation object, so ending an order from here must work without
  // navigating.
  const operator = container
    .resolve(SaleOrderBillOperator)
    .getOperator({ key: pk }, {} as Navigation, refresh);
  // `void` drops the promise: waiting for it here would never end, as it needs the "Confirm" that
  // is pressed next.
  act(() => void operator?.end());
  await press('Confirm');
  await screen.findByText('(Delivered: 0, To deliver: 0)');
  // One reload and the stored flag are checked together, after the summary text has shown that the
  // order was ended.
  expect([refresh.mock.calls.length, (await readOrder(pk)).flag]).toEqual([1, '3']);
});

test('a warehouse cannot deliver more than was ordered, saves at once, and does not return to the form', async () => {
  const id = await openOrder('SaleBillByOrderForm', { clientid: '2002' }, () =>
    runInAction(() => {
      // The mode is set before the form opens, so the form starts as it would for a warehouse.
      container.resolve(AppStore).currentMode = AppMode.WMS;
    }),
  );
  async function enter(num: string) {
    await press(/To deliver/);
    fireEvent.changeText(await screen.findByPlaceholderText('Quantity'), num);
    await press('Confirm');
  }
  // One more than the 10 ordered is refused with a message.
  await enter('11');
  await screen.findByText('Over the quantity allowed');
  // The quantity editor has to be gone, or the next entry could go into the old field.
  await waitFor(() => expect(screen.queryByPlaceholderText('Quantity')).toBeNull());
  await enter('4');
  // Leads straight to the success page, with no settlement in between.
  await press('Save');
  await reach('BillSuccess');
  // 10 ordered less 4 delivered leaves 6.
  expect((await readOrder(id)).restnum).toBe('6');
  // Going back from the success page must end at the home tab, not at the form that was just
  // saved.
  await act(async () => master_dispatch({ type: 'GO_BACK' }));
  await reach('HomeTab');
});

test('what an order has open stays under its line when the delivered quantity changes', async () => {
  await openOrder('SaleBillByOrderForm', { details: [testLine({ sku: '10001_1_1', num: 10 })] });
  screen.getByText('To deliver: 10');
  fireEvent.press(screen.getAllByText('Edit', { includeHiddenElements: true })[0]!);
  await reach('SelectMatDetail');
  // Lowers the delivered quantity from 10 to 9.
  fireEvent.press(await screen.findByTestId('num_10001_1_1_minus'));
  await press('Change');
  await reach('SaleBillByOrderForm');
  within(screen.getByTestId('sku_10001_0')).getByText('9');
  // The open quantity belongs to the order, so it stays at 10 while the line above reads 9.
  screen.getByText('To deliver: 10');
});

test('the editor of a delivered line shows the stock of the warehouse that delivers, and always the packs', async () => {
  await openOrder('SaleBillByOrderForm', { invid: '3' }, () =>
    container.resolve(BizParamsStore).updateSystemParams([{ code: 'sales_by_group', val: '1' }]),
  );
  await press(/To deliver/);
  // The order's warehouse 3 must reach the editor, along with the flag that keeps the pack field
  // visible.
  expect(await reach('SkuEditView')).toMatchObject({ invid: '3', alwaysShowGroupField: true });
});

test('the settlement of a delivery names the deposit of its order until the bill uses it', async () => {
  await openOrder('SaleBillByOrderForm', { clientid: '2002', finpay_cash: 55 });
  await press('Settle');
  // The deposit is only mentioned at first; it reduces nothing until the user offsets it.
  await screen.findByText('Deposit of ¥55 not used');
  await press('Offset');
  await press(/^#/);
  await press('Confirm');
  await waitFor(() => expect(screen.queryByText(/not used/)).toBeNull());
  // 43210 - 55 = 43155 once the deposit is used.
  expect(screen.getByTestId('amount-due')).toHaveTextContent('¥43,155');
});

test('the settlement of a second delivery names what the first one has left of the deposit', async () => {
  const params = { id: '' };
  await renderPage('SaleBillByOrderForm', params, {
    async beforeOpen() {
      const order = { action: 'add' as const, clientid: '2002', details: [line], finpay_cash: 5000 };
      const { pk } = await api().saveSaleOrderForm({ jsonparam: order });
      const sales = container.resolve(SaleFlowApi);
      // The service prepares the delivery lines from the order; the first one is reused below with
      // a quantity of 1.
      const { details } = await sales.fetchSalesBillByOrderForm({ jsonparam: { billid: pk, action: 'add' } });
      // The first delivery is worth 4321 but takes the whole deposit of 5000.
      await sales.saveSalesBillByOrderForm({
        jsonparam: {
          ...{ action: 'add', billid: pk, dwid: '2002', details: [{ ...details[0]!, num: 1, total: 4321 }] },
          ...{ finpay_verifysum: 5000, finpay_verifybillids: pk },
        },
      });
      params.id = pk;
    },
  });
  await screen.findByTestId('spu_10001');
  await press('Settle');
  // 5000 - 4321 = 679 is left over, and the second settlement has to name it as credit rather than
  // as the original deposit.
  await screen.findByText(/^Credit of ¥679 not used$/);
});
