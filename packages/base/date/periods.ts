import dayjs, { type Dayjs } from 'dayjs';
import { type DateValue, dateUtil } from './dateUtil';

/** Named periods. Lists persist these numbers, so never change them. */
export enum TimeRangeValue {
  TODAY = 1,
  YESTERDAY,
  LAST_7_DAYS,
  LAST_15_DAYS,
  LAST_30_DAYS,
  CURRENT_MONTH,
  LAST_3_MONTHS,
  LAST_6_MONTHS,
  CURRENT_YEAR,
  LAST_3_YEARS,
  LAST_ONE_YEAR,
  ALL,
  CUSTOM,
}

/** Both ends are empty strings for "all dates". */
export interface Period {
  start?: DateValue;
  end?: DateValue;
}

/** Days as "YYYY-MM-DD". An empty string leaves the range open. */
export interface DayRange {
  start: string;
  end: string;
}

/** The granularity of a period picker. */
export type PickerPrecision = 'day' | 'month' | 'year';

interface NamedPeriod {
  value: TimeRangeValue;
  unit: PickerPrecision;
  /** Start and end, in units before the current one. */
  from: number;
  to: number;
}

const named = (value: TimeRangeValue, unit: PickerPrecision, from: number, to = 0): NamedPeriod => ({
  value,
  unit,
  from,
  to,
});

const NAMED_PERIODS = [
  named(TimeRangeValue.TODAY, 'day', 0),
  named(TimeRangeValue.YESTERDAY, 'day', 1, 1),
  named(TimeRangeValue.LAST_7_DAYS, 'day', 6),
  named(TimeRangeValue.LAST_15_DAYS, 'day', 14),
  named(TimeRangeValue.LAST_30_DAYS, 'day', 29),
  named(TimeRangeValue.LAST_ONE_YEAR, 'day', 365),
  named(TimeRangeValue.CURRENT_MONTH, 'month', 0),
  named(TimeRangeValue.LAST_3_MONTHS, 'month', 2),
  named(TimeRangeValue.LAST_6_MONTHS, 'month', 5),
  named(TimeRangeValue.CURRENT_YEAR, 'year', 0),
  named(TimeRangeValue.LAST_3_YEARS, 'year', 2),
];

/** Undefined for "all dates" and for a custom period. */
export const namedPeriod = (value: TimeRangeValue): NamedPeriod | undefined =>
  NAMED_PERIODS.find((period) => period.value === value);

/** The named periods offered for a unit. */
export const presetsOf = (unit: PickerPrecision): TimeRangeValue[] =>
  NAMED_PERIODS.filter((period) => period.unit === unit).map(({ value }) => value);

/** Days keep their time of day; months and years are truncated to their start. */
const startOf = (date: Dayjs, unit: PickerPrecision) => (unit === 'day' ? date : date.startOf(unit));
const endOf = (date: Dayjs, unit: PickerPrecision) => (unit === 'day' ? date : date.endOf(unit));

/** The dates of a named period as of today. For a custom one, returns `period`. */
export function convertRangeToDate(value: TimeRangeValue, period: Period = {}): Period {
  if (value === TimeRangeValue.ALL) return { start: '', end: '' };
  const known = namedPeriod(value);
  if (!known) return { ...period };
  const { unit, from, to } = known;
  return {
    start: startOf(dayjs().subtract(from, unit), unit).toDate(),
    end: endOf(dayjs().subtract(to, unit), unit).toDate(),
  };
}

/** The days of a named period as of today. Undefined for "all dates" and for a custom period. */
export function namedDays(value: TimeRangeValue | undefined): DayRange | undefined {
  if (value === undefined || !namedPeriod(value)) return undefined;
  const { start, end } = convertRangeToDate(value);
  return { start: dateUtil.stringFromDate(start), end: dateUtil.stringFromDate(end) };
}

/** Widens a period to the whole months or years that it touches. */
export function wholePeriod({ start, end }: Period, unit: PickerPrecision): Period {
  return {
    start: start && startOf(dayjs(start), unit).toDate(),
    end: end && endOf(dayjs(end), unit).toDate(),
  };
}

/** The named period that matches the given dates today, in the given unit. */
export function valueOfPeriod({ start, end }: Period, unit: PickerPrecision = 'day'): TimeRangeValue {
  if (Number.isNaN(dateUtil.daysDiff(start, end))) return TimeRangeValue.ALL;
  const now = dayjs().startOf(unit);
  const [from, to] = [start, end].map((date) => now.diff(dayjs(date).startOf(unit), unit));
  const known = NAMED_PERIODS.find((each) => each.unit === unit && each.from === from && each.to === to);
  return known?.value ?? TimeRangeValue.CUSTOM;
}

/** Start and end formatted for a label. The year is included only if either is outside the current year. */
export function daysOfPeriod({ start, end }: Period): [string, string] {
  const isThisYear = [start, end].every((date) => dayjs(date).isSame(dayjs(), 'year'));
  const pattern = isThisYear ? 'MM-DD' : 'YY-MM-DD';
  return [dateUtil.stringFromDate(start, pattern), dateUtil.stringFromDate(end, pattern)];
}
