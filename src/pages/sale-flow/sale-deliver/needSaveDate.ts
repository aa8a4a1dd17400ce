import { dateUtil } from '@client/base/date/dateUtil';

const LAST_DAYS = [0, 6, 29, 365];

/** Whether a date range is worth restoring: today, or the last 7, 30 or 365 days. */
export function needSaveDate(start?: string, end?: string): boolean {
  if (!start || !end) return false;
  const endsToday = dateUtil.daysDiff(dateUtil.currentDate(), end) === 0;
  return endsToday && LAST_DAYS.includes(dateUtil.daysDiff(start, end));
}
