import { container } from '@client/base/container/storeContainer';
import { ConnectType, type PrinterConfig } from '@client/contract/printerConfig';
import { printConfigOps } from '@client/contract/printing';
import { clipboard } from '@client/platform/clipboard';
import { tcp } from '@client/platform/tcp';
import { AddPrinterStore } from '@client/print-module/add-printer/AddPrinterStore';
import { BleScanStore } from '@client/print-module/scan-screen/BleScanStore';
import { eventually, printers } from '@client/print-module/testing/printBench';
import { screen } from '@testing-library/react-native';
import { BlePrintHost } from '@/core/print/BlePrintHost';
import { cloudConfig, press, startPrinting, testService } from '@/core/print/testing/printingBench';
import { BleSettingStore } from './BleSettingStore';
import { hostConfigStore } from './hostConfigStore';

const { bluetooth, bluetoothProgram, cloud, program } = ConnectType;
const PROGRAM_CODE = { clientId: '7', serverIp: '10.0.0.9', printType: '300' };

let store: AddPrinterStore;
let settings: BleSettingStore;

async function open(edited?: PrinterConfig, printInfo?: object) {
  await startPrinting(edited ? [edited] : []);
  settings = container.resolve(BleSettingStore);
  const props = {
    configStore: hostConfigStore(settings, () => {}),
    deviceInfo: settings.configList?.[0],
    printInfo,
  };
  store = new AddPrinterStore(await container.resolve(BlePrintHost).load(), props);
  store.mount();
}

afterEach(() => store.unmount());

test.each([
  [
    JSON.stringify(PROGRAM_CODE),
    {
      connectTypeId: bluetoothProgram,
      printerTypeId: '300',
      params: { ipaddr: '10.0.0.9', port: '35555', proxyId: '7', name: '芝柯CC3' },
    },
  ],
  ['{"clientId":"C-1","connectTypeId":"3"}', { connectTypeId: cloud, code: 'C-1', params: { rem: 'C-1' } }],
  ['https://h/add?deviceId=C-2', { connectTypeId: cloud, code: 'C-2' }],
])('%s adds one printer, however often it is saved', async (text, saved) => {
  await open();
  await store.updatePrinterInfo(text);
  await store.updatePrinterInfo('https://h/add?deviceId=too-soon');
  expect(store.panel).toBe('form');
  await store.save();
  await store.save();
  expect(settings.configList).toMatchObject([saved]);
});

test('a label matches the found printer, and its password goes to the clipboard but not to the log', async () => {
  await open();
  const { service } = store;
  const [copy, log] = [jest.spyOn(clipboard, 'copy'), jest.spyOn(service, 'logHandle')];
  const scanner = new BleScanStore(service, {});
  store.bleSettingViewRef.current = scanner;
  scanner.mount();
  await scanner.onHeaderRefresh();
  await eventually(() => expect(JSON.stringify(scanner.allSections)).toContain(printers.plain.name));
  await store.updatePrinterInfo(`${printers.plain.name}L&secret`);
  await eventually(() => expect(store.panel).toBe('form'));

  service.selectDefaultPrinterType({ id: 300 });
  await store.save();
  scanner.unmount();
  expect(settings.configList).toMatchObject([{ connectTypeId: bluetooth, code: printers.plain.name }]);
  expect(copy).toHaveBeenCalledWith('secret');
  expect(JSON.stringify(log.mock.calls)).not.toContain('secret');
});

test.each([
  ['https://example.test/', 'This QR code names no printer'],
  ['Some text', 'The scanned text [Some text] holds no printer information'],
  ['123', 'Invalid QR code'],
])('%s is refused', async (text, message) => {
  await open();
  await store.updatePrinterInfo(text);
  await screen.findByText(message);
  expect(store.panel).toBe('add');
});

test('a typed number must be confirmed, and a box then offers its USB ports', async () => {
  await open();
  store.setManualAdd(true);
  store.setDeviceNumber(' BOX-9 ');
  const confirming = store.confirmDeviceNumber();
  expect(store.panel).toBe('byHand');
  await press('Confirm');
  await confirming;
  expect(store.usbPorts.map(({ name }) => name)).toEqual(['Default', 'USB1', 'USB2', 'USB3', 'USB4']);
  store.change({ devicePort: '2' });
  await store.save();
  expect(settings.configList).toMatchObject([{ code: 'BOX-9', params: { devicePort: '2' } }]);
});

test('each connect type starts with its own address, and gets its device back', async () => {
  await open(cloudConfig('C-1', 2));
  store.onSegDeviceTypeChange(bluetoothProgram);
  expect(store.state).toMatchObject({ code: '', ipaddr: '127.0.0.1', port: '35555' });
  store.onSegDeviceTypeChange(program);
  expect([store.state.port, store.state.scene, store.printUseType.length]).toEqual(['22222', '1', 1]);
  store.onSegDeviceTypeChange(cloud);
  await eventually(() => expect(store.state.code).toBe('C-1'));
});

describe('the set-up from a print program', () => {
  test('tests, saves and shows its tip', async () => {
    await open(undefined, PROGRAM_CODE);
    await press('Next');
    await press('Test print');
    await eventually(() => expect(store.state.modalShow).toBe(true));
    expect(testService().callsOf(printConfigOps.testProgram)).toMatchObject([{ params: { proxyId: '7' } }]);
    expect(settings.configList).toMatchObject([{ connectTypeId: bluetoothProgram }]);
  });

  test.each([
    ['that is not read', {}, ['Next'], /Invalid QR code/],
    ['without an address', { clientId: '7' }, ['Next', 'Test print'], /First scan/],
  ])('stops at a code %s', async (_, code, buttons, alert) => {
    await open();
    const setUp = store.openPrintConfig(JSON.stringify(code));
    for (const button of buttons) await press(button);
    await screen.findByText(alert);
    await setUp;
    expect([store.state.modalShow, settings.configList]).toEqual([false, []]);
  });
});

test('without a test by the host, the program is asked over TCP and its reply is read', async () => {
  await open();
  const received: string[] = [];
  const server = await tcp.listen(0, (connection) =>
    connection.onData((chunk) => {
      received.push(chunk);
      connection.write(JSON.stringify(PROGRAM_CODE));
    }),
  );
  store.service.options.onPrinterTest = undefined;
  store.change({ ipaddr: '127.0.0.1', port: String(server.port) });
  await store.onPrintTest();
  await eventually(() => expect(store.state.clientId).toBe('7'));
  await server.close();
  expect(received).toEqual(['{"tcpType":"printTest"} \n']);
});
