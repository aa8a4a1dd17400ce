import { container } from '@client/base/container/storeContainer';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { PurchaseOrderApi } from '@/core/api/PurchaseOrderApi';

test('on a pad, a receipt of unknown outcome is read-only until the user gives it up', async () => {
  const order = { id: '' };
  const service = await renderPage('PurchaseBillByOrderForm', order, {
    pad: true,
    async beforeOpen() {
      const details = [testLine({ sku: '10001_2_3', num: 10, price: 20 })];
      const { savePurchaseOrderForm } = container.resolve(PurchaseOrderApi);
      order.id = (await savePurchaseOrderForm({ jsonparam: { action: 'add', dwid: '9001', details } })).pk;
    },
  });
  const quantity = 'sku_10001_0_num';
  await screen.findByTestId(quantity);
  await pressText('Settle');
  service.fail(purchaseBillOps.saveByOrder, 'disconnect', 99);
  await pressText('Save');
  await pressText('Confirm');
  await screen.findByText(/It is not known/);
  expect(screen.queryByTestId(quantity)).toBeNull();

  await pressText(/It is not known/);
  await pressText('Discard');
  await screen.findByTestId(quantity);
  await waitFor(() => expect(screen.queryByText(/It is not known/)).toBeNull());
});
