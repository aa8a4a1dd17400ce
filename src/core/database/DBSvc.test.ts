/*
 * Drives the sync timer of DBSvc on Jest's fake clock, with a stub in place of the sync service,
 * and counts the calls of syncData. The timer test is one chain: each step starts from the due
 * time that the step before it left. The second test settles a singleFlight task by hand.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { setUpLog } from '@client/base/log/kwlog';
import { UserStore } from '@/core/session/UserStore';
import { DBConfigure } from './DBConfigure';
import { DBSvc } from './DBSvc';
import type { DBSyncSvc } from './DBSyncSvc';
import { singleFlight } from './singleFlight';

beforeAll(() => setUpLog({ product: '', uploadUrl: '' }));
afterEach(() => {
  jest.useRealTimers();
});

test('tables are synchronised every five minutes, and a minute after a failure, until the session ends', async () => {
  jest.useFakeTimers();
  const syncData = jest.fn().mockResolvedValue(undefined);
  const heard = jest.fn();
  EventBus.on('DBSyncFirstTimeFinished', heard);
  container.resolve(UserStore).bizUnitId = 1;
  const svc = new DBSvc(new DBConfigure(), {
    syncData,
    syncDataWithTypes: async () => {},
    hasUnsyncedTables: async () => false,
  } as unknown as DBSyncSvc);
  const callsWithin = async (minutes: number) => {
    syncData.mockClear();
    await jest.advanceTimersByTimeAsync(minutes * 60_000);
    return syncData.mock.calls.length;
  };

  svc.startSync();
  // The first startSync has already called syncData, so this failure hits the second one. The
  // first loop has been replaced and ends without an event or a timer.
  syncData.mockRejectedValueOnce(new Error('no network'));
  svc.startSync();
  await jest.advanceTimersByTimeAsync(0);
  expect(heard).toHaveBeenCalledTimes(1);
  expect(await callsWithin(1)).toBe(1);
  expect(await callsWithin(10)).toBe(2);
  syncData.mockRejectedValueOnce(new Error('no network'));
  // The run at minute 5 fails and is repeated at minute 6. No event follows, because an earlier
  // run had succeeded.
  expect(await callsWithin(6)).toBe(2);
  expect(heard).toHaveBeenCalledTimes(2);

  // After a night in the background, the timer is still waiting.
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 4 * 60_000);
  // The next run is due in 5 minutes and the clock has moved by 4.
  svc.resumeSync();
  expect(await callsWithin(0)).toBe(0);
  // Date.now is still mocked, so this adds up to 5 minutes, exactly the due time.
  now.mockReturnValue(Date.now() + 60_000);
  syncData.mockClear();
  svc.resumeSync();
  expect(syncData).toHaveBeenCalledTimes(1);
  now.mockRestore();

  clearGlobalData();
  svc.startSync();
  expect(await callsWithin(10)).toBe(0);
  EventBus.off('DBSyncFirstTimeFinished', heard);
});

test('callers with the same key share one run, and the next call starts another', async () => {
  let finish = (_: string) => {};
  const task = jest.fn(() => new Promise<string>((resolve) => (finish = resolve)));
  const onJoin = jest.fn();
  const both = [singleFlight('a', task), singleFlight('a', task, onJoin)];
  // The task must have been called by now, or finish would still be the empty function and both
  // promises would stay pending.
  finish('done');

  expect(await Promise.all(both)).toEqual(['done', 'done']);
  expect(task).toHaveBeenCalledTimes(1);
  expect(onJoin).toHaveBeenCalledWith('a');
  const thrower = () => {
    throw new Error('at once');
  };
  // A synchronous throw must release the key too, or the next call would join the failed run.
  await expect(singleFlight('a', thrower)).rejects.toThrow('at once');
  await expect(singleFlight('a', () => 'again')).resolves.toBe('again');
});
