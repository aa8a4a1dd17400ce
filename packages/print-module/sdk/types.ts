import type { PrinterModelId } from '@client/contract/printers';
import type { BTType, TaskState, TcpContentType } from './constants';

export interface ProductInfo {
  btType?: BTType;
  product?: string;
  productVersion?: string;
  deviceNo?: string;
  /** The print server's "api.do" address. */
  printUrl?: string;
  sessionId?: string;
  sn?: string;
  /** The app runs for a store reviewer, who gets no Bluetooth prompts. */
  isReviewer?: boolean;
}

export interface PrinterDevice {
  id: string;
  name: string;
  /** Equals `id`. */
  address: string;
  /** Set on a connected printer. */
  mac?: string;
  /** Base64; Bluetooth LE only. */
  manufacturerData?: string;
  isConnectable?: boolean;
}

/** Called with all printers found so far, whenever a new one appears. */
export type ScanCallback = (
  ...report: [ok: true, devices: PrinterDevice[]] | [ok: false, error: Error]
) => void;

export interface PrinterTypeRecord {
  id?: PrinterModelId;
  name?: string;
  /** The Bluetooth name of the printer that the type was chosen for. */
  printername?: string;
}

/** One print job. The queue sets `state` and `stateMsg`, the print service everything else. */
export interface PrintTask {
  /** 1 receipt, 2 barcode, 3 express label, 4 package sticker. */
  sceneId?: number | string;
  contentType?: TcpContentType;
  printerType?: PrinterModelId;
  content?: string;
  deviceId?: string;
  globalId?: string;
  reTry?: unknown;
  /** A task without a state is queued. */
  state?: TaskState;
  /** Why the task failed, for the user. */
  stateMsg?: string;
  taskId?: string;
  printDate?: string;
  sceneName?: string;
  billNo?: string;
  /** A value whose text contains "3" marks a cloud task. */
  connectTypeIds?: string | number | readonly (string | number)[];
  /** The bill and the request parameters of a cloud task, to print it again. */
  pk?: string | number;
  params?: Record<string, unknown>;
}
