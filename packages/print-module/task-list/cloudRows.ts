/*
 * Reads the rows of cloud print tasks, picks those that can be retried, and updates rows and
 * counts once the reprint results are in. `cloudStateOf` decides what counts as failed and
 * `cloudRowReprintId` which id a row goes by; filtering, retry batches and result matching build
 * on these two. Rows and summaries are never changed in place: each update returns new objects.
 */
import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import type {
  CloudTaskMeta,
  CloudTaskRow,
  CloudTaskSummary,
  PrinterStatus,
  PrintTaskId,
  ReprintResult,
} from '@client/contract/printTasks';
import { TaskState } from '../sdk/constants';
import { chunkRetryIds } from './pollRules';

export type CloudSub = 'all' | 'fail';

export const normalizeCloudRows = (rows: unknown): CloudTaskRow[] =>
  Array.isArray(rows) ? rows.filter((row) => row && typeof row === 'object') : [];

/**
 * Ignores letter case, and treats a missing or unknown status as a waiting task, so such a row is
 * neither counted as failed nor offered for reprint.
 */
export const cloudStateOf = ({ status }: CloudTaskRow): TaskState =>
  Object.values(TaskState).find((state) => state === String(status).toLowerCase()) ?? TaskState.add;

const hasFailed = (row: CloudTaskRow) => cloudStateOf(row) === TaskState.fail;

/**
 * An id of 0 is kept, because `??` passes over only null and undefined. An empty string counts as
 * no id.
 */
export function cloudRowReprintId({ id, clientTaskId }: CloudTaskRow): PrintTaskId | null {
  const found = id ?? clientTaskId ?? null;
  return found === '' ? null : found;
}

/**
 * The index keeps keys of rows without an id apart. It has to be passed for that, since the
 * default would give them all `row-0`.
 */
export const cloudRowKey = (row: CloudTaskRow, index = 0): string =>
  String(cloudRowReprintId(row) ?? `row-${index}`);

export const canReprintCloudTask = (row: CloudTaskRow): boolean =>
  hasFailed(row) && cloudRowReprintId(row) !== null;

export const filterCloudRowsBySub = (
  rows: readonly CloudTaskRow[],
  sub: CloudSub,
): readonly CloudTaskRow[] => (sub === 'fail' ? rows.filter(hasFailed) : rows);

/**
 * `flatMap` flattens the empty array away, so a failed row without an id is dropped instead of
 * leaving a gap.
 */
const failedIdsOf = (rows: readonly CloudTaskRow[]) =>
  rows.filter(hasFailed).flatMap((row) => cloudRowReprintId(row) ?? []);

/** 0 stands for false. */
const wasNotified = ({ notified }: CloudTaskRow) => Boolean(notified) && notified !== '0';

export const pickUnnotifiedFailIds = (rows: unknown): PrintTaskId[] =>
  failedIdsOf(normalizeCloudRows(rows).filter((row) => !wasNotified(row)));

/** As many failed tasks as the server takes in one call. */
export const cloudBatchRetryIds = (
  rows: readonly CloudTaskRow[],
  batchRetrySize: CloudTaskMeta['batchRetrySize'],
): PrintTaskId[] => chunkRetryIds(failedIdsOf(rows), batchRetrySize)[0] ?? [];

export const reprintResultText = ({ msg }: ReprintResult): string => msg || i18n.t('_print.list.reprintFail');

/** An accepted task waits again; a refused one shows why. */
export const applyCloudReprintResults = (rows: readonly CloudTaskRow[], results: readonly ReprintResult[]) =>
  rows.map((row): CloudTaskRow => {
    const result = results.find(({ id }) => sameId(id, cloudRowReprintId(row) ?? undefined));
    // A row without a result stays the same object.
    if (!result) return row;
    // Only an explicit false is a refusal; a result without `success` counts as accepted, here and
    // in `adjustSummaryAfterReprint`.
    return result.success === false
      ? { ...row, failReason: reprintResultText(result) }
      : { ...row, status: TaskState.add, failReason: undefined };
  });

export function adjustSummaryAfterReprint(
  summary: CloudTaskSummary,
  results: readonly ReprintResult[],
): CloudTaskSummary {
  const accepted = results.filter(({ success }) => success !== false).length;
  // With 3 failed, 3 of them unnotified, and 1 accepted, both counts become 2, as the unnotified
  // ones can't outnumber the failures.
  const failCount = Math.max(0, summary.failCount - accepted);
  return {
    ...summary,
    failCount,
    unfinishedCount: summary.unfinishedCount + accepted,
    unnotifiedFailCount: Math.min(summary.unnotifiedFailCount, failCount),
  };
}

/** One line for each printer that is not ready. Empty when all are. */
export const buildPrinterStatusAlertMessage = (statuses: readonly PrinterStatus[] | undefined): string =>
  (Array.isArray(statuses) ? statuses : [])
    .filter((status) => status?.normal === false)
    .map(({ printerName, statusText }) =>
      [printerName, statusText || i18n.t('_print.list.statusUnknown')].filter(Boolean).join(': '),
    )
    .join('\n');
