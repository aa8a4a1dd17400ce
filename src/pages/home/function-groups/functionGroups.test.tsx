import { permissionMap } from '@client/contract/permissions';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';

test('a board lists only permitted entries, and opens one with its parameters', async () => {
  const { flow, bills, sum } = permissionMap.finance.incomeExpense;
  await renderPage('Finance', undefined, { withoutRights: [flow.id, bills.id, sum.id] });
  const entry = await screen.findByText('Collect payment');
  expect(screen.queryByText(/Income|Cash flow/)).toBeNull();
  await act(async () => fireEvent.press(entry));
  // A payment without a customer starts with the customer's choice.
  expect(currentRoute().name).toBe('CustomerSelect');
  act(() => masterNavigator.dispatch({ type: 'GO_BACK' }));
  expect(currentRoute()).toEqual({ name: 'CollectPayment', params: { isFromBill: false } });
});
