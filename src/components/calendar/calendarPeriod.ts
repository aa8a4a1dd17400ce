import { dateUtil } from '@client/base/date/dateUtil';
import { CalendarMode } from './CalendarMode';
import { calendarDateUtil } from './calendarDateUtil';

/** The first and the last day. */
export interface CalendarPeriod {
  start: string;
  end: string;
}

/** The day, week, month or year that contains `day` (default: today). */
export function periodAround(mode: CalendarMode, day = calendarDateUtil.currentDate()): CalendarPeriod {
  const { weekStartDate, weekEndDate, monthStartDate, monthEndDate, yearStartDate, yearEndDate } =
    calendarDateUtil;
  switch (mode) {
    case CalendarMode.week:
      return { start: weekStartDate(day), end: weekEndDate(day) };
    case CalendarMode.month:
      return { start: monthStartDate(day), end: monthEndDate(day) };
    case CalendarMode.year:
      return { start: yearStartDate(day), end: yearEndDate(day) };
    default:
      return { start: day, end: day };
  }
}

/** The period's label in the calendar header. */
export function getDateText(mode: CalendarMode, { start, end }: CalendarPeriod): string {
  const write = dateUtil.stringFromDate;
  switch (mode) {
    case CalendarMode.day:
      return write(start, 'YY-MM-DD');
    case CalendarMode.week:
      return `${write(start, 'MM-DD')}/${write(end, 'MM-DD')}`;
    case CalendarMode.month:
      return write(start, 'YYYY-MM');
    case CalendarMode.year:
      return write(start, 'YYYY');
    case CalendarMode.custom:
      return start === end ? start : `${write(start, 'YY-MM-DD')}/${write(end, 'YY-MM-DD')}`;
    default:
      return '';
  }
}
