import { decimalMath } from '@client/base/math/decimalMath';
import { sameId } from '@client/base/util/sameId';
import type { ShopStockRow, StockSums } from '@client/contract/goodsStatistics';
import type { BasicParams, Id } from '@client/contract/session';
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

export type NamedStockRow = ShopStockRow & { invname: string };

/** The service may send only the ids of the shops. */
export function withShopNames(
  rows: readonly ShopStockRow[],
  { invByStockV2 = [], inv = [] }: Pick<BasicParams, 'invByStockV2' | 'inv'>,
): NamedStockRow[] {
  const shops = [...invByStockV2, ...inv];
  const nameOf = (shopId: Id) => shops.find(({ id }) => sameId(id, shopId))?.name ?? '';
  return rows.map((row) => ({ ...row, invname: row.invname || nameOf(row.invid) }));
}

const SUMMED = ['invnum', 'availStockNum', 'ordernum', 'purednum', 'onroadnum'] as const;

/** For a response without sums. */
export const sumsOf = (rows: readonly ShopStockRow[]): StockSums =>
  Object.fromEntries(SUMMED.map((field) => [field, decimalMath.plus(0, ...rows.map((row) => row[field]))]));

export function shopSectionsOf(rows: readonly NamedStockRow[]): ShopSection[] {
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
