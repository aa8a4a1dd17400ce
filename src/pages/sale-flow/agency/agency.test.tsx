/*
 * Renders the screens around cash on delivery with a test service and drives them by their visible
 * texts. The tests follow bills from selection to the callback, receipts through cancellation, and
 * the company and waybill through payment and editing. Where a user may not see amounts, they
 * check both that the figure is masked and that the real one still reaches the caller.
 */
import { container } from '@client/base/container/storeContainer';
import { billPaymentOps } from '@client/contract/billPayments';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ENGLISH_LOGIN, SEPARATE_DELIVERY_LOGIN } from '../../../../local-server/seed/accounts';

test('the checked bills are summed exactly and handed back', async () => {
  // The third bill has no amount and counts as zero, yet it is handed back with the others. Binary
  // addition of 0.1 and 0.2 would give 0.30000000000000004, hence the check for exactly '0.30'.
  const dataList = [{ id: '1', finpayagency: '0.1' }, { id: '2', finpayagency: '0.2' }, { id: '3' }];
  const completeHanlder = jest.fn();
  const service = await renderPage(
    'SaleBillAgencyVerfitySelectList',
    { logisDwid: '7', completeHanlder },
    { beforeOpen: (started) => started.change(billPaymentOps.agencyBills, { dataList }) },
  );
  // The bills have to be on screen before "Select all" can pick them up.
  await screen.findByText('¥0.1');
  fireEvent.press(screen.getByText('Select all'));
  fireEvent.press(screen.getByText('Confirm'));
  expect(completeHanlder).toHaveBeenCalledWith(dataList, '0.30');
  expect(service.callsOf(billPaymentOps.agencyBills)[0]?.params).toMatchObject({ logisDwid: '7' });
});

test('a user without the right to sales amounts chooses bills without seeing them', async () => {
  const completeHanlder = jest.fn();
  await renderPage(
    'SaleBillAgencyVerfitySelectList',
    { logisDwid: '7', completeHanlder },
    {
      beforeOpen(service) {
        // The right is withdrawn before the page opens, so the amounts are masked from the first
        // render.
        container.resolve(BizParamsStore).updateSensitiveField('salesshowmoney', '0');
        service.change(billPaymentOps.agencyBills, { dataList: [{ id: '1', finpayagency: '12.5' }] });
      },
    },
  );
  // A single bill leads to two masked amounts on this page.
  await waitFor(() => expect(screen.getAllByText('***')).toHaveLength(2));
  fireEvent.press(screen.getByText('Select all'));
  expect(screen.queryByText(/12\.5/)).toBeNull();
  fireEvent.press(screen.getByText('Confirm'));
  // Masking concerns the display alone: the handler still gets the true sum, with two decimals.
  expect(completeHanlder.mock.calls[0][1]).toBe('12.50');
});

test('a receipt leaves the list only once it is cancelled', async () => {
  const service = await renderPage('Finance', undefined);
  await pressText('COD offset records');
  // The number of "Void" buttons stands for the number of receipts, including buttons that are
  // hidden from view.
  const actions = () => screen.queryAllByText('Void', { includeHiddenElements: true });
  const cancel = async () => {
    fireEvent.press(actions()[0]!);
    fireEvent.press(await screen.findByText('Confirm'));
  };
  await waitFor(() => expect(actions().length).toBeGreaterThan(0));
  const count = actions().length;

  // A refused cancellation must show the service's message and leave the receipt listed.
  service.fail(billPaymentOps.cancelAgencyReceipt, { code: -1, msg: 'is locked' });
  await cancel();
  await screen.findByText('is locked');
  fireEvent.press(screen.getByText('Confirm'));
  // The message has to be gone before the next attempt, because `cancel` looks for a single
  // "Confirm" and would fail on two.
  await waitFor(() => expect(screen.queryByText('is locked')).toBeNull());
  expect(actions()).toHaveLength(count);
  // The same receipt is tried again and now leaves the list, so the earlier failure has not
  // blocked it.
  await cancel();
  await waitFor(() => expect(actions()).toHaveLength(count - 1));

  // Even with lost answers the receipt must go, which makes two fewer than at the start.
  service.loseAnswer(billPaymentOps.cancelAgencyReceipt, 3);
  await cancel();
  await waitFor(() => expect(actions()).toHaveLength(count - 2));
});

/**
 * Takes the last match, as the same text may also occur earlier in the tree, for instance on a
 * screen underneath.
 */
const press = async (text: string | RegExp) => fireEvent.press((await screen.findAllByText(text)).at(-1)!);

/** Buttons ignore a press within a second of their previous one. */
const pressUntil = (text: string, isDone: () => boolean) =>
  waitFor(() => {
    // The condition is checked before pressing, so nothing is pressed once the goal is reached.
    // The failing `expect` is what makes `waitFor` try again.
    if (!isDone()) for (const button of screen.queryAllByText(text)) fireEvent.press(button);
    expect(isDone()).toBe(true);
  });

test('a payment takes what a logistics company collects, and drops it with the amount', async () => {
  const save = jest.fn(async () => {});
  // The negative `oweMoney` is a debt of 60, which the payment proposes as the amount to collect.
  await renderPage(
    'CollectPayment',
    { isFromBill: false, billId: '1', oweMoney: '-60', save },
    { login: SEPARATE_DELIVERY_LOGIN },
  );
  await press('COD');
  // Confirming without a company must bring up the request to select one.
  await press('Confirm');
  expect(await screen.findAllByText(/^Select logistics company/i)).not.toHaveLength(0);
  await press(/^Logistics company/);
  await press('Swift Parcel');
  await pressUntil('Confirm', () => currentRoute().name === 'CollectPayment');
  await pressUntil('Received: ¥60 / Settled', () => save.mock.calls.length > 0);
  expect(save).toHaveBeenCalledWith(
    expect.objectContaining({ agency: '60', finpay_agency: '60', show_logis_dwid: 'Swift Parcel' }),
  );
});

test('cash on delivery that is entered on a saved bill keeps its waybill number', async () => {
  // The page receives this object before the bill exists; `beforeOpen` fills in the id once the
  // bill is saved.
  const params = { id: '' };
  await renderPage('SaleBillForm', params, {
    login: ENGLISH_LOGIN,
    beforeLaunch: ({ state }) => state.accountSet('7007').params.set('sales_agency_mode', '2'),
    async beforeOpen() {
      const jsonparam = {
        action: 'add' as const,
        dwid: '2002',
        details: [testLine({ sku: '10001_1_1', price: 50 })],
        logis_billno: 'W1',
      };
      params.id = (await container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam })).pk;
    },
  });
  await screen.findByTestId('spu_10001');
  fireEvent.press(screen.getByTestId('amount_finpay_agency'));
  // The number was stored with the bill and never typed here, so finding it in the editor shows
  // that it was carried over.
  await screen.findByDisplayValue('W1');
});

test('in the settlement with a logistics company, a charge is taken off what it pays over', async () => {
  await renderPage('SaleBillAgencyVertify', undefined, { login: ENGLISH_LOGIN });
  await press(/^Other charges/);
  await screen.findByLabelText('Freight');
  // The hints are compared at both ends of the list: the first charge is deducted, the last one
  // added.
  const hints = screen.getAllByText(/what you receive$/).map(({ props }) => props.children);
  expect([hints[0], hints.at(-1)]).toEqual(['Taken off what you receive', 'Added to what you receive']);
  // The wording about a total must not appear here, since charges change what is received.
  expect(screen.queryByText(/the total$/)).toBeNull();
});

test('a user without the right to sales amounts confirms the proposed amount without seeing it', async () => {
  const completeHandler = jest.fn();
  const data = { finpay_agency: '77.5', totalsum: 77.5, logis_dwid: 1, show_logis_dwid: 'Swift' };
  await renderPage('SaleBillAgencyEdit', { data, completeHandler }, { login: '13800000017' });
  // The mask is a placeholder, so the field itself holds no text that would reveal 77.5.
  await screen.findByPlaceholderText('***');
  expect(screen.queryByDisplayValue('77.5')).toBeNull();
  await press('Confirm');
  // Confirming without typing must return the proposed amount, not the blank that the user sees.
  await waitFor(() =>
    expect(completeHandler).toHaveBeenCalledWith(expect.objectContaining({ finpay_agency: '77.5' })),
  );
});

test('leaving the editor without a result reports that once', async () => {
  const [completeHandler, editCompletedHandler] = [jest.fn(), jest.fn()];
  const data = { finpay_agency: 60, totalsum: 60, logis_dwid: 1, show_logis_dwid: 'Swift' };
  await renderPage('SaleBillAgencyEdit', { data, completeHandler, editCompletedHandler });
  fireEvent.press(await screen.findByLabelText('Back'));
  await waitFor(() => expect(editCompletedHandler).toHaveBeenCalledTimes(1));
  // Going back yields no result, so only the handler for the end of editing may run.
  expect(completeHandler).not.toHaveBeenCalled();
});
