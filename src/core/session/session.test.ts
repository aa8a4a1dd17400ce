/*
 * Runs the session stores against a local test service and checks what a login loads, what stays
 * in storage for the next launch, and what a logout or a refused device takes away. Tests begin
 * with `startTestSession`, which empties the container, so a store resolved before that call
 * belongs to an earlier session. Where timing matters, a test holds back or changes an answer of
 * the service and waits until the request has arrived there. Storage and the request settings live
 * outside the container, so they can show what outlasts the stores.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { netRequest } from '@client/base/request/netRequest';
import { localStorage } from '@client/base/storage/localStorage';
import { paramOps } from '@client/contract/params';
import { userDataOps } from '@client/contract/userData';
import { DEVICE_REFUSED } from '@client/contract/values';
import { keyValueStore } from '@client/platform/key-value/simulator';
import { reaction } from 'mobx';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { TestService } from '../../../local-server/testing';
import { CacheSvc } from './CacheSvc';
import { DeviceAuthErrorCode } from './DeviceAuthError';
import { endSession } from './endSession';
import { SessionSvc } from './SessionSvc';
import { startTestSession } from './testSession';
import { AppLaunchState, UserStore } from './UserStore';

const SALESPERSON = '13800000005';
const REFUSED = '13800000006';
const PRO = '13800000012';

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());
beforeEach(() => service.reset());

/**
 * Reads the record by its key, past the stores. It rejects when there is none, which is how the
 * tests below see that a session is gone.
 */
const stored = () => localStorage.load({ key: 'lastUserMessage' });

/**
 * The user's own data is loaded first and alone; the other loads then run side by side. If one of
 * them fails, `Promise.all` rejects and the login flag is not set.
 */
async function loadAll(userStore: UserStore) {
  await userStore.loadUserInfo();
  await Promise.all([
    container.resolve(PermissionSvc).loadPermissionIds(),
    container.resolve(BizParamsStore).loadSystemParams(),
    userStore.loadBasicParamData(),
    userStore.loadPriceTypeItems(),
    userStore.loadUserShopMessage(),
    userStore.loadAccounts(),
    userStore.loadCustomerProps(),
  ]);
  userStore.setIsLogin(true);
}

test('a login becomes a session with its rights, parameters and data, stored for the next launch', async () => {
  const userStore = startTestSession(service, '13800000001');
  await loadAll(userStore);

  expect(userStore).toMatchObject({
    isGM: true,
    isProProductMode: false,
    isMultiShop: true,
    isAuthored: true,
  });
  expect(userStore.user).toMatchObject({
    name: expect.any(String),
    shopDetailsMessage: { pk: userStore.user?.invid },
  });
  expect(userStore.user).not.toHaveProperty('globalId');
  expect(userStore.availablePriceTypeItems).not.toHaveLength(0);
  expect(userStore.accountList).not.toHaveLength(0);
  expect(container.resolve(PermissionSvc).hasPermission('34021')).toBe(true);
  expect(container.resolve(BizParamsStore).canChangeShop()).toBe(true);

  const sessionid = userStore.user?.sessionid;
  // Empties the stores, so that the session below can only come from storage, as it does at a
  // launch. The id comes back under both spellings, `sessionid` and `sessionId`.
  clearGlobalData();
  await expect(container.resolve(UserStore).loadLastUserMessage()).resolves.toMatchObject({
    sessionid,
    sessionId: sessionid,
    invid: userStore.user?.invid,
  });
});

test("the login's edition and post determine its permissions", async () => {
  const pro = startTestSession(service, PRO);
  await loadAll(pro);
  expect(pro.isProProductMode).toBe(true);

  // This replaces the first login's stores. The services resolved from the container below
  // therefore belong to the salesperson, not to `pro`.
  const salesperson = startTestSession(service, SALESPERSON);
  await loadAll(salesperson);
  expect(salesperson.isGM).toBe(false);
  expect(container.resolve(BizParamsStore).canChangeShop()).toBe(false);
  expect(container.resolve(PermissionSvc).hasPermission('37012')).toBe(false);
});

test('a rejected device ends the session and leaves no data behind', async () => {
  const userStore = startTestSession(service, REFUSED);
  // Without a stored record, the last expectation would hold even if the rejection removed
  // nothing.
  await userStore.saveLastUserMessage(userStore.user!);

  await expect(userStore.loadUserInfo()).rejects.toMatchObject({
    code: DeviceAuthErrorCode,
    deviceVerifyData: { staffId: userStore.user?.id },
  });
  expect(userStore.launchState).toBe(AppLaunchState.AppLaunchStateLogOut);
  expect(userStore.isDeviceVerified).toBe(false);
  expect(userStore.basicDictModel).toEqual({});
  await expect(stored()).rejects.toThrow();
});

test('a rejection after a cached response also ends the session, and is not cached', async () => {
  const userStore = startTestSession(service);
  await userStore.loadBasicParamData();
  await userStore.saveLastUserMessage(userStore.user!);
  const known = userStore.basicDictModel;

  // The argument is evaluated before the return value is set, so it still reads the real clock.
  // From then on the time stands still 60 seconds ahead, which makes the first response a minute
  // old.
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000);
  const refusal = { errorCode: DEVICE_REFUSED, data: { retData: {} } };
  service.change(userDataOps.basicParams, refusal);
  await userStore.loadBasicParamData(true);
  // The load may resolve with the cached response before the refusal has been handled, so the
  // logout has to be waited for separately.
  await until(() => userStore.launchState === AppLaunchState.AppLaunchStateLogOut);
  now.mockRestore();

  expect(userStore.basicDictModel).toEqual(known);
  await expect(stored()).rejects.toThrow();

  const device = { deviceIdentity: '0123456789abcdef', deviceName: "Ann's phone" };
  // Asks the cache service itself. If the refusal had replaced the cached answer, its `errorCode`
  // would turn up here.
  const answer = await container.resolve(CacheSvc).fetchUserBasicParam(device, undefined, false);
  expect(answer.errorCode).toBeUndefined();
});

// Logout clears both storage and stores, and either may come first. In the second order the
// container has already been emptied, so a new `UserStore` removes the record.
test.each([
  ['the stored session goes first', [(store: UserStore) => store.clearLastUserMessage(), clearGlobalData]],
  ['the stores go first', [clearGlobalData, () => container.resolve(UserStore).clearLastUserMessage()]],
])('a response after logout does not restore the session: %s', async (_, steps) => {
  const userStore = startTestSession(service);
  const release = service.hold(userDataOps.permissions);
  const loading = container.resolve(PermissionSvc).loadPermissionIds();
  // The request must have reached the service before the logout steps run. Otherwise it might be
  // sent after them, and the test would not cover a late response.
  await until(() => service.callsOf(userDataOps.permissions).length === 1);
  for (const step of steps) await step(userStore);
  release();
  await loading;
  // `userStore` is still the instance from before the logout. A new session id given to it now
  // must neither create a stored record nor bring back the `sessionid` request parameter.
  await userStore.changeSessionId('late');
  await expect(stored()).rejects.toThrow();
  expect(netRequest.getRequestConfig().commonParams['sessionid']).toBeUndefined();
});

test('an older response does not overwrite a newer one', async () => {
  const userStore = startTestSession(service);
  const release = service.hold(userDataOps.basicParams);
  const early = userStore.loadBasicParamData();
  // The first request has to arrive before the answer is changed. The second one then completes
  // while the first is still held, so the older request gets its response last.
  await until(() => service.callsOf(userDataOps.basicParams).length === 1);
  service.change(userDataOps.basicParams, { bossPhone: 'new' });
  await userStore.loadBasicParamData();
  release();
  await early;
  expect(userStore.bossPhone).toBe('new');
});

test('another account set gets its own data, even with the same session id', async () => {
  const userStore = startTestSession(service);
  const sessionSvc = container.resolve(SessionSvc);
  const login = service.login();
  // Both rounds apply the same login object and so share one session id. A cache told apart by
  // that id alone could return the first round's data after the second `apply`.
  await sessionSvc.apply(login);
  await userStore.loadBasicParamData(true);
  service.change(userDataOps.basicParams, { bossPhone: 'other' });
  await sessionSvc.apply(login);
  await userStore.loadBasicParamData(true);
  expect(userStore.bossPhone).toBe('other');
});

test('login and logout work when storage is full', async () => {
  const userStore = startTestSession(service);
  // From here on storage fails. The three awaited calls must still resolve, since a rejection in
  // one of them would fail the test. The simulator outlives this test, so the failure is taken
  // back afterwards.
  keyValueStore.failure = new Error('disk full');
  await container.resolve(SessionSvc).keep();
  await userStore.saveLastLogInMessage({ code: '138', password: 'x' });
  await endSession();
  keyValueStore.failure = undefined;
  expect(container.resolve(UserStore).launchState).toBe(AppLaunchState.AppLaunchStateLogOut);
});

test('a changed parameter reaches the rules that screens observe', async () => {
  startTestSession(service);
  const bizParams = container.resolve(BizParamsStore);
  await bizParams.loadSystemParams();
  const seen: [boolean, string | undefined][] = [];
  // A MobX reaction does not run its effect for the initial values, so `seen` starts with the
  // first change. The expression returns a new array each time, which counts as a change, so each
  // later evaluation adds an entry. Exactly two entries mean exactly two evaluations.
  const stop = reaction(
    () => [bizParams.isSaleGroup(), bizParams.getCurrentDeliverModeRoute()] as [boolean, string],
    (rules) => seen.push(rules),
  );

  await bizParams.updateSystemParams([{ code: 'sales_by_group', val: '1' }]);
  // This save goes through the API and not through the store's own update method. The reload on
  // the next line is what brings the change to the observers.
  await bizParams.api.editSystemParams({ code: 'sales_deliver_separate_mode', val: '1' });
  await bizParams.loadSystemParams(false);
  stop();
  expect(seen).toEqual([
    [true, 'SaleBillByOrderList'],
    [true, 'SaleDeliver'],
  ]);

  // After a failed save the store must keep the old value: the group rule stays true although '0'
  // was sent.
  service.fail(paramOps.saveBatch, { code: -1, msg: 'no' });
  await expect(bizParams.updateSystemParams([{ code: 'sales_by_group', val: '0' }])).rejects.toThrow('no');
  expect(bizParams.isSaleGroup()).toBe(true);
});

test('a line switch moves requests, documents and the user together', async () => {
  const userStore = startTestSession(service);
  const [, second] = userStore.user!.vekUrls!;
  userStore.switchServerLine(second!);
  // With this line off, the load below succeeds only if requests have really moved to the other
  // one.
  service.switchOff('vek1');
  await expect(userStore.loadBasicParamData()).resolves.toMatchObject({ fyId: expect.any(String) });
  expect(userStore).toMatchObject({ changeLine: second, user: { baseURL: second } });
});

/**
 * Checks every 5 ms and has no limit of its own. A condition that never becomes true ends with
 * Jest's test timeout.
 */
async function until(condition: () => boolean) {
  while (!condition()) await new Promise((resolve) => setTimeout(resolve, 5));
}
