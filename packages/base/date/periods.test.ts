import { dateUtil } from './dateUtil';
import { convertRangeToDate, type PickerPrecision, TimeRangeValue, valueOfPeriod } from './periods';

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 4, 31, 23, 50) }));
afterEach(() => jest.useRealTimers());

test.each<[keyof typeof TimeRangeValue, PickerPrecision, string, string]>([
  ['TODAY', 'day', '2026-05-31', '2026-05-31'],
  ['YESTERDAY', 'day', '2026-05-30', '2026-05-30'],
  ['LAST_7_DAYS', 'day', '2026-05-25', '2026-05-31'],
  ['LAST_15_DAYS', 'day', '2026-05-17', '2026-05-31'],
  ['LAST_30_DAYS', 'day', '2026-05-02', '2026-05-31'],
  ['LAST_ONE_YEAR', 'day', '2025-05-31', '2026-05-31'],
  ['CURRENT_MONTH', 'month', '2026-05-01', '2026-05-31'],
  ['LAST_3_MONTHS', 'month', '2026-03-01', '2026-05-31'],
  ['LAST_6_MONTHS', 'month', '2025-12-01', '2026-05-31'],
  ['CURRENT_YEAR', 'year', '2026-01-01', '2026-12-31'],
  ['LAST_3_YEARS', 'year', '2024-01-01', '2026-12-31'],
  ['ALL', 'day', '', ''],
])('recognises %s from its dates', (name, unit, start, end) => {
  const value = TimeRangeValue[name];
  const period = convertRangeToDate(value);
  expect([period.start, period.end].map((date) => dateUtil.stringFromDate(date))).toEqual([start, end]);
  expect(valueOfPeriod({ start, end }, unit)).toBe(value);
});

test.each<[string, string, PickerPrecision]>([
  ['2026-05-24', '2026-05-30', 'day'],
  ['2026-05-29', '2026-05-29', 'day'],
  ['2026-03-15', '2026-04-14', 'month'],
  ['2025-12-31', '2026-01-01', 'year'],
])('%s to %s is not a named period by %s', (start, end, unit) => {
  expect(valueOfPeriod({ start, end }, unit)).toBe(TimeRangeValue.CUSTOM);
});

test('a custom period is returned unchanged', () => {
  const period = { start: '2026-01-02', end: '2026-01-03' };
  expect(convertRangeToDate(TimeRangeValue.CUSTOM, period)).toEqual(period);
  expect(convertRangeToDate(TimeRangeValue.CUSTOM)).toEqual({});
});
