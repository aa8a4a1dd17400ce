/*
 * Checks which data `SyncSvc` reloads after pushed messages, at login and after failures, with its
 * dependencies replaced by mocks. `beforeEach` builds new mocks and a new service, and the tests
 * read the mocks' call lists to see what ran. Events on `EventBus` collect in `announced`, which
 * is emptied in place because the listener stays registered for the whole run.
 */
import { clearGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { EventBus } from '@client/base/events/EventBus';
import { setUpLog } from '@client/base/log/kwlog';
import type { BatchEntry } from '@client/contract/userData';
import { AppLaunchState } from '@/core/session/UserStore';
import type { ConfigMessage } from './configMessages';
import { SyncSvc } from './SyncSvc';

type Calls = Record<string, jest.Mock>;

/** Every method returns its own name. */
const calls = (...names: string[]): Calls =>
  Object.fromEntries(names.map((name) => [name, jest.fn(async () => name as unknown)]));

/**
 * Tests pass `tagOne` both as a number and as a string, and the service has to treat them alike.
 */
const message = (tagOne: string | number, body: object = {}): ConfigMessage => ({
  msgBean: { body, metas: { tagOne } },
});

let user: { roleIds?: string; roleid?: string; invid: string };
let store: Calls;
let session: { launchState: AppLaunchState };
let params: Calls;
let permissions: Calls;
let api: Calls;
let tables: Calls;
let background: Calls;
let svc: SyncSvc;
const announced: unknown[] = [];
const hear = (change: unknown) => announced.push(change);

beforeAll(() => {
  setUpLog({ product: '', uploadUrl: '' });
  EventBus.on('REMOTE_CONFIG_CHANGED', hear);
});
afterAll(() => {
  EventBus.off('REMOTE_CONFIG_CHANGED', hear);
});

// Also ends repeats that are still pending, as the test of failed loads shows, so none runs into
// the next test.
afterEach(clearGlobalData);
beforeEach(() => {
  announced.length = 0;
  // The space after the comma matters: a message for role 5 has to match this list.
  user = { roleIds: '3, 5', invid: '9' };
  store = calls(
    'loadBasicParamData',
    'loadCustomerProps',
    'loadPriceTypeItems',
    'loadAccounts',
    'getSelfView',
    'loadUserShopMessage',
  );
  params = calls(
    'loadSensitiveFieldsParams',
    'loadSystemParams',
    'loadSpecialSystemParams',
    'loadRolesParams',
    'loadSystemParamsOnlySuper',
    'updateRoleParam',
    'updateSensitiveField',
  );
  permissions = calls('loadPermissionIds');
  api = calls('batchRequestApi', 'fetchRolesParams', 'fetchSensitiveFieldsPatch');
  tables = calls('syncDataWithTypes');
  background = calls('startSync');
  // The service sees this very `user` object, so a test changes the session's user by writing to
  // `user`. The store's loaders sit on the same object.
  session = { ...store, user, launchState: AppLaunchState.AppLaunchStateLogOut } as typeof session;
  // The order must match the constructor's parameters. The cast hides a mix-up from the type
  // checker.
  svc = new SyncSvc(
    ...([session, params, permissions, api, tables, background] as unknown as ConstructorParameters<
      typeof SyncSvc
    >),
  );
});

/**
 * Names each called mock once, in alphabetical order. The expected lists must be sorted too, and
 * neither the order nor the number of calls is checked.
 */
const used = (...groups: Calls[]) =>
  groups.flatMap((group) => Object.keys(group).filter((name) => group[name]!.mock.calls.length)).sort();

// Each row holds a title, the pushed messages, the loaders expected to run and the events
// expected. Messages pushed together lead to one event at most: two kinds merge into `all`, and
// one sensitive message without a name widens the reload to every field.
test.each<[string, ConfigMessage[], string[], unknown[]]>([
  [
    'a system parameter',
    [message('126', { code: 'sc_enableSDN' })],
    ['loadSystemParams', 'loadSystemParamsOnlySuper'],
    [{ type: 'sysparam', codes: ['sc_enableSDN'] }],
  ],
  [
    'another tag that names a parameter',
    [message('900', { code: 'wms_mode' })],
    ['loadSystemParams', 'loadSystemParamsOnlySuper'],
    [{ type: 'sysparam', codes: ['wms_mode'] }],
  ],
  ['another tag without one', [message('900')], [], []],
  ['a role that the user has not', [message('155', { roleIds: [7] })], [], []],
  [
    'a matching role beside another',
    [message('155', { roleIds: [5] }), message('155', { roleIds: [7] })],
    ['loadPermissionIds'],
    [{ type: 'permission', codes: [] }],
  ],
  [
    'two kinds',
    [message(156), message('157')],
    ['loadBasicParamData', 'loadCustomerProps', 'loadRolesParams'],
    [{ type: 'all', codes: [] }],
  ],
  [
    'sensitive fields with and without names',
    [message('158', { code: 'purprice' }), message('158')],
    ['loadSensitiveFieldsParams'],
    [{ type: 'sensitive', codes: [] }],
  ],
  ['no message', [], [], []],
])('pushed: %s', async (_, messages, expected, change) => {
  // Without a response, the batch loads nothing.
  api.batchRequestApi!.mockReturnValue(new Promise(() => {}));
  // Has to resolve although the batch request stays open, so a push must not wait for the batch.
  await svc.onSysParamsUpdate(messages);
  expect(used(store, params, permissions, tables)).toEqual(expected);
  expect(announced).toEqual(change);
});

test('accounts, price types and shop details are reloaded with the basic data, and when a push moves the user', async () => {
  // The user stays in shop 9, so new permissions alone must not trigger the batch.
  await svc.onSysParamsUpdate([message('155')]);
  expect(api.batchRequestApi).not.toHaveBeenCalled();
  await svc.onSysParamsUpdate([message('156')]);
  expect(api.batchRequestApi).toHaveBeenCalledTimes(1);
  api.batchRequestApi!.mockClear();

  const alert = jest.spyOn(alertHelper, 'alert').mockImplementation();
  // The move happens inside the permission reload: the mock writes shop 2 into the shared `user`,
  // and the service has to notice the difference afterwards.
  permissions.loadPermissionIds!.mockImplementation(async () =>
    Object.assign(user, { invid: '2', invname: 'Pier' }),
  );
  await svc.onSysParamsUpdate([message('155')]);
  expect(alert.mock.calls).toEqual([[expect.stringContaining('Pier')]]);
  // A warehouse has other parameters than a shop.
  expect(params.loadSystemParams).toHaveBeenCalledTimes(1);
  // A role message alone announces `permission`; the move widens it to `all`.
  expect(announced.at(-1)).toMatchObject({ type: 'all' });
  // The entries must be built after the permissions arrive, or they would still ask for shop 9.
  expect(api.batchRequestApi!.mock.calls[0][1]).toEqual(
    expect.arrayContaining([expect.objectContaining({ invid: '2' }), expect.objectContaining({ pk: '2' })]),
  );
  // The tables know which shop's goods they hold.
  expect(tables.syncDataWithTypes!.mock.calls).toEqual([[expect.arrayContaining(['dres_style']), false]]);

  alert.mockClear();
  const moveTo = (invid: string) => {
    permissions.loadPermissionIds!.mockImplementation(async () => Object.assign(user, { invid }));
    return svc.onSysParamsUpdate([message('155')]);
  };
  // A number here, while `invid` is a string; the two must still match. The choice silences one
  // move only: going to 9 gives no alert, but going to 2 and back to 9 gives two.
  svc.chosenShopId = 9;
  await moveTo('9');
  expect(alert).not.toHaveBeenCalled();
  await moveTo('2');
  await moveTo('9');
  expect(alert).toHaveBeenCalledTimes(2);
});

test('only the named sensitive fields are refreshed', async () => {
  // The second entry has no value and must not reach `updateSensitiveField`.
  api.fetchSensitiveFieldsPatch!.mockResolvedValue({
    dataList: [{ code: 'purprice', val: '0' }, { code: 'x' }],
  });
  // The empty name must be left out of the request, which asks for `purprice` alone.
  await svc.onSysParamsUpdate([message('158', { codes: ['purprice', ''] })]);

  expect(api.fetchSensitiveFieldsPatch).toHaveBeenCalledWith({ codes: 'purprice' });
  expect(params.updateSensitiveField!.mock.calls).toEqual([['purprice', '0']]);
});

test('parameters that affect the goods trigger a background reload of them', async () => {
  // This reload never ends, so the test would time out if the push waited for it.
  tables.syncDataWithTypes!.mockReturnValue(new Promise(() => {}));
  await svc.onSysParamsUpdate([message('126', { code: 'dres_style_pricemode' })]);

  expect(tables.syncDataWithTypes).toHaveBeenCalledWith(
    ['dres_style', 'dres_style_detail', 'dres_style_detail_price'],
    true,
  );
});

test("a user without roles reacts to every role's changes; a failed reload emits no event", async () => {
  // With an empty list the message for role 7 counts, although the same message is ignored for a
  // user with roles 3 and 5.
  user.roleIds = '';
  await svc.onSysParamsUpdate([message('155', { roleIds: [7] })]);
  expect(announced).toHaveLength(1);

  // The push swallows the failure, whereas `onRemoteConfigChanged` passes it on to its caller.
  // Neither announces a change, so the count stays at 1.
  permissions.loadPermissionIds!.mockRejectedValue(new Error('no network'));
  await svc.onSysParamsUpdate([message('155')]);
  expect(announced).toHaveLength(1);
  await expect(svc.onRemoteConfigChanged({ type: 'all' })).rejects.toThrow('no network');
  expect(announced).toHaveLength(1);
});

test('login waits for fresh data, a restored session only for the minimum, and both load the rest afterwards', async () => {
  await svc.syncRequiredData(false);
  expect(permissions.loadPermissionIds).toHaveBeenCalled();
  expect(params.loadSystemParams).toHaveBeenCalledWith(false);
  expect(params.loadSensitiveFieldsParams).toHaveBeenCalledWith(false);
  expect(store.loadBasicParamData).toHaveBeenCalledWith(false);

  // Cleared so that the check below covers the second run only, which must finish without asking
  // for permissions.
  permissions.loadPermissionIds!.mockClear();
  await svc.syncRequiredData();
  expect(store.loadBasicParamData).toHaveBeenLastCalledWith(true);
  expect(permissions.loadPermissionIds).not.toHaveBeenCalled();
  expect(background.startSync).toHaveBeenCalledTimes(2);

  // Logged out, a failed load keeps the background synchronisation from starting, so the count
  // stays at 2. Logged in, the call still rejects but the synchronisation starts, which makes 3.
  store.loadBasicParamData!.mockRejectedValue(new Error('device refused'));
  await expect(svc.syncRequiredData()).rejects.toThrow('device refused');
  expect(background.startSync).toHaveBeenCalledTimes(2);
  // An open session continues with the local data.
  session.launchState = AppLaunchState.AppLaunchStateLogIn;
  await expect(svc.syncRequiredData()).rejects.toThrow('device refused');
  expect(background.startSync).toHaveBeenCalledTimes(3);
});

test('failed loads are repeated until they succeed or the session ends', async () => {
  jest.useFakeTimers();
  session.launchState = AppLaunchState.AppLaunchStateLogIn;
  const loadBasics = store.loadBasicParamData!;
  const loadBatch = api.batchRequestApi!;
  loadBasics.mockRejectedValueOnce(new Error('no network'));
  loadBatch.mockRejectedValueOnce(new Error('no network'));
  // Returns running totals, and the clock carries on between calls: 4 seconds and then 1 more
  // reach the repeat at 5 seconds.
  const callsAfter = async (seconds: number) => {
    await jest.advanceTimersByTimeAsync(seconds * 1000);
    return [loadBasics.mock.calls.length, loadBatch.mock.calls.length];
  };
  await expect(svc.syncRequiredData()).rejects.toThrow('no network');
  expect(await callsAfter(4)).toEqual([1, 0]);
  // The repeated basic load succeeds and lets the batch start. That first batch fails, and its own
  // repeat brings the totals to 2 and 2, where they stay.
  expect(await callsAfter(1)).toEqual([2, 1]);
  expect(await callsAfter(60)).toEqual([2, 2]);
  background.startSync!.mockClear();
  // Call 3 and its repeat, call 4, both fail, so the batch is still at 2 after 6 seconds. Call 5
  // succeeds and the batch follows.
  loadBasics.mockRejectedValueOnce(new Error('no network')).mockRejectedValueOnce(new Error('no network'));
  await expect(svc.syncRequiredData()).rejects.toThrow('no network');
  expect(await callsAfter(6)).toEqual([4, 2]);
  // The synchronisation repeats itself, and each start may ask the user about missing data.
  expect(background.startSync).toHaveBeenCalledTimes(1);
  expect(await callsAfter(60)).toEqual([5, 3]);

  loadBatch.mockRejectedValue(new Error('no network'));
  await svc.batchSyncData();
  // Ends the session while a repeat of the batch is due. The batch total then stays at 4 for 600
  // seconds, though the mock would go on failing.
  clearGlobalData();
  expect(await callsAfter(600)).toEqual([5, 4]);
  jest.useRealTimers();
});

test('a bill does not wait for accounts and rights that are there, while they are fetched again', async () => {
  Object.assign(session, { hasAccounts: true });
  api.batchRequestApi!.mockResolvedValue({ data: { rows: [] } });
  const first = svc.batchSyncData();
  // A promise means that a bill has to wait: accounts exist, but the first batch hasn't answered
  // yet.
  expect(svc.awaitShopData()).toBeDefined();
  await first;
  api.batchRequestApi!.mockReturnValue(new Promise(() => {}));
  await svc.onSysParamsUpdate([message('156')]);
  // The second batch never answers, yet there is nothing to wait for, since the first one
  // delivered data for this shop.
  expect(svc.awaitShopData()).toBeUndefined();
  // What was loaded for shop 9 doesn't count for shop 2, so a bill has to wait again.
  user.invid = '2';
  expect(svc.awaitShopData()).toBeDefined();
});

test('the batch passes each response to its loader, which sends its own request if there is none', async () => {
  // Each row carries its own key as data, so the checks can tell whether a loader got the response
  // meant for it. `qf-1501` comes back without data, to test the fallback.
  api.batchRequestApi!.mockImplementation(async (_: string, entries: BatchEntry[]) => ({
    data: {
      rows: entries.map(({ apiKey }) => ({
        apiKey,
        data: apiKey === 'qf-1501' ? undefined : { dataList: [apiKey] },
      })),
    },
  }));
  await svc.batchSyncData();

  expect(store.loadPriceTypeItems).toHaveBeenCalledWith({ dataList: ['ql-1517'] });
  expect(params.loadRolesParams).toHaveBeenCalledWith({ dataList: ['cs-getroleparam-batch'] });
  expect(store.loadUserShopMessage).toHaveBeenCalledWith(undefined);
  // Shop details are asked for with the user's shop as `pk`. The index ties this check to the
  // entry's place in the batch, so adding an entry before it breaks the test.
  expect(api.batchRequestApi!.mock.calls[0][1][4]).toEqual({ apiKey: 'qf-1501', pk: '9', doc_sign: 1 });
});
