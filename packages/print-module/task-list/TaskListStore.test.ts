/*
 * Tests `TaskListStore` against a real print service, with mocked cloud requests and fake timers.
 * `open` mounts a store and waits for its first page, so a test starts with one fetch made and the
 * cloud tab active. From there the tests move the clock with `pass` and count the requests, which
 * shows when polls run, pause or stop.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { KWError, NetErrorType } from '@client/base/request/KWError';
import type { CloudTaskPage, PrintTaskId, ReprintResult } from '@client/contract/printTasks';
import { TaskState } from '../sdk/constants';
import { TavroPrintSvc } from '../sdk/TavroPrintSvc';
import { PrintBleSvc } from '../service/PrintBleSvc';
import { normalizeCloudSummary } from './pollRules';
import { TaskListStore } from './TaskListStore';
import { batchText } from './taskTexts';

/**
 * Row ids start at 1. For example, ['fail', 'fail', 'printing'] gives the ids 1 to 3, a
 * `failCount` of 2 and an `unfinishedCount` of 1.
 */
const pageOf = (statuses: string[], meta = {}): CloudTaskPage => ({
  total: statuses.length,
  rows: statuses.map((status, index) => ({ id: index + 1, status })),
  summary: normalizeCloudSummary({
    failCount: statuses.filter((status) => status === 'fail').length,
    unfinishedCount: statuses.filter((status) => status === 'printing').length,
  }),
  meta,
});

/**
 * Leaves a request open until the test settles it. The promise runs its callback at once, so
 * `resolve` is already the real one when it is returned.
 */
function deferred<Value>() {
  let resolve = (_: Value) => {};
  const promise = new Promise<Value>((settle) => {
    resolve = settle;
  });
  return { promise, resolve };
}

/**
 * The async variant also runs promise callbacks, so `pass(0)` is enough to let a settled request
 * reach the store.
 */
const pass = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000);

async function open(page: CloudTaskPage) {
  const fetcher = jest.fn(async () => page);
  const reprint = jest.fn(
    async (ids: PrintTaskId[]): Promise<ReprintResult[]> => ids.map(() => ({ success: true })),
  );
  const service = new PrintBleSvc(new TavroPrintSvc());
  const store = new TaskListStore(service, { cloudTaskFetcher: fetcher, cloudTaskReprint: reprint });
  store.mount();
  await pass(0);
  return { store, service, fetcher, reprint };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('waiting Bluetooth tasks come last, and count as not printed', async () => {
  const { store, service } = await open(pageOf([]));
  const { add, printing, fail, success } = TaskState;
  for (const state of [add, printing, fail, success]) service.addPrinterTasks({ state });
  const shownUnder = (index: number) => {
    store.tabsActiveIndexChanged(index);
    return store.taskList.map(({ state }) => state);
  };
  expect([0, 1, 2].map(shownUnder)).toEqual([
    [printing, fail, success, add],
    [printing, fail, add],
    [success],
  ]);
});

test('polls back off after a failure, stop at a refusal and resume with a pull', async () => {
  const { store, fetcher } = await open(pageOf(['printing']));
  fetcher.mockRejectedValueOnce(new Error('Offline'));
  // The first poll fails within these 14 seconds. Polls come at most 5 seconds apart, so without a
  // longer wait after the failure there would be three calls by now. The row that was loaded
  // before stays.
  await pass(14);
  expect([fetcher.mock.calls.length, store.cloudError, store.cloudRows.length]).toEqual([2, 'Offline', 1]);

  // A business error counts as a refusal: after the third call no further poll is planned.
  fetcher.mockRejectedValueOnce(new KWError({ type: NetErrorType.BusinessError }));
  await pass(100);
  expect(fetcher).toHaveBeenCalledTimes(3);

  // The pull is the fourth call and the poll after it the fifth. After `unmount` the clock runs on
  // without another.
  await store.loadCloudTasks();
  await pass(5);
  store.unmount();
  await pass(100);
  expect([fetcher.mock.calls.length, store.cloudError]).toEqual([5, '']);
});

// The first press sends row 1 and stays open, the second is ignored, and retrying all sends just
// row 2. Polls that fall due meanwhile are put off, so the fetch count stays at 1.
test('a row is never sent twice, and polls wait for its reprint', async () => {
  const { store, fetcher, reprint } = await open(pageOf(['fail', 'fail', 'printing']));
  const slow = deferred<ReprintResult[]>();
  reprint.mockReturnValueOnce(slow.promise);
  void store.retryCloudTask(store.cloudRows[0]!);
  void store.retryCloudTask(store.cloudRows[0]!);
  await store.retryAllCloudFailed();
  await pass(12);
  expect([reprint.mock.calls, fetcher.mock.calls.length]).toEqual([[[[1]], [[2]]], 1]);

  slow.resolve([{ success: true }]);
  await pass(0);
  // Both failed rows have moved over: 2 failed and 1 unfinished become 0 and 3.
  expect(store.cloudSummary).toMatchObject({ failCount: 0, unfinishedCount: 3 });
  await pass(5);
  expect(fetcher).toHaveBeenCalledTimes(2);
});

test('a slow poll does not undo a reprint', async () => {
  const page = pageOf(['fail', 'printing']);
  const { store, fetcher } = await open(page);
  const slow = deferred<CloudTaskPage>();
  fetcher.mockReturnValueOnce(slow.promise);
  await pass(5);
  await store.retryCloudTask(store.cloudRows[0]!);
  // This page still lists row 1 as failed, but it was requested before the reprint and must be
  // dropped.
  slow.resolve(page);
  await pass(0);
  expect(store.cloudRows[0]?.status).toBe(TaskState.add);
});

test('a refused reprint shows why, and the row stays failed', async () => {
  const alert = jest.spyOn(alertHelper, 'alert');
  const { store, reprint } = await open(pageOf(['fail']));
  reprint.mockResolvedValueOnce([{ success: false, msg: 'Too old' }]);
  await store.retryCloudTask(store.cloudRows[0]!);
  expect(alert).toHaveBeenCalledWith('Too old');
  expect([store.batchRetryIds, store.cloudSummary.failCount]).toEqual([[1], 1]);
});

test('the backlog tip shows until it is confirmed', async () => {
  const { store } = await open(pageOf([], { pendingAutoReprint: '3', autoReprintTipText: '{n} wait, {n}' }));
  // The size arrives as text, and just the first `{n}` is replaced.
  expect(store.backlogTip).toBe('3 wait, {n}');
  store.confirmBacklog();
  expect(store.backlogTip).toBe('');
});

test('a Bluetooth job names its bill, whose number may begin with letters', () => {
  expect(
    [{ sceneId: 1, billNo: 'XS0012' }, { sceneId: '1' }, { sceneId: 2, billNo: '7' }].map(batchText),
  ).toEqual(['Bill: XS0012', '', '']);
});
