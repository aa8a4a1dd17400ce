import { numberOf } from '@client/base/math/numberOf';
import { type BillLine, deliversOwedGoods, hasUniqueCode } from '@/billing/lines/billLine';
import { colorSizeKeyOf, type Sections, type SizeItem } from './colorSections';
import { getNewReturnItem } from './itemQuantities';

/** The row of a bill line, with the line's own quantity, price and remark. */
const rowOf = (item: SizeItem, line: BillLine): SizeItem => ({
  ...item,
  ...line,
  key: item.key,
  __return_item_flag: item.__return_item_flag,
  repeatIndex: item.repeatIndex,
  invnum: item.invnum,
  num: numberOf(line.num),
  groupnum: numberOf(line.groupnum),
  numberOfGroup: numberOf(line.numberOfGroup) || item.numberOfGroup,
  isModify: true,
  // A line that a stock count holds at 0 stays on it.
  isTyped: true,
});

const rowsOf = (item: SizeItem, lines: readonly BillLine[]): SizeItem[] =>
  lines.map((line, index) =>
    rowOf(index ? { ...item, key: `${item.key}_${index}`, repeatIndex: index } : item, line),
  );

/**
 * Gives each line a row of its own. `kept` are the lines that cannot have one: their SKU is no longer offered, or their
 * quantity is tied to owed goods or unique codes.
 */
export function showModifiedLines(
  sections: Sections,
  lines: readonly BillLine[],
  usesReturnItems: boolean,
): { sections: Sections; kept: BillLine[] } {
  const offered = new Set(sections.flatMap(({ detailItems }) => detailItems.map(colorSizeKeyOf)));
  const bySku = new Map<string, BillLine[]>();
  const kept: BillLine[] = [];
  for (const line of lines) {
    const sku = colorSizeKeyOf(line);
    if (!offered.has(sku) || deliversOwedGoods(line) || hasUniqueCode(line)) kept.push(line);
    else bySku.set(sku, [...(bySku.get(sku) ?? []), line]);
  }

  const expand = (item: SizeItem): SizeItem[] => {
    const own = bySku.get(colorSizeKeyOf(item)) ?? [];
    const returned = own.filter(({ num }) => usesReturnItems && numberOf(num) < 0);
    const others = own.filter((line) => !returned.includes(line));
    return [...(others.length ? rowsOf(item, others) : [item]), ...rowsOf(getNewReturnItem(item), returned)];
  };
  return {
    sections: sections.map((section) => ({ ...section, detailItems: section.detailItems.flatMap(expand) })),
    kept,
  };
}
