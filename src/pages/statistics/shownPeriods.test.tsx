/*
 * Checks which period statistics pages show at first, which dates they send to the service, and
 * whether a choice made on one tab carries over to a tab opened later. Each test renders a page by
 * its route, presses texts where needed, and reads the parameters of the first recorded call of an
 * operation. Where a label stands for the period, the label and the request are checked together,
 * so that the two can't drift apart.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { customerBalanceOps } from '@client/contract/balances';
import { purchaseSumOps } from '@client/contract/purchaseSums';
import { saleSumOps } from '@client/contract/saleSums';
import { statisticsOps } from '@client/contract/statistics';
import { screen, waitFor } from '@testing-library/react-native';
import { View } from 'react-native';
import { pressLater, pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';

/**
 * Both ends count, so going back 29 days gives a period of 30: if today is the 30th, it runs from
 * the 1st to the 30th.
 */
const days = { prodate1: dateUtil.transferDaySinceToday(29), prodate2: dateUtil.currentDate() };

test.each([
  [
    'SaleReturnTable',
    {
      'By shop': 'returnsByShop',
      'By style no.': 'returnsByStyle',
      'By customer': 'returnsByCustomer',
      'By salesperson': 'returnsByStaff',
    },
  ],
  ['TakeGoodsAnalysisForm', { 'By customer': 'marketByCustomer', 'By style no.': 'marketByStyle' }],
  ['SaleSumByReplenishment', { 'By customer': 'repeatByCustomer', 'By style no.': 'repeatByStyle' }],
] as const)('each list of %s shows its period, which is the last 30 days at first', async (route, tabs) => {
  const service = await renderPage(route, undefined);
  // The tabs are opened in turn on the same page. Each has an operation of its own, so the first
  // call of that operation belongs to the tab's first load.
  for (const [tab, operation] of Object.entries(tabs)) {
    await pressText(tab);
    await waitFor(() => expect(service.callsOf(saleSumOps[operation])[0]?.params).toMatchObject(days));
    screen.getByText('Last 30 days');
  }
});

test('a tab that is opened later takes the period that was chosen in the one before', async () => {
  // Jest does no layout, and the dates open below their place in the search bar.
  jest
    .spyOn(View.prototype as unknown as View, 'measureInWindow')
    .mockImplementation((report) => report(0, 100, 100, 40));
  const service = await renderPage('SaleReturnTable', undefined);
  await pressText('Last 30 days');
  await pressText('Yesterday');
  await pressText('Confirm');
  await pressText('By customer');
  // One day before today. It is expected at both ends, because the chosen period is a single day.
  const yesterday = dateUtil.transferDaySinceToday(1);
  await waitFor(() =>
    expect(service.callsOf(saleSumOps.returnsByCustomer)[0]?.params).toMatchObject({
      prodate1: yesterday,
      prodate2: yesterday,
    }),
  );
});

test.each([
  ['SaleWellTable', saleSumOps.bestSellers],
  ['SaleSumByMoney', saleSumOps.takings],
  ['SaleSumByStyleCode', saleSumOps.byStyleCode],
  ['IncomeTableByOrder', statisticsOps.incomeByOrder],
  ['CustomerOpenSheet', customerBalanceOps.billing],
] as const)('%s shows its period, which is today at first', async (route, operation) => {
  const service = await renderPage(route, undefined);
  // Waits for a call to exist, because the next line reads the first one without a check.
  await waitFor(() => expect(service.callsOf(operation)).not.toHaveLength(0));
  // The operations carry their filters in different places: under jsonparam, under jsonParam, or
  // directly among the parameters. A wrapper may also be a JSON string, which is parsed before the
  // dates are compared.
  const { jsonparam, jsonParam, ...params } = service.callsOf(operation)[0]!.params;
  const filters = jsonparam ?? jsonParam;
  const today = dateUtil.currentDate();
  expect(typeof filters === 'string' ? JSON.parse(filters) : (filters ?? params)).toMatchObject({
    prodate1: today,
    prodate2: today,
  });
  screen.getByText('Today');
});

test('a tab that is opened later has no period either, if the filter of the one before was set to all dates', async () => {
  const service = await renderPage('PurchaseOrderAnalysisTable', undefined);
  pressLater(await screen.findByLabelText('Filter'));
  await pressText('All');
  await pressText('Confirm');
  await pressText('By shop');
  // The call must have been made before its parameters can be checked for a missing date.
  await waitFor(() => expect(service.callsOf(purchaseSumOps.ordersByShop)).not.toEqual([]));
  expect(service.callsOf(purchaseSumOps.ordersByShop)[0]?.params).not.toHaveProperty('prodate1');
});
