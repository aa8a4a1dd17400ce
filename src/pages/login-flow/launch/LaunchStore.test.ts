/*
 * Runs the launch against a local test service and checks the launch state, failure text and
 * stored session that it leaves. Before each test the service is reset and the global data and
 * stored session are cleared. A test then usually saves a session, calls `restore` on the
 * container's `LaunchStore` and reads the result from `UserStore`. Stores have to be resolved
 * again after `clearGlobalData` or a switch of account set, because a reference taken earlier
 * belongs to the previous launch.
 */
import { setNetworkConfig } from '@client/base/config/networkConfig';
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { loginOps } from '@client/contract/login';
import { paramOps } from '@client/contract/params';
import { staffOps } from '@client/contract/staff';
import { userDataOps } from '@client/contract/userData';
import { DEVICE_REFUSED } from '@client/contract/values';
import { keyValueStore } from '@client/platform/key-value/simulator';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { sdnSvc } from '@/core/server-lines/sdnSvc';
import { endSession } from '@/core/session/endSession';
import { storedSession } from '@/core/session/storedSession';
import { userOfLogin } from '@/core/session/User';
import { AppLaunchState, UserStore } from '@/core/session/UserStore';
import { TestService } from '../../../../local-server/testing';
import { changeAccountSet } from '../account-set/changeAccountSet';
import { showAuthDeviceQrCode } from '../device-auth/showAuthDeviceQrCode';
import { LaunchStore } from './LaunchStore';

// The automatic mock only records its calls, so a test can take `onAuthSuccess` from the last one
// and run it as if the device had been authorised.
jest.mock('../device-auth/showAuthDeviceQrCode');

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
  setNetworkConfig({ confcServerUrl: `${service.origin}/confc/` });
});
afterAll(async () => {
  // Work that the last test left behind, such as `loadTheRest`, can finish while the service still
  // answers.
  await settled();
  clearGlobalData();
  await service.stop();
});
beforeEach(async () => {
  service.reset();
  clearGlobalData();
  await storedSession.clear();
});

const { AppLaunchStateInit, AppLaunchStateLogIn, AppLaunchStateLogOut, AppLaunchStateIndustry } =
  AppLaunchState;
/**
 * Resolves on each call, so that it reads the current `UserStore` after the global data was
 * cleared.
 */
const launchState = () => container.resolve(UserStore).launchState;
/**
 * Logs in at the service directly and stores the user, as an earlier run of the app would have
 * done.
 */
const leaveSession = (mobile?: string) => storedSession.save(userOfLogin(service.login(mobile)));
/**
 * `restore` does not wait for `loadTheRest`, so tests that depend on it need this fixed wait.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 400));

test('restores the stored session once, however often it is called', async () => {
  await leaveSession('13800000002');
  const store = container.resolve(LaunchStore);
  // Both calls read storage, but `onCheckSession` sets its flag before its first await. The second
  // call therefore returns at once, and one refresh is sent.
  await Promise.all([store.restore(), store.restore()]);
  expect(launchState()).toBe(AppLaunchStateLogIn);
  expect(service.callsOf(loginOps.refreshSession)).toHaveLength(1);
});

test.each([
  ['it responds', 'vek2'],
  ['it does not respond', 'vek1'],
])('tests the last server line while the session is refreshed: %s', async (_, line) => {
  if (line !== 'vek2') service.switchOff('vek2');
  // With no line chosen in `UserStore`, `refreshSession` starts from this `baseURL`, so vek2 is
  // the line under test.
  await storedSession.save({ ...userOfLogin(service.login()), baseURL: `${service.origin}/vek2` });
  const testLine = jest.spyOn(sdnSvc, '_testLine');
  // Holding the response keeps `restore` pending, which proves that the line test starts before
  // the refresh is answered.
  const release = service.hold(loginOps.refreshSession);
  const restored = container.resolve(LaunchStore).restore();
  while (!service.callsOf(loginOps.refreshSession).length) await new Promise(setImmediate);
  expect(testLine).toHaveBeenCalledTimes(1);
  release();
  await restored;
  // Still one call: `apply` receives the running test instead of starting another.
  expect(testLine).toHaveBeenCalledTimes(1);
  expect(container.resolve(UserStore).user?.baseURL).toBe(`${service.origin}/${line}`);
  testLine.mockRestore();
});

test('shows the login page without a session, and the reason if the service ended it', async () => {
  await container.resolve(LaunchStore).restore();
  expect(launchState()).toBe(AppLaunchStateLogOut);

  clearGlobalData();
  // No login issued this id, so the refresh is refused and `onFailure` ends the session, which
  // also has to remove the stored copy.
  await storedSession.save({ sessionid: 'ended', bizUnitId: '7001' });
  await container.resolve(LaunchStore).restore();
  expect(launchState()).toBe(AppLaunchStateLogOut);
  await expect(storedSession.load()).rejects.toBeDefined();
});

test('stays on the launch page when the service is unreachable, and continues on retry', async () => {
  await leaveSession();
  // The launch needs this request before `logInFinished`, so the state stays at Init and the error
  // message goes to `failure`.
  service.fail(paramOps.system, 500, 9);
  const store = container.resolve(LaunchStore);
  await store.restore();
  expect([launchState(), store.failure]).toEqual([AppLaunchStateInit, expect.stringMatching(/./)]);

  service.reset();
  await store.restore();
  expect([launchState(), store.failure]).toEqual([AppLaunchStateLogIn, '']);
});

test('the role decides from the start whether amounts are shown', async () => {
  await leaveSession();
  service.change(paramOps.role, { dataList: [{ code: 'show_money', val: '0' }] });
  // With the batch failing, the expected false has to come from the role value '0' loaded during
  // the launch.
  service.fail(userDataOps.batch, 500, 9);
  await container.resolve(LaunchStore).restore();
  expect(container.resolve(BizParamsStore).isShowMoney()).toBe(false);
});

test('an account without an industry is asked for one after the first screen, unless the user has left', async () => {
  await leaveSession('13800000007');
  await container.resolve(LaunchStore).restore();
  // `loadTheRest` sets the industry state after `restore` has resolved.
  await settled();
  expect(launchState()).toBe(AppLaunchStateIndustry);

  clearGlobalData();
  await leaveSession('13800000007');
  const release = service.hold(userDataOps.basicParams);
  const restored = container.resolve(LaunchStore).restore();
  release();
  await restored;
  // The user leaves before the delayed load has had time to finish, so it must not move the state
  // to the industry step.
  await endSession();
  await settled();
  expect(launchState()).toBe(AppLaunchStateLogOut);
});

test('a rejected device asks for authorisation and then continues with the session', async () => {
  await leaveSession('13800000006');
  await container.resolve(LaunchStore).restore();
  expect(launchState()).toBe(AppLaunchStateLogOut);

  const [{ data, onAuthSuccess }] = jest.mocked(showAuthDeviceQrCode).mock.lastCall!;
  // The details of the rejected device are sent under the session of a second login, which plays
  // the colleague who approves it.
  const colleague = { ...data, sessionid: service.login().sessionId };
  await send(staffOps.allowDevice, colleague);
  await onAuthSuccess();
  expect(launchState()).toBe(AppLaunchStateLogIn);
});

test('the login page still works if the session ends while the device waits for authorisation', async () => {
  await leaveSession();
  service.change(userDataOps.basicParams, { errorCode: DEVICE_REFUSED, data: { retData: {} } });
  await container.resolve(LaunchStore).restore();
  const userStore = container.resolve(UserStore);
  // Ends the session at the service only, so the app learns of it from the next refresh.
  service.state.endSession(userStore.user?.sessionid ?? '');
  await jest.mocked(showAuthDeviceQrCode).mock.lastCall![0].onAuthSuccess();
  // `onFailure` must show an alert here and keep the stores that the open login page uses.
  expect(container.resolve(UserStore)).toBe(userStore);
  expect(launchState()).toBe(AppLaunchStateLogOut);
});

test('switching account set works when storage is full', async () => {
  await leaveSession('13800000002');
  await container.resolve(LaunchStore).restore();
  // The new account set cannot be saved from here on, so the next launch must receive it in
  // memory.
  keyValueStore.failure = new Error('disk full');
  await changeAccountSet({ id: '7002', bizUnitId: '7002', bizTenantSn: '880001001', shortName: '' });
  await container.resolve(LaunchStore).restore();
  // Reset before the assertion, so that a failed expectation does not leave storage broken for
  // later tests.
  keyValueStore.failure = undefined;
  expect([launchState(), container.resolve(UserStore).epid]).toEqual([AppLaunchStateLogIn, '7002']);
});

test('switching account set restarts into it, and a late response restores nothing of the old one', async () => {
  await leaveSession('13800000002');
  await container.resolve(LaunchStore).restore();
  const left = container.resolve(UserStore);
  await changeAccountSet({ id: '7002', bizUnitId: '7002', bizTenantSn: '880001001', shortName: '' });
  expect(launchState()).toBe(AppLaunchStateInit);
  // Saving through the store of the old account set imitates a late response, which must not
  // replace the stored session of 7002.
  await left.saveLastUserMessage(left.user!);

  await container.resolve(LaunchStore).restore();
  expect([launchState(), container.resolve(UserStore).epid]).toEqual([AppLaunchStateLogIn, '7002']);
  // The first launch takes one refresh, so the switch and the launch after it share the other.
  expect(service.callsOf(loginOps.refreshSession)).toHaveLength(2);
  await expect(storedSession.load()).resolves.toMatchObject({ bizUnitId: '7002' });
});
