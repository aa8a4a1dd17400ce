import { permissionMap } from '@client/contract/permissions';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';

const period = expect.objectContaining({
  isFromStatistics: true,
  prodate1: expect.stringMatching(/^\d{4}-/),
});
const allShops = { shopId: '0', shopName: 'All shops' };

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
  await act(async () => fireEvent.press(figure));
  expect(currentRoute()).toMatchObject({ name, params });
  if (name !== 'CustomerList') expect(currentRoute().params).toEqual(period);
});

test('a figure does not open a report that the user has no right to', async () => {
  await renderPage('InformationTab', undefined, { withoutRights: [permissionMap.sale.sumData.id] });
  fireEvent.press(await screen.findByTestId('stats_card_sale'));
  await screen.findByText(/ask your manager/);
  expect(currentRoute().name).toBe('InformationTab');
});

test('without the right to statistics only the reports are shown', async () => {
  await renderPage('InformationTab', undefined, { withoutRights: [permissionMap.statistics.id] });
  fireEvent.press(await screen.findByText('Money received'));
  expect(screen.queryByText('Statistics')).toBeNull();
  expect(currentRoute().name).toBe('CollectionDetailsScreen');
});
