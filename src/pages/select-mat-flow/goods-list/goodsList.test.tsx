/*
 * Runs the goods list as a rendered page and checks what reaches the bill, or the caller that
 * asked for a choice. Most tests open the list with starting lines or a mode, press rows or emit
 * events, then inspect the callback mocks, the current route or the visible fields. The bill's
 * side is played by event emitters and plain callbacks, so the order of events and key presses
 * within a test matters.
 */
import { container } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { localStorage } from '@client/base/storage/localStorage';
import { permissionMap } from '@client/contract/permissions';
import { selectMatOps } from '@client/contract/selectMats';
import { typeNumber } from '@client/vek-component/number-keys/testKeys';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { observable, runInAction } from 'mobx';
import { pressText } from '@/app/testing/pressText';
import { currentRoute } from '@/app/testing/renderPage';
import { BillType } from '@/billing/BillType';
import type { GoodsFormParams } from '@/billing/goods/pickingParams';
import { type BillLine, getSKUKey } from '@/billing/lines/billLine';
import { getTakeSelectCountCacheKey } from '@/billing/tools/toolSettingKeys';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { UserStore } from '@/core/session/UserStore';
import { styles } from '../../../../local-server/seed/goods';
import { findRows, isOn, openList, pickRow, press, pressBackKey, search, shownCodes } from './testGoodsList';

/**
 * The defaults agree with each other: 2 pieces at 100 with discount 1 give a total of 200. An
 * override changes just its own field, so a line with another num keeps the total of 200.
 */
const line = (style: string, size: string, fields: Partial<BillLine> = {}): BillLine => ({
  mat_propdres_styleid: style,
  mat_propdres_colorid: '2',
  mat_propdres_sizeid: size,
  num: 2,
  price: 100,
  discount: 1,
  realprice: 100,
  total: 200,
  ...fields,
});
/**
 * The style id comes from the first line, so each group needs at least one line and should hold a
 * single style.
 */
const stylesOf = (...lines: BillLine[][]) =>
  lines.map((details) => ({ mat_propdres_styleid: details[0]!.mat_propdres_styleid, details }));
const done = () => act(async () => fireEvent.press(screen.getByText('Done')));

test.each([
  ['done', done],
  ['the arrow', () => press('header_back')],
  ['the back key', pressBackKey],
  ['a reset', () => act(async () => masterNavigator.reset('HomeTab'))],
  ["the entry page's finish button", () => pickRow(1, 3, 'To the bill')],
])(
  'the bill gets the lines of each style at once, and no other when the list is left by %s',
  async (way, leave) => {
    // The bill starts with 2 pieces of style 7, and picking 5 from the first row hands over [2, 5]
    // before the list is left. Only the finish button makes a second call, because its own pick
    // adds 3 pieces and gives [2, 5, 3].
    const { completeHanlder } = await openList({ spus: stylesOf([line('7', '3')]) });
    await pickRow(0, 5);
    expect(screen.getByText('×5')).toBeOnTheScreen();
    expect(completeHanlder).toHaveBeenCalledTimes(1);

    await leave();
    // Hidden elements are included so that the wait ends when the list is really gone, not when
    // another page merely covers it.
    await waitFor(() =>
      expect(screen.queryByTestId('goods-search', { includeHiddenElements: true })).toBeNull(),
    );
    expect(completeHanlder.mock.calls.map(([lines]) => lines.map(({ num }) => num))).toEqual([
      [2, 5],
      ...(way.includes('finish') ? [[2, 5, 3]] : []),
    ]);
  },
);

test('a style created from the list is handed over at once, and not again on leaving', async () => {
  const bill = { maindiscount: 0.9, priceTypeSid: '3', dwid: '2' };
  const { completeHanlder } = await openList({ spus: stylesOf([line('7', '3')]), ...bill });
  fireEvent.press(screen.getByText('Add'));
  await isOn('GoodsForm');
  const form: GoodsFormParams | undefined = currentRoute().params;
  expect(form).toMatchObject(bill);
  // Plays the form's part by calling the handler it received in its route params. The list must
  // then report both lines along with '8', the id of the new style.
  await act(async () => form?.backToSelectMatsHandler?.([line('8', '3')]));
  // The first press leaves the form and the second leaves the list; neither may add a call to the
  // one already recorded.
  await pressBackKey();
  await pressBackKey();
  expect(completeHanlder.mock.calls).toEqual([[[line('7', '3'), line('8', '3')], '8']]);
});

test("the bill's edits reach the picked lines while the entry page lies above the list", async () => {
  const special = line('9', '3', { specialpriceflag: '1' });
  const { completeHanlder } = await openList({
    spus: stylesOf(
      [line('6', '3')],
      [line('7', '3'), line('7', '3', { num: -1 }), line('7', '4')],
      [line('8', '3', { conversionCoefficient: 12 })],
      [special],
    ),
  });
  fireEvent.press((await findRows())[0]!);
  await isOn('SelectMatDetail');
  act(() => {
    EventBus.emit(EventTypes.BillFormDidRemoveGoodsEvent, { spuId: '6' });
    // Style 7 has three lines, and the final 1 in the key is a position, so the line with num -1
    // goes and the first line of the same SKU stays.
    EventBus.emit(EventTypes.BillFormDidRemoveGoodsEvent, { skuKey: '7_2_3_1' });
    // No line of style 7 sits at position 5, so this event must change nothing.
    EventBus.emit(EventTypes.BillFormDidRemoveGoodsEvent, { skuKey: '7_2_4_5' });
    // After the removal above, the size 4 line has moved from position 2 to position 1, which is
    // why its key ends in 1.
    EventBus.emit(EventTypes.BillFormDidChgGoodsEvent, { skuKey: '7_2_4_1', skuChanged: { num: 7 } });
    const digits = { round: 2, discountPriceRound: '2', skuPriceRound: '2' };
    // The price 33.335 rounds to 33.34. The discount of 0.9 then gives 30.006, rounded to 30.01,
    // and 2 boxes of 12 pieces make 24 × 30.01 = 720.24.
    EventBus.emit(EventTypes.BillFormDidChgSpuPriceEvent, { spuID: '8', spuPrice: '33.335', ...digits });
    EventBus.emit(EventTypes.BillFormDidChgMainDiscountEvent, {
      maindiscount: 0.9,
      priceRound: 2,
      skuPriceRound: 2,
    });
  });
  await pressBackKey();
  await pickRow(0, 1);
  await pressBackKey();

  // Style 6 is gone. The lines of style 7 cost 100 × 0.9 = 90 each, so 2 and 7 pieces total 180
  // and 630. The special price line keeps its values, and the newly picked piece comes last.
  expect(completeHanlder.mock.lastCall?.[0]).toMatchObject([
    { mat_propdres_sizeid: '3', num: 2, realprice: 90, total: 180 },
    { mat_propdres_sizeid: '4', num: 7, realprice: 90, total: 630 },
    { price: 33.34, realprice: 30.01, total: 720.24 },
    special,
    { num: 1 },
  ]);
});

test('scanned pieces and last prices that reach the bill while the list lies above it stay there', async () => {
  // The box is shallow, so it tracks replacement of the whole array and leaves the lines as plain
  // objects.
  const bill = observable.box([line('7', '3')], { deep: false });
  const { completeHanlder } = await openList({ spus: stylesOf(bill.get()), getLines: () => bill.get() });
  // The bill changes after the list has copied its opening lines. The next handover must hold the
  // 3 pieces at 80 and the line of style 8, not the 2 pieces at 100 from the start.
  act(() => runInAction(() => bill.set([line('7', '3', { num: 3, price: 80 }), line('8', '3')])));
  await pickRow(0, 5);
  expect(completeHanlder.mock.lastCall?.[0]).toMatchObject([{ num: 3, price: 80 }, { num: 2 }, { num: 5 }]);
});

test('a list that only followed the bill hands nothing over', async () => {
  const { completeHanlder } = await openList({ spus: stylesOf([line('6', '3')], [line('7', '3')]) });
  act(() => EventBus.emit(EventTypes.BillFormDidRemoveGoodsEvent, { spuId: '6' }));
  await pressBackKey();
  expect(completeHanlder).not.toHaveBeenCalled();
});

test.each([false, true])(
  'a search with one hit opens its style (replaced by a reload: %s)',
  async (isReloaded) => {
    await openList();
    search('S8001');
    // The reload starts straight after the search, so the single hit has to open even when the
    // first request's result is superseded.
    if (isReloaded) await act(async () => EventBus.emit(EventTypes.GoodsDidChangedEvent, {}));
    await isOn('SelectMatDetail');
    expect(currentRoute().params).toMatchObject({ originModel: { code: 'S8001' } });
  },
);

test('beside a bill, entered pieces are dropped only after a question, and a code scanned into the search field opens nothing', async () => {
  await openList({ mode: 'tablet' });
  // Beside a bill the hit opens as a pane, and num_all serves below as the sign that the pane is
  // there.
  search('S8001');
  fireEvent.press((await screen.findAllByTestId(/^num_\d.*_plus$/))[0]!);
  press('header_back');
  await screen.findByText(/not saved/);
  await pressText('Cancel');
  await waitFor(() => expect(screen.queryByText(/not saved/)).toBeNull());
  press('header_back');
  await screen.findByText(/not saved/);
  await pressText('Confirm');
  await waitFor(() => expect(screen.queryByTestId('num_all')).toBeNull());
  await screen.findByTestId('goods-search');

  // The scanner types the code, which the page then takes out of the field.
  for (const text of ['S80016900000000144', 'S8001']) search(text);
  // Absence cannot be awaited, so the test gives a pane half a second to appear before checking
  // that none did.
  await act(() => new Promise((resolve) => setTimeout(resolve, 500)));
  expect(screen.queryByTestId('num_all')).toBeNull();

  // Here the text grows by one character, as in typing, and the same code does open its style.
  for (const text of ['S800', 'S8001']) search(text);
  await screen.findByTestId('num_all');
});

test('a style whose boxes on the bill were replaced by single pieces is opened again in pieces', async () => {
  const packed = '10006';
  const boxes = line(packed, '', { conversionUnit: '5', conversionCoefficient: 12 });
  await openList(
    { spus: stylesOf([boxes]), unitItemMap: new Map([[packed, '5']]) },
    {
      // The colour and size come from the seed data, which is reachable only at launch. The line
      // is changed in place because the opening params already hold this same object.
      beforeLaunch({ state }) {
        const { colorids, sizeids } = state.accountSet('7001').table(styles).get(packed);
        boxes.mat_propdres_colorid = colorids.split(',')[0]!;
        boxes.mat_propdres_sizeid = sizeids.split(',')[0]!;
      },
      // The setting is stored under a key built from the user and the bill type, so it is written
      // before the list opens.
      async beforeOpen() {
        const key = getTakeSelectCountCacheKey(container.resolve(UserStore).user?.id, BillType.Sale);
        await localStorage.save({ key, data: true });
      },
    },
  );
  const field = `num_${getSKUKey(boxes)}`;
  search('-006');
  // The field shows 2 boxes of 12 pieces. After the switch to single pieces it shows a plain 2,
  // and the 30 typed next must still be there on reopening.
  await waitFor(() => expect(screen.getByTestId(field)).toHaveTextContent('2*12'));
  fireEvent.press(screen.getByText(/\(1\*12\)$/));
  fireEvent.press(await screen.findByText(/\(1\)$/));
  await pressText('Confirm');
  await waitFor(() => expect(screen.getByTestId(field)).toHaveTextContent('2'));
  typeNumber(field, '30');
  await pressText('Add');
  fireEvent.press((await findRows())[0]!);
  await waitFor(() => expect(screen.getByTestId(field)).toHaveTextContent('30'));
});

test("a full bill's guard keeps the entry page closed, and creating a style needs its right", async () => {
  // The guard answers false, so the press must reach it and still leave the route on the list.
  const goToSelectMatsPrevCheck = jest.fn(() => false);
  await openList({ goToSelectMatsPrevCheck }, { withoutRights: [permissionMap.goodsManage.add.id] });
  await act(async () => press(`goods_${shownCodes()[0]}`));
  expect(goToSelectMatsPrevCheck).toHaveBeenCalled();
  expect(currentRoute().name).toBe('SelectMats');
  expect(screen.queryByText('Add')).toBeNull();
});

test('choosing one style lists a single hit and returns the pressed row', async () => {
  const onChoose = jest.fn();
  await openList({ mode: 'singleChoose', onChoose });
  // In this mode a single hit stays in the list until it is pressed, unlike the search that opens
  // its style.
  search('S8001');
  await waitFor(() => expect(shownCodes()).toEqual(['S8001']));
  press('goods_S8001');
  await waitFor(() => expect(currentRoute().name).not.toBe('SelectMats'));
  expect(onChoose.mock.calls).toMatchObject([[[{ code: 'S8001' }]]]);
});

test('choosing several styles keeps those checked before', async () => {
  const onChoose = jest.fn();
  await openList({ mode: 'multiChoose', onChoose, checkedIds: [{ id: '1', name: 'Old', code: 'OLD' }] });
  const [first, second] = shownCodes();
  // The first row is pressed twice and so ends unchecked, leaving the earlier choice and the
  // second row.
  for (const code of [first, second, first]) press(`goods_${code}`);
  fireEvent.press(screen.getByText('Confirm'));
  expect(onChoose.mock.calls).toMatchObject([[[{ code: 'OLD' }, { code: second }]]]);
});

test('the filter reopens after a picker with its other edits, and applies them on confirm', async () => {
  const { service } = await openList({}, { login: '13800000015' });
  fireEvent.press(screen.getByLabelText('Filter'));
  fireEvent.press(await screen.findByText('Winter'));
  fireEvent.press(screen.getByText('Select category'));
  await isOn('ClassSelect');
  const { name, id } = { name: 'Dresses', id: expect.any(String) };
  fireEvent.press(await screen.findByText(name));
  fireEvent.press(await screen.findByText('Confirm'));

  // The count of 2 stands for the season and the category, so the season chosen before the picker
  // opened has survived.
  await waitFor(() => expect(screen.getByTestId('filter-count')).toHaveTextContent('2'));
  await waitFor(() =>
    expect(service.callsOf(selectMatOps.goods).at(-1)?.params['jsonparam']).toMatchObject({
      season: '4',
      classid: id,
    }),
  );
});

test('a new customer of the bill adds the tabs of its history', async () => {
  await openList();
  expect(screen.queryByText(/bought/i)).toBeNull();
  // The customer event travels through DeviceEventEmitter, while the goods and bill events above
  // use EventBus.
  await act(async () => DeviceEventEmitter.emit(EventTypes.CustomerDidSelectEvent, { dwid: '1001' }));
  expect(await screen.findAllByText(/bought/i)).toHaveLength(2);
});
