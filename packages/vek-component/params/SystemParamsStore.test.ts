/*
 * Drives the store through a mocked network and fake timers: first a failure, the retry and a
 * pushed change, then the end of the session. Advancing by 0 ms lets pending promises settle
 * without reaching a retry.
 */
import { clearGlobalData, useGlobalData } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { netRequest } from '@client/base/request/netRequest';
import { SystemParamsStore } from './SystemParamsStore';

const send = jest.spyOn(netRequest, 'send');
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const answer = (values: Record<string, string>) => ({
  dataList: Object.entries(values).map(([name, val]) => ({ name, val })),
});

test('switches are off until a load succeeds, a failed load is retried, and pushed changes are loaded', async () => {
  send
    .mockRejectedValueOnce(new Error('no connection'))
    .mockResolvedValueOnce(
      answer({ wms_mode: '1', dres_location_mode: '2', sales_deliver_separate_mode: 'true' }),
    );
  const store = useGlobalData(SystemParamsStore);
  await jest.advanceTimersByTimeAsync(0);
  expect([store.isWmsMode, store.locationMode, store.wmsDeliverVerifyStep]).toEqual([
    false,
    Number.NaN,
    'verifyBeforeStock',
  ]);

  // Reaches the first retry, due after 5 seconds. The separate mode stays off because its value is
  // `true`, and only `1` counts as on.
  await jest.advanceTimersByTimeAsync(5_000);
  expect([store.isWmsMode, store.locationMode, store.useSaleSeparate]).toEqual([true, 2, false]);

  send.mockResolvedValueOnce(answer({ wms_mode: '0' }));
  EventBus.emit('REMOTE_CONFIG_CHANGED', { type: 'all' });
  await jest.advanceTimersByTimeAsync(0);
  expect(store.isWmsMode).toBe(false);
});

test('no requests are sent after the session has ended', async () => {
  clearGlobalData();
  send.mockReset().mockRejectedValue(new Error('no connection'));
  useGlobalData(SystemParamsStore);
  await jest.advanceTimersByTimeAsync(0);
  clearGlobalData();
  await jest.advanceTimersByTimeAsync(300_000);
  // The single call is the failed first load. Its retry timer still fires after the clearing, but
  // returns before sending.
  expect(send).toHaveBeenCalledTimes(1);
});
