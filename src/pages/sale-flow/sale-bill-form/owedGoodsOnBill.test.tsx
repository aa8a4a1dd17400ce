import { container } from '@client/base/container/storeContainer';
import { screen } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { SEPARATE_DELIVERY_LOGIN } from '../../../../local-server/seed/accounts';

test('owed goods that are taken off on a new bill lower its payment', async () => {
  const customerItem = { id: '2002', name: 'Ann' };
  await renderPage(
    'SaleBillForm',
    { customerItem, skus: [testLine({ sku: '10002_1_1', price: 5000 })] },
    { pad: true, login: SEPARATE_DELIVERY_LOGIN },
  );
  await screen.findByTestId('spu_10002');
  const api = container.resolve(SaleFlowApi);
  const details = [testLine({ sku: '10001_1_1', num: 2, price: 20 })];
  await api.saveSalesBillForm({ jsonparam: { action: 'add', dwid: customerItem.id, details } });
  await pressText('Owed goods');
  await pressText('Clear all owed goods');
  await screen.findByText(/2 pcs/);
  await pressText('Confirm');
  await screen.findByTestId('spu_10001');
  // The total, and what is received.
  expect(screen.queryAllByText('¥4,960')).toHaveLength(2);
});
