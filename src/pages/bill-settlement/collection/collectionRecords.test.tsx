/*
 * Voids a payment on its record page after it was already disabled in the server's book. The bill
 * and the payment that settles it are saved through the local server before the page opens, and
 * the test then checks the message, the route and the event that makes the bill's pages reload.
 */
import { saleBillOps } from '@client/contract/saleBills';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { saleKind } from '@/billing/kinds/sale';
import { testLine } from '@/billing/lines/testLines';
import { bookOf } from '../../../../local-server/book/bookOf';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { testRequester } from '../../../../local-server/testRequester';

test('a payment that a colleague has voided is not offered any longer, and its bill loads again', async () => {
  // The ids exist only once `beforeOpen` has saved both bills, so it fills in this same object
  // before the page reads it.
  const params = { billId: '', billData: { pk: '', totalsum: 50, finpay_paysum: 50 } };
  let paymentId = '';
  const service = await renderPage('CollectionRecordScreen', params, {
    login: ENGLISH_LOGIN,
    async beforeOpen(local) {
      const send = testRequester(local, ENGLISH_LOGIN);
      const bill = { action: 'add' as const, dwid: '2002' };
      const details = [testLine({ sku: '10001_2_3', num: 1, price: 50 })];
      const { pk = '' } = await send(saleBillOps.save, { jsonparam: { ...bill, details } });
      // Negative because the customer owes the bill: 50 in cash against -50 leaves nothing open.
      const settled = { finpay_verifysum: -50, finpay_verifybillids: pk, finpayVerifybillids: pk };
      const payment = { ...bill, details: [], cash: 50, ...settled };
      paymentId = String((await send(saleBillOps.save, { jsonparam: payment })).pk);
      Object.assign(params, { billId: pk, billData: { ...params.billData, pk } });
    },
  });
  const changed = jest.spyOn(saleKind.event, 'emit');
  await screen.findByText('Void');
  // Disabled directly in the book, so the open page does not know and still offers the button.
  bookOf(service.state.accountSet('7007')).disable(paymentId);
  fireEvent.press(screen.getByText('Void'));
  await screen.findByText(/¥50 of debt ¥50 goes back to the customer by cash/);
  await pressText('Confirm');
  await screen.findByText(/has been voided/);
  await waitFor(() => expect(currentRoute().name).not.toBe('CollectionRecordScreen'));
  // Exact equality: one event, carrying only the bill's id.
  expect(changed.mock.calls).toEqual([[{ pk: params.billId }]]);
});
