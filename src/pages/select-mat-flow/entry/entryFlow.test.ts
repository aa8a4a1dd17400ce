/*
 * Takes the entry page from loading a style, through typed quantities, prices and discounts, to
 * confirming and handing the lines over, and ends with the stock description. Tests call setUp for
 * an environment with spies on messages, then load for a store that has gone through loadMatData;
 * the returned enter and confirm act on that store. Server replies are changed, failed or held
 * before the step that asks for them. Results are read from the store, the spies and the mocked
 * callbacks.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { areaControlOps } from '@client/contract/areaControl';
import { paramOps } from '@client/contract/params';
import { selectMatOps } from '@client/contract/selectMats';
import { Alert, type AlertOptions } from '@client/print-module/alert/Alert';
import { waitFor } from '@testing-library/react-native';
import { runInAction, when } from 'mobx';
import { BillType } from '@/billing/BillType';
import type { SelectMatDetailParams } from '@/billing/goods/pickingParams';
import { BLACK, M, S, WHITE } from '@/billing/goods/testGoods';
import { addEnteredLines } from '@/billing/lines/addLines';
import type { BillLine } from '@/billing/lines/billLine';
import { withBillChanges } from '@/billing/lines/withBillChanges';
import type { Navigation } from '@/core/navigation/Navigation';
import { defaultPersonalSettings } from '@/core/session/personalSettings';
import type { UserStore } from '@/core/session/UserStore';
import { styles } from '../../../../local-server/seed/goods';
import { shops } from '../../../../local-server/seed/organisation';
import { itemOf, type Setting, setUpDetailTests } from '../detail/testDetailStore';
import { onConfimClick } from './confirmEntry';
import { describeStock } from './describeStock';
import { handOversOf } from './handOver';
import { loadMatData, showChangedStyle } from './loadMatData';
import {
  enterQuantity,
  enterRowPrice,
  enterStylePrice,
  handleDiscountChange,
  stepQuantity,
} from './typedValues';

const prepare = setUpDetailTests();
/**
 * A sku here is the colour id and the size id joined by an underscore; line() splits it into the
 * two fields again.
 */
const [BLACK_S, BLACK_M, WHITE_S] = [`${BLACK}_${S}`, `${BLACK}_${M}`, `${WHITE}_${S}`];
/**
 * The text has 451 characters, one more than the 450 that the merge question shows before its
 * dots, so the same fixture also covers the shortening.
 */
const REPEATS = { hasRepeatSKU: () => ({ flag: true, msg: 'x'.repeat(451) }) };

async function setUp(setting?: Setting) {
  const prepared = await prepare(setting);
  const { goods, styleid, create } = prepared;
  const toasts = jest.spyOn(toast, 'show');
  const alerts = jest.spyOn(alertHelper, 'alert');
  // Nothing is calculated here: a caller that overrides price or discount must pass the matching
  // realprice too, as with 70 × 0.5 = 35.
  const line = (sku: string, num: number, fields?: Partial<BillLine>): BillLine => {
    const [mat_propdres_colorid = '', mat_propdres_sizeid = ''] = sku.split('_');
    return {
      mat_propdres_styleid: styleid,
      mat_propdres_colorid,
      mat_propdres_sizeid,
      num,
      price: 100,
      discount: 1,
      realprice: 100,
      ...fields,
    };
  };

  // With `synced` false the style is not yet on the device, which sends loadMatData through its
  // second attempt. Values in `route` win over the default callback, so an explicit
  // `completeHanlder: undefined` removes it.
  async function load(route?: Partial<SelectMatDetailParams>, { synced = true } = {}) {
    if (synced) await goods.sync();
    const handed = jest.fn();
    const store = create({ completeHanlder: handed, ...route });
    // Only what the tests reach is present. getState and pop are missing, so the finish button
    // works here only with needPushBilling, where a new bill replaces the page; otherwise
    // closeWithList would throw.
    const navigation = { canGoBack: () => true, goBack: jest.fn(), replace: jest.fn() };
    const handOvers = handOversOf(store, navigation as unknown as Navigation);
    await loadMatData(store);
    const enter = (sku: string, text: string) => enterQuantity(store, text, itemOf(store, sku));
    const confirm = (button: keyof typeof handOvers = 'add') => onConfimClick(store, handOvers[button]);
    return { store, handed, navigation, enter, confirm };
  }
  return { ...prepared, toasts, alerts, line, load };
}

/**
 * Passes on the complete default settings with this one item changed, not the user's present
 * settings with a change.
 */
function setMergeNotice(userStore: UserStore, isOn: boolean) {
  const groups = defaultPersonalSettings();
  for (const item of groups.flatMap(({ data }) => data)) {
    if (item.code === 'goods_merge_notice') item.value = isOn ? 1 : 0;
  }
  userStore.setPersonalSetting(groups);
}

const quantitiesOf = (lines: BillLine[]) => lines.map(({ num }) => num);

describe('loading', () => {
  test('a style that is not on the device yet is synchronised and loaded without a message', async () => {
    const { load, toasts } = await setUp();
    const { store } = await load({}, { synced: false });
    // The first attempt ends in StyleNotFoundError, which raises retryTimes from 0 to 1 and loads
    // again through refreshGoodsData. That error is swallowed, hence no toast.
    expect([store.loadState, store.retryTimes, store.sizeItems.length]).toEqual(['ready', 1, 2]);
    expect(toasts).not.toHaveBeenCalled();
  });

  test('a style that stays missing, or has no sizes, is reported after one more attempt', async () => {
    const { load, toasts, alerts } = await setUp({ style: { sizeids: '' } });
    expect((await load({ styleid: '999999' })).store.retryTimes).toBe(1);
    expect(toasts.mock.calls).toEqual([[expect.stringContaining("aren't on this device"), 2]]);
    // This style is found but gives no rows, so the second attempt does not fail: it ends in an
    // alert, whereas the missing style above ended in a toast.
    expect((await load()).store.retryTimes).toBe(1);
    expect(alerts.mock.calls).toEqual([[expect.stringContaining('Every size')]]);
  });

  test("a refused unit request is shown, and nothing can replace the bill's lines", async () => {
    const { service, load, line, toasts } = await setUp({
      params: { dres_style_use_unit: '1' },
      takeSelectCount: true,
    });
    // Must be set before load, because the units are requested while the page loads. The failure
    // leads to the failed state without startEntry, so the entry and the confirm below have no
    // effect on the bill.
    service.fail(selectMatOps.units, { code: -1, msg: 'No units' });
    const { handed, enter, confirm } = await load({ originModel: { details: [line(BLACK_S, 3)] } });
    expect(toasts).toHaveBeenCalledWith('No units', 2);
    enter(BLACK_M, '1');
    await confirm();
    expect(handed).not.toHaveBeenCalled();
  });
});

test('modified lines keep their own values, also against the last price, and none is lost', async () => {
  const { goods, styleid, dwid, load, line } = await setUp({ params: { sales_use_lastsaleprice: '1' } });
  // An earlier sale at 77 gives the page a last price that competes with the prices of the
  // modified lines.
  goods.post(dwid, styleid, [{ num: 1, price: 77 }]);
  const details = [
    line(BLACK_S, 5, { pk: '1', price: 90, realprice: 90, rem: 'gift box', restNum: 2 }),
    line(BLACK_S, -1, { pk: '2', price: 80, realprice: 80 }),
    line(WHITE_S, 2, { pk: '3', price: 70, discount: 0.5, realprice: 35 }),
    line(`${WHITE}_999`, 4, { pk: '4' }),
  ];
  const modified = jest.fn();
  const { store, enter, confirm } = await load({
    ...REPEATS,
    isMatToModify: true,
    srcSpu: { mat_propdres_styleid: styleid, details },
    modifyCompleteHanlder: modified,
  });
  // This size has no line of its own. It starts at 90, as the first modified line does, and not at
  // the last price of 77.
  expect(itemOf(store, BLACK_M)).toMatchObject({ num: 0, price: 90 });
  enter(BLACK_S, '6');
  // Two lines share this colour and size, so the row is found by its pk. It is a return, where the
  // minus sign may be left out: the typed 2 counts as -2.
  enterQuantity(
    store,
    '2',
    store.allSizeItems.find(({ pk }) => pk === '2'),
  );
  await confirm();
  // One piece more, 6 instead of 5, also raises restNum from 2 to 3, and total is 6 × 90 = 540.
  // The line with size 999 comes last and unchanged, because toCaller appends the kept lines to
  // the confirmed ones.
  expect(modified.mock.calls[0][0]).toMatchObject([
    { pk: '1', num: 6, price: 90, total: 540, rem: 'gift box', restNum: 3 },
    { pk: '2', num: -2, price: 80 },
    { pk: '3', num: 2, realprice: 35 },
    details[3],
  ]);
});

test.each<[string, string, Partial<BillLine>[]]>([
  ['without a list price take the price that is typed for further ones', '0', [{ num: 2, price: 10 }]],
  [
    'that were given away stay free',
    '200',
    [
      { num: 1, price: 0 },
      { num: 1, price: 10 },
    ],
  ],
])('pieces %s', async (_, stdprice2, expected) => {
  // With a list price of 0, a first piece at 0 merely has no price yet, so it joins the second: 2
  // pieces at 10. With a list price of 200, the same 0 means a gift, which must stay a line of its
  // own.
  const { load } = await setUp({ style: { stdprice2 } });
  const enterAt = async (price: string, held: BillLine[] = []) => {
    const { store, handed, enter, confirm } = await load({ dwid: '0', getLines: () => held });
    enter(BLACK_S, '1');
    enterStylePrice(store, price);
    // A text about the changed price is expected only for the second entry, and only in the case
    // where both pieces end in one line.
    expect(store.getChangedPriceText !== '').toBe(held.length > 0 && expected.length === 1);
    await confirm();
    return handed.mock.lastCall?.[0];
  };
  const first: BillLine[] = await enterAt('0');
  // Not every form saves the list price.
  const saved = first.map(({ originalPrice: _, ...line }) => line);
  // The same result is required with and without originalPrice on the held lines, so telling a
  // gift from a missing price must not depend on that field.
  for (const held of [first, saved]) {
    const second = await enterAt('10', held);
    const options = { keepsGifts: true, autoSpecialRemark: true };
    expect(addEnteredLines(held, second, options)).toMatchObject(expected);
  }
});

describe('after the style was changed on its form', () => {
  const LAST_PRICES = { params: { sales_use_lastsaleprice: '1' } };

  test('a typed price stays, also against the last price; others follow a new list price', async () => {
    const { service, goods, styleid, dwid, load } = await setUp(LAST_PRICES);
    goods.post(dwid, styleid, [{ num: 1, price: 77 }]);
    const { store, enter } = await load();
    // The last prices can arrive after load has resolved. Waiting for them makes sure that 60 is
    // typed over 77 and not before it.
    await when(() => store.loadLastPriceFlag === true);
    enter(BLACK_S, '2');
    enterRowPrice(store, '60', itemOf(store, BLACK_S));
    const prices = () => [BLACK_S, BLACK_M].map((sku) => itemOf(store, sku).price);

    // The first load may already have closed its loading sign, so earlier calls are cleared;
    // otherwise the wait below could end too soon.
    const closed = jest.spyOn(toast, 'dismissLoading').mockClear();
    // Holding this reply makes the last price arrive after showChangedStyle has put the entries
    // back. That is the order in which a late 77 could overwrite the typed 60.
    const release = service.hold(selectMatOps.lastSalePrice);
    await showChangedStyle(store);
    release();
    await waitFor(() => expect(closed).toHaveBeenCalled());
    expect(prices()).toEqual([60, 77]);
    expect(store.checkedColorSizeItems).toMatchObject([{ num: 2, total: 120 }]);

    // The second half has no last price in play: the row without a typed price must move to the
    // new list price of 210, while 60 stays.
    const { store: other, enter: enterOther } = await load({ dwid: '0' });
    enterOther(BLACK_S, '1');
    enterRowPrice(other, '60', itemOf(other, BLACK_S));
    goods.set.table(styles).change(styleid, { stdprice2: '210' });
    await goods.sync();
    await showChangedStyle(other);
    expect([BLACK_S, BLACK_M].map((sku) => itemOf(other, sku).price)).toEqual([60, 210]);
  });

  test('a price for the whole style stays in all rows', async () => {
    const { load } = await setUp();
    const { store } = await load();
    enterStylePrice(store, '150');
    await showChangedStyle(store);
    expect([store.price, itemOf(store, WHITE_S).price]).toEqual([150, 150]);
  });

  test('a modified sale and return of the same goods keep their own quantities', async () => {
    const { styleid, load, line } = await setUp();
    const details = [line(BLACK_S, 5), line(BLACK_S, -1)];
    const { store, enter } = await load({
      isMatToModify: true,
      srcSpu: { mat_propdres_styleid: styleid, details },
    });
    // Both rows have the same sku, and this changes the first, from 5 to 6. Entries restored by
    // sku alone would give sale and return one quantity, so the -1 proves that they are told
    // apart.
    enter(BLACK_S, '6');
    await showChangedStyle(store);
    expect(quantitiesOf(store.checkedColorSizeItems)).toEqual([6, -1]);
  });
});

describe('typed values', () => {
  // Quantities are rounded to two decimals, so 3.14159 becomes 3.14. An emptied field that was at
  // 0 is left alone without a message, and a refused sign leaves the row at 0 with exactly one.
  test.each([
    [{}, '3.14159', 3.14, undefined],
    [{}, '', 0, undefined],
    [{ noBeNegative: true }, '-1', 0, "can't be below 0"],
    [{ isOnlyReturnGoods: true }, '1', 0, 'returns only'],
  ])('with %j the quantity %p gives %p', async (route, text, num, message) => {
    const { load, toasts } = await setUp();
    const { store, enter } = await load(route);
    enter(BLACK_S, text);
    expect(itemOf(store, BLACK_S).num).toBe(num);
    expect(toasts.mock.calls).toEqual(message ? [[expect.stringContaining(message)]] : []);
  });

  // The text is rounded to three decimals before the lower limit is checked: 0.0004 becomes 0 and
  // is refused although it is above 0. An undefined result stands for a refusal, after which the
  // discount is still 1 and one message was shown.
  test.each([
    ['0.8761234', '0', 0.876],
    ['0.0004', '0', undefined],
    ['-1', '1', undefined],
    ['', '1', undefined],
    ['1.2', '0', undefined],
    ['1.2', '1', 1.2],
  ])('the discount %p, with more than 1 allowed: %s, gives %p', async (text, allowed, discount) => {
    const { load, toasts } = await setUp({ params: { sales_allow_discount_morethan1: allowed } });
    const { store } = await load();
    handleDiscountChange(store, text);
    expect(itemOf(store, BLACK_S).discount).toBe(discount ?? 1);
    expect(toasts).toHaveBeenCalledTimes(discount ? 0 : 1);
  });

  test('the title row enters for the current colour, or for all in the list of all colours', async () => {
    const { store } = await (await setUp()).load();
    enterQuantity(store, '2');
    enterRowPrice(store, '9.999');
    store.chgSwitchShowMode();
    stepQuantity(store, 1);
    // Without an item, the 2 and the price go to the two rows of the current colour only. After
    // the switch to the list of all colours, the step adds 1 to each of the four rows: 2 + 1
    // twice, then 0 + 1 twice. 9.999 is rounded to 10 and stays with the first colour.
    expect(quantitiesOf(store.checkedColorSizeItems)).toEqual([3, 3, 1, 1]);
    expect(store.checkedColorSizeItems.map(({ price }) => price === 10)).toEqual([true, true, false, false]);
  });

  test('a typed number that would count as 0 is refused', async () => {
    const { load, toasts } = await setUp();
    const { store } = await load();
    enterQuantity(store, '2', itemOf(store, BLACK_S));
    const { price } = itemOf(store, BLACK_S);
    // Rounded to two decimals this would be 0 and would silently wipe out the 2 entered before, so
    // the text is refused before anything is changed.
    enterQuantity(store, '0.001', itemOf(store, BLACK_S));
    enterRowPrice(store, '0.001', itemOf(store, BLACK_S));
    expect(itemOf(store, BLACK_S)).toMatchObject({ num: 2, price });
    expect(toasts.mock.calls).toEqual([
      ['Too small: it would count as 0'],
      ['Too small: it would count as 0'],
    ]);
  });

  test('without the right to change prices a typed price is refused', async () => {
    const { load, toasts } = await setUp();
    const { store } = await load();
    jest.spyOn(store.bizParamsStore, 'canEditSalePrice').mockReturnValue(false);
    // After the message, enterRowPrice still goes on to the store with an undefined price, which
    // is why the row is checked as well as the toast.
    enterRowPrice(store, '1', itemOf(store, BLACK_S));
    expect(itemOf(store, BLACK_S).price).not.toBe(1);
    expect(toasts).toHaveBeenCalledWith(expect.stringContaining('permission'));
  });
});

describe('confirm', () => {
  const CHECKS = { sc_area_control: '1', sales_backmat_expiredays: '10' };

  test('a refused style stops before the expiry check; then a double press hands over once', async () => {
    const { service, load, alerts, toasts } = await setUp({ params: CHECKS });
    const { store, handed, enter, confirm } = await load();
    await confirm();
    expect(toasts).toHaveBeenCalledWith('Enter a quantity first', 2);

    // Watches that the expiry check is not reached: a refusal by area control has to end the
    // confirm before it.
    const expiry = jest.spyOn(store.matSvc, 'handleSkusForBackExpire');
    enter(BLACK_S, '-1');
    service.change(areaControlOps.validate, { valid: false, message: 'Reserved' });
    await confirm();
    expect([alerts.mock.calls, expiry.mock.calls, handed.mock.calls]).toEqual([[['Reserved']], [], []]);

    service.reset();
    // Two presses at once, then one after the page has closed: only the first may hand over.
    // Closing would switch adding on again only if navigation could not go back, and here it can.
    await Promise.all([confirm(), confirm()]);
    await confirm();
    expect(handed).toHaveBeenCalledTimes(1);
  });

  test('a return of more than was bought is reported, however quickly the page closes', async () => {
    const { load, toasts } = await setUp();
    const { store, handed, enter, confirm } = await load();
    enter(BLACK_S, '-2');
    await confirm();
    // The comparison with earlier purchases does not hold up the confirm, so its message may come
    // after the store is disposed. Nothing was sold before, hence 0 bought against 2 returned.
    store.dispose();
    expect(handed).toHaveBeenCalled();
    await waitFor(() =>
      expect(toasts).toHaveBeenCalledWith(expect.stringContaining('Bought: 0, returning: 2')),
    );
  });

  test('nothing is handed over when the page was left during the checks', async () => {
    const { store, handed, enter, confirm } = await (await setUp({ params: CHECKS })).load();
    enter(BLACK_S, '1');
    // Not awaited, so the store is disposed while the checks are still pending.
    const confirming = confirm();
    store.dispose();
    await confirming;
    expect(handed).not.toHaveBeenCalled();
  });

  test.each([
    ['not allowed', '0', false, undefined],
    ['allowed and cancelled', '1', false, undefined],
    ['allowed and accepted', '1', true, [-1, 2]],
  ])('an overdue return that is %s', async (_, allowed, accepts, quantities) => {
    const params = { ...CHECKS, sales_backmat_expiredays_allowinput: allowed };
    const { goods, styleid, dwid, load } = await setUp({ params });
    // 14 days exceed the limit of 10, so the return is overdue, while 3 pieces bought easily cover
    // the 1 returned.
    goods.post(dwid, styleid, [{ num: 3 }], { daysAgo: 14 });
    const messages: unknown[] = [];
    // This dialog only informs and is used when overdue returns are not allowed; alertConfirm
    // below asks when they are. Both mocks answer within the call, so no test step has to press a
    // button.
    jest.spyOn(alertHelper, 'alertWithTitle').mockImplementation((_title, message, onOk) => {
      messages.push(message);
      onOk?.();
    });
    jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((message, onYes, onNo) => {
      messages.push(message);
      (accepts ? onYes : onNo)?.();
    });
    const { handed, enter, confirm } = await load();
    enter(BLACK_S, '-1');
    enter(BLACK_M, '2');
    await confirm();
    expect(messages).toEqual([
      expect.stringMatching(allowed === '1' ? /over: 5\)\] \nContinue/ : /over: 5\)\] \n.*can't/),
    ]);
    expect(handed).toHaveBeenCalledTimes(accepts ? 1 : 0);
    // After a refusal or a cancel the overdue return is gone from the entries, so this second
    // confirm hands over just the 2. After acceptance the first call with -1 and 2 remains the one
    // that is read.
    await confirm();
    expect(quantitiesOf(handed.mock.calls[0][0])).toEqual(quantities ?? [2]);
  });

  test('a failed expiry check lets the lines pass', async () => {
    const { service, load } = await setUp({ params: CHECKS });
    const { handed, enter, confirm } = await load();
    service.fail(selectMatOps.returnCheck, { code: -1, msg: 'Down' });
    enter(BLACK_S, '-1');
    await confirm();
    expect(handed).toHaveBeenCalledTimes(1);
  });

  test('cancelling the merge question allows another confirm, whose answer is handed on', async () => {
    const { store, handed, enter, confirm } = await (await setUp()).load(REPEATS);
    setMergeNotice(store.userStore, true);
    // One answer is used up for each question, in this order; the mock presses the button whose
    // text equals it.
    const answers = ['Cancel', 'Merge'];
    const asked = jest.spyOn(Alert, 'alert').mockImplementation((options) => {
      const answer = answers.shift();
      (options as AlertOptions).buttons?.find(({ text }) => text === answer)?.onPress?.();
    });
    enter(BLACK_S, '1');
    await confirm();
    // Cancelling has to switch adding on again, or the next confirm would be ignored as a repeated
    // press.
    expect([store.addSwitch, handed.mock.calls]).toEqual([true, []]);
    await confirm();
    expect(handed).toHaveBeenCalledWith([expect.anything()], false, { isReplace: false, replaced: [] });
    expect(asked.mock.lastCall?.[0]).toMatchObject({ message: expect.stringMatching(/^x{450}\.\.\. \n/) });
  });

  // In three of the cases the notice is on, so the bill type or the layout alone has to suppress
  // the question. The callback gets the same arguments as after the answer Merge.
  test.each([
    ['a stock count', { billType: BillType.check }, true, false],
    ['a transfer', { billType: BillType.transferOut }, true, false],
    ['a user who switched the notice off', {}, false, false],
    ['a sale in the size-header layout', {}, true, true],
  ])('repeats are merged without a question for %s', async (_, route, notice, isSizeHeader) => {
    const { store, handed, enter, confirm } = await (await setUp()).load({ ...REPEATS, ...route });
    setMergeNotice(store.userStore, notice);
    runInAction(() => Object.assign(store, { isSizeHeader }));
    enter(BLACK_S, '1');
    await confirm();
    expect(handed).toHaveBeenCalledWith([expect.anything()], false, { isReplace: false, replaced: [] });
  });

  test("the bill's lines are replaced only when the page started from them", async () => {
    const { load, line } = await setUp({ takeSelectCount: true });
    // With 3 on the bill, the callback gets the old 3 and the new 1, and the old line as replaced.
    // With an empty bill it gets only the 1 and isReplace is false, although merging is disabled
    // in both. A length of 0 spreads to nothing, so REPEATS applies to the first round only.
    for (const details of [[line(BLACK_S, 3)], []]) {
      const { handed, enter, confirm } = await load({
        originModel: { details },
        ...(details.length && REPEATS),
      });
      enter(BLACK_M, '1');
      await confirm();
      const [lines, ...rest] = handed.mock.calls[0];
      expect([quantitiesOf(lines), ...rest]).toEqual([
        [...quantitiesOf(details), 1],
        true,
        { isReplace: details.length > 0, replaced: details },
      ]);
    }
  });

  test('lines that are replaced keep their mark, and a scan that ends during the checks', async () => {
    const { service, load, line } = await setUp({ params: CHECKS, takeSelectCount: true });
    const note = { capability: '32', rem: 'Exchange' };
    let bill = [line(BLACK_S, 3)];
    // This keeps the lines the page was opened with, while getLines reads the variable anew and so
    // sees every later bill.
    const originModel = { details: bill };
    const { store, handed, enter, confirm } = await load({ originModel, getLines: () => bill });
    const changeBill = (lines: BillLine[]) => {
      bill = lines;
      store.followBill(store.billLines.onBill);
    };
    changeBill([line(BLACK_S, 3, note)]);
    enter(BLACK_M, '1');
    const release = service.hold(areaControlOps.validate);
    const confirming = confirm();
    // The bill may change only once the request is under way; otherwise the scan would come before
    // the checks and prove nothing about them.
    await waitFor(() => expect(service.callsOf(areaControlOps.validate)).toHaveLength(1));
    changeBill([line(BLACK_S, 4, note)]);
    release();
    await confirming;
    const [lines, , { replaced }] = handed.mock.calls[0];
    // The scan took the bill from 3 to 4 after confirming had begun. Applying the changes between
    // the replaced lines and the present bill keeps that piece and the note, and the newly entered
    // piece follows with 1.
    expect(withBillChanges(lines, replaced, bill)).toMatchObject([{ num: 4, ...note }, { num: 1 }]);
    // The mark belongs to the old line and must not spread to the new one.
    expect(lines[1].capability).toBeUndefined();
  });

  test('without a callback the lines go to the goods list', async () => {
    const { load, styleid } = await setUp();
    // With neither a callback nor needPushBilling, toCaller takes its last branch, which stores
    // the lines in selectMatsStore before it leaves the page.
    const { store, navigation, enter, confirm } = await load({
      completeHanlder: undefined,
      isFromBill: false,
    });
    enter(BLACK_S, '4');
    await confirm();
    expect(store.selectMatsStore.pickedLinesOf(styleid)).toMatchObject([{ num: 4 }]);
    expect(navigation.goBack).toHaveBeenCalledTimes(1);
  });

  test.each([
    ['finish', 'PurchaseOrderBillForm'],
    ['secondFinish', 'PurchaseBillForm'],
  ] as const)('when restocking, %s opens %s with the lines and the provider', async (button, route) => {
    const { load, dwid } = await setUp();
    // needPushBilling makes finish open a form for the page's own bill type, while secondFinish
    // asks for a purchase whatever that type is. Both are purchase kinds, so the provider is
    // passed along with the lines.
    const { navigation, enter, confirm } = await load({
      billType: BillType.PurchaseOrder,
      isFromBill: false,
      needPushBilling: true,
      dwName: 'Mill',
    });
    enter(BLACK_S, '4');
    await confirm(button);
    expect(navigation.replace.mock.calls).toMatchObject([
      [route, { skus: [{ num: 4, price: 40 }], dwItem: { dwid, dwName: 'Mill' } }],
    ]);
  });
});

// Counting rule 2 is described only while sales are not delivered separately; otherwise the shop
// is the only item.
test.each([
  ['0', BillType.RequireGoods, 2],
  ['1', BillType.Sale, 1],
])(
  "the stock description names the bill's shop; with separate deliveries %s, bill type %s, it has %d items",
  async (separate, billType, count) => {
    const { service, load, goods } = await setUp({
      params: { sc_stockSubOrderNum: '2', sales_deliver_separate_mode: separate },
    });
    const { store } = await load({ invid: '2', billType });
    // The ids in the list are text and are compared as numbers, so '2' matches the rule. Without a
    // matching option the counting item would be left out.
    service.change(paramOps.detail, { valList: [{ sid: '2', name: 'Less orders' }] });
    const { items = [] } = await describeStock(store);
    expect(items).toHaveLength(count);
    expect(items[0]?.value).toContain(goods.set.table(shops).get('2').name);
  },
);
