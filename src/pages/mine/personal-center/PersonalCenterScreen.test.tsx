/*
 * Opens the personal centre for a test account, picks another shop through the shop row, and waits
 * until both the session and the page show it.
 */
import { container } from '@client/base/container/storeContainer';
import { screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import { UserStore } from '@/core/session/UserStore';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';

test('who may work in several shops moves to another one', async () => {
  await renderPage('PersonalCenter', undefined, { login: ENGLISH_LOGIN });
  const userStore = container.resolve(UserStore);
  // Ids are compared as text, so that 5 and "5" count as one shop and the current shop is not
  // picked by mistake.
  const other = userStore.basicDictModel.invbyuser!.find(
    ({ id }) => String(id) !== String(userStore.user?.invid),
  )!;
  await pressText('Shop');
  await pressText(other.name);
  await waitFor(() => expect(String(userStore.user?.invid)).toBe(String(other.id)));
  await screen.findByText(other.name);
});
