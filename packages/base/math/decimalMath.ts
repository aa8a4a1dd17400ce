import Decimal from 'decimal.js';

/** A number or a numeric string. Null and undefined count as 0. */
export type DecimalValue = number | string | null | undefined;

const Exact = Decimal.clone({ precision: 40, rounding: Decimal.ROUND_HALF_UP });

function read(value: DecimalValue): Decimal {
  if (value === null || value === undefined || value === '') return new Exact(0);
  try {
    return new Exact(value);
  } catch {
    return new Exact(Number.NaN);
  }
}

const fold =
  (step: (left: Decimal, right: Decimal) => Decimal) =>
  (first: DecimalValue, ...others: DecimalValue[]): number =>
    others.reduce<Decimal>((result, value) => step(result, read(value)), read(first)).toNumber();

/** Exact decimal arithmetic: 0.1 + 0.2 is 0.3. Non-numeric input gives NaN. */
export const decimalMath = {
  plus: fold((a, b) => a.plus(b)),
  minus: fold((a, b) => a.minus(b)),
  times: fold((a, b) => a.times(b)),
  divide: fold((a, b) => a.dividedBy(b)),
  /** Rounds to `digits` decimals, half away from zero. */
  round: (value: DecimalValue, digits = 0): number => read(value).toDecimalPlaces(digits).toNumber(),
  /** Formats without an exponent or redundant zeros: 007 is 7, 1.50 is 1.5. */
  toText: (value: DecimalValue): string => read(value).toFixed(),
};
