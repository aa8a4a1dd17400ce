import { sumField } from '@client/base/math/sumField';
import type { Id } from '@client/contract/session';

export const ROW_HEIGHT = 44;

/** The rows of one colour. The table's first column may also read any other field of it. */
export interface ColorGroup<Row> {
  colorid?: Id;
  propdresColorName?: string;
  /** A second line under the colour. */
  subTitle?: string;
  /** The colour was removed from the style. */
  delFlag?: boolean;
  children: readonly Row[];
}

/** Groups rows by rising colour id. Rows without a whole-number id follow, in the order they first occur. */
export function formateColorSizeData<Row extends object>(
  rows: readonly Row[] | undefined,
  { colorIdKey, colorNameKey }: { colorIdKey: keyof Row; colorNameKey: keyof Row },
): ColorGroup<Row>[] {
  const groups: Record<string, ColorGroup<Row> & { children: Row[] }> = Object.create(null);
  for (const row of rows ?? []) {
    const id = row[colorIdKey];
    const name = String(row[colorNameKey] ?? '');
    const colorid = typeof id === 'string' || typeof id === 'number' ? id : undefined;
    const group = groups[String(id)] ?? { colorid, propdresColorName: name, subTitle: name, children: [] };
    group.children.push(row);
    groups[String(id)] = group;
  }
  return Object.values(groups);
}

/** How many groups to render first: those that fit into one and a half windows. */
export function getShowNum(windowHeight: number, groups: readonly ColorGroup<unknown>[]): number {
  const limit = Math.floor((windowHeight * 1.5) / ROW_HEIGHT);
  let rows = 0;
  let count = 0;
  for (const { children } of groups) {
    if (rows + children.length >= limit) continue;
    rows += children.length;
    count += 1;
  }
  return count;
}

/** "(12pcs)": the stock or the available stock of a colour. */
export const buildColorGroupSubTitle = (
  rows: readonly { invnum?: Id; availStockNum?: Id }[] = [],
  unit = '',
  sumsAvailable = false,
): string => `(${sumField(rows, sumsAvailable ? 'availStockNum' : 'invnum')}${unit})`;

/** The groups up to `sectionNum`, and of that group the rows up to `rowNumber`. Both are indexes. */
export function cutGroups<Group extends ColorGroup<unknown>>(
  groups: readonly Group[],
  sectionNum?: number,
  rowNumber?: number,
): readonly Group[] {
  if (sectionNum === undefined) return groups;
  return groups
    .slice(0, sectionNum + 1)
    .map((group, index) =>
      index === sectionNum && rowNumber !== undefined
        ? { ...group, children: group.children.slice(0, rowNumber + 1) }
        : group,
    );
}
