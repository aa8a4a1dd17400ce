/*
 * Drives the sales bill list as a rendered page against the local test service: reloading,
 * voiding, filtering by shop, and editing beside the list on a pad. Bills that a test needs are
 * saved in beforeOpen, so they exist before the list asks for its first page. A colleague's action
 * is played by changing the book directly, which the open page does not notice. The assertions
 * read the screen, the current route, or the calls that the service has recorded.
 */
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { saleBillOps } from '@client/contract/saleBills';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { bookOf } from '../../../../local-server/book/bookOf';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { ENGLISH_LOGIN, SECOND_SHOP_LOGIN } from '../../../../local-server/seed/accounts';
import { shops } from '../../../../local-server/seed/organisation';
import { testRequester } from '../../../../local-server/testRequester';

test('the list reloads when a sales bill has changed', async () => {
  const service = await renderPage('SaleBillList', undefined, { beforeOpen: (service) => service.reset() });
  // A load from the start asks for page '1', so these calls count the reloads and leave out any
  // further pages.
  const firstPages = () =>
    service.callsOf(saleBillOps.list).filter(({ params }) => params['curpageno'] === '1');
  // The opening request has to be recorded before the event is sent; otherwise the count of two
  // below could not be put down to the event.
  await waitFor(() => expect(firstPages()).toHaveLength(1));

  act(() => DeviceEventEmitter.emit(EventTypes.saleBillDidChangedSuccessEvent, { pk: '1' }));
  await waitFor(() => expect(firstPages()).toHaveLength(2));
});

test('voiding a bill from its row shows the one that it had offset as unpaid again', async () => {
  const details = [testLine({ sku: '10001_1_1', num: 3, price: 100 })];
  const customer = { action: 'add', dwid: '2002' } as const;
  await renderPage('SaleBillList', undefined, {
    async beforeOpen(service) {
      const send = testRequester(service);
      const { pk } = await send(saleBillOps.save, { jsonparam: { ...customer, details } });
      // This bill costs 3 × 100 = 300 but takes 600 in cash. The surplus of 300 settles the first
      // bill, which is named by its pk, hence the negative sum.
      const offset = { finpay_cash: 600, finpay_verifysum: -300, finpay_verifybillids: pk };
      await send(saleBillOps.save, { jsonparam: { ...customer, details, ...offset } });
    },
  });
  await screen.findAllByText(/^#XS/);
  // Counting before and after keeps the test independent of other unpaid bills in the list. The
  // first "Void" has to belong to the bill saved last, since only voiding that one reopens the
  // other.
  const unpaid = screen.queryAllByText('(Unpaid)').length;
  fireEvent.press(screen.getAllByText('Void')[0]!);
  fireEvent.press(await screen.findByText('Confirm'));
  await waitFor(() => expect(screen.queryAllByText('(Unpaid)')).toHaveLength(unpaid + 1));
});

test('a bill that a colleague has voided leaves the list when the user tries to void it', async () => {
  const service = await renderPage('SaleBillList', undefined);
  // Disabling through the book sends the page no event, so the row still offers "Void" for a bill
  // that is already void.
  const book = bookOf(service.state.accountSet('7001'));
  const [row] = await screen.findAllByText(/^#XS/);
  const title = String(row?.props.children);
  // The title holds '#', the bill number and the customer's name, so the bill is the one whose
  // number the title contains.
  const { id } = book.bills(saleKind).find(({ billno }) => title.includes(billno))!;
  book.disable(id);
  fireEvent.press(screen.getAllByText('Void')[0]!);
  await screen.findByText(/has been voided$/);
  await waitFor(() => expect(screen.queryByText(title)).toBeNull());
});

test("the manager of one shop sees whose the other shop's bills are, and can filter by either shop", async () => {
  const service = await renderPage('SaleBillList', undefined, {
    login: SECOND_SHOP_LOGIN,
    async beforeOpen(service) {
      const details = [testLine({ sku: '10001_1_1', num: 3, price: 100 })];
      // One bill is saved under each login, so that both shops have a row to tell apart.
      for (const login of [ENGLISH_LOGIN, SECOND_SHOP_LOGIN]) {
        const jsonparam = { action: 'add', dwid: '2002', details } as const;
        await testRequester(service, login)(saleBillOps.save, { jsonparam });
      }
    },
  });
  const [first = '', second = ''] = service.state
    .accountSet('7007')
    .table(shops)
    .all()
    .map(({ name }) => name);
  await screen.findAllByText(first);
  screen.getAllByText(second);

  fireEvent.press(screen.getByLabelText('Filter'));
  await pressText('Select shop');
  await waitFor(() => expect(currentRoute().name).toBe('ShopSelect'));
  await pressText(first);
  await waitFor(() => expect(currentRoute().name).toBe('SaleBillList'));
  // Choosing a shop only leads back to the list's route; the filter takes effect with this press.
  await pressText('Confirm');
  await waitFor(() => expect(screen.queryByText(second)).toBeNull());
  screen.getAllByText(first);
});

test('on a pad, a bill that a colleague voids while it is edited stays open, and only the reason is shown', async () => {
  const details = [testLine({ sku: '10001_1_1', num: 3, price: 100 })];
  // Declared outside the hook because the test voids this same bill after the form has been
  // opened.
  let id = '';
  const service = await renderPage('SaleBillList', undefined, {
    pad: true,
    login: ENGLISH_LOGIN,
    async beforeOpen(service) {
      const jsonparam = { action: 'add', dwid: '2002', details } as const;
      id = (await testRequester(service, ENGLISH_LOGIN)(saleBillOps.save, { jsonparam })).pk;
    },
  });
  fireEvent.press((await screen.findAllByText(/^#XS/))[0]!);
  fireEvent.press(await screen.findByTestId('bill_detail_edit_btn'));
  await screen.findByTestId('spu_10001');
  fireEvent.changeText(screen.getByLabelText('Note'), 'Call first');
  // Voided only once the form holds an unsaved note, so that saving is the first step to learn of
  // it.
  bookOf(service.state.accountSet('7007')).disable(id);
  // Hidden rows count as well, so the number does not change merely because something covers the
  // list.
  const rows = () => screen.queryAllByText(/^#XS/, { includeHiddenElements: true }).length;
  const before = rows();
  // The first "Save" opens the side panel, and the second one, pressed there, meets the refusal.
  await pressText('Save');
  await screen.findByTestId('side-panel');
  await pressText('Save');
  await screen.findByText(/has been voided/);
  await waitFor(() => expect(rows()).toBe(before - 1));
  // The void bill has left the list, yet its form must neither close nor ask about unsaved
  // changes. The note typed earlier is still there after the reason has been confirmed.
  expect(screen.queryByText(/Leave anyway/)).toBeNull();
  screen.getByText(/“Copy”/);
  await pressText('Confirm');
  await screen.findByDisplayValue('Call first');
});
