/*
 * Checks which date ranges needSaveDate accepts, with both ends given as days before today.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { needSaveDate } from './needSaveDate';

const daysAgo = (days: number) => dateUtil.transferDaySinceToday(days);

// The last row spans 7 - 1 = 6 days, an accepted length, but is refused because it ends yesterday.
test.each([
  [0, 0, true],
  [6, 0, true],
  [29, 0, true],
  [365, 0, true],
  [366, 0, false],
  [3, 0, false],
  [7, 1, false],
])('a range from %d to %d days ago is remembered: %s', (start, end, isRemembered) => {
  expect(needSaveDate(daysAgo(start), daysAgo(end))).toBe(isRemembered);
});
