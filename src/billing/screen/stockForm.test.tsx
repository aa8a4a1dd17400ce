import { container, injectable } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { KWError } from '@client/base/request/KWError';
import { localStorage } from '@client/base/storage/localStorage';
import { sameId } from '@client/base/util/sameId';
import type { BillBody } from '@client/contract/bills';
import type { TransferOutRecord } from '@client/contract/transfers';
import { keyValueStore } from '@client/platform/key-value/simulator';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { act, render, renderHook, waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import type { ReactNode } from 'react';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { UserStore } from '@/core/session/UserStore';
import { nextFrame } from '@/hooks/nextFrame';
import { BillType } from '../BillType';
import { stockProfile } from '../billProfiles';
import { CoreBillFormStore } from '../CoreBillFormStore';
import type { SelectMatDetailParams } from '../goods/pickingParams';
import { sameValue } from '../items/billFormItem';
import { choiceItem, dateItem, remarkItem, staffItem } from '../items/itemMakers';
import { changeDiscount, changeNum, changePrice } from '../landscape/content/lineEdits';
import { pageRules } from '../line-editor/editorRules';
import { LineEditor } from '../line-editor/LineEditor';
import type { SkuEditParams } from '../line-editor/SkuEditParams';
import type { BillLine, MatModel } from '../lines/billLine';
import { withCodes } from '../lines/lineCodes';
import { testLine } from '../lines/testLines';
import { priceTypeInForce } from '../money/pricing';
import { type RoundingSettings, SERVER_ROUNDING } from '../money/rounding';
import { RFIDResultStore } from '../rfid/RFIDResultStore';
import { RFIDResultViewModal } from '../rfid/RFIDResultViewModal';
import type { SaveExtra } from '../save/BillSaver';
import { billBody } from '../save/billBody';
import { checkBusinessDate } from '../save/saveChecks';
import { type FormStep, validateForms } from '../save/validateForms';
import { withSelvoFlag } from '../selvoUtils';
import { billSession, quantities } from '../testBillSession';
import type { BillFormParams } from './BillFormParams';
import { HasGoodsParam } from './HasGoodsParam';
import { useBillOpening } from './useBillOpening';
import { type GoodsEntryOptions, useGoodsEntry } from './useGoodsEntry';
import { useSaveRoad } from './useSaveRoad';

const sent: BillBody[] = [];
/** Those that the service has until they are passed over. */
const warnings: string[] = [];

/** A transfer to another shop. */
@injectable()
class TransferStore extends CoreBillFormStore<TransferOutRecord> {
  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    this.configure(stockProfile);
  }
  protected buildItems(bill?: TransferOutRecord) {
    return [
      choiceItem(bill, { key: 'invidref', title: 'To', isRequired: true }),
      staffItem(bill),
      dateItem(bill),
      remarkItem(bill),
    ];
  }
  protected requestBill(): Promise<TransferOutRecord> {
    return Promise.reject(new Error('not stored'));
  }
  protected async sendBill(extra: SaveExtra) {
    const body = billBody(this, {
      requiredText: 'stockFieldEmptySuffix',
      totals: ['totalnum', 'totalsum'],
      mapLine: withCodes,
    });
    sent.push({ ...withSelvoFlag(body, this.selvoInfo, this.skus), ...extra });
    const warning = warnings.find((msgId) => !extra.skipMsgIds?.split(',').includes(msgId));
    if (warning) throw new KWError({ extErrorInfo: { code: -1, msgId: warning, enableSkip: 1 } });
    return {};
  }
}

const session = billSession();
let store: TransferStore;

async function open(params?: Record<string, string>) {
  await session.open(params);
  store = container.resolve(TransferStore);
  store.setModel(null);
  sent.length = 0;
  warnings.length = 0;
}

afterEach(() => {
  store.draft.cancelTimer();
  store.forceCleanCache();
});

const selvo = { srcBillno: 'XS1', styleIds: [] };

test.each([
  ['copied', { isFromCopy: true }],
  ["handed over from a partner's bill while it is open", { nonce: 1, selvo }],
])(
  'a transfer with lines that are %s has the transfer price, and neither partner nor payments',
  async (_, params) => {
    await open({ movesumprice: '2', sc_enableSkuPrice: '0', sales_discount_mode: '2' });
    const styleId = session.goods.addStyle({ special: '1' });
    await session.goods.sync();
    const skus = [testLine({ sku: `${styleId}_2_3`, num: 3, price: 10, discount: 0.5 })];
    const { rerender, unmount } = renderHook((opened: BillFormParams) => useBillOpening(store, opened), {
      initialProps: {},
    });
    await act(async () => {});
    rerender({ ...params, skus });
    await waitFor(() => expect(store.totalsum).toBe(600));
    expect(store.bottomSumItems.flat().map(({ title, value }) => [title, value])).toEqual([
      ['Total quantity:', 3],
      ['Total amount:', 600],
    ]);
    await expect(store.save()).rejects.toThrow(/^To/);

    store.updateFormItemPropsForKey('invidref', { value: 'Dock', paramValue: '3' });
    await store.save();
    const [body] = sent;
    expect(body).toMatchObject({ invidref: '3', totalnum: 3, totalsum: 600, details: [{ realprice: 200 }] });
    expect(Object.keys(body!).filter((key) => /^finpay|^dwid/.test(key))).toEqual([]);
    expect(store.spus).toEqual([]);
    unmount();
  },
);

test('a new nonce hands lines to the open form; other parameters open it again', async () => {
  await open();
  const lines = [testLine({ sku: '1_1_1' }), testLine({ sku: '2_1_1' })];
  const opened = renderHook((params: BillFormParams) => useBillOpening(store, params), { initialProps: {} });
  await act(async () => {});
  store.updateFormItemPropsForKey('remark', sameValue('urgent'));

  const selvo = { srcBillno: 'XS1', styleIds: ['1', '2'] };
  opened.rerender({ nonce: 1, skus: lines, selvo });
  await waitFor(() => expect(store.skus).toHaveLength(2));
  expect(store.fromItemsMap.get('remark')?.value).toBe('urgent');
  store.deleteSPUForID('1');
  expect(store.selvoInfo).toEqual({ ...selvo, styleIds: ['2'] });

  opened.rerender({ nonce: 1, skus: lines, selvo, dwItem: { dwid: '7' } });
  await waitFor(() => expect(store.skus).toHaveLength(2));
  expect(store.fromItemsMap.get('remark')?.value).toBe('');
  opened.unmount();
});

test('each half-written bill keeps a draft of its own, and the last one is offered first', async () => {
  // The drafts of the tests before.
  await keyValueStore.clear();
  await open();
  const draftStyles = async () => {
    await store.draft.written;
    const { spu } = (await store.loadCacheFormData())!;
    return (spu || []).map((group) => group.mat_propdres_styleid);
  };
  // As earlier versions of the client have stored it.
  await store.setSkus([testLine({ sku: '1_1_1' })]);
  await localStorage.save({ key: store.cacheFormKey, data: store.buildDraft() });
  for (const style of ['2', '3']) {
    const skus = [testLine({ sku: `${style}_1_1` })];
    const bill = renderHook(() => useBillOpening(store, { skus }));
    await waitFor(() => expect(store.skus).toMatchObject([{ mat_propdres_styleid: style }]));
    bill.unmount();
    expect(await draftStyles()).toEqual([style]);
  }
  store.updateFormItemPropsForKey('invidref', { value: 'Dock', paramValue: '3' });
  await store.save();
  expect(await draftStyles()).toEqual(['2']);
  store.forceCleanCache();
  expect(await draftStyles()).toEqual(['1']);
});

test('an open form reports whether it has goods, and a closed one nothing', async () => {
  await open();
  const routes: { key: string; params?: object }[] = [{ key: 'form' }];
  const setParams = jest.fn((params: object) => Object.assign(routes[0]!, { params }));
  render(
    <NavigationRouteContext.Provider value={{ key: 'form', name: 'TransferOutForm' }}>
      <HasGoodsParam store={store} navigation={{ getState: () => ({ routes }), setParams } as never} />
    </NavigationRouteContext.Provider>,
  );
  async function take(lines: BillLine[]) {
    await act(() => store.setSkus(lines));
    await act(nextFrame);
  }
  await take([]);
  expect(setParams).not.toHaveBeenCalled();
  await take([testLine()]);
  await take([]);
  await take([testLine()]);
  routes.pop();
  await take([]);
  expect(setParams.mock.calls).toEqual([true, false, true].map((selvoHasGoods) => [{ selvoHasGoods }]));
});

function renderEntry(options?: GoodsEntryOptions) {
  const navigation = { navigate: jest.fn() };
  const wrapper = ({ children }: { children: ReactNode }) => (
    <NavigationContext.Provider value={navigation as never}>{children}</NavigationContext.Provider>
  );
  const { result } = renderHook(() => useGoodsEntry(store, options), { wrapper });
  return { navigation, entry: result.current };
}

test('the pages that add goods get the settings of the form', async () => {
  await open();
  store.updateFormItemPropsForKey('invidref', { value: 'Dock', paramValue: '3' });
  const { navigation, entry } = renderEntry({
    billType: BillType.transferWaiting,
    stockShopKey: 'invidref',
    noBeNegative: true,
  });
  const context = { billType: BillType.transferWaiting, invid: '3', noBeNegative: true };
  expect(entry.getPickerParams()).toMatchObject(context);
  await entry.openScanPage();
  expect(navigation.navigate).toHaveBeenCalledWith(
    'ScanBillingPage',
    expect.objectContaining({ ...context, form: store }),
  );
});

test('the pages take the price type that scans take, if the one of the bill is disabled while it is open', async () => {
  await open();
  store.updatePriceSid('3');
  const { entry } = renderEntry();
  expect(entry.getPickerParams().priceTypeSid).toBe('3');
  const userStore = container.resolve(UserStore);
  runInAction(() => {
    userStore.priceTypeList = userStore.priceTypeList.filter(({ sid }) => !sameId(sid, 3));
  });
  expect(entry.getPickerParams().priceTypeSid).toBe(priceTypeInForce(store.pricing));
});

test('a scan that ends while the lines of its style are edited stays on the bill', async () => {
  await open();
  jest.replaceProperty(deviceInfoUtil, 'isTablet', false);
  const opened = jest.spyOn(masterNavigator, 'push').mockImplementation(() => {});
  const { entry } = renderEntry();
  const enter = [
    ({ completeHanlder }: SelectMatDetailParams, lines: BillLine[]) =>
      completeHanlder?.(lines, true, { isReplace: true, replaced: [testLine({ num: 2 })] }),
    ({ modifyCompleteHanlder }: SelectMatDetailParams, lines: BillLine[]) => modifyCompleteHanlder?.(lines),
  ];
  for (const [index, open] of [entry.gotoSelectMatDetail, entry.goSelMatDetailToModify].entries()) {
    await store.setSkus([testLine({ num: 2 })]);
    open(store.spus[0]!);
    store.spus = store.batchSaveSKU([testLine({ num: 3 })], {} as MatModel);
    enter[index]?.(opened.mock.lastCall?.[1] as SelectMatDetailParams, [
      testLine({ num: 2 }),
      testLine({ sku: '1_1_2' }),
    ]);
    expect(quantities(store.skus)).toEqual([5, 1]);
  }
});

test('a scan that ends, and a price that arrives, while tags are read stay on the bill', async () => {
  await open();
  jest.spyOn(container.resolve(UserStore), 'getRFIDType').mockReturnValue('ybx');
  const opened = jest.spyOn(RFIDResultViewModal, 'showRFIDResultView').mockImplementation(() => {});
  await store.setSkus([testLine({ num: 2 })]);
  renderEntry().entry.readTags(true);
  const sheet = new RFIDResultStore(opened.mock.lastCall![0]);
  sheet.open();
  store.spus = store.batchSaveSKU([testLine({ sku: '1_1_2' })], {} as MatModel);
  store.prices.reprice(() => ({ price: 8 }));
  await sheet.confirm();
  sheet.close();
  expect(store.skus).toMatchObject([
    { num: 2, price: 8 },
    { num: 1, price: 8 },
  ]);
});

test.each([
  [
    { num: 3, total: 30 },
    { num: 3, price: 8, total: 24 },
  ],
  [
    { price: 9, realprice: 9, total: 9 },
    { num: 1, price: 9, total: 9 },
  ],
])(
  'a price that arrives while a line is edited stays on it, unless the user has set one (%j)',
  async (typed, expected) => {
    await open();
    jest.replaceProperty(deviceInfoUtil, 'isTablet', false);
    const opened = jest.spyOn(masterNavigator, 'push').mockImplementation(() => {});
    await store.setSkus([testLine({ total: 10 })]);
    renderEntry().entry.editLine(store.skus[0]!, 0);
    store.prices.reprice(() => ({ price: 8 }));
    const params = opened.mock.lastCall?.[1] as SkuEditParams;
    params.onConfirm?.({ ...params.sku, ...typed });
    expect(store.skus).toMatchObject([expected]);
  },
);

test.each<[string, string, Partial<RoundingSettings>]>([
  ['rounds more than its kind of bill', '2', { skuPriceRound: '0', discountPriceRound: '0' }],
  ['has amounts from before the company rounded to whole prices', '0', SERVER_ROUNDING],
])('on a form that %s, the line editor gives the amounts that a pad gives', async (_, digits, rounding) => {
  await open({ sc_price_digits: digits });
  jest.replaceProperty(deviceInfoUtil, 'isTablet', false);
  const opened = jest.spyOn(masterNavigator, 'push').mockImplementation(() => {});
  store.updateSysSetting(rounding);
  const line = testLine({ price: 10.35, discount: 0.5, realprice: 5.18, total: 5.18 });
  for (const [key, text, change] of [
    ['num', '3', changeNum],
    ['price', '10.7', changePrice],
    ['discount', '0.333', changeDiscount],
  ] as const) {
    await store.setSkus([line]);
    const onPad = change(store, store.skus[0]!, text);
    renderEntry({ lineEditor: { discountHidden: false } }).entry.editLine(store.skus[0]!, 0);
    const params = opened.mock.lastCall?.[1] as SkuEditParams;
    const editor = new LineEditor(params, pageRules(params, container.resolve(BizParamsStore)));
    editor.handleItemDidChanged(key, text);
    params.onConfirm?.(editor.result()!);
    expect(store.skus).toMatchObject([onPad]);
  }
});

/** Opens a transfer that is ready to be saved from its page. */
async function openRoad() {
  await open();
  store.updateFormItemPropsForKey('invidref', sameValue('3'));
  await store.setSkus([testLine()]);
  const openSuccess = jest.fn();
  const navigation = { navigate: jest.fn(), isFocused: () => true };
  const wrapper = ({ children }: { children: ReactNode }) => (
    <NavigationContext.Provider value={navigation as never}>{children}</NavigationContext.Provider>
  );
  const road = renderHook(() => useSaveRoad(store, { checks: [], skipsSettlement: true, openSuccess }), {
    wrapper,
  });
  return { openSuccess, save: () => act(() => road.result.current.save()) };
}

test('a warning that was accepted stays accepted when the service has another one', async () => {
  const { openSuccess, save } = await openRoad();
  jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((_message, confirm) => void confirm?.());
  warnings.push('stock', 'credit');
  await save();
  await waitFor(() => expect(openSuccess).toHaveBeenCalled());
  expect(sent.map(({ skipMsgIds }) => skipMsgIds)).toEqual([undefined, 'stock', 'stock,credit']);
});

test('a warning that the service repeats after it was accepted is shown, and not asked about again', async () => {
  const { save } = await openRoad();
  const warning = new KWError({ extErrorInfo: { code: -1, msgId: 'stock', enableSkip: 1 } });
  const request = jest.spyOn(store as never, 'sendBill').mockRejectedValue(warning as never);
  const alert = jest.spyOn(alertHelper, 'alert').mockImplementation();
  const questions = jest
    .spyOn(alertHelper, 'alertConfirm')
    .mockImplementation((_message, confirm) => void (questions.mock.calls.length < 4 && confirm?.()));
  await save();
  await waitFor(() => expect(alert).toHaveBeenCalledWith(warning));
  expect([questions.mock.calls.length, request.mock.calls.length]).toEqual([1, 2]);
});

test('the question about the date has the texts of the form, and is asked for saved bills on request', async () => {
  await open();
  const questions = jest
    .spyOn(alertHelper, 'alertConfirm')
    .mockImplementation((_message, _confirm, cancel) => void cancel?.());
  store.setID('5');
  store.updateFormItemPropsForKey('prodate', sameValue('2020-01-01'));
  expect(await checkBusinessDate(store)).toBe(true);
  expect(questions).not.toHaveBeenCalled();
  expect(await checkBusinessDate(store, { alsoSaved: true, cancleTitle: 'Keep' })).toBe(true);
  expect(questions.mock.calls[0]?.[3]).toEqual({
    confirmTitle: i18n.t('changeToToday'),
    cancleTitle: 'Keep',
  });
  expect(store.fromItemsMap.get('prodate')?.value).toBe('2020-01-01');
});

const check = (canNext: boolean): FormStep => ({
  type: 'validate',
  validateConfig: { canNextStep: () => canNext },
});
const ask = (isDue: boolean, onConfirmResult?: (isConfirmed: boolean) => boolean): FormStep => ({
  type: 'confirm',
  confirmConfig: { trigger: () => isDue, getMessage: () => 'Sure?', onConfirmResult },
});

test.each<[string, FormStep[], boolean, number]>([
  ['no steps', [], true, 0],
  ['a question that is not due', [ask(false, (isConfirmed) => isConfirmed), check(true)], true, 0],
  ['a declined question that is only an offer', [ask(true, () => true), check(true)], true, 1],
  ['a declined question', [ask(true, (isConfirmed) => isConfirmed), ask(true)], false, 1],
  ['a question without an outcome', [ask(false)], false, 0],
  ['a failed check', [check(false), ask(true)], false, 0],
])('validateForms: %s', async (_, steps, passes, asked) => {
  const questions = jest
    .spyOn(alertHelper, 'alertConfirm')
    .mockImplementation((_message, _confirm, cancel) => void cancel?.());
  if (passes) await expect(validateForms(steps)).resolves.toBe(true);
  else await expect(validateForms(steps)).rejects.toBe(false);
  expect(questions).toHaveBeenCalledTimes(asked);
});
