import { IN_TEXT_FIELD, KeyBurst } from './KeyBurst';

test("recognises a scanner's fast keystrokes as a code and ignores human typing", () => {
  const burst = new KeyBurst();
  const type = (keys: string[], start: number, pause: number) =>
    keys.map((key, index) => burst.press(key, start + index * pause)).at(-1);

  expect(type([...'556', 'Enter'], 0, 200)).toBeUndefined();
  expect(type(['Shift', 'J', 'Shift', 'H', 'D', ':', '5', 'Enter'], 2000, 10)).toBe('JHD:5');
  expect(type(['x'], 3000, 0) ?? type([...'4567V1', 'Enter'], 3500, 10)).toBe('4567V1');
  expect(type(['1', 'Enter'], 5000, 10)).toBeUndefined();
});

test.each([
  ['a scanned code', '6900000000014', 10, '6900000000014'],
  ['an amount', '12500', 10, undefined],
  ['a long number from a fast typist', '6900000000014', 60, undefined],
])('in a text field, takes %s for a code only if no person types so', (_, text, pause, expected) => {
  const burst = new KeyBurst(IN_TEXT_FIELD);
  expect([...text, 'Enter'].map((key, index) => burst.press(key, 1000 + index * pause)).at(-1)).toBe(
    expected,
  );
});
