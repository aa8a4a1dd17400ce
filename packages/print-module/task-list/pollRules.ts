/*
 * Holds the rules for polling cloud print tasks: how long to wait, when to stop and how many
 * retries go into one call. Settings and counts may arrive as numbers, text or nothing, so they
 * pass through `normalizeCloudSummary`, `wholeCount` or `resolveSeconds` before a rule uses them.
 * The module keeps no state and starts no timer; the caller supplies the elapsed time and the
 * failure count and acts on the answer.
 */
import { KWError, NetErrorType } from '@client/base/request/KWError';
import type { CloudTaskMeta, CloudTaskSummary } from '@client/contract/printTasks';
import { wholeCount } from '../sdk/printTaskBadge';

export const DEFAULT_POLL_INTERVAL_SECONDS = 5;
export const DEFAULT_POLL_TIMEOUT_SECONDS = 180;
export const DEFAULT_BATCH_RETRY_SIZE = 10;
export const MAX_BATCH_RETRY_SIZE = 20;
const MAX_BACKOFF_SECONDS = 60;
const TOO_MANY_REQUESTS = 429;

/** Every task query of this client asks for the tasks of this device. */
export const APP_PRINT_TASK_DIMENSION = 'DEVICE_NO';

type Setting = number | string | null | undefined;

export const logTask = (text: string): void => kwlog(`[printTask] ${text}`);

/**
 * No value gives the device dimension silently; a different value is logged and overruled, so the
 * result is the same for every input.
 */
export function normalizeAppDimension(value?: string | null): typeof APP_PRINT_TASK_DIMENSION {
  if (value && value !== APP_PRINT_TASK_DIMENSION) {
    logTask(`dimension 非本端取值，已落回 DEVICE_NO（入参=${value}）——⛔ 不会退化成不带维度条件`);
  }
  return APP_PRINT_TASK_DIMENSION;
}

export const normalizeCloudSummary = (
  summary?: Partial<Record<keyof CloudTaskSummary, Setting>> | null,
): CloudTaskSummary => ({
  unfinishedCount: wholeCount(summary?.unfinishedCount),
  failCount: wholeCount(summary?.failCount),
  unnotifiedFailCount: wholeCount(summary?.unnotifiedFailCount),
  recentDoneCount: wholeCount(summary?.recentDoneCount),
});

/**
 * Built while the module loads, so it must stay below `normalizeCloudSummary`, a const that can't
 * be called before its own line has run.
 */
export const EMPTY_PRINT_TASK_SUMMARY: Readonly<CloudTaskSummary> = normalizeCloudSummary();

/**
 * Text such as '7' is accepted as 7. Null and blank text convert to 0 and undefined to NaN, so
 * these take the fallback, as do negative and infinite values.
 */
function resolveSeconds(name: keyof CloudTaskMeta, value: Setting, fallback: number): number {
  const seconds = Number(value);
  if (Number.isFinite(seconds) && seconds > 0) return seconds;
  logTask(`meta.${name} 缺失或非法，回落默认值: ${value} → ${fallback}`);
  return fallback;
}

export const resolvePollIntervalSeconds = (value: Setting): number =>
  resolveSeconds('pollIntervalSeconds', value, DEFAULT_POLL_INTERVAL_SECONDS);

export const resolvePollTimeoutSeconds = (value: Setting): number =>
  resolveSeconds('pollTimeoutSeconds', value, DEFAULT_POLL_TIMEOUT_SECONDS);

/**
 * `startedAt` and `now` are in milliseconds, the timeout in seconds. With the default of 180, a
 * print still counts as pending at exactly 180000 ms and no longer at 180001. A start of 0 means
 * that nothing is pending.
 */
export const isPendingActive = (startedAt: number | undefined, now: number, timeout: Setting): boolean =>
  startedAt !== undefined && startedAt > 0 && now - startedAt <= resolvePollTimeoutSeconds(timeout) * 1000;

interface PollState {
  summary: Partial<CloudTaskSummary>;
  elapsedSeconds: number;
  pollTimeoutSeconds?: Setting;
  /** A print was submitted that the server may not have counted yet. */
  pendingActive?: boolean;
}

export interface PollDecision {
  shouldContinue: boolean;
  /** The poll ends with failures that the user has not been told about. */
  shouldPopup: boolean;
  popupCount: number;
  stopReason: 'running' | 'finished' | 'timeout';
}

export function decidePolling(state: PollState): PollDecision {
  const { unfinishedCount, recentDoneCount, unnotifiedFailCount } = normalizeCloudSummary(state.summary);
  // The timeout outranks unfinished tasks, so a task that never ends can't keep the poll alive.
  // Reaching the limit exactly is still in time.
  const hasTimedOut = state.elapsedSeconds > resolvePollTimeoutSeconds(state.pollTimeoutSeconds);
  // Recently done tasks also keep the poll going, even when nothing is unfinished.
  if (!hasTimedOut && (unfinishedCount || recentDoneCount || state.pendingActive)) {
    return { shouldContinue: true, shouldPopup: false, popupCount: 0, stopReason: 'running' };
  }
  return {
    shouldContinue: false,
    shouldPopup: unnotifiedFailCount > 0,
    popupCount: unnotifiedFailCount,
    stopReason: hasTimedOut ? 'timeout' : 'finished',
  };
}

/** Each failure doubles the wait, up to a minute. */
export function resolveBackoffPlan(plan: { consecutiveFailures: number; baseIntervalSeconds: number }) {
  const { consecutiveFailures, baseIntervalSeconds: base } = plan;
  // A base of 5 gives 5, 10, 20, 40 and then 60 seconds. The outer `max` keeps a base above the
  // cap, such as 90, from being shortened by a failure.
  const intervalSeconds = Math.max(base, Math.min(base * 2 ** consecutiveFailures, MAX_BACKOFF_SECONDS));
  return { intervalSeconds, backoffActive: consecutiveFailures > 0 };
}

/** The server has refused the query or asks for fewer requests, so polling must stop. */
export const isCircuitBreakerError = (error: unknown): boolean =>
  error instanceof KWError &&
  (error.type === NetErrorType.BusinessError || error.config?.code === TOO_MANY_REQUESTS);

export function chunkRetryIds<Id>(ids: readonly Id[] | null | undefined, batchRetrySize: Setting): Id[][] {
  if (!ids?.length) return [];
  // A count of 0 would make the division below endless, so it takes the default as well.
  const wanted = wholeCount(batchRetrySize) || DEFAULT_BATCH_RETRY_SIZE;
  if (wanted > MAX_BATCH_RETRY_SIZE) {
    logTask(`meta.batchRetrySize 超过上限，按上限切片: ${batchRetrySize} → ${MAX_BATCH_RETRY_SIZE}`);
  }
  const size = Math.min(wanted, MAX_BATCH_RETRY_SIZE);
  // 23 ids with a size of 10 give slices of 10, 10 and 3, in their original order.
  return Array.from({ length: Math.ceil(ids.length / size) }, (_, index) =>
    ids.slice(index * size, (index + 1) * size),
  );
}
