/*
 * Renders the home tab inside real navigation and dialog hosts, against a local test service and
 * simulators of the platform. The tests change the service's answers or the user before they open
 * the home, then look at the screen, the recorded requests and the log. The service is shared by
 * the whole file, so it is reset before the tests, and a new session is started for them.
 */
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { accountSetOps } from '@client/contract/accountSets';
import { homeOps } from '@client/contract/home';
import { userDataOps } from '@client/contract/userData';
import { appControl } from '@client/platform/app-control/simulator';
import { deviceLocation } from '@client/platform/location/simulator';
import { logFile } from '@client/platform/log-file/simulator';
import { networkInfo } from '@client/platform/network/simulator';
import { UserActionSvc } from '@client/user-action/UserActionSvc';
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { act, render, screen, waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
// biome-ignore lint/style/noRestrictedImports: the back key is a React Native event
import { DeviceEventEmitter as Toolkit } from 'react-native';
import { printConnection } from '@/core/print/printServices';
import { startTestSession } from '@/core/session/testSession';
import type { UserStore } from '@/core/session/UserStore';
import { TestService } from '../../../../local-server/testing';
import { HomeTab } from './HomeTab';

/**
 * Stands in for the print connection, so the tests can count its calls without a printer.
 */
const printing = {
  connectInForeground: jest.fn(),
  disConnectInBackground: jest.fn(),
  handleRemoteDisconnect: jest.fn(),
  setBlePrintConfig: jest.fn(),
  getPrintConfig: jest.fn(),
  setBleOne2MoreModel: jest.fn(),
};

let service: TestService;
let userStore: UserStore;

// The print connection is filled once with the same mocks, so only their recorded calls need
// clearing between tests.
beforeAll(async () => {
  service = await TestService.start();
  printConnection.fill(() => printing);
});
afterAll(() => service.stop());
beforeEach(async () => {
  service.reset();
  jest.clearAllMocks();
  userStore = startTestSession(service);
  await userStore.loadBasicParamData();
  // A level other than '0' keeps the verification prompt away, so a test that wants the prompt
  // sets '0' itself. This has to follow the loading of the parameters, which would otherwise
  // replace the level.
  runInAction(() => {
    userStore.basicDictModel.crmRealNameLevel = '20';
    userStore.bossPhone = '13812345678';
  });
});

const Tabs = createBottomTabNavigator();
const Empty = () => null;

/**
 * The dialog host stands beside the tabs and inside the providers, so that dialogs and toasts are
 * rendered where the screen queries can find them.
 */
const openHome = () =>
  render(
    <LocalizationProvider>
      <NavigationContainer>
        <Tabs.Navigator screenOptions={{ headerShown: false, animation: 'none' }}>
          <Tabs.Screen name="HomeTab" component={HomeTab} />
          <Tabs.Screen name="TaskTab" component={Empty} />
        </Tabs.Navigator>
        <DialogHost />
      </NavigationContainer>
    </LocalizationProvider>,
  );

const codeLog = () => logFile.entries.map(({ text }) => text);
// A request of the previous test may arrive late, so only this session's requests count.
const releaseCalls = () =>
  service
    .callsOf(homeOps.clientRelease)
    .filter(({ params }) => params['sessionid'] === userStore.user?.sessionid);
/**
 * Waits for the request for the new version, which serves as the sign that the home has begun to
 * load its reminders. Tests that expect nothing to appear need such a point to wait for.
 */
const reminded = () => waitFor(() => expect(releaseCalls()).toHaveLength(1));

const ADVERT = { code: 0, data: { marketUrl: 'https://market/' } };
/**
 * The parameter is unknown so that a test can also send a value of the wrong type, such as the
 * text '1'.
 */
const upgrade = (noticemethod: unknown) => ({ data: { upgradeMsg: { noticemethod, version: '9.1' } } });

// All three reminders are due at once here. The advert must stay away until the verification is
// done, and the new version until the advert is closed.
test('reminders come one after another: the verification, the advert, the new version', async () => {
  runInAction(() => {
    userStore.basicDictModel.crmRealNameLevel = '0';
  });
  service.change(homeOps.advert, ADVERT);
  service.change(homeOps.clientRelease, upgrade(1));
  openHome();
  // The first render also loads the home's modules and opens the local database.
  await screen.findByText('Verify your identity', {}, { timeout: 20_000 });
  expect(screen.getByText("Please verify with the owner's mobile: 138****5678")).toBeTruthy();
  expect(screen.queryByTestId('web-page')).toBeNull();

  // The service pushes a message when the owner has completed the verification.
  act(() => DeviceEventEmitter.emit(EventTypes.AuthStatusChangedEvent));
  await screen.findByTestId('web-page');
  expect(screen.queryByText('Verify your identity')).toBeNull();
  expect(userStore.isAuthored).toBe(true);

  // The void drops the result of hide, so act receives no promise and stays synchronous.
  act(() => void modalPortal.hide());
  await screen.findByText('A new version is here');
  expect(screen.getByText('Version 9.1')).toBeTruthy();
});

test.each([
  ['no advert without an address', homeOps.advert, { data: { marketUrl: '' } }],
  ['no advert when it is refused', homeOps.advert, { ...ADVERT, code: 5 }],
  ['no new version for a text', homeOps.clientRelease, upgrade('1')],
  ['no new version for 3', homeOps.clientRelease, upgrade(3)],
])('nothing is shown: %s', async (_, operation, answer) => {
  service.change(operation, answer);
  openHome();
  await reminded();
  // Absence cannot be awaited, so a dialog shown by mistake gets 100 ms to appear before the
  // queries.
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(screen.queryByTestId('web-page')).toBeNull();
  expect(screen.queryByText('A new version is here')).toBeNull();
});

// The advert's answer is valid, yet it must not appear: a failure of one request holds back the
// reminders as a whole.
test('a failure to load the reminders is reported, and none is shown', async () => {
  service.change(homeOps.advert, ADVERT);
  service.fail(homeOps.clientRelease, { code: -1, msg: 'try later' });
  openHome();
  await screen.findByText('try later');
  expect(screen.queryByTestId('web-page')).toBeNull();
});

test.each([
  ['an owner starts printing and counting', 0, 1],
  ['an auditor, who only looks, does not', 1, 0],
])('%s', async (_, checkAccount, times) => {
  userStore.user = { ...userStore.user, checkAccount };
  // The simulator's counter is not reset between tests, so only the difference counts.
  const before = deviceLocation.requests;
  openHome();
  await reminded();
  expect(printing.getPrintConfig).toHaveBeenCalledTimes(times);
  // One call with the single argument false is recorded as [[false]]; no call at all leaves [].
  expect(printing.setBleOne2MoreModel.mock.calls).toEqual(times ? [[false]] : []);
  expect(deviceLocation.requests - before).toBe(times);
  // The accessible account sets are requested once for both kinds of user, so this does not depend
  // on times.
  expect(service.callsOf(accountSetOps.accessible)).toHaveLength(1);
});

// The home is opened and closed for the first user, and then another one logs in. The product info
// must hold the new session's id, which shows that it is read when needed and not kept from the
// first login.
test('usage time is reported for the user who is logged in at that time', async () => {
  openHome().unmount();
  startTestSession(service, '13800000012').user!.sessionid = 'renewed';
  expect(UserActionSvc.getInstance().productInfo).toMatchObject({ sessionId: 'renewed', sn: '880001002' });
});

test('the network is recorded once, however many logins there are', async () => {
  openHome().unmount();
  openHome();
  // Emptying the array in place removes what opening the home has logged and leaves only the entry
  // of the coming network change.
  logFile.entries.length = 0;
  networkInfo.goOnline({ type: 'cellular', cellularGeneration: '4g', carrier: 'CMCC' });
  expect(codeLog()).toEqual([
    '网络状态变更，当前状态: 【Connected / Network：cellularMobile network：4g / Carrier: CMCC / Internet working：Yes】',
  ]);
});

// The level is '20' here, so no prompt is open. The event must then leave a log entry that ends in
// false, and must not ask the service for the basic parameters again.
test('without a pending reminder the verification is only logged', async () => {
  openHome();
  await reminded();
  // Drops the requests made while the home opened, so that the last check sees only what the event
  // causes.
  service.calls.length = 0;
  act(() => DeviceEventEmitter.emit(EventTypes.AuthStatusChangedEvent));
  expect(codeLog()).toContain('认证成功关闭实名认证弹窗= false');
  expect(service.callsOf(userDataOps.basicParams)).toEqual([]);
});

test('the session follows a server line switch', async () => {
  openHome();
  act(() => DeviceEventEmitter.emit(EventTypes.ServerLineChange, { lineUrl: 'https://line2' }));
  expect(userStore.user?.baseURL).toBe('https://line2');
});

// The second press comes 1501 ms after the first and is too late, so it counts as a new first
// press. The third follows it by exactly 1500 ms and exits, which makes that limit inclusive.
test('two quick presses of the back key exit the client', async () => {
  openHome();
  const now = jest.spyOn(Date, 'now');
  // Moves the clock to the given time, presses the back key and tells whether the client has
  // exited by then.
  const pressAt = (time: number) => {
    now.mockReturnValue(time);
    act(() => Toolkit.emit('hardwareBackPress'));
    return appControl.hasExited;
  };
  expect(pressAt(10_000)).toBe(false);
  expect(screen.getByText('Press back again to leave the app')).toBeTruthy();
  expect(pressAt(11_501)).toBe(false);
  expect(pressAt(13_001)).toBe(true);
  now.mockRestore();
});
