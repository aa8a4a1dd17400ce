import type { DateValue } from '@client/base/date/dateUtil';
import { convertRangeToDate, type Period, TimeRangeValue } from '@client/base/date/periods';
import { getTimeRangeItem as getKitTimeRangeItem, labelOfRange } from '@client/vek-component/date/timeRange';

/** Named periods of the shared picker that commissions do not use. */
export const HIDDEN_PRESETS = [TimeRangeValue.LAST_15_DAYS];

export const QUICK_PRESETS = [
  TimeRangeValue.TODAY,
  TimeRangeValue.YESTERDAY,
  TimeRangeValue.LAST_7_DAYS,
  TimeRangeValue.LAST_30_DAYS,
];

/** The dates of a preset. Any other kind keeps `shown`. */
export const getOptionValue = (value: TimeRangeValue, shown: Period): Period =>
  [...QUICK_PRESETS, TimeRangeValue.LAST_ONE_YEAR].includes(value) ? convertRangeToDate(value) : shown;

/** A period's label and kind. With `showDetail` every period is labelled by its dates. */
export function getTimeRangeItem(start: DateValue, end: DateValue, showDetail = false) {
  const item = getKitTimeRangeItem(start, end, { showDetail });
  if (!HIDDEN_PRESETS.includes(item.value)) return item;
  return { label: labelOfRange(TimeRangeValue.CUSTOM), value: TimeRangeValue.CUSTOM };
}
