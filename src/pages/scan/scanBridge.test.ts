/*
 * Checks the limiter with times passed in, so the test never waits.
 */
import { createSameCodeLimiter } from './scanBridge';

test('a repeated code is throttled, and other codes pass immediately', () => {
  const isNew = createSameCodeLimiter();
  // 600 is refused and does not restart the window, so 1200 is measured from 0.
  expect([0, 600, 1200, 1800, 2400].filter((now) => isNew('690', now))).toEqual([0, 1200, 2400]);
  expect(isNew('691', 2401)).toBe(true);
  expect(isNew('', 9999)).toBe(false);
});
