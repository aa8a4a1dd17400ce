/*
 * Exercises what the bill store does to its lines: entering, grouping, editing, deleting, laying
 * out in rows and copying to another bill. Most tests put lines into a fresh store with `setSkus`,
 * do one thing to them and then read the lines, groups, totals or emitted events. Copies are
 * entered in a second store, because their amounts are settled when they enter a bill. Expected
 * figures rest on the defaults of `testLine`: SKU 1_1_1, one piece, price 10.
 */
import { EventBus } from '@client/base/events/EventBus';
import { AppBits } from '@client/contract/values';
import { runInAction } from 'mobx';
import { AppMode } from '@/core/app/AppStore';
import { styles } from '../../../local-server/seed/goods';
import { BillType } from '../BillType';
import { BLACK, M, S } from '../goods/testGoods';
import { billSession, chooseCustomer, quantities } from '../testBillSession';
import type { TestBillStore } from '../testBillStore';
import { type BillLine, idsOf } from './billLine';
import { tagsOf } from './lineCodes';
import { buildPromptMsg } from './lineText';
import { testLine } from './testLines';

/**
 * Shared by the tests below, which take their stores, seeded styles and posted goods from it.
 */
const session = billSession();

/**
 * `flag: 2` sets the line apart from goods. Colour and size are 0, as `toChargeLines` writes them,
 * and the quantity stays 1, so the line adds 15 to a total.
 */
const charge = (fields?: Partial<BillLine>) =>
  testLine({ sku: '7_0_0', flag: 2, mat_propdres_style_name: 'Freight', price: 15, ...fields });

/**
 * The spy is installed after `setSkus`, so that the events checked start with the action under
 * test. `events` is a function because the calls are read after that action.
 */
async function billOf(lines: BillLine[], params?: Record<string, string>) {
  const store = await session.open(params);
  await store.setSkus(lines);
  const emit = jest.spyOn(EventBus, 'emit');
  return { store, events: () => emit.mock.calls };
}

test('setSkus groups by style, keeps charges apart and gives a style the unit of its last line', async () => {
  const { store } = await billOf([
    testLine({ num: 2, price: '10.005', conversionCoefficient: 12, conversionUnit: 'box' }),
    testLine({ sku: '2_1_1' }),
    charge(),
    testLine({ sku: '1_1_2', conversionCoefficient: 1, conversionUnit: 'piece' }),
  ]);
  // The last line of style 1 is in pieces, so 2 boxes of 12 become 24 pieces. The price is rounded
  // first, 10.005 to 10.01, and then 24 × 10.01 gives 240.24.
  expect(store.spus).toMatchObject([
    {
      isExpand: true,
      details: [{ num: 24, conversionUnit: 'piece', realprice: 10.01, total: 240.24 }, { total: 10 }],
    },
    { details: [{ mat_propdres_styleid: '2' }] },
  ]);
  expect([...store.unitItemsMap]).toEqual([
    ['1', 'piece'],
    ['2', ''],
  ]);
  expect(store.fromItemsMap.get('specialSKUs')?.value).toBe('Freight: ¥15');
  // 240.24 + 10 + 10 for the goods and 15 for the freight: the charge is in no group but still
  // counts.
  expect(store.totalsum).toBe(275.24);

  // A picker hands back the goods only.
  await store.setSkus([testLine()]);
  // The charge stays when the new list has none: 10 for the one line plus 15.
  expect(store.totalsum).toBe(25);
});

test('a stored bill with one style in packs and in pieces opens and is sent with the same pieces', async () => {
  const store = await session.open();
  // The stored `num` counts pieces even where the line names a pack of 12: 24 means two packs.
  // Hence 24 + 3 = 27 pieces, and 270 at a price of 10.
  const stored = [
    testLine({ num: 24, unitId: 'pack', unitName: 'Pack', conversionNum: 12 }),
    testLine({ sku: '1_1_2', num: 3 }),
  ];
  store.setModel({ pk: '5', details: stored } as never);
  expect([store.totalnum, store.totalsum, quantities(store.skuDetails)]).toEqual([27, 270, [24, 3]]);
});

test('unchanged lines, groups and list rows keep their identity', async () => {
  const { store } = await billOf([testLine(), testLine({ sku: '1_1_2' }), testLine({ sku: '2_1_1' })]);
  const { spus, flattenList } = store;
  // Each line handed in is a new object, so identity can survive only by comparing fields. The
  // second line alone really differs.
  await store.setSkus(store.skus.map((line, index) => ({ ...line, ...(index === 1 && { num: 5 }) })));

  expect(store.spus[1]).toBe(spus[1]);
  const changed = store.flattenList.filter((row) => !flattenList.includes(row));
  // The style's row changes with its line, since it shows 1 + 5 = 6 pieces and 60 in money. The
  // row of the untouched first line must not turn up here.
  expect(changed.filter(({ itemType }) => itemType !== 'sep')).toMatchObject([
    { itemType: 'spu', totalNum: 6, totalSum: 60, priceRange: [10, 10] },
    { itemType: 'sku', skuIndex: 1, num: 5 },
  ]);
});

test('deleting tells the goods list which line or style left', async () => {
  const { store, events } = await billOf([testLine(), testLine({ sku: '1_1_2' })]);
  // No group has this style, so nothing is removed and no event goes out. The same holds for index
  // 5 below.
  store.deleteSKU('9', 0);
  store.deleteSKU(1, 1);
  store.deleteSKU(1, 5);
  // This is the style's last line, so the event names the style instead of a line.
  store.deleteSKU(1, 0);
  // Four calls give two events. The line's key ends in its index within the style, here 1.
  expect(events()).toEqual([
    ['BillFormDidRemoveGoodsEvent', { skuKey: '1_1_2_1', num: 0, groupnum: 0, billType: BillType.Sale }],
    ['BillFormDidRemoveGoodsEvent', { spuId: 1, billType: BillType.Sale }],
  ]);
  expect(store.spus).toEqual([]);
});

test('an edit keeps the delivered part, recomputes the amount and leaves a typed total alone', async () => {
  const { store, events } = await billOf([testLine({ num: 10, restNum: 4, conversionCoefficient: 12 })]);
  runInAction(() => {
    // Set before the edits, because the test expects `restNum` to follow the quantity.
    store.isChgRestNum = true;
  });
  // Of 10 boxes 4 were open, so 6 are delivered, and 12 boxes leave 6 open. The amount is 12 × 12
  // pieces × 10 = 1440.
  store.skuDidChnagedAtIndex({ num: 12 }, 0, '1', true, true);
  expect(store.skus).toMatchObject([{ restNum: 6, recvnum: 12, total: 1440 }]);
  expect(events()).toEqual([
    ['BillFormDidChgGoodsEvent', { skuKey: '1_1_1_0', skuChanged: { num: 12, restNum: 6, total: 1440 } }],
  ]);

  // Computed, the amount would be 144 × 6.94 = 999.36. The change brings its own total, so 1000
  // stays.
  store.skuDidChnagedAtIndex({ realprice: 6.94, total: 1000 }, 0, '1');
  expect(store.skus[0]?.total).toBe(1000);
  // Still 6 delivered, so 8 boxes leave 2 open, and 8 × 12 × 10 = 960. The fields of the last
  // argument go onto the new lines.
  store.replaceSkuForSpu('1', [testLine({ num: 8, conversionCoefficient: 12 })], { billid: 77 });
  expect(store.skus).toMatchObject([{ num: 8, restNum: 2, billid: 77, total: 960 }]);
});

test('lines that replace those of a style keep their own delivered parts', async () => {
  const { store } = await billOf([
    testLine({ num: 10, restNum: 10 }),
    testLine({ sku: '1_1_2', num: 12, restNum: 6 }),
    testLine({ sku: '1_1_3', num: 5, restNum: 2 }),
  ]);
  runInAction(() => {
    store.isChgRestNum = true;
  });
  const [, second, third] = store.skus as [BillLine, BillLine, BillLine];
  const box = { conversionCoefficient: 6, conversionUnit: 'box' };
  // The first line is left out, so positions shift and delivered parts must be matched by SKU. The
  // second line keeps 12 − 6 = 6 open, the third gets 4 − 3 = 1, and the new one has all 3 open.
  const entered = [second, { ...third, num: 4 }, testLine({ sku: '1_1_4', num: 3 })];
  // Called before the replacement, since it returns a list and leaves the bill as it was. Both
  // calls thus start from the same lines.
  const added = store.addDetailsForSpu('1', entered, { isReplace: true });
  store.replaceSkuForSpu('1', entered);
  expect(store.skus.map(({ restNum }) => restNum)).toEqual([6, 1, 3]);
  expect(added?.map(({ restNum }) => restNum)).toEqual([6, 1, 3]);
  // The unit changes too: the 6 delivered pieces are one box of 6, so 2 of the 3 boxes are open.
  store.replaceSkuForSpu('1', [{ ...second, ...box, num: 3 }]);
  expect(store.skus).toMatchObject([{ num: 3, restNum: 2 }]);
});

test.each<[string, (store: TestBillStore, line: BillLine) => unknown]>([
  ["the line's editor", (store) => store.skuDidChnagedAtIndex({ num: 2 }, 0, '1')],
  ['the colour and size page', (store, line) => store.replaceSkuForSpu('1', [{ ...line, num: 2 }])],
  ['the goods list', (store, line) => store.setSkus([{ ...line, num: 2 }])],
])('a line that %s cuts from 4 pieces to 2 frees two of its tags', async (_, change) => {
  // One code per piece, in both fields. Both must shrink together, because `tagsOf` joins the two
  // and would bring the freed codes back from the other field.
  const tags = 'a,b,c,d';
  const { store } = await billOf([testLine({ num: 4, uniCodes: tags, _fromUniCode: tags })]);
  await change(store, store.skus[0]!);
  expect(store.skuDetails).toMatchObject([{ num: 2, uniCodes: 'a,b', _fromUniCode: 'a,b' }]);
});

test("a style's price goes to all its lines, through each line's discount and unit", async () => {
  const box = { num: 3, conversionCoefficient: 12 };
  const { store, events } = await billOf([testLine(box), testLine({ ...box, sku: '1_1_2', discount: 0.8 })]);
  // Text that is no number changes no price and emits nothing, which is why a single event is
  // expected below.
  store.updateSPUPriceForID('1', 'abc');
  store.updateSPUPriceForID('1', '12.5');
  // 3 boxes of 12 are 36 pieces: 36 × 12.5 = 450, and with the discount of 0.8 the price is 10 and
  // the amount 360.
  expect(store.skus).toMatchObject([
    { price: 12.5, realprice: 12.5, total: 450 },
    { price: 12.5, realprice: 10, total: 360 },
  ]);
  expect(events()).toEqual([
    [
      'BillFormDidChgSpuPriceEvent',
      { spuID: '1', spuPrice: '12.5', round: 2, discountPriceRound: '2', skuPriceRound: '2' },
    ],
  ]);
});

// A row ends when the size that began it comes again; a repeat of another size stays in the row. A
// negative quantity starts a new row while 0 does not, and so does a change of colour, price or
// style.
test.each<[string, Parameters<typeof testLine>[0][], number[]]>([
  ['the first size again', ['1', '2', '3', '1'].map((size) => ({ sku: `1_1_${size}` })), [0, 0, 0, 1]],
  ['another size again', ['1', '2', '3', '2'].map((size) => ({ sku: `1_1_${size}` })), [0, 0, 0, 0]],
  ['a return', [{ num: 3 }, { sku: '1_1_2', num: 0 }, { sku: '1_1_3', num: -2 }], [0, 0, 1]],
  [
    'colour, price, style',
    [{}, { sku: '1_2_2' }, { sku: '1_2_3', price: 9 }, { sku: '2_2_4', price: 9 }],
    [0, 1, 2, 3],
  ],
])('rows of the size-header layout: %s', async (_, lines, rows) => {
  const { store } = await billOf([...lines.map((line) => testLine(line)), charge()]);
  store.setSizeHeader(true);
  expect(store.skus.map(({ rowid }) => rowid)).toEqual(rows);
  // Charges come after the goods, on the row following the last one.
  expect(store.specialSKUs[0]?.rowid).toBe(rows.at(-1)! + 1);
});

test('an edited bill keeps its rows and numbers only new lines', async () => {
  const store = await session.open();
  // With an id the bill counts as a saved one, whose rows must not be renumbered.
  store.setID('5');
  store.setSizeHeader(true);
  await store.setSkus([testLine({ rowid: '4' }), testLine({ sku: '1_1_2' })]);
  // The saved row keeps its value, even as text, and the new line gets the next number, 4 + 1.
  expect(store.skus.map(({ rowid }) => rowid)).toEqual(['4', 5]);
});

test('an empty cell of the grid becomes a new line without the id of its neighbour', async () => {
  const store = await session.open();
  // The style needs several sizes, so that the row has empty cells beside the filled one.
  const style = session.set
    .table(styles)
    .all()
    .find(({ sizeids }) => idsOf(sizeids).length > 2)!;
  const [first, second] = idsOf(style.sizeids);
  store.setSizeHeader(true);
  await store.setSkus([testLine({ sku: `${style.id}_1_${first}`, num: 2, pk: 'L1' })]);
  await store.loadMatsModels();

  const row = store.flattenList[1];
  // Any other kind of row gives no cells, and the next check then fails.
  const cells = (row?.itemType === 'sku' && row.colorSkus) || [];
  expect(cells.map(({ mat_propdres_sizeid }) => mat_propdres_sizeid)).toEqual(idsOf(style.sizeids));
  // The index −1 refers to no line, so the cell's SKU decides: this one has no line yet and adds
  // one, while the first cell changes L1.
  store.skuDidChnagedAtIndex({ ...cells[1], num: 3 }, -1, style.id);
  store.skuDidChnagedAtIndex({ ...cells[0], num: 1 }, -1, style.id);
  expect(store.skus).toMatchObject([
    { pk: 'L1', num: 1 },
    { mat_propdres_sizeid: second, num: 3, total: 30, rowid: 0 },
  ]);
  // With a copied `pk`, two lines of the bill would claim the same saved one.
  expect(store.skus[1]).not.toHaveProperty('pk');
  expect(store.skus[1]).not.toHaveProperty('skuIndex');

  // Given one line, it removes the other size of that colour as well, and the emptied group goes
  // with them.
  store.deleteSKUForColorID(store.skus[0]!);
  expect(store.spus).toEqual([]);
});

test('owed lines follow their editor: kept, changed, removed', async () => {
  const { store } = await billOf([testLine()]);
  const owed = (sku: string, num: number) => testLine({ sku, num, billid: 9, capability: '4' });
  store.setOweEditSkus([owed('1_1_1', 2), owed('2_1_1', 3), owed('3_1_1', 1)]);
  // Style 2 is missing from the second list and style 3 has quantity 0, so both leave the bill.
  // The ordinary line with the same SKU as the first owed line stays apart, with its quantity of
  // 1.
  store.setOweEditSkus([owed('1_1_1', 4.4), owed('3_1_1', 0)]);
  expect(store.spus).toMatchObject([{ details: [{ num: 1 }, { num: 4.4, total: 44 }] }]);
});

test("addDetailsForSpu merges without touching the bill, and keeps the user's remark on a special price", async () => {
  const special = { specialpriceflag: 1 };
  const { store } = await billOf([testLine({ ...special, rem: 'Stained' }), testLine({ sku: '2_1_1' })]);
  store.bizParamStore.updateRoleParam('sale_allow_modify_special_rem', '0');
  const entered = [
    testLine({ ...special, num: 2, rem: 'Special price' }),
    testLine({ ...special, sku: '1_1_2' }),
  ];

  // The SKU already in the bill is merged, 1 + 2 = 3, and keeps its own remark. The result covers
  // the whole bill, so style 2 is in it.
  expect(store.addDetailsForSpu('1', entered)).toMatchObject([
    { num: 3, rem: 'Stained' },
    { num: 1, rem: 'Special price' },
    { mat_propdres_styleid: '2' },
  ]);
  expect(quantities(store.addDetailsForSpu('1', entered, { isDisableMerge: true })!)).toEqual([1, 2, 1, 1]);
  expect(quantities(store.addDetailsForSpu('1', entered, { isReplace: true })!)).toEqual([2, 1, 1]);
  expect(store.addDetailsForSpu('9', entered)).toBeUndefined();
  // The calls above returned new lists, and the bill itself still has its two lines.
  expect(quantities(store.skus)).toEqual([1, 1]);
});

test('quick-bill mode waits for the goods records, and a newer list wins over a waiting one', async () => {
  const store = await session.open({ sc_quick_billing_mode: '0' });
  const all = session.set.table(styles).all();
  // No comma in either list means one colour and one size at most.
  const single = all.find(({ colorids, sizeids }) => !`${colorids}${sizeids}`.includes(','))!;
  await store.setSkus([testLine({ sku: `${single.id}_1_1` })]);
  expect(store.skusOfQuickBill).toMatchObject([{ isSingleSkuMat: true }]);
  expect(store.paywayTotal).toBe(10);

  const overtaken = store.setSkus([testLine({ sku: `${all.find((style) => style !== single)!.id}_1_1` })]);
  // The first call is still under way when the second starts. Waiting for both gives the older
  // list its chance to overwrite the newer, which it must not do.
  await Promise.all([overtaken, store.setSkus([testLine({ sku: `${single.id}_1_1`, num: 4 })])]);
  expect(quantities(store.skus)).toEqual([4]);
  // A quantity of 0 takes the line out, and the style with it.
  store.singleSkuDidChanged(single, 0);
  expect(store.spus).toEqual([]);
});

test('in a warehouse the lines of a style are ordered by colour and size', async () => {
  const store = await session.open();
  store.appStore.setCurrentAppMode(AppMode.WMS);
  const { sizeids } = session.set
    .table(styles)
    .all()
    .find((style) => idsOf(style.sizeids).length > 2)!;
  const [small, large] = idsOf(sizeids);
  const skus = [`1_1_${large}`, `1_2_${small}`, `1_1_${small}`];
  const sort = jest.spyOn(store.scanDataSvc, 'sortSpusByColor');
  await store.setSkus(skus.map((sku) => testLine({ sku })));
  // The sort has a promise of its own, so the order is read after that one has settled.
  await sort.mock.results[0]?.value;
  // Colour goes before size: both sizes of colour 1, smaller first, then colour 2.
  expect(store.skus.map(store.getSKUKey)).toEqual([skus[2], skus[0], skus[1]]);
});

// The discount survives in mode 3 towards a sale. Otherwise the copy goes back to the list price
// of 10, unless it is a return, which must pay back the price really charged.
test.each<[string, string, boolean, Partial<BillLine>]>([
  ['3', 'SaleBillForm', false, { num: 2, discount: 0.8, realprice: 8 }],
  ['3', 'PurchaseBillForm', false, { discount: 1, realprice: 10 }],
  ['1', 'SaleBillForm', false, { discount: 1, realprice: 10 }],
  ['1', 'SaleBillForm', true, { num: -2, discount: 0.8, realprice: 8 }],
])('a copy in discount mode %s to %s, as a return: %s', async (mode, route, isReturn, expected) => {
  const line = testLine({ num: 2, discount: 0.8, realprice: 8, billid: 3, pk: 4, repFlag: '1' });
  const system = testLine({ sku: '2_1_1', show_mat_propdres_styleid: 'system_1' });
  const { store } = await billOf([line, system, charge()], { sales_discount_mode: mode });
  const copies = store.getCopySaleData(route, isReturn);
  // One copy is expected from three lines: neither the system style nor the freight comes along.
  expect(copies).toMatchObject([{ ...expected, billid: '' }]);
  expect([copies[0]?.pk, copies[0]?.repFlag]).toEqual([undefined, undefined]);
});

// What goes back is the quantity less what is open and what was cancelled: 5 − 1 − 1 = 3, while
// the line with all 3 open drops out. Two of three packs of 12 come to 240. The typed subtotal of
// 20 is kept, although 3 × 6.67 is 20.01. Codes go along with a return alone.
test.each<
  [
    string,
    (Partial<BillLine> & { cancelnum?: number })[],
    boolean,
    [num: number, total: number, codes?: string][],
  ]
>([
  ['goods that were taken', [{ num: 5 }, { num: -2, mat_propdres_sizeid: '2' }], true, [[-5, -50]]],
  ['a bill of returns', [{ num: -2 }], true, [[-2, -20]]],
  [
    'what was handed out',
    [
      { num: 3, restNum: 3 },
      { num: 5, restNum: 1, cancelnum: 1 },
    ],
    true,
    [[-3, -30]],
  ],
  ['packs', [{ num: 3, restNum: 1, conversionCoefficient: 12 }], true, [[-2, -240]]],
  ['a typed subtotal', [{ num: 3, discount: 0.667, realprice: 6.67, total: 20 }], true, [[-3, -20]]],
  ['pieces with codes', [{ uniCodes: 'u1', _fromUniCode: 'u1' }], true, [[-1, -10, 'u1']]],
  ['the same goods without codes', [{ uniCodes: 'u1', _fromUniCode: 'u1' }], false, [[1, 10]]],
])('a copy has %s', async (_, given, isReturn, expected) => {
  const { store } = await billOf(given.map((fields) => testLine(fields)));
  const copy = session.reopen();
  await copy.setSkus(store.getCopySaleData('SaleBillForm', isReturn));
  // Codes are spread into the row, so a line without codes has just two entries.
  expect(copy.skus.map((line) => [line.num, line.total, ...tagsOf(line)])).toEqual(expected);
});

// Returning everything gives −300 + 20 = −280. With 4 of 5 pieces open, one is returned: 300 of
// 1500 is a share of 0.2, the deduction shrinks to 4, and −300 + 4 = −296.
test.each([
  ['all goods', {}, -280],
  ['a fifth of the goods', { num: 5, restNum: 4 }, -296],
])(
  'a return of %s pays back what was received: a deduction is taken off, and freight stays with the shop',
  async (_, fields, total) => {
    // The negative quantity with a positive price makes this charge a deduction. The freight has a
    // positive amount and is left out of the return.
    const rounding = charge({ mat_propdres_styleid: '8', num: -1, price: 20, pk: 4, billid: 3 });
    const { store } = await billOf([testLine({ price: 300, ...fields }), charge(), rounding]);
    const copy = session.reopen();
    await copy.setSkus(store.getCopySaleData('SaleBillForm', true));
    expect([copy.totalsum, copy.specialSKUs.map(({ pk }) => pk)]).toEqual([total, [undefined]]);
  },
);

test('the prompt lists styles by id and is cut at 450 characters', () => {
  // Ids sort as numbers: as text, 10 would come before 9.
  const lines = ['10_1_1', '9_1_1', '10_2_2'].map((sku) => testLine({ sku }));
  expect(buildPromptMsg(lines)).toBe('[Style no.A9 C1, S1], [Style no.A10 C1, S1;C2, S2]');
  // The dots come on top of the 450 characters.
  expect(buildPromptMsg(Array(200).fill(lines[0]))).toMatch(/^.{450}\.\.\.$/);
});

test('the line limit holds only in the pro product', async () => {
  // Two lines with a limit of 2: reaching the limit already counts.
  const { store } = await billOf([testLine(), testLine({ sku: '1_1_2' })], { max_manyadd_rownum: '2' });
  const isLimitedWith = (appBits: AppBits) => {
    runInAction(() => {
      store.usertStore.user = { ...store.usertStore.user, appBits };
    });
    return store.isSkuNumBeyOrEquLimit();
  };
  expect([AppBits.Altimo, AppBits.Pro].map(isLimitedWith)).toEqual([false, true]);
  expect(store.getTipOfSkuNumLimit()).toContain('at most 2 lines');
});

test('pieces per hand and overdue returns are filled in afterwards', async () => {
  const store = await session.open({ sales_backmat_expiredays: '30' });
  const { goods } = session;
  // A new style and customer, so that the sale posted below is their only one.
  const [styleId, customerId] = [goods.addStyle(), goods.addPartner()];
  // Sold exactly 30 days ago with a limit of 30, which already counts as overdue.
  goods.post(customerId, styleId, [{ num: 1 }], { daysAgo: 30 });
  await chooseCustomer(store, customerId);
  const sku = (size: string) => `${styleId}_${BLACK}_${size}`;
  await store.setSkus([
    testLine({ sku: sku(S), num: -1 }),
    testLine({ sku: sku(S) }),
    testLine({ sku: sku(M) }),
  ]);
  // Both results arrive after the lines are entered, so the checks have to wait for them.
  await Promise.all([store.initSkuNumberOfGroup(), store.checkBackExpire()]);
  // The return alone is marked, not the sale of the same SKU. Pieces per hand differ by size: 1
  // for S and 2 for M.
  expect(store.skus.map((line) => [line.numberOfGroup, line.beyondBackLimitDays])).toEqual([
    [1, 1],
    [1, undefined],
    [2, undefined],
  ]);
});
