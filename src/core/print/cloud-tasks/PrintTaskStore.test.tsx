/*
 * Runs the store against a simulated print service whose responses can be changed, held back or
 * made to fail. Each test first awaits `startPrinting`, then resolves the store and drives it
 * through its public methods. Outcomes are read from the store's state, the recorded service calls
 * and the text on screen. Held responses put the races in a fixed order: the test acts while a
 * request is open, then releases it.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { printTaskOps } from '@client/contract/printTasks';
import { eventually } from '@client/print-module/testing/printBench';
import { screen } from '@testing-library/react-native';
import { cloudTasks, FAILING_PRINTER } from '../../../../local-server/areas/printing/cloudPrints';
import { addFailedTasks, cloudConfig, press, startPrinting, testService } from '../testing/printingBench';
import { PrintTaskStore } from './PrintTaskStore';

/**
 * Resolves to the same store each time, as the class is a singleton, so a test may call this again
 * instead of keeping a variable.
 */
const taskStore = () => container.resolve(PrintTaskStore);
const listCalls = () => testService().callsOf(printTaskOps.list);
const pageWith = (summary: object, meta: object = {}) => ({ data: { val: { summary, meta } } });

test('a poll that ends tells of the failed tasks once, and prints them again in batches', async () => {
  const set = await startPrinting([]);
  addFailedTasks(set, 11);
  const store = taskStore();
  store.startPolling();
  await screen.findByText(/Cloud print jobs that failed: 11/);
  // Polling is already off while the question is open, because `tick` stops the timer before it
  // offers the retry.
  expect([store.polling, store.ball.text]).toEqual([false, '11']);
  // The tasks were marked as notified before the question appeared, so the count is 0 although
  // nobody has answered yet.
  expect((await store.refreshSummary()).summary.unnotifiedFailCount).toBe(0);

  await press('Print again');
  await eventually(() => expect(store.ball.visible).toBe(false));
  expect(testService().callsOf(printTaskOps.reprint)).toMatchObject([
    { params: { jsonParam: { ids: { length: 10 } } } },
    { params: { jsonParam: { ids: { length: 1 } } } },
  ]);
  expect(
    set
      .table(cloudTasks)
      .all()
      .filter(({ failReason }) => failReason),
  ).toEqual([]);
});

test('a task that can not be printed again is named after the retry', async () => {
  const set = await startPrinting([]);
  addFailedTasks(set, 2);
  // The call itself succeeds and the refusal sits in a result row, so the retry runs to its end
  // before the message is shown.
  testService().change(printTaskOps.reprint, { data: { val: [{ success: false, msg: 'Too old' }] } });
  taskStore().startPolling();
  await press('Print again');
  await screen.findByText('Too old');
});

test('a submission keeps one poll going until its window ends', async () => {
  await startPrinting([]);
  const meta = { pollIntervalSeconds: 0.01, pollTimeoutSeconds: 180 };
  testService().change(printTaskOps.list, pageWith({}, meta), Number.POSITIVE_INFINITY);
  // Only the clock is faked. The timers stay real, and the short interval keeps the polls coming.
  const now = jest.spyOn(Date, 'now');
  const start = Date.now();
  const store = taskStore();
  async function pollsAt(seconds: number) {
    now.mockReturnValue(start + seconds * 1000);
    const before = listCalls().length;
    // One more call could come from a timer armed before the clock moved. A second one proves that
    // the store decided to go on at the new time.
    await eventually(() => expect(listCalls().length).toBeGreaterThan(before + 1));
  }

  store.notePrintSubmitted();
  await pollsAt(100);
  // Moves the window's start to 100 s. At 280 s exactly 180 s have passed, which is still within
  // the limit; at 281 s it is 181 and the poll ends.
  store.notePrintSubmitted();
  await pollsAt(280);
  now.mockReturnValue(start + 281_000);
  await eventually(() => expect([store.polling, store.pendingStartedAt]).toEqual([false, 0]));
});

test('a poll that was sent before a reprint does not end the polling for its outcome', async () => {
  const set = await startPrinting([]);
  addFailedTasks(set, 1);
  const store = taskStore();
  await store.refreshSummary();
  const release = testService().hold(printTaskOps.list, pageWith({ failCount: 1 }));
  store.startPolling();
  // The poll must be on its way before the reprint, since sending it resets the new-window flag
  // that the reprint then sets. With that flag the held page, which has failures but nothing
  // unfinished, leads to another poll instead of the end.
  await eventually(() => expect(listCalls()).toHaveLength(2));
  await store.reprint([set.table(cloudTasks).all()[0]!.id]);
  release();
  await eventually(() => expect(store.ball.visible).toBe(false));
});

test('the ids of failed tasks keep the type in which the service sends them', async () => {
  await startPrinting([]);
  // The third row has no `id`, so its `clientTaskId` is taken. The last one overrides the default
  // `notified: 0` and is left out.
  const rows = [{ id: 7 }, { id: '8' }, { clientTaskId: 9 }, { id: 10, notified: 1 }];
  const failed = rows.map((row) => ({ status: 'fail', notified: 0, ...row }));
  testService().change(printTaskOps.list, { data: { val: { rows: failed } } });
  expect(await taskStore().fetchUnnotifiedFailIds()).toEqual([7, '8', 9]);
});

test('a refused poll is not repeated', async () => {
  await startPrinting([]);
  // The submission is still pending, which would otherwise keep the poll running after an error.
  testService().fail(printTaskOps.list, { code: -1, msg: 'Refused' });
  taskStore().notePrintSubmitted();
  await eventually(() => expect(taskStore().polling).toBe(false));
  expect(listCalls()).toHaveLength(1);
});

test('a response that arrives after the logout arms no timer', async () => {
  await startPrinting([]);
  const release = testService().hold(printTaskOps.list, pageWith({ unfinishedCount: 1 }));
  const store = taskStore();
  const starting = store.init();
  // Disposes the store while the first summary is still open. Its unfinished task would otherwise
  // start the polling.
  clearGlobalData();
  release();
  await starting;
  expect(store.polling).toBe(false);
});

test('a slow summary does not overwrite a newer one', async () => {
  await startPrinting([]);
  const release = testService().hold(printTaskOps.list, pageWith({ failCount: 9 }));
  const slow = taskStore().refreshSummary();
  // Makes sure that the held response belongs to the slow request, and the next request gets a
  // current one.
  await eventually(() => expect(listCalls()).toHaveLength(1));
  await taskStore().refreshSummary();
  release();
  await slow;
  expect(taskStore().ball.visible).toBe(false);
});

test('the status alert names only the printers that are not ready', async () => {
  await startPrinting([cloudConfig('GOOD'), cloudConfig(FAILING_PRINTER)]);
  await taskStore().checkPrinterStatusAsync(['1', '2']);
  // A string must match the whole text, so an extra line for GOOD in the message would fail here.
  await screen.findByText(`${FAILING_PRINTER}: The printer is offline`);
});
