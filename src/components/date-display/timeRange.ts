/*
 * Translates between named periods and pairs of days, always relative to the current day. One
 * direction looks up a function by name and applies it to the present time. The other measures the
 * length of the period and the distance of its end from today. It recognises fewer names, so a
 * pair made from CURRENT_MONTH, for example, can come back as CUSTOM.
 */
import { type DateValue, dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import dayjs, { type Dayjs, type ManipulateType, type OpUnitType } from 'dayjs';

/** Periods by name. Lists keep the numbers from one visit to the next: never change them. */
export enum TimeRangeValue {
  /**
   * Only this number is written out and the others count on from it, up to 13 for CUSTOM. A new
   * name therefore belongs at the end, since one in between would shift all that follow.
   */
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

export type PickerPrecision = 'day' | 'month' | 'year';

/** Both ends are empty texts for all days. */
export interface Period {
  start?: DateValue;
  end?: DateValue;
}

/**
 * Counts back from now and keeps the time of day. Both ends belong to the period, so seven days
 * need `daysBack(6)`: on 10 May it runs from 4 May to 10 May.
 */
const daysBack =
  (from: number, to = 0) =>
  (now: Dayjs) => ({
    start: now.subtract(from, 'day').toDate(),
    end: now.subtract(to, 'day').toDate(),
  });

/** Whole months or years, the present one included. */
const whole = (unit: ManipulateType & OpUnitType, back: number) => (now: Dayjs) => ({
  start: now.startOf(unit).subtract(back, unit).toDate(),
  end: now.endOf(unit).toDate(),
});

/**
 * CUSTOM has no entry, which makes `convertRangeToDate` return a copy of the given period. In May,
 * LAST_3_MONTHS goes back 2 months from 1 May and so covers 1 March to 31 May.
 */
const PERIODS: Partial<Record<TimeRangeValue, (now: Dayjs) => Period>> = {
  [TimeRangeValue.TODAY]: daysBack(0),
  [TimeRangeValue.YESTERDAY]: daysBack(1, 1),
  [TimeRangeValue.LAST_7_DAYS]: daysBack(6),
  [TimeRangeValue.LAST_15_DAYS]: daysBack(14),
  [TimeRangeValue.LAST_30_DAYS]: daysBack(29),
  [TimeRangeValue.CURRENT_MONTH]: whole('month', 0),
  [TimeRangeValue.LAST_3_MONTHS]: whole('month', 2),
  [TimeRangeValue.LAST_6_MONTHS]: whole('month', 5),
  [TimeRangeValue.CURRENT_YEAR]: whole('year', 0),
  [TimeRangeValue.LAST_3_YEARS]: whole('year', 2),
  [TimeRangeValue.LAST_ONE_YEAR]: daysBack(365),
  [TimeRangeValue.ALL]: () => ({ start: '', end: '' }),
};

/** The days that a named period means today; a custom one is the given period. */
export function convertRangeToDate(value: TimeRangeValue, period: Period = {}): Period {
  // The time is read on every call, so a named period moves on with the calendar.
  return PERIODS[value]?.(dayjs()) ?? { ...period };
}

interface LabelOptions {
  /** Writes a custom period as its days. */
  showDetail?: boolean;
  pickerPrecision?: PickerPrecision;
}

function detailOf(start: DateValue, end: DateValue, precision: PickerPrecision): string {
  // One end outside the current year is enough to write the year on both.
  const isOtherYear = [start, end].some((date) => !dayjs(date).isSame(dayjs(), 'year'));
  const write = (date: DateValue) => {
    if (precision === 'year') return `${dateUtil.stringFromDate(date, 'YY')} ${i18n.t('year').trim()}`;
    if (precision === 'month') return dateUtil.stringFromDate(date, 'YY-MM');
    return dateUtil.stringFromDate(date, isOtherYear ? 'YY-MM-DD' : 'MM-DD');
  };
  const [from, to] = [write(start), write(end)];
  // Two ends in the same month or year are written once. A single day is still written as a range.
  return precision !== 'day' && from === to ? from : `${from} ${i18n.t('to')} ${to}`;
}

/** Which named period the two days make today, and what it is called. */
export function getTimeRangeItem(
  start: DateValue,
  end: DateValue,
  { showDetail = false, pickerPrecision = 'day' }: LabelOptions = {},
): { label: string; value: TimeRangeValue } {
  const days = dateUtil.daysDiff(start, end);
  // Must come before the comparisons: NaN equals no number, so a period without days would
  // otherwise end up as a custom one.
  if (Number.isNaN(days)) return { label: i18n.t('all'), value: TimeRangeValue.ALL };
  // 0 if the period ends today, -1 if it ended yesterday.
  const untilEnd = dateUtil.daysDiff(new Date(), end);
  if (days === 0 && untilEnd === 0) return { label: i18n.t('_filter.today'), value: TimeRangeValue.TODAY };
  if (days === 0 && untilEnd === -1) {
    return { label: i18n.t('_filter.yesterday'), value: TimeRangeValue.YESTERDAY };
  }
  const latest = (count: number) => `${i18n.t('latest')}${count}${i18n.t('day')}`;
  // `days` is the difference between the ends, one less than the days covered: 6 stands for the
  // latest 7.
  if (untilEnd === 0) {
    if (days === 6) return { label: latest(7), value: TimeRangeValue.LAST_7_DAYS };
    if (days === 29) return { label: latest(30), value: TimeRangeValue.LAST_30_DAYS };
    if (days === 365) return { label: i18n.t('_filter.inOneYear'), value: TimeRangeValue.LAST_ONE_YEAR };
  }
  const label = showDetail ? detailOf(start, end, pickerPrecision) : i18n.t('modify1');
  return { label, value: TimeRangeValue.CUSTOM };
}
