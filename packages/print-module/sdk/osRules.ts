import { Platform } from 'react-native';
import { BTType } from './constants';
import { PrintCode } from './PrintError';

export interface OsRules {
  /** In tracking events. */
  platformName: 'Android' | 'iOS';
  productCode?: string;
  defaultTransport: BTType;
  /** A dual-mode printer advertises its LE side under its name with a final "L". */
  leName: 'ignore' | 'trim' | 'keep';
  /** The LE transport asks for the Bluetooth permission before each scan. */
  asksBeforeLeScan: boolean;
  /** How long a new LE link needs before it can be used. */
  leSettleMs: number;
  /** Connect options of the single-connection LE transport. */
  leConnect: { timeoutMs?: number; mtu?: number };
  /** The system reports a device only once, so a new scan keeps the earlier results. */
  keepsFoundDevices: boolean;
  /** The connect failure after which a match is tried once more. */
  retriedMatchCode?: PrintCode;
  disconnectsAfterFailedMatch: boolean;
  /** Printers of the ZK family work only in the one-to-many model. */
  forcesOneToManyForZk: boolean;
  /** The column of the server's disconnect delays. */
  delayField: 'disconnectDelayIos' | 'disconnectDelayAndroid';
  shortDisconnectDelayMs: number;
  /** The model A80 reports when it is busy, and must be waited for. */
  waitsForA80: boolean;
  /** From this major system version on, each print asks for the Bluetooth permission. */
  asksBeforePrintFrom?: number;
  needsLocationPermission: boolean;
  needsLocationService: boolean;
  rescans: boolean;
  /** Rescans that the scan screen runs even when printers were found. */
  extraRescans: number;
  showsRefreshIndicator: boolean;
}

const android: OsRules = {
  platformName: 'Android',
  productCode: 'printAppAndroid',
  defaultTransport: BTType.SPP,
  leName: 'ignore',
  asksBeforeLeScan: false,
  leSettleMs: 0,
  leConnect: { mtu: 180 },
  keepsFoundDevices: false,
  retriedMatchCode: PrintCode.connectFailed,
  disconnectsAfterFailedMatch: true,
  forcesOneToManyForZk: true,
  delayField: 'disconnectDelayAndroid',
  shortDisconnectDelayMs: 1000,
  waitsForA80: false,
  needsLocationPermission: true,
  needsLocationService: true,
  rescans: true,
  extraRescans: 0,
  showsRefreshIndicator: false,
};

const harmony: OsRules = {
  ...android,
  platformName: 'iOS',
  productCode: undefined,
  defaultTransport: BTType.BLE,
  leName: 'keep',
  asksBeforeLeScan: true,
  leSettleMs: 1000,
  leConnect: {},
  keepsFoundDevices: true,
  retriedMatchCode: undefined,
  disconnectsAfterFailedMatch: false,
  forcesOneToManyForZk: false,
  needsLocationService: false,
  extraRescans: 6,
};

const ios: OsRules = {
  platformName: 'iOS',
  productCode: 'printAppIOS',
  defaultTransport: BTType.BLE,
  leName: 'trim',
  asksBeforeLeScan: false,
  leSettleMs: 0,
  leConnect: { timeoutMs: 5000 },
  keepsFoundDevices: false,
  retriedMatchCode: PrintCode.connectInterrupted,
  disconnectsAfterFailedMatch: false,
  forcesOneToManyForZk: false,
  delayField: 'disconnectDelayIos',
  shortDisconnectDelayMs: 0,
  waitsForA80: true,
  asksBeforePrintFrom: 13,
  needsLocationPermission: false,
  needsLocationService: false,
  rescans: false,
  extraRescans: 0,
  showsRefreshIndicator: true,
};

const RULES: Partial<Record<string, OsRules>> = { android, ios, harmony };

/** Everything that printing does differently per system. A browser's sample devices behave like Android. */
export const osRules = (): OsRules => RULES[Platform.OS] ?? android;
