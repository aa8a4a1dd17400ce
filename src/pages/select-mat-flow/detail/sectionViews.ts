import { decimalMath } from '@client/base/math/decimalMath';
import { exactLineAmount } from '@/billing/money/lineAmount';
import { type ColorSection, isOneHand, type Sections, type SizeItem } from './colorSections';

export interface Totals {
  num: number;
  groupnum: number;
  /** Not rounded. */
  amount: number;
}

/** Sections and items are immutable, so a key press recomputes only what follows from the changed ones. */
function cached<Key extends object, Value>(compute: (key: Key) => Value): (key: Key) => Value {
  const values = new WeakMap<Key, Value>();
  return (key) => {
    const value = values.get(key) ?? compute(key);
    values.set(key, value);
    return value;
  };
}

function sumOf(parts: readonly Totals[]): Totals {
  const sum = (field: keyof Totals) =>
    decimalMath.plus(0, ...parts.map((part) => part[field]).filter(Boolean));
  return { num: sum('num'), groupnum: sum('groupnum'), amount: sum('amount') };
}

/** The items of a colour without its one-hand item. */
export const sizeItemsOf = cached((section: ColorSection) =>
  section.detailItems.filter((item) => !isOneHand(item)),
);

export const sectionTotals = cached((section: ColorSection) =>
  sumOf(
    sizeItemsOf(section)
      .filter(({ num }) => num !== 0)
      .map((item) => ({ num: item.num, groupnum: item.groupnum, amount: exactLineAmount(item) })),
  ),
);

export const totalsOf = (sections: Sections): Totals => sumOf(sections.map(sectionTotals));

const withoutColorName = cached((item: SizeItem): SizeItem => ({ ...item, show_mat_propdres_colorid: '' }));

const rowsAmongColors = cached(({ detailItems }: ColorSection) =>
  detailItems.some(isOneHand)
    ? detailItems.map((item) => (isOneHand(item) ? item : withoutColorName(item)))
    : detailItems,
);

/** The rows of the all-colours list, in which a colour's name is shown once, on its one-hand row. */
export const allRowsOf = (sections: Sections): SizeItem[] =>
  sections.flatMap((section) => (sections.length > 1 ? rowsAmongColors(section) : section.detailItems));
