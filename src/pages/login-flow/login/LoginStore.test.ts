/*
 * Tests the login store against a local service that answers real requests, so the request layer
 * and the session stores take part. `openPage` stands for a fresh start of the app: it renews the
 * stores but leaves the device's storage, which is how the tests look at the next launch.
 * `onLogIn` covers a login up to its missing step, and `logInFinished` or `switchAccount`
 * completes it. The tests share one service and one storage, both put back before each test.
 */
import { setNetworkConfig } from '@client/base/config/networkConfig';
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { localStorage } from '@client/base/storage/localStorage';
import { loginOps } from '@client/contract/login';
import { staffOps } from '@client/contract/staff';
import { userDataOps } from '@client/contract/userData';
import { AppMode, AuthType } from '@client/contract/values';
import { AppStore } from '@/core/app/AppStore';
import { DeviceAuthError } from '@/core/session/DeviceAuthError';
import { AppLaunchState, UserStore } from '@/core/session/UserStore';
import type { Login } from '../../../../local-server/seed/accounts';
import { TestService } from '../../../../local-server/testing';
import { LoginErrorCode } from '../LoginError';
import { LoginStore } from './LoginStore';

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
  // The origin is known only after the start, and the stores find the service through this
  // setting.
  setNetworkConfig({ confcServerUrl: `${service.origin}/confc/` });
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});
beforeEach(async () => {
  service.reset();
  // Resetting the service does not reach the device's storage, so a session kept by the previous
  // test is removed here.
  await localStorage.remove({ key: 'lastUserMessage' });
});

/**
 * A rejected load counts as no stored session, so a test can compare with undefined.
 */
const storedSession = () => localStorage.load({ key: 'lastUserMessage' }).catch(() => undefined);

function openPage(account: string): LoginStore {
  // Has to come before the resolve, or the container could return the store of the previous page
  // with its granted login.
  clearGlobalData();
  const store = container.resolve(LoginStore);
  store.setAccount(account);
  return store;
}

function typePassword(account: string, password = '123456'): LoginStore {
  const store = openPage(account);
  store.enterPassword(password);
  return store;
}

/** Adds a login besides the sample ones. */
function addLogin(mobile: string, fields: Partial<Login>): string {
  const { logins } = service.state;
  // Fields that are not given come from the first sample login. The number is returned so that a
  // call can stand directly in a table of cases.
  logins.push({ ...logins[0]!, mobile, ...fields });
  return mobile;
}

/**
 * Gives 'complete' when no step is missing, otherwise the error's code, or its message if it has
 * no code. `logInFinished` is not called, so even a complete login is not stored.
 */
const outcomeOf = (store: LoginStore) =>
  store.onLogIn().then(
    () => 'complete',
    (error) => error.code ?? error.message,
  );

test('a login succeeds or reports its missing step, and is not stored until it is complete', async () => {
  const { chooseAccountSet, chooseDemoAccountSet, chooseTenant } = LoginErrorCode;
  const { staffNotAuthorised, mobileNotAuthorised } = LoginErrorCode;
  const staff = { authType: AuthType.ProAuthType };
  const several = { epids: ['7001', '7002'] };
  // Has several companies and several demo items at once. The store checks the companies first, so
  // the demo items must not be offered.
  const both = {
    epids: ['7001', '7003'],
    erps: ['880001001', '880001002'],
    demos: [
      { devType: AuthType.AuthTypeMain, sn: '880001001' },
      { devType: AuthType.ProAuthType, sn: '880001002' },
    ],
  };
  // The added logins exist before the loop starts, because the calls run while the array is built.
  // A staff login with the demo flag gets the ordinary choice, as the store ignores the flag for
  // staff, and a single company asks for no choice because the store prompts only above one.
  const cases: [string, unknown][] = [
    ['13800000001', 'complete'],
    ['13800000005', 'complete'],
    ['13800000002', chooseAccountSet],
    ['13800000003', chooseTenant],
    ['13800000008', chooseTenant],
    ['13800000004', mobileNotAuthorised],
    [addLogin('13900000001', { ...staff, epids: ['7004'] }), staffNotAuthorised],
    [addLogin('13900000002', { ...several, demo: true }), chooseDemoAccountSet],
    [addLogin('13900000003', { ...several, ...staff, demo: true }), chooseAccountSet],
    [addLogin('13900000004', { erps: ['880001001'] }), 'complete'],
    [addLogin('13900000005', both), chooseTenant],
  ];
  for (const [mobile, outcome] of cases) {
    // The number is on both sides so that a failure shows which case it belongs to.
    expect([mobile, await outcomeOf(typePassword(mobile))]).toEqual([mobile, outcome]);
  }
  expect(await outcomeOf(typePassword('13800000001', 'wrong'))).not.toBe('complete');
  expect(await storedSession()).toBeUndefined();

  // Each key joins a company number and an account set, here 880001001 and 7001.
  await expect(typePassword('13900000005').onLogIn()).rejects.toMatchObject({
    demoItems: undefined,
    allErpItems: [
      { name: '晨曦服饰', accountList: [{ key: '880001001_7001' }] },
      { name: '云裳国际', accountList: [{ key: '880001002_7003' }] },
    ],
  });
  await expect(typePassword('13800000008').onLogIn()).rejects.toMatchObject({
    demoItems: [{ accountList: [{ id: '7001' }] }, { accountList: [{ id: '7003' }] }],
  });
});

// Spaces and hyphens go first, then the prefix: '0086138-0000-0001' becomes '008613800000001' and
// then '13800000001'. In the other order, a prefix broken up by a space would not be recognised.
test.each(['+86 138 0000 0001', '0086138-0000-0001', '138 0000 0001'])(
  'the phone can fill in the number %s',
  (filledIn) => {
    const store = typePassword(filledIn);
    expect([store.account, store.enableLogin]).toEqual(['13800000001', true]);
  },
);

test('the warehouse application needs no maker-account code', async () => {
  const store = typePassword('13800000004');
  // Resolved after the page was opened, so this is the same `AppStore` that the login store reads.
  // In the other mode this number ends with `mobileNotAuthorised`, as the table above shows.
  container.resolve(AppStore).setLoginMode(AppMode.WMS_PRO);
  await expect(store.onLogIn()).resolves.toBe(true);
  container.resolve(AppStore).setLoginMode(AppMode.VEK);
});

test('a chosen account set completes the login, for this run and the next launch', async () => {
  const store = typePassword('13800000002');
  // The rejection is expected: the store fills `epList` just before it throws.
  await store.onLogIn().catch(() => {});
  // Calls `logInFinished` itself, which is why the session is already stored below.
  await store.switchAccount(store.epList[1]!);
  expect(store.userStore).toMatchObject({
    launchState: AppLaunchState.AppLaunchStateLogIn,
    epid: '7002',
    loginType: 'login',
  });
  expect(await storedSession()).toMatchObject({
    sessionid: store.userStore.user?.sessionid,
    bizUnitId: '7002',
  });
});

test('an interrupted choice keeps the number for the next start, and a demo account leaves no state for the next user', async () => {
  const demo = typePassword('13800000008');
  const { demoItems } = await demo.onLogIn().catch((error) => error);
  // The number is saved as soon as the login is granted, before the choice is asked for, so a new
  // page finds it although no account set was chosen.
  await expect(openPage('').userStore.loadLastLogInMessage()).resolves.toMatchObject({ code: '13800000008' });

  const again = typePassword('13800000008');
  await again.onLogIn().catch(() => {});
  await again.switchAccount(demoItems[0].accountList[0], { isDemoAccount: true });
  await expect(again.userStore.getDemoConfig()).resolves.toMatchObject({ isDemoAccount: true });

  const colleague = typePassword('13800000001');
  await colleague.onLogIn();
  // Both logins must have the same user id; otherwise the last check would pass without the demo
  // choice having been overwritten.
  expect(colleague.userStore.user?.id).toBe(again.userStore.user?.id);
  // New stores make sure that the answer is read from the device and not from memory.
  clearGlobalData();
  const userStore = container.resolve(UserStore);
  userStore.user = { id: colleague.userStore.user?.id };
  await expect(userStore.getDemoConfig()).resolves.toEqual({ isDemoAccount: false });
});

test('a login that fails while it loads leads back to the login page, and the next launch there as well', async () => {
  const store = typePassword('13800000001');
  await store.onLogIn();
  // The permissions load before `keep`, so this failure comes before the session would be stored.
  service.fail(userDataOps.permissions, { code: -1, msg: 'down' });
  await expect(store.logInFinished()).rejects.toThrow('down');
  expect(store.userStore.launchState).toBe(AppLaunchState.AppLaunchStateLogOut);
  expect(await storedSession()).toBeUndefined();
});

test('after the device is authorised, the login continues without a second SMS code', async () => {
  const store = openPage('13800000006');
  store.setUsePasswordLogin(false);
  // The second call gets the promise of the first one, so the service sees a single request.
  await Promise.all([store.sendVerifyCode(), store.sendVerifyCode()]);
  expect(service.callsOf(loginOps.sendCaptcha)).toHaveLength(1);
  // The countdown has started, which blocks another code, and the field for the code is open.
  expect([store.enableGetVerifyCode, store.enableEditVerifyCode]).toEqual([false, true]);

  store.setVerifyCode('888888');
  const refusal = await store.onLogIn().catch((error) => error);
  expect(refusal).toBeInstanceOf(DeviceAuthError);
  // Another login authorises the device, with the data that the refusal carried.
  const { sessionId } = service.login('13800000001');
  await send(staffOps.allowDevice, { ...refusal.deviceVerifyData, sessionid: sessionId });
  // True also shows that the granted login was still held; without one, `resumeLogin` resolves to
  // false.
  await expect(store.resumeLogin()).resolves.toBe(true);
  // Stops the countdown, whose timer would otherwise outlive the test.
  store.resetData();
});

test('the countdown follows the clock', () => {
  jest.useFakeTimers();
  const store = openPage('13800000001');
  const resendIn = store.verifyBtnTitle;
  store['countdown'].start(60);
  // Moves the clock without firing timers, like an app that was suspended. With the next second
  // 42.5 of 60 seconds are gone, and the remaining 17.5 are shown as 18. A counter that went down
  // by one per tick would show 59.
  jest.setSystemTime(Date.now() + 41_500);
  jest.advanceTimersByTime(1000);
  expect(store.verifyBtnTitle).toContain('18');
  jest.setSystemTime(Date.now() + 20_000);
  jest.advanceTimersByTime(1000);
  // After 63.5 seconds the button has its first title again, a new code can be requested and no
  // timer is left running.
  expect([store.verifyBtnTitle, store.enableGetVerifyCode, jest.getTimerCount()]).toEqual([
    resendIn,
    true,
    0,
  ]);
  jest.useRealTimers();
});

test('a chat identity is bound on the first SMS login and is sufficient from then on', async () => {
  const anna = { unionid: 'union-anna', openid: 'open-anna', name: 'Anna' };
  const first = openPage('13800000005');
  // False leaves the identity in the store, where `combineWechatAndLogin` picks it up to bind it
  // to the number.
  await expect(first.wechatLogin(anna)).resolves.toBe(false);
  await first.verifyPhoneAndSendCode();
  first.setVerifyCode('888888');
  await first.combineWechatAndLogin();
  await first.logInFinished();
  first.resetData();

  // Opened without a number, so the one checked below can only have come from the service.
  const next = openPage('');
  await expect(next.wechatLogin(anna)).resolves.toBe(true);
  expect(next.userStore.user?.mobile).toBe('13800000005');
});

test('a login without a password keeps the one stored for biometric logins', async () => {
  const mobile = '13800000012';
  const byPassword = typePassword(mobile);
  await byPassword.onLogIn();
  await byPassword.logInFinished();

  const byCarrier = openPage('');
  const onAccepted = jest.fn();
  // The local service takes the number as the carrier's token. No password reaches the store on
  // this way, and the checks below show that the stored one is neither cleared nor replaced.
  await byCarrier.onFlashLogIn(mobile, onAccepted);
  await byCarrier.logInFinished();
  expect(onAccepted).toHaveBeenCalled();
  const userStore = container.resolve(UserStore);
  expect(userStore.biometryInfo.configByUser[mobile]).toMatchObject({ password: '123456', hasPwd: true });
  await expect(userStore.loadLastLogInMessage()).resolves.toEqual({ code: mobile, password: '123456' });
});

test.each([
  ['the first that answers', [], 'vek1'],
  ['the second when the first is dead', ['vek1'], 'vek2'],
  ['the first when all are dead', ['vek1', 'vek2'], 'vek1'],
])("picks a session's server line: %s", async (_, dead, line) => {
  const store = openPage('13800000001');
  const data = service.login('13800000001');
  // Switched off before the session is applied, because that is when a line is picked.
  for (const one of dead) service.switchOff(one);
  await store.setNetWorkDatas(data);
  expect(store.userStore.user?.baseURL).toBe(`${service.origin}/${line}`);
});
