/*
 * Drives the goods detail page's store against a local server and compares the prices, units,
 * stock and rows it ends up with. A test passes parameters, style and partner fields to `prepare`,
 * posts bills to the local server, opens the page with route values and reads the result from the
 * store. Price lookups finish after the page has opened, so tests either wait for `lookedUp` or
 * hold the request and release it at a chosen moment. The last tests call the row planning and
 * combination functions directly, without a store.
 */
import { container } from '@client/base/container/storeContainer';
import { syncBaseData } from '@client/contract/baseData';
import { selectMatOps } from '@client/contract/selectMats';
import { PartnerKind } from '@client/contract/values';
import { when } from 'mobx';
import { BillType } from '@/billing/BillType';
import type { SelectMatDetailParams } from '@/billing/goods/pickingParams';
import { BLACK, M, S, WHITE } from '@/billing/goods/testGoods';
import type { BillLine } from '@/billing/lines/billLine';
import { mergeLines, takeEntry } from '@/billing/lines/mergeLines';
import { testLine } from '@/billing/lines/testLines';
import { chosenUnitsOf } from '@/billing/lines/units';
import { baseQuantity } from '@/billing/money/lineAmount';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { colorEntries } from '../../../../local-server/seed/dictionaries';
import { styles } from '../../../../local-server/seed/goods';
import { packingUnits } from '../../../../local-server/seed/styleRules';
import { billContextOf } from './billContextOf';
import { colorSizeKeyOf } from './colorSections';
import { extractValidComboPairs, isComboStyle } from './comboStyle';
import { planColorSizeRows } from './planColorSizeRows';
import type { SelectMatDetailStore } from './SelectMatDetailStore';
import { itemOf, type Setting, setUpDetailTests } from './testDetailStore';

/**
 * `open` hands out a store whose data is loaded and rejects when that load fails. `create` hands
 * out one that is not loaded yet, for tests that call `loadData` themselves or need no data.
 */
const prepare = setUpDetailTests();

const BLACK_S = `${BLACK}_${S}`;
const BLACK_M = `${BLACK}_${M}`;
const WHITE_S = `${WHITE}_${S}`;
const REFUSAL = { code: -1, msg: 'Refused' };
/**
 * Switches on per-SKU prices in the parameters and on the style. A test that needs further fields
 * spreads the two halves separately, because spreading the whole object next to its own `params`
 * would lose one of the two.
 */
const PER_SKU = { params: { sc_enableSkuPrice: '1' }, style: { skuPriceFlag: '1' } };

/**
 * Waits for exactly `true`. A failed lookup leaves the flag at `false` and a page without a lookup
 * leaves it `undefined`, and this promise has no timeout of its own, so it must not be awaited in
 * those cases.
 */
const lookedUp = (store: SelectMatDetailStore) => when(() => store.loadLastPriceFlag === true);

/**
 * The order is list price, discount, price after discount, price type. With a bill discount of 0.8
 * on 200 this gives [200, 0.8, 160, '2'].
 */
function pricesOf(store: SelectMatDetailStore, sku = BLACK_S) {
  const { price, discount, realprice, stdpricetype } = itemOf(store, sku);
  return [price, discount, realprice, stdpricetype];
}

describe('the first price', () => {
  // Decides which discount wins. In the cases below '2' takes the customer's 0.7 although the bill
  // has 0.8, and '0' takes the style's 0.5.
  const discountMode = (sales_discount_mode: string) => ({ sales_discount_mode });

  // The style costs 100, 200 and 300 under price types 1, 2 and 3, so a wrong type shows in the
  // price as well. Rounding up turns 99.5 × 0.85 = 84.575 into 85. With one decimal, the list
  // price is rounded before the discount is applied: 99.55 becomes 99.6, and 99.6 × 0.85 = 84.66
  // becomes 84.7, whereas the unrounded price would have led to 84.6.
  test.each<[string, Setting, Partial<SelectMatDetailParams>, unknown[]]>([
    ['no customer', { partner: { pricetype: '3' } }, { dwid: '0' }, [200, 1, 200, '2']],
    ["the customer's price type", { partner: { pricetype: '3' } }, { priceTypeSid: 0 }, [300, 1, 300, '3']],
    ['price type 9', { partner: { pricetype: '9' } }, {}, [200, 1, 200, '2']],
    ["the bill's price type", { partner: { pricetype: '3' } }, { priceTypeSid: '1' }, [100, 1, 100, '1']],
    [
      'an extra price type',
      { style: { extPrices: '[{"stdprice10":"7"}]', extendJson: '{' } },
      { priceTypeSid: 10 },
      [7, 1, 7, '10'],
    ],
    ['broken extra prices', { style: { extPrices: '[{' } }, {}, [200, 1, 200, '2']],
    ['the bill discount', {}, { maindiscount: 0.8 }, [200, 0.8, 160, '2']],
    [
      "the customer's discount",
      { params: discountMode('2'), partner: { discount: '0.7' } },
      { maindiscount: 0.8 },
      [200, 0.7, 140, '2'],
    ],
    [
      "the style's discount",
      { params: discountMode('0'), style: { discount: '0.5' } },
      {},
      [200, 0.5, 100, '2'],
    ],
    [
      'a special-price style',
      { style: { special: '1' } },
      { maindiscount: 0.8, priceTypeSid: '1' },
      [300, 1, 300, '3'],
    ],
    [
      'prices rounded up',
      { params: { sales_discounted_price_mode: '2' }, style: { stdprice2: '99.5' } },
      { maindiscount: 0.85 },
      [99.5, 0.85, 85, '2'],
    ],
    [
      'more decimals than prices have now',
      { params: { sc_price_digits: '1' }, style: { stdprice2: '99.55' } },
      { maindiscount: 0.85 },
      [99.6, 0.85, 84.7, '2'],
    ],
    [
      'a purchase',
      { params: discountMode('0'), style: { discount: '0.5' }, partner: { pricetype: '3' } },
      { billType: BillType.Purchase },
      [40, 1, 40, '0'],
    ],
    [
      'a process style',
      {
        params: { ...PER_SKU.params, sales_aclist_use_processprice: '1' },
        style: { ...PER_SKU.style, isprocess: '1', processunitprice: '12' },
      },
      { billType: BillType.Purchase },
      [12, 1, 12, '0'],
    ],
    [
      'a return to a provider',
      { params: discountMode('0'), style: { discount: '0.6' } },
      { billType: BillType.FactoryReturnNoti },
      [40, 1, 40, undefined],
    ],
    [
      'a transfer at cost, whatever the rounding of discounted prices',
      { params: { sales_discounted_price_mode: '1' }, style: { purprice: '12.5' } },
      { billType: BillType.transferOut, dwid: '' },
      [12.5, 1, 12.5, '2'],
    ],
    [
      'a transfer at a price type',
      { params: { movesumprice: '3' } },
      { billType: BillType.transferOut, dwid: '' },
      [300, 1, 300, '2'],
    ],
    ...[BillType.transferWaiting, BillType.transterIn].map(
      (billType): [string, Setting, Partial<SelectMatDetailParams>, unknown[]] => [
        `${BillType[billType]}, whatever the discount of the style`,
        { params: { movesumprice: '3', ...discountMode('0') }, style: { discount: '0.5' } },
        { billType, dwid: '' },
        [300, 1, 300, '2'],
      ],
    ),
  ])('with %s', async (_, setting, route, expected) => {
    // No earlier bill is posted here, so there is no last price that could replace the first one,
    // and the prices can be read without waiting for a lookup.
    const { open } = await prepare(setting);
    expect(pricesOf(await open(route))).toEqual(expected);
  });
});

describe('price lookups', () => {
  test.each([
    ['last', { sales_use_lastsaleprice: '1' }],
    ['fixed', { sales_fix_discount: '1' }],
  ])('samples are lent at the list price, also where customers have %s prices', async (_, params) => {
    const { goods, styleid, dwid, open } = await prepare({ params, partner: { discount: '0.5' } });
    // The sale at 180 is a bait: if the page looked up last prices for samples, 180 would show
    // instead of 200. The customer's discount of 0.5 does not lower the list price either.
    goods.post(dwid, styleid, [{ num: 1, price: 180 }]);
    const store = await open({ billType: BillType.SampleClothingLending });
    expect([store.loadLastPriceFlag, pricesOf(store)[0]]).toEqual([undefined, 200]);
  });

  test('a late last price replaces the bill discount and a typed price, and flags the lines', async () => {
    const { service, goods, styleid, dwid, open } = await prepare();
    goods.post(dwid, styleid, [{ num: 1, price: 180, discount: 0.9 }], { daysAgo: 1 });
    // This newer sale at 1 is the bill that is being edited, as its `pk` goes into the route. The
    // lookup has to pass over it and find yesterday's 180, or a bill would take its own price for
    // the last one.
    const pk = goods.post(dwid, styleid, [{ num: 1, price: 1 }]);
    // The hold must come before `open`, which starts the lookup. Otherwise the answer could arrive
    // before the price is typed and the goods are entered, and nothing would be late.
    const release = service.hold(selectMatOps.lastSalePrice);
    const store = await open({ maindiscount: 0.8, pk });
    store.setPrice(50);
    store.addNumForSizeItem(2, itemOf(store, BLACK_S));
    release();
    await lookedUp(store);
    // The found price brings its own discount, so the bill's 0.8 is gone: 180 × 0.9 = 162, and 2
    // pieces make 324. The 50 from `setPrice` is overwritten too.
    expect(store.checkedColorSizeItems).toMatchObject([
      { price: 180, discount: 0.9, realprice: 162, total: 324, loadLastPriceFlag: true },
    ]);
  });

  // The boolean is the flag that the line carries onto the bill. It is false while the price may
  // still be replaced by a last price, and true once a price or discount was entered through
  // `store.prices`, even though no answer has come.
  test.each<[string, boolean, (store: SelectMatDetailStore) => void]>([
    ['still lack it', false, () => {}],
    ['keep a typed price', true, (store) => store.prices.enterPrice(50)],
    ['keep a typed discount', true, (store) => store.prices.enterDiscount(0.9)],
  ])('goods that go on the bill before the last price has arrived %s', async (_, isFinal, enter) => {
    const { service, open } = await prepare();
    const release = service.hold(selectMatOps.lastSalePrice);
    const store = await open();
    enter(store);
    store.addNumForSizeItem(2, itemOf(store, BLACK_S));
    expect(store.checkedColorSizeItems).toMatchObject([{ loadLastPriceFlag: isFinal }]);
    // Released after the check, so the lines are read while the lookup is still pending.
    release();
  });

  test('lines that are modified keep the prices of the bill, also on added sizes', async () => {
    const { service, styleid, open } = await prepare();
    const release = service.hold(selectMatOps.lastSalePrice);
    const details = [testLine({ sku: `${styleid}_${BLACK_S}`, price: 95 })];
    // The bill has only the black S at 95. The black M is added on the page and still gets 95
    // rather than the style's 200, since a modified style keeps one agreed price for its added
    // sizes.
    const store = await open({ isMatToModify: true, srcSpu: { mat_propdres_styleid: styleid, details } });
    store.startEntry();
    store.addNumForSizeItem(1, itemOf(store, BLACK_M));
    const priced = { price: 95, loadLastPriceFlag: undefined };
    expect(store.checkedColorSizeItems).toMatchObject([priced, priced]);
    release();
  });

  test.each([true, false])(
    'the prices stay when the lookup finds nothing or fails (%s)',
    async (succeeds) => {
      const { service, open } = await prepare();
      const store = await open();
      // The lookup that `open` started has to end first. The failure set up below then hits the
      // second lookup, the one the test awaits.
      await lookedUp(store);
      if (!succeeds) service.fail(selectMatOps.lastSalePrice, REFUSAL);
      await store.loadLastPrice();
      // Finding nothing counts as a finished lookup and gives `true`, while a refusal gives
      // `false`. In both cases `loadLastPrice` resolves instead of throwing, and the price stays
      // at 200.
      expect([store.loadLastPriceFlag, store.price]).toEqual([succeeds, 200]);
    },
  );

  test("a purchase batch takes the provider's last price", async () => {
    const { goods, styleid, dwid, open } = await prepare({ partner: { dwxzcode: PartnerKind.provider } });
    // Posted as a purchase, because a provider's last price comes from purchases. The result has
    // price type '0', like the other purchases in these tests.
    goods.post(dwid, styleid, [{ num: 1, price: 38 }], { kind: purchaseKind });
    const store = await open({ billType: BillType.PurchaseBatch });
    await lookedUp(store);
    expect(pricesOf(store)).toEqual([38, 1, 38, '0']);
  });

  test('a fixed price is asked for under the default price type and has no discount', async () => {
    const partner = { pricetype: '9', discount: '0.75' };
    const { service, open } = await prepare({ params: { sales_fix_discount: '1' }, partner });
    const store = await open({ maindiscount: 0.8 });
    await lookedUp(store);
    // The customer's own type is '9', which has no list price of its own, so the request names the
    // default '2'.
    expect(service.callsOf(selectMatOps.fixedPrice)[0]?.params['pricetype']).toBe('2');
    // The customer's 0.75 is already in the fixed price: 200 × 0.75 = 150. The discount therefore
    // shows as 1, and the bill's 0.8 is not applied on top.
    expect(pricesOf(store)).toEqual([150, 1, 150, '2']);

    // The argument is a position that starts at 0, so 2 selects price type '3', and the price
    // becomes 300 × 0.75 = 225.
    store.setPriceAtPriceTypeIndex(2);
    await lookedUp(store);
    expect(pricesOf(store)).toEqual([225, 1, 225, '3']);
  });

  test('per-SKU prices take last prices one by one and follow a change of price type or discount', async () => {
    const { goods, styleid, dwid, open } = await prepare(PER_SKU);
    goods.addSku(styleid, BLACK, S, 10);
    goods.addSku(styleid, BLACK, M, 20);
    // Only the black M has been sold before. It gets 18 × 0.855 = 15.39, while the black S stays
    // at its SKU price with the bill discount, 10 × 0.8 = 8. The white S has no SKU and so costs
    // 0.
    goods.post(dwid, styleid, [{ num: 1, sku: BLACK_M, price: 18, discount: 0.855 }]);
    const store = await open({ maindiscount: 0.8 });
    await lookedUp(store);
    const realPrices = () => [BLACK_S, BLACK_M, WHITE_S].map((sku) => itemOf(store, sku).realprice);
    expect(realPrices()).toEqual([8, 15.39, 0]);
    store.setPriceAtPriceTypeIndex(0);
    // Changing the price type drops the last price of the black M as well. Both SKUs now cost
    // their price under type '1' with the bill discount: 11 × 0.8 = 8.8 and 21 × 0.8 = 16.8.
    expect(realPrices()).toEqual([8.8, 16.8, 0]);
    store.prices.enterDiscount(0.1);
    expect(realPrices()).toEqual([1.1, 2.1, 0]);
  });
});

describe('goods that are on the bill', () => {
  // Opens a page for a bill that has one line per entry of `fields`, on black S, black M and white
  // S in that order, so it takes at most three. The customer's last price is 180, which makes it
  // visible whether a row took the bill's price or the looked-up one. `before` holds the prices
  // from before the wait for the lookup, and `merged` gives the bill as it would be with the
  // page's entries.
  async function openOn(fields: Partial<BillLine>[], setting?: Setting) {
    const { goods, styleid, dwid, open } = await prepare(setting);
    goods.post(dwid, styleid, [{ num: 1, price: 180 }]);
    const skus = [BLACK_S, BLACK_M, WHITE_S];
    const details = fields.map((each, index) => testLine({ sku: `${styleid}_${skus[index]}`, ...each }));
    const store = await open({ originModel: { details } });
    const before = pricesOf(store);
    await lookedUp(store);
    const enter = (sku: string) => store.addNumForSizeItem(1, itemOf(store, sku));
    const merged = () => mergeLines(details, store.checkedColorSizeItems, { take: takeEntry });
    return { store, before, enter, merged };
  }
  const agreed = { num: 2, price: 95, discount: 0.9, realprice: 85.5 };

  test('keep the price of their line, also against a last price', async () => {
    const { store, before, enter, merged } = await openOn([agreed]);
    expect(before.slice(0, 3)).toEqual([95, 0.9, 85.5]);
    enter(BLACK_S);
    enter(BLACK_M);
    // The black S goes from 2 to 3 pieces at the agreed 85.5, which makes 256.5. The black M is
    // not on the bill, so it takes the last price of 180.
    expect(merged()).toMatchObject([
      { num: 3, price: 95, total: 256.5 },
      { num: 1, price: 180 },
    ]);
    expect([store.getChangedPriceText, store.ownPriceOf(itemOf(store, BLACK_S))]).toEqual(['', 85.5]);

    // A price of 0 is a price like any other and replaces the agreed one, and the discount goes
    // back to 1. An empty price on a line is treated differently: such a line takes the price of
    // the page.
    store.setPrice(0);
    expect(merged()[0]).toMatchObject({ num: 3, price: 0 });
    expect(store.getChangedPriceText).toMatch(/^[^(]+ \(price from 95 to 0, discount from 0.9 to 1\)\n$/);
  });

  test.each([false, true])(
    'keep the price of the bill, also one that is typed there while the page is open (replacing lines: %s)',
    async (takeSelectCount) => {
      const { styleid, open } = await prepare({ takeSelectCount });
      const lineAt = (price: number, sku = BLACK_S) =>
        testLine({ sku: `${styleid}_${sku}`, price, realprice: price });
      // The second line has the same colour and size as a row of the page but belongs to another
      // style. Its price of 1 must not reach the black M.
      let onBill = [lineAt(200), testLine({ sku: `1_${BLACK_M}`, price: 1 })];
      const store = await open({
        getLines: () => onBill,
        ...(takeSelectCount && { originModel: { details: onBill.slice(0, 1) } }),
      });
      await lookedUp(store);
      store.startEntry();
      store.updatePriceForNew(190, itemOf(store, BLACK_M));
      // The page reads the bill through `getLines`, which returns the current `onBill`. The
      // variable must therefore be assigned before `followBill` is called, or the page would
      // follow the old lines.
      const changeBill = (lines: BillLine[]) => {
        onBill = lines;
        store.followBill(store.billLines.onBill);
      };
      changeBill([lineAt(95), lineAt(200, BLACK_M)]);
      const prices = () => [BLACK_S, BLACK_M, WHITE_S].map((sku) => itemOf(store, sku).price);
      // The black S follows its line from 200 to 95. The black M had 190 typed on the page, but
      // the bill now has a line for it at 200, and that is the newer price. The white S is not on
      // the bill and stays.
      expect(prices()).toEqual([95, 200, 200]);
      // A price of the page stays until the bill gets another one.
      store.updatePriceForNew(90, itemOf(store, BLACK_S));
      // The black S line is still at 95, so the 90 typed on the page holds. The black M line went
      // from 200 to 180, so that row follows.
      changeBill([lineAt(95), lineAt(180, BLACK_M)]);
      expect(prices()).toEqual([90, 180, 200]);
    },
  );

  test('keep a price that is typed on the page, also when the last price reaches the page or the bill', async () => {
    const { service, goods, styleid, dwid, open } = await prepare();
    goods.post(dwid, styleid, [{ num: 1, price: 180 }]);
    const lineAt = (price: number, loadLastPriceFlag: boolean, sku: string) =>
      testLine({ sku: `${styleid}_${sku}`, price, realprice: price, loadLastPriceFlag });
    const linesAt = (price: number, isFinal: boolean) =>
      [BLACK_S, BLACK_M].map((sku) => lineAt(price, isFinal, sku));
    let onBill = linesAt(200, false);
    const release = service.hold(selectMatOps.lastSalePrice);
    const store = await open({ getLines: () => onBill });
    store.startEntry();
    store.updatePriceForNew(90, itemOf(store, BLACK_S));
    const prices = () => [BLACK_S, BLACK_M].map((sku) => itemOf(store, sku).price);
    release();
    await lookedUp(store);
    // The last price of 180 reaches neither row: one has a typed price, and the other shows the
    // price of its bill line.
    expect(prices()).toEqual([90, 200]);
    // The lines now carry the last price and the flag that says so. Such a change of the bill
    // comes from the lookup and not from typing, so it moves the black M to 180 but leaves the
    // typed 90 alone.
    onBill = linesAt(180, true);
    store.followBill(store.billLines.onBill);
    expect(prices()).toEqual([90, 180]);
  });

  test('cost the price of their sale, and as returned goods that of their return', async () => {
    const { styleid, open } = await prepare();
    const lineAt = (price: number, num: number) =>
      testLine({ sku: `${styleid}_${BLACK_S}`, price, realprice: price, num });
    let onBill = [lineAt(80, -1)];
    const store = await open({ getLines: () => onBill });
    await lookedUp(store);
    store.startEntry();
    // The third argument makes the number replace the quantity instead of adding to it. The calls
    // work on the same row one after another, so each switch of sign shows whether the row changes
    // over to the other price.
    const priceOf = (num: number) => {
      store.addNumForSizeItem(num, itemOf(store, BLACK_S), true);
      return store.checkedColorSizeItems.map(({ price, total }) => [price, total]);
    };
    const changeBill = (lines: BillLine[]) => {
      onBill = lines;
      store.followBill(store.billLines.onBill);
    };
    // The bill has only a return at 80. Sold pieces therefore cost the page's 200, and returned
    // ones cost 80, so -2 makes -160. Going back to 3 brings 200 back.
    expect([1, -2, 3].map(priceOf)).toEqual([[[200, 200]], [[80, -160]], [[200, 600]]]);
    changeBill([lineAt(80, -1), lineAt(95, 1)]);
    expect([1, -1].map(priceOf)).toEqual([[[95, 95]], [[80, -80]]]);
    // Only the price of the return changes, from 80 to 70. The sale keeps its 95, which shows that
    // the two lines are followed separately.
    changeBill([lineAt(70, -1), lineAt(95, 1)]);
    expect([-1, 1].map(priceOf)).toEqual([[[70, -70]], [[95, 95]]]);
    store.updatePriceForNew(90, itemOf(store, BLACK_S));
    // A price typed on the page stands for both directions and hides the 95 of the sale and the 70
    // of the return.
    expect([1, -1].map(priceOf)).toEqual([[[90, 90]], [[90, -90]]]);
  });

  test('a bill discount that is typed while the page is open applies to all rows, at their prices', async () => {
    const { open } = await prepare();
    const store = await open({ maindiscount: 0.8 });
    await lookedUp(store);
    store.updatePriceForNew(190, itemOf(store, BLACK_M));
    store.followDiscount(0.5);
    const realPrices = [BLACK_S, BLACK_M].map((sku) => itemOf(store, sku).realprice);
    // The discount is applied to each row's own price, so the typed 190 is kept: 190 × 0.5 = 95,
    // next to 200 × 0.5 = 100.
    expect([store.discount, realPrices]).toEqual([0.5, [100, 95]]);
  });

  test('take the price of the page for owed goods and lines without a price', async () => {
    const { store } = await openOn([{ ...agreed, capability: '4' }, { price: '' }]);
    expect([BLACK_S, BLACK_M].map((sku) => pricesOf(store, sku)[0])).toEqual([180, 180]);
  });

  test('take the price of the page where it replaces their lines', async () => {
    // The bill's lines will be replaced by what is entered here, so their agreed 95 has no say and
    // the looked-up 180 is shown.
    const { store } = await openOn([agreed], { takeSelectCount: true });
    expect([store.billLines.areReplaced, pricesOf(store)[0]]).toEqual([true, 180]);
  });
});

test.each<[string, Partial<SelectMatDetailParams>, object]>([
  ['the list', {}, { billType: BillType.Sale, dwid: 'list', priceTypeSid: '3', invid: 'shop', pk: 'bill' }],
  [
    'the same bill',
    { isFromBill: true, billType: BillType.Sale, dwid: '0', priceTypeSid: '1' },
    { dwid: '0', priceTypeSid: '1', invid: 'shop', maindiscount: undefined },
  ],
  [
    'another bill',
    { billType: BillType.PurchaseOrder, dwid: 'own' },
    { billType: BillType.PurchaseOrder, dwid: 'own', priceTypeSid: undefined, pk: undefined },
  ],
])('a page opened from %s takes its parameters from there', (_, route, expected) => {
  // Each field is filled in, so a value that leaks from the list shows up. A page for the same
  // bill takes the warehouse from here but not the discount of 0.5, and a page for another bill
  // takes neither price type nor `pk`.
  const list = {
    billType: BillType.Sale,
    dwid: 'list',
    priceTypeSid: '3',
    invid: 'shop',
    pk: 'bill',
    maindiscount: 0.5,
  };
  expect(billContextOf({ styleid: '1', ...route }, list)).toMatchObject(expected);
});

describe('loading', () => {
  test('a style that is not on the device fails with -99, and the retry fetches it', async () => {
    const { create } = await prepare();
    const store = create();
    await expect(store.loadData()).rejects.toMatchObject({ code: -99 });
    await store.refreshGoodsData();
    // Each colour starts with an item that has no size, followed by its sizes. The keys of those
    // first items end in the underscore.
    expect(store.allSizeItems.map(colorSizeKeyOf)).toEqual([
      `${BLACK}_`,
      BLACK_S,
      BLACK_M,
      `${WHITE}_`,
      WHITE_S,
      `${WHITE}_${M}`,
    ]);
    // The colour's name is set only on the first item of each colour, so it appears once per group
    // of rows.
    expect(store.allSizeItems.map((item) => Boolean(item.show_mat_propdres_colorid))).toEqual([
      true,
      false,
      false,
      true,
      false,
      false,
    ]);
  });

  test('a colour that a colleague has just added to the style is fetched and offered', async () => {
    const { goods, styleid, open, create } = await prepare();
    await open();
    const colours = goods.set.table(colorEntries);
    const jade = colours.add({ ...colours.all()[0]!, id: '', sid: 'jade', name: 'Jade', delflag: '0' }).sid;
    // The style is changed on the server without a sync, and the new version comes in with the
    // route. The device does not know the added colour yet, so `loadData` has to fetch it.
    const style = goods.set.table(styles).change(styleid, { colorids: `${BLACK},${jade}` });
    const store = create({ originModel: { ...style, details: [] } });
    await store.loadData();
    expect(store.allSizeItems.map(colorSizeKeyOf)).toContain(`${jade}_${S}`);
  });

  test('a colour that the server lacks, too, is fetched for only once', async () => {
    const { service, goods, styleid, create } = await prepare();
    goods.set.table(styles).change(styleid, { colorids: `${BLACK},removed` });
    await goods.sync();
    // Counts the sync requests of one load. Each call creates a new store, so the second result of
    // 0 means that the failed search for a colour is remembered beyond a single page.
    const fetches = async () => {
      const before = service.callsOf(syncBaseData).length;
      await create().loadData();
      return service.callsOf(syncBaseData).length - before;
    };
    expect([(await fetches()) > 0, await fetches()]).toEqual([true, 0]);
  });

  test('a combination style offers only its own SKUs', async () => {
    const { goods, styleid, open } = await prepare({ style: { comboFlag: '1' } });
    goods.addSku(styleid, WHITE, S);
    // The white S is the only SKU, so black disappears altogether, and white has no item without a
    // size because there is just one size to fill.
    expect((await open()).allSizeItems.map(colorSizeKeyOf)).toEqual([WHITE_S]);
  });

  test('the picture follows the colour', async () => {
    const extendJson = JSON.stringify({ colorDocs: { [WHITE]: { docId: 'b' } } });
    const { open } = await prepare({ style: { fileid: 'a,b', extendJson } });
    const store = await open();
    // The picture addresses arrive after the page has opened, and an index makes sense only once
    // both are there. Black has no picture of its own and shows the first; white is assigned 'b',
    // the second.
    await when(() => store.docUrl?.length === 2);
    expect(store.spuDocIndex).toBe(0);
    store.selctedColorSectionItemAtIndex(1);
    expect(store.spuDocIndex).toBe(1);
  });

  test('stock and earlier purchases come from the bills', async () => {
    const params = { sales_secondsale_check: '1', sales_secondsale_level: '3' };
    const { service, goods, styleid, dwid, open } = await prepare({ params });
    goods.post('', styleid, [{ num: 10 }, { num: 5, sku: BLACK_M }], { kind: purchaseKind });
    goods.post(dwid, styleid, [{ num: 3 }]);
    const store = await open();
    // Gives the black S a second row for the same SKU. Stock must be counted per SKU, or its 7
    // pieces would enter the sum twice and make 19 instead of 12.
    store.addReturnItem(itemOf(store, BLACK_S));
    await store.loadSkusInvNum();
    service.fail(selectMatOps.stock, REFUSAL);
    await expect(store.loadSkusInvNum()).rejects.toThrow();
    // The stock is 10 - 3 = 7 for the black S plus 5 for the black M, so 12. White has no stock
    // record and stays `undefined` rather than 0. The refused second request rejects but leaves
    // these numbers in place.
    expect(store.colorsizeSections.map(({ colorInvNum }) => colorInvNum)).toEqual([12, undefined]);
    expect([itemOf(store, BLACK_S).invnum, store.totalInvNum]).toEqual([7, 12]);
    await when(() => store.getGoodsStyle(itemOf(store, BLACK_S)));
    expect(store.colorsizeSections.map((section) => store.getGoodsColorStyle(section))).toEqual([
      true,
      false,
    ]);
  });
});

describe('units', () => {
  async function prepareWithPack(setting?: Setting) {
    const prepared = await prepare(setting);
    prepared.goods.set.table(packingUnits).add({ id: prepared.styleid, unitId: '5', num: '12' });
    return prepared;
  }

  test('the packing unit is the default, and amounts follow the unit', async () => {
    const store = await (await prepareWithPack()).open();
    store.addNumForSizeItem(3, itemOf(store, BLACK_S));
    const totals = () => [
      store.totalNumOfCheckedItems,
      store.totalSumOfCheckedItems,
      itemOf(store, BLACK_S).total,
    ];
    // 3 packs of 12 pieces at 200 make 7200. Changing the unit keeps the entered 3 and counts them
    // as single pieces, so the sum falls to 600.
    expect(totals()).toEqual(['3*12', 7200, 7200]);
    store.setCurrentUnit(0);
    expect(totals()).toEqual([3, 600, 600]);
  });

  test('packs of several sizes count pieces, whatever units the style has', async () => {
    const { styleid, open } = await prepareWithPack({ params: { sales_by_group: '1' } });
    const boxes = testLine({
      sku: `${styleid}_${BLACK_S}`,
      num: 1,
      groupnum: 12,
      numberOfGroup: 1,
      conversionCoefficient: 12,
      conversionUnit: '5',
    });
    const store = await open({
      isMatToModify: true,
      srcSpu: { mat_propdres_styleid: styleid, details: [boxes] },
    });
    store.startEntry();
    store.addNumForSizeItem(1, itemOf(store, BLACK_M));
    // The line on the bill counts 1 × 12 pieces. The added pack of the black M counts 2, the
    // pieces of that size in a pack, and is not multiplied by the packing unit's 12.
    expect(store.checkedColorSizeItems.map(baseQuantity)).toEqual([12, 2]);
    await store.switchUseByGroup(false);
    // A unit can be chosen while packs are switched off. It must have no effect once they are on
    // again, and the next pack still counts 2 pieces.
    store.setCurrentUnit(1);
    await store.switchUseByGroup(true);
    store.addNumForSizeItem(1, itemOf(store, BLACK_M));
    expect(store.checkedColorSizeItems.map(baseQuantity)).toEqual([12, 2]);
  });

  test("the bill's unit is kept", async () => {
    const { styleid, open } = await prepareWithPack();
    // The packing unit '5' would be the default here. A result of `undefined` therefore means that
    // the bill's goods are left without a unit instead of being turned into packs of 12.
    const unitOn = async (route: Partial<SelectMatDetailParams>) => {
      const store = await open(route);
      return [store.currentUnit?.conversionUnit, store.hasSelectUnit];
    };
    expect(await unitOn({ unitItemMap: new Map([[styleid, 1]]) })).toEqual(['1', true]);
    expect(await unitOn({ unitItemMap: new Map([[styleid, 99]]) })).toEqual([undefined, true]);
    expect(await unitOn({ originModel: { details: [testLine()] } })).toEqual([undefined, true]);
    const scanned = [testLine({ sku: `${styleid}_${BLACK_S}` })];
    expect(await unitOn({ unitItemMap: chosenUnitsOf(scanned) })).toEqual([undefined, true]);
  });

  test.each<[string, Setting, { unitId: string; num: string }[]]>([
    ['no longer exists', {}, []],
    ['now holds 12 pieces', {}, [{ unitId: '5', num: '12' }]],
    ['can no longer be chosen', { params: { dres_style_use_unit: '0' } }, []],
  ])('2 boxes of 10 stay 2 boxes of 10 if the unit %s', async (_, setting, units) => {
    // With `takeSelectCount` the page starts with the quantities of the bill, so the checked items
    // show the restored line without any entry.
    const { goods, styleid, open } = await prepare({ ...setting, takeSelectCount: true });
    for (const unit of units) goods.set.table(packingUnits).add({ id: styleid, ...unit });
    const box = { conversionUnit: '5', show_conversionUnit: 'Box', conversionCoefficient: '10' };
    const onBill = [testLine({ sku: `${styleid}_${BLACK_S}`, num: 2, ...box })];
    const route = { originModel: { details: onBill }, unitItemMap: chosenUnitsOf(onBill) };
    const store = await open(route);
    expect(store.checkedColorSizeItems).toMatchObject([{ num: 2, ...box }]);
    // What was entered must carry its unit along, since the second page is a new store and may not
    // find the unit in the style's current data.
    const { enteredGoods } = store;
    const reopened = await open(route);
    reopened.restoreEntered(enteredGoods);
    expect(reopened.checkedColorSizeItems).toMatchObject([{ num: 2, ...box }]);
  });

  test('a failed request fails the load', async () => {
    const { service, open } = await prepare();
    // Without units the quantities could not be counted, so this refusal rejects the load, unlike
    // a refused price lookup, which leaves the page usable.
    service.fail(selectMatOps.units, REFUSAL);
    await expect(open()).rejects.toThrow();
  });
});

// Shown: price type, style price, row prices, sums, discount.
test.each<[string, BillType, Setting, string | undefined, string]>([
  ['a sale', BillType.Sale, {}, undefined, 'TP-SD'],
  ['a sale with per-SKU prices', BillType.Sale, PER_SKU, undefined, 'T-RSD'],
  ['a sale without amounts', BillType.Sale, PER_SKU, 'show_money', '----D'],
  ['a loan of samples', BillType.SampleClothingLending, {}, undefined, 'TP-S-'],
  ['a purchase', BillType.Purchase, {}, undefined, 'TP-S-'],
  ['a purchase without the right', BillType.Purchase, {}, 'purprice', '-----'],
  ['a factory return without the right', BillType.FactoryReturnNoti, {}, 'purprice', '-----'],
  ['a stock-out to pick', BillType.OtherStockOutPicking_WMS, PER_SKU, undefined, 'T--S-'],
  ['a transfer', BillType.transferOut, PER_SKU, undefined, '-P---'],
  ['a transfer without the right', BillType.transferOut, {}, 'movepricemoney', '-----'],
  ['a transfer to receive', BillType.transferWaiting, {}, undefined, '-----'],
  ['a stock count', BillType.check, {}, undefined, '-----'],
])('prices shown on %s', async (_, billType, setting, denied, expected) => {
  // What is shown depends on the bill type, the parameters and the rights, so the store is asked
  // without loading any goods.
  const store = (await prepare(setting)).create({ billType });
  const params = container.resolve(BizParamsStore);
  // The right to see amounts is a role parameter, and the others are sensitive fields; '0' denies
  // either kind.
  if (denied === 'show_money') params.updateRoleParam(denied, '0');
  else if (denied) params.updateSensitiveField(denied, '0');
  // The order must match the letters in 'TPRSD' below. Three of the answers say what is hidden and
  // are negated, while `canShowPrice` says what is shown.
  const shown = [
    !store.priceTypeHidden(),
    !store.isPriceHidden(),
    store.canShowPrice(false),
    store.canShowPrice(true),
    !store.discountHidden,
  ];
  expect(shown.map((isShown, index) => (isShown ? 'TPRSD'[index] : '-')).join('')).toBe(expected);
});

describe('row planning', () => {
  const colors = [{ sid: 1 }, { sid: 2 }];
  const sizes = [{ sid: 1 }, { sid: 2, delflag: '1' }, { sid: 3 }];

  // A size with `delflag` '1' gets no row but still counts as the second size that a one-hand row
  // needs. In the third case colour 2 has a single size and so no one-hand row. In the last case
  // colour 2 has only the deleted size and is dropped, which leaves one colour, and so colour 1
  // loses its one-hand row too.
  test.each<[string, typeof colors, typeof sizes, string[] | undefined, string[]]>([
    [
      'a deleted size still counts for the one-hand row',
      colors,
      sizes.slice(0, 2),
      undefined,
      ['1:1 hand', '2:1 hand'],
    ],
    ['one colour has no one-hand row', colors.slice(1), sizes, undefined, ['2:1,3']],
    ['a combination keeps its pairs', colors, sizes, ['1_1', '1_2', '1_3', '2_3'], ['1:1,3 hand', '2:3']],
    ['a combination drops empty colours', colors, sizes, ['1_1', '1_3', '2_2'], ['1:1,3']],
  ])('%s', (_, colorItems, sizeItems, pairs, expected) => {
    const rows = planColorSizeRows(colorItems, sizeItems, pairs && new Set(pairs)).map(
      (row) => `${row.colorItem.sid}:${row.sizes.map(({ sid }) => sid)}${row.withOneHand ? ' hand' : ''}`,
    );
    expect(rows).toEqual(expected);
  });

  test('only active, complete groups are valid pairs', () => {
    const groups = [
      { status: 1, comboColorId: 0, comboSizeId: 1 },
      { status: '1', comboColorId: 2, comboSizeId: null },
      { status: '0', comboColorId: 3, comboSizeId: 1 },
    ];
    // A colour id of 0 is valid, so the check must not treat it as absent. The second group lacks
    // a size and the third is not active.
    expect([...extractValidComboPairs({ data: { groups } })]).toEqual(['0_1']);
    expect(extractValidComboPairs({}).size).toBe(0);
    // The flag may be a number or text, but it is compared exactly: '1 ' with a trailing space
    // does not count.
    expect([1, 'true', 2, '1 '].map(isComboStyle)).toEqual([true, true, false, false]);
  });
});
