import Decimal from 'decimal.js';

/** An amount of money as the service writes it: at most two decimals, no trailing zeros. */
export const amount = (value: Decimal.Value) => new Decimal(value).toDecimalPlaces(2).toFixed();

/** The exact sum. An empty value counts as 0. */
export const sumOf = (values: Iterable<string | undefined>) => {
  let sum = new Decimal(0);
  for (const value of values) sum = sum.plus(value || 0);
  return sum.toFixed();
};

export const minus = (left: string, right: string) => new Decimal(left).minus(right).toFixed();
export const times = (left: string, right: string) => new Decimal(left).times(right).toFixed();
export const negated = (value: string) => minus('0', value);
export const magnitude = (value: string) => new Decimal(value).abs().toFixed();
