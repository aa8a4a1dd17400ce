/*
 * Checks that the device description is cached and that changing the live configuration leaves the
 * endpoint table alone.
 */
import {
  getLoginExtProps,
  getNetworkConfig,
  getNetworkConfigParams,
  setNetworkConfig,
} from './networkConfig';

it('builds the device description once', () => {
  const log = jest.spyOn(globalThis, 'kwlog').mockImplementation(() => {});
  const text = getLoginExtProps();
  expect(getLoginExtProps()).toBe(text);
  expect(JSON.parse(text)).toEqual({
    deviceModel: 'Acme,One',
    vendorId: '0123456789abcdef',
    devtype: 'android',
  });
  // Two log lines after two calls show that the second call built nothing.
  expect(log.mock.calls).toEqual([['机型：Acme,One'], ['唯一码：0123456789abcdef']]);
  log.mockRestore();
});

it('changing one field keeps the others, and changing the live URL keeps the endpoint table', () => {
  const { confcServerUrl, ...others } = getNetworkConfig();
  setNetworkConfig({ confcServerUrl: 'https://other/confc/' });
  expect(getNetworkConfig()).toEqual({ ...others, confcServerUrl: 'https://other/confc/' });
  // The table is built anew from the settings on each call, so the override cannot reach it.
  expect(getNetworkConfigParams().confcServerUrl).toBe(confcServerUrl);
});
