import { container } from '@client/base/container/storeContainer';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import type { SaleBillFormParams } from './SaleBillFormParams';

const api = () => container.resolve(SaleFlowApi);

/** Opens a bill of 50 that was paid in cash, and charges 8 for the freight. */
async function chargeFreight(dwid: string) {
  const params: SaleBillFormParams = {};
  const details = [testLine({ sku: '10001_2_3', price: 50 })];
  await renderPage('SaleBillForm', params, {
    login: ENGLISH_LOGIN,
    async beforeOpen() {
      const jsonparam = { action: 'add' as const, dwid, details, finpay_cash: 50 };
      params.id = (await api().saveSalesBillForm({ jsonparam })).pk;
    },
  });
  await screen.findByTestId('spu_10001');
  await pressText('Other charges');
  fireEvent.changeText(await screen.findByLabelText('Freight'), '8');
  fireEvent.press(screen.getByLabelText('Back'));
  await screen.findByText('To collect now:');
  return async () => {
    await waitFor(() => expect(currentRoute().name).toBe('BillSuccess'));
    return api().fetchSalesBillFormSilently({ jsonparam: { pk: params.id ?? '' } });
  };
}

const enterCash = async (text: string) => {
  fireEvent.press(screen.getByTestId('amount_finpay_cash'));
  fireEvent.changeText(await screen.findByDisplayValue('58'), text);
  await pressText('Confirm');
};

test.each([
  ['received', 'Change payment', '58', '0'],
  ['put on the balance', '¥8 to balance', '50', '-8'],
])('what a correction adds to a paid bill is %s, as the user answers', async (_, answer, cash, left) => {
  const saved = await chargeFreight('2002');
  await pressText('Save');
  await screen.findByText('Change the payment from ¥50 to ¥58?');
  await pressText(answer);
  expect(await saved()).toMatchObject({ finpay_cash: cash, finpay_balance: left });
});

test('the sum to collect now may be typed in place of the whole payment', async () => {
  const saved = await chargeFreight('2002');
  await enterCash('8');
  await pressText('Save');
  await screen.findByText('Is ¥8 in addition to the earlier ¥50?');
  await pressText(/Received: ¥58/);
  expect(await saved()).toMatchObject({ finpay_cash: '58', finpay_balance: '0' });
});
