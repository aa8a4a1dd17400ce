/*
 * Opens the list of orders to receive as a whole page and reads back the calls that reached the
 * service. One test looks at which list a warehouse gets, the other follows an order from the list
 * through the form and the success page and back again.
 */
import { container } from '@client/base/container/storeContainer';
import { providerOps } from '@client/contract/providers';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { AppMode } from '@client/contract/values';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { PurchaseOrderApi } from '@/core/api/PurchaseOrderApi';
import { AppStore } from '@/core/app/AppStore';
import { master_dispatch } from '@/core/navigation/masterDetailNav';

const mill = { dwid: '9001', dwName: 'Mill' };

/**
 * Handed over as beforeOpen, so that the order exists before the list asks for it. Its 7777 pieces
 * appear as "7,777", a text that can be found and later missed.
 */
const order = () =>
  container.resolve(PurchaseOrderApi).savePurchaseOrderForm({
    jsonparam: {
      action: 'add',
      dwid: mill.dwid,
      details: [testLine({ sku: '10001_2_3', num: 7777, price: 1 })],
    },
  });

test('a warehouse gets the list of orders also where shops receive them together', async () => {
  const service = await renderPage('PurchaseBillByOrderList', mill, {
    login: '13800000019',
    beforeOpen: () =>
      runInAction(() => {
        // PurchaseList picks its screen while rendering, so the mode has to be set before the page
        // opens.
        container.resolve(AppStore).currentMode = AppMode.WMS;
      }),
  });
  await screen.findByPlaceholderText('Enter bill no.');
  await waitFor(() =>
    expect(service.callsOf(providerOps.ordersToReceive).at(-1)?.params['jsonparam']).toMatchObject({
      dwid: mill.dwid,
    }),
  );
});

test('a clerk without the right to amounts receives an order at once, and it leaves the list', async () => {
  const service = await renderPage('PurchaseBillByOrderList', undefined, {
    login: '13800000017',
    beforeOpen: order,
  });
  // The number can appear twice on one card, as the ordered quantity and as the rest to receive,
  // so the first match is pressed.
  fireEvent.press((await screen.findAllByText('7,777'))[0]!);
  await waitFor(() => expect(currentRoute().name).toBe('PurchaseBillByOrderForm'));
  await screen.findByTestId('spu_10001');
  expect(screen.queryByText('Redgate Garments')).toBeNull();
  await pressText('Save');
  await waitFor(() => expect(currentRoute().name).toBe('BillSuccess'));
  const sent = service.callsOf(purchaseBillOps.saveByOrder).at(-1)?.params['jsonparam'];
  // The amounts must be missing altogether; a zero would fail here, too.
  expect(sent).not.toHaveProperty('totalsum');
  expect(sent).not.toHaveProperty('finpay_cash');
  // Going back from the success page has to lead to the list, not to the form that was just saved.
  act(() => master_dispatch({ type: 'GO_BACK' }));
  await waitFor(() => expect(currentRoute().name).toBe('PurchaseBillByOrderList'));
  await waitFor(() => expect(screen.queryByText('7,777')).toBeNull());
});
