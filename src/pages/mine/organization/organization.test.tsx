/*
 * Runs the organisation, staff and shop code pages against the local server, from presses to the
 * requests and stored records that result. The helpers wait for an element before pressing it and
 * for a route before going on, because pages load asynchronously. Several cases change the
 * server's data or responses midway to show which reloads take place.
 */
import { pressDebounce } from '@client/base/util/PressGuard';
import { permissionMap } from '@client/contract/permissions';
import { shopOps } from '@client/contract/shops';
import { staffOps } from '@client/contract/staff';
import { camera } from '@client/platform/camera/simulator';
import { imagePicker } from '@client/platform/image-picker/simulator';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { showPickerPanel } from '@/components/entity-picker/openEntityPicker';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { staff } from '../../../../local-server/seed/organisation';

const { shop: shopRights, staff: staffRights } = permissionMap.basicMessage;

async function press(name: string | RegExp) {
  // Resets the press guard, which would otherwise ignore presses that follow each other this
  // quickly.
  pressDebounce.lastPressTime = 1;
  // Takes the last match, since a page further down may hold the same text. Icon buttons have no
  // text and are found by their label, such as "More: 王美丽".
  const element = await waitFor(() => screen.queryAllByText(name).at(-1) ?? screen.getByLabelText(name));
  await act(async () => fireEvent.press(element));
}

const goBack = () => act(() => masterNavigator.dispatch({ type: 'GO_BACK' }));

const isOn = (route: string) => waitFor(() => expect(currentRoute().name).toBe(route));

// The person moved is staff member 103 with the code Y003, who starts in shop 1.
test('a staff member who is moved to another shop is listed once, and can be disabled', async () => {
  const service = await renderPage('Organization', undefined);
  await press('王美丽');
  await screen.findByText('Y003');
  // The drop-down needs a layout to open, so the form starts with the other shop.
  // Saving loads it again.
  service.change(staffOps.load, { depid: '2' }, 2);
  await press('Edit');
  await screen.findByText('意法二店');
  await press('Save');
  await isOn('SellerDetail');

  // Both counts are awaited because the two shops reload separately.
  goBack();
  await screen.findByText('Staff: 5');
  await screen.findByText('Staff: 4');
  // The undefined is the first load, which asks for all shops at once. The other two are the old
  // and the new shop, each reloaded once. Sorting puts undefined last whatever the order of the
  // calls.
  expect(
    service
      .callsOf(shopOps.staff)
      .map(({ params }) => params['shopId'])
      .sort(),
  ).toEqual(['1', '2', undefined]);

  await press('More: 王美丽');
  await press('Disable');
  await screen.findByText('Disabled');
  // Looks into the server's table, because the chip alone wouldn't prove that the change was
  // stored.
  expect(service.state.accountSet('7001').table(staff).get('103').delflag).toBe('1');
});

test('the search lists matching staff under their shops, and the organisation reloads after it', async () => {
  const service = await renderPage('Organization', undefined);
  await screen.findByText('王美丽');
  // Focus on the bar of the organisation page opens the search page, whose own field then takes
  // the text.
  fireEvent(screen.getByTestId('list-search'), 'focus');
  fireEvent.changeText(await screen.findByTestId('staff-search'), 'Y005');
  await screen.findByText('Staff: 1');
  // The matching person and their shop are there, and the shop without a match is gone.
  expect(['意法二店', '李娜', '四季青总店'].map((text) => screen.queryAllByText(text).length > 0)).toEqual([
    true,
    true,
    false,
  ]);

  // The name is changed directly on the server, so the app hears nothing of it. Only a reload on
  // return can bring up the new name.
  service.state.accountSet('7001').table(staff).change('101', { name: 'Renamed' });
  goBack();
  await screen.findByText('Renamed');
});

test('a user without the rights is told so, and no page opens', async () => {
  // Takes away editing of shops and every right on staff. The refusals met below have different
  // texts, so each step waits for its own.
  const withoutRights = [shopRights.edit, ...Object.values(staffRights)].map(({ id }) => id);
  const service = await renderPage('Organization', undefined, { withoutRights });
  await press('王美丽');
  await screen.findByText(/permission to view/);
  await press('More: 四季青总店');
  await press('Edit');
  await screen.findByText(/permission to edit/);
  expect(currentRoute().name).toBe('Organization');

  act(() =>
    masterNavigator.navigate('AuthDevicePage', {
      device: { deviceIdentity: 'd', staffId: '104', epid: '7001' },
    }),
  );
  await screen.findByText(/You don't have permission~/);

  // The form is opened directly, past the buttons that check rights. It still loads the person,
  // and the refusal comes on saving, before any request is sent.
  act(() => masterNavigator.navigate('SellerAdd', { id: '103' }));
  await screen.findByDisplayValue('王美丽');
  await press('Save');
  await screen.findByText(/permission, please ask/);
  expect(service.callsOf(staffOps.save)).toEqual([]);
});

test('the staff form shows a failed load, and stays open for a caller with a handler', async () => {
  const completeHandler = jest.fn();
  await renderPage(
    'SellerAdd',
    { id: '103', completeHandler },
    { beforeOpen: (service) => service.fail(staffOps.load, { code: -1, msg: 'Busy' }) },
  );
  // The first load fails, and the retry fetches the record that is then saved unchanged.
  await press('Try again');
  await press('Save');
  await waitFor(() =>
    expect(completeHandler).toHaveBeenCalledWith({
      id: '103',
      name: '王美丽',
      mobile: '13800000005',
      depid: '1',
    }),
  );

  // The menu can still be used after saving, which shows that the form didn't close.
  await press('More');
  await press('Change password');
  await isOn('PasswordModifySeller');
  expect(currentRoute().params).toEqual({
    code: 'Y003',
    name: '王美丽',
    phone: '13800000005',
    userId: '103',
  });
});

test('a staff member is added inside the pad’s picker, with the searched name and a required position', async () => {
  await renderPage('CustomerList', undefined, { pad: true });
  act(() => showPickerPanel('StaffSelect', { completeHanlder: jest.fn() }));
  // The customer list stays on screen beside the picker, so the queries are limited to the panel.
  const panel = within(await screen.findByTestId('side-panel'));
  fireEvent.changeText(await panel.findByTestId('picker-search'), 'Vera');
  await press(/^\+ /);
  await panel.findByText('Save');
  // The first attempt has the name from the search but no position, and must be refused with a
  // message.
  await press('Save');
  await screen.findByText("Job role can't be empty", { includeHiddenElements: true });

  await press(/^Job role\*/);
  await press('销售员');
  await press('Confirm');
  const save = await panel.findByText('Save');
  // The button ignores a second press within a second.
  const later = Date.now() + 2000;
  // The clock is moved for this one press and restored at once, so the waits that follow run on
  // real time.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(later);
  fireEvent.press(save);
  clock.mockRestore();
  // The code of the new staff member appears within the panel, so saving didn't leave the picker.
  await panel.findByText('Y011');
  expect(panel.getByText('Vera')).toBeTruthy();
});

test('the centre picture of a code needs the camera permission, and is cropped', async () => {
  await renderPage('EditShopQRCode', { completeHandler: jest.fn() });
  // The simulator refuses the camera first. Confirm closes the message, and the same button then
  // works once the refusal is lifted.
  camera.failure = 'denied';
  await press('Centre picture');
  await screen.findByText(/allow the camera/);
  await press('Confirm');

  camera.failure = undefined;
  await press('Centre picture');
  await press('Choose from album');
  // The crop is requested by one side length, so the picture comes out square.
  await waitFor(() => expect(imagePicker.lastCrop).toEqual({ side: 300, quality: 0.8 }));
});
