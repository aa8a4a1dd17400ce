import Decimal from 'decimal.js';

/** An amount of money as the service writes it: at most two decimals, no trailing zeros. */
export const amount = (value: Decimal.Value) => new Decimal(value).toDecimalPlaces(2).toFixed();

/** Short values with up to four decimals are added as integers, which is exact and ten times faster. */
const SCALE = 10_000;
const LONGEST = 15;

/** The exact sum. An empty value counts as 0. */
export const sumOf = (values: Iterable<string | undefined>) => {
  let scaled = 0;
  let others: Decimal | undefined;
  for (const value of values) {
    if (!value) continue;
    const number = Number(value);
    const next = scaled + Math.round(number * SCALE);
    const isExact = value.length <= LONGEST && Math.round(number * SCALE) / SCALE === number;
    if (isExact && Number.isSafeInteger(next)) scaled = next;
    else others = new Decimal(value).plus(others ?? 0);
  }
  // Most sums are of a few pieces, and a report of all SKUs has a million of them.
  if (!others && scaled % SCALE === 0) return String(scaled / SCALE);
  return new Decimal(scaled)
    .dividedBy(SCALE)
    .plus(others ?? 0)
    .toFixed();
};

export const minus = (left: string, right: string) => new Decimal(left).minus(right).toFixed();
export const times = (left: string, right: string) => new Decimal(left).times(right).toFixed();
export const negated = (value: string) => minus('0', value);
export const lesser = (left: string, right: string) => (Number(left) < Number(right) ? left : right);
export const magnitude = (value: string) => new Decimal(value).abs().toFixed();

/** The part of `value` that `limit` covers: nothing if their signs differ. */
export const within = (value: string, limit: string) => {
  if (Number(value) * Number(limit) <= 0) return '0';
  return Math.abs(Number(value)) < Math.abs(Number(limit)) ? value : limit;
};

/** 0 when `whole` is 0. */
export const quotient = (part: string, whole: string) =>
  Number(whole) ? new Decimal(part).dividedBy(whole) : new Decimal(0);

/** What percentage `part` is of `whole`, to one decimal. It has the sign of `part`, also where returns exceed sales. */
export const percent = (part: string, whole: string) =>
  quotient(times(part, '100'), magnitude(whole)).toDecimalPlaces(1).toFixed();
