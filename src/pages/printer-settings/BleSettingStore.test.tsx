/*
 * Tests how printer configurations are edited, checked, saved and deleted through
 * `BleSettingStore` and `handleSaveConfig`, with the service and the printers simulated. A test
 * passes the existing configurations to `start`, works on the store and then looks at toasts, save
 * requests or the resulting lists. `start` has to run before the other helpers are of use, because
 * it sets the `store` they share.
 */
import { container } from '@client/base/container/storeContainer';
import { layers } from '@client/base/dialogs/layers';
import { ConfigScene, ConnectType, type PrinterConfig } from '@client/contract/printerConfig';
import { printConfigOps } from '@client/contract/printing';
import { printers } from '@client/print-module/testing/printBench';
import { screen, waitFor } from '@testing-library/react-native';
import { BlePrintHost } from '@/core/print/BlePrintHost';
import {
  bluetoothConfig,
  cloudConfig,
  press,
  shownToast,
  startPrinting,
  startPrintProgram,
  testService,
} from '@/core/print/testing/printingBench';
import { BleSettingStore } from './BleSettingStore';
import { handleSaveConfig } from './handleSaveConfig';

const { bluetooth, bluetoothProgram, cloud, program } = ConnectType;

let store: BleSettingStore;

/**
 * The store is resolved after `startPrinting` has finished, so that it meets the prepared account.
 */
async function start(...args: Parameters<typeof startPrinting>) {
  const set = await startPrinting(...args);
  store = container.resolve(BleSettingStore);
  return set;
}

const loadBle = () => container.resolve(BlePrintHost).load();
/**
 * Gives the params of the save requests so far; an empty list shows that nothing was sent.
 */
const saves = () =>
  testService()
    .callsOf(printConfigOps.save)
    .map(({ params }) => params);
const open = (index: number) => store.upDateConfig(store.configList![index]!);
/**
 * A Bluetooth save also needs the printer data held by the print host, which the other connect
 * types save without.
 */
const saveBluetooth = async () => handleSaveConfig(store, await (await loadBle()).bleSectionData());

// Within a connect type each row fills in what the row before it was refused for: first the
// address, then the port, and at last the program's code is asked for.
test.each<[ConnectType, Partial<PrinterConfig>, string]>([
  [cloud, {}, 'Please enter the device number'],
  [cloud, { code: 'A', printCount: 0 }, 'Please enter the number of copies'],
  [bluetooth, {}, 'Please connect a Bluetooth printer first'],
  [bluetoothProgram, {}, 'Enter the IP address'],
  [bluetoothProgram, { params: { ipaddr: 'a' } }, 'Please enter the port'],
  [
    bluetoothProgram,
    { params: { ipaddr: 'a', port: '1' } },
    'Please scan the code shown by the print program',
  ],
])('connect type %d with %j is refused: %s', async (type, fields, message) => {
  await start([]);
  store.addConfig(type);
  store.change(fields);
  expect(await handleSaveConfig(store)).toBe(false);
  expect([shownToast(), saves()]).toEqual([message, []]);
});

test('a barcode printer is saved only after "sc_useSlm" has been switched off', async () => {
  const set = await start([], { sc_useSlm: '1', sc_print_config_unlimited: '1' });
  store.addConfig(cloud);
  store.change({ scene: ConfigScene.barcode });
  // Set only to show that it does not survive: the saved barcode configuration below has an empty
  // `devicePort`.
  store.changeParams({ devicePort: '2' });
  store.setDeviceNumber('BOX-1');

  // The save waits for an answer to its dialog, so the promise is kept and awaited after the
  // press. Awaiting it here would never end.
  const cancelled = handleSaveConfig(store);
  await press('Cancel');
  // Cancelling sends no save request and leaves the parameter switched on.
  expect([await cancelled, saves(), set.params.get('sc_useSlm')]).toEqual([false, [], '1']);

  const confirmed = handleSaveConfig(store);
  await press('Confirm');
  expect([await confirmed, set.params.get('sc_useSlm'), store.mustCloseSlm]).toEqual([true, '0', false]);
  expect(saves()).toMatchObject([{ multiplePrint: '1', multipleLabelPrint: '1' }]);
  expect(store.printSvc.getBarCodePrintConfig()).toMatchObject({
    code: 'BOX-1',
    printerTypeId: '',
    multipleLabelPrint: 1,
    params: { rem: 'BOX-1', devicePort: '', printerMac: '' },
  });
});

test('a cloud printer is set up once for each purpose and port; a second time offers to edit the first', async () => {
  await start([cloudConfig('A')]);
  const addAgain = (fields: Partial<PrinterConfig> = {}) => {
    store.addConfig(cloud);
    // The blanks show that ` A ` is taken for the existing `A`.
    store.setDeviceNumber(' A ');
    store.change(fields);
    return handleSaveConfig(store);
  };
  const [first] = store.configList!;
  for (const [answer, shown] of [
    ['Cancel', undefined],
    ['Edit', first!.id],
  ] as const) {
    // After "Cancel" the store still holds the new configuration, which has no id. After "Edit" it
    // holds the existing one. Neither answer saves anything.
    const saving = addAgain();
    await press(answer);
    expect([await saving, store.printConfig.id, saves()]).toEqual([false, shown, []]);
  }
  // The store now holds the existing configuration, so this save updates it and the list keeps its
  // single entry.
  store.change({ printCount: 2 });
  expect(await handleSaveConfig(store)).toBe(true);
  expect(store.configList).toMatchObject([{ id: first!.id, printCount: 2 }]);

  // A different scene or port makes a separate configuration, so both saves pass without a
  // question and the list grows from one to three.
  expect(await addAgain({ scene: ConfigScene.barcode })).toBe(true);
  expect(await addAgain({ params: { devicePort: '2' } })).toBe(true);
  expect(store.configList).toHaveLength(3);
});

test('a matched printer needs a model before it is saved', async () => {
  await start([]);
  const { id, name } = printers.plain;
  const ble = await loadBle();
  store.addConfig(bluetooth);
  // The printer is matched here but has no model yet, so the first save is refused. Once a model
  // is selected, the same save passes.
  await ble.detectBleDevice({ address: id, name });
  expect([await saveBluetooth(), shownToast()]).toEqual([false, 'Please select the printer model']);

  ble.selectDefaultPrinterType(await ble.getCurrentPrinterType(300));
  expect(await saveBluetooth()).toBe(true);
  expect(store.configList).toMatchObject([bluetoothConfig(printers.plain)]);
});

test("an opened configuration keeps its own printer, not the scene's last one, until another is matched", async () => {
  const { plain, upgradable, locked } = printers;
  await start([bluetoothConfig(plain), bluetoothConfig(upgradable)]);
  const ble = await loadBle();
  await ble.getPrintDeviceId('1', undefined, 2);
  await open(0);
  // Nothing was edited since opening, so this save must leave both configurations with the
  // printers they had.
  await saveBluetooth();
  expect(store.configList).toMatchObject([bluetoothConfig(plain), bluetoothConfig(upgradable)]);

  // Matching another printer changes the opened configuration only; the second one keeps its own.
  await ble.detectBleDevice({ address: locked.id, name: locked.name });
  await saveBluetooth();
  expect(store.configList).toMatchObject([bluetoothConfig(locked), bluetoothConfig(upgradable)]);
});

test('a deleted configuration leaves both print services, even if the reload fails', async () => {
  await start([bluetoothConfig(printers.plain), cloudConfig('A')]);
  const ble = await loadBle();
  // With the reload failing, the two lists can lose the entry only if the deletion removes it from
  // them directly.
  testService().fail(printConfigOps.list, { code: -1, msg: 'Busy' });
  expect(await store.deletePrintConfig(1)).toBe(true);
  // A deletion travels as a save request with the flag `-1`.
  expect(saves()[0]?.jsonParam).toEqual({ id: 1, clientDeviceNo: store.userStore.user?.mac, flag: '-1' });
  for (const list of [store.printSvc.printConfigs, ble.printerList]) expect(list).toMatchObject([{ id: 2 }]);
});

test("a program's code fills in its address, and any other code changes nothing", async () => {
  await start([]);
  store.addConfig(bluetoothProgram);
  // Neither a plain text nor JSON without an address may touch the params, but only the JSON
  // brings up the message.
  await store.updatePrinterInfo('XS001', false);
  expect(layers.staying).toEqual([]);
  await store.updatePrinterInfo('{"clientId":7}', false);
  await screen.findByText(/not a print program code/);
  expect(store.printConfig.params).toBeUndefined();

  // The code names no port, so the expected 35555 is a default. The numeric `clientId` is kept as
  // the text `7`.
  await store.updatePrinterInfo('{"clientId":7,"serverIp":"10.0.0.2","printType":"460"}');
  expect(store.printConfig).toMatchObject({
    printerTypeId: '460',
    params: { ipaddr: '10.0.0.2', port: '35555', proxyId: '7', name: 'Tavro98' },
  });
});

test('saving a program tells the last one without a model how to reach the server', async () => {
  const [first, last] = [await startPrintProgram(program), await startPrintProgram(program)];
  await start([first.config, last.config]);
  await open(0);
  // The first program is the one saved, yet the last one gets the message, and the first must
  // receive no line at all.
  await handleSaveConfig(store);
  // The line may arrive after the save has resolved, hence the wait.
  await waitFor(() => expect(last.lines).toEqual([expect.stringMatching(/}=btServerInfo$/)]));
  const { baseURL, mac } = store.userStore.user!;
  // The line is JSON with a marker at its end, which has to be cut off before parsing. Its `id` 2
  // belongs to the last configuration, not to the saved one.
  expect(JSON.parse(last.lines[0]!.replace('=btServerInfo', ''))).toMatchObject({
    url: `${baseURL}/api.do`,
    zrcode: mac,
    jsonParam: { id: 2, params: JSON.stringify(last.config.params) },
    ...store.userStore.requestCommonParam(),
  });
  expect(first.lines).toEqual([]);
});

test('only a saved box with several ports offers them', async () => {
  await start([cloudConfig('PRINTER-1'), cloudConfig('BOX-1')]);
  await open(0);
  // For a printer that is no box the load rejects instead of giving an empty list.
  await expect(store.loadClouldBoxType()).rejects.toThrow();
  await open(1);
  await store.loadClouldBoxType();
  expect(store.USBPortList.map(({ value }) => value)).toEqual(['', '1', '2', '3', '4']);
});

test('the template page gets the model id as `printerConnType`, and only for a saved configuration', async () => {
  await start([bluetoothConfig(printers.plain, ConfigScene.barcode)]);
  // The list is loaded, but no configuration is open yet, so there is no link.
  expect(store.getPrintTemplateLinkUrl()).toBe('');
  await open(0);
  expect(store.getPrintTemplateLinkUrl()).toMatch(
    /\/cloudprint\/#\/\?sessionId=.+&scenes=2&sn=.+&zrCode=.+&printerConfigId=1&printerConnType=300&appName=.+$/,
  );
});
