/*
 * Checks what happens when a handheld terminal types a code into a focused field instead of
 * sending it as a scan. `scanInto` imitates the terminal with fast key events and a final submit,
 * and each test opens its pages through the navigator. The first test listens for the `PDAScan`
 * event, the second looks at the search field's value, and the third at the texts that the page
 * shows.
 */
import { container } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { send } from '@client/base/request/send';
import { checkGoodsOps } from '@client/contract/checkGoods';
import { pickingTaskOps } from '@client/contract/pickingTasks';
import { AppMode } from '@client/contract/values';
import { PickingWaveFlag } from '@client/contract/warehouse';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { AppStore } from '@/core/app/AppStore';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { UserStore } from '@/core/session/UserStore';
import { ENGLISH_KEEPER_LOGIN, ENGLISH_LOGIN } from '../../local-server/seed/accounts';

/**
 * Thirteen digits, so `scanInto` sends its keys at 0 to 72 ms and the submit at 78 ms.
 */
const GOODS = '6900000000014';
const { navigate } = masterNavigator;
/**
 * Parameters of the price page. `stdPrice1` is the '98' by which the first test finds the number
 * field and later checks it.
 */
const prices = {
  rows: [{ colorId: '1', sizeId: '1', purPrice: '40', stdPrice1: '98' }],
  completeHandler() {},
};

/**
 * Pages opened earlier can stay mounted below the current one, so the last search field is taken.
 */
const search = async () => (await screen.findAllByTestId('list-search')).at(-1)!;

/** Types a code into a field as a handheld terminal does. */
async function scanInto(field: Awaited<ReturnType<typeof search>>, code: string) {
  let text = '';
  await act(async () => {
    // The events carry their own time stamps, 6 ms apart, so the typing speed doesn't depend on
    // how fast the test runs. `text` grows by one character per key, as a real field would report
    // it.
    for (const [index, key] of [...code].entries()) {
      text += key;
      fireEvent(field, 'change', { timeStamp: 6 * index, nativeEvent: { text } });
      fireEvent.changeText(field, text);
    }
    fireEvent(field, 'submitEditing', { timeStamp: 6 * code.length, nativeEvent: { text } });
  });
}

const openWarehouse = () =>
  renderPage('HomeTab', undefined, {
    login: ENGLISH_LOGIN,
    beforeLaunch: () => container.resolve(AppStore).setLoginMode(AppMode.WMS_PRO),
  });

test('the page gets a code that is scanned into its search field or into a number', async () => {
  await openWarehouse();
  // Each page is paired with the way to find its field: the search field on four of them, the
  // price on the last.
  const fields: [() => void, typeof search][] = [
    [() => navigate('VAVUzo_PickingTasks', undefined), search],
    [() => navigate('VAVUzo_WarehouseAdmin', undefined), search],
    [() => navigate('LostAndFoundFind', undefined), search],
    [() => navigate('CheckGoods', undefined), search],
    [() => navigate('SkuPriceEdit', prices), () => screen.findByDisplayValue('98')],
  ];
  const codes: unknown[] = [];
  DeviceEventEmitter.addListener('PDAScan', (scan) => codes.push(scan?.code));
  for (const [open, findField] of fields) {
    await act(async () => open());
    await scanInto(await findField(), GOODS);
    const { name } = currentRoute();
    // `splice(0)` also empties the list for the next page. A code that arrives twice fails as well
    // as one that is missing, and the route name on both sides only tells which page failed.
    expect([name, ...codes.splice(0)]).toEqual([name, GOODS]);
  }
  // The scanned digits must not stay in the price.
  expect(screen.getByDisplayValue('98')).toBeOnTheScreen();
});

test('a bill number that is scanned into the search field is searched for', async () => {
  await openWarehouse();
  // The bill numbers come from the service itself, so each search is for a bill that its list
  // really has.
  const { data } = await send(pickingTaskOps.list, { jsonParam: { flags: PickingWaveFlag.Pending } });
  const { dataList } = await send(checkGoodsOps.orderModeList, {
    type: '21',
    jsonparam: { invdisflag: '0' },
  });
  const bills = [
    [() => navigate('VAVUzo_PickingTasks', undefined), data!.rows[0]!.billNo],
    [() => navigate('CheckGoods', undefined), dataList![0]!.billno],
  ] as const;
  for (const [open, number] of bills) {
    await act(async () => open());
    await scanInto(await search(), number);
    // Here the number has to stay in the field as the search text, unlike the goods code in the
    // last test.
    await waitFor(async () => expect((await search()).props.value).toBe(number));
  }
});

test('"Find goods" of the plain warehouse application opens scanned goods, and refuses picking lists', async () => {
  await renderPage('WMSSearchGoods', undefined, {
    login: ENGLISH_KEEPER_LOGIN,
    beforeOpen: () => container.resolve(UserStore).setValueByCode('pda_mode', 1),
  });
  // The refused code comes first, and the same page must still accept the goods code after it.
  await scanInto(await search(), 'JHD:100');
  await screen.findByText('Nothing found for this code');
  await scanInto(await search(), GOODS);
  await screen.findByText('Stock by location');
  // The stock page now covers the search page, so its field is found only with hidden elements
  // included. It must be empty again.
  expect(screen.getByTestId('list-search', { includeHiddenElements: true }).props.value).toBe('');
});
