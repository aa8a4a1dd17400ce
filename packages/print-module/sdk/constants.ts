import { i18n } from '@client/base/i18n/i18n';
import type { PrinterDevice } from './types';

export enum BTType {
  BLE = 'ble',
  SPP = 'spp',
}

export enum ConnectState {
  connect = 1,
  disConnect = 0,
  timeout = 99,
}

export enum TcpContentType {
  /** An XML bill template. */
  bill = 'bill',
  /** CPCL text. */
  barcode = 'barcode',
  /** CPCL text. */
  slmBarcode = 'slmBarcode',
  /** Printer commands as base64. */
  base64Cmd = 'base64Cmd',
}

export enum TaskState {
  add = 'add',
  success = 'success',
  fail = 'fail',
  printing = 'printing',
}

/** A transport's `logoType`: how the pictures of bills are printed. */
export enum LogoType {
  omitted = 0,
  cachedInMemory = 1,
  stored = 2,
}

export const BluetoothManagerEventType = {
  BluetoothManagerDidUpdateState: 'BluetoothManagerDidUpdateState',
  BluetoothManagerDisconnectedPeripheral: 'BluetoothManagerDisconnectedPeripheral',
} as const;

export const MqttDeviceEventEmitterType = { MqttUpdateIpAddr: 'MqttUpdateIpAddr' } as const;

declare module '@client/base/events/eventMaps' {
  interface DeviceEvents {
    BluetoothManagerDidUpdateState: { state: string };
    /** Without a payload when the adapter was switched off. */
    BluetoothManagerDisconnectedPeripheral: PrinterDevice | undefined;
    /** The set of connected printers may have changed. */
    MqttUpdateIpAddr: undefined;
  }
}

export const HistoryDevicesKey = 'printSvcHistoryDevices';

/** The texts are in the current language. */
export const Constants = {
  get BLE_NOT_OPEN() {
    return i18n.t('_print.sdk.notOpen');
  },
  get BLE_NO_PERMISSION() {
    return i18n.t('_print.sdk.noPermission');
  },
  get DEVICE_CONN_TITLE() {
    return i18n.t('_print.sdk.connected');
  },
  get DEVICE_DISCONN_TITLE() {
    return i18n.t('_print.sdk.disconnected');
  },
  get DEVICE_CONN_FAIL_TITLE() {
    return i18n.t('_print.sdk.connectFailed');
  },
  get BLE_CONN_TIME_OUT() {
    return i18n.t('_print.sdk.timeOut');
  },
  SYNC_FIRMWARE_UPGRADE_PROGRESS: 'sync_firmware_upgrade_progress',
} as const;
