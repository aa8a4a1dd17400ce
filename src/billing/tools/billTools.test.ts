/*
 * Tests the tool sheet and the batch editor against bills opened in one shared test session. The
 * helpers build a bill with its pay item filled, then attach a tool store or a batch store to it.
 * A batch store works on its own copy of the bill's styles: a test ticks styles, applies changes
 * and calls `passValue`, and only then do the bill's lines, totals and payments follow.
 */
import { container } from '@client/base/container/storeContainer';
import { runInAction } from 'mobx';
import { BillType } from '../BillType';
import { type BillProfile, purchaseProfile, saleOrderProfile } from '../billProfiles';
import { BLACK, M, S } from '../goods/testGoods';
import type { BillLine } from '../lines/billLine';
import { testLine } from '../lines/testLines';
import { billSession, payments, quantities } from '../testBillSession';
import type { TestBillStore } from '../testBillStore';
import { BillToolAlertStore } from './BillToolAlertStore';
import type { ModifyType } from './batch/batchActions';
import { ModifyPriceModalStore } from './batch/ModifyPriceModalStore';

/**
 * All tests share this session, which is why a bill can be reopened and settings stored through an
 * earlier one read back.
 */
const session = billSession();
const CASH = { sales_cash_autosum: '1' };
const CUSTOMER_DISCOUNT = { sales_discount_mode: '2' };

/**
 * `params` are spread after `CASH`, so a test can override it. The total goes to the pay item
 * last, once the lines that it sums are set.
 */
async function billWith(lines: BillLine[], params?: Record<string, string>, profile?: Partial<BillProfile>) {
  const bill = await session.open({ ...CASH, ...params }, profile);
  await bill.setSkus(lines);
  bill.handleTotalSumToPayway();
  return bill;
}

/**
 * The stored switches can be read only after `setSaleBillStore` has settled, so the tools are
 * handed out after the wait.
 */
async function toolsOf(bill: TestBillStore) {
  const tools = container.resolve(BillToolAlertStore);
  await tools.setSaleBillStore(bill);
  return tools;
}

/**
 * Copies the styles as they are now, so a second batch on the same bill must be made after the
 * first has passed its values on.
 */
function batchOf(billFormStore: TestBillStore, modifyType: ModifyType) {
  const batch = container.resolve(ModifyPriceModalStore);
  batch.setParams({ billFormStore, modifyType });
  batch.copySpuList(billFormStore.spus);
  return batch;
}

const prices = (bill: TestBillStore) => bill.skus.map(({ price }) => price);

describe('the tool sheet', () => {
  test('turns quantities, packs, rest quantities and totals, and refills the pay item', async () => {
    const bill = await billWith([
      testLine({ sku: '1_1_1', num: 12, groupnum: 2, restNum: 8, conversionCoefficient: 2 }),
      testLine({ sku: '1_1_2', num: -2, restNum: -2, conversionCoefficient: 2 }),
      testLine({ sku: '2_1_1', num: 1, price: 0, total: 5 }),
      // The total was typed.
      testLine({ sku: '3_1_1', num: 3, discount: 0.667, realprice: 6.67, total: 20 }),
    ]);
    // With this flag set, the rest quantity shifts by as much as the quantity: 12 to -12 is a step
    // of -24, and 8 - 24 = -16.
    runInAction(() => {
      bill.isChgRestNum = true;
    });
    const tools = await toolsOf(bill);

    tools.toNegativeNum();
    // The second line is negative already and stays as it is. The third has no price to work out
    // an amount from, so its total stays 5. The last keeps its typed 20 with the sign turned,
    // although 3 × 6.67 would give 20.01.
    expect(bill.skus).toMatchObject([
      { num: -12, groupnum: -2, restNum: -16, total: -240 },
      { num: -2, restNum: -2 },
      { num: -1, total: 5 },
      { num: -3, total: -20 },
    ]);
    // The style's sum is rebuilt from its two lines, -12 and -2.
    expect([bill.spus[0]?.num, payments(bill)]).toEqual([-14, { cash: bill.totalsum }]);

    tools.toPositiveNum();
    expect(bill.skus).toMatchObject([
      { num: 12, groupnum: 2, restNum: 8 },
      { num: 2, restNum: 2, total: 40 },
      { num: 1 },
      { num: 3, total: 20 },
    ]);
    expect(payments(bill)).toEqual({ cash: bill.totalsum });
  });

  test('the size header numbers the rows, switches take-over too, and is stored per bill kind', async () => {
    const bill = await billWith(['1_1_1', '1_1_2', '1_2_1'].map((sku) => testLine({ sku })));
    (await toolsOf(bill)).setSizeHeaderVal(true);
    // Lines of one style and colour share a row number, whatever their size; the second colour
    // starts row 1.
    expect(bill.skus.map(({ rowid }) => rowid)).toEqual([0, 0, 1]);

    expect(await toolsOf(session.reopen())).toMatchObject({ isSizeHeader: true, takeSelectCount: true });
    expect(await toolsOf(session.reopen(saleOrderProfile))).toMatchObject({
      isSizeHeader: false,
      takeSelectCount: false,
    });
  });

  // The tile needs both discount mode 2 and a kind of bill that allows it: a purchase lacks it
  // even in that mode.
  test.each<[Record<string, string>, BillType, boolean]>([
    [CUSTOMER_DISCOUNT, BillType.SaleOrder, true],
    [{ sales_discount_mode: '1' }, BillType.Sale, false],
    [CUSTOMER_DISCOUNT, BillType.Purchase, false],
  ])('with %j bill kind %d has the discount tile: %s', async (params, billType, hasTile) => {
    const { menus } = await toolsOf(await billWith([], params, { billType }));
    expect(menus.some(({ key }) => key === 'modifyDiscount')).toBe(hasTile);
  });
});

describe('the batch editor', () => {
  const twoStyles = () => [
    testLine({ sku: '1_1_1', num: 2, price: 30 }),
    testLine({ sku: '2_1_1', price: 80 }),
  ];

  test.each([
    [{}, { cash: 33 }],
    [saleOrderProfile, {}],
    [purchaseProfile, { cash: 33 }],
  ])(
    'changes nothing until confirmed, then refills the pay item, but not a deposit (%#)',
    async (profile, paid) => {
      const bill = await billWith(twoStyles(), {}, profile);
      const batch = batchOf(bill, 'modifyPrice');
      batch.handleClickCheckAll();
      // A price stops at 0 when lowered: 30 - 50 gives 0 and 80 - 50 gives 30. Adding 0.999 then
      // rounds to 1 and 31. Without the stop the first would end near -19.
      batch.batchModifyPrice({ isReplace: false, num: -50 });
      batch.batchModifyPrice({ isReplace: false, num: 0.999 });
      // The original price stays 80 through both changes, while the bill still has its old prices.
      expect(batch.list[1]).toMatchObject({ __originSpuPrice: '80', __spuPrice: '31' });
      expect(prices(bill)).toEqual([30, 80]);

      batch.passValue();
      // The total is 2 × 1 + 1 × 31 = 33. On the sale order the payments stay empty.
      expect([prices(bill), bill.totalsum, payments(bill)]).toEqual([[1, 31], 33, paid]);
    },
  );

  test('the amounts follow small changes, too, and owed goods change in their quantity only', async () => {
    const owed = testLine({ num: 2, price: 300, total: 600, capability: '4', billid: '9' });
    const bill = await billWith([owed, testLine({ sku: '2_1_1', num: 3000, price: 300 })]);
    // Runs one whole batch over all styles and returns the resulting amounts. Each call starts
    // from what the previous one left in the bill, so the order of the expectations below matters.
    const change = (modifyType: ModifyType, apply: (batch: ModifyPriceModalStore) => void) => {
      const batch = batchOf(bill, modifyType);
      batch.handleClickCheckAll();
      apply(batch);
      batch.passValue();
      return bill.skus.map(({ price, discount, total }) => [price, discount, total]);
    };
    // A step of 0.1 on a price of 300 must still reach the total: 3000 × 300.1 = 900300. The owed
    // line keeps its price.
    expect(change('modifyPrice', (batch) => batch.batchModifyPrice({ isReplace: true, num: 300.1 }))).toEqual(
      [
        [300, 1, 600],
        [300.1, 1, 900300],
      ],
    );
    // Here the owed line does change: 3 × 300 = 900.
    expect(change('modifyNum', (batch) => batch.batchModifyNum({ isReplace: false, num: 1 }))).toEqual([
      [300, 1, 900],
      [300.1, 1, 900600.1],
    ]);
    expect(change('modifyDiscount', (batch) => batch.batchModifyDiscount({ discount: 0.5 }))).toEqual([
      [300, 1, 900],
      [300.1, 0.5, 450300.05],
    ]);
  });

  test('ticks by position in the search result, and changes ticked styles that the search hides', async () => {
    const bill = await billWith([...twoStyles(), testLine({ sku: '3_1_1' })]);
    const batch = batchOf(bill, 'modifyNum');
    // The search leaves one style, so position 0 means the second style of the bill and not the
    // first.
    batch.setSearchKey('Style2');
    batch.updateItemCheckStatus(0);
    batch.setSearchKey('A3');
    batch.batchModifyNum({ isReplace: false, num: 4 });
    // The tick outlives the new search: one style is listed, another one is ticked, and the ticked
    // one has gone from 1 to 5.
    expect([batch.list.length, batch.checkedSpuTypeCount, batch.isCheckAll]).toEqual([1, 1, false]);
    batch.handleClickCheckAll();
    batch.batchModifyNum({ isReplace: false, num: -2 });
    batch.passValue();
    // Ticking all reaches the hidden styles too. The first goes from 2 to 0 and drops out of the
    // bill, the second from 5 to 3, and the third from 1 to -1.
    expect([quantities(bill.skus), bill.spus.length]).toEqual([[3, -1], 2]);
  });

  test('the first style that is ticked after a change is changed alone, and may be changed twice', async () => {
    const bill = await billWith([...twoStyles(), testLine({ sku: '3_1_1', price: 70 })]);
    const batch = batchOf(bill, 'modifyPrice');
    batch.updateItemCheckStatus(0);
    batch.batchModifyPrice({ isReplace: true, num: 50 });
    batch.updateItemCheckStatus(1);
    // Only the newly ticked style gets 60; the first keeps its 50 although it is still ticked.
    batch.batchModifyPrice({ isReplace: true, num: 60 });
    batch.batchModifyPrice({ isReplace: false, num: 5 });
    batch.handleClickCheckAll();
    // Ticking all brings the styles together again: 50, 65 and 70 become 51, 66 and 71.
    batch.batchModifyPrice({ isReplace: false, num: 1 });
    // One that is unticked is taken out of the others.
    batch.updateItemCheckStatus(0);
    batch.batchModifyPrice({ isReplace: false, num: 1 });
    batch.passValue();
    // The last step passes over the unticked first style and lifts the others to 67 and 72.
    expect(prices(bill)).toEqual([51, 67, 72]);
  });

  // Packs are rounded down, not towards zero: 30 / 12 = 2.5 gives 2, and -2.5 gives -3.
  test.each([
    [30, 2],
    [-30, -3],
  ])('a quantity of %d counts %d packs of 12', async (num, groupnum) => {
    const bill = await billWith([testLine({ numberOfGroup: 12 })], { sales_by_group: '1' });
    const batch = batchOf(bill, 'modifyNum');
    batch.handleClickCheckAll();
    batch.batchModifyNum({ isReplace: true, num });
    expect(batch.getFilterData()[0]?.details).toMatchObject([{ num, groupnum }]);
  });

  test.each([{}, saleOrderProfile, purchaseProfile])(
    'changes the prices of the ticked style only, and keeps its discount (%#)',
    async (profile) => {
      const [shirt, coat] = twoStyles();
      const off = { discount: 0.5, realprice: 40 };
      const bill = await billWith(
        [
          { ...shirt!, discount: 0.9, realprice: 27 },
          { ...coat!, ...off },
        ],
        CUSTOMER_DISCOUNT,
        profile,
      );
      const batch = batchOf(bill, 'modifyPrice');
      batch.updateItemCheckStatus(0);
      batch.batchModifyPrice({ isReplace: true, num: 20 });
      batch.passValue();
      // The shirt's real price is worked out anew with its own discount: 20 × 0.9 = 18, times 2 is
      // 36.
      expect(bill.skus).toMatchObject([{ price: 20, discount: 0.9, realprice: 18, total: 36 }, off]);
    },
  );

  test.each([
    [{}, { cash: 134 }],
    [saleOrderProfile, {}],
  ])("a discount outlasts the customer's own, and a change of the quantities (%#)", async (profile, paid) => {
    const bill = await billWith(twoStyles(), CUSTOMER_DISCOUNT, profile);
    bill.saveCustomerItem({ id: '5', discount: 0.5 });
    const batch = batchOf(bill, 'modifyDiscount');
    batch.updateItemCheckStatus(0);
    batch.batchModifyDiscount({ discount: 0.9 });
    batch.passValue();
    // The second style was not ticked and stays at discount 1, whatever the customer's 0.5. The
    // payment is 54 + 80 = 134.
    expect(bill.skus).toMatchObject([{ discount: 0.9, realprice: 27, total: 54 }, { discount: 1 }]);
    expect(payments(bill)).toEqual(paid);

    const quantity = batchOf(bill, 'modifyNum');
    quantity.handleClickCheckAll();
    quantity.batchModifyNum({ isReplace: true, num: 3 });
    quantity.passValue();
    // The batch discount survives the later batch: 3 × 27 = 81.
    expect(bill.skus).toMatchObject([{ discount: 0.9, realprice: 27, total: 81 }, { discount: 1 }]);
  });

  test('a price type gives SKU prices, else the style price; special-price styles keep theirs', async () => {
    const bill = await session.open({ sc_enableSkuPrice: '1' });
    const bySku = session.goods.addStyle({ skuPriceFlag: '1' });
    const special = session.goods.addStyle({ special: '1' });
    // Only size S gets a SKU price, so size M has to fall back on the style price.
    session.goods.addSku(bySku, BLACK, S, 77);
    await session.goods.sync();
    await bill.setSkus([
      testLine({ sku: `${bySku}_${BLACK}_${S}` }),
      testLine({ sku: `${bySku}_${BLACK}_${M}` }),
      testLine({ sku: `${special}_${BLACK}_${S}`, specialpriceflag: '1' }),
    ]);
    await bill.loadMatsModels();

    const batch = batchOf(bill, 'modifyPrice');
    batch.handleClickCheckAll();
    batch.batchModifyPrice({ isReplace: true, num: 5 });
    await batch.bathModifyPriceByPriceType(2);
    batch.passValue();
    // 77 is the SKU price and 200 the style price. The special style shows 10, so neither the 5
    // nor the price type reached it.
    expect(prices(bill)).toEqual([77, 200, 10]);
  });
});
