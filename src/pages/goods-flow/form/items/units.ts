import { isIdSet } from '@client/base/util/isIdSet';
import type { GoodsRecord } from '@client/contract/goods';
import { BASE_UNIT_KEY, type GoodsFormUnit, type UnitSetEntry } from '@/pages/pickers/unit/unitSet';

/** The units of a style, its base unit first. */
export function unitsOfRecord({ multiUnit, unit, show_unit = '' }: Partial<GoodsRecord>): GoodsFormUnit[] {
  const stored: Omit<GoodsFormUnit, 'key'>[] = JSON.parse(multiUnit || '[]');
  const others = stored.filter(({ unitId }) => isIdSet(unitId) && String(unitId) !== unit);
  // Packs are counted in the base unit, so they never come first, even if the base unit has the id 0.
  const hasBase = isIdSet(unit) || (unit && others.length > 0);
  return [...(hasBase ? [{ unitId: unit, unitName: show_unit, num: '1' }] : []), ...others].map(
    (entry, index) => ({ ...entry, key: BASE_UNIT_KEY + (index || '') }),
  );
}

export const unitsOfSet = (entries: readonly UnitSetEntry[]): GoodsFormUnit[] =>
  entries.map(({ key, conversionUnit, show_conversionUnit, conversionCoefficient }) => ({
    key,
    unitId: conversionUnit,
    unitName: show_conversionUnit,
    num: conversionCoefficient || '1',
  }));

/** As in "pc(1box=12pc)". */
export function unitsText([base, ...others]: readonly GoodsFormUnit[]): string {
  const conversions = others.map(({ unitName, num }) => `1${unitName}=${num}${base?.unitName}`);
  return (base?.unitName ?? '') + (conversions.length ? `(${conversions.join('/')})` : '');
}
