import { type DateValue, dateUtil } from '@client/base/date/dateUtil';
import {
  daysOfPeriod,
  type Period,
  type PickerPrecision,
  TimeRangeValue,
  valueOfPeriod,
} from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import { labelOfRange } from '../date/timeRange';

interface LabelOptions {
  /** Shows a custom period as its dates. */
  showDetail?: boolean;
  pickerPrecision?: PickerPrecision;
}

function endsOf(period: Period, precision: PickerPrecision): [string, string] {
  if (precision === 'day') return daysOfPeriod(period);
  const write = (pattern: string): [string, string] => [
    dateUtil.stringFromDate(period.start, pattern),
    dateUtil.stringFromDate(period.end, pattern),
  ];
  if (precision === 'month') return write('YY-MM');
  const word = i18n.t('year').trim();
  // Languages without a year suffix use four digits.
  return word ? write(`YY [${word}]`) : write('YYYY');
}

function detailOf(period: Period, precision: PickerPrecision): string {
  const [start, end] = endsOf(period, precision);
  return precision !== 'day' && start === end ? start : `${start} ${i18n.t('to')} ${end}`;
}

/** The picker names more periods than a label does. */
const LABELLED = [
  TimeRangeValue.ALL,
  TimeRangeValue.TODAY,
  TimeRangeValue.YESTERDAY,
  TimeRangeValue.LAST_7_DAYS,
  TimeRangeValue.LAST_30_DAYS,
  TimeRangeValue.LAST_ONE_YEAR,
];

/** The named period that matches the two dates today, and its label. */
export function getTimeRangeItem(
  start: DateValue,
  end: DateValue,
  { showDetail = false, pickerPrecision = 'day' }: LabelOptions = {},
): { label: string; value: TimeRangeValue } {
  const value = valueOfPeriod({ start, end });
  if (LABELLED.includes(value)) return { label: labelOfRange(value), value };
  return {
    label: showDetail ? detailOf({ start, end }, pickerPrecision) : labelOfRange(TimeRangeValue.CUSTOM),
    value: TimeRangeValue.CUSTOM,
  };
}
