import dayjs from 'dayjs';

/** A date, its text as the server sends it, or a time stamp in milliseconds. */
export type DateValue = Date | string | number | null | undefined;

export interface DateRange {
  start: Date;
  end: Date;
}

/** The day format of requests and of everything that holds a day as text. */
const kDayFormatter = 'YYYY-MM-DD';
const kDayFormatterHms = 'YYYY-MM-DD HH:mm:ss';
const shortDayFormatter = 'YY-MM-DD HH:mm';
const sDayFormatter = 'YY-MM-DD';

/** Nothing and what is no date give an empty text. */
function format(value: DateValue, pattern: string): string {
  if (value === null || value === undefined || value === '') return '';
  const date = dayjs(value);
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

  /** The day so many days before today, as text. */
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
  /** To the minute; a plain day stays a day. */
  formatDateCommon: (value: DateValue) =>
    format(value, isDayText(value) ? kDayFormatter : 'YYYY-MM-DD HH:mm'),
  formatDateCommonSeconds: (value: DateValue) => format(value, kDayFormatterHms),
  formatDateTimeToCustom: format,
  formatDateTimeToDate: format,
  formatDateTimeToM_D: (value: DateValue) => format(value, 'MM-DD'),
  formatDateTimeToM_D_H_M: (value: DateValue) => format(value, 'MM-DD HH:mm'),

  /** Whole calendar days from the first date to the second; NaN when one is missing or no date. */
  daysDiff(from: DateValue, to: DateValue): number {
    if (!from || !to) return Number.NaN;
    return dayjs(to).startOf('day').diff(dayjs(from).startOf('day'), 'day');
  },

  /** Whether the first date lies after the second. */
  comparerDate: (a: DateValue, b: DateValue): boolean => Boolean(a && b) && dayjs(a).isAfter(dayjs(b)),
};
