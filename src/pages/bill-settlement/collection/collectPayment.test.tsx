/*
 * Drives the payment page and the list of bills to offset through their rendered controls, against
 * the local server. Each test renders its own page, and the checks look at the screen, the current
 * route and, for saved payments, the server's book. Data that a list must show on its first load
 * is posted in `beforeOpen`.
 */
import { saleBillOps } from '@client/contract/saleBills';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { bookOf } from '../../../../local-server/book/bookOf';
import { collectionKind } from '../../../../local-server/book/kinds/collection';
import { openingBalanceKind } from '../../../../local-server/book/kinds/openingBalance';
import { partners } from '../../../../local-server/seed/partners';
import { testRequester } from '../../../../local-server/testRequester';

// The server books the 50 although its answers are lost, so the later attempt with 40 must neither
// book a second payment nor replace the first. The page may close then, but the user has to learn
// that the 40 was not taken.
test('a payment whose response was lost is booked once, and the user is told that later changes are not saved', async () => {
  const completeCallBack = jest.fn();
  const customer = { id: '2002', name: 'Aurora', balance: '-50' };
  const service = await renderPage('CollectPayment', { customer, isFromBill: false, completeCallBack });
  // A function, because the book has to be read again after the saves.
  const collections = () => bookOf(service.state.accountSet('7001')).validBills(collectionKind);
  const before = collections().length;
  /** The button ignores a press within a second of the previous one. */
  const save = (attempts: number) =>
    waitFor(() => {
      // Calls are counted from the start of the test, so `save(4)` after `save(3)` waits for one
      // more call. `waitFor` repeats the press while calls are still short of the target, and one
      // call too many fails the exact comparison.
      const calls = () => service.callsOf(saleBillOps.save).length;
      if (calls() < attempts) fireEvent.press(screen.getByTestId('collect_save_btn'));
      expect(calls()).toBe(attempts);
    });

  await screen.findByText('Aurora (Debt ¥50)');
  fireEvent.changeText(await screen.findByTestId('amount_finpay_cash'), '50');
  // One attempt and its two retries.
  service.loseAnswer(saleBillOps.save, 3);
  await save(3);
  fireEvent.press(await screen.findByText('Confirm'));
  // The failed save must leave the page open with the amount still entered, so that the user can
  // try again.
  expect(currentRoute().name).toBe('CollectPayment');
  expect((await screen.findByTestId('amount_finpay_cash')).props['value']).toBe('50');

  fireEvent.changeText(screen.getByTestId('amount_finpay_cash'), '40');
  await save(4);
  await waitFor(() => expect(completeCallBack).toHaveBeenCalled());
  await screen.findByText(/What you have changed since is not saved/);
  expect(currentRoute().name).not.toBe('CollectPayment');
  // The book may already hold collections, hence the slice. The array has to match in length too,
  // so a second new payment would fail here.
  expect(collections().slice(before)).toMatchObject([{ payments: [{ amount: '50' }] }]);
});

test('going back asks before an entered payment is dropped', async () => {
  await renderPage('CollectPayment', { customer: { id: '2002', name: 'Aurora' }, isFromBill: false });
  fireEvent.changeText(await screen.findByTestId('amount_finpay_cash'), '20');
  fireEvent.press(screen.getByTestId('header_back'));
  await screen.findByText(/Leave anyway/);
  expect(currentRoute().name).toBe('CollectPayment');
});

test('the customer who is chosen for a payment is named without a phone number', async () => {
  await renderPage('CollectPayment', { isFromBill: false });
  // Without a customer in the params the user picks one first. The pattern finds rows whose text
  // ends in a phone number, and the part before the first comma is the name.
  const [row] = await screen.findAllByText(/, \d{3} \d{4} \d{4}$/);
  const [name] = String(row!.props['children']).split(', ');
  fireEvent.press(row!);
  // The bracket has to follow the name directly, so a phone number in between would break the
  // match.
  await screen.findByText(`${name} (Debt`, { exact: false });
});

test("the bills to offset are counted, and name their customer where it isn't the one that pays", async () => {
  const [parent, branch] = [
    { id: '2060', name: 'Harbour Chain' },
    { id: '2061', name: 'Harbour Pier' },
  ];
  await renderPage(
    'VertifyListNew',
    { dwid: parent.id, customer: parent, completeHanlder: jest.fn() },
    {
      async beforeOpen(service) {
        const set = service.state.accountSet('7001');
        for (const { id, name } of [parent, branch]) {
          set.table(partners).change(id, { name });
          // Debts of 11, 12 and 13 differ so that each row can be found by its amount alone.
          const details = [testLine({ sku: '10001_1_1', num: 1, price: id === parent.id ? 11 : 12 })];
          await testRequester(service)(saleBillOps.save, { jsonparam: { action: 'add', dwid: id, details } });
        }
        // An opening balance has no goods, which is why its row must show no piece count.
        const earlier = { shopId: '1', partnerId: parent.id, total: '13' };
        bookOf(set).post(openingBalanceKind, earlier, { operatorId: '101' });
      },
    },
  );
  // The end anchor keeps a debt of 11 from also matching 11.5 or 110.
  const rowWith = (debt: string) => screen.findByRole('checkbox', { name: new RegExp(`Debt: ¥${debt}$`) });
  expect(await rowWith('12')).toHaveTextContent(/Harbour Pier/);
  expect(await rowWith('11')).not.toHaveTextContent(/Harbour/);
  expect(await rowWith('11')).toHaveTextContent(/1 pcs/);
  expect(await rowWith('13')).not.toHaveTextContent(/pcs/);
  await screen.findByText(/^[1-9]\d* bills to offset$/);
});
