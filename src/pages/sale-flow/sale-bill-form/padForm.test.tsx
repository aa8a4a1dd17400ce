import { container } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { localStorage } from '@client/base/storage/localStorage';
import { staffOps } from '@client/contract/staff';
import { bluetooth } from '@client/platform/bluetooth/simulator';
import { pressKeys, typeNumber } from '@client/vek-component/number-keys/testKeys';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { Dimensions, View } from 'react-native';
import { type PageOptions, renderPage } from '@/app/testing/renderPage';
import { BillType } from '@/billing/BillType';
import type { BillLine } from '@/billing/lines/billLine';
import { testLine } from '@/billing/lines/testLines';
import { getTakeSelectCountCacheKey } from '@/billing/tools/toolSettingKeys';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { master_dispatch, master_push } from '@/core/navigation/masterDetailNav';
import { UserStore } from '@/core/session/UserStore';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';

const press = async (text: string) => void fireEvent.press((await screen.findAllByText(text)).at(-1)!);
const countOf = (testID: string) => screen.queryAllByTestId(testID).length;
const line = (sku: string) => testLine({ sku, price: 50 });

interface FormSetting extends Pick<PageOptions, 'beforeOpen'> {
  route?: 'SaleBillForm' | 'SaleOrderBillForm';
  system?: Record<string, string>;
  skus?: BillLine[];
}

async function openForm({
  route = 'SaleBillForm',
  system = {},
  skus = [line('10001_2_3'), line('10001_2_4')],
  beforeOpen,
}: FormSetting = {}) {
  await renderPage(
    route,
    { skus },
    {
      pad: true,
      login: ENGLISH_LOGIN,
      beforeLaunch({ state }) {
        for (const [code, value] of Object.entries(system)) state.accountSet('7007').params.set(code, value);
      },
      beforeOpen,
    },
  );
  await screen.findByTestId(`sku_${skus[0]?.mat_propdres_styleid}_1_num`);
}

/** On the colour and size page; waits until it has closed. */
async function addOnePiece() {
  fireEvent.press((await screen.findAllByTestId(/^num_\d.*_plus$/))[0]!);
  await press('Add');
  await waitFor(() => expect(countOf('num_all')).toBe(0));
}

async function hold() {
  await press('Hold bill');
  await press('Confirm');
  await waitFor(() => expect(countOf('spu_10001')).toBe(0));
}

/** Parks the bill and returns what the service has stored. */
async function park() {
  await hold();
  const api = container.resolve(SaleFlowApi);
  const { dataList = [] } = await api.fetchSalesPendingList({ pagesize: 0 });
  const pk = String(Math.max(...dataList.map(({ id }) => Number(id))));
  return api.fetchSalesBillFormSilently({ jsonparam: { pk } });
}

test('edits in the left pane survive a pick in the right pane, and the bill discount reaches all lines', async () => {
  await openForm({ system: { sales_discount_mode: '1' } });
  typeNumber('sku_10001_1_num', '4');
  fireEvent.press(screen.getByTestId('sku_10001_0_delete'));
  fireEvent.press((await screen.findAllByTestId(/^goods_/))[0]!);
  await screen.findAllByTestId(/^num_\d.*_plus$/);
  typeNumber('item_maindiscount', '0.5');
  await addOnePiece();

  const { details } = await park();
  expect(details).toMatchObject([
    { mat_propdres_sizeid: '4', num: '4', discount: '0.5', total: '100' },
    { num: '1', discount: '0.5' },
  ]);
});

test.each(['SaleBillForm', 'SaleOrderBillForm'] as const)(
  'when the bill of %s has been held, the list beside it shows all goods again',
  async (route) => {
    await openForm({ route });
    const first = () => screen.queryAllByTestId(/^goods_/)[0]?.props.testID;
    await waitFor(() => expect(first()).toBeDefined());
    const newest = first();
    fireEvent.changeText(screen.getByTestId('goods-search'), 'nothing like it');
    await waitFor(() => expect(first()).toBeUndefined());
    fireEvent.press(screen.getByText('Special price'));
    jest
      .spyOn(View.prototype as unknown as View, 'measureInWindow')
      .mockImplementationOnce((place) => place(0, 0, 100, 40));
    fireEvent.press(screen.getByTestId('goods-category'));
    await press('Dresses');
    await hold();
    await waitFor(() => expect(first()).toBe(newest));
    expect(screen.queryByDisplayValue('nothing like it')).toBeNull();
  },
);

test('a bill asks before it leaves out pieces that are selected beside it', async () => {
  await openForm();
  fireEvent.press((await screen.findAllByTestId(/^goods_/))[0]!);
  fireEvent.press((await screen.findAllByTestId(/^num_\d.*_plus$/))[0]!);
  const question = 'Selected, but not added to the bill: 1';
  for (const button of ['Hold bill', 'Settle']) {
    await press(button);
    await screen.findByText(question);
    await press('Cancel');
    await waitFor(() => expect(screen.queryByText(question)).toBeNull());
  }
  await press('Add');
  await waitFor(() => expect(countOf('num_all')).toBe(0));
  expect(await park()).toMatchObject({ totalnum: '3' });
});

test('pieces that are selected beside a bill stay selected when its customer is chosen', async () => {
  await openForm();
  fireEvent.press((await screen.findAllByTestId(/^goods_/))[0]!);
  fireEvent.press((await screen.findAllByTestId(/^num_\d.*_plus$/))[0]!);
  jest
    .spyOn(View.prototype as unknown as View, 'measureInWindow')
    .mockImplementationOnce((place) => place(0, 0, 100, 40));
  fireEvent.press(screen.getByTestId('item_dwid'));
  fireEvent.changeText(await screen.findByTestId('customer_search'), 'Alice Green');
  await press('Alice Green (Norwich)');
  await screen.findByText(/prices have been updated/);
  await press('Confirm');
  await screen.findByText(/Selected 1 pcs/);
  await press('Add');
  await waitFor(() => expect(countOf('num_all')).toBe(0));
  expect(await park()).toMatchObject({ totalnum: '3' });
});

test('turning the pad upright closes the number keys of the goods beside the bill, and keeps what was typed', async () => {
  await openForm();
  fireEvent.press((await screen.findAllByTestId(/^goods_/))[0]!);
  fireEvent.press((await screen.findAllByTestId(/^num_\d[\d_]*$/))[0]!);
  pressKeys('3');
  const window = Dimensions.get('window');
  const upright = { ...window, width: window.height, height: window.width };
  act(() => Dimensions.set({ window: upright, screen: upright }));
  await waitFor(() => expect(screen.queryByTestId('key_3')).toBeNull());
  act(() => Dimensions.set({ window, screen: window }));
  await screen.findByText(/Selected 3 pcs/);
});

/** A bill with 2 and 1 pieces of a style, whose grid beside it shows the quantities that are on the bill. */
async function openWithGrid(beforeOpen?: () => Promise<void>) {
  await openForm({
    skus: [testLine({ sku: '10003_16_4', num: 2 }), testLine({ sku: '10003_16_5' })],
    async beforeOpen() {
      const key = getTakeSelectCountCacheKey(container.resolve(UserStore).user?.id, BillType.Sale);
      await localStorage.save({ key, data: true });
      await beforeOpen?.();
    },
  });
  fireEvent.changeText(await screen.findByTestId('goods-search'), '-003');
  await screen.findByText(/Selected 3 pcs/);
}

test('a grid beside a bill follows its lines, and books what is typed in the grid as it is', async () => {
  await openWithGrid();
  typeNumber('num_10003_16_5', '7');
  for (const [index, num] of ['5', '4'].entries()) typeNumber(`sku_10003_${index}_num`, num);
  await screen.findByText(/Selected 12 pcs/);
  expect(screen.getByTestId('num_10003_16_4')).toHaveTextContent('5');
  typeNumber('num_10003_16_4', '3');
  typeNumber('sku_10003_0_num', '6');
  typeNumber('sku_10003_1_price', '95');
  fireEvent.press(screen.getByTestId('sku_10003_1_rem'));
  fireEvent.changeText((await screen.findAllByPlaceholderText('Enter note')).at(-1)!, 'gift');
  await press('Confirm');
  await screen.findAllByText('gift');
  await press('Add');
  await waitFor(() => expect(countOf('num_all')).toBe(0));
  const { details } = await park();
  expect(details?.map(({ num, rem }) => [num, rem])).toEqual([
    ['3', ''],
    ['7', 'gift'],
  ]);
  expect(details?.[1]).toMatchObject({ price: '95', total: '665' });
});

test('what a bill gains while one of its styles is open beside it stays on the bill', async () => {
  bluetooth.reset();
  const scanner = bluetooth.device('Scanner-0007');
  await openWithGrid(() => localStorage.save({ key: 'lastSmartScanner', data: { mac: scanner.id } }));
  await waitFor(() => expect(scanner.isConnected).toBe(true));
  await act(async () => scanner.send('6900000000144\r\n'));
  await screen.findByText(/Scanned/);
  typeNumber('sku_10003_1_num', '4');
  fireEvent.press(screen.getByTestId('num_10003_16_6_plus'));
  await press('Add');
  await waitFor(() => expect(countOf('num_all')).toBe(0));
  const { details } = await park();
  expect(details?.map((line) => [line.mat_propdres_sizeid, line.num])).toEqual([
    ['4', '3'],
    ['5', '4'],
    ['6', '1'],
  ]);
});

test('a customer who is not found can be added from the typed name, and is then on the bill', async () => {
  await openForm();
  jest
    .spyOn(View.prototype as unknown as View, 'measureInWindow')
    .mockImplementationOnce((place) => place(0, 0, 100, 40));
  fireEvent.press(screen.getByTestId('item_dwid'));
  fireEvent.changeText(await screen.findByTestId('customer_search'), 'Ann Lee');
  await screen.findByText('Nothing found');
  await press('Add');
  const panel = within(await screen.findByTestId('side-panel'));
  fireEvent.changeText(await panel.findByDisplayValue('Ann Lee'), 'Ann Leigh');
  fireEvent.press(panel.getByText('Save'));
  // A message that the prices follow the customer covers the page.
  const customer = () => screen.getByTestId('item_dwid', { includeHiddenElements: true });
  await waitFor(() => expect(customer()).toHaveTextContent(/Ann Leigh/));
});

test('a colleague whom another device has just added can be chosen at once', async () => {
  await openForm();
  const staffField = screen.getByTestId('item_deliver');
  await send(staffOps.save, { jsonparam: { name: 'Nora Fields', depid: '1', roleids: '3' } });
  jest
    .spyOn(View.prototype as unknown as View, 'measureInWindow')
    .mockImplementationOnce((place) => place(0, 0, 100, 40));
  fireEvent.press(staffField);
  await press('Nora Fields');
  await waitFor(() => expect(screen.getByTestId('item_deliver')).toHaveTextContent(/Nora Fields/));
});

test('the other information reaches the bill only on confirm', async () => {
  await openForm();
  async function typeRemark(text: string, leave: () => void) {
    fireEvent.press(screen.getByTestId('bill_other_info'));
    await screen.findByTestId('other_info_confirm');
    fireEvent.changeText(screen.getAllByPlaceholderText('Enter note').at(-1)!, text);
    leave();
    await waitFor(() => expect(countOf('other_info_confirm')).toBe(0));
  }
  await typeRemark('kept', () => fireEvent.press(screen.getByTestId('other_info_confirm')));
  await typeRemark('dropped', () => fireEvent.press(screen.getByLabelText('Close')));
  expect(await park()).toMatchObject({ remark: 'kept' });
});

test('amounts of other charges stay while their kinds are edited', async () => {
  await openForm();
  await press('Other charges');
  await screen.findByTestId('charge_901');
  typeNumber('charge_901', '20');
  await press('Edit');
  const panel = within(await screen.findByTestId('side-panel'));
  fireEvent.press(await panel.findByLabelText('Back'));
  await waitFor(() => expect(screen.getByTestId('charge_901')).toHaveTextContent('20'));
  await press('Confirm');
  expect(await park()).toMatchObject({ totalsum: '120' });
});

test('parking acts on the form in focus after a second form has closed', async () => {
  await openForm();
  const details = [line('10002_2_3')];
  const { pk } = await container
    .resolve(SaleFlowApi)
    .saveSalesBillForm({ jsonparam: { action: 'add', details } });
  await act(async () => master_push('SaleBillForm', { id: pk }));
  await screen.findByTestId('spu_10002');
  await act(async () => master_dispatch({ type: 'GO_BACK' }));
  await screen.findByTestId('spu_10001');
  expect(await park()).toMatchObject({ totalnum: '2' });
});

test("a style's entry panel closes on cancel and on add", async () => {
  await openForm();
  fireEvent.press(screen.getByTestId('spu_10001'));
  await press('Cancel');
  await waitFor(() => expect(countOf('side-panel')).toBe(0));
  fireEvent.press(screen.getByTestId('spu_10001'));
  await addOnePiece();
  expect(await park()).toMatchObject({ totalnum: '3' });
});
