/*
 * Runs NetRequest against a local test service and checks parameters, response form, retries, line
 * switching, timeouts and encryption. The service and its address last for the whole run, while
 * each test gets a fresh session, log and NetRequest. Tests make the service misbehave first, then
 * send, then look at the error and at the calls the service recorded. Where the service can't play
 * the part, fetch itself is mocked.
 */
import { gatewayOps, UNKNOWN_KEY } from '@client/contract/gateway';
import { loginOps } from '@client/contract/login';
import { viaGet } from '@client/contract/operation';
import { shopOps } from '@client/contract/shops';
import { userDataOps } from '@client/contract/userData';
import { networkInfo } from '@client/platform/network/simulator';
import { TestService } from '../../../local-server/testing';
import { setNetworkConfig } from '../config/networkConfig';
import { KWError, NetErrorType } from './KWError';
import { NetRequest } from './netRequest';
import type { RequestRecord } from './requestConfig';

const { priceTypes } = userDataOps;

let service: TestService;
let request: NetRequest;
let lines: string[];
let log: RequestRecord[];
/**
 * Not reset between tests, so each call in the run gets its own cliReqId.
 */
let callNumber = 0;

beforeAll(async () => {
  service = await TestService.start();
  // The origin is known only once the service has started, so this can't move up to module level.
  setNetworkConfig({ confcServerUrl: `${service.origin}/confc/` });
});
afterAll(() => service.stop());

beforeEach(() => {
  service.reset();
  const { sessionId, extProps } = service.login();
  lines = extProps.vekUrls!;
  log = [];
  request = new NetRequest();
  // Calls start on the first line, which is why tests expect 'vek1' before a failure.
  request.setBaseUrl(lines[0]!);
  request.setRequestConfig({
    serverList: lines,
    commonParams: { sessionid: sessionId, productCode: 'vek' },
    logInterceptor: (record) => log.push(record),
    requestInterceptor(params) {
      callNumber += 1;
      // Changes its argument on purpose; call() has to hand it a copy, or the frozen parameters
      // below would throw.
      params.urlParams = { ...params.urlParams, cliReqId: `call-${callNumber}` };
      return params;
    },
  });
});

/**
 * Resolves to the error of a call that must fail. A call that succeeds gives undefined, so the
 * instance check fails the test instead of letting it pass unnoticed.
 */
const failureOf = async (call: Promise<unknown>): Promise<KWError> => {
  const error = await call.then(
    () => undefined,
    (failure: unknown) => failure,
  );
  expect(error).toBeInstanceOf(KWError);
  return error as KWError;
};

describe('a call', () => {
  it("merges its parameters over the session's without mutating the caller's object", async () => {
    // The empty productCode must win over the session's 'vek', and the undefined field must not be
    // sent at all.
    const params = Object.freeze({ productCode: '', nothing: undefined });
    await request.send(priceTypes, params);
    await request.send(viaGet(priceTypes), params);
    for (const call of service.calls) {
      expect(call).toMatchObject({ line: 'vek1', id: priceTypes.id, params: { productCode: '' } });
      expect(call.params).not.toHaveProperty('nothing');
    }
    expect(service.calls).toHaveLength(2);
  });

  it('sends no session data in a GET to a third-party server', async () => {
    const send = jest.spyOn(globalThis, 'fetch').mockResolvedValueOnce(new Response('{}'));
    // The parameters join the query in a fixed order: the URL's own floor, then cliReqId from
    // urlParams, then the remaining fields, with the lamp object as JSON.
    await request.get('https://lamps.test/on?floor=1', { lamp: { id: 5 } }, { httpHeader: { tenant: 't' } });
    // Read before mockRestore, which also clears the recorded calls.
    const [url, options] = send.mock.calls[0]!;
    send.mockRestore();
    expect(url).toBe(`https://lamps.test/on?floor=1&cliReqId=call-${callNumber}&lamp=%7B%22id%22%3A5%7D`);
    expect(options).toMatchObject({ method: 'GET', headers: { tenant: 't' } });
  });

  it.each([
    ['numbers', { pk: 7, count: 2, dataList: [{ id: 1, price: 12.5, rank: 3, ids: [4] }] }],
    ['texts', { pk: '7', count: '2', dataList: [{ id: '1', price: '12.5', rank: '3', ids: ['4'] }] }],
    [
      'nulls',
      {
        pk: 7,
        count: 2,
        rem: null,
        dataList: [null, { id: 1, price: 12.5, rank: 3, rem: null, ids: [4, null] }],
      },
    ],
  ])('returns a response with %s in the declared form', async (_, fields) => {
    service.change(priceTypes, fields);
    // Only rank is declared as a number here, so price comes back as the text '12.5' while rank
    // stays 3, whichever way the service sent them.
    const answer = await request.send({ ...priceTypes, numbers: { rank: 1 } });
    expect(answer).toMatchObject({ code: 0, pk: '7', count: 2 });
    expect(answer).not.toHaveProperty('rem');
    expect(answer.dataList).toEqual([{ id: '1', price: '12.5', rank: 3, ids: ['4'] }]);
  });

  it('is not retried when the server rejects it', async () => {
    // A negative code makes the result filter throw a BusinessError, which needRetry turns down at
    // once. Its message is then replaced by the server's msg.
    service.fail(priceTypes, { code: -6, msg: '单据已审核', msgId: 'locked', enableSkip: 1 }, 9);
    const error = await failureOf(request.send(priceTypes));
    expect(error).toMatchObject({
      type: NetErrorType.BusinessError,
      message: '单据已审核',
      errorCode: -6,
      msgId: 'locked',
      enableSkip: 1,
    });
    expect(service.calls).toHaveLength(1);
  });
});

describe('a failed attempt', () => {
  // The first attempt is not a retry, so a limit of n gives n + 1 attempts. The empty options fall
  // back to the default of 2 and give 3.
  it.each([
    [{}, 3],
    [{ repeatTimes: 0 }, 1],
    [{ repeatTimes: 1 }, 2],
    [{ repeatTimes: 3 }, 4],
  ])('is retried according to %j', async (options, attempts) => {
    service.fail(priceTypes, 502, 9);
    const error = await failureOf(request.send(priceTypes, {}, options));
    expect(error).toMatchObject({
      type: NetErrorType.HttpError,
      message: expect.stringMatching(/\(502\)$/),
    });
    expect(service.calls).toHaveLength(attempts);
    // The log receives a record per attempt, not per call.
    expect(log.map((record) => record.error?.type)).toEqual(Array(attempts).fill(NetErrorType.HttpError));
  });

  it('does not save twice when only the response was lost', async () => {
    // A function, because the list has to be fetched again after the save.
    const shops = async () => (await request.send(shopOps.list, { jsonparam: {} })).dataList!.length;
    const before = await shops();
    service.loseAnswer(shopOps.save);
    await request.send(shopOps.save, { jsonparam: { name: '新店' } });
    // A lost response counts as the line's fault, so the retry moves on to vek2. The interceptor
    // ran once for the call, so both attempts carry the same cliReqId.
    expect(service.callsOf(shopOps.save).map(({ line }) => line)).toEqual(['vek1', 'vek2']);
    expect(await shops()).toBe(before + 1);
  });

  it('is aborted after the timeout', async () => {
    service.delay(priceTypes, 300);
    // The limit of 50 ms expires well before the delayed answer at 300 ms, and attempt() adds the
    // timeout to the error's config.
    const error = await failureOf(request.send(priceTypes, {}, { timeout: 50, repeatTimes: 0 }));
    expect(error).toMatchObject({ type: NetErrorType.TimeOut, config: { timeout: 50 } });
  });

  it('is reported as a network error only when offline', async () => {
    // With retries off, each send below makes a single attempt: the first while online, the second
    // while offline.
    request.setRequestConfig({ repeatTimes: 0 });
    service.fail(priceTypes, 'disconnect', 2);
    expect(await failureOf(request.send(priceTypes))).toMatchObject({
      type: NetErrorType.UnknownError,
      message: "Network problem: the server can't be reached, please try again",
    });
    networkInfo.goOffline();
    expect(await failureOf(request.send(priceTypes))).toMatchObject({ type: NetErrorType.NotInternet });
    // The network state is shared by the whole file and beforeEach doesn't restore it.
    networkInfo.goOnline();
  });

  // HTML can't be parsed as JSON, so parseAnswer treats the page as no answer, even though its
  // status is 200.
  it('includes a response from a captive portal', async () => {
    const fetched = jest
      .spyOn(globalThis, 'fetch')
      .mockResolvedValueOnce(new Response('<html>Welcome</html>'));
    expect(await failureOf(request.send(priceTypes, {}, { repeatTimes: 0 }))).toMatchObject({
      type: NetErrorType.UnknownError,
    });
    fetched.mockRestore();
  });
});

it.each([
  ['the next line', ['http://a', 'http://b', 'http://c'], 'http://a/', 'http://b'],
  ['the first after the last', ['http://a', 'http://b', 'http://c'], 'http://c', 'http://a'],
  ['the first after an unknown one', ['http://a', 'http://b'], 'http://x', 'http://a'],
  ['the only one there is', ['http://a'], 'http://a', 'http://a'],
])('switches to %s', async (_, serverList, failed, expected) => {
  request.setRequestConfig({ serverList });
  await request.switchFastUrl(failed);
  expect(request.getBaseUrl()).toBe(expected);
});

describe('an encrypted call', () => {
  const { serverLines } = userDataOps;
  const send = () => request.send(serverLines, { bizTenantSn: '880001001' }, { needEncryption: true });

  // Must run first: the key lasts for the life of the process.
  it('fails without being sent when the key exchange fails', async () => {
    service.change(gatewayOps.timeStamp, { data: { val: '1', isProd: true } }, 9);
    expect(await failureOf(send())).toMatchObject({
      type: NetErrorType.requestSettingError,
    });
    expect(service.callsOf(serverLines)).toHaveLength(0);
  });

  it('shares the first key exchange with concurrent calls', async () => {
    const answers = await Promise.all([send(), send(), send()]);
    answers.push(await send());
    expect(answers).toEqual(Array(4).fill({ data: { rows: expect.arrayContaining(lines) } }));
    // Four calls share one key, but each asks for its own time stamp.
    expect(service.callsOf(gatewayOps.authKey)).toHaveLength(1);
    expect(service.callsOf(gatewayOps.timeStamp)).toHaveLength(4);
  });

  it('takes a new key once when the server no longer knows the old one', async () => {
    await send();
    // The client still holds its key here, so the next call is rejected first and then repeated
    // with a new one.
    service.state.keys.clear();
    expect(await send()).toEqual({ data: { rows: expect.arrayContaining(lines) } });
    service.fail(serverLines, { code: UNKNOWN_KEY, msg: 'unknown key' }, 9);
    const before = service.callsOf(serverLines).length;
    await failureOf(send());
    // The first rejection makes call() forget the key and start over once. The second is passed
    // on, which makes two calls, not an endless loop.
    expect(service.callsOf(serverLines)).toHaveLength(before + 2);
  });

  it('reports an unencrypted rejection', async () => {
    // The negative code is thrown while the response is awaited, before decryptRes sees it.
    service.fail(serverLines, { code: -1, msg: '没有权限' });
    expect(await failureOf(send())).toMatchObject({ message: '没有权限' });
  });
});

it('sends a login to the configuration server', async () => {
  const jsonParam = { code: '13800000001', pwd: '123456' };
  const { data } = await request.send(loginOps.byPassword, { jsonParam });
  expect(data!.extProps.vekUrls).toEqual(lines);
});
