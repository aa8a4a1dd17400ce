import { container } from '@client/base/container/storeContainer';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { AppMode } from '@client/contract/values';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { PurchaseOrderApi } from '@/core/api/PurchaseOrderApi';
import { AppStore } from '@/core/app/AppStore';
import type { Navigation } from '@/core/navigation/Navigation';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { PurchageOrderBillOperator } from './purchase-order-form/PurchageOrderBillOperator';

const line = testLine({ sku: '10001_2_3', num: 3, price: 43 });
const press = async (text: string | RegExp) => fireEvent.press((await screen.findAllByText(text))[0]!);

test('letters as a price are refused, and a bill of an earlier day is moved to today on request', async () => {
  const params = { id: '', pendingBill: true };
  const service = await renderPage('PurchaseBillForm', params, {
    async beforeOpen() {
      const jsonparam = { action: 'add', invalidflag: '9', prodate: '2020-01-02', finpay_cash: 129 } as const;
      const api = container.resolve(PurchaseFlowApi);
      params.id = (await api.savePurchaseBillForm({ jsonparam: { ...jsonparam, details: [line] } })).pk;
    },
  });
  await screen.findByTestId('spu_10001');
  await press('43');
  fireEvent.changeText(await screen.findByPlaceholderText(/^Enter price/), 'abc');
  await press('Confirm');
  await screen.findByText('Please enter a number');

  await press('Settle');
  await press('Change to today');
  await waitFor(() => expect(currentRoute().name).toBe('BillSettlement'));
  await act((currentRoute().params as { save(): Promise<void> }).save);
  const saved = service.callsOf(purchaseBillOps.save).at(-1)?.params['jsonparam'];
  expect(saved).toMatchObject({ action: 'edit', prodate: expect.not.stringMatching('2020') });
});

test('a clerk who may not see suppliers is told so, and saves a purchase without amounts', async () => {
  const service = await renderPage('PurchaseBillForm', { skus: [line] }, { login: '13800000017' });
  await screen.findByTestId('spu_10001');
  expect(screen.queryByText('43')).toBeNull();
  await press('Select supplier');
  await screen.findByText(/permission to choose this/);
  await press('Save');
  await waitFor(() => expect(currentRoute().name).toBe('BillSuccess'));
  const saved = service.callsOf(purchaseBillOps.save).at(-1)?.params['jsonparam'];
  expect(saved).not.toHaveProperty('totalsum');
});

test('a purchase without a supplier is not left with an open amount unasked', async () => {
  const service = await renderPage('PurchaseBillForm', { skus: [line] });
  await screen.findByTestId('spu_10001');
  await press('Settle');
  await press('Leave unpaid');
  await pressText('Save');
  await screen.findByText('No supplier is selected, and ¥129 stays open');
  await press('Cancel');
  expect(service.callsOf(purchaseBillOps.save)).toEqual([]);
});

test('a purchase is disabled from its row, after a question', async () => {
  const bill = { pk: '' };
  const service = await renderPage('PurchaseBillList', undefined, {
    async beforeOpen() {
      const { savePurchaseBillForm } = container.resolve(PurchaseFlowApi);
      const { pk } = await savePurchaseBillForm({ jsonparam: { action: 'add', details: [line] } });
      bill.pk = pk;
    },
  });
  await press('Void');
  await press('Confirm');
  await waitFor(() => expect(screen.queryByText('Void')).toBeNull());
  expect(service.callsOf(purchaseBillOps.disable).at(-1)?.params).toMatchObject(bill);
});

test("a list's operator ends an order after a question, and reloads the list", async () => {
  await renderPage('PurchaseOrderBillList', undefined);
  const { pk } = await container
    .resolve(PurchaseOrderApi)
    .savePurchaseOrderForm({ jsonparam: { action: 'add', details: [line] } });
  const refresh = jest.fn();
  const operator = container
    .resolve(PurchageOrderBillOperator)
    .getOperator({ key: pk }, {} as Navigation, refresh);
  act(() => void operator?.end());
  await press('Confirm');
  await screen.findByText('(Received: 0, To receive: 0)');
  expect(refresh).toHaveBeenCalledTimes(1);
});

test('in a warehouse each style can get a location of its own', async () => {
  await renderPage(
    'PurchaseBillForm',
    { skus: [line] },
    {
      login: ENGLISH_LOGIN,
      beforeLaunch: (service) => service.state.accountSet('7007').params.set('wms_mode', '1'),
      beforeOpen: () =>
        runInAction(() => {
          container.resolve(AppStore).currentMode = AppMode.WMS_PRO;
        }),
    },
  );
  await screen.findByTestId('spu_10001');
  expect(screen.queryByText('Select location')).toBeNull();
  await press('Put-away method');
  await press('A location per style');
  await screen.findByText('Select location');
});
