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
