/*
 * Types quantities, prices and returns into the store of a style's colour and size page, and
 * compares the outcome as a grid, as checked lines or as totals. `prepare` gives a test its own
 * style and partner, and its `open` gives a loaded store. The first tests start from an empty
 * page; the group at the end starts from lines that are already on a bill and checks when they can
 * be shown again and when they are refused. Items are immutable, so a test has to look up an item
 * again with `itemOf` after each entry instead of holding on to an old one.
 */
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { selectMatOps } from '@client/contract/selectMats';
import { autorun } from 'mobx';
import { BillType } from '@/billing/BillType';
import { feedbacktextsMap } from '@/billing/goods/feedbacktextsMap';
import { BLACK, M, S, WHITE } from '@/billing/goods/testGoods';
import type { BillLine } from '@/billing/lines/billLine';
import { testLine } from '@/billing/lines/testLines';
import { enterQuantity } from '../entry/typedValues';
import type { SelectMatDetailStore } from './SelectMatDetailStore';
import { itemOf, type Setting, setUpDetailTests } from './testDetailStore';

const prepare = setUpDetailTests();

/**
 * The part after "_" is the size id. The one-hand item has none, so its key ends with the
 * separator, which is the form that `itemOf` expects.
 */
const BLACK_HAND = `${BLACK}_`;
const BLACK_S = `${BLACK}_${S}`;
const BLACK_M = `${BLACK}_${M}`;
const WHITE_S = `${WHITE}_${S}`;
const BY_GROUP = { sales_by_group: '1' };

/** Colour by colour: the one-hand row, S and M, with return rows after their sizes. */
const grid = (store: SelectMatDetailStore, field: 'num' | 'price' = 'num') =>
  store.colorsizeSections
    .map(({ detailItems }) => detailItems.map((item) => item[field]).join(' '))
    .join(' | ');

// The 5 on M is lost when the one-hand row sets both sizes to 2; the next 1 is added and makes 3.
// Setting S to the 3 it already has changes nothing, so the one-hand row still shows 3. Only the
// later change of S alone puts the one-hand row back to 0.
test('the one-hand row sets its sizes, then adds to them, until one size is changed', async () => {
  const store = await (await prepare()).open();
  const enter = (value: number, sku: string, replace = false) =>
    store.addOrReplaceNumForSizeItem(value, itemOf(store, sku), replace);
  enter(5, BLACK_M);
  enter(2, BLACK_HAND);
  enter(1, BLACK_HAND);
  enter(3, BLACK_S, true);
  expect(grid(store)).toBe('3 3 3 | 0 0 0');
  // The one-hand item is not counted: two lines and 3 + 3 = 6 pieces, not 9.
  expect([store.checkedColorSizeItems.length, store.totalNumOfCheckedItems]).toEqual([2, 6]);
  enter(0.1, BLACK_S);
  enter(0.2, BLACK_S);
  // 3 + 0.1 + 0.2 has to give exactly 3.3, which binary floating point would not guarantee. The
  // amount below is 6.3 pieces at 200, so 1260.
  expect(grid(store)).toBe('0 3.3 3 | 0 0 0');
  expect(store.totalSumOfCheckedItems).toBe(1260);
  // The list of all colours blanks the colour name on size rows, but checked lines must keep it.
  expect(store.checkedColorSizeItems.every((line) => line.show_mat_propdres_colorid)).toBe(true);
  store.addNumForAll(1);
  // Adding to all reaches the sizes of both colours and leaves the one-hand rows at 0.
  expect(grid(store)).toBe('0 4.3 4 | 0 1 1');
});

test('a key press replaces only its own section and item', async () => {
  const store = await (await prepare()).open();
  const [sections, rows] = [store.colorsizeSections, store.allSizeItems];
  // Keeps `allSizeItems` observed by MobX while the entry is made.
  const stop = autorun(() => store.allSizeItems);
  store.addOrReplaceNumForSizeItem(1, itemOf(store, BLACK_S));
  stop();
  // `toBe` asks for the same object. The WeakMap caches of the section views are keyed by section
  // and item, so a needless copy would make them compute again.
  expect(store.colorsizeSections[1]).toBe(sections[1]);
  // `includes` compares by reference, so a row that was copied without a change would turn up in
  // this list as well.
  expect(store.allSizeItems.filter((row) => !rows.includes(row))).toEqual([itemOf(store, BLACK_S)]);
});

// With both colours selected, a quantity or price entered on white S also reaches black S.
// `updatePriceForNew` changes just the item it is given, so black M becomes 0 while white M keeps
// 200. The empty price for all rows at the end changes nothing.
test('entries go to every selected colour, and one colour always stays selected', async () => {
  const store = await (await prepare()).open();
  const selected = () => store.colorsizeSections.map(({ isSelected }) => isSelected);
  store.selctedColorSectionItemAtIndex(0);
  expect(selected()).toEqual([true, false]);
  store.setMutipleSelectEnable(true);
  store.selctedColorSectionItemAtIndex(1);
  store.addNumForSizeItem(2, itemOf(store, WHITE_S), true);
  store.updateItemPrice(50, false, itemOf(store, WHITE_S));
  store.updatePriceForNew(0, itemOf(store, BLACK_M));
  store.updateItemPrice('', true);
  expect([grid(store), grid(store, 'price')]).toEqual(['0 2 0 | 0 2 0', '200 50 0 | 200 50 200']);

  // Leaving multiple selection keeps one colour, here the one that was selected last. Its S then
  // goes from 2 to 3 at 50, which is 150, and its M from 0 to 1 at 200.
  store.setMutipleSelectEnable(false);
  expect(selected()).toEqual([false, true]);
  store.addNumForSection(1, store.currentColorSectionSID);
  expect(store.sizeItems.map(({ num, total }) => [num, total])).toEqual([
    [3, 150],
    [1, 200],
  ]);
});

// A pack holds 1 piece of S and 2 of M, so two packs make 2 and 4 pieces, with amounts of 400 and
// 800 at 200 a piece. After the switch the packs are gone, and the next entry counts single pieces
// from 0.
test('group entry counts packs, and switching it off starts again with prices and stock in place', async () => {
  const { goods, styleid, dwid, open } = await prepare({ params: BY_GROUP });
  goods.post(dwid, styleid, [{ num: 4, price: 200 }]);
  const store = await open();
  await store.loadSkusInvNum();
  store.addOrReplaceNumForSizeItem(1, itemOf(store, BLACK_HAND));
  store.addOrReplaceNumForSizeItem(1, itemOf(store, BLACK_HAND));
  expect(store.checkedColorSizeItems).toMatchObject([
    { groupnum: 2, num: 2, total: 400 },
    { groupnum: 2, num: 4, total: 800 },
  ]);
  await store.switchUseByGroup(false);
  store.addNumForSizeItem(1, itemOf(store, BLACK_S));
  // The price of 200 and the stock of -4 are there without the test loading the stock again.
  expect(store.checkedColorSizeItems).toMatchObject([{ groupnum: 0, num: 1, total: 200, invnum: -4 }]);
});

// Each of the five ways to add a positive quantity is refused with one notice, also those that
// concern several rows at once.
test('no entry makes a sale on a bill of returns only', async () => {
  const show = jest.spyOn(toast, 'show');
  const store = await (await prepare()).open({ isOnlyReturnGoods: true });
  store.addNumForSizeItem(1, itemOf(store, BLACK_S));
  store.addOrReplaceNumForSizeItem(1, itemOf(store, BLACK_S));
  store.addOrReplaceNumForSizeItem(1, itemOf(store, BLACK_HAND));
  store.addNumForSection(1, BLACK);
  store.addNumForAll(1);
  expect(show.mock.calls).toEqual(Array(5).fill([i18n.t('billForReturnsOnly')]));

  // A return may still be reduced. With both colours selected, 1 takes black S from -2 to -1,
  // while white S stays at 0 because 1 would be a sale.
  store.addNumForSizeItem(-2, itemOf(store, BLACK_S));
  store.setMutipleSelectEnable(true);
  store.selctedColorSectionItemAtIndex(1);
  store.addNumForSizeItem(1, itemOf(store, BLACK_S));
  expect(grid(store)).toBe('0 -1 0 | 0 0 0');
});

// A typed 0 is a counted quantity, but a 0 that is reached by subtracting is not. Taking 2 from 1
// is refused as a whole and leaves 1. Taking 1 makes S 0 and drops it, so the remaining 0 is that
// of M, until its field is emptied.
test('a stock count takes what was counted as 0, and nothing negative', async () => {
  const store = await (await prepare()).open({ billType: BillType.check, noBeNegative: true, dwid: '' });
  store.addNumForSizeItem(1, itemOf(store, BLACK_S));
  store.addNumForSizeItem(-2, itemOf(store, BLACK_S));
  store.addNumForSizeItem(0, itemOf(store, BLACK_M), true);
  const counted = () => store.checkedColorSizeItems.map(({ num }) => num);
  expect(counted()).toEqual([1, 0]);
  store.addNumForSizeItem(-1, itemOf(store, BLACK_S));
  expect(counted()).toEqual([0]);
  enterQuantity(store, '', itemOf(store, BLACK_M));
  // A price for all rows must not turn uncounted sizes into counted ones.
  store.updateItemPrice(5, true);
  expect(counted()).toEqual([]);
  enterQuantity(store, '0', itemOf(store, BLACK_S));
  store.clearAll();
  expect(store.checkedColorSizeItems).toEqual([]);
});

test.each([
  ['a sale', {}],
  ['a stock count', { billType: BillType.check, noBeNegative: true, dwid: '' }],
])('an emptied one-hand field of %s removes only what was entered in it', async (_, route) => {
  const store = await (await prepare()).open(route);
  store.chgSwitchShowMode();
  const counted = () => store.checkedColorSizeItems.map(({ num }) => num);
  enterQuantity(store, '5', itemOf(store, BLACK_S));
  // Nothing has been entered in the one-hand field yet, so emptying it leaves the 5 of S alone.
  enterQuantity(store, '', itemOf(store, BLACK_HAND));
  expect([store.switchShowMode, counted()]).toEqual([true, [5]]);
  enterQuantity(store, '2', itemOf(store, BLACK_HAND));
  expect(counted()).toEqual([2, 2]);
  enterQuantity(store, '', itemOf(store, BLACK_HAND));
  expect(counted()).toEqual([]);
  // Where 0 is a valid count, a 0 in the one-hand field counts both sizes as 0, and emptying the
  // field takes both away again. On a sale, 0 adds no line.
  enterQuantity(store, '0', itemOf(store, BLACK_HAND));
  expect(counted()).toEqual(store.takesZero ? [0, 0] : []);
  enterQuantity(store, '', itemOf(store, BLACK_HAND));
  expect(counted()).toEqual([]);
});

test('a return of more than was bought is reported once the entries pause', async () => {
  const { service, goods, styleid, dwid, open } = await prepare();
  goods.post(dwid, styleid, [{ num: 1 }]);
  const store = await open();
  // The mock resolves the promise with the text of the notice. It has to be in place before the
  // entries, because the check runs later, on its own.
  const warning = new Promise((resolve) => jest.spyOn(toast, 'show').mockImplementation(resolve));
  store.addNumForSizeItem(-1, itemOf(store, BLACK_S));
  store.addNumForSizeItem(-1, itemOf(store, BLACK_S));
  expect(await warning).toMatch(/ S\] Bought: 1, returning: 2$/);
  // Two quick entries lead to one request, which asks about the sum of 2.
  expect(service.callsOf(selectMatOps.returnCheck)).toHaveLength(1);
});

describe("showing the bill's quantities", () => {
  // A line without `sku` is for black S, and its price is 200 unless the case gives another.
  // `setting` is spread last, so a case can switch `takeSelectCount` off.
  async function openWith(lines: (Partial<BillLine> & { sku?: string })[], setting?: Setting) {
    const { styleid, open } = await prepare({ takeSelectCount: true, ...setting });
    const details = lines.map(({ sku = BLACK_S, ...fields }) =>
      testLine({ sku: `${styleid}_${sku}`, price: 200, ...fields }),
    );
    return open({ originModel: { details } });
  }

  test('each line comes back with its own id, remark and amount', async () => {
    const store = await openWith([
      { num: 3, pk: 'taken', rem: 'gift' },
      { num: -1, pk: 'returned' },
      { num: 2, pk: 'other', sku: WHITE_S },
    ]);
    // The first call adds a return row with -2, hence -400. The second call for the same size has
    // no effect, so -9 appears nowhere.
    store.addReturnItemBatch(itemOf(store, WHITE_S), { num: -2 });
    store.addReturnItemBatch(itemOf(store, WHITE_S), { num: -9 });
    expect(store.checkedColorSizeItems.map(({ pk, rem, total }) => [pk, rem, total])).toEqual([
      ['taken', 'gift', 600],
      ['returned', undefined, -200],
      ['other', undefined, 400],
      [undefined, undefined, -400],
    ]);
    expect(store.checkedColorSizeItems.every((line) => line.show_mat_propdres_colorid)).toBe(true);
  });

  // The bill has a sale of 1 and a return of -2 of the same SKU, each in its own row. Adding 3 to
  // the return would make it 1, which a return row cannot hold. Likewise the sale stops at 0.
  test('sales stay at zero or above and returns at zero or below', async () => {
    const store = await openWith([{ num: 1 }, { num: -2 }]);
    store.addOrReplaceNumForSizeItem(3, itemOf(store, BLACK_S, true));
    store.addNumForSizeItem(-1, itemOf(store, BLACK_S, true));
    store.addNumForAll(-1);
    expect(grid(store)).toBe('0 0 -3 0 | 0 0 0');
  });

  test('the lines survive a reload from the server, and changed prices are listed', async () => {
    const store = await openWith([{ num: 2, price: 180 }]);
    await store.refreshGoodsData();
    // As in `open`, the quantities of the bill are put in after the goods have been loaded.
    store.initColorSizeItemsNum();
    expect(grid(store)).toBe('0 2 0 | 0 0 0');
    expect(store.getChangedPriceText).toMatch(/^.+, S \(price from 180 to 200\)\n$/);
  });

  // Discounts are compared as numbers: the text "1.00" equals 1, so white S is not listed. Black S
  // has the style's price of 200, so only its discount is named, although its `realprice` is 180.
  test('changed discounts are listed, with the price if it changes as well', async () => {
    const store = await openWith([
      { num: 2, discount: 0.9, realprice: 180 },
      { num: 1, price: 150, discount: '0.5', realprice: 75, sku: BLACK_M },
      { num: 1, discount: '1.00', sku: WHITE_S },
    ]);
    expect(store.getChangedPriceText).toMatch(
      /^.+, S \(discount from 0.9 to 1\)\n.+, M \(price from 150 to 200, discount from 0.5 to 1\)\n$/,
    );
  });

  // The bill still says 2 for black S when it is followed. The entered 3 must stay, and only the
  // remark is taken over.
  test('remarks that are written on the bill meanwhile are followed, also where the quantity was changed', async () => {
    const store = await openWith([{ num: 2 }, { num: 1, rem: 'red', sku: BLACK_M }]);
    store.addNumForSizeItem(1, itemOf(store, BLACK_S));
    const lines = store.billLines.current.map((line) => ({ ...line, rem: 'gift' }));
    store.followBill(lines);
    expect(store.checkedColorSizeItems).toMatchObject([
      { num: 3, rem: 'gift' },
      { num: 1, rem: 'gift' },
    ]);
  });

  test('entries that are put on a new page include what the bill has gained since the first one', async () => {
    const { styleid, open } = await prepare({ takeSelectCount: true });
    const openAt = (blackS: number) =>
      open({
        originModel: {
          details: [
            testLine({ sku: `${styleid}_${BLACK_S}`, num: blackS }),
            testLine({ sku: `${styleid}_${WHITE_S}` }),
          ],
        },
      });
    const first = await openAt(2);
    first.addNumForSizeItem(1, itemOf(first, BLACK_S));
    first.addOrReplaceNumForSizeItem(0, itemOf(first, WHITE_S), true);
    const { enteredGoods } = first;
    const second = await openAt(5);
    second.startEntry();
    // The change is carried over, not the total: 2 became 3 on the first page, so 5 becomes 6
    // here.
    second.restoreEntered(enteredGoods);
    // One piece was added, and one of another SKU taken off.
    expect([grid(second), second.enteredGoods.unaddedNum]).toEqual(['0 6 0 | 0 0 0', 1]);
  });

  // The expected texts are functions, so they are read when a test runs and not while the table is
  // built.
  test.each<[string, Parameters<typeof openWith>[0], () => string[]]>([
    ['a repeated SKU', [{}, {}], () => ['[C2 S3] is on the bill more than once']],
    ['two prices', [{}, { num: -1, price: 5 }], () => ['[C2 S3] has different prices on the bill']],
    ['owed goods', [{ capability: 4 }], () => [feedbacktextsMap.owedGoods]],
    ['a unique code', [{ _fromUniCode: 'u1' }], () => [feedbacktextsMap.notRestorable]],
    ['a size that is no longer offered', [{ sku: `${BLACK}_99` }], () => [feedbacktextsMap.notRestorable]],
  ])('is refused with a notice for %s', async (_, lines, texts) => {
    const store = await openWith(lines);
    expect(store.showFeedbackTextsInfo).toEqual({ visible: true, feedbacktexts: texts() });
    // After a refusal none of the lines is shown, not even in part.
    expect([store.canUseNewStyle, store.checkedColorSizeItems]).toEqual([false, []]);
  });

  test('lines entered by pieces keep it refused after group entry is switched off', async () => {
    const store = await openWith([{ num: 3 }], { params: BY_GROUP });
    await store.switchUseByGroup(false);
    expect(store.showFeedbackTextsInfo.feedbacktexts).toEqual([feedbacktextsMap.notGroupMode]);
    expect(store.canUseNewStyle).toBe(false);
  });

  // Two lines of one SKU would bring a notice if the feature were on, as the table above shows.
  // Here it is off, so they must pass silently.
  test.each<Setting>([
    { takeSelectCount: false },
    { params: { sc_enableSkuPrice: '1' } },
    { params: { sc_quick_billing_mode: '0' } },
  ])('is off without a notice under %j', async (setting) => {
    expect((await openWith([{}], setting)).canUseNewStyle).toBe(false);
    expect((await openWith([{}, {}], setting)).showFeedbackTextsInfo.visible).toBe(false);
  });
});
