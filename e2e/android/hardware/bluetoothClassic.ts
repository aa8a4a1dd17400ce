/*
 * Translates between the interface of a native Bluetooth library and the simulator's `classic`
 * devices. Calls go through `module` to the simulator, and failures come back with the library's
 * error codes. In the other direction, simulator callbacks become named events passed to `emit`.
 * Received data is passed on just for devices in `readDevices`, which the client fills and empties
 * through `addListener` and `removeListener`.
 */
import type { BluetoothErrorKind } from '@client/platform/bluetooth/BluetoothError';
import { bluetooth } from '@client/platform/bluetooth/simulator';
import type { ClassicDevice } from '@client/platform/bluetooth/types';

type Emit = (event: string, body: unknown) => void;

/**
 * A kind without an entry here is reported as BLUETOOTH_ERROR by `withCode`.
 */
const CODES: Partial<Record<BluetoothErrorKind, string>> = {
  adapterOff: 'BLUETOOTH_NOT_ENABLED',
  discoveryRunning: 'BLUETOOTH_IN_DISCOVERY',
  notConnected: 'NOT_CURRENTLY_CONNECTED',
};

const described = ({ id, name }: ClassicDevice) => ({
  id,
  address: id,
  name,
  bonded: true,
  type: 'CLASSIC',
  extra: {},
});

/**
 * For events and results where only the id is at hand.
 */
const unnamed = (id: string) => described({ id, name: '' });

/** Rejects with the codes of the native library. */
async function withCode<Value>(work: Promise<Value>): Promise<Value> {
  try {
    // The `await` matters: without it a rejection would bypass this `catch` and keep the
    // simulator's error.
    return await work;
  } catch (error) {
    const { kind, message } = error as Error & { kind: BluetoothErrorKind };
    throw Object.assign(new Error(message), { code: CODES[kind] ?? 'BLUETOOTH_ERROR' });
  }
}

/** The native module of react-native-bluetooth-classic in front of the simulated devices. */
export function bluetoothClassic(emit: Emit) {
  const { classic } = bluetooth;
  /** The devices whose data the client listens to. */
  const readDevices = new Set<string>();
  // Kept so that `disconnect` can end all of them.
  const subscriptions = [
    classic.onDeviceFound((device) => emit('DEVICE_DISCOVERED', { device: described(device) })),
    classic.onDeviceLost((id) => emit('DEVICE_DISCONNECTED', { device: unnamed(id) })),
    classic.onEnabledChanged((enabled) =>
      emit(enabled ? 'BLUETOOTH_ENABLED' : 'BLUETOOTH_DISABLED', { enabled }),
    ),
    classic.onData(({ id, bytes }) => {
      // Data that arrives while nobody listens is dropped, not kept for a later listener.
      if (!readDevices.has(id)) return;
      // Latin-1 turns each byte into one character, so byte 0xE9 becomes "é" and no binary data is
      // lost.
      emit(`DEVICE_READ@${id}`, { device: unnamed(id), data: Buffer.from(bytes).toString('latin1') });
    }),
  ];
  // "DEVICE_READ@12:34" gives "12:34". Event names without that prefix name no device.
  const deviceRead = (event: string) => /^DEVICE_READ@(.*)/.exec(event)?.[1] ?? '';

  const module = {
    isBluetoothEnabled: () => classic.isEnabled(),
    isBluetoothAvailable: async () => true,
    requestBluetoothEnabled: () => withCode(classic.requestEnable()),
    getBondedDevices: () =>
      withCode(classic.bondedDevices().then((devices) => devices.map((device) => described(device)))),
    // The resolved list is empty, since found devices reach the client as DEVICE_DISCOVERED
    // events.
    startDiscovery: () => withCode(classic.discover().then(() => [])),
    cancelDiscovery: () => withCode(classic.cancelDiscovery().then(() => true)),
    pairDevice: (id: string) => withCode(classic.pair(id).then((bonded) => ({ ...unnamed(id), bonded }))),
    connectToDevice: (id: string) => withCode(classic.connect(id).then(described)),
    isDeviceConnected: (id: string) => classic.isConnected(id),
    disconnectFromDevice: (id: string) => withCode(classic.disconnect(id)),
    // The client hands over base64, while the simulator takes the decoded bytes.
    writeToDevice: (id: string, base64: string) =>
      withCode(classic.write(id, new Uint8Array(Buffer.from(base64, 'base64'))).then(() => true)),
    addListener: (event: string) => void readDevices.add(deviceRead(event)),
    removeListener: (event: string) => void readDevices.delete(deviceRead(event)),
  };
  return {
    module,
    disconnect: () => {
      for (const unsubscribe of subscriptions) unsubscribe();
    },
  };
}
