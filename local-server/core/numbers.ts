import Decimal from 'decimal.js';

/** An amount as the service writes it: at most two decimals, no closing zeros. */
export const amount = (value: Decimal.Value) => new Decimal(value).toDecimalPlaces(2).toString();

export const sumOf = (values: Iterable<string | undefined>) => {
  let sum = new Decimal(0);
  for (const value of values) sum = sum.plus(value || 0);
  return amount(sum);
};
