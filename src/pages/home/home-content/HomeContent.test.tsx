import { setTimeout } from 'node:timers/promises';
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { send } from '@client/base/request/send';
import { customerOps } from '@client/contract/customers';
import { homeOps } from '@client/contract/home';
import type { ParamsOf } from '@client/contract/operation';
import { owedGoodsOps } from '@client/contract/owedGoods';
import { permissionMap } from '@client/contract/permissions';
import { providerOps } from '@client/contract/providers';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { saleBillOps } from '@client/contract/saleBills';
import { saleOrderOps } from '@client/contract/saleOrders';
import { biometrics } from '@client/platform/biometrics/simulator';
import { BiometryTypes } from '@client/platform/biometrics/types';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { StyleSheet } from 'react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { UserStore } from '@/core/session/UserStore';
import { SECOND_SHOP_LOGIN } from '../../../../local-server/seed/accounts';
import { FIRST_DAY } from './DateRangeCalendar';
import { checkBiomentry } from './useHomeTimers';

afterEach(() => jest.useRealTimers());

test('an auditor has neither "more" nor the search, and a best seller opens its statistics', async () => {
  await renderPage('HomeTab', undefined, { login: '13800000013' });
  const [style] = await screen.findAllByTestId(/^hot-/);
  screen.getByTestId('home_SaleBillList_btn');
  expect(screen.queryByTestId('home_AllFunction_btn')).toBeNull();
  expect(screen.queryByTestId('home_search_btn')).toBeNull();
  await act(async () => fireEvent.press(style!));
  const id = style?.props['testID'].slice('hot-'.length);
  expect(currentRoute()).toMatchObject({ name: 'GoodsStatisticsScreen', params: { param: { id } } });
});

test('a clerk who sees no amounts gets the best sellers without prices', async () => {
  await renderPage('HomeTab', undefined, { login: '13800000017' });
  const [style] = await screen.findAllByTestId(/^hot-/);
  expect(within(style!).queryByText(/¥/)).toBeNull();
});

test('best sellers whose pictures come as a list of URLs are shown', async () => {
  await renderPage('HomeTab', undefined, {
    beforeOpen: (service) =>
      service.change(homeOps.hotGoods, { dataList: [{ id: '10001', fileidSigned: ['https://a/1'] }] }),
  });
  await screen.findByTestId('hot-10001');
});

test('best sellers that fail to load are reported on the home, and not over other pages', async () => {
  const service = await renderPage('HomeTab', undefined);
  const alert = () => screen.queryByText(/best seller settings/);
  async function reload() {
    const { length } = service.callsOf(homeOps.hotGoodsSetting);
    service.fail(homeOps.hotGoodsSetting, { code: -1, msg: 'Refused' });
    await act(async () => EventBus.emit(EventTypes.REMOTE_CONFIG_CHANGED, { type: 'all', codes: [] }));
    await waitFor(() => expect(service.callsOf(homeOps.hotGoodsSetting).length).toBeGreaterThan(length));
    await act(() => setTimeout(300));
  }
  await screen.findAllByTestId(/^hot-/);
  await reload();
  expect(alert()).not.toBeNull();
  await pressText('Confirm');
  await act(async () => masterNavigator.navigate('CustomerList'));
  await reload();
  expect(alert()).toBeNull();
});

test('the floating buttons are hidden while the home scrolls, and its end leaves room for them', async () => {
  await renderPage('HomeTab', undefined);
  const list = await screen.findByTestId('home-list');
  const search = await screen.findByTestId('home_search_btn');
  const scroll = () => fireEvent.scroll(list, { nativeEvent: { contentOffset: { x: 0, y: 900 } } });
  scroll();
  fireEvent.press(search);
  expect(currentRoute().name).toBe('HomeTab');
  const toTop = await screen.findByTestId('home_scroll_top_btn');
  const { bottom, height } = StyleSheet.flatten(toTop.props['style']);
  expect(StyleSheet.flatten(list.props['contentContainerStyle']).paddingBottom).toBeGreaterThan(
    bottom + height,
  );

  await waitFor(() => {
    fireEvent.press(search);
    expect(currentRoute().name).toBe('GatherFunction');
  });
});

test.each([
  ['sales', 'Sales', saleBillOps.list],
  ['purchases', 'Purchase', purchaseBillOps.list],
  ['sale orders', 'Ordered', saleOrderOps.list],
])("the card of %s opens the bills of its period and of the user's shop", async (_, figure, list) => {
  const service = await renderPage('HomeTab', undefined, { login: SECOND_SHOP_LOGIN });
  fireEvent.press(await screen.findByTestId('home_date_btn'));
  await pressText('All dates');
  await pressText(figure);
  await waitFor(() =>
    expect(service.callsOf(list).at(-1)?.params).toMatchObject({
      jsonparam: { shopid: '2', prodate1: FIRST_DAY, prodate2: dateUtil.currentDate() },
    }),
  );
});

test('the purchased items behind the card are those of the same shop as the bills', async () => {
  const service = await renderPage('HomeTab', undefined, { login: SECOND_SHOP_LOGIN });
  await pressText('Purchase');
  await pressText('By item');
  await waitFor(() =>
    expect(service.callsOf(purchaseBillOps.lineList).at(-1)?.params).toMatchObject({ mainShopid: '2' }),
  );
});

test('the held sales on the card of sales open their own list', async () => {
  await renderPage('HomeTab', undefined);
  await screen.findByText('Debt');
  await act(async () => fireEvent.press(screen.getAllByText('Held sales').at(-1)!));
  expect(currentRoute().name).toBe('SalePendingBillList');
});

test.each([
  ['Debt', 'CustomerList', 'debtMoney', customerOps.list, 'lastbalance'],
  ['To deliver', 'SaleBillByOrderList', 'unDeliverNum', saleOrderOps.list, 'diffnum'],
  ['To receive', 'PurchaseBillByOrderList', 'unPuredNum', providerOps.ordersToReceive, 'diffnum'],
  ['Customers in debt', 'CustomerList', 'debtCustomCount', customerOps.list, 'count'],
] as const)('"%s" on a card opens the rows that it counts', async (label, name, figure, list, sum) => {
  const service = await renderPage('HomeTab', undefined, { login: SECOND_SHOP_LOGIN });
  await screen.findByText('Debt');
  await act(async () => fireEvent.press(screen.getAllByText(label).at(-1)!));
  expect(currentRoute().name).toBe(name);
  await waitFor(() => expect(service.callsOf(list)).not.toEqual([]));
  const { params } = service.callsOf(homeOps.figures).at(-1)!;
  const { data } = await send(homeOps.figures, params as ParamsOf<typeof homeOps.figures>);
  const { count, sumrow } = await send(list as typeof saleOrderOps.list, service.callsOf(list)[0]!.params);
  const sums: Record<string, unknown> = { ...sumrow, count };
  expect(Number(data?.[figure])).toBeGreaterThan(0);
  // Debts are negative balances.
  expect(Math.abs(Number(sums[sum]))).toBe(Number(data?.[figure]));
});

test('"To deliver" opens the owed goods of the shown shops where orders are delivered together', async () => {
  const service = await renderPage('HomeTab', undefined, {
    login: SECOND_SHOP_LOGIN,
    beforeLaunch: ({ state }) => void state.accountSet('7007').params.set('sales_order_deliver_mode', '7'),
  });
  await screen.findByText('Debt');
  await act(async () => fireEvent.press(screen.getAllByText('To deliver').at(-1)!));
  expect(currentRoute().name).toBe('SaleDeliverNewOwe');
  await waitFor(() => expect(service.callsOf(owedGoodsOps.bills)).not.toEqual([]));
  const { params } = service.callsOf(homeOps.figures).at(-1)!;
  const { data } = await send(homeOps.figures, params as ParamsOf<typeof homeOps.figures>);
  const list = await send(owedGoodsOps.bills, service.callsOf(owedGoodsOps.bills)[0]!.params);
  expect(list.data?.sum?.owingNum).toBe(data?.unDeliverNum);
});

test('biometric login is offered only where it works, and needs the password first', async () => {
  await renderPage('HomeTab', undefined, { withoutRights: [permissionMap.home.hotGoods.id] });
  expect(screen.queryByText('Best sellers')).toBeNull();
  const userStore = container.resolve(UserStore);
  runInAction(() => {
    userStore.loginType = 'login';
  });
  userStore.setBiometryInfoConfigByUser({ hasPwd: true, notiTimes: 3 });
  async function offer(available: boolean) {
    biometrics.availability = { available, biometryType: BiometryTypes.TouchID };
    jest.useFakeTimers();
    checkBiomentry(userStore);
    await act(() => jest.advanceTimersByTimeAsync(2000));
    jest.useRealTimers();
    return userStore.biometryInfoConfigByUser.notiTimes;
  }
  expect([await offer(false), await offer(true)]).toEqual([3, 2]);

  fireEvent.press(await screen.findByText('Turn on'));
  await screen.findByPlaceholderText(/password/i);
  expect(userStore.biometryInfoConfigByUser.isOpenBiometry).toBe(false);
});
