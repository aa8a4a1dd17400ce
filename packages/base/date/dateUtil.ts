import dayjs from 'dayjs';

/** A date, a date string from the server, or a timestamp in milliseconds. */
export type DateValue = Date | string | number | null | undefined;

export interface DateRange {
  start: Date;
  end: Date;
}

/** The format of dates in requests and in all date strings. */
const kDayFormatter = 'YYYY-MM-DD';
const kDayFormatterHms = 'YYYY-MM-DD HH:mm:ss';
const shortDayFormatter = 'YY-MM-DD HH:mm';
const sDayFormatter = 'YY-MM-DD';

/** Responses have timestamps as text. */
const dayOf = (value: DateValue) =>
  dayjs(typeof value === 'string' && /^\d{13}$/.test(value) ? Number(value) : value);

/** Returns an empty string for a missing or invalid date. */
function format(value: DateValue, pattern: string): string {
  if (value === null || value === undefined || value === '') return '';
  const date = dayOf(value);
  return date.isValid() ? date.format(pattern) : '';
}

const isDayText = (value: DateValue) => typeof value === 'string' && /^\d{4}-\d{1,2}-\d{1,2}$/.test(value);

const dayBeforeToday = (days: number) => dayjs().subtract(days, 'day').format(kDayFormatter);

export const mondayOf = (day: dayjs.Dayjs): dayjs.Dayjs =>
  day.startOf('day').subtract((day.day() + 6) % 7, 'day');

const monthOf = (day: dayjs.Dayjs): DateRange => ({
  start: day.startOf('month').toDate(),
  end: day.endOf('month').toDate(),
});

export const dateUtil = {
  kDayFormatter,
  kDayFormatterHms,
  shortDayFormatter,
  sDayFormatter,

  currentDate: () => dayBeforeToday(0),
  tomorrowDate: () => dayBeforeToday(-1),
  currentTime: () => dayjs().format(kDayFormatterHms),
  currentTimeS: () => Math.floor(Date.now() / 1000),
  getTimestampMS: () => Date.now(),

  /** The date that many days before today, as a string. */
  transferDaySinceToday: dayBeforeToday,
  orderDetaiTtransferDaySinceToday: dayBeforeToday,

  getLastMonthDate: () => monthOf(dayjs().subtract(1, 'month')),
  getCurrentMonth: () => monthOf(dayjs()),
  /** Monday to Sunday. */
  getCurrentWeekDate(): DateRange {
    const monday = mondayOf(dayjs());
    return { start: monday.toDate(), end: monday.add(6, 'day').endOf('day').toDate() };
  },

  stringFromDate: (date: DateValue, pattern = kDayFormatter) => format(date, pattern),
  simpleStringFromDate: (date: DateValue) => format(date, sDayFormatter),
  /** Formats to the minute. A date without a time stays a date. */
  formatDateCommon: (value: DateValue) =>
    format(value, isDayText(value) ? kDayFormatter : 'YYYY-MM-DD HH:mm'),
  formatDateCommonSeconds: (value: DateValue) => format(value, kDayFormatterHms),
  formatDateTimeToCustom: format,
  formatDateTimeToDate: format,
  formatDateTimeToM_D: (value: DateValue) => format(value, 'MM-DD'),
  formatDateTimeToM_D_H_M: (value: DateValue) => format(value, 'MM-DD HH:mm'),

  /** Whole calendar days from `from` to `to`; NaN if either is missing or invalid. */
  daysDiff(from: DateValue, to: DateValue): number {
    if (!from || !to) return Number.NaN;
    return dayOf(to).startOf('day').diff(dayOf(from).startOf('day'), 'day');
  },

  /** Whether `a` is after `b`. */
  comparerDate: (a: DateValue, b: DateValue): boolean => Boolean(a && b) && dayOf(a).isAfter(dayOf(b)),
};
