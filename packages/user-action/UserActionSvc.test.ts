/*
 * Runs the usage service against a local test server and the real storage helpers, then checks
 * both what the server received and what remains stored. Each test starts with cleared records and
 * a new service instance. Failures are simulated by rejecting a single request, so the following
 * attempt takes the normal path.
 */
import { settings } from '@client/base/config/settings';
import { dateUtil } from '@client/base/date/dateUtil';
import { netRequest } from '@client/base/request/netRequest';
import { waitFor } from '@testing-library/react-native';
import { TestService } from '../../local-server/testing';
import { load, save } from './storage';
import { UserActionSvc } from './UserActionSvc';

/**
 * The argument of `transferDaySinceToday` counts days back from today.
 */
const TODAY = dateUtil.currentDate();
const YESTERDAY = dateUtil.transferDaySinceToday(1);
const BEFORE = dateUtil.transferDaySinceToday(2);

let service: TestService;
let svc: UserActionSvc;
let reports: Record<string, unknown>[];

beforeAll(async () => {
  service = await TestService.start();
  settings.servers.test.own.logs = service.origin;
  // This is the server's own array, so it is emptied in place before each test; assigning a new
  // one would lose the connection to the server.
  reports = service.state.usageReports;
});
afterAll(() => service.stop());
beforeEach(async () => {
  reports.length = 0;
  // Stored records outlive a service instance, so each name the service uses is reset here.
  await save('UserActiveTime', {});
  await save('SDN_LINE_CHANGE', {});
  await save('REQUEST_TIME', []);
  // A new instance is needed rather than `getInstance()`, because `init` does nothing on an
  // instance that already has its product info.
  svc = new UserActionSvc();
  svc.currentAppState = 'active';
});
afterEach(() => {
  svc.stopListening();
  jest.restoreAllMocks();
});

const start = () => svc.init({ sessionId: 's1', deviceNo: 'zr1', sn: '88' }, { log: () => {} });
const activeTime = () => load<Record<string, number>>('UserActiveTime');

test('a day’s usage time is the sum of its periods', async () => {
  const sums = [];
  for (const seconds of ['0.100', '0.200', '1.000']) {
    await svc.recordSessionDuration(seconds);
    sums.push((await activeTime())?.[TODAY]);
  }
  // The second sum is stored as 0.30000000000000004. It is rounded to 0.3 before the third period
  // is added, which gives exactly 1.3.
  expect(sums).toEqual([0.1, 0.1 + 0.2, 1.3]);
});

test('a period ends when the client goes to the background, even if the user returns at once', async () => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(10_000);
  start();
  // Going inactive doesn't end the period; the background event at 12,000 does, after 2 seconds.
  svc.handleAppStateChange('inactive');
  now.mockReturnValue(12_000);
  const left = svc.handleAppStateChange('background');
  // The return comes before the first period has been saved. The second period still starts at
  // 12,000 and lasts 3.5 seconds, so the total is 5.5.
  svc.handleAppStateChange('active');
  await left;
  now.mockReturnValue(15_500);
  await svc.handleAppStateChange('background');
  expect(await activeTime()).toEqual({ [TODAY]: 5.5 });
});

test('the last day of use is reported once, and time counted meanwhile is kept', async () => {
  const change = { code: 'base', newLineUrl: 'https://2', oldLineUrl: 'https://1' };
  await save('UserActiveTime', { [BEFORE]: 7, [YESTERDAY]: 60 });
  await save('SDN_LINE_CHANGE', { [YESTERDAY]: [change] });
  start();
  // `init` has already started the same report, so this call overlaps it and must not produce a
  // second one.
  svc.reportInfo();
  svc.onLineChange('oa', 'https://4', 'https://3');
  // Time recorded while yesterday's report is under way must survive the deletion of yesterday's
  // entry.
  await svc.recordSessionDuration('5.000');
  await waitFor(async () => expect(await activeTime()).toEqual({ [BEFORE]: 7, [TODAY]: 5 }));
  expect(reports).toMatchObject([
    {
      apiKey: 'lb-xqq-dzovvn-xcbznzc-jkh',
      sessionId: 's1',
      jsonParam: {
        proDate: YESTERDAY,
        zrCode: 'zr1',
        sn: '88',
        activeSecond: 60,
        lineSwitchSet: [change],
        latitude: 30.31,
        wifiName: 'shop',
      },
    },
  ]);
  await waitFor(async () => expect(Object.keys((await load<object>('SDN_LINE_CHANGE'))!)).toEqual([TODAY]));

  // Today has usage by now, so this call sends nothing although an older day is still stored.
  await svc.reportInfo();
  expect(reports).toHaveLength(1);
  await svc.reportAllDay();
  expect(reports.slice(1)).toMatchObject([
    { jsonParam: { proDate: BEFORE, lineSwitchSet: [] } },
    { jsonParam: { proDate: TODAY, activeSecond: 5 } },
  ]);
  // `reportAllDay` sends both remaining days but deletes only the past one, since today can still
  // grow.
  expect(await activeTime()).toEqual({ [TODAY]: 5 });
});

test('a failed report is retried', async () => {
  await save('UserActiveTime', { [YESTERDAY]: 60 });
  jest.spyOn(netRequest, 'get').mockRejectedValueOnce(new Error('no network'));
  await svc.reportInfo();
  // The day must still be stored after the failure, or the second attempt would have nothing to
  // send.
  expect(await activeTime()).toEqual({ [YESTERDAY]: 60 });
  await svc.reportInfo();
  expect(reports).toHaveLength(1);
});

test('request timings are sent in a batch on backgrounding, and kept if sending fails', async () => {
  start();
  const finish = (url: string) => svc.recordFetchTime({ url, operation: 'ql-1', time: 120 });
  finish('https://vek/callInterface.do');
  // The address contains `/clog/`, so this request is not recorded and is absent from the batch
  // below.
  finish('https://logs/clog/api.do');
  jest.spyOn(netRequest, 'postFullUrl').mockRejectedValueOnce(new Error('no network'));
  await svc.handleAppStateChange('background');
  expect(reports).toEqual([]);

  finish('https://vek/api.do');
  await svc.handleAppStateChange('background');
  // Nothing is queued any more, so this call must not send a second batch. `toMatchObject` also
  // compares array lengths, so an extra report would fail the test.
  await svc.handleAppStateChange('background');
  expect(reports).toMatchObject([
    {
      sn: '88',
      records: [
        { url: 'https://vek/callInterface.do', operation: 'ql-1', time: 120 },
        { url: 'https://vek/api.do' },
      ],
    },
  ]);
});
