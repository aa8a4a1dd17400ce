import { assumed } from './assumed';
import { byApiKey, type ServerResult } from './operation';

export type PrintTaskId = string | number;

/** Counts over all of this device's cloud print tasks. */
export interface CloudTaskSummary {
  /** Queued or printing. */
  unfinishedCount: number;
  failCount: number;
  /** Failed tasks that the user has not been told about. */
  unnotifiedFailCount: number;
  recentDoneCount: number;
}

/** Settings that come with every page. The client has a default for each. */
export interface CloudTaskMeta {
  pollIntervalSeconds?: number | string;
  pollTimeoutSeconds?: number | string;
  batchRetrySize?: number | string;
  /** How many tasks the server will print again by itself. */
  pendingAutoReprint?: number | string;
  /** "{n}" stands for `pendingAutoReprint`. */
  autoReprintTipText?: string;
}

export interface CloudTaskRow {
  id?: PrintTaskId | null;
  /** Identifies a task without an `id`. */
  clientTaskId?: PrintTaskId | null;
  /** "printing", "success" or "fail", in any letter case. Any other task is waiting. */
  status?: string;
  notified?: boolean | string;
  billNo?: string;
  billTypeName?: string;
  scene?: number | string;
  printerName?: string;
  failReason?: string;
  createdDate?: string | number;
}

export interface CloudTaskPage {
  /** The number of tasks that match the query. */
  total: number;
  rows: CloudTaskRow[];
  summary: CloudTaskSummary;
  meta: CloudTaskMeta;
}

export interface CloudTaskQuery {
  pageNo?: number;
  /** 0 asks for the summary and `meta` only. */
  pageSize: number;
  onlyFail?: boolean;
  dimension?: string;
  source?: string;
}

export interface ReprintResult {
  id?: PrintTaskId;
  success?: boolean;
  msg?: string;
}

export interface PrinterStatus {
  printerName?: string;
  normal?: boolean;
  /** What is wrong, for the user. */
  statusText?: string;
}

export type ValueResult<Value> = ServerResult<{ val?: Value }>;

type Ids = { jsonParam: { ids: readonly PrintTaskId[] } };
type Updated = ValueResult<{ updated?: number | string }>;

/** Task ids are sent back in the type in which the service has sent them. */
const asReceived = (value: string | number) => value;
const taskIds = { id: asReceived, clientTaskId: asReceived };

export const printTaskOps = {
  list: byApiKey<CloudTaskQuery, ValueResult<Partial<CloudTaskPage>>>('qv-print-listPrintTasks', {
    numbers: {
      ...taskIds,
      failCount: 1,
      recentDoneCount: 1,
      total: 1,
      unfinishedCount: 1,
      unnotifiedFailCount: 1,
    },
  }),
  reprint: byApiKey<Ids, ValueResult<ReprintResult[]>>('qv-print-reprintPrintTask'),
  markNotified: byApiKey<Ids, Updated>('qv-print-markPrintTasksNotified'),
  clearFailed: byApiKey<{ dimension: string }, Updated>('qv-print-clearFailedPrintTasks'),
  printerStatus: byApiKey<
    { jsonParam: { printerConfigIds: readonly string[] } },
    ValueResult<PrinterStatus[]>
  >(assumed('qv-print-checkPrinterStatus')),
};
