/*
 * Renders the receipt page of a purchase order against the local service, and checks what the user
 * sees and what is sent. `openReceipt` stores an order through the API and opens the page on it.
 * The service that it returns can make requests fail and lists those that were made. Checks of a
 * sent receipt read the last `saveByOrder` call.
 */
import { container } from '@client/base/container/storeContainer';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { PurchaseOrderApi } from '@/core/api/PurchaseOrderApi';
import { ENGLISH_KEEPER_LOGIN } from '../../../../local-server/seed/accounts';
import { WAREHOUSE } from '../../../../local-server/seed/params';

/** Stores an order, and opens the receipt of its goods. */
async function openReceipt(
  { num = 10, ...fields }: { finpay_cash?: number; num?: number; invid?: string },
  options: { pad?: boolean; login?: string },
) {
  // The order gets its id only in `beforeOpen`, after the page's parameters were handed over. So
  // this object must be filled in place: a new one would not reach the page.
  const order = { id: '' };
  return renderPage('PurchaseBillByOrderForm', order, {
    ...options,
    async beforeOpen() {
      const details = [testLine({ sku: '10001_2_3', num, price: 20 })];
      const { savePurchaseOrderForm } = container.resolve(PurchaseOrderApi);
      const jsonparam = { action: 'add', dwid: '9001', details, ...fields } as const;
      order.id = (await savePurchaseOrderForm({ jsonparam })).pk;
    },
  });
}

test('on a pad, a receipt of unknown outcome is read-only until the user gives it up', async () => {
  const service = await openReceipt({}, { pad: true });
  const quantity = 'sku_10001_0_num';
  await screen.findByTestId(quantity);
  // The pattern matches the delete buttons of styles (`spu_`) and of lines (`sku_`).
  expect(screen.getAllByTestId(/^s[kp]u_.*_delete$/)).toHaveLength(2);
  await pressText('Settle');
  // So many failures outlast repeated attempts, and the outcome stays unknown.
  service.fail(purchaseBillOps.saveByOrder, 'disconnect', 99);
  await pressText('Save');
  await pressText('Confirm');
  await screen.findByText(/It is not known/);
  expect(screen.queryByTestId(quantity)).toBeNull();
  expect(screen.queryAllByTestId(/^s[kp]u_.*_delete$/)).toEqual([]);

  // Discarding drops the kept receipt and loads the order again, which brings the editable
  // quantity back.
  await pressText(/It is not known/);
  await pressText('Discard');
  await screen.findByTestId(quantity);
  await waitFor(() => expect(screen.queryByText(/It is not known/)).toBeNull());
});

test('the settlement of a receipt names the deposit that was paid on its order', async () => {
  await openReceipt({ finpay_cash: 55 }, {});
  await screen.findByTestId('spu_10001');
  screen.getByText('To receive: 10');
  await pressText('Settle');
  await screen.findByText(/^Deposit of ¥55 not used/);
});

test('an amount typed for returned goods is asked about, as on a purchase bill', async () => {
  // Ten returned pieces at 20 make a total of -200, so a typed 20 has the opposite sign. Choosing
  // "Received" sends it as -20.
  const service = await openReceipt({ num: -10 }, {});
  await screen.findByTestId('spu_10001');
  await pressText('Settle');
  fireEvent.changeText(await screen.findByTestId('amount_finpay_cash'), '20');
  await pressText('Save');
  await pressText('Received: ¥20');
  await waitFor(() =>
    expect(service.callsOf(purchaseBillOps.saveByOrder).at(-1)?.params.jsonparam).toMatchObject({
      finpay_cash: -20,
    }),
  );
});

test('a keeper sees that counted goods enter the stock of the shop that ordered them, and changes that', async () => {
  const service = await openReceipt({ invid: '1' }, { login: ENGLISH_KEEPER_LOGIN });
  await pressText('Match all');
  await pressText('Confirm');
  await pressText('Receiving shop');
  await pressText('Dock Warehouse');
  // The new shop must be on the form before the save, which takes `invid` from there.
  await waitFor(() => expect(screen.getByTestId('item_invid')).toHaveTextContent(/Dock Warehouse/));
  await pressText('Save');
  await waitFor(() =>
    expect(service.callsOf(purchaseBillOps.saveByOrder).at(-1)?.params.jsonparam).toMatchObject({
      invid: WAREHOUSE,
    }),
  );
});

test('on a pad, the head of a receipt names the receiving shop if it is not the own one', async () => {
  await openReceipt({ invid: '2' }, { pad: true });
  expect(await screen.findByTestId('item_invid')).toHaveTextContent(/意法二店/);
});
