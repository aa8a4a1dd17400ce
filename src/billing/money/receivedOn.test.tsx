import { container } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { BillState, PayState } from '@client/contract/bills';
import { topUpOps } from '@client/contract/moneyBills';
import type { ServerResult } from '@client/contract/operation';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { BillType } from '../BillType';
import { purchaseKind } from '../kinds/purchase';
import { testLine } from '../lines/testLines';
import { paymentsOn } from './receivedOn';

const goods = (num: number) => [testLine({ sku: '10001_2_3', num, price: 50 })];

/** Reads the question about voiding a bill, and declines, or the reason why it can't be voided. */
async function readQuestion(): Promise<string> {
  const text = /^(Void this bill\?|To void this bill)/;
  const { children } = await screen.findByText(text);
  await pressText(screen.queryByText('Cancel') ? 'Cancel' : 'Confirm');
  await waitFor(() => expect(screen.queryByText(text)).toBeNull());
  return children.join('');
}

/** Opens a list, and presses "Void" on its first row. */
async function askOnRow(openList: () => void): Promise<string> {
  const actions = () => screen.queryAllByText('Void', { includeHiddenElements: true });
  await act(async () => masterNavigator.navigate('HomeTab'));
  await waitFor(() => expect(actions()).toEqual([]));
  await act(async () => openList());
  await waitFor(() => expect(actions()).not.toEqual([]));
  fireEvent.press(actions()[0]!);
  return readQuestion();
}

test.each([
  [
    'no money for a parcel that was refused',
    goods(2),
    { finpay_agency: 100, logis_dwid: '1' },
    'Void this bill?',
  ],
  [
    'what was paid out for a return',
    goods(-2),
    { finpay_cash: -85 },
    'Void this bill? The customer has to pay back ¥85 by cash',
  ],
  [
    'payments that add up to 0',
    goods(2),
    { finpay_card: 400, finpay_weixinpay: 50, finpay_cash: -450 },
    'Void this bill? ¥450 goes back to the customer: Card ¥400, WeChat Pay ¥50\nThe customer has to pay back ¥450 by cash',
  ],
  [
    'a later payment that has to be voided first',
    goods(2),
    { finpay_cash: 60, later: 40 },
    'To void this bill, void SK first',
  ],
])('before a sales bill is voided, every page names %s', async (_, details, payment, text) => {
  const params = { id: '', billType: BillType.Sale };
  await renderPage('NewBillDetail', params, {
    async beforeOpen() {
      const { later, ...paid } = { later: 0, ...payment };
      const { saveSalesBillForm: save, fetchSalesBillForm: load } = container.resolve(SaleFlowApi);
      params.id = (await save({ jsonparam: { action: 'add', dwid: '2002', details, ...paid } })).pk;
      if (!later) return;
      const bill = await load({ jsonparam: { pk: params.id } });
      await save({ jsonparam: { ...bill, action: 'edit', cash: later, finpay_cash: later } });
    },
  });
  fireEvent.press(await screen.findByTestId('bill_detail_more_btn'));
  await pressText('Void');
  const onPage = await readQuestion();
  const inList = await askOnRow(() => masterNavigator.navigate('SaleBillList'));
  const onAccount = await askOnRow(() => masterNavigator.navigate('CustomerAccount', { dwid: '2002' }));
  await act(async () => masterNavigator.navigate('BillCenter'));
  fireEvent.press((await screen.findAllByLabelText('Void'))[0]!);
  const inBillCenter = await readQuestion();
  const texts = [onPage, inList, onAccount, inBillCenter].map((shown) => shown.replace(/SK\d+/, 'SK'));
  expect(texts).toEqual([text, text, text, text]);
});

test('for purchases and top-ups the question names who gets the money back', async () => {
  await renderPage('HomeTab', undefined, {
    async beforeOpen(service) {
      service.change<ServerResult & { finpay_cash?: string }>(
        topUpOps.load,
        ({ finpay_cash: cash }) => ({ cash, finpay_cash: undefined }),
        9,
      );
      await purchaseKind.detail.save({ action: 'add', pk: '', details: goods(1), finpay_alipay: 50 });
      await send(topUpOps.save, { jsonparam: { dwid: '2002', paysum: 200, cash: 200 } });
    },
  });
  const purchase = await askOnRow(() => masterNavigator.navigate('PurchaseBillList'));
  expect(purchase).toBe('Void this bill? The supplier has to pay back ¥50 by Alipay');
  const topUp = await askOnRow(() => masterNavigator.navigate('RechargeBillManage'));
  expect(topUp).toBe('Void this bill? ¥200 goes back to the customer by cash');
  fireEvent.press((await screen.findAllByText('¥200'))[0]!);
  fireEvent.press(await screen.findByLabelText('More'));
  await pressText('Void');
  expect(await readQuestion()).toBe('Void this bill? ¥200 goes back to the customer by cash');
});

test.each([
  ['a later payment, whose pay way it does not name', { finpay_cash: '40', finpay_paysum: '95' }, [40, 55]],
  ['no payment by code that was not made', { aggregate_pay: '40', finpay_paysum: '0' }, []],
  ['a payment by code', { aggregate_pay: '40', finpay_paysum: '40', finpay_paystat: PayState.paid }, [40]],
  [
    'what a logistics company has paid over',
    { finpay_agency: '40', finpay_paysum: '40', agencyReceiptNo: 'DS1' },
    [40],
  ],
  [
    'nothing while it is held',
    { finpay_cash: '40', finpay_paysum: '40', invalidflag: BillState.pending },
    [],
  ],
])('a loaded bill has received %s', (_, bill, amounts) => {
  expect(paymentsOn(bill).map(({ amount }) => amount)).toEqual(amounts);
});
