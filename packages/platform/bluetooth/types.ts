import type { Unsubscribe } from '../Listeners';

type Subscribe<Value> = (listener: (value: Value) => void) => Unsubscribe;

/** Bytes that a connected device has sent. */
export interface DeviceData {
  id: string;
  bytes: Uint8Array;
}

/** The texts of the dialog that Android shows before it asks for a permission again. */
export interface PermissionRationale {
  title: string;
  message: string;
  buttonNeutral: string;
  buttonNegative: string;
  buttonPositive: string;
}

export interface BluetoothPermissions {
  /** Asks for BLUETOOTH_CONNECT, then BLUETOOTH_SCAN. True without asking below Android API level 31. */
  requestBluetooth(): Promise<boolean>;
  /** Asks for the fine location permission, which a discovery needs. */
  requestLocation(rationale?: PermissionRationale): Promise<boolean>;
  /** Whether the system's location service is on. Older Android versions find no devices without it. */
  isLocationOn(): Promise<boolean>;
}

export interface ClassicDevice {
  /** The MAC address. */
  id: string;
  name: string;
}

/** The serial port profile. Printers and scanners share it, so its events cover the devices of both. */
export interface ClassicBluetooth {
  isEnabled(): Promise<boolean>;
  /** Shows the system's prompt and resolves with the user's answer. */
  requestEnable(): Promise<boolean>;
  bondedDevices(): Promise<ClassicDevice[]>;
  /** Resolves when the discovery has ended, about twelve seconds later. Devices arrive through `onDeviceFound`. */
  discover(): Promise<void>;
  cancelDiscovery(): Promise<void>;
  /** Resolves with whether the device is bonded afterwards. */
  pair(id: string): Promise<boolean>;
  /** Opens a raw byte stream. */
  connect(id: string): Promise<ClassicDevice>;
  isConnected(id: string): Promise<boolean>;
  /** Resolves with whether a link was closed. */
  disconnect(id: string): Promise<boolean>;
  write(id: string, bytes: Uint8Array): Promise<void>;
  onEnabledChanged: Subscribe<boolean>;
  /** May report a device more than once per discovery. */
  onDeviceFound: Subscribe<ClassicDevice>;
  /** The id of a device whose link has ended, also after `disconnect`. Not reported when the adapter goes off. */
  onDeviceLost: Subscribe<string>;
  onData: Subscribe<DeviceData>;
}

export interface Peripheral {
  id: string;
  /** Empty when the peripheral advertises none. */
  name: string;
  rssi: number;
  isConnectable: boolean;
  /** As advertised, beginning with the two bytes of the company id. */
  manufacturerData?: Uint8Array;
  /** The whole advertisement. */
  rawData?: Uint8Array;
}

export type CharacteristicProperty = 'Read' | 'Write' | 'WriteWithoutResponse' | 'Notify';

export interface CharacteristicId {
  service: string;
  characteristic: string;
}

export interface Characteristic extends CharacteristicId {
  properties: readonly CharacteristicProperty[];
}

export type AdapterState =
  'on' | 'off' | 'turning_on' | 'turning_off' | 'resetting' | 'unauthorized' | 'unsupported' | 'unknown';

/** Bluetooth LE in the central role. */
export interface LeBluetooth {
  /** Must resolve before any other call. Shows no alert of its own. */
  start(): Promise<void>;
  state(): Promise<AdapterState>;
  /** Resolves when the scan of all services has started. It ends by itself after `seconds`. */
  scan(seconds: number): Promise<void>;
  stopScan(): Promise<void>;
  connect(id: string): Promise<void>;
  requestMtu(id: string, bytes: number): Promise<void>;
  /** Also cancels a pending `connect`. */
  disconnect(id: string): Promise<void>;
  isConnected(id: string): Promise<boolean>;
  connectedPeripherals(): Promise<Peripheral[]>;
  /** Discovers the services. The characteristics come in the peripheral's order. */
  characteristics(id: string): Promise<Characteristic[]>;
  startNotification(id: string, source: CharacteristicId): Promise<void>;
  /** One write: the bytes are never split. */
  write(id: string, target: CharacteristicId, bytes: Uint8Array, withResponse: boolean): Promise<void>;
  onStateChanged: Subscribe<AdapterState>;
  onPeripheralFound: Subscribe<Peripheral>;
  onScanStopped: Subscribe<void>;
  /** The id of a peripheral whose link has ended, also after `disconnect`. */
  onPeripheralLost: Subscribe<string>;
  onNotification: Subscribe<DeviceData>;
}

/** Operations reject with a `BluetoothError`, or with an `UnavailableError` where `isAvailable` is false. */
export interface Bluetooth {
  readonly isAvailable: boolean;
  readonly permissions: BluetoothPermissions;
  readonly classic: ClassicBluetooth;
  readonly le: LeBluetooth;
}
