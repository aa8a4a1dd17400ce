import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { EventBus } from '@client/base/events/EventBus';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { areaControlOps } from '@client/contract/areaControl';
import { syncBaseData } from '@client/contract/baseData';
import { scanOps } from '@client/contract/scan';
import { selectMatOps } from '@client/contract/selectMats';
import { soundPlayer } from '@client/platform/sound/simulator';
import { waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { DBSvc } from '@/core/database/DBSvc';
import { skus, styles } from '../../../local-server/seed/goods';
import { reservedStyles } from '../../../local-server/seed/styleRules';
import { uniCodeOf } from '../../../local-server/seed/uniCodes';
import { BillType } from '../BillType';
import { type BillProfile, purchaseProfile, salesProfile, stockProfile } from '../billProfiles';
import { BLACK, M, S } from '../goods/testGoods';
import { sameValue } from '../items/billFormItem';
import { testLine } from '../lines/testLines';
import { billSession, chooseCustomer, payments, quantities } from '../testBillSession';
import { LOCATION_CODE_HANDLED, validateScanLocat } from './locationScan';
import { historyAllows } from './uniqueCodes';

const session = billSession();

const SUCCESS = 'add_mat_success.mp3';
const FAILURE = 'add_mat_failure.mp3';

/** A bill, a style of its own with a barcode for black S, and a customer who is not on the bill yet. */
async function setUp(params?: Record<string, string>, style = {}, profile?: Partial<BillProfile>) {
  const store = await session.open(params, profile);
  const { goods, set } = session;
  const styleId = goods.addStyle({ name: 'Shirt', special: '0', skuPriceFlag: '0', discount: '1', ...style });
  const code = `B${styleId}`;
  const sample = set.table(skus).get('500001');
  const sku = set
    .table(skus)
    .add({ ...sample, id: '', styleid: styleId, colorid: BLACK, sizeid: S, barcode: code });
  const customerId = goods.addPartner({ pricetype: '3' });
  await goods.sync();

  soundPlayer.played = [];
  const toasts = jest.spyOn(toast, 'show');
  const alerts = jest.spyOn(alertHelper, 'alert').mockImplementation(() => {});
  const sounds = (count: number) =>
    waitFor(() => expect(soundPlayer.played).toHaveLength(count), { interval: 5 });
  /** Scans, and waits for the sound. */
  const scan = async (text = code) => {
    const expected = soundPlayer.played.length + 1;
    await store.handleBarCodeByTip(text, 'pda');
    await sounds(expected);
  };
  return { store, styleId, code, piece: uniCodeOf(sku.id, 1), customerId, toasts, alerts, sounds, scan };
}

const messageOf = (alerts: jest.SpyInstance) => alerts.mock.lastCall[0].message;

test('a scan becomes a priced line; the next one raises it at the price that the user set', async () => {
  const { store, styleId, scan, toasts } = await setUp();
  store.updateFormItemPropsForKey('maindiscount', sameValue('0.5'));
  await scan();
  expect(store.skus).toMatchObject([{ num: 1, stdpricetype: '2', price: 200, discount: 0.5, total: 100 }]);
  expect(toasts).toHaveBeenLastCalledWith(expect.stringMatching(/^Scanned: Shirt \S+ S$/), 1.5);

  store.updateSPUPriceForID(styleId, 180);
  await scan();
  store.setGoodsWanted(false);
  await scan();
  expect(store.skus).toMatchObject([
    { num: 2, total: 180 },
    { num: -1, total: -100 },
  ]);
  expect([payments(store), soundPlayer.played]).toEqual([{ cash: 80 }, [SUCCESS, SUCCESS, SUCCESS]]);
});

test('an article that is given away stays free when the next ones are scanned', async () => {
  const { store, styleId, scan } = await setUp({ sales_allownoprice: '1' });
  await scan();
  store.updateSPUPriceForID(styleId, 0);
  await scan();
  await scan();
  expect(store.skus).toMatchObject([
    { num: 1, price: 0 },
    { num: 2, price: 200 },
  ]);
  expect(store.totalsum).toBe(400);
});

test('in an exchange the return credits what the customer has paid, and the new piece costs its own price', async () => {
  const { store, styleId, customerId, scan } = await setUp();
  session.goods.post(customerId, styleId, [{ num: 1, price: 150 }]);
  await chooseCustomer(store, customerId);
  store.setGoodsWanted(false);
  await scan();
  // The piece is damaged.
  store.updateSPUPriceForID(styleId, 60);
  store.setGoodsWanted(true);
  await scan();
  expect(store.skus).toMatchObject([
    { num: -1, price: 60 },
    { num: 1, price: 150 },
  ]);
});

test.each<[string, object, Partial<BillProfile> | undefined, number | undefined, object]>([
  [
    "the customer's price type",
    {},
    undefined,
    undefined,
    { price: 300, stdpricetype: '3', loadLastPriceFlag: true },
  ],
  ['the last price', {}, undefined, 150, { price: 150, originalPrice: 300 }],
  [
    'the special price',
    { special: '1', stdprice3: '77' },
    undefined,
    150,
    { price: 77, specialpriceflag: '1' },
  ],
  ['the purchase price', {}, purchaseProfile, undefined, { price: 40, stdpricetype: '0' }],
])('a scanned line takes %s', async (_, style, profile, lastPrice, expected) => {
  const { store, styleId, customerId, scan } = await setUp({}, style, profile);
  if (lastPrice) session.goods.post(customerId, styleId, [{ num: 1, price: lastPrice }]);
  await chooseCustomer(store, customerId);
  await scan();
  expect(store.skus).toMatchObject([expected]);
});

test('a failed last-price request leaves the list price, marked for a retry', async () => {
  const { store, customerId, scan } = await setUp();
  await chooseCustomer(store, customerId);
  session.service.fail(selectMatOps.lastSalePrice, { code: -1, msg: 'busy' });
  await scan();
  expect(store.skus).toMatchObject([{ price: 300, loadLastPriceFlag: false }]);
});

test('goods that another device has just added are fetched once for all scans that wait for them', async () => {
  const { store, alerts } = await setUp();
  const { service, goods, set } = session;
  const sample = set.table(skus).get('500001');
  const addGoods = (barcode: string) => {
    const styleid = goods.addStyle({ special: '0', skuPriceFlag: '0' });
    set.table(skus).add({ ...sample, id: '', styleid, colorid: BLACK, sizeid: S, barcode });
    return barcode;
  };
  const syncs = () => service.callsOf(syncBaseData).filter(({ params }) => params['table'] === 'dres_style');
  const before = syncs().length;
  for (const code of ['new-1', 'new-2'].map(addGoods)) void store.handleBarCodeByTip(code, 'pda');
  await waitFor(() => expect(store.skus).toHaveLength(2));
  expect(syncs()).toHaveLength(before + 1);

  // One refusal for each table.
  service.fail(syncBaseData, { code: -1, msg: 'Busy' }, 5);
  await store.handleBarCodeByTip(addGoods('new-3'), 'pda');
  expect(messageOf(alerts)).toBe(`${i18n.t('goodsMissingOnDevice')}: new-3`);
});

test('a new bill, and one that is open for longer, take a price that another device has corrected', async () => {
  const { store, styleId, scan } = await setUp();
  const finished = jest.fn();
  const listener = EventBus.addListener('DBSyncFirstTimeFinished', finished);
  container.resolve(DBSvc).startSync();
  await waitFor(() => expect(finished).toHaveBeenCalled());
  listener.remove();
  session.set.table(styles).change(styleId, { stdprice2: '222' });
  const asked = () => session.service.callsOf(syncBaseData).length;
  const before = asked();
  store.setModel();
  await scan();
  store.setModel();
  await scan();
  expect(store.skus).toMatchObject([{ price: 222 }]);
  // One request for the partners, and one for the goods.
  expect(asked()).toBe(before + 2);

  session.set.table(styles).change(styleId, { stdprice2: '233' });
  store.deleteSPUForID(styleId);
  const { now } = Date;
  jest.spyOn(Date, 'now').mockImplementation(() => now() + 60_000);
  await scan();
  expect(store.skus).toMatchObject([{ price: 233 }]);
});

test('a scan into a stock count does not wait for corrected prices', async () => {
  const { code } = await setUp();
  const count = session.reopen({ ...stockProfile, billType: BillType.check });
  const database = container.resolve(DBSvc);
  database.pricesUpdate = new Promise(() => {});
  await count.handleBarCodeByTip(code, 'pda');
  expect(count.skus).toMatchObject([{ num: 1 }]);
});

test('after a change of shop, a scan waits for the prices of the new one', async () => {
  const { store, styleId, scan, alerts } = await setUp({ dres_style_pricemode: '2' });
  await scan();
  session.set.table(styles).change(styleId, { stdprice2: '222' });
  runInAction(() => {
    store.usertStore.user = { ...store.usertStore.user, invid: '2' };
  });
  store.setModel();
  // One refusal for each table.
  session.service.fail(syncBaseData, { code: -1, msg: 'Busy' }, 5);
  await scan();
  expect([store.skus, messageOf(alerts)]).toEqual([[], i18n.t('goodsOfShopMissing')]);
  await scan();
  expect(store.skus).toMatchObject([{ price: 222 }]);
});

test('the gate lets one camera code in at a time, and opens after the alert of a failure', async () => {
  const { store, alerts } = await setUp();
  const now = jest.spyOn(Date, 'now').mockReturnValue(10_000);
  expect(() => store.handleBarCodePre(' ')).toThrow(i18n.t('noBarcodeRead'));
  const rubbish = 'x'.repeat(2000);
  expect(store.handleBarCodePre(rubbish)).toBe(true);
  await store.handleBarCodeByTip(rubbish);
  expect([messageOf(alerts), soundPlayer.played]).toEqual([
    `${i18n.t('noGoodsForCode')}: ${'x'.repeat(120)}…`,
    [FAILURE],
  ]);

  now.mockReturnValue(10_499);
  const inputs = ['camera', 'pda', 'scanner'] as const;
  expect(inputs.map((input) => store.handleBarCodePre('a', input))).toEqual([false, true, true]);
  alerts.mock.lastCall?.[1]?.();
  expect(store.handleBarCodePre('a')).toBe(false);
  now.mockReturnValue(10_500);
  expect(store.handleBarCodePre('a')).toBe(true);
});

test.each([salesProfile, stockProfile])('a scan adds pieces to a style in packs', async (profile) => {
  const { store, styleId, scan, piece } = await setUp({ enable_uni_code: '1' }, {}, profile);
  await store.setSkus([testLine({ sku: `${styleId}_${BLACK}_${S}`, num: 2, conversionCoefficient: 12 })]);
  await scan();
  await scan(piece);
  expect([store.totalnum, store.totalsum]).toEqual([26, 260]);
});

test('a group scan adds the colour in every size, in hands', async () => {
  const { store, scan, toasts } = await setUp({ sales_scan_by_group: '1', sales_by_group: '1' });
  await scan();
  await scan();
  expect(store.skus).toMatchObject([
    { mat_propdres_sizeid: M, num: 4, groupnum: 2, numberOfGroup: 2 },
    { mat_propdres_sizeid: S, num: 2, groupnum: 2, numberOfGroup: 1 },
  ]);
  expect(toasts).toHaveBeenLastCalledWith(expect.stringMatching(/^Scanned \(1 pack\): Shirt \S+$/), 1.5);
});

test('in quick-bill mode a return cancels the sale of a single-SKU style', async () => {
  const { store, scan } = await setUp({ sc_quick_billing_mode: '0' }, { colorids: BLACK, sizeids: S });
  await scan();
  store.setGoodsWanted(false);
  await scan();
  expect(store.spus).toEqual([]);
});

test('the pay item follows a line that had to wait for area control, and a forbidden style stays out', async () => {
  const { store, styleId, code, customerId, alerts, sounds } = await setUp({ sc_area_control: '1' });
  await chooseCustomer(store, customerId);
  const release = session.service.hold(areaControlOps.validate);
  await store.handleBarCodeByTip(code);
  release();
  await sounds(1);
  expect(payments(store)).toEqual({ cash: 300 });

  session.set.table(reservedStyles).add({ id: styleId, dwid: 'another' });
  await store.handleBarCodeByTip(code);
  await waitFor(() => expect(alerts).toHaveBeenCalled());
  expect([quantities(store.skus), soundPlayer.played]).toEqual([[1], [SUCCESS]]);
});

test('a return is marked past the limit, and warned about above the bought quantity', async () => {
  const { store, styleId, customerId, scan, toasts } = await setUp({ sales_backmat_expiredays: '30' });
  session.goods.post(customerId, styleId, [{ num: 1 }], { daysAgo: 31 });
  await store.usertStore.loadPersonalSettingMessage();
  await store.usertStore.setValueByCode('scan_return_num_tip', 1);
  await chooseCustomer(store, customerId);
  store.setGoodsWanted(false);
  await scan();
  await scan();
  expect(store.skus).toMatchObject([{ num: -2, isBeyondBackLimit: true, beyondBackLimitDays: 2 }]);
  expect(soundPlayer.played).toEqual([SUCCESS, 'add_mat_interrupt.mp3']);
  expect(toasts).toHaveBeenLastCalledWith(expect.stringContaining('Bought: 1, returning: 2'), 2.5);
});

describe('unique codes', () => {
  const ON = { enable_uni_code: '1' };

  test('two quick scans of a barcode both count', async () => {
    const { store, code, sounds } = await setUp(ON);
    await Promise.all([store.handleBarCode(code, 'pda'), store.handleBarCode(code, 'pda')]);
    await sounds(2);
    expect(quantities(store.skus)).toEqual([2]);
    expect(session.service.callsOf(scanOps.billsOfUniCode)).toHaveLength(2);
  });

  test('a piece is refused while its first scan is checked, and once it is on the bill', async () => {
    const { store, piece, sounds } = await setUp(ON);
    const refused = () => expect(store.handleBarCode(piece, 'pda')).rejects.toThrow(i18n.t('uniqueCodeUsed'));
    const release = session.service.hold(scanOps.billsOfUniCode);
    const first = store.handleBarCode(piece, 'pda');
    await waitFor(() => expect(store.billHasSameUniCodeSku(piece)).toBe(true));
    // The second refusal shows that the first one did not release the code.
    await refused();
    await refused();
    release();
    await Promise.all([first, sounds(1)]);
    await refused();
    expect(store.skus).toMatchObject([{ num: 1, _fromUniCode: piece }]);
  });

  test('a failed check releases the piece, and a sold one can only be returned', async () => {
    const { store, piece, scan, alerts } = await setUp(ON);
    session.service.fail(scanOps.billsOfUniCode, { code: -1, msg: 'busy' });
    await scan(piece);
    await scan(piece);
    await store.save();
    await scan(piece);
    expect(messageOf(alerts)).toBe(i18n.t('uniqueCodeUsed'));
    store.setGoodsWanted(false);
    await scan(piece);
    expect(soundPlayer.played).toEqual([FAILURE, SUCCESS, FAILURE, SUCCESS]);
  });

  test.each<[string, BillType, boolean, boolean]>([
    ['', BillType.Sale, false, true],
    ['10', BillType.Sale, true, true],
    ['21', BillType.Sale, true, false],
    ['21', BillType.Sale, false, true],
    ['21r 21', BillType.Sale, true, true],
    ['21r 21', BillType.Sale, false, false],
    ['21 10', BillType.Purchase, false, false],
    ['21r 21 10', BillType.Purchase, false, true],
    ['21r 21 10', BillType.Purchase, true, false],
    ['21r', BillType.Purchase, true, true],
    ['10', BillType.PurchaseBatch, true, false],
    ['10r 10', BillType.Purchase, true, true],
    ['10', BillType.SaleOrder, true, false],
  ])('history "%s" on kind %d, taking: %s, allows: %s', (bills, billType, goodsWanted, expected) => {
    const history = (bills.match(/\S+/g) ?? []).map((bill) => ({
      billTypeId: Number.parseInt(bill, 10),
      isReturn: bill.endsWith('r') ? 1 : 0,
    }));
    expect(historyAllows(history, billType, goodsWanted)).toBe(expected);
  });
});

describe('location codes', () => {
  async function locationForm(mode: string) {
    const context = await setUp();
    context.store.locationScanEnabled = true;
    jest.spyOn(context.store, 'getLocationScanOnMode').mockReturnValue(mode);
    return { ...context, toHead: jest.spyOn(context.store, 'applyLocatToFormHead') };
  }

  test('go to an open picker, else to the form head', async () => {
    const { store, toHead, toasts } = await locationForm('1');
    const toPicker = jest.fn();
    store.setLocationSelectorOpen(true);
    store.locationSelectorScanHandler = toPicker;
    expect(await store.handleBarCode('CWN:A-02')).toBe(LOCATION_CODE_HANDLED);
    store.locationSelectorScanHandler = undefined;
    await store.handleBarCode('HW0001');
    expect([toPicker.mock.calls, toHead.mock.calls]).toMatchObject([
      [[{ name: 'A-02' }]],
      [[{ name: 'A-01' }]],
    ]);
    expect(store.locationSelectorOpen).toBe(false);
    expect(toasts).toHaveBeenLastCalledWith('Location set to A-01');
  });

  test.each<[string, string, TextKey]>([
    ['', 'CWM:1,1', 'purLocatScanNoLocatMode'],
    ['2', 'HW0001', 'purLocatScanTapStyleFirst'],
    ['', 'HW9999', 'noGoodsForCode'],
  ])('in mode "%s", %s is refused with %s', async (mode, code, key) => {
    const { store, toHead } = await locationForm(mode);
    await expect(store.handleBarCode(code)).rejects.toThrow(i18n.t(key));
    expect(toHead).not.toHaveBeenCalled();
  });

  test('an unknown location is reported once, and a form without locations looks the code up as goods', async () => {
    const { store } = await locationForm('1');
    expect(await store.handleBarCode('CWN:Z-99')).toBe(LOCATION_CODE_HANDLED);
    expect(soundPlayer.played).toEqual(['add_mat_interrupt.mp3']);
    store.locationScanEnabled = false;
    await expect(store.handleBarCode('CWN:A-01')).rejects.toThrow(i18n.t('noGoodsForCode'));
  });

  test("validateScanLocat accepts the bill's warehouse and location -1", () => {
    const locations = [{ id: '-3' }, { id: -1 }, { id: 5, invId: '7' }, { id: 5, invId: 8 }];
    expect(locations.map((location) => validateScanLocat(location, { billInvId: 7 }))).toEqual([
      { ok: false, reason: 'special' },
      { ok: true },
      { ok: true },
      { ok: false, reason: 'crossInv' },
    ]);
  });
});

describe('counting against an order', () => {
  test('a piece goes onto the first line that is not full', async () => {
    const { store } = await setUp();
    await store.setSkus([testLine({ num: 3, originNum: 3 }), testLine({ num: -1, originNum: -2 })]);
    const sku = testLine();
    for (const scanned of [{ sku }, { sku }, { sku, canOut: true }, { sku: testLine({ sku: '2_1_1' }) }]) {
      store.handleAddGoods(scanned);
    }
    expect(store.skus).toMatchObject([
      { num: 4, recvnum: 4, total: 40 },
      { num: -2, recvnum: -2, total: -20 },
    ]);
    expect(soundPlayer.played).toEqual([SUCCESS, 'count_out.mp3', SUCCESS, FAILURE]);
  });

  test('a piece counts as one on a style in packs', async () => {
    const { store } = await setUp();
    const packs = { conversionCoefficient: 12 };
    await store.setSkus([testLine({ num: 1, originNum: 2, ...packs }), testLine({ sku: '1_1_2', ...packs })]);
    store.handleAddGoods({ sku: testLine() });
    expect(store.skus).toMatchObject([{ num: 13, originNum: 24, total: 130 }, { num: 12 }]);
  });
});

test('a stock bill keeps the codes of its pieces on one line, and takes each piece once', async () => {
  const { store, code, piece, alerts, scan } = await setUp({ enable_uni_code: '1' }, {}, stockProfile);
  const second = piece.replace(/1$/, '2');
  await scan();
  await scan(piece);
  await store.handleBarCodeByTip(second, 'pda');
  await waitFor(() => expect(store.totalnum).toBe(3));
  expect(store.skus).toMatchObject([{ num: 3, _fromUniCode: `${piece},${second}` }]);

  await scan(piece);
  expect([messageOf(alerts), store.totalnum]).toEqual([i18n.t('uniqueCodeUsed'), 3]);
  // A loaded bill has its codes in the other field.
  await store.setSkus(store.skus.map((line) => ({ ...line, uniCodes: piece, _fromUniCode: undefined })));
  await scan(piece);
  expect(store.totalnum).toBe(3);

  store.skuDidChnagedAtIndex({ num: 0 }, 0, store.skus[0]!.mat_propdres_styleid);
  await scan(piece);
  await scan(code);
  expect(store.skus).toMatchObject([{ num: 2, _fromUniCode: piece }]);
});
