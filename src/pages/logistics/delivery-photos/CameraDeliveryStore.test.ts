/*
 * Tests `CameraDeliveryStore` against a local test service and a simulated device location. Each
 * test builds a started store through `newStore`, then checks the limit on photos, the upload or
 * the outcome of locating.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { logisticsOps } from '@client/contract/logistics';
import { deviceLocation } from '@client/platform/location/simulator';
import { DocSvc } from '@/core/documents/DocSvc';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../../local-server/testing';
import { type CameraDeliveryParams, CameraDeliveryStore } from './CameraDeliveryStore';

const { t } = i18n;

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

// The service and the simulated location are shared by the tests, so a failure set in one would
// carry over to the next.
beforeEach(() => {
  service.reset();
  deviceLocation.isOpen = true;
  deviceLocation.failure = undefined;
});

/**
 * Starts the session before the store is resolved. `params` come last, so a test can override the
 * default bill and callback.
 */
function newStore(params: Partial<CameraDeliveryParams> = {}) {
  startTestSession(service);
  const store = container.resolve(CameraDeliveryStore);
  store.start({ billNo: 'XS-0017', onUploadSuccess: () => {}, ...params });
  return store;
}

// Two stored photos are below the limit of 3, so at first only the address is in the way. The
// third photo reaches the limit, and removing '12' brings the count back to two.
test('photos are refused beyond the maximum and before the address is known', async () => {
  const store = newStore({ fileids: '11,12', maxImgCount: 3 });
  expect(store.refusal).toBe(t('waitForAddressBeforePhoto'));
  await store.locate();
  expect(store.refusal).toBeUndefined();
  expect(store.watermark[3]).toBe(`${t('parcelBillNo')}: XS-0017`);
  store.add('file:///3.jpg');
  expect(store.refusal).toBe(`${t('addUpToPrefix')}3${t('photosSuffix')}`);
  store.remove('12');
  expect(store.refusal).toBeUndefined();
});

// The first upload rejects and leaves the list as it was. The second sends the same file again and
// puts its id after '11', which itself is never sent.
test('only new photos are uploaded, and all stay after a failure', async () => {
  const upload = jest.spyOn(DocSvc.prototype, 'uploadImage').mockRejectedValueOnce(new Error('offline'));
  const store = newStore({ fileids: '11' });
  store.add('file:///2.jpg');
  await expect(store.upload()).rejects.toThrow('offline');
  upload.mockResolvedValue('22');
  expect(await store.upload()).toBe('11,22');
  expect(upload.mock.calls).toEqual([['file:///2.jpg'], ['file:///2.jpg']]);
  upload.mockRestore();
});

// `locate` waits until the alert is dismissed, so the mock calls `onOk` at once; otherwise the
// test would hang.
test.each([
  ['denied', 'locationAccessOff', 'turnOnLocationAndRetry'],
  ['unavailable', 'noLocationSignal', 'turnOnLocationAndRetry'],
  ['timeout', 'gpsLocationTimedOut', 'checkConnectionAndRetry'],
] as const)('a position that is %s closes the page with its reason', async (failure, line, text) => {
  deviceLocation.failure = failure;
  const store = newStore();
  const alert = jest.spyOn(alertHelper, 'alertWithTitle').mockImplementation((_, __, onOk) => onOk?.());
  expect(await store.locate()).toBe(false);
  expect(alert.mock.lastCall?.[1]).toBe(t(text));
  expect(store.address).toBe(t(line));
  alert.mockRestore();
});

// Here the position is found and only the address search goes wrong. `locate` still gives true,
// but `isLocated` stays false, so photos are refused.
test.each([
  ['fails', () => service.fail(logisticsOps.addressOfPlace, { code: -1, msg: 'No such place' })],
  ['finds nothing', () => service.change(logisticsOps.addressOfPlace, { data: undefined })],
])('a search for the address that %s leaves the page open, but takes no photo', async (_, prepare) => {
  prepare();
  const store = newStore();
  expect(await store.locate()).toBe(true);
  expect(store.address).toBe(t('getAddressFailed'));
  expect(store.refusal).toBe(t('waitForAddressBeforePhoto'));
});
