/*
 * Checks how a scene, a configuration id or a relay's name leads to a device id and a printer
 * type. Lookups draw on the cached entry of a scene, the configurations in `printerList`, bonded
 * devices and finally a scan, and the scan count tells which of them was enough. The clock is
 * frozen after launch, so `resolve` steps it forward while a lookup runs; tests that call the
 * service directly after a scan is no longer needed may return to real time.
 */
import { bluetooth } from '@client/platform/bluetooth/simulator';
import { advanceUntil, billOf, eventually, printers } from '../testing/printBench';
import { configOf, freezeTime, launch, listener } from '../testing/serviceBench';
import type { PrintBleSvc } from './PrintBleSvc';

let service: PrintBleSvc;

const current = () => [service.currMatchBleDeviceID, service.getUserSelectedPrinterTypeId()];
const resolve = (...args: Parameters<PrintBleSvc['getPrintDeviceId']>) =>
  advanceUntil(service.getPrintDeviceId(...args), 100);

beforeEach(async () => {
  service = await launch();
  freezeTime();
});

test("the printer of a configuration is found by a scan, gets the configuration's type and is cached", async () => {
  // A different type is selected beforehand, to show that the configuration's 300 replaces it.
  service.selectDefaultPrinterType({ id: 120 });
  // Parameters as JSON text, a lower-case address and ids as strings must all work: '7' finds
  // configuration 7, and '300' comes back as the number 300.
  const params = JSON.stringify({ mac: printers.plain.id.toLowerCase() });
  service.printerList = [{ ...configOf(printers.plain, { id: 7, printerTypeId: '300' }), params }];
  const expected = { deviceId: printers.plain.id, typeId: 300 };
  expect(await resolve('1', undefined, '7')).toEqual(expected);
  expect(bluetooth.classic.isScanning).toBe(false);

  jest.useRealTimers();
  // A new session finds the printer through the cache, by configuration id and by scene alone. The
  // scan count stays at 1.
  service = await launch();
  service.printerList = [configOf(printers.plain, { id: 7 })];
  expect(await service.getPrintDeviceId('1', undefined, 7)).toEqual(expected);
  expect(await service.getPrintDeviceId('1')).toEqual(expected);
  expect(bluetooth.classic.scanCount).toBe(1);
});

test('a bonded printer is matched without a scan, whatever the case of its name', async () => {
  printers.plain.isBonded = true;
  service.printerList = [configOf(printers.plain, { scene: 2, code: 'cc3-0003', params: {} })];
  expect(await resolve('2')).toEqual({ deviceId: printers.plain.id, typeId: 300 });
  expect(bluetooth.classic.scanCount).toBe(0);
});

test('a scan that does not find the printer fails after 15 s', async () => {
  printers.plain.switchOff();
  service.printerList = [configOf(printers.plain)];
  const started = Date.now();
  await expect(resolve('1')).rejects.toThrow('did not answer');
  expect(Date.now() - started).toBe(15_000);
});

test('a configuration that names no printer fails its scene, and gives nothing for its id', async () => {
  service.printerList = [configOf(printers.plain, { code: '', params: {} })];
  await expect(resolve('1')).rejects.toThrow('save them again');
  // A lookup by configuration id gives undefined where the scene lookup rejects. Scene 2 has no
  // configuration at all, which is not an error either.
  expect([await resolve('1', undefined, 1), await resolve('2')]).toEqual([undefined, undefined]);
});

test("the cached type wins over the configuration's, and a scene without an entry leaves no printer matched", async () => {
  service.printerList = [
    configOf(printers.plain),
    configOf(printers.locked, { scene: 2, printerTypeId: 190 }),
  ];
  // Scene 1 is cached with 460 although its configuration says 300. Scene 2 has a configuration
  // but no cached entry, so it yields the type 190 and an empty device id.
  service.selectDefaultPrinterType({ id: 460 });
  await service.setBleDeviveIdByScene(1, 'CC3-0003', printers.plain.id);

  await service.getBleDeviveIdByScene('2');
  expect(current()).toEqual(['', 190]);
  await service.getBleDeviveIdByScene('1');
  expect(current()).toEqual([printers.plain.id, 460]);
  await service.restoreConfiguredPrinter(configOf(printers.locked, { printerTypeId: 190 }));
  expect(current()).toEqual([printers.locked.id, 190]);
});

test("forgetting a scene keeps its entries with a code and disconnects the scene's printer", async () => {
  service.selectDefaultPrinterType({ id: 300 });
  await service.setBleDeviveIdByScene('1', 'CC3-0003', printers.plain.id);
  await service.connect(printers.plain.id);
  await service.connect(printers.upgradable.id);

  await service.deleteBleCacheID('1');

  expect([current(), printers.plain.isConnected, printers.upgradable.isConnected]).toEqual([
    ['', undefined],
    false,
    true,
  ]);
  // The entry for the scene alone is gone, but the same scene asked for with its code still finds
  // the printer and type.
  expect(await service.getBleDeviveIdByScene('1')).toBeUndefined();
  expect(await service.getBleDeviveIdByScene('1', 'CC3-0003')).toEqual({
    deviceId: printers.plain.id,
    typeId: 300,
  });
});

test("a relay's name or address resolves to that printer, not to the scene's", async () => {
  service.printerList = [
    configOf(printers.plain),
    configOf(printers.upgradable, { id: 2, printerTypeId: 460 }),
  ];
  await service.connect(printers.upgradable.id);
  const expected = { deviceId: printers.upgradable.id, typeId: 460 };
  // Scene 1 is configured for another printer, so this result shows that the relay's name takes
  // precedence, in any case of letters. An unknown name gives undefined instead of falling back to
  // the scene.
  expect(await resolve('1', 'zr98-0002')).toEqual(expected);
  expect(await resolve('1', printers.upgradable.id.toLowerCase())).toEqual(expected);
  expect(await resolve('1', 'unknown')).toBeUndefined();
});

test('a print completes the Bluetooth configurations of its printer, once', async () => {
  jest.useRealTimers();
  const savePrinterMac = jest.fn();
  service.options.savePrinterMac = savePrinterMac;
  // Configuration 1 lacks the address and gains it beside its existing `rem`; 2 lacks the code.
  // Configuration 3 is of another connection type and 4 names another printer, so neither is
  // saved.
  service.printerList = [
    configOf(printers.plain, { params: { rem: 'Desk' } }),
    configOf(printers.plain, { id: 2, scene: 2, code: undefined }),
    configOf(printers.plain, { id: 3, connectTypeId: 2, params: {} }),
    configOf(printers.locked, { id: 4, scene: 3, params: {} }),
  ];
  const callback = listener();
  // Two bills, to show that the second print does not save the same configurations again.
  await service.printBills([billOf('a'), billOf('b')], callback, { sceneId: '1' });
  await eventually(() => expect(callback.codes()).toEqual([0]));
  expect(savePrinterMac.mock.calls.map(([{ jsonParam }]) => jsonParam)).toMatchObject([
    { id: 1, params: { rem: 'Desk', mac: printers.plain.id } },
    { id: 2, code: 'CC3-0003' },
  ]);
});
