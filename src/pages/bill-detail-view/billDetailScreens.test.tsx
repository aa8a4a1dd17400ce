/*
 * Drives the bill detail page, the sales form and the detail panel on a pad against a local
 * server. A typical test stores or finds a bill, opens a screen on it, changes the server's book
 * directly as a colleague would, and checks what the screen then shows. Changes in the book emit
 * no event here, so tests emit one themselves where the page is expected to load again. Loads and
 * dialogs are asynchronous, which is why nearly each step waits for a text or a route before the
 * next one.
 */
import { container } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { PayState } from '@client/contract/bills';
import { ConfigScene, ConnectType } from '@client/contract/printerConfig';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { saleBillOps } from '@client/contract/saleBills';
import { saleOrderOps } from '@client/contract/saleOrders';
import { stockOps } from '@client/contract/stock';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, type PageOptions, renderPage } from '@/app/testing/renderPage';
import { BillType } from '@/billing/BillType';
import { saleKind } from '@/billing/kinds/sale';
import { saleByOrderKind } from '@/billing/kinds/saleByOrder';
import { testLine } from '@/billing/lines/testLines';
import { voidBill } from '@/billing/save/voidBill';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { SubApi } from '@/core/api/SubApi';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import type { Navigation } from '@/core/navigation/Navigation';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import { PrinterConfigs } from '@/core/print/PrinterConfigs';
import { UserStore } from '@/core/session/UserStore';
import { printerConfigs } from '../../../local-server/areas/printing/printerConfigs';
import type { Bill } from '../../../local-server/book/Bill';
import { bookOf } from '../../../local-server/book/bookOf';
import { purchaseKind } from '../../../local-server/book/kinds/purchase';
import { saleKind as saleBills } from '../../../local-server/book/kinds/sale';
import { saleDeliveryKind } from '../../../local-server/book/kinds/saleDelivery';
import { saleOrderKind as saleOrders } from '../../../local-server/book/kinds/saleOrder';
import { SEPARATE_DELIVERY_LOGIN } from '../../../local-server/seed/accounts';
import type { TestService } from '../../../local-server/testing';
import { showBillDetailPanel } from './panel/BillDetailModalView';
import { PanelButtons } from './panel/PanelButtons';

const setOf = (service: TestService) => service.state.accountSet('7001');
/**
 * Waits for at least one match and presses the last, since a dialog can repeat a text that the
 * page below it also shows.
 */
const press = async (text: string | RegExp) => fireEvent.press((await screen.findAllByText(text)).at(-1)!);
const pressButton = async (key: string) =>
  fireEvent.press((await screen.findAllByTestId(`bill_detail_${key}_btn`)).at(-1)!);

/**
 * Waits until the route is current and only then reads its params; read earlier, they would be
 * those of the page being left.
 */
async function reach<Name extends RouteName>(name: Name) {
  await waitFor(() => expect(currentRoute().name).toBe(name));
  return currentRoute().params as NonNullable<RouteParams<Name>>;
}

/**
 * Writes to account set 7001 only. A test whose login belongs to another set has to set its params
 * itself, as the one with 7008 does.
 */
const withParams = (params: Record<string, string>): PageOptions => ({
  beforeLaunch(service) {
    for (const [code, value] of Object.entries(params)) setOf(service).params.set(code, value);
  },
});

/** Stores a sales bill, unpaid by default, of customer 2002 with two sizes, and opens a page with it. */
async function openSale(route: 'NewBillDetail' | 'SaleBillForm', options?: PageOptions, payment = {}) {
  // The id is known only after beforeOpen has saved the bill, so this same object is passed to
  // renderPage first and filled in later. It must be changed in place, not replaced.
  const params = { id: '' };
  // Two lines of 2 × 25 make a total of 100, the amount on which the debts and payments in the
  // tests below are based.
  const details = ['10001_2_3', '10001_2_4'].map((sku) => testLine({ sku, num: 2, price: 25 }));
  // The options are spread first, so a caller's beforeLaunch is kept, while a beforeOpen of its
  // own would be replaced by the one here.
  const service = await renderPage(route, params, {
    ...options,
    async beforeOpen() {
      // The payment fields come last and can therefore add to the default fields or override them.
      const jsonparam = { action: 'add' as const, dwid: '2002', details, ...payment };
      params.id = (await container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam })).pk;
    },
  });
  return { service, id: params.id };
}

test('a remark is not dropped without a question, and can be saved again after a refusal', async () => {
  const { service, id } = await openSale('NewBillDetail');
  const book = bookOf(setOf(service));
  await pressButton('remark');
  fireEvent.changeText(await screen.findByLabelText('Note'), 'Call first');
  fireEvent.press(screen.getByLabelText('Close'));
  await screen.findByText(/^Your changes are not saved/);
  await pressText('Cancel');
  // The colleague's edit falls between typing and saving, so the first save meets a bill that has
  // changed and is refused. Confirming the message brings the new total of 90 onto the page.
  book.edit(id, { total: '90' }, { operatorId: '101' });
  await pressText('Save');
  await screen.findByText(/已于/);
  await pressText('Confirm');
  // Hidden elements are included because the page can lie beneath the open remark window.
  const total = () => screen.getByTestId('bill-detail-total', { includeHiddenElements: true });
  await waitFor(() => expect(total()).toHaveTextContent(/90/));
  // The second save must store the remark without typing it again, and must leave the colleague's
  // total of 90 untouched.
  await pressText('Save');
  await waitFor(() => expect(book.get(id)).toMatchObject({ remark: 'Call first', total: '90' }));
});

test('the question before a bill is voided names the money that a colleague has taken meanwhile', async () => {
  const { service, id } = await openSale('NewBillDetail');
  // The edit replaces the payments instead of adding to them, so after 30 and then 40 the bill
  // holds 40. No event follows, so the question can name the right amount only if it is fetched
  // when Void is pressed.
  const take = (amount: string) => {
    const payments = [{ way: 'finpay_cash', accountId: '1', amount }] as const;
    bookOf(setOf(service)).edit(id, { payments: [...payments] }, { operatorId: '101' });
  };
  const expectQuestion = async (amount: string) => {
    await screen.findByText(`Void this bill? ¥${amount} goes back to the customer by cash`);
    // Cancelling keeps the bill valid, so that the same bill can be used for the next screen.
    await press('Cancel');
  };
  await screen.findByText('Debt');
  take('30');
  await pressButton('more');
  await press('Void');
  await expectQuestion('30');

  // The same question is then checked from the sales list and from the bill center. In both, the
  // first Void button has to be that of the bill just saved, which the amount in the question
  // confirms.
  await act(async () => masterNavigator.navigate('SaleBillList'));
  await screen.findAllByText(/^#?XS/);
  take('40');
  fireEvent.press(screen.getAllByText('Void', { includeHiddenElements: true })[0]!);
  await expectQuestion('40');

  await act(async () => masterNavigator.navigate('BillCenter'));
  await screen.findAllByLabelText('Void');
  take('50');
  fireEvent.press(screen.getAllByLabelText('Void')[0]!);
  await expectQuestion('50');
});

test('a copy leaves out the goods without stock and takes the customer along', async () => {
  const { service } = await openSale('NewBillDetail', withParams({ sc_copy_bill_dwxx: '1' }));
  // Size 3 has no stock left and size 4 is not in the answer, so of the two lines only 10001_2_4
  // is copied. That is the single entry with size '4' expected in `skus`.
  const soldOut = { styleid: '10001', colorid: '2', sizeid: '3', availStockNum: '0' };
  service.change(stockOps.current, { dataList: [soldOut] });
  await pressButton('more');
  await press('Copy');
  await press('Leave out');
  expect(await reach('SaleBillForm')).toMatchObject({
    isFromCopy: true,
    isCopyFormSale: true,
    routeOfCopiedBill: 'SaleBillForm',
    customerItem: { id: '2002', pricetype: expect.any(String) },
    skus: [{ mat_propdres_sizeid: '4' }],
  });
});

test('the page follows changes of its bill, and a collection is saved on it', async () => {
  const { service, id } = await openSale('NewBillDetail');
  await screen.findByText('Debt');
  bookOf(setOf(service)).mark(id, { isAllotted: true });
  // The event for a foreign bill comes first and must be ignored. Two loads in total, one on
  // opening and one for the own id, show that it was.
  act(() => DeviceEventEmitter.emit('saleBillDidChangedSuccessEvent', { pk: 'another' }));
  act(() => DeviceEventEmitter.emit('saleBillDidChangedSuccessEvent', { pk: id }));
  await screen.findByText('Allocated');
  expect(service.callsOf(saleBillOps.load)).toHaveLength(2);

  await pressButton('settle');
  const params = await reach('CollectPayment');
  // The debt travels as a negative text: the unpaid 100 arrives as '-100'.
  expect(params).toMatchObject({ billId: id, oweMoney: '-100', isFromBill: false, customer: { id: '2002' } });
  await press('Cash');
  await press(/^Received: ¥100/);
  await reach('NewBillDetail');
  await screen.findByText('Paid in full');
});

test('a bill is not called paid in full if a later payment has taken over a part of its debt', async () => {
  const { id } = await openSale('NewBillDetail');
  await screen.findByText('Debt');
  // The later bill has no lines; it names the first bill as settled with -100 and brings 60 in
  // cash. 100 − 60 leaves ¥40 open, so the first bill may not be called paid in full.
  const verified = { finpay_verifysum: -100, finpayVerifybillids: id };
  const jsonparam = { action: 'add' as const, dwid: '2002', details: [], cash: 60, ...verified };
  await container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam });
  act(() => saleKind.event.emit({ pk: id }));
  await screen.findByText('¥40');
  expect(screen.queryByText('Paid in full')).toBeNull();
});

test('a bill that has been voided shows no owed goods and no debt', async () => {
  const separate = withParams({ sales_deliver_separate_mode: '1' });
  const { service, id } = await openSale('NewBillDetail', separate);
  await screen.findByText('Debt');
  // Makes sure that owed goods and a debt are there before the bill is voided; without this, their
  // absence afterwards would prove nothing.
  expect(screen.getAllByText(/^Owed/)).not.toHaveLength(0);
  bookOf(setOf(service)).disable(id);
  act(() => saleKind.event.emit({ pk: id }));
  await screen.findByText('Voided');
  expect(screen.queryByText('Debt')).toBeNull();
  expect(screen.queryAllByText(/^Owed/)).toEqual([]);
});

test('an order that has been voided shows no owed goods', async () => {
  const params = { id: '', billType: BillType.SaleOrder };
  await renderPage('NewBillDetail', params, {
    async beforeOpen(service) {
      const details = [testLine({ sku: '10001_2_3', num: 4 })];
      const jsonparam = { action: 'add' as const, details };
      params.id = (await container.resolve(SaleOrderFlowApi).saveSaleOrderForm({ jsonparam })).pk;
      // The order is voided before the page opens, so this covers the first load, not a refresh.
      bookOf(setOf(service)).disable(params.id);
    },
  });
  await screen.findByText('Voided');
  expect(screen.queryAllByText(/Owed/)).toHaveLength(0);
});

test('a payment by code shows its state, and its refund makes the bill owed again', async () => {
  // The payment by code covers the whole 100, yet it counts as unpaid until the server marks it as
  // paid.
  const { service, id } = await openSale('NewBillDetail', undefined, { aggregate_pay: 100 });
  await screen.findByText(/100 \(Unpaid\)$/);
  bookOf(setOf(service)).mark(id, { codePayment: PayState.paid });
  act(() => DeviceEventEmitter.emit('saleBillDidChangedSuccessEvent', { pk: id }));
  await screen.findByText('Paid in full');
  expect(screen.queryByText(/Unpaid/)).toBeNull();

  await pressButton('more');
  await press('Refund');
  await press('Confirm');
  // The refunded payment stays listed with its amount but no longer settles the bill. Hidden
  // elements are searched too, as a window may still cover the page.
  await screen.findByText(/100 \(Refunded\)$/, { includeHiddenElements: true });
  expect(screen.queryByText('Paid in full', { includeHiddenElements: true })).toBeNull();
});

test('a print is recorded with its printer and announced, and no second action starts while its question is open', async () => {
  const { service, id } = await openSale('NewBillDetail');
  const clientDeviceNo = container.resolve(UserStore).user?.mac;
  const printer = {
    code: 'Box 7',
    connectTypeId: ConnectType.cloud,
    scene: ConfigScene.ticket,
    clientDeviceNo,
  };
  setOf(service)
    .table(printerConfigs)
    .add({ ...printer, id: '' });
  // The printer was added after the app had started, so the configurations have to be loaded again
  // for it to be found.
  await act(() => container.resolve(PrinterConfigs).load());

  // Looked up before printing starts, so that it can be pressed while the print question is open.
  // That press must not open the menu, which the check for 'More actions' confirms.
  const more = await screen.findByTestId('bill_detail_more_btn');
  const onChanged = jest.fn();
  const changes = saleKind.event.addListener(onChanged);
  await pressButton('print');
  fireEvent.press(more);
  await press('Confirm');
  // The first load opened the page; the second is its answer to the announced change. Exactly one
  // event with the bill's id is expected.
  await waitFor(() => expect(service.callsOf(saleBillOps.load)).toHaveLength(2));
  changes.remove();
  expect(onChanged.mock.calls).toEqual([[{ pk: id }]]);
  expect(screen.queryByText('More actions')).toBeNull();

  await pressButton('track');
  await screen.findByText(/Box 7/);
});

test('a failed load shows its message and can be tried again; a salesperson sees no amount of a purchase', async () => {
  const params = { id: '', billType: BillType.Purchase };
  let amounts: string[] = [];
  await renderPage('NewBillDetail', params, {
    login: '13800000005',
    beforeOpen(service) {
      // The real amounts are taken from the server's book, so the test can search the page for the
      // very figures that must stay hidden.
      const { id, total, lines } = bookOf(setOf(service)).validBills(purchaseKind).at(-1)!;
      params.id = id;
      amounts = [total, lines[0]!.price, lines[0]!.total];
      // The failure hits one load only, so 'Try again' gets the bill.
      service.fail(purchaseBillOps.load, { code: -1, msg: 'Bill is locked' });
    },
  });
  await screen.findByText('Bill is locked');
  await press('Try again');
  // The total is still on the page but without a currency sign. More than three masks must appear,
  // so hiding the total alone would not be enough.
  expect(await screen.findByTestId('bill-detail-total')).not.toHaveTextContent(/¥|￥/);
  expect(screen.getAllByText('***').length).toBeGreaterThan(3);
  for (const amount of amounts) expect(screen.queryByText(amount)).toBeNull();
  expect(screen.queryByText('Payment details')).toBeNull();
});

test("an order's page follows the sales bills that deliver it", async () => {
  const params = { id: '', billType: BillType.SaleOrder };
  let delivery!: Bill;
  const service = await renderPage('NewBillDetail', params, {
    beforeLaunch(started) {
      const book = bookOf(setOf(started));
      // Picks a sale whose source is an order; the page then opens on that order, not on the sale.
      delivery = book.validBills(saleBills).find(({ sourceId }) => book.find(sourceId)?.kind === saleOrders)!;
      params.id = delivery.sourceId;
    },
  });
  const loads = () => service.callsOf(saleOrderOps.load).length;
  await waitFor(() => expect(loads()).toBe(1));
  // Voiding the sale causes the second load of the order. The event emitted afterwards carries no
  // id and must cause a third.
  await act(() => voidBill(saleKind, delivery.id));
  await waitFor(() => expect(loads()).toBe(2));
  act(() => saleByOrderKind.event.emit());
  await waitFor(() => expect(loads()).toBe(3));
});

test("the sales form's menu opens area control with the edited bill", async () => {
  // The spy lets the real call through and serves only to get hold of its promise. The promise is
  // awaited before mockRestore, which clears the recorded results.
  const access = jest.spyOn(SubApi, 'getRegionControlAccess');
  const { id } = await openSale('SaleBillForm', withParams({ sc_area_control: '1' }));
  await screen.findByTestId('spu_10001');
  await act(() => access.mock.results[0]?.value);
  access.mockRestore();
  fireEvent.press(await screen.findByTestId('sale_bill_nav_more_btn'));
  await press('Region control');
  expect((await reach('RegionControl')).billSource).toMatchObject({
    billId: id,
    customerId: '2002',
    styleIds: ['10001'],
    modified: false,
    accountId: '7001',
  });
});

test("a delivery's panel opens its sale, returns after area control, and closes after a disable", async () => {
  const service = await renderPage('SaleBillList', undefined, {
    pad: true,
    login: SEPARATE_DELIVERY_LOGIN,
    beforeLaunch: ({ state }) => state.accountSet('7008').params.set('sc_area_control', '1'),
  });
  const book = bookOf(service.state.accountSet('7008'));
  const delivery = book.validBills(saleDeliveryKind).at(-1)!;
  // The fake navigation keeps the focus listener, so the test can later act out the return to the
  // screen by calling it.
  let onFocus = () => {};
  const navigation = {
    push: jest.fn(),
    goBack: jest.fn(),
    addListener(_: string, listener: () => void) {
      onFocus = listener;
      return () => {};
    },
  };
  const onBtnClick = jest.fn();
  const props = { id: delivery.id, billType: BillType.SaleDeliver, onBtnClick };
  const show = () =>
    act(() => showBillDetailPanel({ ...props, navigation: navigation as unknown as Navigation }));
  // Counts open panels by their totals, including those hidden under another panel.
  const panelCount = (count: number) =>
    waitFor(() =>
      expect(screen.queryAllByTestId('bill-detail-total', { includeHiddenElements: true })).toHaveLength(
        count,
      ),
    );

  show();
  await press(book.get(delivery.sourceId).billno);
  // The sale opens on top of the delivery, which stays open below it: two panels.
  await panelCount(2);
  // A drop-down opens only with a measured layout.
  const topButtons = () => screen.UNSAFE_getAllByType(PanelButtons).at(-1)?.props;
  // The entry arrives asynchronously, so the test waits for it in the props and then calls the
  // handler directly.
  await waitFor(() => expect(topButtons()?.['moreData'][0].key).toBe('regionControl'));
  act(() => topButtons()?.['onPress']('regionControl'));
  await waitFor(() => expect(navigation.push).toHaveBeenCalledWith('RegionControl', expect.anything()));
  // All panels give way to the pushed page. On focus just one returns, not the two that were
  // stacked before.
  await panelCount(0);
  act(() => onFocus());
  await panelCount(1);
  await act(() => modalPortal.hide());

  show();
  await pressButton('discard');
  await press('Confirm');
  // After the disable, the caller is told 'discard', the panel closes by itself and the book holds
  // the state '1'. The screen beneath has to stay, hence no goBack.
  await waitFor(() => expect(onBtnClick).toHaveBeenCalledWith('discard', {}));
  await panelCount(0);
  expect(book.get(delivery.id).state).toBe('1');
  expect(navigation.goBack).not.toHaveBeenCalled();
});
