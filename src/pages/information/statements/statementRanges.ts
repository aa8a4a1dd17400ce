import { dateUtil } from '@client/base/date/dateUtil';
import { convertRangeToDate, type Period, TimeRangeValue } from '@client/base/date/periods';
import dayjs from 'dayjs';

/** The dates of a quick range. Unlike elsewhere, the last 15 days start 15 days back. */
export function statementRange(value: TimeRangeValue, current?: Period): Period {
  const period = convertRangeToDate(value, current);
  return value === TimeRangeValue.LAST_15_DAYS
    ? { ...period, start: dayjs().subtract(15, 'day').toDate() }
    : period;
}

export const isSamePeriod = (one: Period, other: Period) =>
  (['start', 'end'] as const).every(
    (end) => dateUtil.stringFromDate(one[end]) === dateUtil.stringFromDate(other[end]),
  );
