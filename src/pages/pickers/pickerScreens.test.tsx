import { container } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { pressDebounce } from '@client/base/util/PressGuard';
import { customerOps } from '@client/contract/customers';
import { permissionMap } from '@client/contract/permissions';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
// biome-ignore lint/style/noRestrictedImports: the back key is a React Native event
import { DeviceEventEmitter } from 'react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { showPickerPanel } from '@/components/entity-picker/openEntityPicker';
import { SellerApi } from '@/core/api/SellerApi';
import { ShopApi } from '@/core/api/ShopApi';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';

async function press(text: string | RegExp) {
  pressDebounce.lastPressTime = 1;
  const element = await screen.findByText(text);
  await act(async () => fireEvent.press(element));
}

const search = async (text: string, field = 'picker-search') =>
  fireEvent.changeText(await screen.findByTestId(field), text);

test('a single pick goes back and returns one row; a second tap is ignored', async () => {
  const completeHanlder = jest.fn();
  await renderPage('StaffSelect', { completeHanlder, filterIDs: '110' });
  const other = await screen.findByText('李娜');
  expect(screen.queryByText('赵磊')).toBeNull();
  act(() => {
    fireEvent.press(screen.getByText('孙倩'));
    fireEvent.press(other);
  });
  expect(completeHanlder.mock.calls).toMatchObject([
    [[{ id: '109', title: '孙倩', originData: { code: 'Y009' } }]],
  ]);
  expect(currentRoute().name).not.toBe('StaffSelect');
});

test('a search without a match offers to add the customer under that name', async () => {
  await renderPage('CustomerSelect', {});
  await screen.findAllByText(/^[^,]+, \d{3}\s\d{4}\s\d{4}$/);
  await search('Ann Lee');
  await screen.findByText('Nothing found');
  await press('+ Quick add');
  expect(currentRoute()).toEqual({ name: 'CustomerAdd', params: { name: 'Ann Lee' } });
});

test('without the right to add customers there is neither button nor link', async () => {
  await renderPage('CustomerSelect', {}, { withoutRights: [permissionMap.basicMessage.customer.add.id] });
  await search('Ann Lee');
  await screen.findByText('Nothing found');
  expect(screen.queryByText(/^(\+ Quick add|Add)$/)).toBeNull();
});

test('a failed load can be retried, and the preselection cannot be lost meanwhile', async () => {
  const completeHanlder = jest.fn();
  await renderPage(
    'CustomerCateSelect',
    { completeHanlder, canMultiple: true, selectIds: '3' },
    { beforeOpen: (service) => service.fail(customerOps.categories, { code: -1, msg: 'Busy' }) },
  );
  await screen.findByText('Busy');
  for (const button of screen.getAllByText('Confirm')) await act(async () => fireEvent.press(button));
  await waitFor(() => expect(screen.queryByText('Busy')).toBeNull());
  expect(completeHanlder).not.toHaveBeenCalled();
  await press('Try again');
  await press('批发客户');
  await press('Confirm');
  expect(completeHanlder.mock.calls).toMatchObject([[[{ id: '3' }, { id: '1' }]]]);
});

test('the side panel pushes the add page on its own stack, shows saved staff, and closes after the pick', async () => {
  const completeHanlder = jest.fn();
  await renderPage('CustomerList', undefined, { pad: true });
  act(() => showPickerPanel('StaffSelect', { completeHanlder }));
  const panel = within(await screen.findByTestId('side-panel'));
  await search('nobody');
  await panel.findByText('Nothing found');
  expect(panel.queryByText('Back')).toBeNull();

  await container
    .resolve(SellerApi)
    .editSellerMessage({ jsonparam: { name: 'Ann', code: 'Y099', depid: '1', roleids: '3' } });
  await container.resolve(DBSyncSvc).syncDataWithTypes(['hr_staff']);
  act(() => EventBus.emit(EventTypes.SellerDidChangedEvent, {}));
  await panel.findByText('Ann');

  fireEvent.press(panel.getByText('Add'));
  await waitFor(() => expect(panel.queryByText('Ann')).toBeNull());
  expect(currentRoute().name).toBe('CustomerList');
  act(() => DeviceEventEmitter.emit('hardwareBackPress'));
  await press('Ann');
  expect(completeHanlder.mock.calls).toMatchObject([[[{ title: 'Ann' }]]]);
  await waitFor(() => expect(screen.queryByTestId('side-panel')).toBeNull());
});

test('the shop picker reloads after a shop is saved, and picks nothing in sort mode', async () => {
  const completeHanlder = jest.fn();
  await renderPage('ShopSelect', { completeHanlder, options: { showSepStoreData: true } });
  await press('Separate stores');
  expect(screen.queryByText('Sort')).toBeNull();
  await press('Shop');

  await container.resolve(ShopApi).editShopMessage({ jsonparam: { name: 'Outlet' } });
  act(() => EventBus.emit(EventTypes.ShopDidChangedEvent, {}));
  await screen.findByText('Outlet');
  await press('Sort');
  await press('Outlet');
  expect(completeHanlder).not.toHaveBeenCalled();
  await press('Save order');
  await screen.findByText('Sort');
  await press('Outlet');
  expect(completeHanlder.mock.calls).toMatchObject([[[{ title: 'Outlet' }]]]);
});

test('the department picker refuses an empty choice', async () => {
  const callback = jest.fn();
  await renderPage('DepartmentMultiCheck', {
    callback,
    enableMultiSelect: true,
    selectedItems: [{ code: 101, value: '批发组' }],
  });
  await press('批发组');
  await press('Confirm');
  await screen.findByText(/^Please select department$/i);
  expect(callback).not.toHaveBeenCalled();
});

test('a department that a search finds is checked together with its children', async () => {
  const callback = jest.fn();
  await renderPage('DepartmentMultiCheck', { callback, enableMultiSelect: true });
  await screen.findByText('销售部');
  await search('仓储', 'tree-search');
  expect(screen.queryByText('销售部')).toBeNull();
  await press('仓储');
  await press('Confirm');
  expect(callback.mock.calls).toMatchObject([
    [[{ code: '200', value: '仓储部' }, { code: '201' }, { code: '202' }]],
  ]);
});

test('the unit-set editor refuses a repeated unit and a bad factor, and returns the base unit first', async () => {
  const completeHandler = jest.fn();
  await renderPage('UnitSelectManage', {
    isMultipleUnit: true,
    selectParams: { completeHanlder: jest.fn() },
    manageParams: {
      completeHandler,
      units: { paramValue: [{ key: 'unit', unitId: '1', unitName: '件', num: '1' }] },
    },
  });
  await press('Select unit');
  await screen.findByText('包');
  await press('件');
  await screen.findByText('This unit is already in the list');
  await act(async () => fireEvent.press(screen.getAllByText('件')[1]!));
  await press('包');

  const factor = await screen.findByLabelText('Conversion factor');
  fireEvent.changeText(factor, '0');
  expect(screen.getByRole('button', { name: 'Confirm' })).toBeDisabled();
  fireEvent.changeText(factor, '12');
  await press('Confirm');
  expect(completeHandler).toHaveBeenCalledWith(
    [
      { key: 'unit', conversionUnit: '1', show_conversionUnit: '件', conversionCoefficient: '1' },
      { key: 'unit1', conversionUnit: '5', show_conversionUnit: '包', conversionCoefficient: '12' },
    ],
    true,
  );
});
