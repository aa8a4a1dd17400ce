import { permissionMap } from '@client/contract/permissions';
import { roleOps } from '@client/contract/roles';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';
import { ENGLISH_LOGIN as login } from '../../../../local-server/seed/accounts';

test('the list needs the right to edit staff', async () => {
  await renderPage('PositionList', undefined, {
    login,
    withoutRights: [permissionMap.basicMessage.staff.edit.id],
  });
  await screen.findByText(/permission/);
  expect(screen.queryByText('Salesperson')).toBeNull();
});

test('the standard prices are saved together by their switch, and singly by their marks', async () => {
  const service = await renderPage('PositionList', undefined, { login });
  fireEvent.press(await screen.findByText('Salesperson'));
  fireEvent.press(await screen.findByText('Data'));
  const group = await screen.findByLabelText('Standard price');
  const thirdPrice = 'Key account';
  fireEvent(group, 'valueChange', false);
  await waitFor(() => expect(screen.queryAllByRole('checkbox', { checked: true })).toEqual([]));
  expect(group.props.accessibilityState.checked).toBe(false);

  fireEvent.press(screen.getByLabelText(thirdPrice));
  await screen.findByRole('checkbox', { checked: true, name: thirdPrice });
  expect(group.props.accessibilityState.checked).toBe(true);
  expect(service.callsOf(roleOps.saveColumns).map(({ params }) => [params.roleid, params.params])).toEqual([
    ['3', { stdprice1: '0', stdprice2: '0', stdprice3: '0', stdprice4: '0', stdprice5: '0' }],
    ['3', { stdprice3: '1' }],
  ]);
});

test('the data rights page offers a retry after a failed load, and keeps its ticks after a failed save', async () => {
  const service = await renderPage('PositionList', undefined, { login });
  service.fail(roleOps.dataRightFunctions, { code: -1, msg: 'Not now' });
  fireEvent.press(await screen.findByLabelText('Salesperson: Data permissions'));
  await screen.findByText('Not now');
  expect(screen.queryByText('Save')).toBeNull();

  fireEvent.press(screen.getByText('Try again'));
  fireEvent.press(await screen.findByRole('checkbox', { name: 'Warehouse' }));
  service.fail(roleOps.saveDataRights, { code: -1, msg: 'Not now' });
  fireEvent.press(screen.getByText('Save'));
  await screen.findByText('Could not save, please try again');

  fireEvent.press(screen.getByText('Save'));
  await screen.findByText('Saved');
  expect(service.callsOf(roleOps.saveDataRights).at(-1)?.params.jsonParam).toMatchObject({
    roleId: '3',
    dataList: [{ depIds: 'sales,1,2' }],
  });
});

test('on a pad, another job role is opened only after a question while the rights of this one have changed', async () => {
  await renderPage('PositionList', undefined, { login, pad: true });
  const openRole = (name: string) => fireEvent.press(screen.getAllByText(name)[0]!);
  await screen.findByText('Salesperson');
  openRole('Salesperson');
  const [right] = await screen.findAllByRole('checkbox');
  const wasGranted = right!.props.accessibilityState.checked;
  fireEvent.press(right!);
  openRole('Trainee');
  await screen.findByText(/not saved/);
  fireEvent.press(screen.getByText('Cancel'));
  expect((await screen.findAllByRole('checkbox'))[0]!.props.accessibilityState.checked).toBe(!wasGranted);
});
