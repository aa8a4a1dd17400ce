import { decimalMath } from '@client/base/math/decimalMath';

/** The pieces to buy, and those to return without a sign. */
export function chosenQuantities(quantities: readonly number[]) {
  const sumOf = (numbers: readonly number[]) =>
    numbers.reduce((sum, num) => decimalMath.plus(sum, Math.abs(num)), 0);
  return {
    replenish: sumOf(quantities.filter((num) => num > 0)),
    back: sumOf(quantities.filter((num) => num < 0)),
  };
}
