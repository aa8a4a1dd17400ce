import { container } from '@client/base/container/storeContainer';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import '@/app/start-up/catalogues';
import { master_get_root_state } from '@/core/navigation/masterDetailNav';
import { setMasterNavigator } from '@/core/navigation/masterNavigator';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { HomeFunction } from '@/core/params/catalogues';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { isGranted, isOffered } from './functionRights';
import { handleFunctionItemClick } from './handleFunctionItemClick';
import { OfferedFunctions } from './OfferedFunctions';

const SALES = permissionMap.sale.detail.id;
const CUSTOMERS = permissionMap.basicMessage.customer.detail.id;

const Stack = createStackNavigator();
const Empty = () => null;

const rights = () => ({
  permissionSvc: container.resolve(PermissionSvc),
  bizParamsStore: container.resolve(BizParamsStore),
});
const grant = (...ids: string[]) =>
  act(() =>
    runInAction(() => {
      rights().permissionSvc.permissionIds = ids;
    }),
  );

const show = () =>
  render(
    <LocalizationProvider>
      <NavigationContainer ref={setMasterNavigator}>
        <Stack.Navigator screenOptions={{ headerShown: false, animation: 'none' }}>
          <Stack.Screen name="HomeTab" component={OfferedFunctions} />
          <Stack.Screen name="SaleBillList" component={Empty} />
          <Stack.Screen name="AuthcodeManagerPro" component={Empty} />
        </Stack.Navigator>
        <DialogHost />
      </NavigationContainer>
    </LocalizationProvider>,
  );
const names = () => screen.getAllByRole('button').map(({ props }) => props.testID);
const page = () => master_get_root_state()?.routes.at(-1);

test('a user sees the permitted functions, and each opens its page', () => {
  grant(SALES, CUSTOMERS);
  show();
  expect(names()).toEqual([
    'home_Customer_btn',
    'home_SaleBillList_btn',
    'home_PersonalCenter_btn',
    'home_PrintTemplateScreen_btn',
    'home_Setting_btn',
  ]);
  grant(SALES);
  expect(names()).toEqual([
    'home_SaleBillList_btn',
    'home_PersonalCenter_btn',
    'home_PrintTemplateScreen_btn',
    'home_Setting_btn',
  ]);
  act(() => fireEvent.press(screen.getByText('Sales bills')));
  expect(page()?.name).toBe('SaleBillList');
});

test('only the general manager can authorise logins, on the page for the edition', () => {
  const userStore = container.resolve(UserStore);
  runInAction(() => {
    userStore.user = { roleid: '1', appBits: 2 };
    userStore.basicDictModel = { role_list: [{ id: '1', name: 'Owner', typename: 'gm' }] };
  });
  show();
  act(() => fireEvent.press(screen.getByText('Authorised mobiles')));
  expect(page()).toMatchObject({ name: 'AuthcodeManagerPro', params: { isFirstBind: false } });
});

test.each<[string, Partial<HomeFunction>, boolean, boolean]>([
  ['needs nothing', {}, true, true],
  ['needs a right that the user holds', { permissionKey: SALES }, true, true],
  ['needs another right', { permissionKey: CUSTOMERS }, false, false],
  ['shows what the user may see', { sensitiveField: 'purprice' }, true, true],
  ['shows what he may not see', { sensitiveField: 'profit' }, false, false],
  ['is switched off, but still opens', { systemParamsField: 'usescore' }, true, false],
])('a function that %s', (_, fields, granted, offered) => {
  const item: HomeFunction = { key: 'F', name: 'F', screen: 'CustomerList', ...fields };
  grant(SALES);
  rights().bizParamsStore.sensitiveFieldsMap.set('purprice', { val: '1' });
  expect([isGranted(item, rights()), isOffered(item, rights())]).toEqual([granted, offered]);

  const navigate = jest.fn();
  handleFunctionItemClick(item, { ...rights(), navigation: { navigate }, t: (key) => key });
  expect(navigate).toHaveBeenCalledTimes(granted ? 1 : 0);
});
