import { container } from '@client/base/container/storeContainer';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { layers } from '@client/base/dialogs/layers';
import { toast } from '@client/base/dialogs/toast';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import type { SaleBillRecord } from '@client/contract/saleBills';
import { files } from '@client/platform/files';
import { DropDownBase } from '@client/ui/drop-down/dropDownBase';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { typeText } from '@client/vek-component/testing/typeText';
import { act, cleanup, fireEvent, render, screen, waitFor, within } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { ChooseImageGridView } from '@/components/form-edit/ChooseImageGridView';
import { handleClickLocat } from '@/components/stock-selector/handleClickLocat';
import { DocSvc } from '@/core/documents/DocSvc';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { SmartScannerStore } from '@/core/scan/SmartScannerStore';
import { skus } from '../../../local-server/seed/goods';
import type { BillProfile } from '../billProfiles';
import { BLACK, M, S } from '../goods/testGoods';
import { openLineEditor } from '../line-editor/openLineEditor';
import { show as showSheet } from '../line-editor/SKUFormEditView';
import { testLine } from '../lines/testLines';
import { PayKey } from '../money/payWays';
import { billSession, payments, quantities } from '../testBillSession';
import type { TestBillStore } from '../testBillStore';
import type { BillFormConfig } from './BillFormConfig';
import { BillFormFrame } from './BillFormFrame';

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

deviceInfoUtil.isTablet = false;

const session = billSession();

afterEach(() => {
  cleanup();
  toast.dismiss();
  for (const { id } of layers.staying) layers.close(id);
});

/** A bill of 140: style 1 with 2 and 3 pieces at 10, and style 2 with one piece at 90. */
async function openBill(params?: Record<string, string>, profile?: Partial<BillProfile>) {
  const store = await session.open({ sales_cash_autosum: '1', sales_show_discount: '1', ...params }, profile);
  await store.setSkus([
    testLine({ sku: '1_1_1', num: 2 }),
    testLine({ sku: '1_1_2', num: 3 }),
    testLine({ sku: '2_1_1', price: 90 }),
  ]);
  store.handleTotalSumToPayway();
  return store;
}

async function show(store: TestBillStore, config: Partial<BillFormConfig> = {}) {
  render(
    <LocalizationProvider>
      <BillFormFrame store={store} config={{ goodsBar: {}, bottomBar: {}, ...config }} />
      <DialogHost />
    </LocalizationProvider>,
  );
  await act(async () => {});
}

const press = (text: string | RegExp) => act(async () => fireEvent.press(screen.getAllByText(text).at(-1)!));
const row = (key: string) => within(screen.getByTestId(key));

async function answer(shown: string, text: string) {
  fireEvent.changeText(screen.getAllByDisplayValue(shown).at(-1)!, text);
  await press('Confirm');
}

test('a change of one line renders that line and its style, and no other row or item', async () => {
  const store = await openBill();
  const rendered: string[] = [];
  const note = (key: string) => {
    rendered.push(key);
    return [];
  };
  await show(store, {
    rows: { rightItems: ({ rowKey }) => note(rowKey), styleItems: ({ rowKey }) => note(rowKey) },
    renderChooseExtra: ({ key }) => note(key),
  });
  rendered.length = 0;

  act(() => store.skuDidChnagedAtIndex({ num: 150 }, 1, '1'));
  expect(rendered).toEqual(['spu_1', 'sku_1_1']);
  row('sku_1_1').getByText('1,500');
  row('spu_1').getByText('1,520');
  expect(screen.getAllByText('¥1,610')).toHaveLength(2); // The total and the amount received.
});

test('a style folds, and takes a typed price only when it is a number', async () => {
  const store = await openBill();
  await show(store, { rows: { canEditPrice: true } });
  fireEvent.press(row('spu_1').getByLabelText('Collapse'));
  expect(screen.queryByTestId('sku_1_0')).toBeNull();

  for (const text of ['-', '12.5']) {
    fireEvent.press(row('spu_1').getByLabelText('Price: 10'));
    await answer('10', text);
  }
  expect(payments(store)).toEqual({ cash: 152.5 });
});

test('a style shows its position in the bill, the unit of its quantity and the remarks of its lines', async () => {
  const store = await openBill();
  const box = { conversionCoefficient: '12', show_conversionUnit: 'box' };
  await store.setSkus([
    ...store.skus,
    testLine({ sku: '3_1_1', num: 1000, rem: 'gift', ...box }),
    testLine({ sku: '3_1_2', rem: 'gift', ...box }),
    testLine({ sku: '3_1_3', rem: 'blue label', ...box }),
  ]);
  await show(store, { rows: { styleNote: () => 'Ann', isLineShown: ({ rem }) => Boolean(rem) } });
  row('spu_3').getByText('3.');
  row('spu_3').getByText('1,002 box');
  row('spu_3').getByText('box × 12 pcs · Ann · gift, blue label');
  act(() => store.deleteSPUForID('1'));
  row('spu_3').getByText('2.');
});

test('without the money right no price or amount is shown', async () => {
  await show(await openBill({}, { moneyRight: () => false }));
  row('spu_1').getByText('5 pcs');
  row('sku_1_0').getByText('2 pcs');
  expect(screen.queryByText(/^(10|20|90|140)$/)).toBeNull();
});

test('the lines follow a valid bill discount at once; an invalid one stays in view, and an empty input is refilled', async () => {
  const store = await openBill({ sales_discount_mode: '1' });
  await show(store);
  const input = () => row('item_maindiscount').getByDisplayValue(/.*/);
  for (const text of ['0.5', '1.2', '.', '0']) fireEvent.changeText(input(), text);
  expect([store.maindiscountValue, payments(store)]).toEqual(['0.5', { cash: 70 }]);
  fireEvent(input(), 'blur');
  expect(input().props.value).toBe('0');
  fireEvent.changeText(input(), '');
  fireEvent(input(), 'blur');
  expect(input().props.value).toBe('0.5');
});

test('pickers are found by key, also for the items of a later bill', async () => {
  const store = await openBill();
  const dwid = jest.fn();
  await show(store, { pickers: { dwid } });
  act(() => store.setModel(null));
  await press('Select customer');
  expect(dwid).toHaveBeenCalledWith(store.partnerItem, store);
});

test('attachments keep their grid order, new ones come last, and a failed upload changes nothing', async () => {
  const store = await openBill();
  const [a, b] = [1, 2].map(() =>
    session.service.state.keepFile({ type: 'image/png', bytes: Buffer.alloc(1) }),
  );
  store.updateFormItemPropsForKey('fileid', { paramValue: `${a},${b}` });
  const file = await files.writeTemporary('new.png', new Uint8Array(3));
  await show(store);
  const change = (images: unknown[]) =>
    act(() => screen.UNSAFE_getByType(ChooseImageGridView).props.onSelectedChanged(images));
  const ids = () => String(store.fromItemsMap.get('fileid')?.paramValue).split(',');

  jest.spyOn(container.resolve(DocSvc), 'uploadImage').mockRejectedValueOnce(new Error('Disk full'));
  await change([{ fileId: b }, { fileId: a }, file]);
  await screen.findByText('Disk full');
  expect(ids()).toEqual([a, b]);

  await press('Confirm');
  await change([{ fileId: b }, { fileId: a }, file]);
  expect(ids()).toEqual([b, a, expect.stringMatching(/./)]);
  await files.remove(file);
});

test('the pay-way block moves, takes and clears amounts, and lists the accounts that the store indexes', async () => {
  const store = await openBill();
  await show(store, { payment: {} });
  const card = store.fromItemsMap.get(PayKey.card)!;
  await press(card.title);
  expect(payments(store)).toEqual({ card: 140 });

  for (const text of ['-', '1.234', '40.5']) {
    fireEvent.press(screen.getByTestId(`amount_${PayKey.card}`));
    await answer('140', text);
  }
  expect(payments(store)).toEqual({ card: 40.5 });
  await press('Leave unpaid');
  expect(payments(store)).toEqual({});

  const lists = screen.UNSAFE_getAllByType(DropDownBase).map(({ props }) => props);
  expect(lists.length).toBeGreaterThan(1);
  for (const { testID, options } of lists) {
    expect(options).toEqual(store.accountBanksSvc.accountsFor(testID.replace('account_', '')));
  }
});

test('in the size-header layout an empty cell opens the editor in a modal and becomes a line', async () => {
  const store = await session.open({ sales_cash_autosum: '1' });
  const style = session.goods.addStyle();
  await session.goods.sync();
  await store.setSkus([testLine({ sku: `${style}_${BLACK}_${S}`, num: 2 })]);
  await store.loadMatsModels();
  store.setSizeHeader(true);
  await show(store, {
    rows: {
      onPressOneDetailItem: (line, index) =>
        openLineEditor({
          model: 'tablet',
          sku: store.getNewSku(line),
          onConfirm: (edited) => store.skuDidChnagedAtIndex(edited, index, style),
        }),
    },
  });
  await act(async () => fireEvent.press(screen.getByLabelText(/ M: 0$/)));
  fireEvent.changeText(screen.getByTestId('line_num'), '4');
  await press('Save');
  expect(store.skus).toMatchObject([{ num: 2 }, { mat_propdres_sizeid: M, num: 4, total: 40 }]);
  expect([payments(store), layers.staying]).toEqual([{ cash: 60 }, []]);
});

test('a row of the size-header layout shows the range of its prices', async () => {
  const store = await session.open();
  const style = session.goods.addStyle();
  await session.goods.sync();
  await store.setSkus([
    testLine({ sku: `${style}_${BLACK}_${S}`, num: 2 }),
    testLine({ sku: `${style}_${BLACK}_${M}`, num: 1, price: 12, realprice: 12, total: 12 }),
  ]);
  await store.loadMatsModels();
  store.setSizeHeader(true);
  await show(store);
  expect(screen.getByText('10~12')).toBeOnTheScreen();
});

test('the sheet stays open after a refusal and closes after a confirm', async () => {
  const store = await openBill();
  await show(store);
  const onConfirm = jest.fn();
  act(() => showSheet({ sku: store.skus[0]!, onConfirm }));
  fireEvent.changeText(screen.getByTestId('line_num'), '');
  await press('Confirm');
  expect([onConfirm.mock.calls, layers.staying.length]).toEqual([[], 1]);

  fireEvent.changeText(screen.getByTestId('line_num'), '7');
  // The button ignores a second press within a second.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 2000);
  await press('Confirm');
  expect(onConfirm).toHaveBeenCalledWith(expect.objectContaining({ num: 7, total: 70 }));
  expect(layers.staying).toEqual([]);
});

test('a decimal comma counts in a line and in the bill discount; one that may mean a thousand is refused', async () => {
  const store = await openBill({ sales_discount_mode: '1' });
  await show(store);
  typeText(() => row('item_maindiscount').getByDisplayValue(/.*/), '0,5');
  expect(payments(store)).toEqual({ cash: 70 });

  const onConfirm = jest.fn();
  act(() => showSheet({ sku: store.skus[0]!, onConfirm }));
  typeText(() => screen.getByTestId('line_num'), '1,5');
  typeText(() => screen.getByTestId('line_price'), '1,000');
  await press('Confirm');
  expect(onConfirm).not.toHaveBeenCalled();
  expect(screen.getByTestId('line_price')).toHaveDisplayValue('1,000');

  typeText(() => screen.getByTestId('line_price'), '12,50');
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 2000);
  await press('Confirm');
  expect(onConfirm).toHaveBeenCalledWith(expect.objectContaining({ num: 1.5, price: 12.5 }));
});

test('the tools lead to a batch that takes a quantity off the ticked style', async () => {
  const store = await openBill();
  await show(store);
  for (const text of ['Tools', 'Change quantities', 'A1 Style1', 'Add or take off quantity']) {
    await press(text);
  }
  for (const text of ['-', '2', '2x']) fireEvent.changeText(screen.getByTestId('batch_value'), text);
  await press('Confirm');
  screen.getByText('Quantity: 5 -> 1');
  await act(async () => fireEvent.press(screen.getByTestId('batch_confirm')));
  expect([quantities(store.skus), payments(store)]).toEqual([[1, 1], { cash: 100 }]);
});

test('a batch refuses a price below 0 and keeps what was typed', async () => {
  const store = await openBill();
  await show(store);
  for (const text of ['Tools', 'Change prices', 'A1 Style1', 'Set price']) await press(text);
  for (const text of ['-', '-5']) fireEvent.changeText(screen.getByTestId('batch_value'), text);
  await press('Confirm');
  screen.getByText('Enter a valid amount');
  expect(screen.getByTestId('batch_value')).toHaveDisplayValue('-5');
});

test('the tool button needs the right of its own bill kind', async () => {
  const store = await openBill();
  const permissions = container.resolve(PermissionSvc);
  runInAction(() => {
    permissions.permissionIds = [permissionMap.saleOrder.billTools.id];
  });
  await show(store);
  expect(screen.queryByText('Tools')).toBeNull();
});

test('with a scanner connected the guide shows until it is confirmed', async () => {
  const store = await openBill();
  runInAction(() => {
    container.resolve(SmartScannerStore).currConnScanner = { mac: '1' };
  });
  await show(store);
  await screen.findByText('Got it');
  await press('Got it');
  await screen.unmountAsync();
  await show(store);
  expect(layers.staying).toEqual([]);
});

test('the button that switches to returns says that it concerns scans', async () => {
  const store = await openBill();
  runInAction(() => {
    container.resolve(SmartScannerStore).currConnScanner = { mac: '1' };
  });
  await show(store);
  await press('Take by scan');
  screen.getByText('Return by scan');
  screen.getByText('Switched to Return by scan');
  expect(store.goodsWanted).toBe(false);
});

/** Call it before the form is shown. */
function connectScanner() {
  let send = (_code: string) => {};
  jest.spyOn(container.resolve(SmartScannerStore), 'addObserver').mockImplementation((handler) => {
    send = handler;
    return () => {};
  });
  return (code: string) => act(async () => send(code));
}

test('an open location picker takes the label of a location, but no goods', async () => {
  const store = await openBill();
  const { barcode } = session.set.table(skus).all()[0]!;
  store.locationScanEnabled = true;
  jest.spyOn(store, 'getLocationScanOnMode').mockReturnValue('3');
  const scan = connectScanner();
  await show(store);
  const onChange = jest.fn();
  await act(() => handleClickLocat({ styleId: '1', scanStore: store, onChange }));

  await scan(barcode);
  await screen.findByText(/can't be used/);
  await press('Confirm');
  expect([quantities(store.skus), onChange.mock.calls]).toEqual([[2, 3, 1], []]);
  await scan('CWN:A-02');
  await waitFor(() => expect(onChange).toHaveBeenCalledWith(expect.objectContaining({ name: 'A-02' })));
});

test('a code that is scanned before a saved bill has loaded is refused', async () => {
  const store = await session.open();
  store.setID('7');
  const scan = connectScanner();
  const onScannerCode = jest.fn();
  await show(store, { onScannerCode });
  await scan('1');
  screen.getByText(/still loading/);
  expect(onScannerCode).not.toHaveBeenCalled();
  await act(async () => store.setModel({ pk: '7' } as SaleBillRecord));
  await scan('1');
  expect(onScannerCode).toHaveBeenCalledTimes(1);
});
