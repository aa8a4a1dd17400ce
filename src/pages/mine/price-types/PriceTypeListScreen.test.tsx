import { permissionMap } from '@client/contract/permissions';
import { fireEvent, screen } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';

const openWithout = ({ id }: { id: string }) =>
  renderPage('PriceTypeList', undefined, { login: ENGLISH_LOGIN, withoutRights: [id] });

test('without the right to system parameters, prices can be updated but price types not edited', async () => {
  await openWithout(permissionMap.settings.systemParams);
  fireEvent.press(await screen.findByText('Retail'));
  expect(currentRoute().name).toBe('PriceTypeList');
  expect(screen.queryByText('Add an extra price')).toBeNull();

  fireEvent.press(screen.getByText('Update prices'));
  fireEvent.press(await screen.findByTestId('sync-3'));
  await screen.findByText('Set a price rule before syncing');
  expect(screen.queryByText('This year')).toBeNull();
  fireEvent.press(screen.getByTestId('sync-1'));
  await screen.findByText('This year');
});

test('without the right to edit goods, price types can be edited but prices not updated', async () => {
  await openWithout(permissionMap.goodsManage.edit);
  const row = await screen.findByText('Retail');
  expect(screen.queryByText('Update prices')).toBeNull();
  fireEvent.press(row);
  await screen.findByDisplayValue('2.4');
});
