import { container } from '@client/base/container/storeContainer';
import { offeredParams } from '@client/contract/offeredParams';
import type { PriceType } from '@client/contract/session';
import { runInAction } from 'mobx';
import { AppMode } from '@/core/app/AppStore';
import { HiddenAccountsStore } from '@/core/params/HiddenAccountsStore';
import { styles } from '../../../local-server/seed/goods';
import { BillType } from '../BillType';
import { purchaseProfile, saleOrderProfile, salesProfile, stockProfile } from '../billProfiles';
import { sameValue } from '../items/billFormItem';
import { testLine } from '../lines/testLines';
import { settlementParamsOf } from '../save/settlementParams';
import { billSession, payments } from '../testBillSession';
import type { TestBillStore } from '../testBillStore';
import { withoutHiddenSums } from './bottomSums';
import { BillPayWayType, PayKey } from './payWays';
import { resolveSpecialPriceTypeSid } from './priceLine';

const session = billSession();

const pay = (store: TestBillStore, amounts: Record<string, number | string>) => {
  for (const [way, amount] of Object.entries(amounts))
    store.updateFormItemPropsForKey(`finpay_${way}`, sameValue(amount));
};

async function billOver(total: number, params?: Record<string, string>) {
  const store = await session.open(params);
  await store.setSkus([testLine({ price: Math.abs(total), num: Math.sign(total) })]);
  return store;
}

describe('a subtotal that was typed', () => {
  const typed = { discount: 0.667, total: 1000 };

  test.each<[string, Record<string, string>, number]>([
    ['whole prices', { sc_price_digits: '0' }, 7],
    ['whole discounted prices', { sales_discounted_price_mode: '1' }, 7],
    ['whole line amounts', { sales_smalltotal_need_roundoff: '1' }, 6.67],
    ['two decimals', {}, 6.67],
  ])('stays until its line changes, with %s', async (_, params, realprice) => {
    const store = await session.open(params);
    await store.setSkus([testLine({ num: 150 })]);
    store.skuDidChnagedAtIndex({ ...store.getNewSku(store.skus[0]!), ...typed, realprice }, 0, '1');
    expect(store.totalsum).toBe(1000);

    await store.setSkus([...store.skus, testLine({ sku: '2_1_1' })]);
    store.skuDidChnagedAtIndex({ ...store.getNewSku(store.skus[0]!), rem: 'Red' }, 0, '1');
    store.prices.reprice(() => ({}));
    expect([store.totalsum, store.skus[0]?.total, store.sectionList[0]?.spu.totalSum]).toEqual([
      1010, 1000, 1000,
    ]);

    store.skuDidChnagedAtIndex({ num: 100 }, 0, '1');
    expect(store.skus[0]?.total).toBe(realprice * 100);
  });

  test.each([
    ['0', 31.82],
    ['1', 32],
  ])('stays if it is typed again for more pieces, in price mode %s', async (mode, realprice) => {
    const store = await session.open({ sales_discounted_price_mode: mode });
    await store.setSkus([testLine({ num: 10, price: 35 })]);
    const again = { num: 11, discount: 0.909, realprice, total: 350 };
    store.skuDidChnagedAtIndex({ ...store.getNewSku(store.skus[0]!), ...again }, 0, '1');
    await store.setSkus([...store.skus, testLine({ sku: '2_1_1' })]);
    expect([store.skus[0]?.total, store.totalsum]).toEqual([350, 360]);
  });

  test('is no amount that follows from a price with more decimals', async () => {
    const store = await session.open({ sales_discounted_price_mode: '1' });
    store.setID('5');
    await store.setSkus([testLine({ num: 2, price: 100, discount: 0.68, realprice: 68 })]);
    store.updateSPUPriceForID('1', 122);
    expect(store.skus).toMatchObject([{ realprice: 82.96, total: 165.92 }]);
    await store.setSkus([...store.skus, testLine({ sku: '2_1_1' })]);
    expect(store.skus[0]).toMatchObject({ realprice: 83, total: 166 });
    expect(store.totalsum).toBe(176);
  });

  test('does not stay when the price changes, however little', async () => {
    const store = await session.open();
    await store.setSkus([testLine({ num: 100, price: 300, realprice: 300 })]);
    store.updateSPUPriceForID('1', 300.1);
    expect([store.skus[0]?.total, store.totalsum]).toEqual([30010, 30010]);
  });
});

describe('totals', () => {
  // Two lines of 3 × 10.55 at a discount of 0.57 (6.0135 each), and a charge of 10.5.
  test.each<[string, Record<string, string>, 'sale' | 'purchase', [number, number, number]]>([
    ['two decimals', {}, 'sale', [6.01, 18.03, 46.56]],
    ['four price decimals', { sc_price_digits: '4' }, 'sale', [6.0135, 18.041, 46.58]],
    ['a whole total', { sales_need_roundoff: '1' }, 'sale', [6.01, 18.03, 47]],
    ['whole line amounts', { sales_smalltotal_need_roundoff: '1' }, 'sale', [6.01, 18, 47]],
    ['whole discounted prices', { sales_discounted_price_mode: '1' }, 'sale', [6, 18, 46.5]],
    ['raised discounted prices', { sales_discounted_price_mode: '2' }, 'sale', [7, 21, 52.5]],
    ['a purchase total cut down', { sales_need_roundoff: '3' }, 'purchase', [6.01, 18.03, 46]],
    ['purchases ignore the mode', { sales_discounted_price_mode: '2' }, 'purchase', [6.01, 18.03, 46.56]],
  ])('%s', async (_, params, side, expected) => {
    const store = await session.open(params, side === 'sale' ? salesProfile : purchaseProfile);
    await store.setSkus(['1_1_1', '1_1_2'].map((sku) => testLine({ sku, num: 3, price: 10.55 })));
    store.setSpecialGoods([{ id: 7, name: 'Freight', value: '10.5' }]);
    store.updateFormItemPropsForKey('maindiscount', sameValue('0.57'));
    store.prices.applyDiscount();
    expect([store.skus[0]?.realprice, store.skus[0]?.total, store.totalsum]).toEqual(expected);
  });

  test.each(['1', '2', '3'])('in price mode %s, prices without a discount keep their cents', async (mode) => {
    const store = await session.open({ sales_discounted_price_mode: mode });
    const lines = ['1_1_1', '2_1_1'].map((sku, specialpriceflag) =>
      testLine({ sku, num: 10, price: 12.5, specialpriceflag }),
    );
    await store.setSkus(lines);
    store.prices.reprice(() => ({}));
    await store.setSkus([...store.skus, testLine({ sku: '3_1_1' })]);
    expect(store.skus.map((line) => store.getPriceDescLabel(line).total)).toEqual([125, 125, 10]);
    expect([store.getNewSku(store.skus[0]!).realprice, store.totalsum]).toEqual([12.5, 260]);
  });

  test('cutting down is exact, and goes towards minus infinity', async () => {
    const store = await billOver(100, { sales_discounted_price_mode: '3' });
    store.updateFormItemPropsForKey('maindiscount', sameValue('0.57'));
    store.prices.applyDiscount();
    expect(store.totalsum).toBe(57);
    store.updateSysSetting({ totalMoneyRound: '1' });
    await store.setSkus([testLine({ num: -1, price: 10.2 })]);
    expect(store.totalsum).toBe(-11);
  });

  test('the unit factor counts in the total, and in the quantities and amounts of both directions', async () => {
    const store = await session.open();
    await store.setSkus([
      testLine({ num: 2, conversionCoefficient: 12 }),
      testLine({ sku: '2_1_1', num: -1, conversionCoefficient: 3 }),
      testLine({ sku: '3_1_1', num: -1, capability: 4 }),
    ]);
    store.setSpecialGoods([{ id: 8, name: 'Rebate', value: 15, negative: '1' }]);
    pay(store, { cash: 100 });
    store.saveVertifyData({ finpay_verifysum: -5 }, { disbaleAutoSum: true });
    expect(store.getBottomSumItems().map((group) => group.map(({ title, value }) => title + value))).toEqual([
      ['Total quantity:20', 'Taken:23/230 Return:3/30'],
      ['Total amount:185'],
      ['Received:100', 'Repayment:5'],
      ['Bill debt:90'],
    ]);
  });

  test('the bottom bar shows hands, and no amount without the money right', async () => {
    const store = await session.open({ sales_by_group: '1' }, purchaseProfile);
    const hands = (sku: string, groupnum: number) =>
      testLine({ sku, groupnum, numberOfGroup: 5, num: groupnum * 5 });
    await store.setSkus([hands('1_1_1', 2), hands('1_1_2', -1)]);
    store.bizParamStore.updateSensitiveField('purprice', '0');
    expect(store.isOnlyGroupSalegoods).toBe(true);
    expect(store.bottomSumItems.flat().map(({ title, value }) => title + value)).toEqual([
      'Taken:2 packs 10pcs Return:1 pack 5pcs',
      'Total quantity:5',
    ]);
  });

  test('a bill without payments shows its packs and no amount while money is hidden', async () => {
    const store = await session.open({ sales_by_group: '1' }, { ...stockProfile, defaultPayKey: undefined });
    await store.setSkus([testLine({ groupnum: 2, numberOfGroup: 5, num: 10 })]);
    const shown = () => withoutHiddenSums(store.bottomSumItems).flat();
    const titles = () => shown().map(({ title }) => title);
    expect(titles()).toEqual(['Packs:2', 'Total quantity:', 'Total amount:']);
    store.bizParamStore.updateRoleParam('show_money', '0');
    expect(titles()).toEqual(['Packs:2', 'Total quantity:']);
  });

  test('with whole line amounts an unusable total counts 0 and is logged once per style', async () => {
    const store = await session.open({ sales_smalltotal_need_roundoff: '1' });
    const broken = { realprice: '', total: 'x' };
    await store.setSkus([
      testLine(broken),
      testLine({ ...broken, sku: '1_1_2' }),
      testLine({ sku: '2_1_1' }),
    ]);
    const log = jest.spyOn(globalThis, 'kwlog');
    expect(store.totalsum).toBe(10);
    expect(log).toHaveBeenCalledWith('totalsum: 2 行 sku.total 非数字已按0计 styleids=1');
  });

  test('a form takes the prices and the money right of its kind, unless its profile states others', async () => {
    const store = await session.open({}, { billType: BillType.Purchase });
    jest.spyOn(store.bizParamStore, 'isSensitivePurprice').mockReturnValue(false);
    expect([store.pricing.prices, store.hasMoneyRight]).toEqual(['purchase', false]);
    const other = session.reopen({ billType: BillType.Purchase, prices: 'transfer', moneyRight: () => true });
    expect([other.pricing.prices, other.hasMoneyRight]).toEqual(['transfer', true]);
  });

  test('returns are free on a new warehouse sale where the account says so', async () => {
    const store = await session.open({ wms_sales_back_price_zero: '1' });
    await store.setSkus([testLine({ num: 3 }), testLine({ num: -1 })]);
    expect(store.totalsum).toBe(20);
    store.appStore.setCurrentAppMode(AppMode.WMS);
    expect(store.totalsum).toBe(30);
  });

  test("an edited bill keeps the server's precision until its goods change, and never returns to it", async () => {
    const store = await session.open();
    const loaded = ['1_1_1', '2_1_1', '1_1_2'].map((sku) => testLine({ sku, num: 100, price: 1.0049 }));
    store.setID('5');
    await store.setSkus(loaded);
    await store.setSkus(store.skus);
    store.skuDidChnagedAtIndex({ rem: 'x' }, 0, '1');
    expect(store.totalsum).toBe(301.47);
    store.deleteSPUForID('2');
    expect([store.totalsum, store.skus[0]?.total]).toEqual([200, 100]);
    await store.setSkus(loaded);
    expect(store.totalsum).toBe(300);
  });

  test.each<[Record<string, string>, string, number]>([
    [{}, '10*3*12*0.8=288$', 288],
    [{ sales_show_discount: '0' }, '10*3*12=360$', 360],
    [{ sales_discounted_price_mode: '1' }, '8*3*12=288$ (Discount: 0.8)', 288],
  ])("a line's text with %j", async (params, desc, total) => {
    const store = await session.open({ ...params, sc_money_unit: '$' });
    const line = testLine({ num: 3, discount: 0.8, realprice: 8, conversionCoefficient: 12 });
    expect(store.getPriceDescLabel(line)).toEqual({ desc, total });
  });
});

test('where discounts are switched off, lines show the one they have, which can be removed, except on transfers', async () => {
  const store = await session.open({ sales_show_discount: '0', sales_discount_mode: '1' });
  const lines = [testLine({ price: 95, discount: 0.87, realprice: 82.65 }), testLine({ sku: '2_1_1' })];
  await store.setSkus(lines);
  const amounts = () => store.skus.map((line) => store.getPriceDescLabel(line).total);
  expect([store.shouldShowGoodsDiscount, amounts(), store.totalsum]).toEqual([true, [82.65, 10], 92.65]);
  expect(store.skus.map((line) => store.canEditDiscountOf(line))).toEqual([true, false]);

  store.skuDidChnagedAtIndex({ discount: 1, realprice: 95, total: 95 }, 0, '1');
  expect([store.shouldShowGoodsDiscount, amounts(), store.totalsum]).toEqual([false, [95, 10], 105]);

  const transfer = session.reopen({ prices: 'transfer' });
  await transfer.setSkus(lines);
  expect(transfer.shouldShowGoodsDiscount).toBe(false);
});

describe('prices', () => {
  test.each<[string, Record<string, string>, BillType, number]>([
    ['bill', { sales_discount_mode: '1' }, BillType.Sale, 80],
    ['customer', { sales_discount_mode: '2' }, BillType.Sale, 70],
    ['goods', { sales_discount_mode: '3' }, BillType.Sale, 60],
    ["line's own, on a purchase", { sales_discount_mode: '3' }, BillType.Purchase, 90],
  ])('a new line takes the %s discount; a special price none', async (_, params, billType, realprice) => {
    const store = await session.open(params, { billType });
    store.updateFormItemPropsForKey('maindiscount', sameValue('0.8'));
    store.saveCustomerItem({ id: 1, discount: '0.7' });
    const record = await store.goodsDao.getGoodsWithID(session.set.table(styles).all()[0]!.id);
    const goods = store.matSvc.handleExtPriceByMat({ ...record!, discount: '0.6' });
    const lines = [0, 1].map((specialpriceflag) => testLine({ price: 100, discount: 0.9, specialpriceflag }));
    for (const line of lines) store.caculateOneGoodsPrice(line, goods);
    expect(lines).toMatchObject([{ realprice }, { discount: 1, realprice: 100, total: 100 }]);
  });

  test("price types follow the customer within the user's rights", async () => {
    const store = await session.open();
    const style = session.set
      .table(styles)
      .all()
      .find(({ special }) => special !== '1')!;
    await store.setSkus([testLine({ sku: `${style.id}_1_1` })]);
    store.saveCustomerItem({ id: 1, pricetype: '3' });
    await store.refreshGoodsPrice();
    expect(store.skus).toMatchObject([{ stdpricetype: '3', realprice: Number(style.stdprice3) }]);
    expect(store.isApplyPrice).toBe(true);

    store.bizParamStore.updateSensitiveField('stdprice3', '0');
    expect(['3', '4', '9', ''].map(store.getPriceSidByPermission)).toEqual(['1', '4', '2', '2']);
    expect(store.isApplyPrice).toBe(false);
    const { usertStore } = store;
    runInAction(() => {
      const switchOff = (type: PriceType) => ({ ...type, ...(String(type.sid) === '4' && { delflag: '0' }) });
      usertStore.priceTypeList = usertStore.priceTypeList.map(switchOff);
    });
    store.bizParamStore.syncSystemParamMap('sales_show_ext_price', { val: '0' });
    expect(['4', '12'].map(store.getPriceSidByPermission)).toEqual(['2', '2']);
    expect(['9', '-1', '3'].map(resolveSpecialPriceTypeSid)).toEqual(['5', '1', '3']);
  });
});

describe('pay items', () => {
  test.each<[string, number, Record<string, number>, number, Record<string, number>, string?]>([
    ['the default item takes the total', 120, {}, 0, { cash: 120 }],
    ['the only item in use takes it', 80, { card: 120 }, 0, { card: 80 }],
    ['the default item takes the rest', 100, { cash: 50, card: 30 }, 0, { cash: 70, card: 30 }],
    ['the rest may be negative', 20, { cash: 50, card: 30 }, 0, { cash: -10, card: 30 }],
    ['a deduction lowers it', 100, { cash: 50, card: 30 }, 30, { cash: 40, card: 30 }],
    ['a deduction above the total leaves nothing to pay', 100, { cash: 50 }, 150, {}],
    ['a repayment raises it', 100.1, {}, -0.2, { cash: 100.3 }],
    ['a return empties all', -30, { cash: 50 }, 0, {}],
    ['a return without a customer is paid back', -30, {}, 0, { cash: -30 }, '0'],
  ])('automatic fill: %s', async (_, total, before, verified, after, customerId = '2001') => {
    const store = await billOver(total);
    store.updateFormItemPropsForKey('dwid', { paramValue: customerId });
    pay(store, before);
    store.saveVertifyData({ finpay_verifysum: verified }, { disbaleAutoSum: true });
    store.handleTotalSumToPayway();
    expect(payments(store)).toEqual(after);
  });

  test('each default pay way can be chosen in the settings', () => {
    const ways = Object.values(BillPayWayType).filter((way) => typeof way === 'number');
    expect(offeredParams.sales_cash_autosum.choices.map(({ sid }) => Number(sid))).toEqual(ways);
  });

  test.each<[Record<string, string>, object, object]>([
    [{ sales_cash_autosum: '0' }, {}, {}],
    [{ sales_cash_autosum: '4' }, { mobilePay: 10 }, { weixinpay: 10 }],
    [{ sales_cash_autosum: '5' }, { card: 10 }, { card: 10 }],
    [{ sales_cash_autosum: '3', sales_onlinePay_method: '1' }, { aggregate_pay: 10 }, { alipay: 10 }],
    [{ sales_cash_autosum: '1', sales_pay_ways: '2' }, {}, {}],
  ])('default item of a sale and of a purchase with %j', async (params, ofSale, ofPurchase) => {
    const stores = [await session.open(params), session.reopen(purchaseProfile)];
    for (const store of stores) {
      await store.setSkus([testLine()]);
      store.handleTotalSumToPayway();
    }
    expect(stores.map(payments)).toEqual([ofSale, ofPurchase]);
  });

  test('cash takes the total if all accounts of the default pay way are hidden', async () => {
    const store = await session.open({ sales_cash_autosum: '2' });
    const id = String(store.accountBanksSvc.wxBanks[0]?.id);
    const hiddenAccounts = container.resolve(HiddenAccountsStore);
    await hiddenAccounts.setHidden(id, true);
    const next = session.reopen();
    await next.setSkus([testLine()]);
    next.handleTotalSumToPayway();
    await hiddenAccounts.setHidden(id, false);
    expect(payments(next)).toEqual({ cash: 10 });
  });

  test('a role that may not change payments, and a warehouse, get no fill', async () => {
    const store = await billOver(10);
    const purchase = session.reopen(purchaseProfile);
    store.bizParamStore.updateRoleParam('sale_allow_modify_pagmoney', '0');
    expect([store.disableAutoSum, purchase.disableAutoSum]).toEqual([true, false]);
    store.appStore.setCurrentAppMode(AppMode.WMS_PRO);
    expect(purchase.disableAutoSum).toBe(true);
  });

  test.each<[number, object, number]>([
    [30, { cash: 70 }, 0],
    [150, {}, 50],
    [-20, { cash: 120 }, 0],
  ])('a verified sum of %d leaves %j to pay and a balance of %d', async (verified, paid, balance) => {
    const store = await billOver(100);
    pay(store, { card: 100 });
    store.saveVertifyData({ finpay_verifysum: verified });
    expect([payments(store), store.finpayBalance]).toEqual([paid, balance]);
  });

  test.each<[Record<string, number>, object]>([
    [{}, { card: 95 }],
    [{ cash: 60 }, { card: 60 }],
    [{ card: 60 }, { card: 60 }],
    [
      { cash: 60, remit: 5 },
      { cash: 60, remit: 5 },
    ],
  ])("a tap on the card item's title with %j", async (before, after) => {
    const store = await billOver(100);
    pay(store, before);
    store.onClickPayWayFormItem(store.fromItemsMap.get('finpay_card')!, { chargeMoney: 5 });
    expect(payments(store)).toEqual(after);
  });

  /** What each key press leaves in the amount's field. Without texts, the pay way's title is tapped. */
  const typeInto = (store: TestBillStore, way: string, ...texts: string[]) => {
    if (!texts.length)
      settlementParamsOf(store).onFormItemTitleClick(store.fromItemsMap.get(`finpay_${way}`)!);
    for (const text of texts) settlementParamsOf(store).completeHandler(`finpay_${way}`, sameValue(text));
  };

  test.each<[string, number, [way: string, ...texts: string[]][], object]>([
    ['lowers the pay way that paid all', 626, [['remit', '5', '50', '500']], { cash: 126, remit: 500 }],
    ['can be corrected', 626, [['remit', '5000', '500']], { cash: 126, remit: 500 }],
    ['never takes money out', 626, [['remit', '700']], { remit: 700 }],
    [
      'leaves typed amounts alone',
      626,
      [
        ['remit', '500'],
        ['cash', '100'],
        ['remit', '526'],
      ],
      { cash: 100, remit: 526 },
    ],
    [
      'leaves a part payment alone',
      626,
      [
        ['cash', '100'],
        ['remit', '500'],
      ],
      { cash: 100, remit: 500 },
    ],
    [
      'may be one of several',
      626,
      [
        ['remit', '500'],
        ['card', '26'],
      ],
      { cash: 100, card: 26, remit: 500 },
    ],
    [
      'stays when a second one is typed, although it paid all',
      100,
      [
        ['cash', '100'],
        ['card', '1', '10', '100'],
      ],
      { cash: 100, card: 100 },
    ],
    [
      'gives way to a second one after a tap has moved it',
      100,
      [['cash', '100'], ['remit'], ['card', '40']],
      { remit: 60, card: 40 },
    ],
    [
      'needs no sign in a refund',
      -100,
      [
        ['remit', '30'],
        ['card', '-20'],
      ],
      { cash: -50, remit: 30, card: -20 },
    ],
  ])('a typed amount %s', async (_, total, entries, expected) => {
    const store = await billOver(total);
    store.handleTotalSumToPayway();
    for (const entry of entries) typeInto(store, ...entry);
    expect(payments(store)).toEqual(expected);
  });

  test.each([
    ['sale', salesProfile],
    ['sale order', saleOrderProfile],
    ['purchase', purchaseProfile],
  ])('after a press on "Bank card", a %s pays the rest of a typed amount by card', async (_, profile) => {
    const store = await session.open({}, profile);
    await store.setSkus([testLine({ price: 100 })]);
    const { onFormItemTitleClick, handleUnPay, onSpecialGoodsChange } = settlementParamsOf(store);
    const card = store.fromItemsMap.get(PayKey.card)!;
    onFormItemTitleClick(card);
    typeInto(store, 'cash', '40');
    expect(payments(store)).toEqual({ cash: 40, card: 60 });
    onSpecialGoodsChange?.([{ id: 7, name: 'Freight', value: '8' }]);
    expect(payments(store)).toEqual({ cash: 40, card: store.keepsPayments ? 60 : 68 });
    handleUnPay();
    typeInto(store, 'cash', '40');
    expect(payments(store)).toEqual({ cash: 40 });
  });

  test('aggregate and mobile payment exclude each other', async () => {
    const store = await billOver(100);
    pay(store, { mobilePay: 10 });
    expect(store.updateFormItemPropsForKey('aggregate_pay', sameValue(5))?.errorMsg).toMatch(
      /under scan payment/,
    );
    pay(store, { mobilePay: '' });
    expect(store.updateFormItemPropsForKey('aggregate_pay', sameValue(5))).toBeUndefined();
    expect(store.updateFormItemPropsForKey('finpay_mobilePay', sameValue(1))?.errorMsg).toMatch(
      /under online/,
    );
    expect(payments(store)).toEqual({ aggregate_pay: 5 });
  });

  test('each form offers the accounts of its own side', async () => {
    const sale = await session.open();
    const bank = (id: string, busitypeid?: number, parentid?: number, isdefault = '0') => ({
      ...{ id, name: id, typeid: 1 },
      ...{ busitypeid, parentid, isdefault },
    });
    await sale.usertStore.loadAccounts({
      dataList: [bank('a', 1, 1), bank('b', 2, 0), bank('c', undefined, undefined, '1')],
    });
    const purchase = session.reopen(purchaseProfile);
    const ids = (accounts: { id: unknown }[]) => accounts.map(({ id }) => id).join();
    expect([sale.cardBanks, sale.remitBanks, purchase.cardBanks].map(ids)).toEqual(['a,c', 'c', 'b,c']);

    const card = purchase.fromItemsMap.get('finpay_card')!;
    purchase.selectFormItemAccountAtIndex(card, 2);
    expect(card.subTitleValue).toBe('c');
    purchase.selectFormItemAccountAtIndex(card, 0);
    expect(card).toMatchObject({ subTitle: 'b', subTitleValue: 'b' });
  });
});
