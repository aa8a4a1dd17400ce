import { container } from '@client/base/container/storeContainer';
import { customerOps } from '@client/contract/customers';
import { saleBillOps } from '@client/contract/saleBills';
import { selectMatOps } from '@client/contract/selectMats';
import { tellScan } from '@client/vek-component/scan/scanChannel';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { collectionKind } from '../../../../local-server/book/kinds/collection';
import { payment } from '../../../../local-server/book/payments';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../../local-server/TestShop';
import type { TestService } from '../../../../local-server/testing';
import type { SaleBillFormParams } from './SaleBillFormParams';

const api = () => container.resolve(SaleFlowApi);
const LOW_STOCK = { code: -1, msg: 'Low stock', msgId: 'stock', enableSkip: 1 };

interface PaidBill {
  dwid?: string;
  pieces?: number;
  showsMoney?: boolean;
  pad?: boolean;
  beforeOpen?(service: TestService): unknown;
}

/** Opens a bill that was paid in cash. A piece costs 50. */
async function openPaid({ dwid = '2002', pieces = 1, showsMoney = true, pad, beforeOpen }: PaidBill = {}) {
  const params: SaleBillFormParams = {};
  const details = [testLine({ sku: '10001_2_3', price: 50, num: pieces })];
  await renderPage('SaleBillForm', params, {
    login: ENGLISH_LOGIN,
    pad,
    async beforeOpen(service) {
      const jsonparam = { action: 'add' as const, dwid, details, finpay_cash: 50 * pieces };
      params.id = (await api().saveSalesBillForm({ jsonparam })).pk;
      await beforeOpen?.(service);
      if (!showsMoney) container.resolve(BizParamsStore).updateRoleParam('show_money', '0');
    },
  });
  if (showsMoney && !pad) await screen.findByText('Earlier payments: Cash ¥50');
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

async function setQuantity(quantity: string) {
  fireEvent.press(await screen.findByTestId('sku_10001_0'));
  fireEvent.changeText(await screen.findByTestId('line_num'), quantity);
  fireEvent.press(screen.getByTestId('line_save'));
}

const shown = (way: string) => screen.getByTestId(`amount_finpay_${way}`, { includeHiddenElements: true });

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

test.each([
  [['Received: ***'], [100, 0, 0]],
  [
    ['Not received: *** debt', 'Save anyway'],
    [50, 0, -50],
  ],
])('a clerk who sees no amounts is asked about a piece that nobody owes: %s', async (answers, expected) => {
  const saved = await openPaid({ dwid: '', showsMoney: false });
  await setQuantity('2');
  await pressText('Save');
  await screen.findByText('To collect now: *** by cash');
  for (const answer of answers) await pressText(answer);
  expect(await saved()).toEqual(expected);
});

test.each([
  ['3', 'Received: ***', [150, 0, 0]],
  ['3', 'Not received: *** debt', [100, 0, -50]],
  ['1', 'Paid back: ***', [50, 0, 0]],
  ['1', 'Not paid back: *** credit', [100, 0, 50]],
])('a clerk who sees no amounts is asked once if 2 pieces become %s: %s', async (num, answer, expected) => {
  const saved = await openPaid({
    pieces: 2,
    showsMoney: false,
    beforeOpen: (service) => service.fail(saleBillOps.save, LOW_STOCK),
  });
  await setQuantity(num);
  await pressText('Save');
  await pressText(answer);
  await screen.findByText('Low stock');
  await pressText('Confirm');
  expect(await saved()).toEqual(expected);
});

test.each([
  ['phone', false],
  ['pad', true],
])('a scanned piece that is found only while a warning is shown is asked about on a %s', async (_, pad) => {
  let finish = () => {};
  let barcode = '';
  const saved = await openPaid({
    pad,
    async beforeOpen(service) {
      await container.resolve(UserStore).setValueByCode('pda_mode', 1);
      barcode = new TestShop(service).barcodeOf(COAT);
      service.fail(saleBillOps.save, LOW_STOCK);
      finish = service.hold(selectMatOps.lastSalePrice, { price: '11' });
    },
  });
  await act(async () => tellScan(barcode));
  await pressText('Save');
  if (pad) {
    await screen.findByTestId('earlier-payments');
    await pressText('Save');
  }
  await screen.findByText('Low stock');
  finish();
  await screen.findByTestId(`spu_${COAT}`, { includeHiddenElements: true });
  await pressText('Confirm');
  await screen.findByText('To collect now: ¥11 by cash');
  await pressText('Not received: ¥11 debt');
  expect(await saved()).toEqual([50, 0, -11]);
});

test('a clerk who sees no amounts needs the code of stored value only for what the customer has not paid', async () => {
  const saved = await openPaid({
    showsMoney: false,
    async beforeOpen(service) {
      service.change(customerOps.balanceAndScore, { balance: '500' });
      const codes = ['sales_enable_stored_value', 'sales_pay_stored_value_need_verify'];
      await container.resolve(BizParamsStore).updateSystemParams(codes.map((code) => ({ code, val: '1' })));
    },
  });
  await setQuantity('2');
  await pressText('Save');
  await pressText('Not received: *** debt');
  await screen.findByText('Get code');
  await pressText('Cancel');
  await pressText('Save');
  await pressText('Received: ***');
  expect(await saved()).toEqual([100, 0, 0]);
});

test('a typed amount is added to the earlier payment', async () => {
  const saved = await openPaid();
  await chargeFreight();
  await enter('cash', '8', '5');
  await pressText('Save');
  expect(await saved()).toEqual([55, 0, -3]);
});

test('an amount that is typed while nothing is open was paid in advance, or leads to the correction', async () => {
  const saved = await openPaid();
  fireEvent.press(screen.getByText('Card'));
  await screen.findByText('Nothing is open. To change earlier payments, tap “Correct”.');
  await enter('card', '', '50');
  await pressText('Save');
  await screen.findByText('Earlier payments: Cash ¥50. Was ¥50 paid in addition?');
  await pressText('Correct earlier payments');
  expect(await screen.findByTestId('received_finpay_card')).toHaveDisplayValue('50');
  expect(screen.getByTestId('received_finpay_cash')).toHaveDisplayValue('');
  await pressText('Cancel');
  expect(shown('card')).toHaveTextContent('50');
  await pressText('Save');
  await pressText('Correct earlier payments');
  await pressText('Confirm');
  await screen.findByText('Earlier payments: Card ¥50');
  expect(shown('card')).toHaveTextContent('0');
  await pressText('Save');
  expect(await saved()).toEqual([0, 50, 0]);
});

test('a correction of what was received asks if its sign or its sum changes, and leaves the pay fields alone', async () => {
  const saved = await openPaid();
  await chargeFreight();
  await enter('card', '', '8');
  await pressText('Correct');
  fireEvent.changeText(await screen.findByTestId('received_finpay_cash'), '-30');
  await pressText('Confirm');
  await screen.findByText('Cash: ¥50 received becomes ¥30 paid out');
  await pressText('Cancel');
  fireEvent.changeText(await screen.findByTestId('received_finpay_cash'), '30');
  await pressText('Confirm');
  await screen.findByText('Earlier payments: ¥50 → ¥30');
  await pressText('Confirm');
  await screen.findByText('Earlier payments: Cash ¥30');
  expect(shown('card')).toHaveTextContent('8');
  await pressText('Save');
  expect(await saved()).toEqual([30, 8, -20]);
});

test.each([
  ['20', 'lowers the debt', ''],
  ['70', 'is paid back once the debt is settled', 'Paid back: ¥20'],
])('of a bill of 100 for which a customer has paid %s later, a surplus %s', async (paid, _, answer) => {
  const params = { id: '' };
  await renderPage('SaleBillForm', params, {
    login: ENGLISH_LOGIN,
    async beforeOpen(service) {
      const { ann: partnerId, book, set } = new TestShop(service);
      const details = [testLine({ sku: '10001_2_3', price: 50, num: 2 })];
      const jsonparam = { action: 'add' as const, dwid: partnerId, details };
      params.id = (await api().saveSalesBillForm({ jsonparam })).pk;
      const verifications = [{ billId: params.id, partnerId, amount: '-100' }];
      const payments = [payment(set, '1', 'finpay_cash', paid)];
      const collection = { shopId: '1', partnerId, total: '0', payments, verifications };
      book.post(collectionKind, collection, { operatorId: '101' });
    },
  });
  await screen.findByText(/^Debt: ¥/);
  await setQuantity('1');
  await pressText('Save');
  if (answer) await pressText(answer);
  await waitFor(() => expect(currentRoute().name).toBe('BillSuccess'));
});
