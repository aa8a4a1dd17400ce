import { TimeRangeValue } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import { getRangeData, getTimeRangeItem } from './timeRange';

beforeEach(() => {
  i18n.locale = 'en';
  jest.useFakeTimers({ now: new Date(2026, 4, 20, 23, 50) });
});
afterEach(() => jest.useRealTimers());

test.each([
  ['2026-05-20', '2026-05-20', 'Today', TimeRangeValue.TODAY],
  ['2026-05-19', '2026-05-19', 'Yesterday', TimeRangeValue.YESTERDAY],
  ['2026-05-18', '2026-05-18', 'Custom', TimeRangeValue.CUSTOM],
  ['2026-05-14', '2026-05-20', 'Last 7 days', TimeRangeValue.LAST_7_DAYS],
  ['2026-05-13', '2026-05-19', 'Custom', TimeRangeValue.CUSTOM],
  ['2026-04-21', '2026-05-20', 'Last 30 days', TimeRangeValue.LAST_30_DAYS],
  ['2025-05-20', '2026-05-20', 'Last 12 months', TimeRangeValue.LAST_ONE_YEAR],
  [null, '2026-05-20', 'All', TimeRangeValue.ALL],
  ['no date', '2026-05-20', 'All', TimeRangeValue.ALL],
])('%s to %s is "%s"', (start, end, label, value) => {
  expect(getTimeRangeItem(start, end)).toEqual({ label, value });
});

test('a detailed label includes the year only if it is not the current one', () => {
  const label = (start: string) => getTimeRangeItem(start, '2026-05-20', { showDetail: true }).label;
  expect([label('2026-05-01'), label('2025-12-31')]).toEqual(['05-01 to 05-20 ', '25-12-31 to 26-05-20 ']);
});

test('request parameters use an empty string for an open start and today for a missing date', () => {
  const open = getRangeData({ start: null, end: new Date(2026, 0, 5) }, 'date');
  expect(open).toEqual({ date1: '', date2: '2026-01-05' });
  expect(getRangeData()).toEqual({ prodate1: '2026-05-20', prodate2: '2026-05-20' });
});
