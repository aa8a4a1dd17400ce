import type { PickerPrecision } from '@client/base/date/periods';
import { TimeRangeValue } from '@client/base/date/periods';
import { i18n, setLanguage } from '@client/base/i18n/i18n';
import { getTimeRangeItem } from './timeRange';

beforeEach(() => {
  i18n.locale = 'en';
  jest.useFakeTimers({ now: new Date(2026, 4, 20, 23, 50) });
});
afterEach(() => jest.useRealTimers());

test.each([
  ['2026-05-20', '2026-05-20', 'Today', TimeRangeValue.TODAY],
  ['2026-05-19', '2026-05-19', 'Yesterday', TimeRangeValue.YESTERDAY],
  ['2026-05-14', '2026-05-20', 'Last 7 days', TimeRangeValue.LAST_7_DAYS],
  ['2026-04-21', '2026-05-20', 'Last 30 days', TimeRangeValue.LAST_30_DAYS],
  ['2025-05-20', '2026-05-20', 'Last 12 months', TimeRangeValue.LAST_ONE_YEAR],
  [null, '2026-05-20', 'All', TimeRangeValue.ALL],
  ['', '', 'All', TimeRangeValue.ALL],
  // These periods are named in the sheet, but not in the label.
  ['2026-05-06', '2026-05-20', '05-06 to 05-20', TimeRangeValue.CUSTOM],
  ['2026-05-18', '2026-05-18', '05-18 to 05-18', TimeRangeValue.CUSTOM],
  ['2025-12-31', '2026-05-20', '25-12-31 to 26-05-20', TimeRangeValue.CUSTOM],
])('%s to %s is "%s"', (start, end, label, value) => {
  expect(getTimeRangeItem(start, end, { showDetail: true })).toEqual({ label, value });
  const short = value === TimeRangeValue.CUSTOM ? 'Custom' : label;
  expect(getTimeRangeItem(start, end)).toEqual({ label: short, value });
});

test.each<[PickerPrecision, string, string, string]>([
  ['month', '2026-05-01', '2026-05-31', '26-05'],
  ['month', '2026-03-01', '2026-05-31', '26-03 to 26-05'],
  ['year', '2026-01-01', '2026-12-31', '2026'],
])('by the %s, %s to %s is "%s"', (pickerPrecision, start, end, label) => {
  expect(getTimeRangeItem(start, end, { showDetail: true, pickerPrecision }).label).toBe(label);
});

test('a year has a suffix in languages that use one', async () => {
  await setLanguage('zh-Hans');
  const options = { showDetail: true, pickerPrecision: 'year' } as const;
  expect(getTimeRangeItem('2026-01-01', '2026-12-31', options).label).toBe('26 年');
});
