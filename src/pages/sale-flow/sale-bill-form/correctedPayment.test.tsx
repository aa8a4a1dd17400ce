import { container } from '@client/base/container/storeContainer';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import type { SaleBillFormParams } from './SaleBillFormParams';

const api = () => container.resolve(SaleFlowApi);

/** Opens a bill of 50 that was paid in cash. */
async function openPaid() {
  const params: SaleBillFormParams = {};
  const details = [testLine({ sku: '10001_2_3', price: 50 })];
  await renderPage('SaleBillForm', params, {
    login: ENGLISH_LOGIN,
    async beforeOpen() {
      const jsonparam = { action: 'add' as const, dwid: '2002', details, finpay_cash: 50 };
      params.id = (await api().saveSalesBillForm({ jsonparam })).pk;
    },
  });
  await screen.findByText('Earlier payments: Cash ¥50');
  return async () => {
    await waitFor(() => expect(currentRoute().name).toBe('BillSuccess'));
    const saved = await api().fetchSalesBillFormSilently({ jsonparam: { pk: params.id ?? '' } });
    return [saved.finpay_cash, saved.finpay_card, saved.finpay_balance].map((sum) => Number(sum ?? 0));
  };
}

async function chargeFreight() {
  await pressText('Other charges');
  fireEvent.changeText(await screen.findByLabelText('Freight'), '8');
  fireEvent.press(screen.getByLabelText('Back'));
  await screen.findByText('To collect now:');
}

const shown = (way: string) => screen.getByTestId(`amount_finpay_${way}`);

/** Types an amount into a pay field, which holds `before`. */
async function enter(way: string, before: string, text: string) {
  fireEvent.press(shown(way));
  fireEvent.changeText((await screen.findAllByDisplayValue(before)).at(-1)!, text);
  await pressText('Confirm');
}

test.each([
  ['Received: ¥8', [58, 0, 0]],
  ['Not received: ¥8 debt', [50, 0, -8]],
])('freight that is added to a paid bill is booked as the user answers: %s', async (answer, expected) => {
  const saved = await openPaid();
  await chargeFreight();
  await pressText('Save');
  await screen.findByText('To collect now: ¥8 by cash');
  await pressText(answer);
  expect(await saved()).toEqual(expected);
});

test('a typed amount is added to the earlier payment', async () => {
  const saved = await openPaid();
  await chargeFreight();
  await enter('cash', '8', '5');
  await pressText('Save');
  expect(await saved()).toEqual([55, 0, -3]);
});

test('an amount that is typed while nothing is open may say how the earlier payment was made', async () => {
  const saved = await openPaid();
  await enter('card', '', '50');
  await pressText('Save');
  await screen.findByText('In advance: ¥50');
  await pressText('By card, not in cash: ¥50');
  expect(await saved()).toEqual([0, 50, 0]);
});

test('"Correct" puts the earlier payment into the fields', async () => {
  const saved = await openPaid();
  await chargeFreight();
  expect(shown('cash')).toHaveTextContent('8');
  await pressText('Correct');
  expect(shown('cash')).toHaveTextContent('50');
  await enter('card', '', '20');
  await pressText('Done');
  await screen.findByText('Earlier payments: Cash ¥30, Card ¥20');
  await enter('card', '', '8');
  await pressText('Save');
  expect(await saved()).toEqual([30, 28, 0]);
});
