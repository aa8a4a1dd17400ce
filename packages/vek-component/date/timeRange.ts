import { type DateValue, dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import dayjs from 'dayjs';

export enum TimeRangeValue {
  ALL = 1,
  TODAY,
  YESTERDAY,
  CUSTOM,
  LAST_7_DAYS,
  LAST_15_DAYS,
  LAST_30_DAYS,
  LAST_ONE_YEAR,
}

export interface TimeRange {
  /** `null`: no lower bound. */
  start: DateValue;
  end: DateValue;
}

/** How many days before today the ranges begin that end today. */
const DAYS_BACK = new Map([
  [TimeRangeValue.TODAY, 0],
  [TimeRangeValue.LAST_7_DAYS, 6],
  [TimeRangeValue.LAST_15_DAYS, 14],
  [TimeRangeValue.LAST_30_DAYS, 29],
  [TimeRangeValue.LAST_ONE_YEAR, 365],
]);

export function labelOfRange(value: TimeRangeValue): string {
  switch (value) {
    case TimeRangeValue.ALL:
      return i18n.t('XmVYrQ');
    case TimeRangeValue.TODAY:
      return i18n.t('qEh2XA');
    case TimeRangeValue.YESTERDAY:
      return i18n.t('EiY+mg');
    case TimeRangeValue.LAST_ONE_YEAR:
      return i18n.t('m9ureQ');
    case TimeRangeValue.CUSTOM:
      return i18n.t('WYxYBA');
    default:
      return `${i18n.t('UzB1fA')}${(DAYS_BACK.get(value) ?? 0) + 1}${i18n.t('LEn/hA')}`;
  }
}

/** Which kind of range the two days make today. */
function kindOf(start: DateValue, end: DateValue): TimeRangeValue {
  const days = dateUtil.daysDiff(start, end);
  if (Number.isNaN(days)) return TimeRangeValue.ALL;
  const untilEnd = dateUtil.daysDiff(new Date(), end);
  if (days === 0 && untilEnd === -1) return TimeRangeValue.YESTERDAY;
  const known = untilEnd === 0 && [...DAYS_BACK].find(([, back]) => back === days);
  return known ? known[0] : TimeRangeValue.CUSTOM;
}

/** The two days in full, with the year where it isn't the present one. */
function detailOf(start: DateValue, end: DateValue): string {
  const isThisYear = [start, end].every((date) => dayjs(date).isSame(dayjs(), 'year'));
  const pattern = isThisYear ? 'MM-DD' : 'YY-MM-DD';
  const [from, to] = [start, end].map((date) => dateUtil.stringFromDate(date, pattern));
  return `${from} ${i18n.t('dUBpAg').trim()} ${to} `;
}

/** What a range is called, and its kind. */
export function getTimeRangeItem(
  start: DateValue,
  end: DateValue,
  { showDetail = false }: { showDetail?: boolean } = {},
): { label: string; value: TimeRangeValue } {
  if (start !== null && showDetail) return { label: detailOf(start, end), value: TimeRangeValue.CUSTOM };
  const value = kindOf(start, end);
  return { label: labelOfRange(value), value };
}

/** The days of a kind of range today; nothing for a custom one. */
export function rangeOf(value: TimeRangeValue): TimeRange | undefined {
  const today = new Date();
  if (value === TimeRangeValue.ALL) return { start: null, end: today };
  if (value === TimeRangeValue.YESTERDAY) {
    const yesterday = dayjs(today).subtract(1, 'day').toDate();
    return { start: yesterday, end: yesterday };
  }
  const back = DAYS_BACK.get(value);
  return back === undefined ? undefined : { start: dayjs(today).subtract(back, 'day').toDate(), end: today };
}

/** The range as request parameters; a missing day is today, and no lower bound is an empty text. */
export function getRangeData(
  range?: Partial<TimeRange>,
  keys: string | { startKey?: string; endKey?: string } = {},
): Record<string, string> {
  const { startKey = 'prodate1', endKey = 'prodate2' } =
    typeof keys === 'string' ? { startKey: `${keys}1`, endKey: `${keys}2` } : keys;
  const { start = new Date(), end = new Date() } = range ?? {};
  return { [startKey]: dateUtil.stringFromDate(start), [endKey]: dateUtil.stringFromDate(end) };
}
