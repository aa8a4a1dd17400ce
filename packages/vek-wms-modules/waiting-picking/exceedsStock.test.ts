import { exceedsStock } from './exceedsStock';

const chosen = (quantity: number, planNum: number, pickableNum: number, invNum: number, sizeId = '1') => ({
  quantity,
  line: { styleId: '1', colorId: '1', sizeId, planNum, pickableNum, invNum },
});

test.each([
  ['all that is free', [chosen(1, 3, 1, 5)], false],
  ['more than is free', [chosen(2, 3, 1, 5)], true],
  ['the same free piece for two orders', [chosen(1, 1, 1, 5), chosen(1, 3, 1, 5)], true],
  ['the last piece for two orders that ask for one each', [chosen(1, 1, 1, 1), chosen(1, 1, 1, 1)], true],
  ['enough for two orders', [chosen(2, 2, 2, 5), chosen(3, 3, 3, 5)], false],
  ['the last piece of each of two sizes', [chosen(1, 3, 1, 1), chosen(1, 3, 1, 1, '2')], false],
])('%s', (_, lines, isTooMuch) => {
  expect(exceedsStock(lines)).toBe(isTooMuch);
});
