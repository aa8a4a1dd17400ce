import { exceedsStock } from './exceedsStock';

const chosen = (quantity: number, freeNum: number, sizeId = '1') => ({
  quantity,
  line: { styleId: '1', colorId: '1', sizeId, freeNum },
});

test.each([
  ['all that is free', [chosen(1, 1)], false],
  ['more than is free', [chosen(2, 1)], true],
  ['the last piece for two orders', [chosen(1, 1), chosen(1, 1)], true],
  ['enough for two orders', [chosen(2, 5), chosen(3, 5)], false],
  ['the last piece of each of two sizes', [chosen(1, 1), chosen(1, 1, '2')], false],
])('%s', (_, lines, isTooMuch) => {
  expect(exceedsStock(lines)).toBe(isTooMuch);
});
