import { readGbk } from '.';
import { lacksCharacters, writeGbk } from './writeGbk';

test.each([
  ['João Conceição, Zoë, Muñoz, José', 'Joao Conceicao, Zoe, Munoz, José'],
  ['Joa\u0303o, Jose\u0301', 'Joao, José'],
  ['£340 ¥340 €340 1\u00a0200 1\u202f200', '￡340 ￥340 EUR340 1 200 1 200'],
  ['王芳 Привет', '王芳 Привет'],
  ['각 😀', '? ?'],
])('writes "%s" as "%s"', (text, written) => {
  expect(readGbk(writeGbk(text))).toBe(written);
  expect(lacksCharacters(text)).toBe(written.includes('?'));
});
