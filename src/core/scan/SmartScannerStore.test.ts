/*
 * Runs the store against two simulated Bluetooth devices, with A already connected through the
 * store before each test. The tests push raw packets, switch devices off and on, and then look at
 * the codes delivered, the store's current scanner and the devices' own connection state. They
 * share the simulator, the key-value storage and the global container, so the setup resets all
 * three.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { SimulatedDevice } from '@client/platform/bluetooth/simulated/SimulatedDevice';
import { bluetooth } from '@client/platform/bluetooth/simulator';
import { keyValueStore } from '@client/platform/key-value/simulator';
import { GlobalData } from '@client/vek-component/provider/GlobalData';
import { hearScans } from '@client/vek-component/scan/scanChannel';
import { waitFor } from '@testing-library/react-native';
import { SmartScannerStore } from './SmartScannerStore';

let first: SimulatedDevice;
let second: SimulatedDevice;
let store: SmartScannerStore;

beforeEach(async () => {
  // Clearing the global data makes a store left by the previous test stop its listeners and
  // release its scanner before the simulator is refilled.
  clearGlobalData();
  await keyValueStore.clear();
  first = new SimulatedDevice('First', 'A');
  second = new SimulatedDevice('Second', 'B');
  bluetooth.reset([first, second]);
  store = container.resolve(SmartScannerStore);
  // Connecting also saves A as the scanner used last, which the reconnection tests depend on.
  await store.connectScanner({ mac: 'A' });
});
afterEach(() => jest.restoreAllMocks());

test('codes arrive whole, however the packets are cut, and only from the scanner', async () => {
  const codes: string[] = [];
  store.addObserver((code) => codes.push(code));
  // B is connected past the store, so its data must not reach the observer.
  await bluetooth.classic.connect('B');
  second.send('printer status\n');
  // The first code is split over two packets, and so is its CR LF, which must not yield an empty
  // code. The third packet ends that line and carries two codes more. The escaped bytes are GBK
  // text, and the last packet must come through without a terminator.
  for (const packet of ['690', '01\r', '\nU1\nU2\r\n', '\xbf\xe2\xce\xbb\n', 'no line end'])
    first.send(packet);
  await waitFor(() => expect(codes).toEqual(['69001', 'U1', 'U2', '库位', 'no line end']));
});

test('a code is refused while no page takes it', async () => {
  const onUnawaitedScan = jest.fn();
  GlobalData.provider = { onUnawaitedScan };
  const taken = jest.fn();
  const handle = store.addObserver(taken);
  first.send('69001\n');
  await waitFor(() => expect(taken).toHaveBeenCalledTimes(1));
  expect(onUnawaitedScan).not.toHaveBeenCalled();
  // This brings the observer count back to zero, so the store passes the next code to `tellScan`.
  store.removeObserver(handle);
  first.send('69001\n');
  await waitFor(() => expect(onUnawaitedScan).toHaveBeenCalledTimes(1));
  expect(taken).toHaveBeenCalledTimes(1);
});

test('another scanner replaces the connected one; the same one stays connected', async () => {
  await store.connectScanner({ mac: 'A' });
  // A count of 1 shows that the second request for the same address did not reopen the link.
  expect([first.isConnected, first.connectCount]).toEqual([true, 1]);
  await store.connectScanner({ mac: 'B' });
  expect([first.isConnected, store.currConnScanner]).toEqual([false, { mac: 'B' }]);
});

test('refused permissions leave the connected scanner alone', async () => {
  const alert = jest.spyOn(alertHelper, 'alert');
  bluetooth.user.grantsBluetooth = false;
  await store.connectScanner({ mac: 'B' });
  expect(alert).toHaveBeenCalledWith(i18n.t('allowBluetoothForScanner'));
  // Permission is asked for before the old scanner is released, so a refusal must leave A
  // connected.
  expect([first.isConnected, second.isConnected]).toEqual([true, false]);
});

test('a lost scanner is reconnected for the next page, unless the user disconnected it', async () => {
  first.switchOff();
  expect(store.currConnScanner).toBeUndefined();
  first.switchOn();
  // Adding an observer triggers the reconnection by itself, from the saved scanner.
  store.addObserver(() => {});
  await waitFor(() => expect(store.currConnScanner).toEqual({ mac: 'A' }));

  await store.disconnectScanner();
  // Disconnecting removed the saved scanner, so this call finds nothing to connect to.
  await store.reconnect();
  expect(first.isConnected).toBe(false);
});

test('a scanner that fell asleep is connected again while a page waits for scans', async () => {
  const leavePage = hearScans(() => {});
  const connect = jest.spyOn(bluetooth.classic, 'connect');
  first.switchOff();
  // The store tries again every 2000 ms while a screen waits, so the limit must exceed that. This
  // first try fails because A is still off.
  await waitFor(() => expect(connect).toHaveBeenCalledTimes(1), { timeout: 5000 });
  expect(store.currConnScanner).toBeUndefined();
  first.switchOn();
  await waitFor(() => expect(store.currConnScanner).toEqual({ mac: 'A' }), { timeout: 5000 });
  leavePage();
});

test('a connection that opens after the logout is closed', async () => {
  // The delay holds the attempt open long enough for the logout to overtake it, and the 1 ms
  // polling catches that moment.
  second.connectDelayMs = 20;
  const connecting = store.connectScanner({ mac: 'B' });
  await waitFor(() => expect(store.isConnecting).toBe(true), { interval: 1 });
  clearGlobalData();
  await connecting;
  // A was released when the switch to B began. B opens after the logout has raised the attempt
  // counter and cleared `scanner`, so the overtaken attempt closes it itself.
  expect([first.isConnected, second.isConnected]).toEqual([false, false]);
});
