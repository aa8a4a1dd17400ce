/*
 * Tests how push messages reach the app and how the device registers, with simulated push, chat
 * and log platforms and a local server. One subscriber, added once, collects what is dispatched
 * into variables that are renewed before each test. Tests about messages begin with `startKnown`,
 * which sets an identity by hand and uses fake timers; those about registration use real responses
 * and wait for them.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { LogTypeEnum } from '@client/base/log/loganLogger';
import type { ServerResult } from '@client/contract/operation';
import { pushOps } from '@client/contract/push';
import { customerChat } from '@client/platform/customer-chat/simulator';
import { logFile } from '@client/platform/log-file/simulator';
import { push } from '@client/platform/push/simulator';
import { waitFor } from '@testing-library/react-native';
import { printConnection } from '@/core/print/printServices';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../local-server/testing';
import { MessageSvc } from './MessageSvc';
import type { PushMessage } from './PushMessage';
import { pushMessageDispatcher } from './pushMessageDispatcher';

const ME = 123_456_789;

let service: TestService;
let messageSvc: MessageSvc;
let dispatched: PushMessage[];
let authChanges: number;
const handleRemoteDisconnect = jest.fn();

beforeAll(async () => {
  service = await TestService.start();
  // Only the one method that `MessageSvc` calls is supplied, hence the cast.
  printConnection.fill(() => ({ handleRemoteDisconnect }) as never);
  // Subscribed once for all tests, so they rely on the subscription surviving `destroy`, which
  // both `start` and `stop` call. The callback reads `dispatched` at the time of the message and
  // thus fills the current test's array.
  pushMessageDispatcher.subscribe(
    () => true,
    (messages) => dispatched.push(...messages),
  );
  DeviceEventEmitter.addListener('AuthStatusChangedEvent', () => {
    authChanges += 1;
  });
});
afterAll(() => service.stop());
beforeEach(() => {
  service.reset();
  jest.clearAllMocks();
  dispatched = [];
  authChanges = 0;
  push.clientId = 'device-1';
  push.vendor = undefined;
  startTestSession(service);
  // Resolved anew after the session has started, not kept from the previous test.
  messageSvc = container.resolve(MessageSvc);
});
afterEach(() => {
  // Removes the listeners, so that this instance doesn't also receive the next test's messages.
  messageSvc.stop();
  jest.useRealTimers();
});

/** Waits for registrations, which `MessageSvc` does not await. */
const registered = (count: number) =>
  waitFor(() => {
    // The token's identity is requested only after the client id has been uploaded, so the number
    // of calls alone would let a test go on too early.
    expect(service.callsOf(pushOps.registerClient)).toHaveLength(count);
    expect(messageSvc.userInfo.userEmbGuidOA).not.toBe(0);
  });
const message = (bizType: number, fields: object = {}, guid: unknown = ME) => ({
  to: { guid },
  msgBean: { bizType, ...fields },
});

/** Starts listening, with identities already known. */
function startKnown() {
  // Fake timers must be in place before the first offline message sets up its pause.
  jest.useFakeTimers();
  push.clientId = '';
  messageSvc.start();
  // Assigned directly, so that messages can be delivered without waiting for a registration.
  messageSvc.userInfo.userEmbGuid = ME;
}

// The last column is the number of dispatched messages. The rows with 0 matter because
// `deviceEmbGuid` is still 0 in this test and would match if unset identities counted.
test.each<[string, unknown, number]>([
  ['the number of a text', 55, 1],
  ['the text of a number', String(ME), 1],
  ['another user', ME + 1, 0],
  ['nobody', '', 0],
  ['0, which an identity is until it is known', 0, 0],
  ['"0"', '0', 0],
])('accepts a message addressed to this user: %s', (_, guid, taken) => {
  startKnown();
  messageSvc.userInfo.userEmbGuidOA = '55';
  push.deliver(message(0, {}, guid));
  expect(dispatched).toHaveLength(taken);
});

test('disconnects from a print station immediately, unless the request arrived while the client was not running', () => {
  startKnown();
  push.deliver(message(400, { pushId: 'p1' }));
  push.deliver(message(400, { pushId: 'p2' }), { offLine: true });
  push.emit('receiveRemoteNotification', { type: 'apns', userInfo: { disconnect: '1', pushId: 'p3' } });
  // "p2" is missing because it was offline, although it is still dispatched. "p3" is the reverse:
  // it arrives as a system notification, disconnects and is not dispatched.
  expect(handleRemoteDisconnect.mock.calls).toEqual([['p1'], ['p3']]);
  expect(dispatched).toMatchObject([
    { msgBean: { pushId: 'p1' } },
    { msgBean: { pushId: 'p2' }, offLine: true },
  ]);
});

// Messages "1", "2", "4" and "5" share a subject through `val` "a"; "3" has its own. At 0 ms "1"
// goes out. At 500 ms "2" is held, while "3" goes out as the first of its subject. At 3000 ms "4"
// replaces "2" and restarts the pause, which ends at 6000 ms.
test('of several offline messages, the first is dispatched immediately and the last after a pause', () => {
  startKnown();
  const deliver = (time: string, val: string) =>
    push.deliver(message(152, { time, body: { val } }), { offLine: true });
  const times = () => dispatched.splice(0).map(({ msgBean }) => msgBean.time);

  deliver('1', 'a');
  expect(times()).toEqual(['1']);
  jest.advanceTimersByTime(500);
  deliver('2', 'a');
  deliver('3', 'b');
  expect(times()).toEqual(['3']);
  jest.advanceTimersByTime(2500);
  deliver('4', 'a');
  jest.advanceTimersByTime(2999);
  // 5999 ms after the first message, one short of the end of the pause.
  expect(times()).toEqual([]);
  jest.advanceTimersByTime(1);
  expect(times()).toEqual(['4']);
  // One event each for "1", "3" and "4"; the replaced "2" causes none.
  expect(authChanges).toBe(3);
  // The pause is over, so this counts as a first message again.
  deliver('5', 'a');
  expect(times()).toEqual(['5']);
});

test('each role that was changed while the client was not running is reported', () => {
  startKnown();
  for (const role of [3, 5, 7]) {
    push.deliver(message(155, { metas: { tagOne: '155' }, body: { roleIds: [role] } }), { offLine: true });
  }
  // After the pause nothing is dispatched a second time, since each role came only once.
  jest.advanceTimersByTime(3000);
  expect(dispatched.map(({ msgBean }) => msgBean.body?.roleIds)).toEqual([[3], [5], [7]]);
});

test('the device is registered once for each id and push service', async () => {
  push.vendor = { cid: 'phone-1', pushChannelCode: 'fcm' };
  messageSvc.start();
  await registered(2);
  // This id is registered and its identities are known, so only "device-2" adds a call, which
  // makes three.
  push.emit('registeClientId', 'device-1');
  push.emit('registeClientId', 'device-2');
  await registered(3);
  expect(service.callsOf(pushOps.registerClient).map(({ params }) => params)).toMatchObject([
    { cid: 'device-1', pushChannelCode: 'getui' },
    { cid: 'phone-1', pushChannelCode: 'fcm' },
    { cid: 'device-2', pushChannelCode: 'getui' },
  ]);

  // A second `start` without a `stop` in between must not double the listeners: the message
  // arrives once.
  messageSvc.start();
  push.deliver(message(0, {}, messageSvc.userInfo.userEmbGuid));
  expect(dispatched).toHaveLength(1);
  messageSvc.stop();
  push.deliver(message(0, {}, messageSvc.userInfo.userEmbGuid));
  expect(dispatched).toHaveLength(1);
});

test("the device token's identity is requested once per user, and a response without one is a failure", async () => {
  // Each call begins a session and resolves the service again, so an identity can come only from
  // storage or from the server, not from the previous instance.
  const save = (mobile: string) => {
    startTestSession(service, mobile);
    messageSvc = container.resolve(MessageSvc);
    return new Promise((resolve) => messageSvc.saveTokenGuid(resolve));
  };
  // First a response without an identity, then an error. Neither may be stored as success, so the
  // third attempt still asks the server and gets one.
  service.change(pushOps.registerToken, { userEmbGuid: '' } as ServerResult & Record<string, unknown>);
  expect(await save('13800000004')).toBe(false);
  service.fail(pushOps.registerToken, { code: -1, msg: 'busy' });
  expect(await save('13800000004')).toBe(false);
  expect(await save('13800000004')).toBe(true);
  const { userEmbGuidOA } = messageSvc.userInfo;

  // Clears the recorded calls; the empty list below then proves that the identity came from
  // storage.
  service.reset();
  expect(await save('13800000004')).toBe(true);
  expect(messageSvc.userInfo.userEmbGuidOA).toBe(userEmbGuidOA);
  expect(service.callsOf(pushOps.registerToken)).toEqual([]);

  // Another user must not be given the identity stored for the first.
  expect(await save('13800000012')).toBe(true);
  expect(messageSvc.userInfo.userEmbGuidOA).not.toBe(userEmbGuidOA);
});

test('an unreadable message is logged and ignored', () => {
  startKnown();
  logFile.entries.length = 0;
  // Three ways to be unreadable: broken JSON, no addressee, and an addressee without a `msgBean`.
  // Each leaves one entry in the crash log and nothing else.
  push.emit('receiveRemoteNotification', { payload: '{' });
  push.deliver({ msgBean: { bizType: 152 } });
  push.deliver({ to: { guid: ME } });
  const crashes = logFile.entries.filter(({ category }) => category === LogTypeEnum.CrashLog);
  expect(crashes.map(({ text }) => text.startsWith('消息解析错误：'))).toEqual([true, true, true]);
  expect([dispatched, authChanges]).toEqual([[], 0]);
});

test('opens the support chat, or says that this device has none', async () => {
  const alert = jest.spyOn(alertHelper, 'alert').mockImplementation(() => {});
  messageSvc.showChatScreen();
  // The first call finds a chat, the second doesn't. The failure arrives as a rejected promise, so
  // the alert has to be awaited.
  customerChat.isThere = false;
  messageSvc.showChatScreen();
  await waitFor(() => expect(alert).toHaveBeenCalledTimes(1));
  expect(customerChat.opened).toEqual([{ title: 'Customer service', appName: 'Shop app' }]);
});

test('a tapped non-chat notification keeps its tag and title', () => {
  startKnown();
  push.emit('clickRemoteNotification', { tagOne: '89', title: 'Low stock' });
  expect(dispatched).toEqual([
    { clicked: true, offLine: true, msgBean: { bizType: 0, body: { tagOne: '89', title: 'Low stock' } } },
  ]);
});
