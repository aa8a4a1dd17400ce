/*
 * Follows what happens after a save gets no response: server lines are tested on a timer, and
 * ChangeWithoutAnswer makes pages reload. netRequest.send is mocked to fail throughout, so the
 * tests vary only what getFastestLine finds. Fake timers let the minutes pass at once.
 */
import { customerOps } from '@client/contract/customers';
import { clearGlobalData } from '../container/storeContainer';
import { EventBus } from '../events/EventBus';
import { netRequest } from './netRequest';
import { send } from './send';

const getFastestLine = jest.fn<Promise<string | undefined>, []>();
const reload = jest.fn(() => send(customerOps.figures, { clientId: '1' }).catch(() => {}));
const minutes = (count: number) => jest.advanceTimersByTimeAsync(60_000 * count);

beforeEach(async () => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  getFastestLine.mockResolvedValue(undefined);
  netRequest.setRequestConfig({ sdnSvc: { getFastestLine, setCurrentUseLineByCode() {} } });
  jest.spyOn(netRequest, 'send').mockRejectedValue(new Error('No response'));
  EventBus.on('ChangeWithoutAnswer', reload);
  // Both tests start from this failed save.
  await expect(send(customerOps.save, { jsonparam: {} })).rejects.toThrow();
});
afterEach(() => {
  EventBus.off('ChangeWithoutAnswer', reload);
  clearGlobalData();
  jest.useRealTimers();
});

test('pages that could not load try again when a server line works, but only once if the service still fails', async () => {
  await minutes(5);
  expect(reload).toHaveBeenCalledTimes(1);
  getFastestLine.mockResolvedValue('https://line');
  await minutes(10);
  // Ten minutes with a working line add just one reload, although the reload's own request fails
  // again.
  expect(reload).toHaveBeenCalledTimes(2);
});

test('the lines are no longer tested after the session', async () => {
  let finishTest!: (line: undefined) => void;
  // Left pending so that the session can end in the middle of a line test.
  getFastestLine.mockReturnValue(
    new Promise((resolve) => {
      finishTest = resolve;
    }),
  );
  await minutes(1);
  clearGlobalData();
  finishTest(undefined);
  await minutes(10);
  expect(getFastestLine).toHaveBeenCalledTimes(1);
});
