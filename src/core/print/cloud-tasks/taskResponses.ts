/*
 * Unwraps the `data.val` of the cloud task responses into values that the store can use without
 * further checks for missing parts. A response without the expected value is logged or counted as
 * nothing, and does not throw.
 */
import type { CloudTaskPage, ReprintResult, ValueResult } from '@client/contract/printTasks';
import { wholeCount } from '@client/print-module/sdk/printTaskBadge';
import { logTask, normalizeCloudSummary } from '@client/print-module/task-list/pollRules';

/** A malformed response is an empty page. */
export function extractPrintTaskListData(response?: ValueResult<Partial<CloudTaskPage>>): CloudTaskPage {
  const value = response?.data?.val;
  if (!value || typeof value !== 'object') {
    logTask(`listPrintTasks 返回结构异常，按空结果处理: ${JSON.stringify(response)}`);
    return { total: 0, rows: [], summary: normalizeCloudSummary(), meta: {} };
  }
  if (!value.summary) logTask('listPrintTasks 返回缺少 summary，按全 0 处理');
  return {
    total: wholeCount(value.total),
    rows: Array.isArray(value.rows) ? value.rows : [],
    summary: normalizeCloudSummary(value.summary),
    meta: value.meta ?? {},
  };
}

export function extractReprintResults(response?: ValueResult<ReprintResult[]>): ReprintResult[] {
  const value = response?.data?.val;
  if (Array.isArray(value)) return value;
  // An empty list means that the retry finds no refusals to report.
  logTask('reprintPrintTask 未返回 data.val 逐条结果，按空处理');
  return [];
}

/**
 * The service may send the number as text.
 */
export const extractUpdatedCount = (response?: ValueResult<{ updated?: number | string }>): number =>
  wholeCount(response?.data?.val?.updated);
