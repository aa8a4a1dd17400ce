/*
 * Checks the estimated column widths by plain calculation, without rendering. Rooms of 300 and 370
 * give two columns and 780 gives four, as the limit is 700.
 */
import { PixelRatio } from 'react-native';
import { factWidths, factWidthsBefore } from './factWidths';

const SIZES = { label: 13, value: 15, gap: 4 };
const NUMBER = { title: 'Quantity', titleValue: 39 };
const TIME = { title: 'Recorded at:', titleValue: '2026-12-26 05:52:37' };
const SHOP = { title: 'Shop:', titleValue: '四季青总店' };
const SUM = { title: 'Продано, сумма', titleValue: '124 361.61' };
const BOUGHT = { title: 'Закуплено', titleValue: 959 };
const LONG = { title: 'Note:', titleValue: 'Call before delivery, the back door is open until nine' };

// At 370 the time needs about 233, or 0.63 of the line, so the boundary moves to 0.66 and the
// shop's 0.32 still fits into 0.34. At 300 it needs 0.78, more than any boundary allows, and takes
// the whole line.
test.each([
  ['short ones in two halves', 370, [NUMBER, NUMBER, NUMBER], [0.5, 0.5, 0.5]],
  ['a long one beside a short one', 370, [NUMBER, NUMBER, TIME, SHOP], [0.66, 0.34, 0.66, 0.34]],
  ['a long one alone where the line is short', 300, [NUMBER, NUMBER, TIME, SHOP], [0.5, 0.5, 1, 0.5]],
  ['four to a line on a pad', 780, [NUMBER, TIME, SHOP, LONG], [0.25, 0.5, 0.25, 0.75]],
])('fields are laid out in columns: %s', (_, room, facts, parts) => {
  expect(factWidths(facts, room, SIZES).map((part) => Math.round(100 * part) / 100)).toEqual(parts);
});

test.each([
  ['after the whole first line', 370, [NUMBER, NUMBER, NUMBER], 2, [0.5, 0.32, 0.5]],
  ['after the first field where two are too long', 370, [TIME, SHOP, NUMBER], 1, [0.82, 0.34, 0.66]],
  ['after the first field where that may outgrow its half', 370, [SUM, BOUGHT, NUMBER], 1, [0.82, 0.5, 0.5]],
  ['after three fields on a pad', 780, [NUMBER, SHOP, NUMBER], 3, [0.25, 0.25, 0.42]],
  ['nowhere', 370, [LONG, NUMBER], 0, [1, 0.5]],
])('the first line leaves room for a text at its end: %s', (_, room, facts, count, parts) => {
  const placed = factWidthsBefore({ title: 'Balance' }, facts, room, SIZES);
  expect([placed.count, placed.widths.map((part) => Math.round(100 * part) / 100)]).toEqual([count, parts]);
});

test('fields take more room where the system enlarges texts', () => {
  const placed = () => factWidthsBefore({ title: 'Balance' }, [TIME], 370, SIZES).count;
  expect(placed()).toBe(1);
  jest.spyOn(PixelRatio, 'getFontScale').mockReturnValue(1.3);
  expect(placed()).toBe(0);
});
