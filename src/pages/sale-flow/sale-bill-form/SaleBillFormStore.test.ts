import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { type BillBody, type BillLabel, BillState } from '@client/contract/bills';
import { customerOps } from '@client/contract/customers';
import { locationOps } from '@client/contract/locations';
import type { RecordResult } from '@client/contract/operation';
import { type SaleBillRecord, saleBillOps } from '@client/contract/saleBills';
import { selectMatOps } from '@client/contract/selectMats';
import { POINTS_DISCOUNT } from '@client/contract/specialGoods';
import { AppBits, AppMode } from '@client/contract/values';
import { waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { BLACK, M, S, TestGoods, WHITE } from '@/billing/goods/testGoods';
import { sameValue } from '@/billing/items/billFormItem';
import { saleKind } from '@/billing/kinds/sale';
import type { BillLine } from '@/billing/lines/billLine';
import { testLine } from '@/billing/lines/testLines';
import { PayKey } from '@/billing/money/payWays';
import { changeCustomer } from '@/billing/sales/customerChange';
import { salesOpening } from '@/billing/sales/salesOpening';
import { storedValuePay } from '@/billing/sales/storedValue';
import { voidBill } from '@/billing/save/voidBill';
import { copyAsDialog } from '@/billing/screen/copyAsDialog';
import { payments } from '@/billing/testBillSession';
import { storedDrafts } from '@/billing/testForms';
import { BillToolAlertStore } from '@/billing/tools/BillToolAlertStore';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { AppStore } from '@/core/app/AppStore';
import { DBSvc } from '@/core/database/DBSvc';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import type { Navigation } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PrintSvc } from '@/core/print/PrintSvc';
import { UserStore } from '@/core/session/UserStore';
import { samplePayCodes } from '../../../../local-server/areas/sales/codePayments';
import { skus, styles } from '../../../../local-server/seed/goods';
import { staff } from '../../../../local-server/seed/organisation';
import { partners } from '../../../../local-server/seed/partners';
import { OweEditorStore } from '../owe-editor/OweEditorStore';
import { SaleOrderBillFormStore } from '../sale-order-form/SaleOrderBillFormStore';
import { salesSession } from '../testSalesSession';
import { SaleBillFormStore } from './SaleBillFormStore';
import { savedBillActions } from './savedBillActions';

/** The sample tag with the id "1". */
const URGENT = { id: '1', name: '加急', code: '#C00000' };

const session = salesSession();
const openForm = (id?: string) => session.open(SaleBillFormStore, id);

/** Price type N costs N × 100. Ann has price type 1 and 10 % off; Bob has type 3, and last paid 150. */
async function setUp(params: Record<string, string> = {}, { pro = false, mode = AppMode.VEK } = {}) {
  const goods = await TestGoods.start(session.service, params);
  const userStore = container.resolve(UserStore);
  await userStore.loadAccounts();
  runInAction(() => {
    if (pro && userStore.user) userStore.user.appBits = AppBits.Pro;
    container.resolve(AppStore).currentMode = mode;
  });
  const styleId = goods.addStyle({ special: '0', skuPriceFlag: '0', discount: '1' });
  for (const color of [BLACK, WHITE]) for (const size of [S, M]) goods.addSku(styleId, color, size);
  const ann = {
    id: goods.addPartner({ name: 'Ann', pricetype: '1', discount: '0.9', addr: 'Ann Road 1' }),
    name: 'Ann',
  };
  const bob = {
    id: goods.addPartner({ name: 'Bob', pricetype: '3', discount: '1', addr: 'Bob Lane 2' }),
    name: 'Bob',
  };
  goods.post(bob.id, styleId, [{ num: 1, price: 150 }]);
  await goods.sync();
  const line = (fields: Partial<BillLine> = {}, size: string = S) =>
    testLine({ sku: `${styleId}_${BLACK}_${size}`, price: 200, ...fields });
  return { store: await openForm(), goods, styleId, ann, bob, line };
}

async function fill(store: SaleBillFormStore, lines: BillLine[]) {
  await store.setSkus(lines);
  store.handleTotalSumToPayway();
}

async function switchTo(store: SaleBillFormStore, customer?: { id: string; name: string }, refresh = true) {
  await Promise.all([store.chooseCustomer(customer), store.caculatePriceDiscountForCustomerChanged(refresh)]);
}

const prices = (store: SaleBillFormStore) => store.skus.map(({ realprice }) => Number(realprice));
const shown = (store: SaleBillFormStore, key: string) => store.fromItemsMap.get(key)?.value;
const sent = (operation: { id: string }) => session.service.callsOf(operation).map(({ params }) => params);

test('owed goods that the bill takes back in packs are summed up in pieces', async () => {
  const { store, line } = await setUp();
  const pack = { conversionCoefficient: 12, conversionUnit: '5' };
  await fill(store, [line({ num: -24, restNum: 24, capability: '4', billid: '7' }), line({ ...pack }, M)]);
  expect([store.skus[0]?.num, store.totalEditOwe]).toEqual([-2, { num: -24, sum: -4800 }]);
});

test('owed goods that a bill takes off can be corrected once it is saved, and keep the price that was paid', async () => {
  const { store, ann, bob, line } = await setUp({ sales_deliver_separate_mode: '1' });
  await store.api.saveSalesBillForm({
    jsonparam: { action: 'add', dwid: ann.id, details: [line({ num: 5 }), line({ num: 4 }, M)] },
  });
  /** Sets what is owed in S, and returns what the editor has shown. */
  const setOwed = async (form: SaleBillFormStore, num: string) => {
    const editor = container.resolve(OweEditorStore);
    await editor.open({ dwId: ann.id, changedSkus: form.oweEditSkus });
    const owed = editor.choice.lines.find(({ sku }) => sku.sizeId === S)!;
    const shown = editor.choice.quantityOf(owed);
    editor.choice.type([owed], num);
    form.setOweEditSkus(editor.collectChangedSkus());
    return shown;
  };
  await store.chooseCustomer(ann);
  expect(await setOwed(store, '3')).toBe(5);
  const { pk } = await store.save();

  const saved = await openForm(pk);
  expect([await setOwed(saved, '2'), await setOwed(saved, '2')]).toEqual([3, 2]);
  expect([saved.skus.map(({ num }) => num), saved.totalsum]).toEqual([[-3], -600]);
  saved.caculateGoodsPrice(false, true);
  saved.updateSPUPriceForID(saved.skus[0]!.mat_propdres_styleid, 10);
  saved.updateFormItemPropsForKey('maindiscount', sameValue('0.5'));
  saved.caculateGoodsPrice(false, true);
  expect(saved.totalsum).toBe(-600);
  await saved.save();
  expect(await setOwed(saved, '3')).toBe(2);
  expect(saved.skus).toMatchObject([{ num: -2 }]);
  await saved.chooseCustomer(bob);
  expect(saved.oweEditSkus).toEqual([]);
  await saved.chooseCustomer(ann);
  expect(await setOwed(saved, '4')).toBe(5);
  expect(saved.skus).toMatchObject([{ num: -1 }]);
});

test('goods on special offer that are copied from a purchase cost what the offer says', async () => {
  const { store, goods, styleId, line } = await setUp({ sales_special_stdprice: '3' });
  goods.set.table(styles).change(styleId, { special: '1' });
  await goods.sync();
  const copied = line({ price: 40, specialpriceflag: '1' });
  await salesOpening(store, { isFromCopy: true, isCopyFormPurchage: true }).takeLines?.([copied]);
  expect(store.skus).toMatchObject([{ price: 300, discount: 1, total: 300, stdpricetype: '3' }]);
});

test.each([
  [{ sales_discount_mode: '1' }, 180],
  [{ sales_discount_mode: '2' }, 180],
  [{ sales_discount_mode: '2', sales_fix_discount: '1' }, 200],
])("a copy has the customer's discount, which fixed prices include (%j)", async (params, cash) => {
  const { store, ann, line } = await setUp(params, { pro: true });
  const opening = salesOpening(store, { isFromCopy: true, customerItem: ann });
  await Promise.all([opening.takeLines?.([line()]), opening.afterNew?.()]);
  expect([store.totalsum, payments(store)]).toEqual([cash, { cash }]);
});

test('on a held bill, only goods without a price get one', async () => {
  const { store, line } = await setUp();
  await fill(store, [line({ discount: 0.8, realprice: 160 }), line({ price: 0 }, M)]);
  jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((_, confirm) => void confirm?.());
  await salesOpening(store, {}).afterPendingLoaded?.();
  expect([prices(store), store.paywayTotal]).toEqual([[160, 200], 360]);
});

describe('a change of the customer', () => {
  test('takes the owed goods of the previous one off the bill', async () => {
    const { store, ann, bob, line } = await setUp();
    const owed = line({ num: -2, capability: '4', billid: '7' });
    await fill(store, [owed, line({}, M)]);
    await switchTo(store, ann);
    expect(store.skus).toHaveLength(2);
    await switchTo(store, bob, false);
    expect([store.skus.map(({ num }) => num), store.totalsum]).toEqual([[1], 100]);
  });

  test.each<[string, Record<string, string>, boolean, number]>([
    ['customer discounts', { sales_discount_mode: '2' }, false, 90],
    ['a bill discount', {}, false, 100],
    ['a bill discount in the pro product', {}, true, 90],
  ])('re-prices the lines under %s, except special prices', async (_, params, pro, ofAnn) => {
    const { store, ann, bob, line } = await setUp(params, { pro });
    await fill(store, [line(), line({ price: 33, specialpriceflag: '1' }, M)]);
    await switchTo(store, ann);
    expect(prices(store)).toEqual([ofAnn, 33]);
    await switchTo(store, bob);
    expect([prices(store), store.paywayTotal]).toEqual([[150, 33], 183]);
    await switchTo(store, ann);
    await switchTo(store, undefined);
    expect(prices(store)).toEqual([200, 33]);
  });

  test.each<[string, (store: SaleBillFormStore) => Promise<SaleBillFormStore>]>([
    ['held', async (store) => openForm((await store.save({ invalidflag: BillState.pending })).pk)],
    ['saved', async (store) => openForm((await store.save()).pk)],
    [
      'left',
      async (store) => {
        const restored = await openForm();
        restored.restoreDraft(store.buildDraft());
        return restored;
      },
    ],
  ])('takes the discount of the former one off a bill that was %s', async (_, reopen) => {
    const { store, ann, line } = await setUp({}, { pro: true });
    await fill(store, [line()]);
    await switchTo(store, ann);
    const again = await reopen(store);
    expect([prices(again), again.maindiscountValue]).toEqual([[90], '0.9']);
    await switchTo(again, undefined);
    expect([prices(again), again.maindiscountValue]).toEqual([[200], '1']);
  });

  test.each(['0', '1', '2'])(
    'keeps gifts, and discounts that were agreed before the first one was chosen (discount mode %s)',
    async (mode) => {
      const { store, ann, bob, line } = await setUp({ sales_discount_mode: mode });
      const gift = line({ price: 0, mat_propdres_colorid: WHITE });
      await fill(store, [line({ discount: 0.8, realprice: 160 }), line({}, M), gift]);
      await switchTo(store, ann);
      expect(prices(store)).toEqual([80, mode === '2' ? 90 : 100, 0]);
      await switchTo(store, bob);
      expect(prices(store)).toEqual([150, 150, 0]);
    },
  );

  test('is announced if it has changed a price', async () => {
    const { store, ann, bob, line } = await setUp({ sales_checkLastPrice: '1' });
    const alert = jest.spyOn(alertHelper, 'alert').mockImplementation();
    await fill(store, [line({ price: 100 })]);
    await changeCustomer(store, ann);
    expect(alert).not.toHaveBeenCalled();
    await changeCustomer(store, bob);
    expect(alert.mock.calls).toEqual([['The prices have been updated']]);
  });

  test('keeps the prices when the user says so, but new lines follow the price type', async () => {
    const { store, ann, line } = await setUp({}, { pro: true });
    await fill(store, [line()]);
    await switchTo(store, ann, false);
    expect([prices(store), store.maindiscountValue, store.priceTypeSid]).toEqual([[200], '1', '1']);
  });

  test.each<[string, Record<string, string>, boolean]>([
    ['customer discounts', { sales_discount_mode: '2' }, false],
    ['a bill discount in the pro product', {}, true],
  ])(
    'puts the new discount on last prices, except on returns, which credit what was paid, as scanned ones do (%s)',
    async (_, params, pro) => {
      const { store, goods, styleId, ann, line } = await setUp(params, { pro });
      const table = goods.set.table(skus);
      table.change(table.all().find(({ styleid }) => styleid === styleId)!.id, { barcode: styleId });
      await goods.sync();
      goods.post(ann.id, styleId, [{ num: 1, price: 150, discount: 0.8 }]);
      await fill(store, [line(), line({ num: -1 })]);
      await switchTo(store, ann);
      expect(prices(store)).toEqual([135, 120]);
      await fill(store, []);
      for (const isReturn of [false, true]) await store.scanner.add(styleId, { isReturn });
      expect(prices(store)).toEqual([135, 120]);
    },
  );

  test.each([false, true])(
    'replaces the discount of the former one by that of the goods (pro product: %s)',
    async (pro) => {
      const { store, goods, styleId, ann, bob, line } = await setUp({ sales_discount_mode: '0' }, { pro });
      goods.set.table(styles).change(styleId, { discount: '0.8' });
      goods.post(ann.id, styleId, [{ num: 1, price: 150, discount: 0.5 }]);
      await goods.sync();
      // The colour and size page puts the discount of the goods on their lines.
      await fill(store, [line({ discount: 0.8, realprice: 160 })]);
      await switchTo(store, ann);
      expect(prices(store)).toEqual([75]);
      await switchTo(store, undefined);
      expect(prices(store)).toEqual([pro ? 200 : 160]);
      await switchTo(store, bob);
      expect(prices(store)).toEqual([150]);
    },
  );

  test('gives the lines the prices that were changed meanwhile, on the same bill and on the next one', async () => {
    const { store, goods, styleId, ann, bob, line } = await setUp();
    await fill(store, [line()]);
    await switchTo(store, bob);
    const setPrice = async (stdprice1: string) => {
      goods.set.table(styles).change(styleId, { stdprice1 });
      await goods.sync();
    };
    await setPrice('120');
    await switchTo(store, ann);
    expect(prices(store)).toEqual([120]);
    await switchTo(store, bob);
    await store.save();
    await setPrice('110');
    await fill(store, [line()]);
    await switchTo(store, ann);
    expect(prices(store)).toEqual([110]);
  });

  test.each([false, true])(
    'in the record gives new lines its price type and discount (restored: %s)',
    async (isRestored) => {
      const { store: first, goods, styleId, ann } = await setUp({ sales_discount_mode: '2' });
      await switchTo(first, ann);
      const table = goods.set.table(skus);
      table.change(table.all().find(({ styleid }) => styleid === styleId)!.id, { barcode: styleId });
      goods.set.table(partners).change(ann.id, { pricetype: '3', discount: '0.8' });
      await goods.sync();
      const store = isRestored ? await openForm() : first;
      if (isRestored) {
        store.restoreDraft(first.buildDraft());
        await waitFor(() => expect(store.priceTypeSid).toBe('3'));
      }
      await store.handleBarCodeByTip(styleId, 'pda');
      await waitFor(() => expect(prices(store)).toEqual([240]));
    },
  );

  test('drops the late responses for the previous customer', async () => {
    const { store, ann, bob, line } = await setUp();
    await fill(store, [line()]);
    const held = [customerOps.billAddress, customerOps.balanceAndScore, selectMatOps.lastPriceBatch];
    const releases = held.map((operation) => session.service.hold(operation));
    const toBob = switchTo(store, bob);
    await waitFor(() => expect(held.map((operation) => sent(operation).length)).toEqual([1, 1, 1]));
    await switchTo(store, ann);
    for (const release of releases) release();
    await toBob;
    expect([prices(store), shown(store, 'addr'), store.customer?.balance]).toEqual([
      [100],
      'Ann Road 1',
      '0',
    ]);
    expect(store.needRefreshLastPrice()).toBe(false);
  });

  test('asks nothing about a customer who is replaced before the next frame', async () => {
    const { store, ann, bob } = await setUp();
    await Promise.all([store.chooseCustomer(bob), store.chooseCustomer(ann)]);
    expect(sent(customerOps.balanceAndScore)).toMatchObject([{ dwid: ann.id }]);
    expect(sent(customerOps.billAddress)).toHaveLength(1);
    expect([shown(store, 'addr'), store.customer]).toMatchObject([
      'Ann Road 1',
      { id: ann.id, balance: '0' },
    ]);
  });

  test("forgets the previous customer's code, verified bills and discount from points", async () => {
    const { store, ann, bob, line } = await setUp();
    await store.chooseCustomer(bob);
    store.setSpecialGoods([
      { id: '901', code: 'freight', name: 'Freight', value: 15 },
      { id: '906', code: POINTS_DISCOUNT, name: 'Points', value: 5, negative: '1' },
    ]);
    await fill(store, [line()]);
    store.setVerifycode('888888');
    store.saveVertifyData({ finpay_verifysum: -150, finpay_verifybillids: '7' });
    expect(store.paywayTotal).toBe(360);
    await store.chooseCustomer(ann);
    expect([store.verifycode, store.vertifyData, store.paywayTotal]).toEqual(['', {}, 215]);
  });
});

test.each([
  ['of the customer, who stays if the only piece was replaced', [S], ['Ann', '1', '0.9', 'Ann Road 1', [90]]],
  ['without a customer', [S, M], ['', '', '1', '', [200]]],
])('the next bill after a save without a response has the terms %s', async (_, sizes, expected) => {
  // The stored bill would give the last price.
  const { store, ann, line } = await setUp({ sales_use_lastsaleprice: '0' }, { pro: true });
  await switchTo(store, ann);
  await fill(
    store,
    sizes.map((size) => line({}, size)),
  );
  await store.handelPriceTypeChg(store.priceTypeItemOptions.findIndex(({ sid }) => String(sid) === '3'));
  store.updateFormItemPropsForKey('maindiscount', sameValue('0.5'));
  store.caculateGoodsPrice(true);
  session.service.loseAnswer(saleBillOps.save, 3);
  await expect(store.save()).rejects.toThrow();
  await fill(store, [{ ...store.skus[0]!, mat_propdres_colorid: WHITE }]);
  await waitFor(() =>
    expect([
      shown(store, 'dwid'),
      store.priceTypeSid,
      store.maindiscountValue,
      shown(store, 'addr'),
      prices(store),
    ]).toEqual(expected),
  );
  expect(store.paywayTotal).toBe(prices(store)[0]);
});

test('a chosen price type wins over the last price and its discount, leaves others alone, and comes back with the bill', async () => {
  const { store, goods, styleId, bob, line } = await setUp({ sales_discount_mode: '2' });
  goods.post(bob.id, styleId, [{ num: 1, price: 150, discount: 0.5 }]);
  await fill(store, [line(), line({ discount: 0.8, realprice: 160 }, M)]);
  await switchTo(store, bob);
  expect(prices(store)).toEqual([75, 240]);
  await store.handelPriceTypeChg(store.priceTypeItemOptions.findIndex(({ sid }) => String(sid) === '1'));
  expect(prices(store)).toEqual([100, 80]);
  const loaded = await openForm((await store.save()).pk);
  expect([loaded.priceTypeSid, loaded.getAutoBackEnable().canBack]).toEqual(['1', true]);
});

test("a bill that is loaded with the price type 0 takes its customer's", async () => {
  const { store, bob, line } = await setUp();
  await fill(store, [line()]);
  await switchTo(store, bob);
  const { pk } = await store.save();
  session.service.change(saleBillOps.load, { pricetype: 0 });
  const loaded = await openForm(pk);
  expect([loaded.priceTypeSid, loaded.priceTypeName]).toEqual(['', '大客户价']);
});

test('on a saved bill, money that a logistics company collects leaves the received cash as it is', async () => {
  const { store, ann, line } = await setUp({ sales_agency_mode: '2' });
  await store.chooseCustomer(ann);
  await fill(store, [line()]);
  store.clearPayWaysMoney();
  store.updateFormItemPropsForKey(PayKey.cash, sameValue(50));
  const { pk } = await store.save();

  const saved = await openForm(pk);
  expect(saved.amountToCollect).toBe(150);
  for (const finpay_agency of [150, 120]) {
    saved.setAgencyPayData({ finpay_agency, logis_dwid: '701' });
    expect(payments(saved)).toEqual({ cash: 50, agency: finpay_agency });
  }
  expect(saved.droppedOnReopen).toBe('COD');

  saved.clearPayWaysMoney();
  saved.enterPayment(PayKey.cash, sameValue(150));
  await saved.save();
  expect((await openForm(pk)).amountToCollect).toBe(0);
});

test('a logistics company is asked to collect what an offset leaves to pay, also after more goods', async () => {
  const { store, ann, line } = await setUp({ sales_agency_mode: '2' });
  await store.chooseCustomer(ann);
  await fill(store, [line()]);
  store.saveVertifyData({ finpay_verifysum: 50, finpay_verifybillids: '7' });
  expect(store.amountToCollect).toBe(150);
  store.setAgencyPayData({ finpay_agency: 150, logis_dwid: '701' });
  store.skuDidChnagedAtIndex({ num: 3 }, 0, store.skus[0]!.mat_propdres_styleid);
  expect([payments(store), store.amountToCollect]).toEqual([{ agency: 550 }, 550]);
});

describe('the waybill of a saved bill', () => {
  async function openWithCompany() {
    const { store, ann, line } = await setUp({ sales_agency_mode: '2' });
    await store.chooseCustomer(ann);
    await fill(store, [line()]);
    store.setAgencyPayData({ finpay_agency: 200, logis_dwid: '701', logis_billno: 'OLD1' });
    return openForm((await store.save()).pk);
  }

  test('has one number, whichever page it is corrected on', async () => {
    const saved = await openWithCompany();
    saved.setBizOrderId({ billIds: saved.id, logisticsBillCode: 'NEW1' });
    expect([saved.agencyPayData?.logis_billno, saved.getAutoBackEnable().canBack]).toEqual(['NEW1', true]);
    await saved.save();
    const again = await openForm(saved.id);
    expect(shown(again, 'logistics')).toBe('NEW1');

    again.setAgencyPayData({ finpay_agency: 200, logis_dwid: '701', logis_billno: 'NEW2' });
    expect(again.getAutoBackEnable().canBack).toBe(false);
    expect(shown(again, PayKey.agency)).toMatch(/NEW2\n.*200/);
    await again.save();
    expect((await openForm(saved.id)).getModel()).toMatchObject({ logis_billno: 'NEW2', logis_dwid: '701' });
  });

  test('is named where the money is collected', async () => {
    const saved = await openWithCompany();
    saved.setAgencyPayData({ finpay_agency: 150, logis_dwid: '701', logis_billno: 'OLD1' });
    saved.setBizOrderId({ billIds: saved.id, logisticsBillCode: 'NEW1' });
    expect([shown(saved, PayKey.agency), payments(saved)]).toEqual([
      expect.stringMatching(/NEW1\n.*150/),
      { agency: 150 },
    ]);
  });

  test('may get another company, which is asked about before the form is left', async () => {
    const saved = await openWithCompany();
    saved.setAgencyPayData({ finpay_agency: 200, logis_dwid: '702', logis_billno: 'OLD1' });
    expect(saved.getAutoBackEnable().canBack).toBe(false);
  });

  test('leaves its row when it is cancelled, and is not that of another bill', async () => {
    const saved = await openWithCompany();
    saved.setBizOrderId({ billIds: '1,2', logisticsBillCode: 'X9' });
    expect(shown(saved, 'logistics')).toBe('OLD1');
    saved.setBizOrderId({ billIds: `1,${saved.id}`, isCancel: true });
    expect(saved.fromItemsMap.get('logistics')).toMatchObject({ value: '', hidden: false });
  });
});

/** Answers that the money that has become due was not received or paid back. */
const leaveOpen = ({ payment }: SaleBillFormStore) => payment.decideUnseen(payment.unseenMoney!, false);

test('a corrected bill keeps the money that its logistics company has already paid over', async () => {
  const { store, ann, line } = await setUp({ sales_agency_mode: '2' });
  await store.chooseCustomer(ann);
  await fill(store, [line({ num: 2 })]);
  store.setAgencyPayData({ finpay_agency: 400, logis_dwid: '701' });
  const { pk = '' } = await store.save();
  await container.resolve(SaleFlowApi).saveAgencyVerfityForm({
    jsonparam: {
      ...{ action: 'add', hashkey: 'r1', logis_dwid: '701', logisVerifybillids: pk, logisVerifysum: 400 },
      ...{ details: [], totalmoney: 0, finpay_cash: 400 },
    },
  });

  const saved = await openForm(pk);
  await fill(saved, [line({ num: 1 })]);
  leaveOpen(saved);
  await saved.save();
  expect((await openForm(pk)).getModel()).toMatchObject({ finpay_agency: '400', finpay_balance: '200' });
});

test('what a logistics company still has to collect follows the goods, but not below what was received', async () => {
  const { store, ann, line } = await setUp({ sales_agency_mode: '2' });
  await store.chooseCustomer(ann);
  await fill(store, [line()]);
  store.setAgencyPayData({ finpay_agency: 120, logis_dwid: '701' });
  store.enterPayment('finpay_cash', sameValue(80));
  const saved = await openForm((await store.save()).pk);
  expect(saved.payment.earlierDesc).toBe('Cash ¥80');
  await fill(saved, [line(), line({}, M)]);
  expect([payments(saved), saved.finpayBalance]).toEqual([{ cash: 80, agency: 320 }, 0]);
  await fill(saved, [line({ price: 50, realprice: 50 })]);
  expect([payments(saved), saved.payment.unseenMoney?.amount]).toEqual([{ cash: 80 }, -30]);
});

test('a new bill reports and writes back what it held before the reset, and leaves nothing to the next', async () => {
  const { store, ann, line } = await setUp({ sales_agency_mode: '2' });
  await store.chooseCustomer(ann);
  await fill(store, [line({ num: 2 }), line({ num: -1 }, M)]);
  store.updateFormItemPropsForKey('addr', sameValue('New Street 5'));
  store.setVerifycode('888888');
  store.setAgencyPayData({ finpay_agency: 200, logis_billno: 'W1' });
  store.handleTotalSumToPayway();

  const config = await store.save();
  expect(config).toMatchObject({
    customerName: 'Ann',
    dwid: ann.id,
    addr: 'New Street 5',
    isAgencyPay: true,
  });
  expect(config.subTitles?.map(({ value }) => value.replace(/\D/g, ''))).toEqual(['200', '200']);
  expect([store.verifycode, store.agencyPayData, store.customer]).toEqual(['', undefined, undefined]);
  expect((await openForm(config.pk)).agencyPayData).toMatchObject({
    finpay_agency: '200',
    logis_billno: 'W1',
  });

  await waitFor(() => expect(sent(customerOps.saveBillAddress)).toHaveLength(1));
  await store.chooseCustomer(ann);
  expect(shown(store, 'addr')).toBe('New Street 5');
});

test('a bill that was paid later owes only the rest on its form', async () => {
  const { store, ann, line } = await setUp();
  await store.chooseCustomer(ann);
  await fill(store, [line()]);
  store.clearPayWaysMoney();
  store.updateFormItemPropsForKey('finpay_cash', sameValue(40));
  const total = store.totalsum;
  const { pk } = await store.save();
  const api = container.resolve(SaleFlowApi);
  await api.saveSalesBillForm({ jsonparam: { action: 'edit', pk, details: [], cash: 50, payFavor: 10 } });

  const edited = await openForm(pk);
  expect([edited.paywayTotal, edited.finpayBalance]).toEqual([40, 100 - total]);
  expect(edited.payment.earlierDesc).toBe('Cash ¥40, Paid later ¥50');
  edited.saveVertifyData({ finpay_verifysum: 20, finpay_verifybillids: '7' });
  expect(payments(edited)).toEqual({ cash: 40 });
  edited.saveVertifyData(undefined);
  edited.clearPayWaysMoney();
  edited.onClickPayWayFormItem(edited.fromItemsMap.get('finpay_cash')!);
  expect([edited.paywayTotal, edited.finpayBalance]).toEqual([total - 60, 0]);
});

test.each([
  [0, { cash: 150 }, 'Paid later: ¥150'],
  [60, { cash: -11.5 }, 'Cash: ¥60, Paid later: -¥11.5'],
  [0, { payFavor: 200 }, 'Offset or let off later: ¥200'],
])(
  'the page after an edit names the payments of a bill: %d with it, and later %j',
  async (own, later, expected) => {
    const { store, ann, line } = await setUp();
    await store.chooseCustomer(ann);
    await fill(store, [line()]);
    store.enterPayment('finpay_cash', sameValue(own));
    const { pk } = await store.save();
    const api = container.resolve(SaleFlowApi);
    await api.saveSalesBillForm({ jsonparam: { action: 'edit', pk, details: [], ...later } });
    const { items } = await (await openForm(pk)).save();
    expect(items?.find(({ title }) => title === 'Payment method')?.value).toBe(expected);
  },
);

test.each([
  ['a sale that was paid with others', 1],
  ['a return whose credit a later payment has used', -1],
])('an edit of %s pays only what it adds', async (_, num) => {
  const { store, ann, line } = await setUp();
  await store.chooseCustomer(ann);
  await fill(store, [line({ num })]);
  store.clearPayWaysMoney();
  const { totalsum } = store;
  const { pk } = await store.save();
  const verified = { finpay_verifybillids: pk, finpayVerifybillids: pk, finpay_verifysum: -totalsum };
  const payment = { action: 'add' as const, dwid: ann.id, details: [], cash: totalsum, ...verified };
  await container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam: payment });

  const edited = await openForm(pk);
  expect([edited.totalsum, edited.finpayBalance]).toEqual([totalsum, 0]);
  edited.changeLine(edited.skus[0]!, { num: num * 2 });
  expect([edited.paywayTotal, edited.finpayBalance]).toEqual([0, -totalsum]);
  edited.onClickPayWayFormItem(edited.fromItemsMap.get('finpay_cash')!);
  expect([edited.paywayTotal, edited.finpayBalance]).toEqual([totalsum, 0]);
});

test('with payments as bills of their own, an edited bill shows what was received before', async () => {
  const { store, ann, line } = await setUp({ sales_indep_pay_bill: '1' });
  await store.chooseCustomer(ann);
  await fill(store, [line()]);
  const total = store.totalsum;
  const paidInFull = [total, total, 0];
  const figures = (form: SaleBillFormStore) => [form.totalsum, form.receivedSum, form.finpayBalance];
  expect(figures(store)).toEqual(paidInFull);
  store.clearPayWaysMoney();
  const { pk } = await store.save();
  const api = container.resolve(SaleFlowApi);
  await api.saveSalesBillForm({ jsonparam: { action: 'edit', pk, details: [], cash: total } });
  expect(figures(await openForm(pk))).toEqual(paidInFull);
});

test('an edit does not change what was received on a bill that a later payment has settled', async () => {
  const { ann, line, styleId } = await setUp();
  const api = container.resolve(SaleFlowApi);
  const details = [line({ num: 2 })];
  const { pk } = await api.saveSalesBillForm({
    jsonparam: { action: 'add', dwid: ann.id, details, finpay_cash: 200 },
  });
  await api.saveSalesBillForm({ jsonparam: { action: 'edit', pk, details: [], cash: 200 } });
  const change = async (num: number) => {
    const form = await openForm(pk);
    form.skuDidChnagedAtIndex({ num }, 0, styleId);
    form.handleTotalSumToPayway();
    return form;
  };
  await (await change(1)).save();
  const form = await change(3);
  expect([form.totalsum, form.paywayTotal, form.finpayBalance]).toEqual([600, 200, -200]);
});

test('a refunded payment by code is owed again, and an edit keeps its record', async () => {
  const { ann, line } = await setUp();
  const api = container.resolve(SaleFlowApi);
  const { pk } = await api.saveSalesBillForm({
    jsonparam: { action: 'add', dwid: ann.id, details: [line()], aggregate_pay: 200 },
  });
  await api.saveAggregatePay({ pk, bizType: 1100, authCode: samplePayCodes.paidAtOnce });
  await api.refundAggregatePay({ pk });
  const form = await openForm(pk);
  expect([form.paywayTotal, form.finpayBalance]).toEqual([0, -200]);
  await form.save();
  expect(await api.fetchSalesBillFormSilently({ jsonparam: { pk } })).toMatchObject({
    aggregate_pay: '200',
    finpay_balance: '-200',
  });
});

test('a saved bill says what was due after an offset, and what is still owed', async () => {
  const { store, ann, line } = await setUp();
  await store.chooseCustomer(ann);
  await fill(store, [line()]);
  const { totalsum } = store;
  store.clearPayWaysMoney();
  const { pk } = await store.save();
  await store.chooseCustomer(ann);
  await fill(store, [line()]);
  store.saveVertifyData({ finpay_verifysum: -totalsum, finpay_verifybillids: pk });
  store.updateFormItemPropsForKey('finpay_cash', sameValue(totalsum + 1));
  const { subTitles = [] } = await store.save();
  const amounts = subTitles.map(({ value }) => Number(value.replace('¥', '')));
  expect(amounts).toEqual([2 * totalsum, totalsum + 1, totalsum - 1]);
  expect(subTitles.at(-1)?.title).toBe('Bill debt');
});

test.each([
  ['a sales bill', SaleBillFormStore],
  ['an order', SaleOrderBillFormStore],
])("%s with goods of another shop belongs to the user's own, also after an edit", async (_, Form) => {
  const { line } = await setUp({ sales_remote_deliver_mode: '1' });
  const open = (pk?: string) => session.open<CoreBillFormStore>(Form, pk);
  const store = await open();
  await store.setSkus([line()]);
  store.updateFormItemPropsForKey('invid', sameValue('3'));
  const { pk } = await store.save();
  const shops = { shopid: String(store.usertStore.user?.invid), invid: '3' };
  const edited = await open(pk);
  expect(edited.getModel()).toMatchObject(shops);
  edited.updateFormItemPropsForKey('remark', sameValue('Call first'));
  await edited.save();
  expect((await open(pk)).getModel()).toMatchObject({ ...shops, remark: 'Call first' });
});

test('lines added by an edit get their ids, equal lines too, so that the next edit keeps them', async () => {
  const { store, line } = await setUp();
  await fill(store, [line()]);
  const { pk } = await store.save();
  const edited = await openForm(pk);
  await fill(edited, [...edited.skus, line({}, M), line({}, M)]);
  session.service.change(saleBillOps.save, { pk: undefined });
  const { bottomItems = [] } = await edited.save();
  expect(bottomItems.map(({ type }) => type)).toEqual(['print', 'backRoot']);

  await waitFor(() => expect(edited.skus.every((saved) => saved.pk)).toBe(true));
  const ids = (await openForm(pk)).skus.map((saved) => saved.pk);
  expect([edited.skus.map((saved) => saved.pk), edited.getAutoBackEnable().canBack]).toEqual([ids, true]);
});

test('stored value pays what is open up to the balance, and needs its code', async () => {
  const params = { sales_enable_stored_value: '1', sales_pay_stored_value_need_verify: '1' };
  const { store, ann, line } = await setUp(params);
  await store.chooseCustomer(ann);
  await fill(store, [line()]);
  store.updateFormItemPropsForKey(PayKey.cash, sameValue(320));
  expect(store.checkNeedVerifycode()).toBe(false);
  await store.save();

  expect(store.balancePayItem).toBeUndefined();
  await store.chooseCustomer(ann);
  await fill(store, [line()]);
  store.updateFormItemPropsForKey(PayKey.cash, sameValue(50));
  store.refreshBalancePayItem();
  expect([store.balancePayItem?.value, store.checkNeedVerifycode()]).toEqual([120, true]);
  store.setVerifycode('1');
  await expect(store.save()).rejects.toThrow(/code|验证码/);
  store.setVerifycode('888888');

  const { pk, subTitles, items } = await store.save();
  expect(subTitles?.map(({ value }) => value)).toEqual(['¥200', '¥50', '¥30']);
  expect(items).toContainEqual(expect.objectContaining({ value: 'Cash: ¥50, Stored value: ¥120' }));
  const edited = await openForm(pk);
  await waitFor(() => expect(edited.customer?.balance).toBe('-30'));
  expect([edited.unpaySum, edited.getAutoBackEnable().canBack]).toEqual([120, true]);
  expect(edited.bottomSumItems.at(-1)).toMatchObject([
    { title: 'Stored value:', value: 120 },
    { title: 'Bill debt:', value: 30 },
  ]);
});

test.each<[string, number, (store: SaleBillFormStore) => void, number[]]>([
  ['takes what cash has paid', 300, () => {}, [0, 200]],
  ['leaves to cash what the balance does not cover', 50, () => {}, [150, 50]],
  ['leaves cash alone without a balance', 0, () => {}, [200, 0]],
  [
    'leaves a part that was typed',
    300,
    (store) => store.enterPayment(PayKey.cash, sameValue('50')),
    [50, 150],
  ],
  [
    'leaves what is paid in advance while nothing is due',
    300,
    (store) => {
      store.skuDidChnagedAtIndex({ ...store.skus[0]!, num: 0 }, 0, store.skus[0]!.mat_propdres_styleid);
      store.enterPayment(PayKey.cash, sameValue('80'));
    },
    [80, 0],
  ],
  [
    'leaves a refund on the balance',
    0,
    (store) => {
      store.skuDidChnagedAtIndex({ ...store.skus[0]!, num: -1 }, 0, store.skus[0]!.mat_propdres_styleid);
      store.enterPayment(PayKey.cash, sameValue('-200'));
    },
    [0, 0],
  ],
])('a press on stored value %s', async (_, credit, before, expected) => {
  const { store, ann, line } = await setUp({ sales_enable_stored_value: '1' });
  const start = async () => {
    await store.chooseCustomer(ann);
    await fill(store, [line()]);
  };
  await start();
  store.enterPayment(PayKey.cash, sameValue(200 + credit));
  await store.save();
  await start();
  before(store);
  const paid = () => [shown(store, PayKey.cash), store.unpaySum].map(Number);
  expect(paid()[0]).not.toBe(0);
  storedValuePay(store).onFormItemTitleClick(store.balancePayItem!);
  expect(paid()).toEqual(expected);
});

test('a press on cash takes back what stored value has paid, but leaves a part that was typed', async () => {
  const { store, ann, line } = await setUp({ sales_enable_stored_value: '1' });
  const start = async () => {
    await store.chooseCustomer(ann);
    await fill(store, [line()]);
  };
  await start();
  store.enterPayment(PayKey.cash, sameValue(250));
  await store.save();
  await start();
  const paid = () => [shown(store, PayKey.cash), store.unpaySum].map(Number);
  const pay = storedValuePay(store);
  const pressCash = () => pay.onFormItemTitleClick(store.fromItemsMap.get(PayKey.cash)!);
  pay.onFormItemTitleClick(store.balancePayItem!);
  expect(paid()).toEqual([150, 50]);
  pressCash();
  expect(paid()).toEqual([200, 0]);
  store.enterPayment(PayKey.cash, sameValue('160'));
  pressCash();
  expect(paid()).toEqual([160, 40]);
});

test('a held return that was left unpaid stays unpaid once its customer is known, also when he has to pay', async () => {
  const { store, ann, line } = await setUp();
  await fill(store, [line({ num: -1 })]);
  store.clearPayWaysMoney();
  const held = await openForm((await store.save({ invalidflag: BillState.pending })).pk);
  await held.chooseCustomer(ann);
  expect(held.payment.dueNow).toBe(-200);
  await fill(held, [line({ num: -1 }), line({ num: 3 }, M)]);
  expect(held.paywayTotal).toBe(0);
});

test('an amount that is typed before the balance is known stays, although stored value was pressed', async () => {
  const { store, ann, line } = await setUp({ sales_enable_stored_value: '1' });
  await store.chooseCustomer(ann);
  await fill(store, [line()]);
  store.enterPayment(PayKey.cash, sameValue(250));
  await store.save();
  await store.chooseCustomer(ann);
  await fill(store, [line()]);
  store.saveCustomerItem({ ...ann, balance: undefined });
  const pay = storedValuePay(store);
  pay.onFormItemTitleClick(store.balancePayItem!);
  pay.completeHandler(PayKey.cash, sameValue('200'));
  await store.loadCustomerInfo();
  expect([shown(store, PayKey.cash), store.unpaySum].map(Number)).toEqual([200, 0]);
});

test('cash pays what stored value leaves of a change, then all, and is asked about once the change is taken back', async () => {
  const { store, ann, line } = await setUp({ sales_enable_stored_value: '1' });
  const pay = async (cash: number) => {
    await store.chooseCustomer(ann);
    await fill(store, [line()]);
    store.enterPayment(PayKey.cash, sameValue(cash));
    return (await store.save()).pk;
  };
  await pay(500);
  const edited = await openForm(await pay(0));
  await waitFor(() => expect(edited.customer?.balance).toBe('100'));
  await fill(edited, [line({ num: 2 })]);
  const taken = [1, 2].map(() => {
    storedValuePay(edited).onFormItemTitleClick(edited.fromItemsMap.get(PayKey.cash)!);
    return edited.payment.moneyNow;
  });
  await fill(edited, [line()]);
  expect([taken, edited.payment.unseenMoney?.amount]).toEqual([[100, 200], -200]);
});

test('cash takes what is open on a saved bill if the balance could not be loaded, and more goods are asked about', async () => {
  const { store, ann, line } = await setUp({ sales_enable_stored_value: '1' });
  await store.chooseCustomer(ann);
  await fill(store, [line()]);
  store.enterPayment(PayKey.cash, sameValue(50));
  const { pk } = await store.save();
  session.service.fail(customerOps.balanceAndScore, { code: -1, msg: 'Busy' }, 2);
  const edited = await openForm(pk);
  await edited.loadCustomerInfo();
  storedValuePay(edited).onFormItemTitleClick(edited.fromItemsMap.get(PayKey.cash)!);
  expect([edited.customer?.balance, edited.payment.moneyNow]).toEqual([undefined, 150]);
  await fill(edited, [line({ num: 2 })]);
  expect(edited.payment.unseenMoney?.amount).toBe(200);
});

test.each(['before', 'after'])(
  'cash that is pressed %s the balance is loaded takes the place of what stored value has paid, without a question',
  async (when) => {
    const { store, ann, line } = await setUp({ sales_enable_stored_value: '1' });
    let pk = '';
    for (const cash of [300, 100]) {
      await store.chooseCustomer(ann);
      await fill(store, [line()]);
      store.enterPayment(PayKey.cash, sameValue(cash));
      ({ pk = '' } = await store.save());
    }
    const edited = await openForm(pk);
    await waitFor(() => expect(edited.customer?.balance).toBe('0'));
    if (when === 'before') edited.saveCustomerItem({ ...ann, balance: undefined });
    storedValuePay(edited).onFormItemTitleClick(edited.fromItemsMap.get(PayKey.cash)!);
    await edited.loadCustomerInfo();
    const { moneyNow, unseenMoney, isUnclear } = edited.payment;
    expect([moneyNow, unseenMoney, isUnclear]).toEqual([100, undefined, false]);
  },
);

test('what is open is a debt, and not paid by stored value, if the balance could not be loaded', async () => {
  const { store, ann, line } = await setUp({ sales_enable_stored_value: '1' });
  session.service.fail(customerOps.balanceAndScore, { code: -1, msg: 'Busy' }, 2);
  await store.chooseCustomer(ann);
  await fill(store, [line()]);
  store.clearPayWaysMoney();
  const { subTitles, items } = await store.save();
  expect(subTitles).toContainEqual({ title: 'Bill debt', value: '¥200' });
  expect(items).toContainEqual(expect.objectContaining({ value: 'Unpaid' }));
});

test.each([
  ['more goods, to a clerk who sees no amounts', 1, 2, '0'],
  ['fewer returned goods than were paid back', -2, -1, '1'],
])(
  'where cash has settled a bill, stored value pays for no change in silence: %s',
  async (_, before, after, showsMoney) => {
    const { store, ann, line } = await setUp({ sales_enable_stored_value: '1' });
    const settle = async (num: number, cash: number) => {
      await store.chooseCustomer(ann);
      await fill(store, [line({ num })]);
      store.enterPayment(PayKey.cash, sameValue(cash));
      return (await store.save()).pk;
    };
    await settle(1, 500);
    const pk = await settle(before, before * 200);
    container.resolve(BizParamsStore).updateRoleParam('show_money', showsMoney);
    const edited = await openForm(pk);
    await waitFor(() => expect(edited.customer?.balance).toBe('300'));
    await fill(edited, [line({ num: after })]);
    expect([edited.unpaySum, edited.payment.unseenMoney?.amount]).toEqual([200, 200]);
  },
);

test('a refused code of stored value is asked for again', async () => {
  const params = { sales_enable_stored_value: '1', sales_pay_stored_value_need_verify: '1' };
  const { store, ann, line } = await setUp(params);
  await store.chooseCustomer(ann);
  await fill(store, [line()]);
  store.updateFormItemPropsForKey(PayKey.cash, sameValue(500));
  await store.save();
  await store.chooseCustomer(ann);
  await fill(store, [line()]);
  store.updateFormItemPropsForKey(PayKey.cash, sameValue(50));
  store.setVerifycode('1');
  session.service.fail(saleBillOps.save, { code: -1, msg: 'Low stock', msgId: 'stock', enableSkip: 1 });
  await expect(store.save()).rejects.toThrow('Low stock');
  expect(store.verifycode).toBe('1');
  await expect(store.save()).rejects.toThrow(/code|验证码/);
  expect(store.checkNeedVerifycode()).toBe(true);
});

test('while changed prices still load, a bill has the terms of its customer, and keeps what the user chooses', async () => {
  const { goods } = await setUp({ sc_seller_by_customer: '1', sales_discount_mode: '1' }, { pro: true });
  const [jane = '', tom = ''] = goods.set
    .table(staff)
    .all()
    .slice(-2)
    .map(({ id }) => id);
  const cho = {
    id: goods.addPartner({ name: 'Cho', sellerid: tom, pricetype: '3', discount: '0.8' }),
    name: 'Cho',
  };
  await goods.sync();
  const termsOf = ({ priceTypeSid, maindiscountValue, staffItem }: SaleBillFormStore) =>
    [priceTypeSid, maindiscountValue, staffItem?.paramValue].map(String);
  const dbSvc = container.resolve(DBSvc);

  for (const isCorrected of [true, false]) {
    const store = await openForm();
    let release = () => {};
    dbSvc.pricesUpdate = new Promise<void>((resolve) => (release = resolve));
    const chosen = store.chooseCustomer(cho);
    await waitFor(() => expect(termsOf(store)).toEqual(['3', '0.8', tom]));
    if (isCorrected) {
      store.updatePriceSid('1');
      store.updateFormItemPropsForKey('maindiscount', sameValue('0.7'));
      await store.getStaffItem(jane);
    } else {
      goods.set.table(partners).change(cho.id, { pricetype: '2', discount: '0.9', sellerid: jane });
      await goods.sync();
    }
    release();
    await chosen;
    expect(termsOf(store)).toEqual(isCorrected ? ['1', '0.7', jane] : ['2', '0.9', jane]);
  }
  dbSvc.pricesUpdate = undefined;
});

test('the clerk of a saved bill can be corrected, unless the bill locks the field', async () => {
  const { store, goods, ann, line } = await setUp();
  const colleague = goods.set.table(staff).all().at(-1)!.id;
  await store.chooseCustomer(ann);
  await fill(store, [line()]);
  const { pk } = await store.save();

  const saved = await openForm(pk);
  expect(saved.staffItem).toMatchObject({ disabled: false });
  await saved.getStaffItem(colleague);
  await saved.save();
  session.service.change(saleBillOps.load, { formFieldStatus: { deliver: { isread: 1 } } }, 9);
  expect((await openForm(pk)).staffItem).toMatchObject({ paramValue: colleague, disabled: true });
});

test('where clerks follow the customers, one without a clerk leaves who was chosen or saved', async () => {
  const { goods, ann, line } = await setUp({ sc_seller_by_customer: '1' });
  const [jane = '', tom = ''] = goods.set
    .table(staff)
    .all()
    .slice(-2)
    .map(({ id }) => id);
  const cho = { id: goods.addPartner({ name: 'Cho', sellerid: tom }), name: 'Cho' };
  await goods.sync();
  const clerkOf = (form: SaleBillFormStore | SaleOrderBillFormStore) => String(form.staffItem?.paramValue);

  const store = await openForm();
  const own = clerkOf(store);
  await store.chooseCustomer(cho);
  expect(clerkOf(store)).toBe(tom);
  await store.chooseCustomer(ann);
  expect(clerkOf(store)).toBe(own);
  await store.getStaffItem(jane);
  await store.chooseCustomer(undefined);
  await store.chooseCustomer(ann);
  expect(clerkOf(store)).toBe(jane);

  const left = await openForm();
  await left.chooseCustomer(cho);
  const resumed = await openForm();
  resumed.restoreDraft(left.buildDraft());
  expect(clerkOf(resumed)).toBe(tom);
  await resumed.chooseCustomer(ann);
  expect(clerkOf(resumed)).toBe(own);

  const order = await session.open(SaleOrderBillFormStore);
  await order.chooseCustomer(cho);
  await order.setSkus([line()]);
  const saved = await session.open(SaleOrderBillFormStore, (await order.save()).pk);
  await saved.chooseCustomer(ann);
  expect(clerkOf(saved)).toBe(tom);

  goods.set.table(staff).change(String(tom), { delflag: '1' });
  await container.resolve(DBSyncSvc).syncDataWithType('hr_staff');
  const next = await openForm();
  await next.chooseCustomer(cho);
  expect(clerkOf(next)).toBe(own);
});

test('an address that was typed before the customer was chosen stays, and is not left without a question', async () => {
  const { store, ann, bob } = await setUp();
  store.updateFormItemPropsForKey('addr', sameValue('Dock 4'));
  await store.chooseCustomer(bob);
  await store.chooseCustomer(ann);
  expect(shown(store, 'addr')).toBe('Dock 4');
  store.updateFormItemPropsForKey('addr', sameValue('Ann Road 9'));
  expect(store.getAutoBackEnable().canBack).toBe(false);
  await store.chooseCustomer(bob);
  expect([shown(store, 'addr'), store.getAutoBackEnable().canBack]).toEqual(['Bob Lane 2', true]);
});

test.each<[string, (store: SaleBillFormStore, earlier: string) => unknown]>([
  ['a tag', (store) => store.updateFormItemPropsForKey('labelIds', { paramValue: '5' })],
  [
    'an offset',
    (store, finpay_verifybillids) => store.saveVertifyData({ finpay_verifybillids, finpay_verifysum: -150 }),
  ],
  [
    'an offset whose save had no response',
    (store, finpay_verifybillids) => {
      store.saveVertifyData({ finpay_verifybillids, finpay_verifysum: -150 });
      session.service.loseAnswer(saleBillOps.save, 3);
      return store.save().catch(() => {});
    },
  ],
])('%s on a bill without goods is not left without a question, and is kept', async (_, enter) => {
  const { store, goods, styleId, ann } = await setUp({ sales_cash_autosum: '0' });
  await store.chooseCustomer(ann);
  await enter(store, goods.post(ann.id, styleId, [{ num: 1, price: 150 }]));
  expect(store.getAutoBackEnable().canBack).toBe(false);
  store.leave();
  await store.draft.written;
  expect(storedDrafts().size).toBe(1);
});

test.each<[string, (tag: BillLabel) => object, shown: unknown, sent: string | undefined]>([
  ['without their type', ({ labelType: _, ...tag }) => ({ labels: [tag] }), [URGENT], '1'],
  ['as ids only', () => ({ labels: undefined }), [URGENT], '1'],
  ['in no field', () => ({ labels: undefined, labelIds: undefined }), '', undefined],
])('colour tags that arrive %s stay until the user removes them', async (_, tagsOf, tags, ids) => {
  const { store, line } = await setUp();
  await fill(store, [line()]);
  store.updateFormItemPropsForKey('labelIds', { paramValue: '1' });
  const { pk } = await store.save();
  session.service.change<RecordResult<SaleBillRecord>>(saleBillOps.load, (bill) => ({
    ...bill,
    ...tagsOf(bill.labels![0]!),
  }));
  const saved = await openForm(pk);
  expect(shown(saved, 'labelIds')).toEqual(tags);
  session.service.calls.length = 0;
  await saved.save();
  saved.updateFormItemPropsForKey('labelIds', { value: [], paramValue: '' });
  await saved.save();
  const bodies = sent(saleBillOps.save).map(({ jsonparam }) => jsonparam as BillBody);
  expect(bodies.map(({ labelIds }) => labelIds)).toEqual([ids, '']);
});

test('the menu and the bottom buttons follow the state of the bill', async () => {
  const { store, line } = await setUp();
  const keys = (entries: { key: string }[]) => entries.map(({ key }) => key);
  expect(keys(store.bottomBtnItems)).toEqual(['pending', 'vertify', 'otherCharges']);
  await fill(store, [line()]);
  await store.saveAsCancelled();
  const { dataList = [] } = await store.api.fetchSalesPendingList({ pagesize: 0 });
  const parked = await openForm(String(Math.max(...dataList.map(({ id }) => Number(id)))));
  expect(keys(parked.navRightItems)).toEqual(['pending', 'loadPending', 'vertify', 'print', 'share']);
  await parked.save();
  expect(keys(parked.navRightItems)).toEqual(expect.arrayContaining(['copy', 'copyAs', 'billChangeHistory']));
  expect(keys(parked.bottomBtnItems)).toEqual(['vertify', 'otherCharges']);
});

test('the bottom buttons mask their amounts for users who may not see any', async () => {
  const { store, line } = await setUp();
  await fill(store, [line()]);
  store.setSpecialGoods([{ id: 901, name: 'Freight', value: 15 }]);
  store.saveVertifyData({ finpay_verifysum: 50, finpay_verifybillids: '7' });
  const marks = () => store.bottomBtnItems.map(({ mark }) => mark).join();
  expect(marks()).toMatch(/50.*15/);
  jest.spyOn(store.bizParamStore, 'isShowMoney').mockReturnValue(false);
  expect(marks()).not.toMatch(/\d/);
});

test.each([
  ['with fixed prices', '1'],
  ['without fixed prices', '0'],
])(
  'a warehouse bill %s gets its prices, free returns and remark when it is submitted',
  async (_, isFixed) => {
    const params = { sales_fix_discount: isFixed, wms_sales_back_price_zero: '1' };
    const { store, styleId, bob, line } = await setUp(params, { pro: true, mode: AppMode.WMS });
    await store.chooseCustomer(bob);
    await fill(store, [line({ num: 3 }), line({ num: -1 }, M)]);
    session.service.fail(selectMatOps.fixedPriceBatch, { code: -1, msg: 'busy' });
    await expect(store.updatePriceBeforeSubmit()).rejects.toThrow('busy');

    session.service.change(selectMatOps.fixedPriceBatch, {
      dataList: [{ styleId, originalPrice: 300, price: 170 }],
    });
    await store.updatePriceBeforeSubmit();
    const saved = await openForm((await store.save()).pk);
    expect([prices(saved), saved.totalsum, shown(saved, 'remark')]).toEqual([[170, 0], 510, '(3;-1/0)']);
  },
);

test('a warehouse that takes up a held bill prices its new goods as on a new bill', async () => {
  const { store, styleId, goods, bob, line } = await setUp(
    { sales_fix_discount: '1', wms_sales_back_price_zero: '1' },
    { mode: AppMode.WMS },
  );
  const other = goods.addStyle({ special: '0', skuPriceFlag: '0' });
  goods.addSku(other, BLACK, S);
  await goods.sync();
  session.service.change(selectMatOps.fixedPriceBatch, {
    dataList: [styleId, other].map((id) => ({ styleId: id, originalPrice: 100, price: 90 })),
  });
  await store.chooseCustomer(bob);
  await fill(store, [line({ price: 70, realprice: 70 })]);
  await store.saveAsCancelled();
  const { dataList = [] } = await store.api.fetchSalesPendingList({ pagesize: 0 });
  const parked = await openForm(String(Math.max(...dataList.map(({ id }) => Number(id)))));
  runInAction(() => {
    parked.isFromPending = true;
  });
  const added = (num: number) => testLine({ sku: `${other}_${BLACK}_${S}`, num, price: 100 });
  await fill(parked, [...parked.skus, added(1), added(-1)]);
  await parked.updatePriceBeforeSubmit();
  expect([prices(parked), parked.totalsum]).toEqual([[70, 90, 0], 160]);
});

test('a restocked return gives its new lines a location once', async () => {
  const { store, styleId, line } = await setUp({}, { mode: AppMode.WMS_PRO });
  await fill(store, [line({ num: -1 })]);
  const { pk } = await store.save();
  session.service.change(saleBillOps.load, { srcType: '61' });
  const restocked = await openForm(pk);
  const locations = () => restocked.skus.map(({ wmsLocatName }) => wmsLocatName);
  await fill(restocked, [...restocked.skus, line({ num: -1 }, M)]);
  await waitFor(() => expect(locations()).toEqual([undefined, 'Default location']));

  const rows = [{ styleId, colorId: BLACK, sizeId: M, locatId: 9, locatName: 'A-1' }];
  session.service.change(locationOps.lastSkuLocations, { code: 0, data: { rows } }, 2);
  const tools = container.resolve(BillToolAlertStore);
  await tools.setSaleBillStore(restocked);
  await tools.setFillLastShelfLocation(true);
  expect(locations()).toEqual([undefined, 'A-1']);
  restocked.clearSkusLocation();
  expect(locations()).toEqual([undefined, undefined]);
  await restocked.loadAllSkusLocation();
  expect(locations()).toEqual([undefined, 'A-1']);
  await tools.setFillLastShelfLocation(false);
});

test.each([
  [false, 1, [1, 2, 2, 2, 2]],
  [true, 1, [3]],
  [true, 12, [14]],
])(
  'a quick order from a picture, merged: %s, with %d pieces on the bill',
  async (merge, pieces, quantities) => {
    const { store, styleId, line } = await setUp();
    await fill(store, [line({ conversionCoefficient: pieces })]);
    await store.batchAddGoodsFromSearchGoodsByPic([{ id: styleId, __number: 2 }], merge);
    expect(store.skus.map(({ num }) => num)).toEqual(quantities);
    expect(store.paywayTotal).toBe(200 * store.totalnum);
  },
);

describe('the menu of a saved bill', () => {
  /**
   * Answers every question with `answer`, except that goods without stock are not left out. Returns the questions with what
   * the actions open.
   */
  function menuOf(store: SaleBillFormStore, answer: boolean) {
    const asked: unknown[] = [];
    jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((question, yes, no) => {
      asked.push(question);
      (answer && !/out of stock/.test(String(question)) ? yes : no)?.();
    });
    const open = jest.fn();
    const navigation = { navigate: open } as unknown as Navigation;
    const context = { navigation, openCopy: open, onChanged: () => {} };
    return { actions: savedBillActions(store, context), asked, open };
  }
  const opened = (open: jest.Mock) => open.mock.calls.map(([route]) => route);

  afterEach(() => jest.restoreAllMocks());

  test('asks before a copy drops unsaved changes, and before the bill is printed without them', async () => {
    const { store, line, styleId } = await setUp();
    await fill(store, [line()]);
    const saved = await openForm((await store.save()).pk);
    const print = jest.spyOn(container.resolve(PrintSvc), 'printBill').mockImplementation(async () => {});
    const { actions, asked, open } = menuOf(saved, false);
    await actions.print();
    saved.skuDidChnagedAtIndex({ num: 2 }, 0, styleId);
    await actions.copy();
    await actions.print();
    expect([asked, open.mock.calls.length, print.mock.calls.length]).toEqual([
      [expect.stringMatching(/Leave anyway/), expect.stringMatching(/as it was saved/)],
      0,
      1,
    ]);
  });

  /** The bill has 5 pieces, and the form 9. */
  test.each<[string, (colleague: SaleBillFormStore, styleId: string) => unknown, number]>([
    ['as it was saved', () => {}, 5],
    [
      'as a colleague has saved it since',
      (colleague, styleId) => {
        colleague.skuDidChnagedAtIndex({ num: 3 }, 0, styleId);
        return colleague.save();
      },
      3,
    ],
    [
      'with the changes that only a copy can save, since it was voided',
      ({ id }) => voidBill(saleKind, id),
      9,
    ],
  ])('copies the bill %s', async (_, change, num) => {
    const { store, line, styleId } = await setUp();
    await fill(store, [line({ num: 5 })]);
    const { pk } = await store.save();
    const [saved, colleague] = [await openForm(pk), await openForm(pk)];
    saved.skuDidChnagedAtIndex({ num: 9 }, 0, styleId);
    await change(colleague, styleId);
    const { actions, open } = menuOf(saved, true);
    await actions.copy();
    await waitFor(() =>
      expect(open.mock.calls).toEqual([['SaleBillForm', expect.objectContaining({ isFromCopy: true })]]),
    );
    expect(open.mock.calls[0]![1].skus.map((copy: BillLine) => Number(copy.num))).toEqual([num]);
  });

  test('leads from a return of goods that were not delivered to the owed goods', async () => {
    const { store, ann, line } = await setUp({ sales_deliver_separate_mode: '1' });
    await store.chooseCustomer(ann);
    await fill(store, [line({ num: 3 })]);
    const saved = await openForm((await store.save()).pk);
    const { actions, open } = menuOf(saved, true);
    jest.spyOn(copyAsDialog, 'show').mockImplementation(({ optionItems, confirmHandler }) => {
      const { key, options } = optionItems.find((item) => item.options?.isReturn)!;
      confirmHandler(key, options);
    });
    await actions.copyAs();
    await waitFor(() => expect(opened(open)).toEqual(['OweEditor']));
  });
});
