/*
 * Prints two bills one after the other, each found by its own search, and checks that each print
 * is given one bill only.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import { PrintSvc } from '@/core/print/PrintSvc';
import { SEPARATE_DELIVERY_LOGIN } from '../../../../local-server/seed/accounts';

test('bills that were printed are not printed again with those of the next search', async () => {
  // Calls back at once, as after a finished print, because the page clears its ticks only in that
  // callback.
  const print = jest
    .spyOn(PrintSvc.prototype, 'printBill')
    .mockImplementation(({ callback }) => callback?.());
  await renderPage('SaleDeliver', undefined, { login: SEPARATE_DELIVERY_LOGIN });
  const listed = await screen.findAllByText(/^XS\d+$/);
  const [first, second] = listed.map((row) => String(row.props['children']));
  await pressText('Print');
  for (const billNo of [first!, second!]) {
    fireEvent.changeText(screen.getByPlaceholderText('Enter bill no.'), billNo);
    await waitFor(() => expect(screen.getAllByText(/^XS\d+$/)).toHaveLength(1));
    await pressText(billNo);
    await pressText(/^Print \(/);
    await pressText('Confirm');
    // The old dialog must be gone, or the next round could press its button.
    await waitFor(() => expect(screen.queryByText('Confirm')).toBeNull());
  }
  // The ids are joined by commas, so a first bill still ticked would make this [1, 2].
  expect(print.mock.calls.map(([{ param }]) => String(param?.['pk']).split(',').length)).toEqual([1, 1]);
});
