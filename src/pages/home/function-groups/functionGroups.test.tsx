import { permissionMap } from '@client/contract/permissions';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';

test('a board lists only permitted entries, and opens one with its parameters', async () => {
  const { incomeExpense } = permissionMap.finance;
  await renderPage('Finance', undefined, { withoutRights: [incomeExpense.bills.id, incomeExpense.sum.id] });
  const entry = await screen.findByText('Collect payment');
  expect(screen.queryByText(/Income/)).toBeNull();
  await act(async () => fireEvent.press(entry));
  expect(currentRoute()).toEqual({ name: 'CollectPayment', params: { isFromBill: false } });
});
