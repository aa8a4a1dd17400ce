/*
 * Tests the scan view and the device list against a simulated Bluetooth platform with simulated
 * printers. A typical test launches a service, freezes time, mounts the view and then moves the
 * clock by hand, so that scans, timeouts and rescans happen at known moments. The service and the
 * view's ref are shared by the helpers and set anew by the tests that need them. Results are read
 * from the rendered texts, the service, the simulator's scan counts and the printers themselves.
 */
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { toast } from '@client/base/dialogs/toast';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { bluetooth } from '@client/platform/bluetooth/simulator';
import { act, cleanup, configure, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import type { PrintBleSvc } from '../service/PrintBleSvc';
import type { PrintBleOptions } from '../service/types';
import { eventually, paperOf, printers, runOn } from '../testing/printBench';
import { configOf, foundRecord, freezeTime, launch } from '../testing/serviceBench';
import { PrintBleDeviceView } from './PrintBleDeviceView';
import {
  type PrintBleSettingHandle,
  type PrintBleSettingProps,
  PrintBleSettingView,
} from './PrintBleSettingView';

// Queries also match elements hidden from accessibility, so `isShown` tells that a text is
// rendered, not that a user could see it.
configure({ defaultIncludeHiddenElements: true });

let service: PrintBleSvc;
const ref = createRef<PrintBleSettingHandle>();

/**
 * Moves the fake clock inside `act`, so that promises and React updates caused by the timers
 * settle before the next check.
 */
const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
const isShown = (text: string | RegExp) => screen.queryAllByText(text).length > 0;

/**
 * Presses the last match in the tree, because a printer's name or a button's text can be rendered
 * more than once. Throws if there is none. The wait afterwards lets the handler's work and any
 * dialog finish.
 */
async function press(text: string, milliseconds = 300) {
  await act(async () => fireEvent.press(screen.getAllByText(text).at(-1)!));
  await pass(milliseconds);
}

/**
 * The props are spread last, so a test can override even `service` and `ref`. `DialogHost` is
 * needed for the questions and notices to be rendered.
 */
function show(props: PrintBleSettingProps = {}) {
  render(
    <LocalizationProvider>
      <DialogHost />
      <PrintBleSettingView service={service} ref={ref} {...props} />
    </LocalizationProvider>,
  );
}

/** Mounts the view and lets the first scan find every printer. */
async function open(props?: PrintBleSettingProps, options?: PrintBleOptions) {
  // Time is frozen after the launch and before the mount, so `pass` controls the timers that the
  // view starts.
  service = await launch(options);
  freezeTime();
  show(props);
  await pass(2000);
}

/**
 * Drops the first two simulated devices, which are the user's own. The four others stay.
 */
const withoutOwnPrinters = () => {
  bluetooth.devices = bluetooth.devices.slice(2);
};

// The toast is dismissed first, while the tree is still mounted, so none is left for the next
// test.
afterEach(() => {
  act(() => toast.dismiss());
  cleanup();
});

test('lists own and other printers, matches one, takes its type and unmatches it', async () => {
  const matchSuccess = jest.fn();
  await open({ matchSuccess });
  expect(['My devices (2)', 'Password: 1234', 'Other devices (4)', 'POS-Taken'].every(isShown)).toBe(true);

  // A match made by hand is reported once, with `auto: false`.
  await press('CC3-0003');
  expect([isShown('Paired'), matchSuccess.mock.calls]).toEqual([true, [[{ auto: false }]]]);
  await press('Choose');
  await press('芝柯CC3');
  // The chosen type also carries the name of the printer matched at that moment.
  expect(service.currDefaultPrinterType).toEqual({ id: 300, name: '芝柯CC3', printername: 'CC3-0003' });
  expect(ref.current?.sectionData.find(({ type }) => type === 'PrinterPair')?.data).toMatchObject([
    { name: 'CC3-0003' },
  ]);

  // Found by its `testID`, which is the section's type, since the same name may be rendered in the
  // list of found printers too.
  await act(async () => fireEvent.press(screen.getByTestId('PrinterPair')));
  await press('Confirm');
  // Unmatching must clear the service's matched id and also close the connection.
  expect([isShown('Current printer'), service.currMatchBleDeviceID, printers.plain.isConnected]).toEqual([
    false,
    '',
    false,
  ]);
});

test('without an own printer nearby the others start collapsed, are rescanned, and can be matched by label', async () => {
  withoutOwnPrinters();
  await open({ isAdd: true });
  // The third text is absent because the section is collapsed: its header still counts four
  // printers, but their rows are not rendered.
  expect(['No devices found', 'Other devices (4)', 'CC3-0003'].map(isShown)).toEqual([true, true, false]);
  // With the 2 s from `open`, 12 s have gone by: the first scan and two rescans.
  await pass(10_000);
  expect(bluetooth.classic.scanCount).toBe(3);

  // Names are compared with regard to case: `cc3-0003` resolves to false and raises the notice,
  // `CC3-0003` matches.
  await act(async () => expect(await ref.current?.matchesToDeviceName({ name: 'cc3-0003' })).toBe(false));
  expect(isShown(/^Connection failed/)).toBe(true);
  await act(async () => expect(await ref.current?.matchesToDeviceName({ name: 'CC3-0003' })).toBe(true));
  // The match succeeded, yet `isAdd` keeps the matched printer's section off the screen.
  expect(isShown('Current printer')).toBe(false);
});

test('the rescan rests during a slow match, and stops with the view', async () => {
  withoutOwnPrinters();
  await open();
  // The delay is as long as the time passed below, so the match spans periods in which a rescan
  // would otherwise start. The count staying at 1 shows that none did.
  printers.plain.connectDelayMs = 12_000;
  const match = ref.current?.matchesToDeviceName({ name: 'CC3-0003' });
  await pass(12_000);
  expect([await match, bluetooth.classic.scanCount]).toEqual([true, 1]);
  screen.unmount();
  // No `act` here, as the view is already unmounted. Another 20 s bring no scan, and leaving the
  // view has disconnected the printer.
  await jest.advanceTimersByTimeAsync(20_000);
  expect([bluetooth.classic.scanCount, printers.plain.isConnected]).toEqual([1, false]);
});

test.each([
  ['android', 1],
  ['harmony', 7],
])('with printers shown, %s scans %i times', async (os, scans) => {
  // The system is chosen before `open`, so that the service and the view both start under its
  // rules.
  runOn(os);
  await open();
  await pass(60_000);
  // Classic and low-energy scans are added up, so the case does not depend on which kind a system
  // uses.
  expect(bluetooth.classic.scanCount + bluetooth.le.scanCount).toBe(scans);
});

test.each([
  [{ grantsLocation: false }, /Without location access/],
  [{ grantsBluetooth: false }, /Bluetooth access was not allowed/],
  [{ hasLocationOn: false }, /Turn location on/],
])('%j is told once, and "Refresh" tries again', async (answers, sentence) => {
  // A copy is needed because `Object.assign` changes the shared `bluetooth.user` in place. The
  // copy is put back before "Refresh", as if the user had now agreed.
  const granting = { ...bluetooth.user };
  Object.assign(bluetooth.user, answers);
  await open();
  expect(isShown(sentence)).toBe(true);
  // The 20 s after the notice is closed would reveal a second one, if the failure were told again
  // without a press.
  await press('Confirm', 20_000);
  expect(isShown('Confirm')).toBe(false);
  bluetooth.user = granting;
  await press('Refresh', 2000);
  expect(isShown('ZR98-0002')).toBe(true);
});

test.each([
  ['POS-Unpairable', /Check the pairing code/],
  ['POS-Silent', /did not answer/],
])('a failed match of %s is told, and the scan starts again', async (name, sentence) => {
  await open();
  // 21 s are enough for both printers to fail and for the scan to resume, which makes the second
  // scan.
  await press(name, 21_000);
  expect([isShown(sentence), bluetooth.classic.scanCount]).toEqual([true, 2]);
});

test('upgrades the firmware after a question, showing its progress', async () => {
  // Time is not frozen here: the upgrade runs on the real clock and `findByText` polls for each
  // stage.
  service = await launch();
  await service.detectBleDevice(foundRecord(printers.upgradable));
  service.selectDefaultPrinterType({ id: 460, name: 'Tavro98' });
  // Slows each write a little, so that a value between 1% and 99% is rendered long enough to be
  // found. The pattern below accepts neither 0% nor 100%.
  printers.upgradable.writeDelayMs = 5;
  show();
  fireEvent.press(await screen.findByText('Upgrade firmware'));
  await screen.findByText(/keep the screen on, and neither/);
  fireEvent.press(screen.getByText('Confirm'));
  await screen.findByText(/^[1-9]\d?%$/);
  await screen.findByText(/Pair the printer again on this page/);
  expect(printers.upgradable.firmwareVersion).toBe('2.0.0');
});

test('a check with an address but no flag has nothing to upgrade', async () => {
  await open({}, { checkFirmwareUpgrade: async () => ({ upgradeFlag: 0, upgradeUrl: 'http://a/b' }) });
  service.selectDefaultPrinterType({ id: 300 });
  await press('CC3-0003');
  await press('Upgrade firmware');
  expect(isShown(/no new firmware/)).toBe(true);
});

describe('the automatic set-up', () => {
  test('matches a collapsed printer by its address, and offers a test print when the host asks', async () => {
    withoutOwnPrinters();
    const added = jest.fn();
    const subscription = DeviceEventEmitter.addListener('zr_onPrinterAdd', added);
    // The address is given in lower case and must still match the printer's own spelling.
    const props = { matchBleAddress: printers.plain.id.toLowerCase(), isFromBT: true };
    await open(props, { checkFirmwareUpgrade: undefined });
    service.selectDefaultPrinterType({ id: 300 });
    await press('Next', 30_000);
    // Removed before the checks, so that a failing one does not leave the listener to later tests.
    subscription.remove();
    expect([added.mock.calls, service.currMatchBleDeviceID]).toEqual([
      [[{ type: 'zr_BTAddPrinter' }]],
      printers.plain.id,
    ]);
    expect([isShown('Setting up…'), bluetooth.classic.scanCount]).toEqual([false, 2]);

    // Emitted as the host would do it; the test print is then confirmed and read back from the
    // simulated paper.
    await act(async () => DeviceEventEmitter.emit('FirmwareUpgrade'));
    await press('Test print');
    expect(paperOf(printers.plain)[0]?.[0]).toBe('打印测试');
  });

  test("passes over the user's own printers; after 15 s the card can be closed", async () => {
    const onClose = jest.fn();
    await open({ matchBleAddress: printers.upgradable.id, isPrintUpgrade: true, onClose });
    await press('Set up now');
    // 14 s after "Next" the set-up is still running and cannot be closed. The further 1000 ms
    // below complete the 15 s, at which it gives up and the close button appears.
    await press('Next', 14_000);
    expect([isShown('Setting up…'), screen.queryByLabelText('Close')]).toEqual([true, null]);
    await pass(1000);
    expect([isShown('Setting up…'), isShown(/Check the pairing code/)]).toEqual([false, true]);
    fireEvent.press(screen.getByLabelText('Close'));
    expect(onClose).toHaveBeenCalled();
  });
});

test('the device list chooses its first printer, and the next one when that is deleted', async () => {
  const onAddDevice = jest.fn();
  service = await launch({
    // Reads `service` only when a deletion happens, by which time the assignment around it is
    // complete. Replacing the list is what makes the row go.
    deletePrinterConfig: async (config) => {
      service.printerList = service.printerList.filter(({ id }) => id !== config.id);
    },
  });
  service.printerList = [
    configOf(printers.plain),
    { id: 2, scene: 1, connectTypeId: 3, params: '{"rem":"Box"}' },
  ];
  render(
    <LocalizationProvider>
      <PrintBleDeviceView service={service} onAddDevice={onAddDevice} autoSelect />
      <DialogHost />
    </LocalizationProvider>,
  );
  expect(['CC3-0003', 'Bluetooth', 'Box', 'Cloud print'].every(isShown)).toBe(true);
  // The delete buttons are rendered without a swipe, and the first one belongs to the first row.
  fireEvent.press(screen.getAllByText('Delete')[0]!);
  await act(async () => fireEvent.press(screen.getByText('Confirm')));
  await eventually(() => expect(isShown('CC3-0003')).toBe(false));
  fireEvent.press(screen.getByText('Add printer'));
  // 1 is the automatic first choice, 2 its replacement after the deletion, and undefined the new
  // printer from the "add" row.
  expect(onAddDevice.mock.calls.map(([{ deviceInfo }]) => deviceInfo.id)).toEqual([1, 2, undefined]);
});
