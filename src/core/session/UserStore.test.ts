/*
 * Runs the user store against a local test service and checks three places: the store's own state,
 * the calls that the service recorded, and what was written to device storage. Tests that need a
 * logged-in user begin with `startTestSession`; the others resolve a store without one. Several
 * tests start calls without awaiting them or hold a response back, because the order in which
 * overlapping work finishes is what they check.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { netRequest } from '@client/base/request/netRequest';
import { localStorage } from '@client/base/storage/localStorage';
import { userDataOps } from '@client/contract/userData';
import { AppMode } from '@client/contract/values';
import { secureStore } from '@client/platform/secure-store';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { waitFor } from '@testing-library/react-native';
import { TestService } from '../../../local-server/testing';
import { biometry } from './biometry';
import { holdPrintAddress } from './printAddresses';
import { startTestSession } from './testSession';
import { UserStore } from './UserStore';

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());
beforeEach(() => {
  service.reset();
  // Ends the previous test's session. Personal settings saved on the device outlast this call,
  // which the settings test below relies on.
  clearGlobalData();
});

test('requests have no session id before login, and have it under both names afterwards', () => {
  const before = container.resolve(UserStore).requestCommonParam();
  // Compares key names because `toEqual` on the object would ignore a `sessionid` key whose value
  // is undefined.
  expect(Object.keys(before)).toEqual([
    'productCode',
    'kwProductCode',
    'kwUseFieldNameAlias',
    'doc_sign',
    'deviceType',
    'productVersion',
    'vek_version',
  ]);
  const userStore = startTestSession(service);
  const id = userStore.user?.sessionid;
  expect(userStore.requestCommonParam()).toEqual({ ...before, sessionid: id, sessionId: id });

  // Fires the clear handler at the end of the store's module, which sets both names to undefined
  // in the request parameters.
  clearGlobalData();
  const { sessionid, sessionId } = netRequest.getRequestConfig().commonParams;
  expect([sessionid, sessionId]).toEqual([undefined, undefined]);
});

test('saves of the stored session run in order, and none loses the session id', async () => {
  const userStore = container.resolve(UserStore);
  // None of the three saves is awaited, so they overlap unless the storage queues them. The last
  // one carries no id and must keep 'new' from the second, while its name replaces 'Li'.
  userStore.saveLastUserMessage({ sessionid: 'old', name: 'Li' });
  userStore.saveLastSessionId('new');
  userStore.saveLastUserMessage({ name: 'Wang' });
  await expect(userStore.loadLastUserMessage()).resolves.toEqual({
    name: 'Wang',
    sessionid: 'new',
    sessionId: 'new',
  });
  userStore.clearLastUserMessage();
  await expect(userStore.loadLastUserMessage()).rejects.toThrow();
});

test('a new session id reaches the next request', async () => {
  const userStore = startTestSession(service);
  const { sessionId } = service.login();
  await userStore.changeSessionId(sessionId);
  // Any request would do here; this one shows the common parameters that were rebuilt from the
  // changed user.
  await userStore.loadPriceTypeItems();
  expect(service.callsOf(userDataOps.priceTypes)[0]?.params).toMatchObject({
    sessionid: sessionId,
    sessionId,
  });
  await expect(userStore.loadLastUserMessage()).resolves.toMatchObject({ sessionId });
});

test('a line switch notifies the print clients, even without a user', () => {
  const urls: string[] = [];
  const stop = holdPrintAddress((url) => urls.push(url));
  container.resolve(UserStore).switchServerLine('http://line');
  stop();
  // Comes after `stop`, so this address must not reach the listener and the list keeps one entry.
  container.resolve(UserStore).switchServerLine('http://other');
  expect(urls).toEqual(['http://line/api.do']);
});

test('a setting of the first group is changed in memory, on the device and on the service', async () => {
  const userStore = startTestSession(service);
  // No settings are loaded yet, so the getters give their starting values. The two RFID flags are
  // true only where the platform is not iOS.
  expect(userStore).toMatchObject({
    RFIDBill: true,
    isRFIDManual: true,
    isPDA: false,
    checkGoodsConfirm: true,
  });

  await userStore.loadPersonalSettingMessage();
  expect(userStore).toMatchObject({ RFIDBill: false, scanNum: 1, canShowUnit: true });
  await userStore.setValueByCode('pda_mode', 1);
  // Sets the child with code '5' to 1 and its siblings to 0; `scanNum` then converts that code to
  // the number 5.
  await userStore.chooseOption('scan_num', '5');
  // An unknown code returns before anything is saved, hence two recorded calls and not three.
  await userStore.setValueByCode('unknown', 1);
  expect(service.callsOf(userDataOps.savePersonalSettings)).toHaveLength(2);

  clearGlobalData();
  // The new store has no settings in memory, so the values checked below must come from device
  // storage.
  const next = container.resolve(UserStore);
  await next.loadPersonalSettingMessage();
  expect(next).toMatchObject({ isPDA: true, scanNum: 5 });
});

test('the language changes only after the service has accepted it', async () => {
  const userStore = startTestSession(service);
  await userStore.loadPersonalSettingMessage();
  const before = i18n.locale;
  await userStore.chooseOption('language_preference', 'ru');
  // The service is asked before the language is activated, so this refusal leaves the locale as it
  // was. The failure affects one call; the repeated update goes through.
  service.fail(userDataOps.saveLanguage, { code: -1, msg: 'no' });
  await expect(userStore.updateUserLanguage()).rejects.toThrow('no');
  expect(i18n.locale).toBe(before);

  await userStore.updateUserLanguage();
  expect(service.callsOf(userDataOps.saveLanguage).at(-1)?.params).toMatchObject({ language: 'ru' });
  expect(i18n.locale).toBe('ru');
  // Item names are created when settings load, so this passes only because the update reloads them
  // after the switch.
  expect(userStore.getItemByCodeSync('pda_mode')?.name).toBe('Режим терминала');
});

// The cases follow the order of checks in `horizontalMode`: the extended warehouse mode refuses
// first, then the desktop frame accepts, and only then does the tablet flag matter. The last case
// would be true if the first two checks were swapped.
test.each([
  ['the shop mode on a tablet', AppMode.VEK, 'mobile', true, true],
  ['the shop mode on a phone', AppMode.VEK, 'mobile', false, false],
  ['the desktop frame', AppMode.VEK, 'desktop', false, true],
  ['the extended warehouse mode in the desktop frame', AppMode.WMS_PRO, 'desktop', true, false],
])('two panes: %s', (_, mode, showMode, isTablet, expected) => {
  const { appStore } = container.resolve(UserStore);
  appStore.setCurrentAppMode(mode);
  appStore.setShowMode(showMode);
  jest.replaceProperty(deviceInfoUtil, 'isTablet', isTablet);
  expect(container.resolve(UserStore).horizontalMode).toBe(expected);
  jest.restoreAllMocks();
});

test('passwords are kept in the secure store only, and omitting one keeps the stored one', async () => {
  const userStore = container.resolve(UserStore);
  userStore.setBiometryInfoConfigByUser({ password: 'secret1', hasPwd: true }, '138');
  // An explicit `password: undefined` counts as omitted, so 'secret1' must survive this change.
  userStore.setBiometryInfoConfigByUser({ isOpenBiometry: true, password: undefined }, '138');
  await userStore.saveLastLogInMessage({ code: '138', password: 'secret2' });
  await userStore.saveLastLogInMessage({ code: '138' });
  await expect(userStore.loadLastLogInMessage()).resolves.toEqual({ code: '138', password: 'secret2' });
  // A password is carried over only for the same login code: 138 kept 'secret2' above, but 139
  // must not inherit it.
  await userStore.saveLastLogInMessage({ code: '139' });
  await expect(userStore.loadLastLogInMessage()).resolves.toEqual({ code: '139', password: undefined });

  await biometry.loaded;
  expect(userStore.biometryInfo.configByUser['138']).toMatchObject({
    isOpenBiometry: true,
    password: 'secret1',
  });
  const kept = await localStorage.load({ key: 'biometryInfo' });
  expect(kept).toMatchObject({ configByUser: { '138': { isOpenBiometry: true, hasPwd: true } } });
  // Both test passwords contain this text, so one search covers them. Plain storage keeps just the
  // `hasPwd` flag.
  expect(JSON.stringify(kept)).not.toContain('secret');
  await expect(secureStore.get('password.138')).resolves.toBe('secret1');
});

// Both calls start before either has finished, so they must share one generation; otherwise each
// could find nothing stored and create its own token.
test('the device token is generated once', async () => {
  const [first, second] = await Promise.all([
    container.resolve(UserStore).getDeviceToken(),
    container.resolve(UserStore).getDeviceToken(),
  ]);
  expect(first).toMatch(/^\d{19}$/);
  expect(second).toBe(first);
  await expect(localStorage.load({ key: 'randomTokenOA' })).resolves.toBe(first);
});

// Each value is placed in a group of its own, and the flags combine them differently. For `isPDA`
// a single 1 is enough, so 0, 1 gives true. `isLandscapeListSplit` takes the last item, so 1, 0
// gives false. `checkGoodsConfirm` takes the last 0 or 1, so in 1, 0, 2 it skips the 2 and the 0
// decides.
test.each([
  ['pda_mode', 'isPDA', [0, 1], true],
  ['landscape_list_split', 'isLandscapeListSplit', [1, 0], false],
  ['check_goods_confirm', 'checkGoodsConfirm', [1, 0, 2], false],
] as const)('every item with the code "%s" counts', (code, flag, values, expected) => {
  const userStore = container.resolve(UserStore);
  userStore.setPersonalSetting(values.map((value) => ({ title: '', data: [{ code, name: '', value }] })));
  expect(userStore[flag]).toBe(expected);
});

test("a late response with the previous shop's accounts does not replace those of the user's shop", async () => {
  const userStore = startTestSession(service);
  userStore.user!.invid = '1';
  const releaseLate = service.hold(userDataOps.accounts);
  const late = userStore.loadAccounts();
  // The held request must have reached the service before the second load starts, or the hold
  // could catch the wrong one.
  await waitFor(() => expect(service.callsOf(userDataOps.accounts)).toHaveLength(1));
  userStore.user!.invid = '2';
  await userStore.loadAccounts();
  releaseLate();
  await late;
  // The late answer belongs to shop 1 while the user is in shop 2, so it is dropped. Had it been
  // stored, its shop would not match and `hasAccounts` would be false.
  expect(userStore.hasAccounts).toBe(true);
});
