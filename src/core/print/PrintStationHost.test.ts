/*
 * Runs the host with the real relay service against the local test service, through one session
 * from start to end. The steps share that relay, so their order matters: it must be initialised
 * before the address changes, and the session is cleared last.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { MqttSvc } from '@client/print-module/relay/MqttSvc';
import { changePrintAddresses } from '@/core/session/printAddresses';
import { PrintStationHost } from './PrintStationHost';
import { testService } from './testing/printingBench';

afterEach(() => jest.useRealTimers());

test('the relay follows the server line, outlasts a short time in the background and ends with the session', async () => {
  const { origin } = testService();
  const product = { product: 'printAppAndroid', productVersion: '1', productCode: 'vek' };
  const host = container.resolve(PrintStationHost);
  await host.init(
    { ...product, printUrl: `${origin}/vek1/api.do`, sessionId: testService().login().sessionId },
    {},
  );
  const relay = MqttSvc.getInstance();
  changePrintAddresses(`${origin}/vek2/api.do`);
  expect(relay.productInfo?.printUrl).toBe(`${origin}/vek2/api.do`);

  const stop = jest.spyOn(relay, 'disconnectMqtt').mockImplementationOnce(() => {});
  const restart = jest.spyOn(relay, 'reConnectMqtt').mockImplementation(() => {});
  function stayInBackground(milliseconds: number) {
    host.pause();
    jest.advanceTimersByTime(milliseconds);
    host.resume();
    return [stop.mock.calls.length, restart.mock.calls.length];
  }
  jest.useFakeTimers();
  // The two stays of 4 seconds do not add up to 8, because resume cancels the pending stop. Only
  // the 6 seconds pass the 5-second delay, giving one stop and one restart.
  expect([4000, 4000, 6000].map(stayInBackground)).toEqual([
    [0, 0],
    [0, 0],
    [1, 1],
  ]);

  jest.useRealTimers();
  clearGlobalData();
  expect(relay.productInfo).toBeUndefined();
});
