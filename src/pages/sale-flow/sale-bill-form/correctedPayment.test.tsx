import { container } from '@client/base/container/storeContainer';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import type { SaleBillFormParams } from './SaleBillFormParams';

const api = () => container.resolve(SaleFlowApi);

/** Opens a bill of 50 that was paid, and charges 8 for the freight. */
async function chargeFreight(dwid: string, payments: object = { finpay_cash: 50 }) {
  const params: SaleBillFormParams = {};
  const details = [testLine({ sku: '10001_2_3', price: 50 })];
  await renderPage('SaleBillForm', params, {
    login: ENGLISH_LOGIN,
    async beforeOpen() {
      const jsonparam = { action: 'add' as const, dwid, details, ...payments };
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
  fireEvent.changeText(await screen.findByDisplayValue(/^[35]8$/), text);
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

test.each([
  ['all of it', { finpay_cash: 50 }, '8', 'Received: ¥58', { finpay_cash: '58', finpay_balance: '0' }],
  ['a part', { finpay_cash: 50 }, '5', 'Received: ¥55', { finpay_cash: '55', finpay_balance: '-3' }],
  ['more than that', { finpay_cash: 50 }, '20', 'Received: ¥70', { finpay_cash: '70', finpay_balance: '12' }],
  [
    'as much as was received before',
    { finpay_cash: 50 },
    '50',
    'Received: ¥50',
    { finpay_cash: '50', finpay_balance: '-8' },
  ],
  [
    'all of it, beside a further pay way',
    { finpay_cash: 30, finpay_card: 20 },
    '8',
    'Received: ¥58',
    { finpay_cash: '38', finpay_card: '20', finpay_balance: '0' },
  ],
])(
  'the money of now may be typed in place of the whole payment: %s',
  async (_, payments, typed, answer, stored) => {
    const saved = await chargeFreight('2002', payments);
    await enterCash(typed);
    await pressText('Save');
    await screen.findByText(`Is ¥${typed} in addition to the earlier ¥50?`);
    await pressText(answer);
    expect(await saved()).toMatchObject(stored);
  },
);
