import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import type { StyleUnit } from '@client/contract/selectMats';
import { type Amount, type LineUnit } from '../lines/billLine';

/** A unit of a style, with the fields that a line takes from it. */
export type GoodsUnit = StyleUnit & Required<LineUnit>;

export const toGoodsUnit = (unit: StyleUnit): GoodsUnit => ({
  ...unit,
  conversionUnit: unit.unitId,
  show_conversionUnit: unit.unitName,
  conversionCoefficient: String(unit.num ?? ''),
});

/** Pieces in the style's second unit followed by the rest in its base unit. Unchanged when there is no second unit. */
export function twoUnitText(
  pieces: Amount,
  units: readonly LineUnit[],
  baseUnitName = units[0]?.show_conversionUnit,
): Amount {
  const packing = units[1];
  const perUnit = numberOf(packing?.conversionCoefficient);
  if (!packing || !perUnit || !numberOf(pieces)) return pieces;
  const whole = Math.trunc(decimalMath.divide(pieces, perUnit));
  const rest = decimalMath.minus(pieces, decimalMath.times(whole, perUnit));
  const part = (count: number, name = '') => (count ? `${count}${name}` : '');
  return part(whole, packing.show_conversionUnit) + part(rest, baseUnitName);
}
