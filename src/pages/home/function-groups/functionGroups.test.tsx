/*
 * Checks which entries the boards offer under given rights and settings, once through the rendered
 * finance board and otherwise by running `offeredSections` on the tables directly.
 */
import { container } from '@client/base/container/storeContainer';
import { permissionMap } from '@client/contract/permissions';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { financeTable, summaryTable } from './groupTables';
import { offeredSections } from './offeredSections';

test('a board lists only permitted entries, and opens one with its parameters', async () => {
  // These three rights guard the cash flow, the bills and the summary, so without them their
  // titles must be gone while the payment entry stays.
  const { flow, bills, sum } = permissionMap.finance.incomeExpense;
  await renderPage('Finance', undefined, { withoutRights: [flow.id, bills.id, sum.id] });
  const entry = await screen.findByText('Collect payment');
  expect(screen.queryByText(/Income|Cash flow/)).toBeNull();
  await act(async () => fireEvent.press(entry));
  // A payment without a customer starts with the customer's choice.
  expect(currentRoute().name).toBe('CustomerSelect');
  // The customer's choice lies on top of the payment screen; going back uncovers that screen with
  // the payload from the table.
  act(() => masterNavigator.dispatch({ type: 'GO_BACK' }));
  expect(currentRoute()).toEqual({ name: 'CollectPayment', params: { isFromBill: false } });
});

// Two entries for owed goods share a title and differ by style, so a count of 1 also proves that
// they aren't both listed.
test.each([
  [true, 1],
  [false, 0],
])('with separate deliveries %s, the reports list %i analysis of owed goods', (isSeparate, count) => {
  const params = container.resolve(BizParamsStore);
  jest.spyOn(params, 'getUseSaleSeparate').mockReturnValue(isSeparate);
  // Every right is granted, which leaves the setting for separate deliveries as the reason for a
  // missing entry.
  jest.spyOn(params.permissionSvc, 'hasPermission').mockReturnValue(true);
  const titles = summaryTable.pages
    .flatMap(({ sections }) => offeredSections(sections, params))
    .flatMap(({ data }) => data.map(({ title }) => title));
  expect(titles.filter((title) => title === 'Owed goods analysis')).toHaveLength(count);
});

const { basicMessage, finance } = permissionMap;

// Each row grants a single right. The account list appears twice because adding and editing are
// each enough to offer it.
test.each([
  [basicMessage.account.add, 'AccountListNew'],
  [basicMessage.account.edit, 'AccountListNew'],
  [basicMessage.customer.disableTopUp, 'RechargeBillManage'],
  [finance.receivableAdjust.disable, 'ReceivableAdjustBillManage'],
  [finance.dueAdjust.disable, 'DueAdjustManage'],
])('the right %o alone offers %s', (right, page) => {
  const params = container.resolve(BizParamsStore);
  // Any other id is refused, so an entry that needed a second right would be missing from the
  // list.
  jest.spyOn(params.permissionSvc, 'hasPermission').mockImplementation((id) => id === right.id);
  const entries = financeTable.pages
    .flatMap(({ sections }) => offeredSections(sections, params))
    .flatMap(({ data }) => data.map(({ screen: name }) => name));
  // Other entries may be listed as well, since some depend on no right.
  expect(entries).toContain(page);
});
