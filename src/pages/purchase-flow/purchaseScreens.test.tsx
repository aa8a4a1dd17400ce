/*
 * Drives the purchase pages through their visible texts against the local test service, then
 * checks the route reached, the texts shown or the parameters of the calls the service received.
 * `renderPage` comes first in each test, because it supplies the service and the container's
 * stores. Where a bill must exist before its page opens, `beforeOpen` saves it through the API and
 * writes its id into an object that the test already holds.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { AppMode } from '@client/contract/values';
import { camera } from '@client/platform/camera/simulator';
import { tellScan } from '@client/vek-component/scan/scanChannel';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { PurchaseOrderApi } from '@/core/api/PurchaseOrderApi';
import { AppStore } from '@/core/app/AppStore';
import type { Navigation } from '@/core/navigation/Navigation';
import { UserStore } from '@/core/session/UserStore';
import { sampleBillCode } from '../../../local-server/areas/scanInStorage/sampleBillCode';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import type { TestService } from '../../../local-server/testing';
import { PurchageOrderBillOperator } from './purchase-order-form/PurchageOrderBillOperator';

/**
 * Three pieces at 43 make 129, the amount that comes back below as cash and as the open sum.
 */
const line = testLine({ sku: '10001_2_3', num: 3, price: 43 });
/**
 * Takes the first match, so a text that stands in several places on the page can still be pressed.
 */
const press = async (text: string | RegExp) => fireEvent.press((await screen.findAllByText(text))[0]!);

test('letters as a price are refused, and a bill of an earlier day is moved to today on request', async () => {
  // The id is filled in by `beforeOpen`. The object must stay the same one, since `renderPage`
  // received it before the id was known.
  const params = { id: '', pendingBill: true };
  const service = await renderPage('PurchaseBillForm', params, {
    async beforeOpen() {
      // The date in 2020 is what brings up the offer to change to today, and the cash equals the
      // line's 3 × 43 = 129.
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
  // Calls the save function that the form put into the route's params, instead of going through
  // the settlement page.
  await act((currentRoute().params as { save(): Promise<void> }).save);
  const saved = service.callsOf(purchaseBillOps.save).at(-1)?.params['jsonparam'];
  // Checks just that the year 2020 is gone, so the result doesn't depend on the day of the run.
  expect(saved).toMatchObject({ action: 'edit', prodate: expect.not.stringMatching('2020') });
});

test('a clerk who may not see suppliers is told so, and saves a purchase without amounts', async () => {
  const service = await renderPage('PurchaseBillForm', { skus: [line] }, { login: '13800000017' });
  await screen.findByTestId('spu_10001');
  // The line does have the price 43, so its absence shows that the page withholds it from this
  // login.
  expect(screen.queryByText('43')).toBeNull();
  await press('Select supplier');
  await screen.findByText(/permission to choose this/);
  await press('Save');
  await waitFor(() => expect(currentRoute().name).toBe('BillSuccess'));
  const saved = service.callsOf(purchaseBillOps.save).at(-1)?.params['jsonparam'];
  // The key itself must be missing; a total of zero would fail here too.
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
  // Cancelling the question must leave no save call behind, not even a failed one.
  expect(service.callsOf(purchaseBillOps.save)).toEqual([]);
});

describe("the code on a supplier's bill", () => {
  // Sets `pda_mode` before the code is told, and returns the code so that a test can compare it
  // with the route's `url`. The code is made from the service's state, which is why the page has
  // to be rendered first.
  async function scan(service: TestService) {
    const code = sampleBillCode(service.state);
    await act(() => container.resolve(UserStore).setValueByCode('pda_mode', 1));
    await act(async () => tellScan(code));
    return code;
  }
  // Recognizes the hint by its close button. Awaiting it also proves that the hint was open.
  const hint = () => screen.findByLabelText('Close');

  test.each<[string, () => Promise<unknown>]>([
    ['while the hint about it is open', hint],
    ['after the hint was closed', async () => fireEvent.press(await hint())],
  ])('opens the stock-in page from a form without goods, %s', async (_, prepare) => {
    const service = await renderPage('PurchaseBillForm', undefined);
    await prepare();
    const url = await scan(service);
    await waitFor(() => expect(currentRoute()).toMatchObject({ name: 'ScanInStorage', params: { url } }));
    // The hint must not remain over the new page, including in the case where nobody closed it.
    await waitFor(() => expect(screen.queryByLabelText('Close')).toBeNull());
  });

  test('does so from the camera page of the form, too', async () => {
    const service = await renderPage('PurchaseBillForm', undefined);
    fireEvent.press(await hint());
    fireEvent.press(await screen.findByTestId('bill_scan'));
    // The code is shown once exactly one simulated camera is running.
    await waitFor(() => expect(camera.running.size).toBe(1));
    await act(async () => camera.show(sampleBillCode(service.state), 'qr'));
    await waitFor(() => expect(currentRoute().name).toBe('ScanInStorage'));
  });

  test('names no goods on a form that has some', async () => {
    // The same code that opens the stock-in page from an empty form is looked up as goods here,
    // finds none and leaves the route unchanged.
    await scan(await renderPage('PurchaseBillForm', { skus: [line] }));
    await screen.findByText(/^No goods found for this code/);
    expect(currentRoute().name).toBe('PurchaseBillForm');
  });

  test('needs the right to stock in by scanning', async () => {
    const withoutRights = [permissionMap.purchase.scanInStorage.id];
    const service = await renderPage('PurchaseBillForm', undefined, { withoutRights });
    await hint();
    await scan(service);
    // The query also accepts elements that are hidden from accessibility.
    await screen.findByText(i18n.t('noPermissionToStockInByScan'), { includeHiddenElements: true });
  });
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
  // Once the bill is disabled, the row must no longer offer the button.
  await waitFor(() => expect(screen.queryByText('Void')).toBeNull());
  expect(service.callsOf(purchaseBillOps.disable).at(-1)?.params).toMatchObject(bill);
});

test("a list's operator ends an order after a question, and reloads the list", async () => {
  await renderPage('PurchaseOrderBillList', undefined);
  const { pk } = await container
    .resolve(PurchaseOrderApi)
    .savePurchaseOrderForm({ jsonparam: { action: 'add', details: [line] } });
  const refresh = jest.fn();
  // The operator is called without a row of the list. Its navigation is an empty object, so a call
  // to one of its methods would throw and fail the test.
  const operator = container
    .resolve(PurchageOrderBillOperator)
    .getOperator({ key: pk }, {} as Navigation, refresh);
  // Not awaited, because the question that `end` asks is answered by the press on the next line.
  act(() => void operator?.end());
  await press('Confirm');
  // The order had 3 pieces and none received; ending it brings the number still to receive down to
  // 0.
  await screen.findByText('(Received: 0, To receive: 0)');
  expect(refresh).toHaveBeenCalledTimes(1);
});

test('in a warehouse each style can get a location of its own', async () => {
  await renderPage(
    'PurchaseBillForm',
    { skus: [line] },
    {
      login: ENGLISH_LOGIN,
      // The parameter is set before launch and the mode before the page opens, so the form finds
      // both on its first render.
      beforeLaunch: (service) => service.state.accountSet('7007').params.set('wms_mode', '1'),
      beforeOpen: () =>
        runInAction(() => {
          container.resolve(AppStore).currentMode = AppMode.WMS_PRO;
        }),
    },
  );
  await screen.findByTestId('spu_10001');
  // The location field must be absent at first, or finding it after the choice would prove
  // nothing.
  expect(screen.queryByText('Select location')).toBeNull();
  await press('Put-away method');
  await press('A location per style');
  await screen.findByText('Select location');
});
