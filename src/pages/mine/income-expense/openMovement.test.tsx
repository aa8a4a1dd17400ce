/*
 * Opens a logistics payment from the movements page, checks that its list holds this receipt
 * alone, then voids it and waits until its number is gone.
 */
import { MovementType } from '@client/contract/incomeExpense';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';

test('a payment of a logistics company opens in its list, and a cancelled one leaves the movements', async () => {
  const billtype = MovementType.agencyReceipt;
  await renderPage('IncomeExpenseSumDetails', { id: `1_${billtype}`, billtype, inouttype: '1' });
  const [shown] = await screen.findAllByText(/^DS\d+$/);
  const billno = String(shown?.props['children']);
  fireEvent.press(shown!);
  // The list has found this receipt only.
  await screen.findByText(new RegExp(`^#${billno}`));
  expect(screen.getAllByText(/^#DS/)).toHaveLength(1);

  // Hidden elements are included here and below, so that text on covered screens is found too and
  // its absence is really checked.
  fireEvent.press(screen.getByText('Void', { includeHiddenElements: true }));
  fireEvent.press(await screen.findByText('Confirm'));
  await waitFor(() => expect(screen.queryByText(billno, { includeHiddenElements: true })).toBeNull());
});
