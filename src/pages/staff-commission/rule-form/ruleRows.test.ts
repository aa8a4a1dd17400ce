/*
 * Table-driven checks of the pure row helpers: settling a typed tier bound, adding the next tier
 * and finding overlapping periods. Rows are compared as "low-high" text, so a case shows both the
 * changed tier and its neighbours.
 */
import { changeRow, nextTier, overlapsPeriod, settleTier } from './ruleRows';

const TIERS = [0, 1000, 2000].map((rangeLow) => ({ rangeLow, rangeHigh: rangeLow + 1000, percent: 0 }));

test.each([
  [1, '1200', '0-1000 1000-1200 1200-3000', false],
  [1, '1200.005', '0-1000 1000-1200.01 1200.01-3000', false],
  [1, '2500', '0-1000 1000-2000 2000-3000', true],
  [1, '800', '0-1000 1000-1000 1000-3000', true],
  [0, '1500', '0-1000 1000-2000 2000-3000', true],
  [2, '500', '0-1000 1000-2000 2000-2000', true],
  [2, '10000', '0-1000 1000-2000 2000-10000', false],
  [1, 'abc', '0-1000 1000-2000 2000-3000', false],
  [2, '', '0-1000 1000-2000 2000-3000', false],
])('tier %d with the typed upper bound "%s" gives %s', (index, rangeHigh, tiers, wasOutOfRange) => {
  // The raw text goes into the row first, since `settleTier` reads it from there; the bound from
  // before the edit is its fallback. Typing 2500 into 1000-2000 is cut to 2000, where the next
  // tier starts, and reported as out of range.
  const settled = settleTier(changeRow(TIERS, index, { rangeHigh }), index, TIERS[index]!.rangeHigh);
  expect(settled.rows.map((row) => `${row.rangeLow}-${row.rangeHigh}`).join(' ')).toBe(tiers);
  expect(settled.wasOutOfRange).toBe(wasOutOfRange);
});

test.each([
  [[], 0, 1000],
  [[{ rangeHigh: '2500', percent: 0 }], 2500, 3500],
  [[{ rangeHigh: 128.11, percent: 0 }], 128.11, 1128.11],
])('the tier after %j runs from %d to %d', (rows, rangeLow, rangeHigh) => {
  expect(nextTier(rows)).toEqual({ rangeLow, rangeHigh, percent: 0 });
});

// Both ends count as days of the period: ending on March 10 overlaps, ending on March 9 does not.
test.each([
  ['2025-03-01', '2025-03-10', true],
  ['2025-03-20', '2025-03-25', true],
  ['2025-03-01', '2025-03-31', true],
  ['2025-03-01', '2025-03-09', false],
  ['2025-03-21', '2025-03-25', false],
])('%s to %s overlaps March 10 to 20: %s', (start, end, overlaps) => {
  expect(overlapsPeriod([{ dateStart: '2025-03-10', dateEnd: '2025-03-20', percent: 0 }], start, end)).toBe(
    overlaps,
  );
});
