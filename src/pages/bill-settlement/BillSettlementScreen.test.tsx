import { container } from '@client/base/container/storeContainer';
import { billPaymentOps } from '@client/contract/billPayments';
import { payAccountFields } from '@client/contract/bills';
import { saleBillOps } from '@client/contract/saleBills';
import { PartnerKind } from '@client/contract/values';
import { typeText } from '@client/vek-component/testing/typeText';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { View } from 'react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, type PageOptions, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { settlementParamsOf } from '@/billing/save/settlementParams';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { SaleBillFormStore } from '@/pages/sale-flow/sale-bill-form/SaleBillFormStore';
import { scarves } from '../../../local-server/areas/sales/testSales';
import { bookOf } from '../../../local-server/book/bookOf';
import { saleKind } from '../../../local-server/book/kinds/sale';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { newPartner, partners } from '../../../local-server/seed/partners';
import { accounts } from '../../../local-server/seed/settlementAccounts';
import type { TestService } from '../../../local-server/testing';

interface SettlementOptions extends Pick<PageOptions, 'pad'> {
  params?: Record<string, string>;
  /** The customer owes this much from an earlier bill. Below 0 the customer has it as credit. */
  debt?: number;
  /** -1 for a return. */
  num?: 1 | -1;
  /** Called right before the settlement opens. */
  onReady?(service: TestService): void;
}

const press = async (text: string | RegExp) => fireEvent.press((await screen.findAllByText(text)).at(-1)!);
const amount = (payWay: string) => screen.getByTestId(`amount_${payWay}`);
const type = (payWay: string, text: string) => fireEvent.changeText(amount(payWay), text);
const summary = () => screen.getByTestId('paid-summary');
const api = () => container.resolve(SaleFlowApi);

/** Opens the settlement of a new customer's sales bill of 100. */
async function renderSettlement({
  params = {},
  debt = 0,
  num = 1,
  onReady,
  ...options
}: SettlementOptions = {}) {
  let dwid = '';
  const service = await renderPage('HomeTab', undefined, {
    ...options,
    login: ENGLISH_LOGIN,
    beforeLaunch({ state }) {
      const set = state.accountSet('7007');
      for (const [code, value] of Object.entries(params)) set.params.set(code, value);
      set.table(accounts).add({ ...set.table(accounts).get('4'), id: '77', name: 'Second Bank' });
      dwid = set.table(partners).add({ ...newPartner(set, PartnerKind.customer), name: 'Ann' }).id;
    },
    beforeOpen: () =>
      debt &&
      api().saveSalesBillForm({
        jsonparam: { action: 'add', dwid, details: [scarves(Math.sign(debt), Math.abs(debt))] },
      }),
  });
  const skus = [testLine({ sku: '10001_1_1', price: 100, num, specialpriceflag: '1' })];
  await act(async () =>
    masterNavigator.navigate('SaleBillForm', { skus, customerItem: { id: dwid, name: 'Ann' } }),
  );
  await screen.findByText(/(Balance|Debt): ¥\d/);
  onReady?.(service);
  await press('Settle');
  await waitFor(() => expect(screen.getByTestId('amount-due')).toHaveTextContent(/100$/));

  return {
    service,
    balance: async () => (await api().fetchCustomerBalanceAndScore({ dwid })).balance,
    async save() {
      await press('Save');
      await screen.findByText('Bill saved');
      return service.callsOf(saleBillOps.save).at(-1)?.params.jsonparam;
    },
  };
}

afterEach(() => jest.restoreAllMocks());

test('a payment is split over pay ways as it is typed, into the chosen account', async () => {
  const { save, balance } = await renderSettlement();
  expect(amount('finpay_cash')).toHaveDisplayValue('100');
  type('finpay_cash', '12.');
  type('finpay_cash', '12.345');
  await screen.findByText('Enter a valid amount');
  expect(amount('finpay_cash')).toHaveDisplayValue('12.');
  type('finpay_card', '50.1');
  expect(summary()).toHaveTextContent('Received: ¥62.1Bill debt: ¥37.9');

  jest
    .spyOn(View.prototype as unknown as View, 'measureInWindow')
    .mockImplementation((tell) => tell(0, 80, 100, 30));
  fireEvent.press(screen.getByTestId('account_finpay_card'));
  await press('Second Bank');
  expect(await save()).toMatchObject({
    finpay_cash: 12,
    finpay_card: 50.1,
    [payAccountFields.finpay_card]: '77',
  });
  expect(await balance()).toBe('-37.9');
});

test.each(['12,50', '12。50', '１２．５０'])('a payment of %s is 12.5', async (text) => {
  await renderSettlement();
  typeText(() => amount('finpay_cash'), text);
  expect(summary()).toHaveTextContent('Received: ¥12.5Bill debt: ¥87.5');
});

test('a payment with a comma that may mean a thousand keeps the bill from being saved', async () => {
  const { service } = await renderSettlement();
  typeText(() => amount('finpay_cash'), '1,000');
  await press('Save');
  await screen.findByText('Cash: Enter a valid amount');
  await press('Confirm');
  await waitFor(() => expect(amount('finpay_cash')).toHaveDisplayValue('1,000'));
  expect(service.callsOf(saleBillOps.save)).toEqual([]);
});

test("the form's refusal of an amount is shown and changes nothing", async () => {
  await renderSettlement({ params: { sales_useOnlinePay: '1' } });
  await press('All-in-one payment');
  expect(amount('aggregate_pay')).toHaveDisplayValue('100');
  type('finpay_mobilePay', '5');
  await screen.findByText(/There is already an amount/);
  await press('Confirm');
  await waitFor(() => expect(amount('finpay_mobilePay')).toHaveDisplayValue(''));
});

test('a refused save keeps the page and its entries, and presses during a save send nothing', async () => {
  const { service } = await renderSettlement();
  type('finpay_cash', '40');
  service.fail(saleBillOps.save, { code: -1, msg: 'Over the credit limit' });
  const button = screen.getByText('Save');
  fireEvent.press(button);
  fireEvent.press(button);
  await screen.findByText('Over the credit limit');
  await press('Confirm');
  await waitFor(() => expect(amount('finpay_cash')).toHaveDisplayValue('40'));
  expect(currentRoute().name).toBe('BillSettlement');
  expect(service.callsOf(saleBillOps.save)).toHaveLength(1);
});

test('a bill that is stored already is no longer offset against itself', async () => {
  const { service, save, balance } = await renderSettlement();
  await pressText('Leave unpaid');
  service.loseAnswer(saleBillOps.save, 3);
  await pressText('Save');
  await pressText('Confirm');
  act(() => masterNavigator.dispatch(CommonActions.goBack()));
  await pressText('Settle');
  await pressText('Offset');
  await pressText(/^#/);
  await pressText('Confirm');
  await waitFor(() => expect(screen.getByTestId('amount-due')).toHaveTextContent('¥200'));
  type('finpay_cash', '200');
  await pressText('Save');
  await screen.findByText(/save again/);
  await pressText('Confirm');
  await waitFor(() => expect(screen.getByTestId('amount-due')).toHaveTextContent('¥100'));
  expect(amount('finpay_cash')).toHaveDisplayValue('100');
  expect(await save()).toMatchObject({ action: 'edit', finpay_cash: 100, totalsum: 100 });
  expect(await balance()).toBe('0');
});

test.each([
  ['phone', false],
  ['pad', true],
])(
  'on a %s, charges and a verified debt raise the amount due, and their pickers return to the page',
  async (_, pad) => {
    const { save, balance } = await renderSettlement({ pad, debt: 30.5 });
    await press('Other charges');
    fireEvent.changeText(await screen.findByLabelText('Freight'), '8');
    await press('Confirm');
    await waitFor(() => expect(screen.getByTestId('amount-due')).toHaveTextContent('¥108'));

    await press('Offset');
    await screen.findByText(/^#/);
    expect(screen.getByText('Sales bill')).toBeOnTheScreen();
    await press(/^#/);
    expect(screen.getByTestId('verified-sum')).toHaveTextContent(/Repayment: ¥30.5/);
    await press('Confirm');
    await waitFor(() => expect(screen.getByTestId('amount-due')).toHaveTextContent('¥138.5'));
    expect(amount('finpay_cash')).toHaveDisplayValue('138.5');

    expect(await save()).toMatchObject({ finpay_verifysum: -30.5, totalsum: 108 });
    expect(await balance()).toBe('0');
    expect(screen.queryByTestId('amount-due')).toBeNull();
  },
);

test('an offset that a colleague has made impossible is dropped once the save is refused', async () => {
  const { service, save } = await renderSettlement({ debt: 30 });
  await pressText('Offset');
  await pressText(/^#/);
  await pressText('Confirm');
  await waitFor(() => expect(amount('finpay_cash')).toHaveDisplayValue('130'));
  const book = bookOf(service.state.accountSet('7007'));
  book.disable(book.validBills(saleKind).at(-1)!.id);
  await pressText('Save');
  await screen.findByText(/Choose them again/);
  await pressText('Confirm');
  await waitFor(() => expect(screen.getByTestId('amount-due')).toHaveTextContent('¥100'));
  expect(await save()).toMatchObject({ finpay_cash: 100 });
});

test('a failed request for open bills is shown, and trying again offers to offset them', async () => {
  await renderSettlement({
    debt: 30.5,
    onReady: (service) => service.fail(billPaymentOps.verifiableBills, { code: -1, msg: 'busy' }),
  });
  await press('Could not load, please try again');
  await waitFor(() => expect(screen.queryByText(/Could not load/)).toBeNull());
  await press('Offset');
  await screen.findByText(/^#/);
});

test('unchecking every bill asks before it clears the verification', async () => {
  await renderSettlement({ debt: 30 });
  for (const isClearing of [false, true]) {
    await press('Offset');
    await press(/^#/);
    await press('Confirm');
    if (!isClearing) await waitFor(() => expect(screen.getByTestId('amount-due')).toHaveTextContent('¥130'));
  }
  await screen.findByText('No bills selected. Clear the offset?');
  await press('Confirm');
  await waitFor(() => expect(screen.getByTestId('amount-due')).toHaveTextContent('¥100'));
});

test('a user who may not see money sees only the amounts that they type', async () => {
  const { save } = await renderSettlement();
  jest.spyOn(container.resolve(BizParamsStore), 'isShowMoney').mockReturnValue(false);
  await press('Leave unpaid');
  expect(screen.getByTestId('amount-due')).toHaveTextContent('¥******');
  expect(summary()).toHaveTextContent('Received: ***Bill debt: ***');
  expect(screen.queryByPlaceholderText('***')).toBeNull();

  await press('Cash');
  for (const typed of ['700', '60']) {
    type('finpay_card', typed);
    expect(amount('finpay_card')).toHaveDisplayValue(typed);
    expect(amount('finpay_cash')).toHaveDisplayValue('');
    expect(screen.getAllByPlaceholderText('***')).toEqual([amount('finpay_cash')]);
  }
  expect(await save()).toMatchObject({ finpay_card: 60, finpay_cash: 40 });
});

test('a hidden amount stays once a code that was scanned into its field is taken out', async () => {
  const { save } = await renderSettlement();
  jest.spyOn(container.resolve(BizParamsStore), 'isShowMoney').mockReturnValue(false);
  type('finpay_card', '60');
  for (const text of ['6', '69', '']) type('finpay_cash', text);
  expect(amount('finpay_cash').props['placeholder']).toBe('***');
  expect(await save()).toMatchObject({ finpay_card: 60, finpay_cash: 40 });
});

test('the page gives the form a missing balance, and follows a verification that the form changes', async () => {
  await renderPage('HomeTab', undefined, { login: ENGLISH_LOGIN });
  const form = container.resolve(SaleBillFormStore);
  form.setModel(null);
  form.setSkus([testLine({ sku: '10001_1_1', price: 100, specialpriceflag: '1' })]);
  form.saveCustomerItem({ id: '2002', name: 'Ann' });
  form.saveVertifyData({ finpay_verifybillids: '1', finpay_verifysum: -30 });
  await act(async () =>
    masterNavigator.navigate('BillSettlement', { ...settlementParamsOf(form), save: async () => {} }),
  );
  expect(await screen.findByTestId('amount-due')).toHaveTextContent('¥130');
  await waitFor(() => expect(form.customer?.balance).toBeDefined());

  act(() => form.saveVertifyData({}));
  expect(screen.getByTestId('amount-due')).toHaveTextContent('¥100');
});

test('the amount of a return is called a refund', async () => {
  await renderPage('HomeTab', undefined, { login: ENGLISH_LOGIN });
  const form = container.resolve(SaleBillFormStore);
  form.setModel(null);
  form.setSkus([testLine({ sku: '10001_1_1', price: 65.55, num: -1 })]);
  await act(async () =>
    masterNavigator.navigate('BillSettlement', { ...settlementParamsOf(form), save: async () => {} }),
  );
  expect(await screen.findByTestId('amount-due')).toHaveTextContent(/^¥65.55$/);
  await screen.findByText('To refund');
});

test.each<[string, number, string, string, string]>([
  ['Refunded: ¥20', -20, '80', '¥100', '¥20'],
  ['Received: ¥20', 20, '120', '¥100', '¥20'],
  ['Refunded: ***', -20, '80', '***', '***'],
])(
  'an amount typed for a return is booked as the user answers: %s',
  async (answer, cash, left, due, typed) => {
    const { service, balance } = await renderSettlement({ num: -1 });
    if (due === '***') act(() => container.resolve(BizParamsStore).updateRoleParam('show_money', '0'));
    type('finpay_cash', '20');
    await press('Save');
    await screen.findByText(`${due} is to be refunded. Did you refund ${typed}, or receive it?`);
    expect(service.callsOf(saleBillOps.save)).toEqual([]);
    await press(answer);
    await screen.findByText('Bill saved');
    expect(service.callsOf(saleBillOps.save).at(-1)?.params.jsonparam).toMatchObject({ finpay_cash: cash });
    expect(await balance()).toBe(left);
  },
);

test('nothing is due after an offset above the total, on the success page too', async () => {
  const { save, balance } = await renderSettlement({ debt: -109.12 });
  await press('Offset');
  await press(/^#/);
  await press('Confirm');
  await waitFor(() => expect(screen.getByTestId('amount-due')).toHaveTextContent('¥0'));
  await save();
  expect(screen.queryByText('-¥9.12')).toBeNull();
  expect(screen.getByText('¥9.12')).toBeOnTheScreen();
  expect(screen.getByText(/^Deduction: ¥/)).toBeOnTheScreen();
  expect(await balance()).toBe('9.12');
});
