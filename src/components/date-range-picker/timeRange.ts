/*
 * Finds the label of a start and an end date. The shared `valueOfPeriod` names the period, and
 * `labelOf` supplies the text for names that have one. Everything else is labelled as custom, with
 * its dates written as finely as the picker selects them.
 */
import { type DateValue, dateUtil } from '@client/base/date/dateUtil';
import {
  daysOfPeriod,
  type Period,
  type PickerPrecision,
  TimeRangeValue,
  valueOfPeriod,
} from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';

interface LabelOptions {
  /** Shows a custom period as its dates. */
  showDetail?: boolean;
  pickerPrecision?: PickerPrecision;
}

/**
 * Days are left to `daysOfPeriod`; months and years write both ends with one pattern, so equal
 * ends give equal texts.
 */
function endsOf(period: Period, precision: PickerPrecision): [string, string] {
  if (precision === 'day') return daysOfPeriod(period);
  const write = (pattern: string): [string, string] => [
    dateUtil.stringFromDate(period.start, pattern),
    dateUtil.stringFromDate(period.end, pattern),
  ];
  if (precision === 'month') return write('YY-MM');
  // The brackets in the pattern below keep the word literal, or its letters could be read as parts
  // of the date.
  const word = i18n.t('year').trim();
  // Languages without a year suffix use four digits.
  return word ? write(`YY [${word}]`) : write('YYYY');
}

function detailOf(period: Period, precision: PickerPrecision): string {
  const [start, end] = endsOf(period, precision);
  // March to March is written as one month, but a single day keeps both ends.
  return precision !== 'day' && start === end ? start : `${start} ${i18n.t('to')} ${end}`;
}

/**
 * Undefined means that the name has no text of its own, which the caller treats as custom.
 */
function labelOf(value: TimeRangeValue): string | undefined {
  switch (value) {
    case TimeRangeValue.ALL:
      return i18n.t('all');
    case TimeRangeValue.TODAY:
      return i18n.t('_filter.today');
    case TimeRangeValue.YESTERDAY:
      return i18n.t('_filter.yesterday');
    case TimeRangeValue.LAST_7_DAYS:
      return `${i18n.t('latest')}7${i18n.t('day')}`;
    case TimeRangeValue.LAST_30_DAYS:
      return `${i18n.t('latest')}30${i18n.t('day')}`;
    case TimeRangeValue.LAST_ONE_YEAR:
      return i18n.t('_filter.inOneYear');
    default:
      return undefined;
  }
}

/** The named period that matches the two dates today, and its label. */
export function getTimeRangeItem(
  start: DateValue,
  end: DateValue,
  { showDetail = false, pickerPrecision = 'day' }: LabelOptions = {},
): { label: string; value: TimeRangeValue } {
  const value = valueOfPeriod({ start, end });
  const label = labelOf(value);
  // Compared with undefined so that an empty translation still counts as a label. Without a label
  // the result is CUSTOM, whatever name was found.
  if (label !== undefined) return { label, value };
  return {
    label: showDetail ? detailOf({ start, end }, pickerPrecision) : i18n.t('modify1'),
    value: TimeRangeValue.CUSTOM,
  };
}
