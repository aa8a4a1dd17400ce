/*
 * Checks on the rendered account list that the add button leads to an empty account form, and that
 * it is missing without the right to add.
 */
import { accountOps } from '@client/contract/accounts';
import { permissionMap } from '@client/contract/permissions';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { ENGLISH_LOGIN as login } from '../../../../../local-server/seed/accounts';

test('an account is added from the list of accounts, with the right to it', async () => {
  const service = await renderPage('AccountListNew', undefined, { login });
  await screen.findAllByText(/City Bank/);
  // The accounts are on the page by now, so the request has been made. An empty `jsonparam` stands
  // for all shops, which is what the store starts with.
  expect(service.callsOf(accountOps.list).at(-1)?.params['jsonparam']).toEqual({});
  fireEvent.press(screen.getByRole('button', { name: 'Add' }));
  await waitFor(() => expect(currentRoute()).toMatchObject({ name: 'AccountAdd', params: undefined }));
});

test('without the right there is no button for it', async () => {
  const withoutRights = [permissionMap.basicMessage.account.add.id];
  await renderPage('AccountListNew', undefined, { login, withoutRights });
  // The missing button proves something only once the list is there; before that it could be
  // absent for a user with the right as well.
  await screen.findAllByText(/City Bank/);
  expect(screen.queryByRole('button', { name: 'Add' })).toBeNull();
});
