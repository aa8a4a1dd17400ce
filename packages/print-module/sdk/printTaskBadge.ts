import { i18n } from '@client/base/i18n/i18n';
import { TaskState } from './constants';
import type { PrintTask } from './types';

type Tasks = readonly (PrintTask | null | undefined)[] | null | undefined;
type Count = number | string | null | undefined;

/** The counts of the print server's task summary that the badge reads. */
export interface CloudTaskCounts {
  unfinishedCount?: Count;
  failCount?: Count;
  recentDoneCount?: Count;
}

export interface TaskSummary {
  total: number;
  success: number;
  failed: number;
  pending: number;
}

export interface PrintTaskBadge {
  bleUnfinished: number;
  cloudUnfinished: number;
  unfinishedCount: number;
  hasFail: boolean;
  badgeText: string;
  cloudRecentDone: number;
}

export enum NoticeCode {
  failure = '-1',
  printing = '0',
  idle = '3',
}

export interface TaskNotice {
  showMsg: string;
  showCode: NoticeCode;
  /** The notice belongs to print tasks. */
  task: boolean;
  syncOnly?: boolean;
}

/** A count from the server as a whole number; anything but a finite number above 0 is 0. */
export function wholeCount(value: Count): number {
  const count = Number(value);
  return Number.isFinite(count) && count > 0 ? Math.floor(count) : 0;
}

export const isCloudTask = (task: PrintTask): boolean => String(task.connectTypeIds ?? '').includes('3');

export const isFinished = ({ state }: PrintTask): boolean =>
  state === TaskState.success || state === TaskState.fail;

export function summarizePrintTasks(tasks: Tasks): TaskSummary {
  const total = tasks?.length ?? 0;
  const count = (state: TaskState) => tasks?.filter((task) => task?.state === state).length ?? 0;
  const success = count(TaskState.success);
  const failed = count(TaskState.fail);
  return { total, success, failed, pending: total - success - failed };
}

const BADGE_OVERFLOW_COUNT = 99;

export function formatBadgeText(count: Count): string {
  const whole = wholeCount(count);
  return whole > BADGE_OVERFLOW_COUNT ? `${BADGE_OVERFLOW_COUNT}+` : String(whole || '');
}

export function computePrintTaskBadge(tasks: Tasks, cloud?: CloudTaskCounts | null): PrintTaskBadge {
  const { pending, failed } = summarizePrintTasks(tasks);
  const cloudFailed = wholeCount(cloud?.failCount);
  const bleUnfinished = pending + failed;
  const cloudUnfinished = wholeCount(cloud?.unfinishedCount) + cloudFailed;
  const unfinishedCount = bleUnfinished + cloudUnfinished;
  return {
    bleUnfinished,
    cloudUnfinished,
    unfinishedCount,
    hasFail: failed + cloudFailed > 0,
    badgeText: formatBadgeText(unfinishedCount),
    cloudRecentDone: wholeCount(cloud?.recentDoneCount),
  };
}

export const printTaskBadgeChanged = (before: PrintTaskBadge, after: PrintTaskBadge): boolean =>
  before.unfinishedCount !== after.unfinishedCount ||
  before.hasFail !== after.hasFail ||
  before.cloudRecentDone !== after.cloudRecentDone;

export function resolveTaskNotifyFromBadge(badge: PrintTaskBadge): TaskNotice {
  if (badge.hasFail)
    return { showMsg: i18n.t('_print.task.failed'), showCode: NoticeCode.failure, task: true };
  if (badge.unfinishedCount > 0) {
    return { showMsg: i18n.t('_print.task.printing'), showCode: NoticeCode.printing, task: true };
  }
  return { showMsg: i18n.t('_print.task.none'), showCode: NoticeCode.idle, task: badge.cloudRecentDone > 0 };
}

export const resolveCloudSyncNotify = (badge: PrintTaskBadge): TaskNotice => ({
  ...resolveTaskNotifyFromBadge(badge),
  showMsg: '',
  syncOnly: true,
});

export const shouldNotifyBleEnqueue = (tasks: Tasks): boolean => summarizePrintTasks(tasks).pending === 0;

export const collectPendingCloudTaskIds = (tasks: Tasks): string[] =>
  (tasks ?? []).flatMap((task) =>
    task?.taskId && isCloudTask(task) && !isFinished(task) ? [task.taskId] : [],
  );
