/*
 * Tests the local service from outside, over real HTTP and WebSocket connections, with the
 * operations of the client's own contracts. Each test gets a freshly started service and a
 * logged-in session, so records changed by one test do not reach the next. Requests go through one
 * helper that reads the shared session id when it is called; a test switches user by assigning
 * that variable. Refusals are recognised by the code and words in the JSON answer.
 */
import { createCipheriv, createDecipheriv } from 'node:crypto';
import path from 'node:path';
import { encodeForm } from '@client/base/request/encoding';
import { type SyncType, syncBaseData } from '@client/contract/baseData';
import { customerOps } from '@client/contract/customers';
import { gatewayOps, TEST_PUBLIC_KEY } from '@client/contract/gateway';
import { loginOps } from '@client/contract/login';
import type { AnswerOf, Operation } from '@client/contract/operation';
import { paramOps } from '@client/contract/params';
import { permissionMap } from '@client/contract/permissions';
import { pushOps } from '@client/contract/push';
import { saleBillOps } from '@client/contract/saleBills';
import { staffOps } from '@client/contract/staff';
import { userDataOps } from '@client/contract/userData';
import { DEVICE_REFUSED, SESSION_ENDED } from '@client/contract/values';
import forge from 'node-forge';
import { WebSocket } from 'ws';
import { ENGLISH_LOGIN } from './seed/accounts';
import { startService } from './startService';
import { TestService } from './testing';

let service: TestService;
let sessionid: string;

beforeEach(async () => {
  service = await TestService.start();
  sessionid = service.login().sessionId;
});
afterEach(() => service.stop());

test('reports a busy port in one sentence', async () => {
  // The service under test already listens on this port, so a second start on it must fail.
  const port = Number(new URL(service.origin).port);
  await expect(startService({ port })).rejects.toThrow(/^Port \d+ is taken: /);
});

test("returns the client's icon where browsers look for one by default", async () => {
  // Port 0 lets the system choose a free port. This second service is not covered by afterEach, so
  // it is stopped before the assertion, which could otherwise fail and leave it running.
  const { url, stop } = await startService({ port: 0, webRoot: path.resolve('public') });
  const response = await fetch(`${url}favicon.ico`);
  await stop();
  expect([response.status, response.headers.get('content-type')]).toEqual([200, 'image/svg+xml']);
});

/** Sends an operation as the client's request layer does. */
async function call<O extends Operation<never, object>>(
  { path, idField, id, server }: O,
  params: object = {},
  line = server === 'base' ? 'vek1' : server,
): Promise<AnswerOf<O>> {
  // The name of the id field differs between operations. The given parameters are spread last, so
  // a test can replace even the session id for a single request. Operations of the "base" server
  // go to line vek1 unless a test names another.
  const response = await fetch(`${service.origin}/${line}/${path}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: encodeForm({ [idField]: id, sessionid, ...params }),
  });
  // The HTTP status is not checked here, since refusals are read from the code in the body.
  return response.json() as Promise<AnswerOf<O>>;
}

const refused = (code: number, words: string) => ({ code, msg: expect.stringContaining(words) });

describe('calls', () => {
  it('explains why a request has no handler', async () => {
    // Only the id is replaced, so the path is still right and the refusal must name the id. The
    // next request does the reverse, with a known id on a wrong path, and must be told the right
    // path.
    const unknown = { ...userDataOps.priceTypes, id: 'ql-0' };
    expect(await call(unknown)).toMatchObject(refused(-404, '"ql-0"'));
    expect(await call({ ...userDataOps.priceTypes, path: 'api.do' })).toMatchObject(
      refused(-404, 'callInterface.do'),
    );
    expect(await call({ ...unknown, id: '' })).toMatchObject(refused(-400, 'apiKey'));
    // Silences one console.error for the request below, a login sent without its jsonParam.
    jest.spyOn(console, 'error').mockImplementationOnce(() => {});
    expect(await call(loginOps.byPassword)).toMatchObject(refused(-400, 'packages/contract'));
  });

  it('rejects a session from before a restart in the language of its company', async () => {
    // The service that issued this session is replaced by a new one, yet the refusal must still
    // come in English. Assigning the new service to the shared variable also lets afterEach stop
    // it.
    ({ sessionId: sessionid } = service.login(ENGLISH_LOGIN));
    await service.stop();
    service = await TestService.start();
    expect(await call(userDataOps.priceTypes)).toMatchObject(refused(SESSION_ENDED, 'session has ended'));
  });

  it('rejects unknown sessions, and requires none for a login', async () => {
    // This id goes along with the two logins below as well, so they show that a login ignores an
    // unknown session.
    sessionid = 'outdated';
    expect(await call(userDataOps.priceTypes)).toMatchObject({ code: SESSION_ENDED });
    const wrong = { jsonParam: { code: '13800000001', pwd: 'wrong' } };
    expect(await call(loginOps.byPassword, wrong)).toMatchObject(refused(-1, '密码'));
    const right = { jsonParam: { code: '13800000001', pwd: '123456' } };
    expect(await call(loginOps.byPassword, right)).toMatchObject({
      code: 0,
      data: { mobile: '13800000001' },
    });
  });

  it('runs a request only once if it is sent twice with the same id', async () => {
    const save = { cliReqId: 'a-1', jsonparam: { nameshort: '新客户' } };
    // The client sees a failed request and cannot know whether the customer was saved. It repeats
    // the request on another line with the same cliReqId. Finding exactly one customer, with the
    // id from the second answer, shows that the first run was kept and its result returned again.
    service.loseAnswer(customerOps.save);
    await expect(call(customerOps.save, save)).rejects.toThrow();
    const { val } = await call(customerOps.save, save, 'vek2');
    const found = await call(customerOps.list, { dwname: '新客户' });
    expect(found.dataList?.map(({ id }) => id)).toEqual([val]);
  });

  it('encrypts the response to a request with a valid security token', async () => {
    // The exchange has an order: fetch a time stamp, send it with a temporary key, both encrypted
    // with the public key, and receive the working key encrypted with the temporary one. The time
    // stamp encrypted with the working key is then the token of a request.
    const { data: stamp } = await call(gatewayOps.timeStamp);
    const publicKey = forge.pki.publicKeyFromPem(TEST_PUBLIC_KEY);
    const encrypted = (text: string) => forge.util.encode64(publicKey.encrypt(text));
    // AES-128 needs a key of exactly 16 bytes, which this text has; another length makes
    // createDecipheriv throw.
    const temporary = '12345678-1234-4a';
    const { data } = await call(gatewayOps.authKey, {
      token: encrypted(temporary),
      authcode: encrypted(stamp!.val),
    });
    // ECB mode takes no initialisation vector, hence the null.
    const opened = (text: string, key: string) => {
      const decipher = createDecipheriv('aes-128-ecb', key, null);
      return decipher.update(text, 'base64', 'utf8') + decipher.final('utf8');
    };
    const key = opened(data!.key, temporary);
    const cipher = createCipheriv('aes-128-ecb', key, null);
    const answer = await call(userDataOps.customPropDataTypes, {
      _sec_keyVer: data!.keyVer,
      _sec_token: cipher.update(stamp!.val, 'utf8', 'base64') + cipher.final('base64'),
    });
    // The contract describes the decrypted answer, so the encrypted envelope with its single val
    // has to be cast.
    const { val } = answer.data as unknown as { val: string };
    expect(JSON.parse(opened(val, key))).toMatchObject({ rows: expect.any(Array) });
  });
});

describe('pushed messages', () => {
  const listen = (cid: string) => {
    const connection = new WebSocket(`${service.origin.replace('http', 'ws')}/push/messages?cid=${cid}`);
    // A promise settles once, so only the first message of a connection is reported.
    return new Promise<Record<string, unknown>>((resolve) => {
      connection.on('message', (text) => resolve(JSON.parse(String(text))));
    });
  };
  // The payload is itself JSON text inside the message, so the guid is matched as a part of a
  // string.
  const isAddressedTo = (guid: unknown) => expect.stringContaining(`"guid":"${guid}"`);

  it('notify the account set of a saved parameter: connected clients at once, the others on reconnect', async () => {
    // This client registers but does not connect before the save, so its message has to wait for
    // it and arrives marked as offline.
    const { userEmbGuid } = await call(pushOps.registerClient, { cid: 'late' });
    const param = { code: 'sc_money_symbol', val: '$' };
    await call(paramOps.save, param);
    const payload = isAddressedTo(userEmbGuid);
    expect(await listen('late')).toMatchObject({ payload, userInfo: { offLine: 'YES' } });

    // A user of another account set connects too, to show that the message stays within its own
    // set.
    sessionid = service.login('13800000012').sessionId;
    await call(pushOps.registerClient, { cid: 'stranger' });
    const stranger = jest.fn();
    listen('stranger').then(stranger);
    sessionid = service.login().sessionId;
    await call(pushOps.registerClient, { cid: 'listening' });
    const heard = listen('listening');
    await call(paramOps.save, param);
    // The expected guid came from the registration of "late", so it must not depend on the cid.
    expect(await heard).toMatchObject({ payload });
    expect(stranger).not.toHaveBeenCalled();
  });
});

describe('records', () => {
  it('filters, sorts, pages and sums a list', async () => {
    // Page size 0 returns the whole list, from which the expected results below are worked out
    // independently.
    const all = await call(saleBillOps.list, { pagesize: 0, jsonparam: { invalidflag: '0' } });
    const rows = all.dataList!;
    // Taking the date from an existing row ensures that the filter for this day finds something.
    const middle = rows[Math.floor(rows.length / 2)]!.prodate;
    // The two invalidflag values disagree on purpose of the check: the rows expected below match
    // only the one inside jsonparam, which must win.
    const some = await call(saleBillOps.list, {
      pagesize: 3,
      curpageno: 2,
      sortField: 'totalmoney',
      sortfieldOrder: 1,
      invalidflag: '0,1,9',
      jsonparam: { invalidflag: '0', prodate1: middle, prodate2: middle },
    });
    // Order 1 means descending. The sort is stable, so bills with equal totals stay in list order,
    // and the service has to keep them so too.
    const ofDay = rows
      .filter(({ prodate }) => prodate === middle)
      .sort((a, b) => Number(b.totalmoney) - Number(a.totalmoney));
    expect(some.count).toBe(ofDay.length);
    // Page 2 with 3 rows a page covers the indexes 3 to 5. Count and sum, in contrast, cover the
    // whole day and not just the page.
    expect(some.dataList).toEqual(ofDay.slice(3, 6));
    const sum = ofDay.reduce((total, { totalnum }) => total + Number(totalnum), 0);
    expect(Number(some.sumrow!.totalnum)).toBe(sum);
  });

  it('finds a saved record, and reverses the effects of a disabled bill', async () => {
    const { dataList } = await call(saleBillOps.list, { flag: '0', jsonparam: { invalidflag: '0' } });
    const { id, dwid, totalmoney, actualpay } = dataList![0]!;
    const before = await call(customerOps.load, { pk: dwid });
    // The discount goes in as a number and must come back as text, and the phone, which is not
    // sent, must survive the save.
    await call(customerOps.save, { pk: dwid, jsonparam: { nameshort: '改名的客户', discount: 0.8 } });
    await call(saleBillOps.disable, { pk: id });
    const after = await call(customerOps.load, { pk: dwid });
    expect(after).toMatchObject({ nameshort: '改名的客户', discount: '0.8', phone: before.phone });
    // A bill had moved the balance by the payment minus the total, so disabling it adds the total
    // and takes the payment away. An unpaid bill of 500 raises the balance by 500.
    expect(Number(after.lastbalance)).toBeCloseTo(
      Number(before.lastbalance) + Number(totalmoney) - Number(actualpay),
      2,
    );
    expect(await call(saleBillOps.disable, { pk: id })).toMatchObject({ code: -1 });
  });

  it('refuses a filter that the list does not have', async () => {
    // A filter key in the wrong case has to be refused, because ignoring it would return an
    // unfiltered list that looks like a result.
    expect(await call(saleBillOps.list, { jsonparam: { dwId: '2002' } })).toMatchObject(
      refused(-400, '"dwId"'),
    );
  });

  it('gives the auditor read rights only, and rejects writes', async () => {
    // The bill id is fetched before the user changes, so the auditor's attempt aims at an existing
    // bill.
    const { dataList } = await call(saleBillOps.list);
    sessionid = service.login('13800000013').sessionId;
    const rights = (await call(userDataOps.permissions)).powerids!.split(',');
    const { sale, basicMessage } = permissionMap;
    const granted = [sale.detail, sale.add, sale.disable, basicMessage.customer, basicMessage.customer.edit];
    // The filter keeps the order of the list above, so what remains is exactly the two read
    // rights.
    expect(granted.filter(({ id }) => rights.includes(id))).toEqual([sale.detail, basicMessage.customer]);
    for (const response of [
      await call(saleBillOps.disable, { pk: dataList![0]!.id }),
      await call(customerOps.save, { jsonparam: { nameshort: 'New' } }),
      await call(customerOps.disable, { pk: '2002' }),
      await call(paramOps.save, { code: 'usescore', val: '0' }),
    ]) {
      expect(response).toMatchObject(refused(-1, '权限'));
    }
  });

  it('synchronises all rows page by page, then only what changed', async () => {
    // With 60 rows a page, the test needs between 61 and 120 partners: the first page must report
    // more and the second must not.
    const first = await call(syncBaseData, {
      table: 'sc_dwxx',
      lastSyncTime: '',
      afterKey: '',
      pagesize: 60,
    });
    const second = await call(syncBaseData, {
      table: 'sc_dwxx',
      lastSyncTime: '',
      afterKey: first.data!.rows.at(-1)!.id,
      pagesize: 60,
    });
    const ids = [...first.data!.rows, ...second.data!.rows].map(({ id }) => id);
    expect([first.data!.more, second.data!.more]).toEqual([true, false]);
    // As many distinct ids as the reported total means that the pages neither overlap nor leave a
    // gap.
    expect(new Set(ids).size).toBe(first.data!.total);

    const { val } = await call(customerOps.save, { jsonparam: { nameshort: '张三', discount: 0.9 } });
    // The sync time of the first page marks the start of the changes, so only the customer saved
    // after it may appear.
    const since = { table: 'sc_dwxx', lastSyncTime: first.data!.syncTime, afterKey: '', pagesize: 60 };
    const { data } = await call(syncBaseData, since);
    expect(data!.rows).toEqual([
      expect.objectContaining({ id: val, name: '张三', namepy: 'ZS', discount: '0.9' }),
    ]);
    for (const field of Object.values(data!.rows[0]!)) expect(typeof field).toBe('string');
  });
});

it('accepts a rejected device after a colleague has authorised it', async () => {
  const device = { deviceIdentity: 'phone-1', deviceName: 'Phone' };
  const newcomer = service.login('13800000006').sessionId;
  // The session id in the parameters overrides the shared one, so the newcomer asks here while the
  // shared session remains the colleague's.
  const refusal = await call(userDataOps.basicParams, { ...device, sessionid: newcomer });
  expect(refusal).toMatchObject({ errorCode: DEVICE_REFUSED, data: { retData: device } });
  expect(refusal).not.toHaveProperty('inv');
  // The refusal carries the device data that the colleague sends back unchanged to authorise it.
  await call(staffOps.allowDevice, refusal.data!.retData as object);
  expect(await call(userDataOps.basicParams, { ...device, sessionid: newcomer })).toHaveProperty('inv');
});

it('responds on one line while another is off, and can reorder responses', async () => {
  service.switchOff('vek1');
  await expect(call(userDataOps.priceTypes)).rejects.toThrow();
  expect(await call(userDataOps.priceTypes, {}, 'vek2')).toMatchObject({ code: 0 });
  service.switchOn('vek1');

  // The first request for posts is held back while the second passes. The held promise can settle
  // only after the release, so awaiting it earlier would hang the test.
  const release = service.hold(userDataOps.posts);
  const order: string[] = [];
  const held = call(userDataOps.posts).then(() => order.push('first'));
  await call(userDataOps.posts).then(() => order.push('second'));
  release();
  await held;
  expect(order).toEqual(['second', 'first']);
});

it('returns an uploaded file, and renders goods images', async () => {
  const body = new FormData();
  body.append('file', new Blob(['picture'], { type: 'image/jpeg' }), 'a.jpg');
  // The session travels in the query because the body is multipart. No content type is set, since
  // fetch has to add the boundary itself.
  const upload = await fetch(`${service.origin}/vek1/uploadMultiFile.do?sessionid=${sessionid}`, {
    method: 'POST',
    body,
  });
  const id = await upload.text();
  expect(id).toMatch(/^\d+$/);
  // Reads on vek2 what was uploaded on vek1, so files must be shared between the lines.
  const read = (fileid: string) =>
    fetch(`${service.origin}/vek2/readFile.do?fileid=${fileid}&thumbType=h120`);
  expect(await (await read(id)).text()).toBe('picture');

  const { data } = await call(syncBaseData, {
    table: 'dres_style',
    lastSyncTime: '',
    afterKey: '',
    pagesize: 2,
  });
  // A style's fileid can list several ids separated by commas; the first one is read.
  const drawn = await read(String(data!.rows[1]!.fileid).split(',')[0]!);
  expect(drawn.headers.get('content-type')).toBe('image/png');
});

// The file holds the 5 bytes of "video", at positions 0 to 4. An end beyond the file is cut to 4,
// while a start at 5 lies behind the last byte and gives 416 with only the size.
it.each([
  ['bytes=2-', 206, 'bytes 2-4/5', 'deo'],
  ['bytes=0-0', 206, 'bytes 0-0/5', 'v'],
  ['bytes=3-99', 206, 'bytes 3-4/5', 'eo'],
  ['bytes=5-', 416, 'bytes */5', ''],
])('answers the range %s of an uploaded file', async (range, ...expected) => {
  const id = service.state.keepFile({ type: 'video/mp4', bytes: Buffer.from('video') });
  const response = await fetch(`${service.origin}/vek1/readFile.do?fileid=${id}`, { headers: { range } });
  expect([response.status, response.headers.get('content-range'), await response.text()]).toEqual(expected);
});

it('gives the English company no Chinese names or messages', async () => {
  // The empty session id keeps the default user's session out of this request, so the language can
  // only come from the login name.
  const wrongPassword = await call(loginOps.byPassword, {
    sessionid: '',
    jsonParam: { code: ENGLISH_LOGIN, pwd: 'wrong' },
  });
  sessionid = service.login(ENGLISH_LOGIN).sessionId;
  const tables: SyncType[] = [
    'dres_style',
    'dres_style_class',
    'sc_dict_color',
    'sc_dict_size',
    'sc_dict_brand',
    'sc_dwxx',
    'hr_staff',
  ];
  const responses = await Promise.all([
    ...tables.map((table) => call(syncBaseData, { table, pagesize: 0 })),
    call(userDataOps.basicParams),
    call(userDataOps.permissions),
    call(userDataOps.accounts),
    call(customerOps.list, { pagesize: 0 }),
    call(saleBillOps.list, { pagesize: 0 }),
  ]);
  const refusal = await call(customerOps.load, { pk: '1' });
  // Comes before the search for Chinese text, because a refused request would contain none and
  // pass unnoticed.
  expect(responses.filter(({ code }) => code !== 0)).toEqual([]);
  expect([wrongPassword, refusal]).toMatchObject([refused(-1, 'password'), refused(-1, 'does not exist')]);
  // Without a match the result is null; otherwise the failure lists the Chinese words that were
  // found.
  expect(JSON.stringify(responses).match(/\p{Script=Han}+/gu)).toBeNull();
});
