/*
 * Implements the Low Energy radio on top of react-native-ble-manager. Commands pass through the
 * shared call wrapper, which checks the permission and turns failures into BluetoothError, while
 * start, state and the event subscriptions reach the library directly. Native peripherals are
 * reduced to plain records, and received data becomes a Uint8Array before listeners see it.
 */
import type { AdvertisingData, Peripheral as NativePeripheral } from 'react-native-ble-manager';
import { concatBytes, fromBase64, fromHex } from '../bytes';
import type { Unsubscribe } from '../Listeners';
import { androidCall } from './androidCall';
import { BluetoothError } from './BluetoothError';
import type { CharacteristicProperty, LeBluetooth, Peripheral } from './types';

type Library = typeof import('react-native-ble-manager').default;

/**
 * The order here is the order in which a characteristic lists its properties; other names that the
 * library reports are dropped.
 */
const PROPERTIES: readonly CharacteristicProperty[] = ['Read', 'Write', 'WriteWithoutResponse', 'Notify'];
/** As the largest piece size it keeps the library from splitting a write. */
const UNSPLIT = Number.MAX_SAFE_INTEGER;

const library = (): Library => require('react-native-ble-manager').default;

/** The library keys the data by company id; the advertisement has that id in front, low byte first. */
function manufacturerDataOf({ manufacturerData = {} }: AdvertisingData): Uint8Array | undefined {
  // Only the first entry is used. For example, key "0102" with the single data byte 03 gives the
  // bytes 02 01 03.
  const [entry] = Object.entries(manufacturerData);
  return entry && concatBytes([fromHex(entry[0]).reverse(), fromBase64(entry[1].data)]);
}

/**
 * The name falls back to the advertised local name and then to empty text; a missing connectable
 * flag counts as connectable.
 */
const plain = ({ id, name, rssi, advertising }: NativePeripheral): Peripheral => ({
  id,
  name: name ?? advertising.localName ?? '',
  rssi,
  isConnectable: advertising.isConnectable ?? true,
  manufacturerData: manufacturerDataOf(advertising),
  rawData: advertising.rawData && fromBase64(advertising.rawData.data),
});

const call = androidCall(library);

/** With the adapter off the library would wait forever instead of failing. */
async function assertAdapterOn(): Promise<void> {
  if ((await androidLe.state()) !== 'on') throw new BluetoothError('adapterOff');
}

const unsubscribe =
  (subscription: { remove(): void }): Unsubscribe =>
  () =>
    subscription.remove();

export const androidLe: LeBluetooth = {
  start: () => library().start({ showAlert: false }),
  state: () => library().checkState(),
  async scan(seconds) {
    await assertAdapterOn();
    // An empty service list means no filter. The promise resolves once the scan has started; its
    // end is reported through onScanStopped.
    await call((client) => client.scan({ serviceUUIDs: [], seconds, allowDuplicates: false }));
  },
  stopScan: () => call((client) => client.stopScan()),
  async connect(id) {
    // Kept outside call, whose catch would turn adapterOff into connectFailed.
    await assertAdapterOn();
    await call((client) => client.connect(id), 'connectFailed');
  },
  requestMtu: (id, bytes) => call(async (client) => void (await client.requestMTU(id, bytes))),
  disconnect: (id) => call((client) => client.disconnect(id)),
  isConnected: (id) => call((client) => client.isPeripheralConnected(id, [])),
  connectedPeripherals: () => call(async (client) => (await client.getConnectedPeripherals([])).map(plain)),
  // The library needs the services retrieved before it can notify or write, so this must come
  // after connect and before either.
  characteristics: (id) =>
    call(async (client) => {
      const { characteristics = [] } = await client.retrieveServices(id);
      return characteristics.map(({ service, characteristic, properties }) => ({
        service,
        characteristic,
        // A record on Android and a list on iOS; the values are the names in both.
        properties: PROPERTIES.filter((name) => Object.values(properties).includes(name)),
      }));
    }),
  startNotification: (id, { service, characteristic }) =>
    call((client) => client.startNotification(id, service, characteristic)),
  // The bytes go to the library as a plain number array. Without a response, success does not show
  // that the device received them.
  write: (id, { service, characteristic }, bytes, withResponse) =>
    call(
      (client) =>
        client[withResponse ? 'write' : 'writeWithoutResponse'](
          id,
          service,
          characteristic,
          [...bytes],
          UNSPLIT,
        ),
      'writeFailed',
    ),
  onStateChanged: (listener) => unsubscribe(library().onDidUpdateState(({ state }) => listener(state))),
  onPeripheralFound: (listener) =>
    unsubscribe(library().onDiscoverPeripheral((found) => listener(plain(found)))),
  onScanStopped: (listener) => unsubscribe(library().onStopScan(() => listener())),
  onPeripheralLost: (listener) =>
    unsubscribe(library().onDisconnectPeripheral(({ peripheral }) => listener(peripheral))),
  // Passes on the device id and the bytes, whichever characteristic sent them.
  onNotification: (listener) =>
    unsubscribe(
      library().onDidUpdateValueForCharacteristic(({ peripheral, value }) =>
        listener({ id: peripheral, bytes: Uint8Array.from(value) }),
      ),
    ),
};
