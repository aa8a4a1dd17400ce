import { AppState } from 'react-native';
import { fromLatin1, toBase64 } from '../bytes';
import { Listeners } from '../Listeners';
import { androidCall } from './androidCall';
import { assertBluetoothPermission } from './androidPermissions';
import type { BluetoothErrorKind } from './BluetoothError';
import type { ClassicBluetooth, ClassicDevice, DeviceData } from './types';

type Library = typeof import('react-native-bluetooth-classic').default;

const KINDS_BY_CODE: Record<string, BluetoothErrorKind> = {
  BLUETOOTH_NOT_ENABLED: 'adapterOff',
  BLUETOOTH_IN_DISCOVERY: 'discoveryRunning',
  NOT_CURRENTLY_CONNECTED: 'notConnected',
};

const DISCOVERY_END_MS = 1000;

const enabledChanged = new Listeners<boolean>();
const deviceFound = new Listeners<ClassicDevice>();
const deviceLost = new Listeners<string>();
const data = new Listeners<DeviceData>();
/** The read subscription of each open link. */
const readers = new Map<string, { remove(): void }>();

const plain = ({ id, name }: ClassicDevice): ClassicDevice => ({ id, name });

function closeReader(id: string): boolean {
  readers.get(id)?.remove();
  return readers.delete(id);
}

function reportLost(id: string): void {
  if (closeReader(id)) deviceLost.emit(id);
}

let discoveriesEnded = Promise.resolve();
let loaded: Library | undefined;

function library(): Library {
  if (loaded) return loaded;
  const client: Library = require('react-native-bluetooth-classic').default;
  client.onStateChanged(({ enabled }) => {
    if (!enabled) for (const id of [...readers.keys()]) closeReader(id);
    enabledChanged.emit(enabled);
  });
  client.onDeviceDiscovered(({ device }) => deviceFound.emit(plain(device)));
  client.onDeviceDisconnected(({ device }) => reportLost(device.id));
  loaded = client;
  return client;
}

const call = androidCall(library, KINDS_BY_CODE);

/** When the app is paused, the library ends the discovery but never settles its promise. */
async function discoverUntilPaused(client: Library): Promise<void> {
  let appState: { remove(): void } | undefined;
  const paused = new Promise<void>((resolve) => {
    appState = AppState.addEventListener('change', (state) => state !== 'active' && resolve());
  });
  await Promise.race([client.startDiscovery(), paused]).finally(() => appState?.remove());
}

export const androidClassic: ClassicBluetooth = {
  isEnabled: () => library().isBluetoothEnabled(),
  async requestEnable() {
    await assertBluetoothPermission();
    // The library rejects when the user declines.
    return library()
      .requestBluetoothEnabled()
      .catch(() => false);
  },
  bondedDevices: () => call(async (client) => (await client.getBondedDevices()).map(plain)),
  discover() {
    const discovery = call(discoverUntilPaused);
    discoveriesEnded = Promise.allSettled([discoveriesEnded, discovery]).then(() => {});
    return discovery;
  },
  async cancelDiscovery() {
    await call((client) => client.cancelDiscovery());
    // The library refuses a new discovery until the system has reported the end of the last one.
    await Promise.race([discoveriesEnded, new Promise((resolve) => setTimeout(resolve, DISCOVERY_END_MS))]);
  },
  pair: (id) => call(async (client) => Boolean((await client.pairDevice(id)).bonded)),
  connect: (id) =>
    call(async (client) => {
      // Latin-1 maps every byte to one character, so received data survives the library's text interface.
      const device = await client.connectToDevice(id, { delimiter: '', charset: 'ISO-8859-1' });
      closeReader(id);
      // The library accepts a read listener only while the device is connected.
      readers.set(
        id,
        device.onDataReceived((event) => data.emit({ id, bytes: fromLatin1(event.data) })),
      );
      return plain(device);
    }, 'connectFailed'),
  isConnected: async (id) => (await library().isBluetoothEnabled()) && library().isDeviceConnected(id),
  async disconnect(id) {
    const closed =
      (await androidClassic.isConnected(id)) && (await call((client) => client.disconnectFromDevice(id)));
    // The system reports the end of the link only seconds later.
    reportLost(id);
    return closed;
  },
  write: (id, bytes) =>
    call(async (client) => void (await client.writeToDevice(id, toBase64(bytes), 'base64')), 'writeFailed'),
  onEnabledChanged(listener) {
    library();
    return enabledChanged.add(listener);
  },
  onDeviceFound: deviceFound.add,
  onDeviceLost: deviceLost.add,
  onData: data.add,
};
