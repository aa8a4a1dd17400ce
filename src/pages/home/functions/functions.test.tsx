/*
 * Tests the functions in two ways: `show` renders the offered functions in a real navigator, and
 * `click` calls the click handler with a fake one. Both read the shared stores of the container,
 * so a test first prepares them with `grant` and `setSession`. Pure URL building is checked
 * without either. The import of the start-up catalogues is there only for its side effects.
 */
import { container } from '@client/base/container/storeContainer';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { toast } from '@client/base/dialogs/toast';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import '@/app/start-up/catalogues';
import { master_get_root_state } from '@/core/navigation/masterDetailNav';
import { setMasterNavigator } from '@/core/navigation/masterNavigator';
import type { HomeFunction } from '@/core/params/catalogues';
import { UserStore } from '@/core/session/UserStore';
import { specialFuncCheckHandler } from '@/hooks/useSpecialFuncPrevCheck/useSpecialFuncPrevCheck';
import { buildCustomReportUrl } from './buildCustomReportUrl';
import { currentRights, isGranted, isOffered } from './functionRights';
import { getFunctionItemsByKeys } from './functionTable';
import { handleFunctionItemClick } from './handleFunctionItemClick';
import { OfferedFunctions } from './OfferedFunctions';

const SALES = permissionMap.sale.detail.id;
const CUSTOMERS = permissionMap.basicMessage.customer.detail.id;

const Stack = createStackNavigator();
const Empty = () => null;

/**
 * Replaces all permissions, so `grant()` without ids takes every right away. `act` lets a list
 * that is already on screen update before the next assertion.
 */
const grant = (...ids: string[]) =>
  act(() =>
    runInAction(() => {
      currentRights().permissionSvc.permissionIds = ids;
    }),
  );
/**
 * Overwrites only the fields that are passed, so the user stays when just `basicDictModel` is
 * given. That object itself is replaced and not merged.
 */
const setSession = (session: Partial<Pick<UserStore, 'user' | 'basicDictModel'>>) =>
  runInAction(() => Object.assign(container.resolve(UserStore), session));

const show = () =>
  render(
    <LocalizationProvider>
      <NavigationContainer ref={setMasterNavigator}>
        <Stack.Navigator screenOptions={{ headerShown: false, animation: 'none' }}>
          <Stack.Screen name="HomeTab" component={OfferedFunctions} />
          <Stack.Screen name="SaleBillList" component={Empty} />
          <Stack.Screen name="AuthcodeManagerPro" component={Empty} />
          <Stack.Screen name="PurchaseBillForm" component={Empty} />
        </Stack.Navigator>
        <DialogHost />
      </NavigationContainer>
    </LocalizationProvider>,
  );
const page = () => master_get_root_state()?.routes.at(-1);

/** Opens an item and returns the navigations and the keys of the toasts. */
function click(item: HomeFunction | undefined, rightsFirst = false) {
  const navigate = jest.fn();
  // `spyOn` returns the existing spy if `show` is already watched, so without `mockClear` the
  // toasts of an earlier `click` would be counted again.
  const shown = jest.spyOn(toast, 'show').mockClear();
  const context = {
    ...currentRights(),
    checkHandler: specialFuncCheckHandler,
    navigation: { navigate },
    rightsFirst,
  };
  // This `t` returns the key, so refusals by the handler itself appear as keys, while
  // `specialFuncCheckHandler` shows translated text. That tells the two sources apart.
  handleFunctionItemClick(item!, { ...context, t: (key) => key });
  return { opened: navigate.mock.calls, toasts: shown.mock.calls.map(([text]) => text) };
}
const itemOf = (key: string) => getFunctionItemsByKeys([key])[0];

test('a user sees the permitted functions, and each opens its page', () => {
  grant(SALES, CUSTOMERS);
  show();
  screen.getByTestId('home_Customer_btn');
  // The right is withdrawn while the page is open, which shows that the list follows the store
  // without being rendered anew by the test.
  grant(SALES);
  expect(screen.queryByTestId('home_Customer_btn')).toBeNull();
  expect(screen.queryByText('Authorised mobiles')).toBeNull();
  act(() => fireEvent.press(screen.getByText('Sales bills')));
  expect(page()?.name).toBe('SaleBillList');
});

test('the general manager authorises logins on the page for the edition', () => {
  setSession({
    user: { roleid: '1', appBits: 2 },
    basicDictModel: { role_list: [{ id: '1', name: 'Owner', typename: 'gm' }] },
  });
  show();
  act(() => fireEvent.press(screen.getByText('Authorised mobiles')));
  expect(page()).toMatchObject({ name: 'AuthcodeManagerPro', params: { isFirstBind: false } });
});

// After the name come the fields added to a plain item, then the expected results of `isGranted`
// and `isOffered`. They differ only in the last row, where the system parameter hides the
// function.
test.each<[string, Partial<HomeFunction>, boolean, boolean]>([
  ['needs nothing', {}, true, true],
  ['needs a right that the user holds', { permissionKey: SALES }, true, true],
  ['needs another right', { permissionKey: CUSTOMERS }, false, false],
  ['needs one of several rights', { permissionKey: [CUSTOMERS, SALES] }, true, true],
  ['shows what the user may see', { sensitiveField: 'purprice' }, true, true],
  ['shows what he may not see', { sensitiveField: 'profit' }, false, false],
  ['is switched off, but still opens', { systemParamsField: 'usescore' }, true, false],
])('a function that %s', (_, fields, granted, offered) => {
  const item: HomeFunction = { key: 'F', name: 'F', screen: 'CustomerList', ...fields };
  grant(SALES);
  currentRights().bizParamsStore.sensitiveFieldsMap.set('purprice', { val: '1' });
  expect([isGranted(item, currentRights()), isOffered(item, currentRights())]).toEqual([granted, offered]);
  // `granted` predicts the navigation, not `offered`, because the click handler asks only
  // `isGranted`.
  expect(click(item).opened).toHaveLength(granted ? 1 : 0);
});

// These rows collect their rights with `anyOf`, so a single right other than the one for details
// has to be enough.
test.each([
  ['TransferInList', permissionMap.transferIn.wait.save],
  ['TransferOutList', permissionMap.transferOut.add],
  ['SaleReturnNoti', permissionMap.returnNotice.add],
  ['Organization', permissionMap.basicMessage.staff.edit],
])('%s is offered to who may do something there, but not see details', (key, { id }) => {
  grant(id);
  expect(isOffered(itemOf(key)!, currentRights())).toBe(true);
});

test('the check that runs first gives the refusal', () => {
  grant();
  // Without `rightsFirst` the check handler refuses first, with it the item's own rights do. The
  // second check is then skipped, so there is exactly one toast.
  expect(click(itemOf('PurchaseBillForm')).toasts).toEqual(["You don't have permission"]);
  expect(click(itemOf('PurchaseBillForm'), true).toasts).toEqual(['askManagerForPermission']);
});

test('the purchase form opens through the choice when the parameter asks for it', async () => {
  grant(permissionMap.purchase.add.id);
  runInAction(() => currentRights().bizParamsStore.systemParamMap.set('prue_save_open_type', { val: '1' }));
  show();
  fireEvent.press(screen.getByTestId('home_PurchaseBillForm_btn'));
  const byHand = await screen.findByText('Choose the goods and enter the quantities');
  // The press has only opened the choice; the page changes after an option is pressed.
  expect(page()?.name).toBe('HomeTab');
  expect(screen.queryByText('Stock in by scanning')).toBeNull();
  act(() => fireEvent.press(byHand));
  expect(page()?.name).toBe('PurchaseBillForm');
});

test('the factory page needs its address, and its session id is not logged', () => {
  grant(permissionMap.purchaseOrder.add.id);
  setSession({ user: { sessionid: 'secret', invid: '2' }, basicDictModel: {} });
  // With no address at all the web row is the one listed, and the click stops before navigating.
  expect(click(itemOf('FactoryNewCollaboration'))).toEqual({ opened: [], toasts: ['factorySystemNotSetUp'] });

  setSession({ basicDictModel: { factoryErpUrlNew: 'https://f.example/' } });
  const log = jest.spyOn(globalThis, 'kwlog');
  const url = expect.stringMatching(
    /^https:\/\/f.example\/vekscmlink\/progress\?.*&sessionId=secret&invId=2&/,
  );
  expect(click(itemOf('FactoryNewCollaboration')).opened).toEqual([
    ['WebView', { title: 'Factory collaboration', url }],
  ]);
  // The page received `sessionId=secret`, but in the log the next parameter follows the equals
  // sign directly.
  expect(log).toHaveBeenLastCalledWith(expect.stringContaining('&sessionId=&invId=2'));

  // With only the old address, the same key leads to the other row, which has no parameters.
  setSession({ basicDictModel: { factoryErpUrl: 'https://old.example/' } });
  expect(click(itemOf('FactoryNewCollaboration')).opened).toEqual([['FactoryCollaboration', undefined]]);
});

// A fixed time of 5 allows the whole path to be compared, with and without a locale.
test.each([
  [['http://a', 'https://b'], 'c', 'ru', '/?_v=5/&locale=ru#/feature-home?', 'https%3A%2F%2Fb'],
  [['http://a'], 'c', undefined, '/?_v=5/#/feature-home?', 'https%3A%2F%2Fc'],
  [undefined, undefined, undefined, '/?_v=5/#/feature-home?', ''],
])('the custom report for the lines %j and the secure host %s', (vekUrls, host, locale, path, baseURL) => {
  expect(buildCustomReportUrl({ vekUrls, sessionid: 's' }, host, 5, locale)).toContain(
    `${path}clientType=mobile&sessionId=s&baseURL=${baseURL}&appName=vek`,
  );
});
