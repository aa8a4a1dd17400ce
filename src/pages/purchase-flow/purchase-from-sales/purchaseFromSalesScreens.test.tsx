/*
 * Runs the form that turns the needs of sale orders into purchase orders, as rendered pages
 * against the local server. openNeeds books a sale order first and then opens the form at the
 * provider of the sold style. The tests go on from there by pressing texts, and check the request
 * that was sent or what the page still shows.
 */
import { container } from '@client/base/container/storeContainer';
import { orderNeedOps } from '@client/contract/purchaseOrders';
import { saleOrderOps } from '@client/contract/saleOrders';
import { AppMode } from '@client/contract/values';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { AppStore } from '@/core/app/AppStore';
import { bookOf, emptyBookOf } from '../../../../local-server/book/bookOf';
import { purchaseOrderKind } from '../../../../local-server/book/kinds/purchaseOrder';
import { saleOrderKind } from '../../../../local-server/book/kinds/saleOrder';
import { followingLine } from '../../../../local-server/book/progress';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { styles } from '../../../../local-server/seed/goods';
import { partners } from '../../../../local-server/seed/partners';
import { testRequester } from '../../../../local-server/testRequester';

/** Opens the form for 10 pieces that a customer has ordered of a style. */
async function openNeeds(beforeOpen?: () => void) {
  // Filled in beforeLaunch, because the name is read from the tables of the started server; it is
  // pressed below to reach that provider's needs.
  let provider = '';
  const service = await renderPage('PurchaseOrderBySaleOrderList', undefined, {
    login: ENGLISH_LOGIN,
    async beforeLaunch(started) {
      const set = started.state.accountSet('7007');
      emptyBookOf(set);
      provider = set.table(partners).get(set.table(styles).get('10003').dwid).name;
      // The sku belongs to style 10003, the same style whose provider is looked up above and whose
      // row is awaited below.
      const details = [testLine({ sku: '10003_2_3', num: 10 })];
      await testRequester(started, ENGLISH_LOGIN)(saleOrderOps.save, {
        jsonparam: { action: 'add', clientid: '2002', details },
      });
    },
    beforeOpen,
  });
  await pressText(provider);
  await screen.findByTestId('spu_10003');
  return service;
}

test('a warehouse orders from the provider what a sale order needs, with or without the stock', async () => {
  const service = await openNeeds(() =>
    runInAction(() => {
      container.resolve(AppStore).currentMode = AppMode.WMS_PRO;
    }),
  );
  // The switch is on when the order is saved, and the full 10 pieces are still expected in the
  // request.
  fireEvent(screen.getByTestId('provider_order_deduct_inventory_switch'), 'valueChange', true);
  await pressText('Save');
  await waitFor(() => expect(currentRoute().name).toBe('BillSuccess'));
  const sent = service.callsOf(orderNeedOps.save).at(-1)?.params['jsonparam'];
  expect(sent).toMatchObject({ details: [{ num: 10 }] });
});

test('what a colleague has ordered meanwhile is gone once the form is opened again', async () => {
  const service = await openNeeds();
  const book = bookOf(service.state.accountSet('7007'));
  const sold = book.validBills(saleOrderKind)[0]!;
  // Each line follows its sale line with the whole quantity, so 10 of 10 pieces are ordered and no
  // need is left.
  const lines = sold.lines.map((line) => followingLine(sold, line, line.num));
  // Posted straight into the server's book under another operator, so the form that is already
  // open still shows the old need when Save is pressed.
  book.post(purchaseOrderKind, { shopId: '1', lines }, { operatorId: '102' });
  await pressText('Save');
  await screen.findByText(/saved for .* meanwhile, by Laura Bennett/);
  await pressText('Open it again');
  // queryByTestId gives null for a missing element, where getByTestId would throw.
  await waitFor(() => expect(screen.queryByTestId('spu_10003')).toBeNull());
});
