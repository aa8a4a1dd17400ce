import { spreadOverOrders } from './spreadOverOrders';

const lines = (rests: number[], chosen = rests) =>
  rests.map((rest, index) => ({ rest, chosen: chosen[index]! }));

test.each([
  ['nothing chosen yet', lines([2, 3], [0, 0]), 5, [2, 3]],
  ['more than was ordered', lines([2, 3]), 7, [4, 3]],
  ['less than the second order', lines([2, 3]), 1, [0, 1]],
  ['a part, filled from the last order', lines([2, 3, 4], [0, 0, 0]), 5, [0, 1, 4]],
  ['fractions', lines([0.1, 0.2], [0, 0]), 0.3, [0.1, 0.2]],
  ['a line that was set above its order keeps that', lines([2, 3], [0, 5]), 6, [1, 5]],
])('%s', (_, order, quantity, expected) => {
  expect(spreadOverOrders(order, quantity)).toEqual(expected);
});
