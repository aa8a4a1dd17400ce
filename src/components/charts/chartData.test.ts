/*
 * Checks that pie rows are summed and ranked by name, and that axis values stay round for empty,
 * all-zero, negative and fractional input.
 */
import { axisTicks, largestSlices, PIE_COLORS } from './chartData';

const rowsOf = (sums: number[]) => sums.map((sum, index) => ({ name: `class ${index}`, sum: String(sum) }));

test('rows of one name become one slice, and slices are sorted by size', () => {
  const rows = [...rowsOf([5, 7]), { name: 'class 0', sum: 3 }];
  expect(largestSlices(rows, 'Other')).toEqual([
    { name: 'class 0', sum: 8, color: PIE_COLORS[0] },
    { name: 'class 1', sum: 7, color: PIE_COLORS[1] },
  ]);
});

test('only more than six names give an "other" slice', () => {
  expect(largestSlices(rowsOf([1, 2, 3, 4, 5, 6]), 'Other').map(({ name }) => name)).not.toContain('Other');
  // Eight names meet seven colours, so the six largest keep theirs and 0.1 and 0.2 are added as
  // decimals, giving exactly 0.3 where plain addition gives 0.30000000000000004.
  const slices = largestSlices(rowsOf([0.1, 0.2, 3, 4, 5, 6, 7, 8]), 'Other');
  expect(slices.slice(6)).toEqual([{ name: 'Other', sum: 0.3, color: PIE_COLORS[6] }]);
});

test.each([
  [[], [0, 1]],
  [
    [0, 0],
    [0, 1],
  ],
  [[3], [0, 1, 2, 3]],
  [
    [120, 7300],
    [0, 2000, 4000, 6000, 8000],
  ],
  [
    [-30, 55],
    [-50, 0, 50, 100],
  ],
  [[0.25], [0, 0.1, 0.2, 0.3]],
])('the axis of %j is %j', (values, ticks) => {
  expect(axisTicks(values)).toEqual(ticks);
});
