import type { ServerResult } from '@client/contract/operation';
import type { PrinterConfig, PrinterParams } from '@client/contract/printerConfig';
import type { FirmwareCheck, PrinterModelId } from '@client/contract/printers';
import type { BTType } from '../sdk/constants';
import type { TaskNotice } from '../sdk/printTaskBadge';
import type { PrinterDevice, PrinterTypeRecord, PrintTask } from '../sdk/types';

export type SceneId = string | number;

/** A configuration whose `params` may still be JSON text. */
export type ListedConfig = PrinterConfig<PrinterParams | string>;

export interface PrintBleProductInfo {
  /** The host's product code. */
  appName?: string;
  productVersion?: string;
  deviceno?: string;
  /** The print server's address. */
  url?: string;
  sessionid?: string;
  sn?: string;
  isReviewer?: boolean;
  /** The account set. Print tasks are shown only in the one that made them. */
  epid?: string;
  shop?: string;
  opid?: string;
  product?: string;
  systemVersion?: string;
}

export interface CloudProgress {
  current: number;
  total: number;
}

export interface CloudTaskState {
  taskId?: string;
  status?: string;
}

export interface PrinterTestRequest {
  proxyId?: string;
  printerConfigId?: number | string;
  scene?: SceneId;
}

export type CloudBoxResult = ServerResult<{ info?: { usb_port_num?: number } }>;

/** A native listener of the host. No build has one. */
export interface DeviceModule {
  updateTaskList?(notice: TaskNotice & { unfinishedCount: number; hasFail: boolean }): void;
  updatePrintProcess?(progress: Partial<CloudProgress>): void;
  upgradePrinter?(event: { status: '0' | '1' }): void;
  iPadSystemSetting?(page: { type: 'blueTooth' }): void;
}

/** A missing callback switches its feature off. */
export interface PrintBleOptions {
  /** The system's usual transport by default. */
  btType?: BTType;
  /** The scan screen may offer the connection-model switch. */
  showOned2More?: boolean;
  logHandle?(text: string): void;
  getProductInfo?(): Promise<PrintBleProductInfo>;
  /** Sent with the reports, except for `sessionid`. */
  productInfo?: PrintBleProductInfo;
  matchedBleDevice?(printerTypeId?: PrinterModelId): void;
  checkFirmwareUpgrade?(mac: string, printerTypeId: PrinterModelId): Promise<FirmwareCheck>;
  KWRNDeviceModule?: DeviceModule;
  /** Task notices go to `KWRNDeviceModule`. */
  needQueue?: boolean;
  /** A direct print first resolves the printer of its scene. */
  needScene?: boolean;
  /** A failed task stays in the list and is announced instead of alerted. */
  keepFailedTaskOnPrintFail?: boolean;
  queryPrintState?(taskIds: string[]): Promise<ServerResult<{ rows?: CloudTaskState[] }>>;
  /** Sends a cloud print request again. */
  doPrintData?(params: Record<string, unknown>): Promise<{ error?: unknown } | ServerResult>;
  /** Saves a configuration whose Bluetooth name or MAC address was filled in. */
  savePrinterMac?(request: { jsonParam: PrinterConfig }): unknown;
  /** Deletes a configuration and hands over the new `printerList`. */
  deletePrinterConfig?(config: PrinterConfig): Promise<unknown>;
  onPrinterTest?(request: PrinterTestRequest): Promise<unknown>;
  getCloundBoxType?(request: { code: string }): Promise<CloudBoxResult>;
  /** Selects the production print server. */
  isProduct?: boolean;
  cluster?: string;
  applicationName?: string;
  disableAppStateReconnect?: boolean;
}

export interface PrintOptions {
  sceneId?: string;
  /** Joined with ",". */
  globalIds?: string;
  /** The id of the printer configuration to print on. */
  printerId?: string | number;
  /** Relay jobs: the printer's MAC address or Bluetooth name. */
  macAddress?: string;
  retry?: unknown;
  /** The document goes to several printers. A failed task stays listed until the same printer has printed it. */
  isForEachPrinter?: boolean;
}

/** `code` is a `PrintCode`, or absent for a failure without one. */
export interface PrintOutcome {
  code?: number;
  message: string;
}

/** Called with 0 once all tasks of the call have printed; otherwise once per failure, and never with 0. */
export type PrintCallback = (outcome: PrintOutcome) => void;

export interface ResolvedPrinter {
  deviceId?: string;
  typeId?: PrinterModelId;
}

export interface ListedTask extends PrintTask {
  /** The account set that made the task. */
  epid?: string;
  isForEachPrinter?: boolean;
}

export interface ListedPrinter extends PrinterDevice {
  active?: boolean;
  /** One of the account's own printers. */
  isMine?: boolean;
  /** An own printer's password, which the user needs for pairing. */
  password?: string;
}

export enum SectionShowType {
  ConnectModel = 'ConnectModel',
  PrinterType = 'PrinterType',
  PrinterPair = 'PrinterPair',
  PrinterSearchMine = 'PrinterSearchMine',
  PrinterSearchResult = 'PrinterSearchResult',
}

export enum BleConnectState {
  CONNECTED = 'CONNECTED',
  NORMAL = 'NORMAL',
}

export interface PrinterSection {
  type: SectionShowType.PrinterPair | SectionShowType.PrinterSearchMine | SectionShowType.PrinterSearchResult;
  title: string;
  state: BleConnectState;
  data: ListedPrinter[];
}

export interface SettingSection {
  type: SectionShowType.ConnectModel | SectionShowType.PrinterType;
  title: string;
  state?: undefined;
  data: (PrinterTypeRecord & { active?: boolean })[];
}

export type BleSection = PrinterSection | SettingSection;

declare module '@client/base/events/eventMaps' {
  interface DeviceEvents {
    /** `printerTasks` has changed. */
    reloadTaskInfoData: undefined;
    /** Without a payload when no cloud task is left pending. */
    updatePrintProcess: CloudProgress | undefined;
  }
}
