/*
 * Turns the badge into what the float ball displays, with a hidden, zeroed state when there is no
 * badge or nothing unfinished.
 */
import { formatBadgeText, type PrintTaskBadge, wholeCount } from '@client/print-module/sdk/printTaskBadge';
import { logTask } from '@client/print-module/task-list/pollRules';

export interface PrintBallState {
  visible: boolean;
  text: string;
  danger: boolean;
  count: number;
}

/** The ball shows only after a failure, but counts all unfinished tasks. */
export function getPrintBallState(badge?: Partial<PrintTaskBadge> | null): PrintBallState {
  const count = wholeCount(badge?.unfinishedCount);
  if (!badge || !count) return { visible: false, text: '', danger: false, count: 0 };
  const text = badge.badgeText?.trim();
  if (!text) logTask(`打印包未下发 badgeText，按 unfinishedCount 兜底格式化: ${count}`);
  const visible = Boolean(badge.hasFail);
  // Text and count are filled in even while the ball is hidden, and `danger` goes along with
  // `visible`.
  return { visible, text: text || formatBadgeText(count), danger: visible, count };
}
