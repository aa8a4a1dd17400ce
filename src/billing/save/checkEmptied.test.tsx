import { container } from '@client/base/container/storeContainer';
import { BillState } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, type PageOptions, renderPage } from '@/app/testing/renderPage';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { TransferOutApi } from '@/core/api/TransferOutApi';
import type { Book } from '../../../local-server/book/Book';
import { bookOf } from '../../../local-server/book/bookOf';
import { saleDeliveryKind as deliveryKind } from '../../../local-server/book/kinds/saleDelivery';
import { ENGLISH_LOGIN, SEPARATE_DELIVERY_LOGIN } from '../../../local-server/seed/accounts';
import { purchaseKind } from '../kinds/purchase';
import { saleKind } from '../kinds/sale';
import { saleDeliveryKind } from '../kinds/saleDelivery';
import { saleOrderKind } from '../kinds/saleOrder';
import { transferOutKind } from '../kinds/transferOut';
import { testLine } from '../lines/testLines';

const details = [testLine({ sku: '10001_2_3', price: 50 })];
const paid = { action: 'add' as const, details, finpay_cash: 50 };
const collected = { dwid: '2002', finpay_cash: 0, finpay_agency: 50, logis_dwid: '1' };

const deduction = testLine({ sku: '901_0_0', price: 10, flag: '2' });
const returned = {
  details: [testLine({ sku: '10001_2_3', price: 50, num: -1 }), deduction],
  finpay_cash: -40,
};
const refundedMore = {
  details: [returned.details[0]!, testLine({ sku: '902_0_0', price: 5, num: -1, flag: '2' })],
  finpay_cash: -55,
};

type FormKind = typeof saleKind | typeof saleOrderKind | typeof purchaseKind | typeof transferOutKind;

/** Opens a saved bill and removes its only line. */
async function emptyBill(kind: FormKind, save: () => Promise<{ pk: string }>, options: PageOptions = {}) {
  const params = { id: '' };
  await renderPage(kind.routes.form, params, {
    login: ENGLISH_LOGIN,
    ...options,
    async beforeOpen() {
      params.id = (await save()).pk;
    },
  });
  await screen.findByTestId('spu_10001');
  fireEvent.press(
    options.pad
      ? screen.getByTestId('sku_10001_0_delete')
      : screen.getAllByText('Delete', { includeHiddenElements: true })[0]!,
  );
  await waitFor(() => expect(screen.queryByTestId('spu_10001')).toBeNull());
  return () => kind.detail.load({ jsonparam: { pk: params.id } });
}

const saveSale = (fields?: object) => () =>
  container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam: { ...paid, ...fields } });

const saveTransfer = () =>
  container
    .resolve(TransferOutApi)
    .saveTransferOutForm({ jsonparam: { action: 'add', details, shopid: '1', invidref: '2' } });

test.each([
  ['a sales bill', saleKind, saveSale(), {}, /¥50 goes back to/],
  ['a sales bill on a pad', saleKind, saveSale(), { pad: true }, /¥50 goes back to/],
  ['a refused parcel', saleKind, saveSale(collected), {}, /Void this bill\?$/],
  ['a return with a deduction', saleKind, saveSale(returned), {}, /Void this bill\?/],
  ['a return with a higher refund', saleKind, saveSale(refundedMore), {}, /Void this bill\?/],
  [
    'a sale order',
    saleOrderKind,
    () => saleOrderKind.detail.save({ ...paid, pk: '' }),
    {},
    /¥50 goes back to/,
  ],
  [
    'a purchase',
    purchaseKind,
    () => purchaseKind.detail.save({ ...paid, pk: '' }),
    {},
    /has to pay back ¥50 by cash$/,
  ],
  ['a transfer', transferOutKind, saveTransfer, {}, /Void this bill\?$/],
] as const)('a save of %s without its last goods offers to void it', async (_, kind, save, options, text) => {
  const load = await emptyBill(kind, save, options);
  expect(screen.queryByText('To pay back now:')).toBeNull();
  const onChange = jest.fn();
  const subscription = kind.event.addListener(onChange);
  await pressText('Save');
  await screen.findByText(text);
  await pressText('Void');
  await waitFor(() => expect(currentRoute().name).not.toBe(kind.routes.form));
  subscription.remove();
  expect(onChange).toHaveBeenCalled();
  expect(await load()).toMatchObject({ invalidflag: '1' });
});

test.each([
  ['a sales bill', saleKind, saveSale({ dwid: '2002' })],
  ['a sale order', saleOrderKind, () => saleOrderKind.detail.save({ ...paid, clientid: '2002', pk: '' })],
] as const)('the payment of %s without goods may stay on the balance', async (_, kind, save) => {
  const load = await emptyBill(kind, save);
  await pressText('Save');
  await screen.findByText(/¥50 goes back/);
  await pressText('Leave on balance');
  await waitFor(() => expect(currentRoute().name).toBe('BillSuccess'));
  expect(await load()).toMatchObject({ invalidflag: '0', finpay_cash: '50', finpay_balance: '50' });
});

/** Delivers an order of 100 for two pieces. Its deposit is deducted, and the customer pays the rest in cash. */
async function deliverOrder(deposit: number) {
  const goods = [{ ...details[0]!, num: 2, total: 100 }];
  const order = { ...paid, details: goods, clientid: '2002', pk: '', finpay_cash: deposit };
  const { pk: billid } = await saleOrderKind.detail.save(order);
  const { saveSalesBillByOrderForm, fetchSalesBillByOrderForm } = container.resolve(SaleFlowApi);
  const open = await fetchSalesBillByOrderForm({ jsonparam: { billid, action: 'add' } });
  const offset = { finpay_verifysum: deposit, finpay_verifybillids: billid };
  const sale = { action: 'add' as const, billid, dwid: '2002', details: open.details, totalsum: 100 };
  return saveSalesBillByOrderForm({ jsonparam: { ...sale, ...offset, finpay_cash: 100 - deposit } });
}

test('the question about a delivered order without goods names its deposit, too', async () => {
  await emptyBill(saleKind, () => deliverOrder(60));
  await pressText('Save');
  await screen.findByText(
    /¥40 goes back to the customer by cash The deduction of ¥60 goes back to the balance/,
  );
});

test('money that is paid back for the last piece is not taken for that of the first one', async () => {
  const load = await emptyBill(saleKind, async () => {
    const { pk } = await deliverOrder(100);
    const bill = await saleKind.detail.load({ jsonparam: { pk } });
    const left = bill.details.map((line) => ({ ...line, num: 1, total: 50 }));
    return saveSale({ ...bill, action: 'edit', details: left, totalsum: 50, finpay_cash: -50 })();
  });
  await pressText('Cash');
  await pressText('Save');
  await pressText('Paid back: ¥50');
  await waitFor(() => expect(currentRoute().name).toBe('BillSuccess'));
  expect(await load()).toMatchObject({ invalidflag: '0', finpay_cash: '-100', finpay_balance: '0' });
});

test('a bill without goods that was paid later is not offered to be voided', async () => {
  const { saveSalesBillForm: save, fetchSalesBillForm: load } = container.resolve(SaleFlowApi);
  await emptyBill(saleKind, async () => {
    const { pk } = await saveSale({ dwid: '2002', finpay_cash: 20 })();
    const bill = await load({ jsonparam: { pk } });
    await save({ jsonparam: { ...bill, action: 'edit', cash: 30, finpay_cash: 30 } });
    return { pk };
  });
  await pressText('Save');
  await screen.findByText(/^No goods are left on this bill\. To void this bill, void SK\d+ first$/);
  expect(screen.queryByText('Void')).toBeNull();
  await pressText('Leave on balance');
  await waitFor(() => expect(currentRoute().name).toBe('BillSuccess'));
});

test('a bill to which a colleague has added goods meanwhile is not offered to be voided', async () => {
  const load = await emptyBill(saleKind, saveSale());
  const stored = await load();
  const added = testLine({ sku: '10001_2_4', price: 70 });
  await saveSale({
    ...stored,
    action: 'edit',
    details: [...stored.details, added],
    totalsum: 120,
    finpay_cash: 120,
  })();
  await pressText('Save');
  await pressText('Paid back: ¥50');
  await pressText('Save mine');
  await waitFor(() => expect(currentRoute().name).toBe('BillSuccess'));
  expect(await load()).toMatchObject({ invalidflag: '0', totalsum: '70', finpay_cash: '70' });
});

test('a bill without goods is offered to be voided after "Save mine" if a colleague has only added a deduction', async () => {
  const load = await emptyBill(saleKind, saveSale());
  const deduction = testLine({ sku: '901_0_0', price: -5, flag: '2' });
  const stored = await load();
  await saveSale({ ...stored, action: 'edit', details: [...stored.details, deduction], totalsum: 45 })();
  await pressText('Save');
  await pressText('Paid back: ¥50');
  await pressText('Save mine');
  await pressText('Void');
  await waitFor(() => expect(currentRoute().name).not.toBe('SaleBillForm'));
  expect(await load()).toMatchObject({ invalidflag: '1' });
});

test('money that is handed out in another way than it came stays on the bill', async () => {
  const load = await emptyBill(saleKind, saveSale({ dwid: '2002', finpay_cash: 0, finpay_weixinpay: 50 }));
  fireEvent.press(screen.getByTestId('amount_finpay_cash'));
  fireEvent.changeText((await screen.findAllByDisplayValue('')).at(-1)!, '-50');
  await pressText('Confirm');
  await pressText('Save');
  await waitFor(() => expect(currentRoute().name).toBe('BillSuccess'));
  expect(await load()).toMatchObject({ invalidflag: '0', finpay_cash: '-50', finpay_weixinpay: '50' });
});

test.each([
  ['Cash', { invalidflag: '0', finpay_cash: '-50', finpay_weixinpay: '50' }],
  ['WeChat Pay', { invalidflag: '1', finpay_weixinpay: '50' }],
])(
  'on a pad, the refund of a bill without goods can be entered as %s on the settlement page',
  async (way, stored) => {
    const load = await emptyBill(saleKind, saveSale({ dwid: '2002', finpay_cash: 0, finpay_weixinpay: 50 }), {
      pad: true,
    });
    await pressText('Save');
    await screen.findByText(/¥50 goes back to the customer by WeChat/);
    await pressText('Settle otherwise');
    const panel = within(await screen.findByTestId('earlier-payments'));
    await panel.findByText(/Earlier payments: WeChat/);
    await screen.findByText(/To pay back now/);
    fireEvent.press(screen.getAllByText(way).at(-1)!);
    fireEvent.press(screen.getAllByText('Save').at(-1)!);
    if (way !== 'Cash') await pressText('Void');
    await waitFor(() => expect(currentRoute().name).not.toBe('SaleBillForm'));
    expect(await load()).toMatchObject(stored);
  },
);

test('without the right to void, the user is told that the bill needs goods', async () => {
  const load = await emptyBill(saleKind, saveSale(), { withoutRights: [permissionMap.sale.disable.id] });
  await pressText('Save');
  await screen.findByText(/^No goods are left on this bill\. You have no permission to void this/);
  await pressText('Confirm');
  expect(currentRoute().name).toBe('SaleBillForm');
  expect(await load()).toMatchObject({ invalidflag: '0', version: '1', finpay_cash: '50' });
});

test('a bill that keeps other charges is saved without goods', async () => {
  const freight = testLine({ sku: '901_0_0', price: 8, flag: '2' });
  const load = await emptyBill(saleKind, saveSale({ details: [...details, freight], finpay_cash: 58 }));
  await pressText('Save');
  await pressText('Paid back: ¥50');
  await waitFor(() => expect(currentRoute().name).toBe('BillSuccess'));
  expect(await load()).toMatchObject({ totalsum: '8', finpay_cash: '8' });
});

test('a delivery without goods stays open when its print is cancelled, and is voided as a delivery', async () => {
  const params = { pk: '' };
  let book: Book | undefined;
  await renderPage('SaleDeliverBillForm', params, {
    login: SEPARATE_DELIVERY_LOGIN,
    beforeOpen(service) {
      book = bookOf(service.state.accountSet('7008'));
      params.pk = book
        .validBills(deliveryKind)
        .findLast(({ lines }) => new Set(lines.map(({ styleId }) => styleId)).size === 1)!.id;
    },
  });
  const [remove] = await screen.findAllByText('Delete', { includeHiddenElements: true });
  // A colleague writes a note meanwhile.
  await saleDeliveryKind.detail.save({ action: 'edit', pk: params.pk, remark: 'Call', details: [] });
  fireEvent.press(remove!);
  fireEvent.press(screen.getByLabelText('More'));
  await pressText('Print');
  await pressText('Cancel');
  await pressText('Save');
  await pressText('Void');
  await waitFor(() => expect(currentRoute().name).not.toBe('SaleDeliverBillForm'));
  expect(book?.get(params.pk).state).toBe(BillState.disabled);
});
