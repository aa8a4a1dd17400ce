import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { netRequest } from '@client/base/request/netRequest';
import { SimulatedPrinter } from '@client/platform/bluetooth/simulated/SimulatedPrinter';
import { bluetooth } from '@client/platform/bluetooth/simulator';
import { fromHex, toLatin1 } from '@client/platform/bytes';
import { advanceUntil, captureSdkLog, printers, runOn } from '../../testing/printBench';
import { BTType } from '../constants';
import { PrinterFirmwareUpgradeSvc } from '../firmware/PrinterFirmwareUpgradeSvc';
import { TavroPrintSvc } from '../TavroPrintSvc';
import type { ProductInfo } from '../types';

let sdk: TavroPrintSvc;
let events: string[];
let posts: jest.SpyInstance;

const start = (productInfo: ProductInfo) => sdk.init(productInfo);
const connected = () => [...sdk.communicateSvc.connectedDevices.values()].map(({ name }) => name);
const tracked = (name: string) =>
  posts.mock.calls.flatMap(([, { eventName, printData }]) => (eventName === name ? [printData] : []));

/** The names in each report of one scan. */
async function scan(): Promise<string[][]> {
  const reports: string[][] = [];
  void sdk.startScan((ok, devices) => ok && reports.push(devices.map(({ name }) => name)));
  await jest.advanceTimersByTimeAsync(1000);
  return reports;
}

for (const name of ['BluetoothManagerDisconnectedPeripheral', 'MqttUpdateIpAddr'] as const) {
  DeviceEventEmitter.addListener(name, (device) => events.push(device ? `${name} ${device.name}` : name));
}

beforeEach(() => {
  jest.useFakeTimers();
  events = [];
  posts = jest.spyOn(netRequest, 'postFullUrl');
  sdk = new TavroPrintSvc();
});
afterEach(() => {
  bluetooth.reset();
  jest.restoreAllMocks();
  jest.useRealTimers();
});

describe.each([BTType.SPP, BTType.BLE])('over %s', (btType) => {
  beforeEach(() => start({ btType }));

  test('reports each printer once, and neither other devices nor names that end in "L"', async () => {
    const twice = new SimulatedPrinter('SP-L53i', '01');
    bluetooth.devices = [twice, new SimulatedPrinter('ZR98L', '02'), new SimulatedPrinter('TV', '03'), twice];
    bluetooth.devices.push(new SimulatedPrinter('K319', '04'));
    expect(await scan()).toEqual([['SP-L53i'], ['SP-L53i', 'K319']]);
    expect(sdk.communicateSvc.isScanning).toBe(true);
    await jest.advanceTimersByTimeAsync(12_000);
    expect(sdk.communicateSvc.isScanning).toBe(false);
  });

  test('sends the password once per link, ahead of any data, and only to printers that need it', async () => {
    const { locked, plain } = printers;
    locked.connectDelayMs = 100;
    await advanceUntil(
      Promise.all([sdk.connect(locked.id), sdk.writeByDevice(locked, btoa('a')), sdk.connect(plain.id)]),
    );
    await scan();
    await sdk.connect(locked.id);
    await sdk.writeByDevice(plain, '');
    expect([locked.writes.map(toLatin1), plain.writes]).toEqual([['8888', 'a'], []]);
  });

  test('a connect that fails after the link has opened closes it', async () => {
    printers.locked.password = 'other';
    await expect(sdk.connect(printers.locked.id)).rejects.toThrow();
    await jest.advanceTimersByTimeAsync(0);
    expect([connected(), printers.locked.isConnected, sdk.communicateSvc.connectingDeviceId]).toEqual([
      [],
      false,
      '',
    ]);
  });

  test('a missing permission and a switched-off adapter carry their codes', async () => {
    bluetooth.user.grantsBluetooth = false;
    await expect(sdk.connect(printers.plain.id)).rejects.toMatchObject({ errorCode: 101 });
    bluetooth.user.grantsBluetooth = true;
    bluetooth.setEnabled(false);
    await expect(sdk.writeByDevice(printers.plain, btoa('a'))).rejects.toMatchObject({ errorCode: 102 });
  });

  test('announces a lost printer with its record, and a switched-off adapter without one', async () => {
    await sdk.connect(printers.plain.id);
    await sdk.connect(printers.upgradable.id);
    events = [];
    printers.plain.switchOff();
    expect(connected()).toEqual(['ZR98-0002']);
    expect(tracked('connect').at(-1)).toEqual({ connect: 0, deviceId: printers.plain.id });
    bluetooth.setEnabled(false);
    expect(connected()).toEqual([]);
    expect(events).toEqual([
      ...['BluetoothManagerDisconnectedPeripheral CC3-0003', 'MqttUpdateIpAddr'],
      ...['BluetoothManagerDisconnectedPeripheral', 'MqttUpdateIpAddr'],
    ]);
  });

  test('the version probe has an answer only over LE, and survives a failed write', async () => {
    const probe = () => advanceUntil(PrinterFirmwareUpgradeSvc.loadLocalFirmwareVer(printers.plain, sdk));
    await sdk.connect(printers.plain.id);
    const version = probe();
    printers.plain.send(fromHex('01feea'));
    expect(await version).toBe(btType === BTType.BLE ? '1.0.0' : '-1');
    printers.plain.switchOff();
    expect(await probe()).toBe('-1');
    expect(sdk.communicateSvc.notifyObservers.size).toBe(0);
  });
});

describe('classic Bluetooth', () => {
  test('pairs before connecting, and fails when the pairing is refused', async () => {
    await start({ btType: BTType.SPP });
    await sdk.connect(printers.plain.id);
    await expect(sdk.connect(printers.unpairable.id)).rejects.toThrow('Bluetooth pairing failed');
    expect([printers.plain.isBonded, connected()]).toEqual([true, ['CC3-0003']]);
  });

  test.each([
    [{}, ['location', 'bluetooth', 'enable']],
    [{ product: 'BriskoAndroid' }, ['location', 'bluetooth']],
    [{ isReviewer: true }, ['location']],
  ])('with the adapter off, %j gets the prompts %j', async (productInfo, prompts) => {
    bluetooth.setEnabled(false);
    await start({ btType: BTType.SPP, ...productInfo });
    expect(bluetooth.prompts).toEqual(prompts);
  });

  test('scans once the location permission that was refused at the start is granted', async () => {
    bluetooth.user.grantsLocation = false;
    await expect(start({ btType: BTType.SPP })).rejects.toThrow('Location is off');
    bluetooth.user.grantsLocation = true;
    expect((await scan()).at(-1)).toHaveLength(6);
  });

  test('a scan fails while the adapter stays off, and switching it on starts a discovery', async () => {
    await start({ btType: BTType.SPP });
    bluetooth.user.enablesAdapter = false;
    bluetooth.setEnabled(false);
    await expect(sdk.startScan()).rejects.toMatchObject({ errorCode: 102 });
    bluetooth.setEnabled(true);
    await jest.advanceTimersByTimeAsync(0);
    expect(bluetooth.classic.isScanning).toBe(true);
  });
});

describe('Bluetooth LE', () => {
  beforeEach(() => start({ btType: BTType.BLE }));

  test('a slow write is logged and reported, and one without an answer closes the link', async () => {
    const log = captureSdkLog();
    printers.plain.writeDelayMs = 3500;
    await advanceUntil(sdk.writeByDevice(printers.plain, btoa('12345')), 500);
    expect(log.filter((line) => line.startsWith('写数据慢'))).toEqual([
      expect.stringContaining('已等待 3000ms'),
      expect.stringContaining('本次耗时 3500ms'),
    ]);
    expect(tracked('slowWrite')).toMatchObject([{ costMs: 3500, slowWriteCount: 1, bytes: 5 }]);

    printers.plain.writeDelayMs = 46_000;
    await expect(advanceUntil(sdk.writeByDevice(printers.plain, btoa('1')), 5000)).rejects.toThrow(
      'was lost',
    );
    expect(printers.plain.isConnected).toBe(false);
  });

  test('a connect that times out is reported and starts a scan without the earlier callback', async () => {
    const reports = await scan();
    reports.length = 0;
    await expect(advanceUntil(sdk.connect(printers.silent.id), 1000)).rejects.toThrow("Can't connect");
    await jest.advanceTimersByTimeAsync(1000);
    expect(tracked('connect')).toEqual([{ connect: 99, deviceId: printers.silent.id }]);
    expect([bluetooth.le.scanCount, reports]).toEqual([2, []]);
  });

  test('starts the notifications up to the first writable characteristic', async () => {
    printers.plain.characteristics = [
      { service: 's', characteristic: 'a', properties: ['Notify'] },
      { service: 's', characteristic: 'b', properties: ['Notify', 'Write'] },
      { service: 's', characteristic: 'c', properties: ['Notify', 'Write'] },
    ];
    await sdk.connect(printers.plain.id);
    expect(bluetooth.le.notifying.get(printers.plain.id)).toEqual(['a', 'b']);
  });

  test('on iOS a final "L" is dropped from the name, and the MAC address comes from the advertisement', async () => {
    runOn('ios');
    bluetooth.devices = [
      new SimulatedPrinter('ZR98L', 'uuid').with({ manufacturerData: fromHex('00123456abcdef') }),
    ];
    expect(await scan()).toEqual([['ZR98']]);
    await sdk.connect('uuid');
    expect(sdk.communicateSvc.connectedDevices.get('uuid')).toMatchObject({
      name: 'ZR98',
      mac: '12:34:56:ab:cd:ef',
    });
  });
});
