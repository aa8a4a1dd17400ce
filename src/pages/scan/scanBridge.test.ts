import { createSameCodeLimiter } from './scanBridge';

test('the same code passes once in a while, others at once', () => {
  const isNew = createSameCodeLimiter();
  expect([0, 600, 1200, 1800, 2400].filter((now) => isNew('690', now))).toEqual([0, 1200, 2400]);
  expect(isNew('691', 2401)).toBe(true);
  expect(isNew('', 9999)).toBe(false);
});
