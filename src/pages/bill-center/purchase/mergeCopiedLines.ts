import { decimalMath } from '@client/base/math/decimalMath';
import { type BillLine, getSKUKey } from '@/billing/lines/billLine';

/** One line per SKU, in the order of their first lines. The first line of a SKU takes the quantities of the others. */
export function mergeCopiedLines(lines: readonly BillLine[]): BillLine[] {
  const merged = new Map<string, BillLine>();
  for (const line of lines) {
    const key = getSKUKey(line);
    const first = merged.get(key);
    merged.set(key, first ? { ...first, num: decimalMath.plus(first.num, line.num) } : line);
  }
  return [...merged.values()];
}
