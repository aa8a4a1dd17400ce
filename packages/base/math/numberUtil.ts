import { type DecimalValue, decimalMath } from './decimalMath';

let groupSeparator = ',';

/** Sets the thousands separator, which depends on the language. */
export function setGroupSeparator(mark: string) {
  groupSeparator = mark;
}

function isNumber(value: unknown): boolean {
  if (typeof value === 'number') return Number.isFinite(value);
  return typeof value === 'string' && value !== '' && !/\s/.test(value) && Number.isFinite(Number(value));
}

export const numberUtil = {
  /** True for a finite number or a numeric string without spaces. */
  isNumber,

  /** Rounds to at most `digits` decimals, half away from zero. A missing value is 0. */
  toFixed(value: DecimalValue, digits = 0): number {
    // Adding 0 turns -0 into 0.
    return decimalMath.round(value, digits) + 0;
  },

  plus: (a: DecimalValue, b: DecimalValue) => decimalMath.plus(a, b),
  minus: (a: DecimalValue, b: DecimalValue) => decimalMath.minus(a, b),

  /** Formats with thousands separators. Non-numeric input is returned as a string. */
  toThousands(value: DecimalValue): string {
    const text = String(value ?? 0);
    if (!isNumber(text)) return text;
    const [whole = '', fraction] = text.split('.');
    const grouped = whole.replace(/\B(?=(\d{3})+$)/g, groupSeparator);
    return fraction === undefined ? grouped : `${grouped}.${fraction}`;
  },

  prefixZero: (value: number | string, length: number): string => String(value).padStart(length, '0'),

  /** Parses a number, or returns `fallback` for non-numeric input. */
  getNumber: (value: unknown, fallback = 0): number => (isNumber(value) ? Number(value) : fallback),
};
