/*
 * Goes from the picker to the goods form twice within one match, first leaving it unsaved and then
 * saving, so the second half relies on the picker that the first brought back.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';

test('the picker returns when no style was saved, and a saved style is matched at once', async () => {
  await renderPage('SelvoMatch', { code: 'SELVO:7002.800044' });
  await pressText(/^To match/);
  // The last row is a style that the company lacks.
  await pressText('Match');
  await pressText('New style');
  await waitFor(() => expect(currentRoute().name).toBe('GoodsForm'));
  await screen.findByDisplayValue('HZ105');
  // Leaving the form unsaved raises a question, and the picker returns only after it is confirmed.
  await act(async () => masterNavigator.dispatch({ type: 'GO_BACK' }));
  await screen.findByText(/not saved/);
  await pressText('Confirm');
  await screen.findByText('Your goods');

  await pressText('New style');
  await waitFor(() => expect(currentRoute().name).toBe('GoodsForm'));
  await screen.findByDisplayValue('HZ105');
  await pressText('Save');
  // The count shows that saving was enough: no row was picked by hand.
  await screen.findByText('Still to match: 3');
});
