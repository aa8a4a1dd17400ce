import { KeyBurst } from './KeyBurst';

test("recognises a scanner's fast keystrokes as a code and ignores human typing", () => {
  const burst = new KeyBurst();
  const type = (keys: string[], start: number, pause: number) =>
    keys.map((key, index) => burst.press(key, start + index * pause)).at(-1);

  expect(type([...'556', 'Enter'], 0, 80)).toBeUndefined();
  expect(type(['Shift', 'J', 'Shift', 'H', 'D', ':', '5', 'Enter'], 2000, 10)).toBe('JHD:5');
  expect(type(['x'], 3000, 0) ?? type([...'4567V1', 'Enter'], 3500, 10)).toBe('4567V1');
  expect(type(['1', 'Enter'], 5000, 10)).toBeUndefined();
});
