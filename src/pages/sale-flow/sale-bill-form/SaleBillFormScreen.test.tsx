import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { localStorage } from '@client/base/storage/localStorage';
import { billPaymentOps } from '@client/contract/billPayments';
import { customerOps } from '@client/contract/customers';
import { type SaleBillBody, saleBillOps } from '@client/contract/saleBills';
import { selectMatOps } from '@client/contract/selectMats';
import { stockOps } from '@client/contract/stock';
import { userDataOps } from '@client/contract/userData';
import { soundPlayer } from '@client/platform/sound/simulator';
import { tellScan } from '@client/vek-component/scan/scanChannel';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, type PageOptions, renderPage } from '@/app/testing/renderPage';
import { BillType } from '@/billing/BillType';
import { BillDraft } from '@/billing/draft/BillDraft';
import { testLine } from '@/billing/lines/testLines';
import { storedDrafts } from '@/billing/testForms';
import { getSizeHeaderCacheKey } from '@/billing/tools/toolSettingKeys';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { DBSvc } from '@/core/database/DBSvc';
import { master_dispatch, master_navigate } from '@/core/navigation/masterDetailNav';
import type { Navigation } from '@/core/navigation/Navigation';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { UserStore } from '@/core/session/UserStore';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { partners } from '../../../../local-server/seed/partners';
import type { TestService } from '../../../../local-server/testing';
import type { SaleBillFormParams } from './SaleBillFormParams';
import { SaleBillOperator } from './SaleBillOperator';

type SystemParams = Record<string, string>;

const CUSTOMER_ID = '2002';
const line = (fields: Parameters<typeof testLine>[0] = {}) =>
  testLine({ sku: '10001_2_3', price: 50, ...fields });
const api = () => container.resolve(SaleFlowApi);
const readBill = (pk = '') => api().fetchSalesBillFormSilently({ jsonparam: { pk } });
const saveCount = (service: TestService) => service.callsOf(saleBillOps.save).length;

function open(params: SaleBillFormParams | undefined, system: SystemParams = {}, options: PageOptions = {}) {
  return renderPage('SaleBillForm', params, {
    login: ENGLISH_LOGIN,
    beforeLaunch(service) {
      const set = service.state.accountSet(String(service.login(ENGLISH_LOGIN).extProps.bizUnitId));
      set.table(partners).change(CUSTOMER_ID, { name: 'Ann' });
      for (const [code, value] of Object.entries(system)) set.params.set(code, value);
    },
    ...options,
  });
}

/** Stores a bill of one line, and opens it. */
async function openStored(fields: Partial<SaleBillBody>, system?: SystemParams, options?: PageOptions) {
  const params: SaleBillFormParams = fields.invalidflag ? { isFromPending: true, pendingBill: true } : {};
  const service = await open(params, system, {
    ...options,
    async beforeOpen(started) {
      params.id = (
        await api().saveSalesBillForm({
          jsonparam: { action: 'add', dwid: CUSTOMER_ID, details: [line()], ...fields },
        })
      ).pk;
      started.reset();
      options?.beforeOpen?.(started);
    },
  });
  await screen.findByTestId('spu_10001', { includeHiddenElements: true });
  return { service, id: params.id };
}

const press = async (text: string | RegExp) => fireEvent.press(await screen.findByText(text));

async function reach<Name extends RouteName>(name: Name) {
  await waitFor(() => expect(currentRoute().name).toBe(name));
  return currentRoute().params as NonNullable<RouteParams<Name>>;
}

const goBack = () => act(async () => master_dispatch({ type: 'GO_BACK' }));

async function chooseInMenu(title: string) {
  fireEvent.press(await screen.findByTestId('sale_bill_nav_more_btn'));
  await press(title);
}

/** Presses save on the settlement page, and returns the stored bill. */
async function settle() {
  const { save } = await reach('BillSettlement');
  await act(save);
  return readBill((await reach('BillSuccess')).config.pk);
}

test('a change of the customer by a colleague reaches the open bill with the next synchronisation', async () => {
  const service = await open({ customerItem: { id: CUSTOMER_ID, title: 'Ann' } });
  await screen.findByText('Ann');
  const set = service.state.accountSet(String(container.resolve(UserStore).bizUnitId));
  set.table(partners).change(CUSTOMER_ID, { name: 'Ann & Sons' });
  const balanceRequests = () => service.callsOf(customerOps.balanceAndScore);
  await waitFor(() => expect(balanceRequests()).toHaveLength(1));
  await act(() => container.resolve(DBSvc).syncDataWithType('sc_dwxx'));
  await screen.findByText('Ann & Sons');
  expect(balanceRequests()).toHaveLength(1);
});

test('a pending bill is asked about its date, then its returns, and leaves an empty form once it is saved', async () => {
  const details = [line({ num: 3 }), line({ sku: '10001_2_4', num: -1 })];
  const fields = { invalidflag: '9', prodate: '2020-01-02', details };
  const { id } = await openStored(fields, { sales_backmat_secondsale_allowinput: '0' });
  await press('Settle');
  await press('Change to today');
  await screen.findByText(/This bill has returned goods/);
  await press('Save anyway');
  expect(await settle()).toMatchObject({
    pk: id,
    invalidflag: '0',
    prodate: dateUtil.currentDate(),
    totalsum: '100',
  });

  await goBack();
  expect(await reach('SaleBillForm')).toMatchObject({ id: undefined, isFromPending: undefined });
  await waitFor(() => expect(screen.queryAllByTestId('spu_10001').length).toBe(0));
});

test('with the sizes across the top, a quantity of 0 takes out that size alone', async () => {
  const details = [line({ num: 2 }), line({ sku: '10001_2_4', num: 1 })];
  await openStored(
    { details },
    { sc_quick_billing_mode: '1', sc_enableSkuPrice: '0' },
    {
      beforeOpen: () =>
        localStorage.save({
          key: getSizeHeaderCacheKey(container.resolve(UserStore).user?.id, BillType.Sale),
          data: true,
        }),
    },
  );
  fireEvent.press(await screen.findByLabelText(/: 2$/));
  fireEvent.changeText(await screen.findByTestId('line_num'), '0');
  fireEvent.press(screen.getByTestId('line_save'));
  await waitFor(() => expect(screen.queryByLabelText(/: 2$/)).toBeNull());
  await screen.findByLabelText(/: 1$/);
});

test.each<[string, SystemParams, string, RouteName]>([
  ['at once', {}, 'Save', 'BillSuccess'],
  [
    'through settlement when payments are bills of their own',
    { sales_indep_pay_bill: '1' },
    'Settle',
    'BillSettlement',
  ],
])('an edited bill of an earlier day is saved %s', async (_, system, button, next) => {
  await openStored({ prodate: '2020-01-02' }, system);
  expect(screen.queryAllByTestId('amount_finpay_cash')).toHaveLength(button === 'Save' ? 1 : 0);
  await press(button);
  await reach(next);
});

const withMoneyShown = (isShown: boolean): PageOptions => ({
  beforeOpen: () => container.resolve(BizParamsStore).updateRoleParam('show_money', isShown ? '1' : '0'),
});

test.each([
  ['¥15', true],
  ['***', false],
])('a bill without a customer is not left with %s open unasked', async (amount, showsMoney) => {
  const { service } = await openStored({ dwid: '', finpay_cash: 35 }, {}, withMoneyShown(showsMoney));
  await press('Save');
  await screen.findByText(`No customer is selected, and ${amount} stays open`);
  await press('Cancel');
  expect(saveCount(service)).toBe(0);
  await pressText('Save');
  await press('Save anyway');
  await reach('BillSuccess');
});

test.each([
  ['Change: ¥15', '50', true],
  ['Received: ¥65', '65', true],
  ['Change: ***', '50', false],
  ['Received: ***', '65', false],
])(
  'what is paid too much on a bill without a customer is change: "%s"',
  async (answer, received, showsMoney) => {
    const { id } = await openStored({ dwid: '', finpay_cash: 65 }, {}, withMoneyShown(showsMoney));
    await press('Save');
    await screen.findByText(`No customer is selected, so ${showsMoney ? '¥15' : '***'} is change`);
    await press(answer);
    await reach('BillSuccess');
    expect(await readBill(id)).toMatchObject({ finpay_cash: received });
  },
);

test('money that was received with a return is not asked about when the bill is edited', async () => {
  await openStored({ dwid: CUSTOMER_ID, details: [line({ num: -1 })], finpay_cash: 20 });
  await press('Save');
  await reach('BillSuccess');
});

test('an edited bill that uses stored value is not saved without the code', async () => {
  const system = { sales_enable_stored_value: '1', sales_pay_stored_value_need_verify: '1' };
  const { service } = await openStored({ dwid: CUSTOMER_ID }, system, {
    beforeOpen: (started) => started.change(customerOps.balanceAndScore, { balance: '500' }),
  });
  await press('Save');
  await press('Get code');
  await screen.findByText(/Resend in/);
  expect([service.callsOf(billPaymentOps.sendStoredValueCode).length, saveCount(service)]).toEqual([1, 0]);
  fireEvent.changeText(screen.getByPlaceholderText('SMS code'), '888888');
  await press('Confirm');
  await waitFor(() => {
    for (const button of screen.queryAllByText('Save')) fireEvent.press(button);
    expect(saveCount(service)).toBe(1);
  });
  await reach('BillSuccess');
});

test('missing last prices stop the save until they are fetched again', async () => {
  const skus = [line({ loadLastPriceFlag: false })];
  const service = await open({ skus, customerItem: { id: CUSTOMER_ID, title: 'Ann' } });
  service.change(selectMatOps.lastPriceBatch, { dataList: [{ styleid: '10001', price: '77' }] });
  await screen.findByText('Ann');
  await press('Settle');
  await screen.findByText(/last prices didn't load/);
  await press('Confirm');
  await screen.findAllByText('77');
  await waitFor(() => {
    for (const button of screen.queryAllByText('Settle')) fireEvent.press(button);
    expect(currentRoute().name).toBe('BillSettlement');
  });
  expect(await settle()).toMatchObject({ dwid: CUSTOMER_ID, totalsum: '77', finpay_cash: '77' });
});

test.each<[string, Parameters<typeof testLine>[0], SystemParams, boolean]>([
  ['goods without a price are named before they are sold', {}, {}, true],
  ['a return without a price is not asked about', { num: -1 }, {}, false],
  ['a price of 0 that the settings allow is not asked about', {}, { sales_allownoprice: '1' }, false],
])('%s', async (_, fields, system, asks) => {
  // The form sets no price of its own for a special price.
  await open(
    { skus: [line({ price: 0, specialpriceflag: '1', ...fields }), line({ sku: '10001_2_4' })] },
    system,
  );
  await press('Settle');
  if (asks) {
    await screen.findByText(/^These goods have no price/);
    expect(currentRoute().name).toBe('SaleBillForm');
    await press('Save anyway');
  }
  await reach('BillSettlement');
});

test('goods that were sold without a price are not asked about when their bill is edited', async () => {
  await openStored({ details: [line({ price: 0 })] });
  await press('Save');
  await reach('BillSuccess');
});

test('a line without a quantity stops the save', async () => {
  await open({ skus: [line({ num: 0 })] });
  await press('Settle');
  await screen.findByText('A quantity must not be 0');
  expect(currentRoute().name).toBe('SaleBillForm');
});

test('a bill that is parked leaves the form, and comes back through the pending panel', async () => {
  await open({ skus: [line({ price: 4321 })], isFromCopy: true, id: '1' });
  await chooseInMenu('Hold bill');
  await press('Confirm');
  await waitFor(() => expect(screen.queryByTestId('spu_10001')).toBeNull());

  await chooseInMenu('Recall');
  const [row] = await within(await screen.findByTestId('side-panel')).findAllByText(/4,?321/);
  fireEvent.press(row!);
  await screen.findByTestId('spu_10001');
  await press('Settle');
  const { pk } = await settle();
  const { dataList = [] } = await api().fetchSalesPendingList({ pagesize: 0 });
  expect(dataList.filter(({ id, totalmoney }) => id === pk || totalmoney === '4321')).toEqual([]);
});

test('a pending bill that a colleague has changed can be parked all the same', async () => {
  const { id } = await openStored({ invalidflag: '9' });
  const theirs = { action: 'edit' as const, pk: id, invalidflag: '9' as const, dwid: CUSTOMER_ID };
  await api().saveSalesBillForm({ jsonparam: { ...theirs, details: [line({ num: 7 })] } });
  await chooseInMenu('Hold bill');
  await press('Confirm');
  await screen.findByText(/has been changed meanwhile/);
  await pressText('Save mine');
  await waitFor(async () => expect(await readBill(id)).toMatchObject({ totalnum: '1', invalidflag: '9' }));
  await waitFor(() => expect(screen.queryByTestId('spu_10001')).toBeNull());
});

test('a pending bill that a colleague has voided during its settlement is stored as a new one', async () => {
  const { id = '' } = await openStored({ invalidflag: '9' });
  await press('Settle');
  const { save } = await reach('BillSettlement');
  await api().disbaleBill({ pk: id });
  await act(save);
  await screen.findByText(/Sales bill \S+ has been voided.\s.*Save again/);
  await pressText('Confirm');
  expect(await settle()).toMatchObject({
    pk: expect.not.stringMatching(id),
    totalsum: '50',
    dwid: CUSTOMER_ID,
  });
  await goBack();
  await reach('SaleBillForm');
  await waitFor(() => expect(screen.queryAllByTestId('spu_10001').length).toBe(0));
});

test("a customer's pending bill is offered, and taken up on the same form", async () => {
  const jsonparam: SaleBillBody = {
    action: 'add',
    invalidflag: '9',
    dwid: CUSTOMER_ID,
    details: [line({ price: 4321 })],
  };
  await open(
    undefined,
    { sales_pending_tip: '1' },
    { beforeOpen: () => api().saveSalesBillForm({ jsonparam }) },
  );
  await press('Select customer');
  await press(/^Ann, /);
  await screen.findByText(i18n.t('openCustomerHeldBills'));
  await press('Confirm');
  await reach('SalePendingBillList');
  fireEvent.press((await screen.findAllByText(/4,?321/))[0]!);
  await screen.findByTestId('spu_10001');
  expect(await reach('SaleBillForm')).toMatchObject({ isFromPending: true, customerItem: undefined });
  // The customer was only chosen to find the bill.
  expect(storedDrafts().size).toBe(0);
});

test('a pending bill without a price offers to fetch it', async () => {
  await openStored({ invalidflag: '9', details: [line({ price: 0 })] });
  await screen.findByText(/has no price/);
  await press('Confirm');
  await press('Settle');
  expect(Number((await settle()).totalsum)).toBeGreaterThan(0);
});

test("on another customer's new bill, the question names the one whose bill was left and comes back", async () => {
  const skus = [line({ price: '', realprice: '' })];
  await open({ skus, customerItem: { id: CUSTOMER_ID, title: 'Ann' } });
  await screen.findByText('Ann');
  await goBack();
  await press(i18n.t('confirmButton'));
  await waitFor(() => expect(currentRoute().name).not.toBe('SaleBillForm'));
  await act(async () => master_navigate('SaleBillForm', { customerItem: { id: '2003', title: 'Bob' } }));
  await screen.findByText(/^You have an unsaved bill.* Ann, 1 pcs, ¥0$/);
  await press('Carry on');
  await screen.findByText('Ann');
  // The line had no price.
  await press('Settle');
  const bill = await settle();
  expect([bill.dwid, Number(bill.totalsum) > 0, bill.finpay_balance]).toEqual([CUSTOMER_ID, true, '0']);
});

test('a copy offers to leave out what has no stock, and takes the customer along', async () => {
  const details = [line(), line({ sku: '10001_2_4' })];
  const { service } = await openStored({ dwid: CUSTOMER_ID, details }, { sc_copy_bill_dwxx: '1' });
  const dataList = [{ styleid: '10001', colorid: '2', sizeid: '4', availStockNum: '0' }];
  service.change(stockOps.current, { dataList });
  await chooseInMenu('Copy');
  await press('Leave out');
  await press('Settle');
  const copy = await settle();
  expect([copy.dwid, copy.details.map((copied) => copied.mat_propdres_sizeid)]).toEqual([CUSTOMER_ID, ['3']]);
});

test('a copy for another customer drops the discounts of the first one', async () => {
  await openStored(
    { dwid: CUSTOMER_ID, details: [line({ num: 2, discount: 0.5, realprice: 25 })] },
    { sc_copy_bill_dwxx: '0', sales_discount_mode: '0', sales_use_lastsaleprice: '0' },
  );
  await chooseInMenu('Copy');
  await press('Keep all');
  await press('Select customer');
  await press(/^Ruby Hall/);
  await press('Confirm');
  await press('Settle');
  const { details } = await settle();
  expect(details.map(({ discount }) => Number(discount))).toEqual([1]);
});

test.each([
  ['', { totalnum: '-2', totalsum: '-80' }],
  ['-1', { totalnum: '-1', totalsum: '-39.5' }],
])(
  'a copy as a return warns first, and credits what was paid for the goods (quantity: %s)',
  async (num, credited) => {
    const rounding = testLine({ sku: '903_0_0', flag: '2', num: -1, price: 5 });
    await openStored(
      { dwid: CUSTOMER_ID, details: [line({ num: 2, discount: 0.85, realprice: 42.5 }), rounding] },
      { sc_copy_bill_dwxx: '0', sales_discount_mode: '1' },
    );
    await chooseInMenu('Copy as');
    await press('Customer return');
    await screen.findByText(/returned already/);
    await press('Confirm');
    if (num) {
      fireEvent.press(await screen.findByTestId('sku_10001_0'));
      fireEvent.changeText(await screen.findByTestId('line_num'), num);
      fireEvent.press(screen.getByTestId('line_save'));
    }
    await press('Settle');
    expect(await settle()).toMatchObject({ dwid: CUSTOMER_ID, ...credited });
  },
);

test.each(['15', '85'])(
  'a bill discount of %s stays in its input and stops the settlement',
  async (typed) => {
    await open({ skus: [line()] }, { sales_discount_mode: '1' });
    const input = () => within(screen.getByTestId('item_maindiscount')).getByDisplayValue(/.*/);
    await screen.findByTestId('item_maindiscount');
    fireEvent(input(), 'focus');
    for (const text of [typed.slice(0, 1), typed]) fireEvent.changeText(input(), text);
    await act(async () => fireEvent(input(), 'blur'));
    await press('Settle');
    await screen.findByText("The discount can't be above 1");
    expect([currentRoute().name, input().props.value]).toEqual(['SaleBillForm', typed]);

    fireEvent.changeText(input(), '0.85');
    await pressText('Settle');
    expect(await settle()).toMatchObject({ totalsum: '42.5' });
  },
);

test('a scanner code counts before the save, but not while it is under way', async () => {
  const { service } = await openStored({});
  await act(() => container.resolve(UserStore).setValueByCode('pda_mode', 1));
  const lookUp = jest.spyOn(container.resolve(ScanDataSvc), 'loadStyleResultByCode');
  await act(async () => tellScan('6900000000021'));
  await screen.findByTestId('spu_10002');
  const respond = service.hold(saleBillOps.save);
  await press('Save');
  await waitFor(() => expect(saveCount(service)).toBe(1));
  await act(async () => tellScan('6900000000038'));
  respond();
  await reach('BillSuccess');
  expect(lookUp.mock.calls.map(([code]) => code)).toEqual(['6900000000021']);
});

test('a code that is scanned on the goods list closes it and counts on the bill', async () => {
  await openStored({});
  await act(() => container.resolve(UserStore).setValueByCode('pda_mode', 1));
  fireEvent.press(await screen.findByTestId('bill_add_goods'));
  await screen.findByTestId('goods-search');
  await act(async () => tellScan('6900000000021'));
  await reach('SaleBillForm');
  await screen.findByTestId('spu_10002');
});

test('a code that is scanned while a question covers the form is refused', async () => {
  await openStored({});
  await act(() => container.resolve(UserStore).setValueByCode('pda_mode', 1));
  const lookUp = jest.spyOn(container.resolve(ScanDataSvc), 'loadStyleResultByCode');
  await act(async () => void alertHelper.alert('Take up the unsaved bill?'));
  act(() => tellScan('6900000000021'));
  await screen.findByText(/^Not added/, { includeHiddenElements: true });
  expect(soundPlayer.played.at(-1)).toBe(scanSound.ADD_MAT_FAILURE_FILE);

  await press('Confirm');
  await act(async () => tellScan('6900000000038'));
  expect(lookUp.mock.calls.map(([code]) => code)).toEqual(['6900000000038']);
});

test('a code that is scanned before the draft is offered waits for that question, and is refused', async () => {
  await open({ skus: [line()] });
  await screen.findByTestId('spu_10001');
  await goBack();
  await press(i18n.t('confirmButton'));
  await waitFor(() => expect(currentRoute().name).not.toBe('SaleBillForm'));
  await act(() => container.resolve(UserStore).setValueByCode('pda_mode', 1));
  const { loadCacheFormData } = BillDraft.prototype;
  let read: (() => void) | undefined;
  jest.spyOn(BillDraft.prototype, 'loadCacheFormData').mockImplementation(async function (this: BillDraft) {
    await new Promise<void>((resolve) => {
      read = resolve;
    });
    return loadCacheFormData.call(this);
  });
  await act(async () => master_navigate('SaleBillForm'));
  await waitFor(() => expect(read).toBeDefined());
  await act(async () => tellScan('6900000000021'));
  await act(async () => read!());
  await screen.findByText(/unsaved bill/);
  await screen.findByText(/^Not added/, { includeHiddenElements: true });
  await press('Carry on');
  await screen.findByTestId('spu_10001');
  expect(screen.queryByTestId('spu_10002')).toBeNull();
});

test("a list's operator marks and copies a bill that no form shows", async () => {
  await renderPage('SaleBillList', undefined, { login: ENGLISH_LOGIN });
  const { pk } = await api().saveSalesBillForm({
    jsonparam: { action: 'add', details: [line({ num: -2 })] },
  });
  const navigate = jest.fn();
  const refresh = jest.fn();
  const navigation = { navigate } as unknown as Navigation;
  const operations = container.resolve(SaleBillOperator).getOperator({ key: pk }, navigation, refresh)!;
  for (const invdisflag of ['1', '0']) {
    await act(operations.setInvdisflag);
    expect(await readBill(pk)).toMatchObject({ invdisflag });
  }
  // A colleague has marked the goods since the list was loaded.
  const shown = { key: pk, invdisflag: '0' };
  for (const _ of ['colleague', 'user'])
    await act(container.resolve(SaleBillOperator).getOperator(shown, navigation, refresh)!.setInvdisflag);
  expect(await readBill(pk)).toMatchObject({ invdisflag: '1' });
  expect(refresh).toHaveBeenCalledTimes(4);
  await act(operations.copy);
  expect(navigate.mock.calls).toMatchObject([['SaleBillForm', { isFromCopy: true, skus: [{ num: '-2' }] }]]);
});

test('a bill that fails to load cannot be saved', async () => {
  await open({ id: '999999999' });
  await screen.findByText('Try again');
  expect(screen.queryByText('Settle')).toBeNull();
});

test('a form that is opened right after the start of the app waits for accounts and role parameters', async () => {
  const releases: (() => void)[] = [];
  await open(undefined, undefined, {
    beforeLaunch: (service) => {
      // On a busy machine the request times out and is sent again.
      for (let attempt = 0; attempt < 9; attempt += 1) releases.push(service.hold(userDataOps.batch));
    },
  });
  expect(screen.queryByText(i18n.t('_billing.otherCharges'))).toBeNull();
  await act(async () => {
    for (const release of releases) release();
  });
  await screen.findByText(i18n.t('_billing.otherCharges'));
});

test('the waybill of a company that the shop does not know opens', async () => {
  const { id } = await openStored({ logis_billno: 'HY7', finpay_cash: 50 });
  await press('HY7');
  expect(await reach('LogisticsBillDetail')).toMatchObject({ id });
});

test('any shop can deliver the goods', async () => {
  await open(undefined, { sales_remote_deliver_mode: '1' });
  await press('Delivering shop');
  expect(await reach('ShopSelect')).toMatchObject({ isShowAllInv: true });
});
