/*
 * Walks the pad's sale bill form from the filter button to the page that lists designers, and
 * checks that the picked name shows in the panel afterwards.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { designers } from '../../../../local-server/seed/styleDictionaries';

test("the pad's filter opens the page of a property, and comes back with the choice", async () => {
  const service = await renderPage('SaleBillForm', undefined, { login: ENGLISH_LOGIN, pad: true });
  const [designer] = service.state.accountSet('7007').table(designers).all();
  fireEvent.press(await screen.findByLabelText(/^Filter/));
  fireEvent.press(await screen.findByTestId('filter_designer'));
  await waitFor(() => expect(currentRoute().name).toBe('GoodsDesignerList'));
  // The panel was hidden when the designer page opened, so the row found next proves that it was
  // shown again with the choice.
  await pressText(designer!.name);
  within(await screen.findByTestId('filter_designer')).getByText(designer!.name);
});
