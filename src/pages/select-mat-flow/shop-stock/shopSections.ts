import type { ShopStockRow } from '@client/contract/goodsStatistics';
import {
  buildColorGroupSubTitle,
  type ColorGroup,
  formateColorSizeData,
} from '@/components/color-size-table/colorGroups';

/** `delFlag`: the size was removed from the style. */
export type SectionRow = ShopStockRow & { delFlag?: boolean };

export interface ShopSection {
  id: string;
  name: string;
  colorGroups: readonly ColorGroup<SectionRow>[];
  /** The section can be collapsed. */
  needMore?: boolean;
  /** It is collapsed now. */
  hasMore?: boolean;
}

export function shopSectionsOf(rows: readonly ShopStockRow[]): ShopSection[] {
  const names = new Map(rows.map(({ invid, invname }) => [String(invid), invname]));
  return [...names].map(([id, name]) => ({
    id,
    name,
    colorGroups: formateColorSizeData(
      rows.filter(({ invid }) => String(invid) === id),
      { colorIdKey: 'colorid', colorNameKey: 'propdresColorName' },
    ),
  }));
}

interface StyleFacts {
  /** Absent when the style is not on the device: nothing is marked as removed then. */
  colorIds?: readonly string[];
  sizeIds?: readonly string[];
  unit?: string;
  sumsAvailable: boolean;
}

/** Marks the colours and sizes that the style no longer has, and sums the colours that have several sizes. */
export function describeGroup(group: ColorGroup<SectionRow>, facts: StyleFacts): ColorGroup<SectionRow> {
  const { colorIds, sizeIds, unit, sumsAvailable } = facts;
  const { children } = group;
  const summed = sumsAvailable ? 'availStockNum' : 'invnum';
  const hasSum =
    children.length > 1 && !children.some((row) => row.fullyUnauthorizedFields?.includes(summed));
  return {
    ...group,
    delFlag: colorIds?.includes(String(group.colorid)) === false,
    subTitle: hasSum ? buildColorGroupSubTitle(children, unit, sumsAvailable) : undefined,
    children: children.map((row) => ({ ...row, delFlag: sizeIds?.includes(String(row.sizeid)) === false })),
  };
}
