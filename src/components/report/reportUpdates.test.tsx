/*
 * Checks when a report loads its rows again: after changes on a page above it, beside an open bill
 * on a pad, after a return to the app, and when loading fails. The tests render whole pages
 * against the local test service, then count its calls or look for bill numbers on the screen.
 */
import { EventBus } from '@client/base/events/EventBus';
import { send } from '@client/base/request/send';
import { saleBillOps } from '@client/contract/saleBills';
import { saleSumOps } from '@client/contract/saleSums';
import { statisticsOps } from '@client/contract/statistics';
import { stockOps } from '@client/contract/stock';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { changeAppState } from '@/app/testing/changeAppState';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { scarves } from '../../../local-server/areas/sales/testSales';
import { bookOf } from '../../../local-server/book/bookOf';
import { saleKind } from '../../../local-server/book/kinds/sale';
import type { TestService } from '../../../local-server/testing';
import { testRequester } from '../../../local-server/testRequester';

/**
 * The last two valid sales of the book, the last one first.
 */
const lastSales = ({ state }: TestService) =>
  bookOf(state.accountSet('7001')).validBills(saleKind).slice(-2).reverse();

/**
 * Sends the request directly, without a button on any page, so a test can void a bill wherever the
 * user is.
 */
const voidBill = (pk: string) => act(() => send(saleBillOps.disable, { pk }));

test.each([
  ['a report', 'IncomeTableByOrder', statisticsOps.incomeByOrder],
  ['a report in a tab', 'SaleReturnTable', saleSumOps.returnsByShop],
  ['a report of the stock', 'InventoryFlow', stockOps.flowBySku],
] as const)(
  '%s loads once after changes on a page above it, when it is shown again',
  async (_, route, operation) => {
    const service = await renderPage(route, undefined);
    // A short list also requests the page after its last row.
    const loads = () =>
      service.callsOf(operation).filter(({ params }) => Number(params['curpageno'] ?? params['pageNo']) === 1)
        .length;
    // The first load must be over, or it could be counted as one that the changes caused.
    await waitFor(() => expect(loads()).toBe(1));

    const sales = lastSales(service);
    await act(async () => masterNavigator.navigate('NewBillDetail', { id: sales[0]!.id }));
    await waitFor(() => expect(currentRoute().name).toBe('NewBillDetail'));
    // Two changes while the bill's page covers the report, so that one load for both can be told
    // from one load for each.
    for (const { id } of sales) await voidBill(id);
    // The covered report still waits in `whenFocused`.
    expect(loads()).toBe(1);

    await act(async () => masterNavigator.dispatch(CommonActions.goBack()));
    await waitFor(() => expect(loads()).toBe(2));
    // A visit without a change: coming back must not load by itself.
    await act(async () => masterNavigator.navigate('NewBillDetail', { id: sales[0]!.id }));
    await act(async () => masterNavigator.dispatch(CommonActions.goBack()));
    expect(loads()).toBe(2);
  },
);

test('on a pad a report follows the bill that is open beside it', async () => {
  const service = await renderPage('IncomeTableByOrder', undefined, { pad: true });
  const [sale] = lastSales(service);
  fireEvent.press(await screen.findByText(sale!.billno));
  // The number is now in the row and in the bill beside it, which shows that the bill is open.
  await waitFor(() => expect(screen.getAllByText(sale!.billno).length).toBeGreaterThan(1));
  await voidBill(sale!.id);
  // `queryByText` throws while several elements match, so this waits until the number is gone from
  // both places.
  await waitFor(() => expect(screen.queryByText(sale!.billno)).toBeNull());
});

test('a report shows what colleagues have sold while the app was in the background', async () => {
  const service = await renderPage('IncomeTableByOrder', undefined);
  await screen.findByText(lastSales(service)[0]!.billno);
  const jsonparam = { action: 'add' as const, dwid: '2003', details: [scarves(1)] };
  // Plays the colleague: the sale is saved through a separate requester, not by `send` as in
  // `voidBill`.
  const { pk } = await testRequester(service)(saleBillOps.save, { jsonparam });
  // Leaving and coming back is what `useAppReturn` reacts to.
  changeAppState('background');
  changeAppState('active');
  await screen.findByText(bookOf(service.state.accountSet('7001')).get(pk).billno);
});

test('a report that cannot be loaded again says so once, not after each change', async () => {
  const service = await renderPage('IncomeTableByOrder', undefined);
  const [first, second] = lastSales(service);
  await screen.findByText(first!.billno);
  // Just the report's own requests fail; voiding a bill still works.
  service.fail(statisticsOps.incomeByOrder, { code: -1, msg: 'Busy' }, 9);
  await voidBill(first!.id);
  await screen.findByText('Busy');
  await pressText('Confirm');
  // The first message has to be gone, or the check further down would find it instead of a second
  // one.
  await waitFor(() => expect(screen.queryByText('Busy')).toBeNull());

  const loads = () => service.callsOf(statisticsOps.incomeByOrder).length;
  const before = loads();
  await voidBill(second!.id);
  // Shows that the second change did cause another attempt. Without this, a missing message would
  // prove nothing.
  await waitFor(() => expect(loads()).toBeGreaterThan(before));
  // An absence cannot be waited for, so a message gets 300 ms to appear.
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  expect(screen.queryByText('Busy')).toBeNull();

  service.reset();
  // The second bill is still in the rows, as the load after its voiding failed. Its disappearance
  // shows that a failure does not stop later updates.
  await act(async () => EventBus.emit('DataChanged'));
  await waitFor(() => expect(screen.queryByText(second!.billno)).toBeNull());
});
