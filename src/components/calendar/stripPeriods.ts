import { dateUtil } from '@client/base/date/dateUtil';
import { monthName, weekdayName } from '@client/vek-component/date/calendarNames';
import dayjs, { type ManipulateType } from 'dayjs';
import { CalendarMode } from './CalendarMode';
import { type CalendarPeriod, periodAround } from './calendarPeriod';

export type StripMode = Exclude<CalendarMode, CalendarMode.custom>;

const STEPS: Record<StripMode, { unit: ManipulateType; count: number }> = {
  [CalendarMode.day]: { unit: 'day', count: 7 },
  [CalendarMode.week]: { unit: 'week', count: 4 },
  [CalendarMode.month]: { unit: 'month', count: 3 },
  [CalendarMode.year]: { unit: 'year', count: 5 },
};

/** The period `steps` days, weeks, months or years after the one that begins at `start`. */
export function periodAfter(mode: StripMode, start: string, steps: number): CalendarPeriod {
  return periodAround(mode, dateUtil.stringFromDate(dayjs(start).add(steps, STEPS[mode].unit).toDate()));
}

/** The periods visible in the strip, ending with `last`. */
export function periodsUpTo(mode: StripMode, last: string): CalendarPeriod[] {
  const { count } = STEPS[mode];
  return Array.from({ length: count }, (_, index) => periodAfter(mode, last, index + 1 - count));
}

/** The two lines of a label: a small one above the main one. */
export function stripLabel(mode: StripMode, { start, end }: CalendarPeriod): [string, string] {
  const day = dayjs(start);
  switch (mode) {
    case CalendarMode.day:
      return [weekdayName(day.day()), String(day.date())];
    case CalendarMode.week:
      return [day.format('MM-DD'), dayjs(end).format('MM-DD')];
    case CalendarMode.month:
      return [String(day.year()), monthName(day.month())];
    default:
      return ['', String(day.year())];
  }
}
