/*
 * Runs the whole page through `renderPage`, presses its fields and buttons, and checks the lines
 * it hands over. `openPage` opens the page with the parameters of a sale bill and a mock as the
 * receiver; `add` confirms, waits until the page is gone and returns what the mock got. In
 * between, the tests find inputs by test ids built from style, colour and size.
 */
import { container } from '@client/base/container/storeContainer';
import { localStorage } from '@client/base/storage/localStorage';
import { permissionMap } from '@client/contract/permissions';
import { pressKeys, typeNumber } from '@client/vek-component/number-keys/testKeys';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { observable, runInAction } from 'mobx';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, type PageOptions, renderPage } from '@/app/testing/renderPage';
import { BillType } from '@/billing/BillType';
import type { SelectMatDetailParams } from '@/billing/goods/pickingParams';
import { BLACK, M, S, WHITE } from '@/billing/goods/testGoods';
import type { BillLine } from '@/billing/lines/billLine';
import { withBillChanges } from '@/billing/lines/withBillChanges';
import { getTakeSelectCountCacheKey } from '@/billing/tools/toolSettingKeys';
import { sameValue } from '@/components/form-edit/formItem';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { UserStore } from '@/core/session/UserStore';
import { announceGoodsChange } from '@/pages/goods-flow/form/announceGoodsChange';
import { GoodsFormStore } from '@/pages/goods-flow/form/GoodsFormStore';
import { styles } from '../../../../local-server/seed/goods';

const STYLE = '10003';
const originModel = { colorids: `${BLACK},${WHITE}`, sizeids: `${S},${M}` };
/**
 * The same id with `_plus`, `_minus` or `_return` at its end names the step buttons and the return
 * field of that size.
 */
const field = (color: string, size: string) => `num_${STYLE}_${color}_${size}`;
const press = (testID: string) => fireEvent.press(screen.getByTestId(testID));

/**
 * `route` is spread last, so a test can override each default. The parameters are returned as
 * well, for a test that opens the same style a second time.
 */
async function openPage(route: Partial<SelectMatDetailParams> = {}, options?: PageOptions) {
  const completeHanlder = jest.fn();
  const params = {
    styleid: STYLE,
    billType: BillType.Sale,
    isFromBill: true,
    originModel,
    completeHanlder,
    ...route,
  };
  await renderPage('SelectMatDetail', params, options);
  // The quantity field for all sizes appears only once the page has its data, so no test presses
  // anything before that.
  await screen.findByTestId('num_all');
  return { completeHanlder, params };
}

/**
 * Returns the arguments of the latest call, not the first, because one test confirms twice with
 * the same mock. Waiting for the route to change matters, since the confirm is asynchronous.
 */
async function add(completeHanlder: jest.Mock) {
  fireEvent.press(screen.getByText('Add'));
  await waitFor(() => expect(currentRoute().name).not.toBe('SelectMatDetail'));
  return completeHanlder.mock.lastCall;
}

// Both layouts must give the same lines. Only the test id of the keys differs, a bar on the phone
// and a popover on the pad.
test.each([
  ['phone', false, 'keyboard_bar'],
  ['pad', true, 'keyboard_popover'],
])('on a %s the keys lead down the sizes, and the lines go to the bill', async (_, pad, keys) => {
  const { completeHanlder } = await openPage({}, { pad });
  press(field(BLACK, S));
  expect(screen.getByTestId(keys)).toBeOnTheScreen();
  // The first line break moves from size S to size M, and the second finds no row below, which
  // closes the keys. Black then has 2 and -1.
  pressKeys('2\n-1\n');
  expect(screen.queryByTestId(keys)).toBeNull();

  press(`color_${WHITE}`);
  press(`${field(WHITE, M)}_plus`);
  typeNumber('style_price', '50');
  typeNumber('style_discount', '.8');
  // The price of 50 with a discount of .8 gives 40. The pieces are 2 - 1 + 1 = 2, so the sum is
  // 80.
  expect(screen.getByText('¥80')).toBeOnTheScreen();
  // The badge adds up the sizes of black: 2 - 1 = 1.
  expect(screen.getByTestId(`color_${BLACK}`)).toHaveTextContent(/1$/);

  const [lines] = await add(completeHanlder);
  expect(lines).toMatchObject([
    { mat_propdres_colorid: BLACK, num: 2, realprice: 40, total: 80 },
    { mat_propdres_colorid: BLACK, num: -1 },
    { mat_propdres_colorid: WHITE, num: 1 },
  ]);
});

test('the page takes over what was changed on the form of the style, and keeps the quantities', async () => {
  // Starts empty and is filled in `beforeLaunch`, once the seeded data exists. The route holds
  // this same object, so it has to be changed in place and not replaced.
  const row = { colorids: '', sizeids: '' };
  const { completeHanlder } = await openPage(
    { originModel: row },
    {
      beforeLaunch({ state }) {
        const { colorids, sizeids } = state.accountSet('7001').table(styles).get(STYLE);
        Object.assign(row, { colorids, sizeids });
      },
    },
  );
  const [color, size] = [row.colorids.split(',')[0]!, row.sizeids.split(',')[0]!];
  typeNumber(field(color, size), '3');
  // Edits the style through the form's own store and then announces the change, while the entry
  // page stays open with 3 pieces entered.
  await act(async () => {
    const form = container.resolve(GoodsFormStore);
    await form.open({ id: STYLE });
    for (const key of ['stdprice1', 'stdprice2']) form.handleInputForItem(key, '321');
    form.updateItemPropsForKey('colorids', sameValue(`${row.colorids},${BLACK}`));
    await form.save();
    await announceGoodsChange(STYLE);
  });
  // 3 pieces at the new price of 321 make 963. The added colour must have its chip too, but it
  // gives no line because nothing was entered for it.
  await screen.findByText('¥963');
  screen.getByTestId(`color_${BLACK}`);
  const [lines] = await add(completeHanlder);
  expect(lines).toMatchObject([
    { mat_propdres_colorid: color, mat_propdres_sizeid: size, num: 3, realprice: 321 },
  ]);
});

test('the back key asks before entered quantities are lost', async () => {
  await openPage();
  const goBack = () => act(async () => masterNavigator.dispatch({ type: 'GO_BACK' }));
  typeNumber(field(BLACK, M), '3');
  await goBack();
  await screen.findByText(/not saved/);
  await pressText('Cancel');
  await waitFor(() => expect(screen.queryByText(/not saved/)).toBeNull());
  // With the quantity back at 0 there is nothing to lose, so the same back action now leaves
  // without a question.
  typeNumber(field(BLACK, M), '0');
  await goBack();
  await waitFor(() => expect(currentRoute().name).not.toBe('SelectMatDetail'));
});

test('taken and returned pieces are shown again when the style is opened from the bill, and a late scan counts once', async () => {
  // The key of the setting contains the user's id, so the function reads the user only when it is
  // called, before the page opens.
  const beforeOpen = () =>
    localStorage.save({
      key: getTakeSelectCountCacheKey(container.resolve(UserStore).user?.id, BillType.Sale),
      data: true,
    });
  const { completeHanlder, params } = await openPage({}, { beforeOpen });
  typeNumber(field(BLACK, M), '3');
  press(`return_${STYLE}_${BLACK}_${M}`);
  typeNumber(`${field(BLACK, M)}_return`, '2');
  typeNumber('style_price', '5');
  const [details] = await add(completeHanlder);

  // `deep: false` leaves the lines as the plain objects they are. Only replacing the whole array
  // notifies observers, as the late scan below does.
  const bill = observable.box<BillLine[]>(details, { deep: false });
  const reopened = { ...params, originModel: { ...originModel, details }, getLines: () => bill.get() };
  await act(async () => masterNavigator.navigate('SelectMatDetail', reopened));
  expect(await screen.findByTestId(`${field(BLACK, M)}_return`)).toHaveTextContent('-2');
  expect(screen.getByTestId(field(BLACK, M))).toHaveTextContent('3');
  expect(screen.getByText('Prices on the bill will change')).toBeOnTheScreen();
  // Stands for a scan that raises the first line from 3 to 4 after the page has read the bill.
  act(() => runInAction(() => bill.set([{ ...details[0], num: 4 }, details[1]])));
  const [lines, , { isReplace, replaced }] = await add(completeHanlder);
  expect(isReplace).toBe(true);
  // The page still holds 3, and the merge has to add the one scanned piece: 4, not 3 with the scan
  // lost and not 5 with it counted twice. The returned line stays at -2.
  expect(withBillChanges(lines, replaced, bill.get())).toMatchObject([{ num: 4 }, { num: -2 }]);
});

test('the stock tab opens the stock flow of a row, and the matrix remembers its mode', async () => {
  await openPage();
  press('tab-item_1');
  fireEvent.press(await screen.findByText('Size grid'));
  await screen.findByText('In transit');
  fireEvent.press(screen.getByText('View'));
  await screen.findByText('Type');
  // Read from the storage and not from the screen, because the stored value is what outlasts the
  // page.
  expect(await localStorage.load({ key: 'CHECKMODELOCAL' })).toBe('size-col');
  press('modal-close');

  await screen.findByText('Size grid');
  fireEvent.press(screen.getAllByText('110')[0]!);
  await waitFor(() =>
    expect(currentRoute()).toMatchObject({
      name: 'CurrentInventoryFlow',
      params: { invid: '1', size: '110' },
    }),
  );
});

test('without the rights there is no stock and no editing, and a stock count shows no money', async () => {
  const { edit, checkInv } = permissionMap.goodsManage;
  await openPage({ billType: BillType.check }, { withoutRights: [edit.id, checkInv.id] });
  // Plain strings must match a whole text, while the patterns also find a part of one. Collecting
  // all the matches into one array lets a failure show which elements were found.
  const hidden = [/Stock/, 'Edit', 'Price', 'To the count', /¥/, '***'];
  expect(hidden.flatMap((text) => screen.queryAllByText(text))).toEqual([]);
});

test('a stock count has a quantity only for the sizes that were counted', async () => {
  await openPage({ billType: BillType.check, noBeNegative: true });
  // A typed 0 is a counted size and stays on the screen. Going up to 1 and back down with the
  // buttons leaves the other size empty, as if it had not been counted.
  typeNumber(field(BLACK, S), '0');
  press(`${field(BLACK, M)}_plus`);
  expect(screen.getByTestId(field(BLACK, M))).toHaveTextContent('1');
  press(`${field(BLACK, M)}_minus`);
  expect(screen.getByTestId(field(BLACK, S))).toHaveTextContent('0');
  expect(screen.getByTestId(field(BLACK, M))).toHaveTextContent('');
});

// The last column is how many texts read "3*12" after 3 is entered: two while the unit is a pack
// of 12, none while it is the piece.
test.each([
  ['packs', '5', /\(1\*12\)$/, 2],
  ['pieces, without a choice of the user', '', '件', 0],
])("changing the bill's unit from %s asks first, and the lines carry the new one", async (...row) => {
  const [, unitId, shown, totalsInPacks] = row;
  const packed = '10006';
  const { completeHanlder } = await openPage({ styleid: packed, unitItemMap: new Map([[packed, unitId]]) });
  typeNumber('num_all', '3');
  expect(screen.queryAllByText('3*12')).toHaveLength(totalsInPacks);
  fireEvent.press(screen.getByText(shown));
  fireEvent.press(await screen.findByText(/\(1\)$/));
  await screen.findByText(/already have a unit/);
  fireEvent.press(screen.getByText('Confirm'));
  await screen.findByText('Add');
  // The entered number is kept and only its unit changes: the line has 3 with a coefficient of 1,
  // not 36.
  const [lines] = await add(completeHanlder);
  expect(lines[0]).toMatchObject({ num: 3, conversionCoefficient: '1' });
});
