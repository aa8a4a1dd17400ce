/*
 * Plays timed camera frames through `CodesInView` and compares the joined values of the delivered
 * codes with the expected text. A frame is a time followed by the values seen in it; a time alone
 * is an empty frame.
 */
import { CodesInView } from './CodesInView';

test.each<[string, [time: number, ...values: string[]][], string]>([
  [
    'a label that stays in view counts once',
    [
      [0, 'a'],
      [500, 'a'],
      [5000, 'a'],
    ],
    'a',
  ],
  ['a missed frame is no new scan', [[0, 'a'], [200], [400, 'a']], 'a'],
  ['a label that has left the view counts again', [[0, 'a'], [100], [1000], [1100, 'a']], 'aa'],
  [
    'a label that is in view when the camera starts again is no new scan',
    [[0, 'a'], [5000], [5100, 'a']],
    'a',
  ],
  [
    'two labels in view count once each',
    [
      [0, 'a', 'b'],
      [100, 'a', 'b'],
      [200, 'b'],
      [300, 'a'],
    ],
    'ab',
  ],
])('%s', (_, frames, expected) => {
  const inView = new CodesInView();
  const delivered = frames.map(([time, ...values]) => {
    const code = inView.update(
      values.map((value) => ({ type: 'qr', value })),
      time,
    );
    // Each frame yields at most one code, so of two labels 'a' comes at 0 and 'b' at 100. Unless
    // marked, 'a' would be returned again.
    if (code) inView.markDelivered(code);
    return code?.value ?? '';
  });
  expect(delivered.join('')).toBe(expected);
});
