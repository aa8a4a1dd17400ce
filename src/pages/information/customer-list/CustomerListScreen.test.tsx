/*
 * Renders the customer list against a test service and checks billing, rights and the display of
 * names. Rights are withdrawn per case or follow from the login, and the result is read from the
 * current route or the visible text.
 */
import { customerOps } from '@client/contract/customers';
import { permissionMap } from '@client/contract/permissions';
import { fireEvent, screen } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';

/**
 * The title occurs once per row, so the first match belongs to the first row. The search waits
 * until rows have arrived.
 */
const pressFirst = async (title: string) => fireEvent.press((await screen.findAllByText(title))[0]!);

test('billing from a row opens the sales bill with that customer', async () => {
  await renderPage('CustomerList', undefined);
  await pressFirst('New bill');
  expect(currentRoute()).toMatchObject({
    name: 'SaleBillForm',
    params: { billAgainWithCustomer: true, customerItem: { id: expect.any(String) } },
  });
});

test.each([
  ['New bill', permissionMap.sale.add.id],
  ['Statement', permissionMap.basicMessage.customer.statement.id],
])('"%s" is refused without its right', async (title, right) => {
  await renderPage('CustomerList', undefined, { withoutRights: [right] });
  await pressFirst(title);
  // Waiting for the refusal matters: without it the route check would pass before the press had
  // any effect.
  await screen.findByText(/permission/i);
  expect(currentRoute().name).toBe('CustomerList');
});

test('a customer whose name arrives as a number is shown', async () => {
  await renderPage('CustomerList', undefined, {
    beforeOpen: (service) =>
      service.change(customerOps.list, { dataList: [{ id: '1', dwname: 12345, lastbalance: '0' }] }),
  });
  expect(await screen.findByText('12345')).toBeTruthy();
});

test.each([
  ['the owner, who may edit', '13800000001', 1],
  ['the auditor, who may not', '13800000013', 0],
])('batch actions follow the edit right: %s', async (_, login, count) => {
  await renderPage('CustomerList', undefined, { login });
  // Waits for the rows, since an expected count of 0 would also hold for a page that is still
  // empty.
  await screen.findAllByText('Statement');
  expect(screen.queryAllByText('Batch actions')).toHaveLength(count);
});
