/*
 * Drives the rendered home and data tabs through the test service, from a press or an outside
 * event to what the user then sees. The first tests follow figures to the pages behind them and
 * check the effect of missing rights. The later ones change something while the screen is open,
 * such as the user's shop, the sales or the language, and wait for the new content. Most waits are
 * for a text or a call, since the data arrives asynchronously.
 */
import { container } from '@client/base/container/storeContainer';
import { setLanguage } from '@client/base/i18n/i18n';
import { homeOps } from '@client/contract/home';
import { permissionMap } from '@client/contract/permissions';
import { statisticsOps } from '@client/contract/statistics';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { changeAppState } from '@/app/testing/changeAppState';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { SyncSvc } from '@/core/sync/SyncSvc';
import { SECOND_SHOP_LOGIN } from '../../../../local-server/seed/accounts';
import { staff } from '../../../../local-server/seed/organisation';

/**
 * Matches the parameters that a report gets from this tab. The start date is checked just for its
 * leading year, so the tests don't depend on the day they run.
 */
const period = expect.objectContaining({
  isFromStatistics: true,
  prodate1: expect.stringMatching(/^\d{4}-/),
});
const allShops = { shopId: '0', shopName: 'All shops' };

// The second column is a testID. An item with its own page has the id of the card and its
// navigateKey in it, so income_profit and income_debtors are two targets within the card income.
test.each([
  ['business', 'stats_card_sale', 'SaleAnalysisForm', { ...allShops }],
  ['business', 'stats_card_income_profit', 'ProfitScreen', { ...allShops }],
  ['business', 'stats_card_income_debtors', 'CustomerList', { ...allShops, debtorsOnly: true }],
  ['customers', 'customers_replenish', 'SaleSumByReplenishment', { ...allShops, tabMode: 'byCustomer' }],
  ['customers', 'customers_notPaid', 'CustomerList', { ...allShops, debtorsOnly: true }],
])('in the section %s, %s opens %s', async (section, target, name, params) => {
  await renderPage('InformationTab', undefined);
  fireEvent.press(await screen.findByTestId(`statistics_${section}`));
  const figure = await screen.findByTestId(target);
  // The asynchronous act lets the work started by the press settle before the route is read.
  await act(async () => fireEvent.press(figure));
  expect(currentRoute()).toMatchObject({ name, params });
  // The list of customers is opened without this check for a period; the other targets are reports
  // and must get one.
  if (name !== 'CustomerList') expect(currentRoute().params).toEqual(period);
});

test('a figure does not open a report that the user has no right to', async () => {
  await renderPage('InformationTab', undefined, { withoutRights: [permissionMap.sale.sumData.id] });
  fireEvent.press(await screen.findByTestId('stats_card_sale'));
  // Waiting for the message proves that the press has been handled. Without it the route could be
  // checked before a wrong navigation had happened.
  await screen.findByText(/ask your manager/);
  expect(currentRoute().name).toBe('InformationTab');
});

test('without the right to statistics only the reports are shown', async () => {
  await renderPage('InformationTab', undefined, { withoutRights: [permissionMap.statistics.id] });
  fireEvent.press(await screen.findByText('Money received'));
  expect(screen.queryByText('Statistics')).toBeNull();
  expect(currentRoute().name).toBe('CollectionDetailsScreen');
});

test('a user who is moved to another shop sees the figures of that shop', async () => {
  const service = await renderPage('InformationTab', undefined, { login: SECOND_SHOP_LOGIN });
  // Looks at the latest call, because the section asks again after the move and the earlier calls
  // still name the old shop.
  const askedShop = () => service.callsOf(statisticsOps.business).at(-1)?.params;
  await waitFor(() => expect(askedShop()).toMatchObject({ jsonParam: { shopId: '2' } }));
  // This changes the service alone. The app learns of the move through the messages passed to
  // SyncSvc below, and the test then expects the next request to name shop 1 instead of 2.
  service.state.accountSet('7007').table(staff).change('105', { depid: '1' });
  const messages = ['155', '156'].map((tagOne) => ({ metas: { tagOne } }));
  await act(() => container.resolve(SyncSvc).onSysParamsUpdate(messages));
  await waitFor(() => expect(askedShop()).toMatchObject({ jsonParam: { shopId: '1' } }));
});

test.each([
  ['HomeTab', homeOps.figures, { salesMoney: '98765' }],
  ['InformationTab', statisticsOps.business, { realSaleSum: '98765' }],
] as const)(
  '%s shows what colleagues have sold while the app was in the background',
  async (route, operation, data) => {
    const service = await renderPage(route, undefined);
    await screen.findByText(/Net sales/);
    // The first request has to be made before the answer is replaced. Otherwise the first load
    // could already bring the new amount, and the test would pass without a reload on return.
    await waitFor(() => expect(service.callsOf(operation)).not.toEqual([]));
    service.change(operation, { data });
    // Both steps are needed, as the reload is expected on the change from background to active.
    // The raw 98765 is then found with its thousands separator.
    changeAppState('background');
    changeAppState('active');
    await screen.findByText(/98,765/);
  },
);

test('the home and the data tab follow a change of the language', async () => {
  await renderPage('HomeTab', undefined);
  await screen.findByText('New sale');
  // Home is visited first, so that its texts have been rendered before the language changes while
  // the data tab is in front.
  fireEvent.press(screen.getByText('Data'));
  await screen.findByText('Net sales');
  await act(() => setLanguage('pt-br'));
  await screen.findByText('Venda líquida');
  // Hidden elements are included to catch English texts left on a screen that stays mounted behind
  // the current one. The anchors restrict the match to whole texts.
  expect(
    screen.queryByText(/^(New sale|Net sales|Business|Statistics)$/, { includeHiddenElements: true }),
  ).toBeNull();
});
