/*
 * Exercises a PrintBleSvc session from scanning and matching through direct printing to release,
 * and checks the model rules for delays and uses. Tests that need a session launch one against
 * simulated Bluetooth, simulated printers and a test server whose recorded posts they read back.
 * Where a platform matters, runOn comes before launch. Where time matters, freezeTime comes after
 * launch, and from then on nothing that waits on a timer moves until the test advances the clock.
 */
import { bluetooth } from '@client/platform/bluetooth/simulator';
import { fromHex } from '@client/platform/bytes';
import { deviceInfo } from '@client/platform/device/simulator';
import { BTType } from '../sdk/constants';
import { advanceUntil, billOf, eventually, labelOf, paperOf, printers, runOn } from '../testing/printBench';
import { foundRecord, freezeTime, launch, listener, testServer } from '../testing/serviceBench';
import { disconnectDelay, printUsesOf } from './modelRules';
import type { PrintBleSvc } from './PrintBleSvc';

/**
 * Keyed by section type, so a test can check that a section is missing as well as what it lists.
 */
const sectionsOf = async (service: PrintBleSvc) =>
  Object.fromEntries(
    (await service.bleSectionData(true)).map(({ type, data }) => [type, data.map(({ name }) => name)]),
  );

/**
 * Posts may arrive after the action that caused them has settled, so callers poll this through
 * `eventually`.
 */
const postsTo = (path: string) => testServer().state.trackingPosts.filter((post) => post.path === path);

test('starting a session asks for no permission', async () => {
  await launch();
  expect(bluetooth.prompts).toEqual([]);
});

test('a scan reports at most every 500 ms without losing the last printer, and marks the own ones', async () => {
  const service = await launch();
  freezeTime();
  const counts: number[] = [];
  service.startScan(() => counts.push(service.devices.size));
  await jest.advanceTimersByTimeAsync(2000);
  // Two reports in 2 s: one when the first printer was found, one with all six. The six are split
  // below into 2 own and 4 other devices.
  expect(counts).toEqual([1, 6]);
  expect(await service.bleSectionData()).toMatchObject([
    { title: 'My devices (2)', data: [{ name: 'XT423-0001', password: '1234' }, { name: 'ZR98-0002' }] },
    { title: 'Other devices (4)' },
  ]);
});

test('a match names the current type, is reported, and is restored by the next launch', async () => {
  const matchedBleDevice = jest.fn();
  const service = await launch({ matchedBleDevice, showOned2More: true });
  // No type is selected yet, so the callback gets undefined and the PrinterType entry has an empty
  // name. After type 300 is chosen, the second match passes 300.
  await service.detectBleDevice(foundRecord(printers.upgradable));
  expect(await sectionsOf(service)).toMatchObject({ ConnectModel: [expect.any(String)], PrinterType: [''] });

  service.selectDefaultPrinterType({ id: 300, name: 'CC3' });
  await service.detectBleDevice(foundRecord(printers.plain));
  expect(matchedBleDevice.mock.calls).toEqual([[undefined], [300]]);
  const jsonParam = { sn: '77', epId: 'set-1', connStatus: '1', printerType: 300, bluetoothName: 'CC3-0003' };
  await eventually(() =>
    expect(postsTo('clog/api.do')).toContainEqual(
      expect.objectContaining({
        jsonParam: expect.objectContaining({ ...jsonParam, bluetoothMac: printers.plain.id }),
      }),
    ),
  );

  // This session matches nothing itself: the type and the printer come from what the previous one
  // left behind.
  const sections = await sectionsOf(await launch({ showOned2More: true }));
  expect(sections).toMatchObject({ PrinterType: ['CC3'], PrinterPair: ['CC3-0003'] });
  expect(sections).not.toHaveProperty('ConnectModel');
});

test('over LE in the one-to-many model the matched printer is released but still shown', async () => {
  const service = await launch({ btType: BTType.BLE });
  await service.detectBleDevice(foundRecord(printers.plain));
  // Releasing the printer does not clear the match, so leaving the one-to-many model below can
  // connect it again.
  expect(printers.plain.isConnected).toBe(false);
  expect(await sectionsOf(service)).toMatchObject({ PrinterPair: ['CC3-0003'] });
  await service.setBleOne2MoreModel(false);
  expect(printers.plain.isConnected).toBe(true);
});

// The last column counts calls of connect. On Android a taken printer gets a second try, while a
// refused pairing ends after one; on Harmony a taken printer is also tried once.
test.each([
  ['a taken printer', 'android', 'taken', 2],
  ['a refused pairing', 'android', 'unpairable', 1],
  ['a taken printer', 'harmony', 'taken', 1],
] as const)('%s on %s fails a match (%s) after %i attempts', async (_, os, role, attempts) => {
  runOn(os);
  const service = await launch({ btType: BTType.SPP });
  const connect = jest.spyOn(service.tavroPrintSvc, 'connect');
  await expect(service.detectBleDevice(foundRecord(printers[role]))).rejects.toThrow(
    'Check the pairing code',
  );
  // A failed match must leave the matched id empty, or later prints would go to a printer that was
  // not paired.
  expect([connect.mock.calls.length, service.currMatchBleDeviceID]).toEqual([attempts, '']);
});

test('a match that succeeds after its time-out is disconnected and does not become the matched printer', async () => {
  const service = await launch();
  freezeTime();
  // Longer than the match waits, so the caller is rejected while the connection is still being
  // made.
  printers.plain.connectDelayMs = 25_000;
  await expect(advanceUntil(service.detectBleDevice(foundRecord(printers.plain)), 1000)).rejects.toThrow(
    'did not answer',
  );
  // Lets the late connection arrive. A connectCount of 1 shows that it did succeed, and
  // isConnected false that it was then dropped.
  await jest.advanceTimersByTimeAsync(10_000);
  expect(printers.plain).toMatchObject({ connectCount: 1, isConnected: false });
  expect(service.currMatchBleDeviceID).toBe('');
});

describe('a direct label print', () => {
  async function printOn(service: PrintBleSvc, step = 20) {
    const callback = listener();
    await advanceUntil(service.printTag(labelOf('tag'), {}, callback), step);
    return callback.codes();
  }

  // Sets the type and the matched id directly instead of running a match, so the printer is not
  // yet connected when a test begins. The clock is frozen here, before any test sets timers or
  // reads the time.
  async function matched(btType?: BTType) {
    const service = await launch({ btType });
    freezeTime();
    service.selectDefaultPrinterType({ id: 190 });
    service.setCurrMatchBleDeviceID(printers.locked.id);
    return service;
  }

  test('retries every 2 s until the printer is on, and releases it afterwards', async () => {
    const service = await matched();
    printers.locked.switchOff();
    // Attempts fall at 0, 2, 4 and 6 s. The printer comes on at 5 s, so the fourth attempt
    // succeeds and the elapsed time is 6000 ms.
    setTimeout(() => printers.locked.switchOn(), 5000);
    const started = Date.now();
    expect(await printOn(service, 1000)).toEqual([0]);
    expect([Date.now() - started, paperOf(printers.locked), printers.locked.isConnected]).toEqual([
      6000,
      [['tag']],
      false,
    ]);
  });

  // No selected type gives -1, a refused permission 101, and an adapter that is off and that the
  // user won't enable 102. Waiting would not cure these, so zero elapsed time shows that the retry
  // loop is not entered. The preparation runs after `matched`, which would otherwise select a type
  // again.
  test.each<[number, (service: PrintBleSvc) => unknown]>([
    [-1, (service) => service.selectDefaultPrinterType()],
    [101, () => Object.assign(bluetooth.user, { grantsBluetooth: false })],
    [102, () => Object.assign(bluetooth.user, { enablesAdapter: false }) && bluetooth.setEnabled(false)],
  ])('fails at once with the code %i', async (code, prepare) => {
    const service = await matched();
    prepare(service);
    const started = Date.now();
    expect([await printOn(service), Date.now() - started]).toEqual([[code], 0]);
  });

  test('gives up with 999 after 20 s, and reports the state that the printer advertises', async () => {
    const service = await matched(BTType.BLE);
    // Keeps every attempt failing, so the print runs into its overall limit instead of ending with
    // an error of its own.
    printers.locked.isTaken = true;
    expect(await printOn(service, 500)).toEqual([999]);
    await jest.advanceTimersByTimeAsync(1000);
    // The clock goes back to real time before the server's posts are polled. The expected
    // connStatus is '0' here, against '1' after a successful match.
    jest.useRealTimers();
    const jsonParam = expect.objectContaining({ connStatus: '0', bluetoothMac: 'dc0d30000001' });
    await eventually(() =>
      expect(postsTo('clog/api.do')).toContainEqual(expect.objectContaining({ jsonParam })),
    );
  });
});

test('disconnects one printer by its name, or all of them', async () => {
  const service = await launch();
  const states = () =>
    [printers.plain, printers.locked, printers.upgradable].map(({ isConnected }) => isConnected);
  for (const { id } of [printers.plain, printers.locked, printers.upgradable]) await service.connect(id);
  // An unknown name must leave all three connected; only the empty name below means every printer.
  await service.disConnectByDevice('unknown');
  await service.disConnectByDevice('CC3-0003');
  expect(states()).toEqual([false, true, true]);
  await service.disConnectByDevice('');
  expect(states()).toEqual([false, false, false]);
});

// Model 190 has no server row and falls back to the short delay of the platform, 1000 or 0 ms; 320
// and a missing model get the default of 3000. Model 270 is released at once although its Android
// row says 9. Model 410 shows that a server value of 0 counts as a value and is not replaced by
// the default.
test.each([
  ['android', 190, 1000],
  ['ios', 190, 0],
  ['android', 320, 3000],
  ['android', undefined, 3000],
  ['android', 270, 0],
  ['android', 410, 0],
  ['ios', 410, 500],
])('on %s the model %s is released after %i ms', (os, model, delay) => {
  runOn(os);
  const rows = [410, 270].map((printerType) => ({
    printerType,
    disconnectDelayIos: 500,
    disconnectDelayAndroid: printerType === 410 ? 0 : 9,
  }));
  expect(disconnectDelay(model, rows)).toBe(delay);
});

// Model 999 has no entry of its own and therefore offers all four uses.
test('the print uses depend on the model', () => {
  expect(
    [460, 270, 999].map((id) =>
      printUsesOf(id)
        .map(({ type }) => type)
        .join(),
    ),
  ).toEqual(['1,2,4', '1', '1,2,3,4']);
});

describe('on iOS', () => {
  test('a bill waits until a busy A80 reports that it is free, for at most 20 s', async () => {
    runOn('ios');
    const service = await launch();
    freezeTime();
    service.selectDefaultPrinterType({ id: 410 });
    service.setCurrMatchBleDeviceID(printers.plain.id);
    // Leaving the one-to-many model connects the matched printer, so it can report its state
    // before a print begins.
    await service.setBleOne2MoreModel(false);
    const callback = listener();

    printers.plain.send(fromHex('021303'));
    // Not awaited, because the print cannot settle until the clock moves and the printer reports
    // again.
    void service.printBill(billOf('waited'), callback);
    await jest.advanceTimersByTimeAsync(5000);
    expect(paperOf(printers.plain)).toEqual([]);
    printers.plain.send(fromHex('021103'));
    await jest.advanceTimersByTimeAsync(100);

    // The same message as before, but this time no second one follows. The print ends without
    // paper, and its outcome has no code.
    printers.plain.send(fromHex('021303'));
    await advanceUntil(service.printBill(billOf('never'), callback), 1000);
    expect([paperOf(printers.plain), callback.codes()]).toEqual([[['waited']], [0, undefined]]);
  });

  test('from version 13 a print needs the Bluetooth permission', async () => {
    runOn('ios');
    const service = await launch({ applicationName: 'Shop app' });
    bluetooth.user.grantsBluetooth = false;
    await expect(service.checkPermission()).rejects.toThrow('Allow Shop app');
    // The permission is still refused; the older system alone makes the check pass.
    jest.replaceProperty(deviceInfo, 'systemVersion', '12.4');
    await expect(service.checkPermission()).resolves.toBeUndefined();
  });
});

test('a print event carries the key of its error, the cluster and no session id', async () => {
  const service = await launch({ cluster: 'east' });
  await service.postPrintEvent(
    { eventName: 'off', tag: { a: 1 } },
    { code: 102, message: 'Bluetooth is off' },
  );
  // The event's own tag must survive: `a` stays and `cluster` is added beside it.
  await eventually(() => expect(postsTo('tracking/print-event.do')).toHaveLength(1));
  const [post] = postsTo('tracking/print-event.do');
  expect(post).toMatchObject({
    key: 'ble-off',
    msg: 'Bluetooth is off',
    sn: '77',
    tag: { a: 1, cluster: 'east' },
  });
  expect(post).not.toHaveProperty('sessionid');
});
