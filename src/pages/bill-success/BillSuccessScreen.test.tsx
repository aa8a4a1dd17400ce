/*
 * Tests the page that follows saving a bill, running it inside the app against a local service.
 * `renderSuccess` first saves sales bills there, then opens the page with their ids, so the tests
 * can check routes, requests and stored data together. Results of the logistics pages are imitated
 * by emitting their event on the bus. The camera and the web view are simulators, while printing
 * and the PDF download are mocked.
 */
import { container } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { billPaymentOps } from '@client/contract/billPayments';
import { DeliverType } from '@client/contract/DeliverType';
import { logisticsOps } from '@client/contract/logistics';
import { paramOps } from '@client/contract/params';
import { PrintType } from '@client/contract/printTypes';
import { camera } from '@client/platform/camera/simulator';
import { shownPage } from '@client/platform/web-view/simulator';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { currentRoute, type PageOptions, renderPage } from '@/app/testing/renderPage';
import { BillType } from '@/billing/BillType';
import { saleKind } from '@/billing/kinds/sale';
import { saleDeliveryKind } from '@/billing/kinds/saleDelivery';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { DocSvc } from '@/core/documents/DocSvc';
import { master_dispatch } from '@/core/navigation/masterDetailNav';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PrintSvc } from '@/core/print/PrintSvc';
import { BillCenterItemType } from '@/pages/bill-center/BillCenterItemType';
import { samplePayCodes } from '../../../local-server/areas/sales/codePayments';
import { BillSuccessStore } from './BillSuccessStore';
import { sellByCode } from './testSuccess';

/** Opens the page for as many new sales bills as `bills` says. */
async function renderSuccess(
  fields: BillSuccessConfig,
  { bills = 1, ...options }: PageOptions & { bills?: number } = {},
) {
  // `fields` is spread last, so a test can replace any of these defaults, such as the bill type.
  // The title should stay, because `renderSuccess` waits for that very text.
  const config: BillSuccessConfig = { billType: BillType.Sale, title: 'Bill saved', dwid: '2002', ...fields };
  const service = await renderPage(
    'BillSuccess',
    { config },
    {
      ...options,
      async beforeOpen() {
        // The bills are saved before the page opens, and their ids are written into the same
        // `config` object that was passed as the route param. For two bills `pk` becomes the two
        // ids joined by a comma, in the order of the array, whichever request ends first.
        config.pk = (await Promise.all(Array.from({ length: bills }, () => sellByCode()))).join(',');
      },
    },
  );
  await screen.findByText('Bill saved');
  return { service, pk: config.pk ?? '' };
}

const press = async (text: string | RegExp) => fireEvent.press(await screen.findByText(text));

const BY_CODE = { isAggregatePay: true, items: [{ title: 'Payment method', value: 'By code:30' }] };

// Several tests spy on prototypes or on a resolved store, which outlive a single page. Without
// restoring them the mocks would carry over into the following tests.
afterEach(() => jest.restoreAllMocks());

/** The bills of which the lists and the customer's page are told while `run` runs. */
async function announcedSales(run: () => Promise<unknown>) {
  const onChanged = jest.fn();
  const changes = saleKind.event.addListener(onChanged);
  await run();
  changes.remove();
  // One entry per event, each holding that call's arguments. So `[[{ pk }]]` in the tests means
  // exactly one event with one argument, and a second announcement would fail them.
  return onChanged.mock.calls;
}

test("scanning the customer's code pays the bill and closes the panel", async () => {
  const { service, pk } = await renderSuccess(BY_CODE);
  await press('(Collect payment)');
  await screen.findByTestId('pay-code');
  await press('Scan their code');
  await screen.findByTestId('camera');
  const announced = await announcedSales(async () => {
    // The scan changes component state from outside React, so it has to be wrapped in `act`.
    act(() => camera.show(samplePayCodes.paidAtOnce, 'qr'));
    await screen.findByText('(Paid)');
  });
  expect(announced).toEqual([[{ pk }]]);
  expect(screen.queryByText('Scan their code')).toBeNull();
  // The three requests must name the same bill. The type is compared as text, since the service
  // receives it as a string.
  for (const operation of [billPaymentOps.payStatus, billPaymentOps.payCode, billPaymentOps.charge])
    expect(service.callsOf(operation)[0]?.params).toMatchObject({ billType: String(BillType.Sale), pk });
});

test('a bill that was paid meanwhile opens no panel', async () => {
  const { service, pk } = await renderSuccess(BY_CODE);
  // The status changes after the page has opened, so the page still offers payment and finds out
  // when the button is pressed.
  service.change(billPaymentOps.payStatus, { data: { paid: true } });
  const announced = await announcedSales(async () => {
    await press('(Collect payment)');
    await screen.findByText('This bill has already been paid');
  });
  expect(announced).toEqual([[{ pk }]]);
  await press('Confirm');
  await screen.findByText('(Paid)');
  // The payment code must not even be requested for a bill that turned out to be paid.
  expect(service.callsOf(billPaymentOps.payCode)).toEqual([]);
});

test('the link to the bills opens their kind in the bill centre', async () => {
  const listed = { type: BillCenterItemType.saleOrder };
  // The entry in `payload` under the name of the screen becomes the params of that route, which
  // the expectation below checks.
  await renderSuccess({ listScreen: 'BillCenter', payload: { listScreen: listed } });
  await press('Bill list');
  expect(currentRoute()).toEqual({ name: 'BillCenter', params: listed });
  await screen.findByText('Sales orders');
});

test('the logistics entry follows the results of the logistics pages', async () => {
  const { pk } = await renderSuccess({ addr: 'Main St 1', customerName: 'Ann' });
  // `void` drops whatever `emit` returns, so `act` sees a plain synchronous callback. The result
  // names no bills, which makes it apply to all bills of the page.
  const report = (result: object) =>
    act(() => void EventBus.emit(EventTypes.LogisticsBillingSuccessed, result));
  report({ bizOrderId: 7 });
  await screen.findByText('Logistics details');
  // A cancelled booking takes the bill out of the shipped ones, so the entry goes back from the
  // details to booking.
  report({ isCancel: true });
  await press('Book shipment');
  expect(currentRoute()).toMatchObject({
    name: 'SetLogistics',
    params: { id: pk, dwid: '2002', billType: BillType.Sale, addr: 'Main St 1', customerName: 'Ann' },
  });
  // The next test starts a new service, so the page must have its responses by then.
  await within(await screen.findByTestId('receiver')).findByText(/\d{3} \d{4} \d{4}$/);
  // A waybill entered by hand removes the entry altogether, under either label. The success page
  // lies beneath the logistics page at this moment, so hidden elements have to be searched too;
  // otherwise the check would pass without looking at it.
  report({ manually: true });
  expect(screen.queryByText(/Book shipment|Logistics details/, { includeHiddenElements: true })).toBeNull();
});

test('parcels for several customers are booked from a page that names their bills, one after the other', async () => {
  const dwid = '2002,2003';
  // Two bills for two customers. The ids and customers are joined by commas in the config, and the
  // merged route receives them in that form.
  const { pk, service } = await renderSuccess({ billType: BillType.SaleDeliver, dwid }, { bills: 2 });
  const [first, second] = pk.split(',');
  await press('Book shipment');
  await waitFor(() => expect(currentRoute().name).toBe('SetLogistics'));
  expect(currentRoute().params).toEqual({ id: pk, dwids: dwid, isMerge: true });
  await screen.findByText('Bills');

  // Back to the success page, whose entry the next step presses again.
  await act(async () => master_dispatch({ type: 'GO_BACK' }));
  const report = (billIds?: string) =>
    act(() => void EventBus.emit(EventTypes.LogisticsBillingSuccessed, { billIds }));
  // With the first bill shipped, one is left, so the second press opens the logistics page for
  // that bill alone instead of the merged page.
  report(first);
  await press('Book shipment');
  await waitFor(() => expect(currentRoute()).toMatchObject({ name: 'SetLogistics', params: { id: second } }));
  // The last request of the page, which must not reach the service of the next test.
  await waitFor(() => expect(service.callsOf(logisticsOps.merchantParams)).toHaveLength(2));
  // Now no bill is without a waybill, and the entry changes to the details while its page is still
  // covered by the logistics page.
  report(second);
  expect(screen.getByText('Logistics details', { includeHiddenElements: true })).toBeOnTheScreen();
});

test('a waybill number is stored on every bill, and a second one replaces its row', async () => {
  const { pk } = await renderSuccess(
    {
      billType: BillType.SaleDeliver,
      items: [{ title: 'Quantity', value: 6 }],
      bottomItems: [{ type: 'inputLogisNo', title: 'Enter waybill' }],
    },
    { bills: 2 },
  );
  // Two bills are open here, and sharing is not offered for them; the test for a single delivery
  // finds this entry.
  expect(screen.queryByText('Share Delivery')).toBeNull();
  // The first round appends a row after "Quantity" and the second replaces that row. A single
  // round would not show the difference.
  for (const number of ['111', '222']) {
    // The button ignores a second press within a second.
    await waitFor(() => {
      // Press and lookup are repeated together until the input appears, so a press that was
      // ignored is simply made again.
      fireEvent.press(screen.getByText('Enter waybill'));
      screen.getByPlaceholderText('One waybill no. for all these bills');
    });
    fireEvent.changeText(screen.getByPlaceholderText('One waybill no. for all these bills'), number);
    await press('Confirm');
    await screen.findByText(number);
  }
  expect(screen.queryByText('111')).toBeNull();
  // The original row must survive the replacement, which drops the last row and nothing else.
  expect(screen.getByText('Quantity')).toBeOnTheScreen();
  const api = container.resolve(SaleFlowApi);
  // Reads both bills back from the service, since the page itself shows a single row for all of
  // them. The second number must have replaced the first on each.
  for (const id of pk.split(',')) {
    expect((await api.fetchSalesBillFormSilently({ jsonparam: { pk: id } })).logis_billno).toBe('222');
  }
});

test('a single delivery can be printed, shared and exported', async () => {
  const payload = { target: '14437', title: 'Order', excelTitle: 'Order', exportPdf: 1 as const };
  const { pk } = await renderSuccess({
    billType: BillType.SaleDeliver,
    billNo: 'A1',
    bottomItems: [
      { type: 'print', title: 'Print', printType: PrintType.SaleDeliver },
      { type: 'exportPdf', title: 'PDF', payload },
    ],
  });
  // Lists show whether a bill was printed.
  const onChanged = jest.fn();
  const changes = saleDeliveryKind.event.addListener(onChanged);
  // The mock reports completion at once, without a printer, so the event that follows printing can
  // be observed.
  jest.spyOn(PrintSvc.prototype, 'printBill').mockImplementation(({ callback }) => callback?.());
  await press('Print');
  // The listener goes before the next steps, so the expectation covers printing alone.
  changes.remove();
  expect(onChanged.mock.calls).toEqual([[{ pk }]]);

  await press('Share Delivery');
  await screen.findByTestId('web-page');
  // The closing `&` makes the id match as a whole; without it a longer id that begins with the
  // same digits would pass as well.
  expect(shownPage.url).toContain(`vekBillType=28&vekBillPk=${pk}&`);
  fireEvent.press(screen.getByTestId('modal-close'));

  // The callback gets no error, then a file and its web address. The route expected below must
  // carry exactly these two, so it shows that the page passes them on.
  jest
    .spyOn(DocSvc.prototype, 'downloadPdf')
    .mockImplementation(async (_target, _params, done) => done(undefined, { uri: 'file:a' }, 'http://a'));
  await press('PDF');
  expect(currentRoute()).toEqual({
    name: 'PDF',
    params: { title: 'Bill no.: A1-Order', source: { uri: 'file:a' }, needShare: true, shareUrl: 'http://a' },
  });
});

test('which bills offer the electronic ticket and logistics', async () => {
  const { pk, service } = await renderSuccess(
    {},
    {
      // Both switches that `isShowETicket` reads are turned on before the app starts: one governs
      // sales, the other orders and deliveries.
      beforeLaunch(service) {
        const { params } = service.state.accountSet(service.login().extProps.bizUnitId);
        params.set('sc_shareUseNewWay', '1').set('sc_salesOrderShareUseNewWay', '1');
      },
    },
  );
  await screen.findByText('E-receipt');

  // With separate sales turned on, the delivery type decides about the ticket. Turned off, a
  // single delivery of either type would offer one, and the fourth case would fail.
  jest.spyOn(container.resolve(BizParamsStore), 'getUseSaleSeparate').mockReturnValue(true);
  // Each case lists a config, then whether the ticket and then whether logistics is expected. The
  // fifth repeats the third with two bills, which costs it the ticket but not the logistics.
  const cases: [BillSuccessConfig, ticket: boolean, logistics: boolean][] = [
    [{ billType: BillType.Sale, isAgencyPay: true }, true, false],
    [{ billType: BillType.SaleOrder }, true, false],
    [{ billType: BillType.SaleDeliver, deliverType: DeliverType.SaleOrder }, true, true],
    [{ billType: BillType.SaleDeliver, deliverType: DeliverType.Sale }, false, true],
    [{ billType: BillType.SaleDeliver, deliverType: DeliverType.SaleOrder, pk: '1,2' }, false, true],
    [{ billType: BillType.PurchaseBatch }, false, false],
  ];
  const store = container.resolve(BillSuccessStore);
  const offers = cases.map(([config]) => {
    // `setConfig` is used rather than `open`, so the cases send no requests that would disturb the
    // count at the end. The default `pk` comes first so that a case can override it.
    store.setConfig({ pk: '1', ...config });
    // The result has the shape of a case, so one comparison covers the whole table and a failure
    // shows which row differs.
    return [config, store.isShowETicket, store.showSetLogistics];
  });
  expect(offers).toEqual(cases);

  for (const billType of [BillType.SaleOrder, BillType.SaleDeliver]) await store.loadTicket(pk, billType);
  // The first '1' is the request the page made for its sales bill on opening. The loop then adds
  // '2' for the order and '1' for the delivery.
  expect(service.callsOf(paramOps.billTicket).map(({ params }) => params.type)).toEqual(['1', '2', '1']);
});
