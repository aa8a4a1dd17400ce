import type { ColorGroup } from '@/components/color-size-table/colorGroups';
import type { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';

/** Groups rows by colour name, in the order of each colour's first row. Sizes that the dictionary lacks come last. */
export async function classification<Row extends { colorName: string; sizeId: string }>(
  rows: readonly Row[],
  dao: Pick<ColorSizeDao, 'getSizeItem'>,
): Promise<ColorGroup<Row>[]> {
  const ranks = new Map<string, number>();
  for (const sizeId of new Set(rows.map((row) => row.sizeId))) {
    const size = await dao.getSizeItem(sizeId);
    ranks.set(sizeId, size ? Number(size.parenttypeid) : Number.MAX_SAFE_INTEGER);
  }
  const bySize = [...rows].sort((a, b) => ranks.get(a.sizeId)! - ranks.get(b.sizeId)!);
  return [...new Set(rows.map(({ colorName }) => colorName))].map((name) => ({
    propdresColorName: name,
    children: bySize.filter(({ colorName }) => colorName === name),
  }));
}
