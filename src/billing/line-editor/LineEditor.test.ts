/*
 * Checks the arithmetic, refusals and results of `LineEditor` under the rules of the page and of
 * the sheet, and the stock lookup `getSkuInvNum` at the end. `edit` opens a session with the
 * case's parameters, builds an editor on a test line and types the case's texts into it. The tests
 * then read the displayed fields through `shown`, the toasts through `messages`, and the line
 * handed back through `result`. Most of them are tables, so a new rule usually needs just a new
 * row.
 */
import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { selectMatOps } from '@client/contract/selectMats';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { BillType } from '../BillType';
import type { BillLine } from '../lines/billLine';
import { testLine } from '../lines/testLines';
import { billSession } from '../testBillSession';
import { pageRules, sheetRules } from './editorRules';
import { getSkuInvNum } from './getSkuInvNum';
import { LineEditor } from './LineEditor';
import type { FieldKey } from './lineFields';
import type { SkuEditParams } from './SkuEditParams';

const session = billSession();
const RULES = { page: pageRules, sheet: sheetRules };

type Typed = Partial<Record<FieldKey, string>>;

interface Case {
  /**
   * Laid over the line of 3 at 10. Nothing is recalculated: a case that changes the price keeps
   * the total of 30 unless it gives its own.
   */
  line?: Partial<BillLine>;
  options?: Partial<SkuEditParams>;
  /**
   * Business parameters for the session, such as `sales_allownoprice`.
   */
  params?: Record<string, string>;
  /** Typed in this order. */
  typed: Typed;
}

/** An editor on 3 pieces at 10. */
async function edit(kind: keyof typeof RULES, { line, options, params, typed }: Case) {
  // Has to come first, since the rules are built from a `BizParamsStore` that is resolved after
  // the parameters are set.
  await session.open(params);
  const all = { sku: testLine({ num: 3, total: 30, ...line }), billType: BillType.Sale, ...options };
  const editor = new LineEditor(all, RULES[kind](all, container.resolve(BizParamsStore)));
  const toasts = jest.spyOn(toast, 'show');
  // Text keys keep their order of insertion, so the fields are typed as the case lists them. That
  // matters where one field recalculates another.
  for (const [key, text] of Object.entries(typed)) editor.handleItemDidChanged(key as FieldKey, text);
  // A function, so that a test can look again after further typing or steps.
  const shown = () => Object.fromEntries(editor.fields.map(({ key, value }) => [key, value]));
  return { editor, shown, messages: () => toasts.mock.calls.map(([text]) => text) };
}

/**
 * Meant to be spread into a case. A `line` or `options` written after the spread replaces the
 * whole object, which is why some cases repeat the pack size or spread `packs(12).options` again.
 */
const packs = (numberOfGroup: number) => ({
  line: { numberOfGroup, groupnum: 1 },
  options: { alwaysShowGroupField: true },
});
const mode = (value: string) => ({ params: { sales_discounted_price_mode: value } });
const byTotal = { options: { canEditTotal: true } };

test.each<[keyof typeof RULES, string, Case, Typed]>([
  ['sheet', 'a discount', { typed: { discount: '0.8' } }, { realprice: '8', total: '24' }],
  [
    'sheet',
    'a long quantity',
    { typed: { discount: '0.8', num: '3.456' } },
    { num: '3.456', total: '27.68' },
  ],
  [
    'sheet',
    'an unrounded real price',
    { typed: { price: '3.33', discount: '0.5' } },
    { realprice: '1.67', total: '5' },
  ],
  [
    'page',
    'a rounded real price',
    { typed: { price: '3.33', discount: '0.5' } },
    { realprice: '1.67', total: '5.01' },
  ],
  [
    'sheet',
    'no unit factor',
    { line: { conversionCoefficient: 2 }, typed: { price: '100' } },
    { total: '300' },
  ],
  [
    'page',
    'the unit factor',
    { line: { conversionCoefficient: 2 }, typed: { price: '100', discount: '0.85' } },
    { realprice: '85', total: '510' },
  ],
  [
    'page',
    'a hidden discount',
    { line: { discount: 0.5, realprice: 5 }, options: { discountHidden: true }, typed: { num: '4' } },
    { total: '20' },
  ],
  ['page', 'a stored discount of 0', { line: { discount: '0' }, typed: { num: '4' } }, { discount: '1' }],
  ['page', 'an emptied discount', { typed: { discount: '' } }, { realprice: '0', total: '0' }],
  ['page', 'a discount above 1', { typed: { discount: '1.5' } }, { discount: '1', total: '30' }],
  [
    'page',
    'an allowed one',
    { options: { discoThanOneOpen: true }, typed: { discount: '1.5' } },
    { total: '45' },
  ],
  ['page', 'a price without a discount', { ...mode('1'), typed: { price: '10.4' } }, { realprice: '10.4' }],
  [
    'page',
    'price mode 1',
    { ...mode('1'), typed: { price: '10.4', discount: '0.5' } },
    { price: '10.4', realprice: '5' },
  ],
  [
    'page',
    'a quantity at a whole discounted price',
    { ...mode('1'), line: { price: 28.5, discount: 0.88, realprice: 25 }, typed: { num: '4' } },
    { realprice: '25', total: '100' },
  ],
  [
    'page',
    'price mode 2',
    { ...mode('2'), typed: { price: '10.01', discount: '0.5' } },
    { realprice: '6', total: '18' },
  ],
  ['page', 'price mode 3', { ...mode('3'), typed: { price: '10.99', discount: '0.5' } }, { realprice: '5' }],
  [
    'page',
    'no price mode on a purchase',
    { ...mode('2'), options: { billType: BillType.Purchase }, typed: { price: '10.01', discount: '0.9' } },
    { realprice: '9.01' },
  ],
  ['sheet', 'packs', { ...packs(6), typed: { groupnum: '2' } }, { num: '12', total: '120' }],
  ['sheet', 'no derived packs', { ...packs(12), typed: { num: '30' } }, { groupnum: '1' }],
  ['page', 'derived packs', { ...packs(12), typed: { num: '30' } }, { groupnum: '2' }],
  ['page', 'returned packs', { ...packs(12), typed: { num: '-30' } }, { groupnum: '-2' }],
  ['page', 'no pack size', { ...packs(0), typed: { num: '30' } }, { groupnum: '0' }],
  [
    'sheet',
    'a total',
    { ...byTotal, typed: { total: '20' } },
    { discount: '0.667', realprice: '6.67', total: '20' },
  ],
  ['sheet', 'a total of 0', { ...byTotal, typed: { total: '0' } }, { discount: '1', realprice: '10' }],
  [
    'page',
    'a total of boxes',
    { ...byTotal, line: { conversionCoefficient: 2 }, typed: { total: '30' } },
    { discount: '0.5' },
  ],
  [
    'page',
    'a total without a price',
    { ...byTotal, line: { price: 0 }, typed: { total: '20' } },
    { discount: '1' },
  ],
  ['page', 'letters', { typed: { num: '3x', price: '1e3' } }, { num: '3', price: '10', total: '30' }],
])('%s arithmetic: %s', async (kind, _, given, expected) => {
  // Compares only the fields that the case names. In the case of a typed total, 20 / 30 gives the
  // discount 0.667 and the price 6.67, yet the total stays at 20 and does not become 3 * 6.67 =
  // 20.01.
  expect((await edit(kind, given)).shown()).toMatchObject(expected);
});

/**
 * Forbids a price of 0 on a sale. The tables below show that a purchase is treated differently:
 * the sheet refuses its price of 0, while the page accepts it.
 */
const noPrice = { params: { sales_allownoprice: '0' } };

// The first two rows fix the order of the checks: with quantity, price and discount all at fault
// only the quantity is reported, and once that is right, the price. A quantity of 0.001 is refused
// because it would round to 0; where 0 has a meaning, as on a `check` bill or with `zeroDeletes`,
// the message is `wouldCountAsZero`.
test.each<[keyof typeof RULES, Case, TextKey]>([
  ['page', { ...noPrice, typed: { num: '', price: '0', discount: '0' } }, 'quantityZero'],
  ['page', { ...noPrice, typed: { price: '0', discount: '0' } }, 'enterPriceAboveZero'],
  ['page', { typed: { discount: '' } }, 'discountMustBeAboveZero'],
  ['page', { typed: { num: '0.001' } }, 'quantityZero'],
  ['page', { options: { billType: BillType.Purchase }, typed: { price: '0.001' } }, 'wouldCountAsZero'],
  ['page', { options: { billType: BillType.check }, typed: { num: '0.001' } }, 'wouldCountAsZero'],
  ['page', { options: { zeroDeletes: true }, typed: { num: '0.001' } }, 'wouldCountAsZero'],
  ['page', { ...packs(12), typed: { groupnum: '1.5' } }, 'enterWholePacks'],
  ['sheet', { ...packs(12), typed: { groupnum: '0' } }, 'enterAtLeastOnePack'],
  ['page', { typed: { discount: '.' } }, 'enterValidLineDiscount'],
  ['page', { options: { billType: BillType.check }, typed: { num: '-' } }, 'enterNumber'],
  ['page', { options: { billType: BillType.check }, typed: { num: '' } }, 'enterNumber'],
  ['page', { options: { billType: BillType.Purchase }, typed: { price: '.' } }, 'enterNumber'],
  ['page', { ...byTotal, typed: { total: '0' } }, 'discountMustBeAboveZero'],
  [
    'sheet',
    { ...noPrice, options: { billType: BillType.Purchase }, typed: { price: '0' } },
    'enterPriceAboveZero',
  ],
])('the %s refuses %j with %s', async (kind, given, key) => {
  const { editor, messages } = await edit(kind, given);
  expect(editor.result()).toBeUndefined();
  // The whole list is compared, so a second message for the same input would fail the test.
  expect(messages()).toEqual([i18n.t(key)]);
});

test.each<[string, Case, Partial<BillLine>]>([
  [
    'rounded numbers',
    { typed: { num: '3.456', price: '10.456', rem: '7' } },
    { num: 3.46, price: 10.46, total: 36.19, rem: '7' },
  ],
  ['a counted 0', { options: { billType: BillType.check }, typed: { num: '0' } }, { num: 0, total: 0 }],
  [
    'a 0 that deletes the line, whatever its price',
    { ...noPrice, options: { zeroDeletes: true }, typed: { price: '', num: '0' } },
    { num: 0 },
  ],
  [
    'less than a pack, typed as pieces',
    { ...packs(12), line: { numberOfGroup: 12, num: 24, groupnum: 2 }, typed: { num: '5' } },
    { num: 5, groupnum: 0 },
  ],
  [
    'packs that were counted as 0',
    { ...packs(12), options: { ...packs(12).options, billType: BillType.check }, typed: { num: '0' } },
    { num: 0, groupnum: 0 },
  ],
  [
    'a free purchase',
    { ...noPrice, options: { billType: BillType.Purchase }, typed: { price: '0' } },
    { price: 0 },
  ],
  [
    'a negative price where 0 is allowed',
    { params: { sales_allownoprice: '1' }, typed: { price: '-1' } },
    { total: -3 },
  ],
  [
    'a read-only price of 0',
    { ...noPrice, line: { price: '0' }, options: { canEditPirce: false }, typed: {} },
    { price: '0' },
  ],
  [
    'the stored precision after a note',
    { line: { realprice: 6.6667, total: 20 }, typed: { rem: 'x' } },
    { realprice: 6.6667, total: 20 },
  ],
  [
    'a return in packs',
    {
      params: { sales_by_group: '1' },
      line: { num: -24, groupnum: -2, numberOfGroup: 12 },
      typed: { num: '-36' },
    },
    { num: -36, groupnum: -3 },
  ],
])('the page hands back %s', async (_, given, expected) => {
  expect((await edit('page', given)).editor.result()).toMatchObject(expected);
});

// Each row gives the options, the starting quantity, the step, the quantity shown afterwards and
// the expected message, if there is one. A refused step leaves the quantity alone: on a bill for
// returns only, 5 stepped by -1 stays 5, because 4 would still not be a return. The last row
// guards against binary fractions, as 1.1 - 1 is 0.10000000000000009 in JavaScript.
test.each<[Partial<SkuEditParams>, number, number, string, TextKey?]>([
  [{ isOnlyReturnGoods: true }, -1, 1, '0'],
  [{ isOnlyReturnGoods: true }, 0, 1, '0', 'billForReturnsOnly'],
  [{ isOnlyReturnGoods: true }, 5, -1, '5', 'billForReturnsOnly'],
  [{ noBeNegative: true }, 0, -1, '0', 'quantityBelowZero'],
  [{}, 1.1, -1, '0.1'],
])('with %j a quantity of %d stepped by %d is %s', async (...[options, num, step, expected, key]) => {
  const { editor, shown, messages } = await edit('page', { options, line: { num }, typed: {} });
  editor.symbolClick(step, 'num');
  expect(shown().num).toBe(expected);
  // A row without a key expects that no toast appears at all.
  expect(messages()).toEqual(key ? [i18n.t(key)] : []);
});

// A number typed without a sign takes the direction of the line: on -6 a typed 2 becomes -2, and
// the total -20. `noBeNegative` keeps it positive, and `isOnlyReturnGoods` makes it negative even
// on a line of 3. Packs follow the same rule: 3 packs of 12 on a return give -36.
test.each<[Partial<BillLine>, Partial<SkuEditParams>, Typed, Typed]>([
  [{ num: -6 }, {}, { num: '2' }, { num: '-2', total: '-20' }],
  [{ num: -6 }, { noBeNegative: true }, { num: '2' }, { num: '2' }],
  [{ num: 3 }, { isOnlyReturnGoods: true }, { num: '2' }, { num: '-2' }],
  [{ num: -24, groupnum: -2, numberOfGroup: 12 }, packs(12).options, { groupnum: '3' }, { num: '-36' }],
])('a quantity typed without a sign on %j with %j', async (line, options, typed, expected) => {
  const { editor, shown } = await edit('page', { line, options, typed });
  expect(shown()).toMatchObject(expected);
  // The changed sign must also pass the checks of `result`, not just appear in the field.
  expect(editor.result()).toBeDefined();
});

test('the plus button turns a return into a sale, and numbers typed after it are sold', async () => {
  const { editor, shown } = await edit('page', { line: { num: -1 }, typed: {} });
  // The quantity is noted after each step: -1 goes to 0 and then to 1.
  const nums = [1, 1].map((step) => {
    editor.symbolClick(step, 'num');
    return shown().num;
  });
  // The line started as a return, so 5 would become -5 if the original sign still counted. After
  // the steps the current direction applies.
  editor.handleItemDidChanged('num', '5');
  expect([...nums, shown().num]).toEqual(['0', '1', '5']);
});

test('the stock is that of the last row with the same ids, whatever their type', async () => {
  await session.open();
  // The product and size are the same in all rows, so only the colour tells them apart. It may be
  // a text or a number.
  const row = (colorid: string | number, invnum: number) => ({ invid: '1', colorid, sizeid: '1', invnum });
  const stockOf = (sku: string) => {
    // Colour 1 comes twice, and the later 7 has to win over 4. Colour 2 has a stock of 0, for
    // which the expected answer is `undefined`, not 0.
    session.service.change(selectMatOps.stock, {
      dataList: [row('1', 4), row('1', 7), row('2', 0), row(3, 9)],
    });
    const line = testLine({ sku });
    // The line's colour id is made a number, while the rows of colours 1 and 2 hold texts, so a
    // strict comparison of the two would not find them.
    return getSkuInvNum({ ...line, mat_propdres_colorid: Number(line.mat_propdres_colorid) });
  };
  expect([await stockOf('10001_1_1'), await stockOf('10001_2_1'), await stockOf('10001_3_1')]).toEqual([
    7,
    undefined,
    9,
  ]);
});
