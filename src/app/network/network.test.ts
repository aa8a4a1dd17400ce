/*
 * Tests the network layer mostly through `send`, against a local service that is told how to fail
 * or what to respond. The outcome is read from the calls the service received, the log entries and
 * the events. Where no round trip is needed, the interceptors and the result filter are called
 * directly. All tests share one service, so it is reset before each, along with the session and
 * the log.
 */
import { getTrackingUrl } from '@client/base/config/networkConfig';
import { container } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { KWError, NetErrorType } from '@client/base/request/KWError';
import { send } from '@client/base/request/send';
import { accountSetOps } from '@client/contract/accountSets';
import { BILL_DISABLED, CHANGED_MEANWHILE } from '@client/contract/bills';
import { customerOps } from '@client/contract/customers';
import { topUpOps } from '@client/contract/moneyBills';
import type { Operation } from '@client/contract/operation';
import { pickingTaskOps } from '@client/contract/pickingTasks';
import { shopOps } from '@client/contract/shops';
import { transferOutOps } from '@client/contract/transfers';
import { userDataOps } from '@client/contract/userData';
import { logFile } from '@client/platform/log-file/simulator';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { cloudPrintRelay, cloudPrintTasks } from '@/core/print/printServices';
import { sdnSvc } from '@/core/server-lines/sdnSvc';
import { startTestSession } from '@/core/session/testSession';
import { UserStore } from '@/core/session/UserStore';
import { type Failure, TestService } from '../../../local-server/testing';
import { seenAppState } from '../app-state/seenAppState';
import { logInterceptor } from './logInterceptor';
import { requestInterceptor } from './requestInterceptor';
import { resultFilter } from './resultFilter';
import { setupNetWork } from './setupNetWork';

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());
beforeEach(() => {
  service.reset();
  setupNetWork(container.resolve(UserStore));
  startTestSession(service);
  // Emptied last, so that entries written during the setup do not count, and in place, so that the
  // array stays the same one.
  logFile.entries.length = 0;
});

const NETWORK = 3;
/**
 * Entries of this category are the JSON that `logInterceptor` writes, hence the parsing; those of
 * `codeLog` are plain text.
 */
const networkLog = () =>
  logFile.entries.filter(({ category }) => category === NETWORK).map(({ text }) => JSON.parse(text));
const codeLog = () => logFile.entries.filter(({ category }) => category === 1).map(({ text }) => text);

test("a call's id is unique and stays the same on a retry", async () => {
  // Fails once only, so the first `send` takes two calls and the service sees three in all, with
  // ids a, a, b.
  service.fail(shopOps.list, 'disconnect');
  await send(shopOps.list, {});
  await send(shopOps.list, {});
  const ids = service.callsOf(shopOps.list).map(({ params }) => params['cliReqId']);
  expect(ids[0]).toBeTruthy();
  expect(ids).toEqual([ids[0], ids[0], ids[2]]);
  expect(ids[2]).not.toBe(ids[0]);
});

test('the log identifies long responses without storing them, and masks secrets', async () => {
  // The large page makes the response exceed the limit for logging in full.
  await send(userDataOps.priceTypes, { curpageno: 1, pagesize: 999 });
  await send(accountSetOps.webToken);
  const { sessionid } = container.resolve(UserStore).user!;
  const [list, token] = networkLog();
  // `time` is matched loosely because `loggedResult` fills in the current time if the response has
  // none.
  expect(list.responseData).toEqual({ globalId: expect.any(String), time: expect.anything() });
  expect(token).toMatchObject({
    operation: accountSetOps.webToken.id,
    responseData: { data: { token: '*' } },
  });
  // Searches the entries of all categories, not only the network log.
  expect(logFile.entries.map(({ text }) => text).join()).not.toContain(sessionid);
});

test('a rejection is logged in full, however long', async () => {
  // 4 characters times 100 is 400, above the 256 at which an accepted response would be shortened.
  const msg = '库存不足'.repeat(100);
  service.fail(shopOps.list, { code: -1, msg });
  await expect(send(shopOps.list, {})).rejects.toMatchObject({ message: msg });
  expect(networkLog()[0].responseData).toEqual({ code: -1, msg });
});

// The two numbers count 'ChangeWithoutAnswer' and 'ChangeRefused'. Queries cause neither, since
// they change nothing. A save without a response may have been carried out, so lists reload; a
// plain refusal concerns only the sender. A bill changed or disabled meanwhile outdates both, and
// a question neither.
test.each<[string, Pick<Operation, 'id'>, Failure, number, number]>([
  // A page that requests it whenever it loads would load without end.
  ['a refused query', customerOps.balanceAndScore, { code: -1, msg: 'No' }, 0, 0],
  ['a query without a response', customerOps.figures, 'disconnect', 0, 0],
  ['a refused command', transferOutOps.disable, { code: -1, msg: 'No' }, 1, 1],
  ['a save without a response', topUpOps.save, 'disconnect', 1, 0],
  ['a start of picking without a response', pickingTaskOps.start, 'disconnect', 1, 0],
  ['a refused save', topUpOps.save, { code: -1, msg: 'No' }, 0, 1],
  ['a save with a question', topUpOps.save, { code: -1, msg: 'Sure?', enableSkip: 1 }, 0, 0],
  ['a save of a changed bill', topUpOps.save, { code: -1, msg: 'No', msgId: CHANGED_MEANWHILE }, 1, 1],
  ['a save for a disabled bill', topUpOps.save, { code: -1, msg: 'No', msgId: BILL_DISABLED }, 1, 1],
])(
  '%s makes lists, and the page that has sent it, load again only if what they show may be outdated',
  async (_, operation, failure, ofLists, ofSender) => {
    const [reloadLists, reloadSender] = [jest.fn(), jest.fn()];
    const listeners = [
      EventBus.addListener('ChangeWithoutAnswer', reloadLists),
      EventBus.addListener('ChangeRefused', reloadSender),
    ];
    // Fails without end, as a retry could otherwise succeed and `send` would not reject.
    service.fail(operation, failure, Number.POSITIVE_INFINITY);
    await expect(send(operation as typeof topUpOps.save, { jsonparam: {} })).rejects.toThrow();
    // Removed before the counts are checked, so that a wrong count does not leave listeners behind
    // for the next case.
    for (const listener of listeners) listener.remove();
    expect(reloadLists).toHaveBeenCalledTimes(ofLists);
    expect(reloadSender).toHaveBeenCalledTimes(ofSender);
  },
);

// The last column is what `send` returns: a missing code becomes 0, and null fields are dropped.
// In a loaded record `code` is data, so '-5' is no refusal, and the numbers 7 and 1001 come back
// as strings.
test.each<[string, Pick<Operation, 'id'>, object, object]>([
  ['a list without a result code', shopOps.list, { dataList: [] }, { dataList: [], code: 0 }],
  ['a response of nulls', shopOps.list, { data: null }, { code: 0 }],
  ['a record whose own code is negative', customerOps.load, { pk: '7', code: '-5' }, { pk: '7', code: '-5' }],
  ['a record whose own code is a number', customerOps.load, { pk: 7, code: 1001 }, { pk: '7', code: '1001' }],
])('%s is accepted', async (_, operation, fields, expected) => {
  service.respond(operation, fields);
  expect(await send(operation as Operation, { pk: '7' })).toEqual(expected);
  // A single call shows that the response was accepted at once, without a retry.
  expect(service.callsOf(operation)).toHaveLength(1);
});

// Unlike the record with '-5' above, the one here has a `msg` and counts as a refusal, its code
// turned into the number -1. In the last case the texts in `skipInfo` replace 'Failed' and
// 'other', and `enableSkip` is set.
test.each<[string, Pick<Operation, 'id'>, object, object]>([
  ['an empty response', shopOps.list, {}, { type: NetErrorType.UnknownError }],
  [
    'a refusal that names the record',
    customerOps.load,
    { pk: '7', code: '-1', msg: 'No' },
    { type: NetErrorType.BusinessError, errorCode: -1, message: 'No' },
  ],
  [
    'a warning that names itself in skipInfo',
    shopOps.list,
    { code: -1, msg: 'Failed', msgId: 'other', skipInfo: { msg: 'Sure?', msgId: 'old_order' } },
    { message: 'Sure?', msgId: 'old_order', enableSkip: 1 },
  ],
])('%s is an error', async (_, operation, fields, expected) => {
  service.respond(operation, fields, Number.POSITIVE_INFINITY);
  await expect(send(operation as Operation, { pk: '7' })).rejects.toMatchObject(expected);
});

describe('the server-line switcher', () => {
  // Has to resolve, because `logInterceptor` calls `catch` on the returned promise.
  const deal = jest.spyOn(sdnSvc, 'dealRequestResult').mockResolvedValue();
  const record = { url: 'https://line/api.do', time: 1 };
  const enabled = jest.spyOn(BizParamsStore.prototype, 'hasSystemParamPermission');
  beforeEach(() => {
    // Clears the recorded calls but keeps the mocked promise, which a full reset would remove.
    deal.mockClear();
    enabled.mockReturnValue({ val: '1' });
  });
  afterEach(() => {
    // Shared module state, which would otherwise leak into later tests.
    seenAppState.value = undefined;
  });
  afterAll(() => {
    deal.mockRestore();
    enabled.mockRestore();
  });

  // Each of the three middle cases breaks one condition of `mayMove` and meets the others, so none
  // can hide behind another. The last breaks two and still expects a report, as there is no user.
  test.each([
    ['hears of each request', {}, 1],
    ['is left alone where the account set has it off', { val: '0' }, 0],
    ['is left alone in the background', { state: 'background' as const }, 0],
    ['does not judge lines by the tracking server', { url: getTrackingUrl() }, 0],
    [
      'always hears of requests before a login',
      { val: '0', state: 'background' as const, user: undefined },
      1,
    ],
  ])('%s', (_, given: { val?: string; state?: 'background'; url?: string; user?: undefined }, times) => {
    enabled.mockReturnValue({ val: given.val ?? '1' });
    seenAppState.value = given.state;
    // Tests for the key, since the value is undefined both when it is given and when it is
    // missing.
    if ('user' in given) container.resolve(UserStore).user = undefined;
    logInterceptor({ ...record, url: given.url ?? record.url });
    expect(deal).toHaveBeenCalledTimes(times);
  });
});

// The two times lie on either side of the limit, which itself still counts as fast.
test.each([
  [2000, 0],
  [2001, 1],
])('a request of %i ms records the device state %i times', async (time, times) => {
  logInterceptor({ url: 'https://line/', time });
  // The device state is written asynchronously, after `logInterceptor` has returned.
  await new Promise(setImmediate);
  expect(codeLog().filter((text) => text.includes('总内存'))).toHaveLength(times);
});

test('a timeout is logged with the network state', async () => {
  // `code` leads to the first expected line and `timeout` to the second, which comes later because
  // it awaits the network state.
  const error = new KWError({ config: { url: '', method: 'POST', timeout: 15000, code: 'ETIMEDOUT' } });
  logInterceptor({ url: 'https://line/', time: 1, error });
  await new Promise(setImmediate);
  expect(codeLog()).toEqual([
    '网络错误:ETIMEDOUT',
    '请求超时，Connected / Network：wifi / Internet working：Yes',
  ]);
});

describe('before a call is sent', () => {
  test('a cloud print is recorded, and a failure to record it does not block the call', () => {
    const notePrintSubmitted = jest.fn();
    // Throws at once instead of rejecting, so the interceptor has to catch it around the call
    // itself.
    const checkPrinterStatusAsync = jest.fn(() => {
      throw new Error('no printer');
    });
    cloudPrintRelay.fill(() => ({
      clearMqttTimer() {},
      isCloudPrintRequest: ({ apiKey }) => apiKey === 'print',
      pickPrinterConfigIds: () => ['7'],
    }));
    cloudPrintTasks.fill(() => ({ isPrinterFaulty: false, notePrintSubmitted, checkPrinterStatusAsync }));

    // The other request goes first, so that the one recorded print below can only come from
    // 'print'.
    requestInterceptor({ apiKey: 'other' });
    expect(notePrintSubmitted).not.toHaveBeenCalled();
    expect(requestInterceptor({ apiKey: 'print' })).toHaveProperty('urlParams.cliReqId');
    expect(notePrintSubmitted).toHaveBeenCalledTimes(1);
    expect(checkPrinterStatusAsync).toHaveBeenCalledWith(['7']);
    expect(codeLog()).toEqual(['[printTask] 云打印触发异常，不影响本次请求: no printer']);
  });

  test('the printer list is requested without a product', () => {
    expect(requestInterceptor({ apiKey: 'qv-print-printer-list' })['productCode']).toBe('');
  });
});

describe('a rejected purchase bill', () => {
  const refused = { code: -1, error: '已删除', msgId: 'locat_deleted' };
  // Gives back the thrown error as a value, so that the cases can inspect it. An undefined
  // `interfaceid` in the table selects the default, the bill that can be marked.
  const outcomeOf = (result: object, interfaceid = 'sf-21005-1') => {
    try {
      return resultFilter(result, { url: '', params: { interfaceid } });
    } catch (error) {
      return error;
    }
  };

  // The mark needs all of it together: this `msgId`, this bill, and no `enableSkip` in the result
  // or its data. Each later case takes away one.
  test.each([
    ['is marked when it can not be sent again', refused, undefined, true],
    ['is not when the warning may be skipped', { ...refused, enableSkip: 1 }, undefined, undefined],
    ['is not when its data say so', { ...refused, data: { enableSkip: 1 } }, undefined, undefined],
    ['is not for another reason', { ...refused, msgId: 'busy' }, undefined, undefined],
    ['is not when it is another bill', refused, 'sf-1', undefined],
  ])('%s', (_, result, interfaceid, marked) => {
    expect(outcomeOf(result, interfaceid)).toMatchObject({
      errorCode: -1,
      extErrorInfo: { ...result, ...(marked && { purchaseSubmissionRejected: true }) },
    });
    // `toMatchObject` ignores surplus properties, so only this check notices a mark that should be
    // absent.
    expect((outcomeOf(result, interfaceid) as KWError).extErrorInfo?.['purchaseSubmissionRejected']).toBe(
      marked,
    );
  });
});

test.each([
  ['null', null],
  ['a response without a code', {}],
  ['a rejection whose message is an object', { code: -1, msg: { text: 'no' } }],
])('%s fails with a plain message', async (_, response) => {
  // Builds a new `Response` for each call, because a body can be read only once and a retry needs
  // its own.
  jest.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response(JSON.stringify(response)));
  const error = await send(shopOps.list, {}).catch((failure) => failure);
  // Restored before the checks, so that a failed one does not leave `fetch` mocked.
  jest.mocked(fetch).mockRestore();
  expect(error).toBeInstanceOf(KWError);
  // No braces may follow the known beginning, so a message with JSON in it fails.
  expect(error.message).toMatch(/^(Network problem|The server sent an unexpected response)[^{}]*$/);
});
