import { decimalMath } from '@client/base/math/decimalMath';

/** The quantity of each SKU. An absent one is 0. */
export type SpreadQuantities = ReadonlyMap<string, number>;

/** The new quantities, or the text key that says why they stay as they were. */
export type SpreadResult =
  | { quantities: SpreadQuantities }
  | { refusal: 'overQuantityAllowed' | 'quantityBelowZero' | 'moreThanNeeded' };

export const totalOf = (quantities: SpreadQuantities): number => decimalMath.plus(0, ...quantities.values());

function withEach(
  quantities: SpreadQuantities,
  keys: readonly string[],
  change: (quantity: number) => number,
): SpreadQuantities {
  return new Map([...quantities, ...keys.map((key) => [key, change(quantities.get(key) ?? 0)] as const)]);
}

/** Changes one SKU, or a whole column, by 1. Either all of `keys` change or none. */
export function stepQuantities(
  quantities: SpreadQuantities,
  keys: readonly string[],
  step: 1 | -1,
  limit: number,
): SpreadResult {
  if (step > 0 && decimalMath.plus(totalOf(quantities), keys.length) > limit)
    return { refusal: 'overQuantityAllowed' };
  if (step < 0 && keys.some((key) => (quantities.get(key) ?? 0) < 1)) return { refusal: 'quantityBelowZero' };
  return { quantities: withEach(quantities, keys, (quantity) => decimalMath.plus(quantity, step)) };
}

/** Sets one SKU, or a whole column, to the whole part of a typed number. */
export function typeQuantities(
  quantities: SpreadQuantities,
  keys: readonly string[],
  typed: number,
  limit: number,
): SpreadResult {
  const next = withEach(quantities, keys, () => Math.trunc(typed));
  return totalOf(next) > limit ? { refusal: 'moreThanNeeded' } : { quantities: next };
}
