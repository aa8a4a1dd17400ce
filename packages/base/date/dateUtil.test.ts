import { dateUtil } from './dateUtil';

beforeAll(() => {
  jest.useFakeTimers({ now: new Date(2024, 2, 31, 9, 5, 7) });
});
afterAll(() => {
  jest.useRealTimers();
});

const days = ({ start, end }: { start: Date; end: Date }) =>
  [start, end].map((date) => dateUtil.formatDateCommonSeconds(date));

test('counts days from today across month boundaries', () => {
  expect(dateUtil.currentDate()).toBe('2024-03-31');
  expect(dateUtil.transferDaySinceToday(31)).toBe('2024-02-29');
  expect(dateUtil.tomorrowDate()).toBe('2024-04-01');
  expect(dateUtil.currentTime()).toBe('2024-03-31 09:05:07');
});

test('periods cover whole days, and weeks start on Monday', () => {
  expect(days(dateUtil.getLastMonthDate())).toEqual(['2024-02-01 00:00:00', '2024-02-29 23:59:59']);
  expect(days(dateUtil.getCurrentWeekDate())).toEqual(['2024-03-25 00:00:00', '2024-03-31 23:59:59']);
  expect(days(dateUtil.getCurrentMonth())).toEqual(['2024-03-01 00:00:00', '2024-03-31 23:59:59']);
});

test.each([
  [dateUtil.formatDateCommon('2024-05-01'), '2024-05-01'],
  [dateUtil.formatDateCommon('2024-05-01 08:09:10'), '2024-05-01 08:09'],
  [dateUtil.formatDateCommon(''), ''],
  [dateUtil.stringFromDate(new Date(2024, 0, 2)), '2024-01-02'],
  [dateUtil.stringFromDate(String(new Date(2024, 0, 2).getTime())), '2024-01-02'],
  [dateUtil.stringFromDate(undefined), ''],
  [dateUtil.stringFromDate('soon'), ''],
  [dateUtil.formatDateTimeToCustom('2024-05-01 08:09:10', 'YY-MM-DD HH:mm'), '24-05-01 08:09'],
  [dateUtil.formatDateTimeToM_D_H_M(new Date(2024, 4, 1, 8, 9)), '05-01 08:09'],
])('formats %p as %p', (text, expected) => expect(text).toBe(expected));

test('differences count calendar days, whatever the time of day', () => {
  expect(dateUtil.daysDiff('2024-02-28 23:00:00', '2024-03-01 01:00:00')).toBe(2);
  expect(dateUtil.daysDiff('2024-03-01', '2024-02-28')).toBe(-2);
  expect(dateUtil.daysDiff('', '2024-02-28')).toBeNaN();
  expect(dateUtil.comparerDate('2024-03-02', '2024-03-01')).toBe(true);
  expect(dateUtil.comparerDate('2024-03-01', '2024-03-01')).toBe(false);
  expect(dateUtil.comparerDate('soon', '2024-03-01')).toBe(false);
});
