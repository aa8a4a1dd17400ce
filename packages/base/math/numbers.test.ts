import { decimalMath } from './decimalMath';
import { numberUtil, setGroupSeparator } from './numberUtil';
import { readTypedNumber } from './typedNumber';

test.each([
  [decimalMath.plus(0.1, 0.2), 0.3],
  [decimalMath.plus('0.1', 0.2, null, ''), 0.3],
  [decimalMath.minus(1, 0.9, '0.05'), 0.05],
  [decimalMath.times(1.1, 3), 3.3],
  [decimalMath.times(19.9, 3, 0.85), 50.745],
  [decimalMath.divide(0.3, 0.1), 3],
  [decimalMath.divide(1, 0), Infinity],
  [decimalMath.plus('abc', 1), Number.NaN],
  [decimalMath.round(1.005, 2), 1.01],
  [decimalMath.round(1e21 + 0.5, 2), 1e21],
])('%d is %d', (result, expected) => expect(result).toBe(expected));

test.each([
  [2.345, 2, 2.35],
  [-2.345, 2, -2.35],
  [-0.001, 2, 0],
  ['12.50', 2, 12.5],
  [undefined, 2, 0],
  ['abc', 2, Number.NaN],
])('%s to %d decimals is %d', (value, digits, expected) =>
  expect(numberUtil.toFixed(value, digits)).toBe(expected),
);

test('distinguishes numbers from strings that only look numeric', () => {
  const values = [3, '1.50', '-2', ' 1', '', 'abc', '1 000', Number.NaN, Infinity, null];
  expect(values.filter(numberUtil.isNumber)).toEqual([3, '1.50', '-2']);
  expect([numberUtil.getNumber('7.5'), numberUtil.getNumber(''), numberUtil.getNumber('x', 1)]).toEqual([
    7.5, 0, 1,
  ]);
});

test.each([
  ['－１２，５', '-12.5'],
  ['８５％＋Ｋ１', '85%+K1'],
  ['连衣裙（长款）１', '连衣裙（长款）１'],
])('the text of a number input has plain digits and marks, unless it is a name: %s', (typed, text) =>
  expect(readTypedNumber(typed)).toBe(text),
);

test("groups the integer part with the language's separator", () => {
  expect([1234567.1234, '-1000', 999, undefined, '***'].map(numberUtil.toThousands)).toEqual([
    '1,234,567.1234',
    '-1,000',
    '999',
    '0',
    '***',
  ]);
  setGroupSeparator('\u202f');
  expect(numberUtil.toThousands(1000)).toBe('1\u202f000');
  setGroupSeparator(',');
});
