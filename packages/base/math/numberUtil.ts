import { type DecimalValue, decimalMath } from './decimalMath';

let groupSeparator = ',';

/** The mark between groups of thousands, which follows the language. */
export function setGroupSeparator(mark: string) {
  groupSeparator = mark;
}

function isNumber(value: unknown): boolean {
  if (typeof value === 'number') return Number.isFinite(value);
  return typeof value === 'string' && value !== '' && !/\s/.test(value) && Number.isFinite(Number(value));
}

export const numberUtil = {
  /** True for a finite number and for a text that is one, without blanks. */
  isNumber,

  /** The value rounded to at most so many decimals, halves away from zero; a missing value is 0. */
  toFixed(value: DecimalValue, digits = 0): number {
    // The sum turns a negative zero into a plain one.
    return decimalMath.round(value, digits) + 0;
  },

  plus: (a: DecimalValue, b: DecimalValue) => decimalMath.plus(a, b),
  minus: (a: DecimalValue, b: DecimalValue) => decimalMath.minus(a, b),

  /** The number as text in groups of thousands; what is no number comes back as its text. */
  toThousands(value: DecimalValue): string {
    const text = String(value ?? 0);
    if (!isNumber(text)) return text;
    const [whole = '', fraction] = text.split('.');
    const grouped = whole.replace(/\B(?=(\d{3})+$)/g, groupSeparator);
    return fraction === undefined ? grouped : `${grouped}.${fraction}`;
  },

  prefixZero: (value: number | string, length: number): string => String(value).padStart(length, '0'),

  /** The number in a text, or the fallback where there is none. */
  getNumber: (value: unknown, fallback = 0): number => (isNumber(value) ? Number(value) : fallback),
};
