import { type DateValue, dateUtil } from '@client/base/date/dateUtil';
import { daysOfPeriod, type Period, TimeRangeValue, valueOfPeriod } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';

export function labelOfRange(value: TimeRangeValue): string {
  const days = (count: number) => `${i18n.t('lastDaysPrefix')}${count}${i18n.t('daysSuffix', { count })}`;
  switch (value) {
    case TimeRangeValue.ALL:
      return i18n.t('allFilter');
    case TimeRangeValue.TODAY:
      return i18n.t('today');
    case TimeRangeValue.YESTERDAY:
      return i18n.t('yesterday');
    case TimeRangeValue.LAST_7_DAYS:
      return days(7);
    case TimeRangeValue.LAST_15_DAYS:
      return days(15);
    case TimeRangeValue.LAST_30_DAYS:
      return days(30);
    case TimeRangeValue.LAST_ONE_YEAR:
      return i18n.t('lastTwelveMonths');
    case TimeRangeValue.CURRENT_MONTH:
      return i18n.t('thisMonth');
    case TimeRangeValue.LAST_3_MONTHS:
      return i18n.t('last3Months');
    case TimeRangeValue.LAST_6_MONTHS:
      return i18n.t('last6Months');
    case TimeRangeValue.CURRENT_YEAR:
      return i18n.t('thisYear');
    case TimeRangeValue.LAST_3_YEARS:
      return i18n.t('last3Years');
    default:
      return i18n.t('customDateRange');
  }
}

/** A range's label and kind. */
export function getTimeRangeItem(
  start: DateValue,
  end: DateValue,
  { showDetail = false }: { showDetail?: boolean } = {},
): { label: string; value: TimeRangeValue } {
  const value = valueOfPeriod({ start, end });
  if (!showDetail || value === TimeRangeValue.ALL) return { label: labelOfRange(value), value };
  const [from, to] = daysOfPeriod({ start, end });
  return { label: `${from} ${i18n.t('rangeSeparator').trim()} ${to} `, value: TimeRangeValue.CUSTOM };
}

/** The range as request parameters. A missing date becomes today, and an open start an empty string. */
export function getRangeData(
  range?: Period,
  keys: string | { startKey?: string; endKey?: string } = {},
): Record<string, string> {
  const { startKey = 'prodate1', endKey = 'prodate2' } =
    typeof keys === 'string' ? { startKey: `${keys}1`, endKey: `${keys}2` } : keys;
  const { start = new Date(), end = new Date() } = range ?? {};
  return { [startKey]: dateUtil.stringFromDate(start), [endKey]: dateUtil.stringFromDate(end) };
}
