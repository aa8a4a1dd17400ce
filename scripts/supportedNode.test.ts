/*
 * Tests the edges of each range: a caret admits only its own major version, while ">=" also admits
 * later ones.
 */
import { isInRange } from './supportedNode';

test.each([
  ['20.19.4', true],
  ['20.20.0', true],
  ['20.10.0', false],
  ['21.7.3', false],
  ['22.2.0', false],
  ['22.13.0', true],
  ['23.11.0', false],
  ['24.10.9', false],
  ['24.11.0', true],
  ['26.0.0', true],
])('Node.js %s', (version, isSupported) => {
  expect(isInRange(version, '^20.19.4 || ^22.13.0 || >=24.11.0')).toBe(isSupported);
});
