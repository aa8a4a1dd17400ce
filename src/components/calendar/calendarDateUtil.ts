import { dateUtil, mondayOf } from '@client/base/date/dateUtil';
import dayjs, { type Dayjs } from 'dayjs';

const text = (date: Dayjs) => dateUtil.stringFromDate(date.toDate());

/** Days are "YYYY-MM-DD" strings in local time. Weeks run from Monday to Sunday. */
export const calendarDateUtil = {
  currentDate: dateUtil.currentDate,
  currentTime: dateUtil.currentTime,

  weekStartDate: (day = dateUtil.currentDate()) => text(mondayOf(dayjs(day))),
  weekEndDate: (day = dateUtil.currentDate()) => text(mondayOf(dayjs(day)).add(6, 'day')),
  monthStartDate: (day = dateUtil.currentDate()) => text(dayjs(day).startOf('month')),
  monthEndDate: (day = dateUtil.currentDate()) => text(dayjs(day).endOf('month')),
  yearStartDate: (day = dateUtil.currentDate()) => text(dayjs(day).startOf('year')),
  yearEndDate: (day = dateUtil.currentDate()) => text(dayjs(day).endOf('year')),

  /** Whether `a` is after `b`. */
  comparerDate: (a: string, b: string): boolean => dateUtil.comparerDate(a, b),

  /** The days between `a` and `b`, exclusive. */
  dateDiff(a: string, b: string): string[] {
    const days = dateUtil.daysDiff(a, b);
    return days > 1 ? Array.from({ length: days - 1 }, (_, day) => text(dayjs(a).add(day + 1, 'day'))) : [];
  },
};
