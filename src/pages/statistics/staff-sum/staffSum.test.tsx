/*
 * Tests the page of one staff member: where its cards and its debt lead, who sees the profit, and
 * what happens when the service refuses. The page is rendered with fixed route parameters, a text
 * is pressed, and the resulting route is compared with the expected one. Failures are prepared on
 * the service before the page opens, so that the first load already meets them.
 */
import { statisticsOps } from '@client/contract/statistics';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';

const period = { prodate1: '2026-01-01', prodate2: '2026-01-31' };
const clerk = { staffId: '103', staffName: 'Emma' };
/**
 * Shop '0' is passed on opening, yet the expected links below contain no shop.
 */
const opened = { ...period, ...clerk, shopId: '0' };
/**
 * Compared with toEqual, so an additional defined parameter in a link would fail the tests as
 * well.
 */
const linkParams = { ...period, ...clerk, deliver: '103', isFromStatistics: true };
const bills = {
  type: 'sale',
  hideSwitch: true,
  filterParams: {
    prodate: { start: '2026-01-01', end: '2026-01-31' },
    deliver: { value: 'Emma', paramValue: '103' },
  },
};

/**
 * Waits until the text is there. The asynchronous act lets the updates that follow the press
 * settle before the caller reads the route.
 */
async function press(target: string) {
  const card = await screen.findByText(target);
  await act(async () => fireEvent.press(card));
}

test.each([
  ['Sales by goods', 'SaleAnalyseDetailsList', { ...linkParams, tabMode: 'byStaff', type: 'byStaff' }],
  ['Sales by customer', 'SaleStaticCustScreen', linkParams],
  ['Sales bills', 'BillCenter', bills],
])('%s opens its page for the staff member, even without figures', async (target, name, params) => {
  // The figures fail here, which shows that the links are built without them.
  await renderPage('StaffSumDetailScreen', opened, {
    beforeOpen: (service) => service.fail(statisticsOps.staff, { code: -1, msg: 'Closed' }),
  });
  await press(target);
  expect(currentRoute()).toMatchObject({ name });
  expect(currentRoute().params).toEqual(params);
});

test('the debt opens all bills of the staff member', async () => {
  await renderPage('StaffSumDetailScreen', opened);
  await press('Debt');
  expect(currentRoute().params).toEqual(bills);
});

test('a user with purchase prices sees the profit and the margin', async () => {
  await renderPage('StaffSumDetailScreen', clerk);
  await screen.findByText('Sales profit');
  await screen.findByText('Profit margin');
});

test('a user without purchase prices sees neither profit nor margin', async () => {
  await renderPage('StaffSumDetailScreen', clerk, { login: '13800000017' });
  // Waits for a figure that doesn't depend on purchase prices. Without it, the next check could
  // pass just because nothing had been rendered yet.
  await screen.findByText('Return rate');
  expect(screen.queryByText(/profit/i)).toBeNull();
});

test.each([
  ['with', {}],
  ['without', { data: undefined }],
])('a refusal %s figures shows its reason, and no figure', async (_, data) => {
  await renderPage('StaffSumDetailScreen', clerk, {
    beforeOpen: (service) => service.change(statisticsOps.staff, { code: 1, msg: 'Closed', ...data }),
  });
  await screen.findByText('Closed');
  // A ratio that is zero or absent in accepted data is shown as '0%', so this text would mean that
  // the refused answer had been used.
  expect(screen.queryByText('0%')).toBeNull();
});
