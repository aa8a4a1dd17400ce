/*
 * Tests how the app reacts to changes of its state, with fake timers in place of real waiting: the
 * delayed reconnection of printing, the periodic task, and the record that tells a crash from an
 * exit. The code under test keeps its timers in modules, so they would carry over from one test to
 * the next without the cleanup below.
 */
import { container } from '@client/base/container/storeContainer';
import { cloudPrintRelay, type PrintConnection } from '@/core/print/printServices';
import { UserStore } from '@/core/session/UserStore';
import { appRunRecorder } from './appRunRecorder';
import { handleAppStateChange } from './handleAppStateChange';
import { periodicRunner } from './periodicRunner';

const printing = { connectInForeground: jest.fn(), disConnectInBackground: jest.fn() };
const change = (state: 'active' | 'background' | 'inactive') =>
  handleAppStateChange(state, printing as unknown as PrintConnection, container.resolve(UserStore));

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
});
// Foregrounding starts the periodic runner. It is stopped while the fake timers are still
// installed, since they created its interval.
afterEach(() => {
  periodicRunner.stop();
  jest.useRealTimers();
});

test('printing resumes shortly after foregrounding, unless the app is backgrounded again', () => {
  const clearMqttTimer = jest.fn();
  cloudPrintRelay.fill(() => ({
    clearMqttTimer,
    isCloudPrintRequest: () => false,
    pickPrinterConfigIds: () => [],
  }));
  change('active');
  expect(clearMqttTimer).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(1000);
  // Comes 1000 ms after foregrounding, before the delay of 1500 ms is over, so the pending
  // connection is cancelled and the next 5000 ms bring none.
  change('background');
  jest.advanceTimersByTime(5000);
  expect(printing.disConnectInBackground).toHaveBeenCalledTimes(1);
  expect(printing.connectInForeground).not.toHaveBeenCalled();

  change('active');
  // `inactive` leaves the pending connection alone, and the second `active` replaces it. So there
  // is one connection, exactly 1500 ms later, and not two.
  change('inactive');
  change('active');
  jest.advanceTimersByTime(1499);
  expect(printing.connectInForeground).not.toHaveBeenCalled();
  jest.advanceTimersByTime(1);
  expect(printing.connectInForeground).toHaveBeenCalledTimes(1);
});

test('the periodic task continues after a failure and pauses in the background', async () => {
  const task = jest.fn().mockRejectedValueOnce(new Error('offline'));
  periodicRunner.start(task);
  expect(task).toHaveBeenCalledTimes(1);
  // The asynchronous variant also lets promises settle. The first run has failed at once, and the
  // second comes after one default interval of 120 000 ms.
  await jest.advanceTimersByTimeAsync(120_000);
  expect(task).toHaveBeenCalledTimes(2);
  // Replaces the earlier interval and runs the task immediately, which is the third call. The
  // fourth follows after 1000 ms.
  periodicRunner.start(task, 1000);
  await jest.advanceTimersByTimeAsync(1000);
  expect(task).toHaveBeenCalledTimes(4);
  change('background');
  await jest.advanceTimersByTimeAsync(240_000);
  expect(task).toHaveBeenCalledTimes(4);
});

test('a crash in the foreground is distinguished from a normal exit', async () => {
  const reportAfter = async (last: 'active' | 'background') => {
    await appRunRecorder.recordState(last);
    const lines: string[] = [];
    await appRunRecorder.reportLastRun((text) => lines.push(text), 'active');
    return lines.join();
  };
  expect(await reportAfter('background')).not.toMatch('异常');
  expect(await reportAfter('active')).toMatch('异常');
});
