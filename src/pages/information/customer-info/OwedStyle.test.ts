/*
 * Checks how `OwedStyle` combines its pages with the full list of lines. The answers are handed
 * out in the order of the calls, so they must match it: first page, all lines, further pages.
 */
import type { OwedGroup, OwedLine } from '@client/contract/owedGoods';
import { OwedStyle } from './OwedStyle';

const linesFrom = (first: number, count: number) =>
  Array.from({ length: count }, (_, index) => ({ detId: String(first + index) }) as OwedLine);

test('a line that comes again on the next page counts once', async () => {
  // The first page, the bills and the second page.
  const answers = [linesFrom(1, 20), [], linesFrom(20, 3)];
  const fetchLines = async () => ({ code: 0, data: { rows: answers.shift() ?? [] } });
  const style = new OwedStyle('2002', { styleId: '10001' } as OwedGroup, fetchLines);
  await style.onToggleClick();
  await style.loadMoreDetail();
  expect(style.detailRows).toEqual(linesFrom(1, 22));
});

// The first page has 20 lines and the full list 30, each owing 1, so `owedOf` must give 30 while
// `detailRows` still has 20.
test('a size has the quantity of all bills, also of lines on further pages', async () => {
  const line = (detId: number) => ({
    detId: String(detId),
    color: 'Red',
    size: 'M',
    restNum: '1',
    billNo: 'A',
  });
  const lines = Array.from({ length: 30 }, (_, index) => line(index) as OwedLine);
  const answers = [lines.slice(0, 20), lines];
  const fetchLines = async () => ({ code: 0, data: { rows: answers.shift() ?? [] } });
  const style = new OwedStyle('2002', { styleId: '10001' } as OwedGroup, fetchLines);
  await style.onToggleClick();
  expect([style.detailRows.length, style.owedOf('Red', 'M')]).toEqual([20, 30]);
});
