/*
 * Pins the arithmetic of the tab bar's scroll offset, underline and drag result with plain
 * numbers, without rendering.
 */
import { barOffset, tabAfterDrag, underlineLeft } from './tabGeometry';

const tabs = [0, 100, 200, 300, 400].map((left) => ({ left, width: 100 }));

test.each([
  ['the following tab fits from the start', 0, 250, 0],
  ['the following tab ends at the right edge', 2, 250, 150],
  ['the last tab shows the end of the row', 4, 250, 250],
  ['a row that fits never scrolls', 4, 500, 0],
])('%s', (_, index, area, offset) => {
  expect(barOffset(tabs, index, 500, area)).toBe(offset);
});

test('the underline is centred under its tab', () => {
  expect(underlineLeft({ left: 100, width: 90 }, 44)).toBe(123);
});

// Three tabs and a threshold of 80: a drag of exactly 80 counts, 79 doesn't, and the ends clamp
// the result.
test.each([
  [1, 80, 2],
  [1, -80, 0],
  [1, 79, 1],
  [0, -200, 0],
  [2, 200, 2],
])('from tab %d a drag by %d ends on tab %d', (index, delta, next) => {
  expect(tabAfterDrag(index, 3, delta, 80)).toBe(next);
});
