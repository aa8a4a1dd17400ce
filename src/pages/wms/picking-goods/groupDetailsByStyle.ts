/*
 * Turns picking rows into the flat list that a page renders, either one entry per row or a summary
 * per style with its rows beneath. It keeps no state: which styles are open comes in as a set of
 * ids, and a change of that set needs a new call.
 */
import { punctuate } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import type { RowToPick } from './PickingNoLocStore';

/**
 * The sums and `skuCount` cover all rows of the style, whether it is open or closed.
 */
export interface StyleRow {
  type: 'spu';
  key: string;
  styleid: string;
  styleCode: string;
  styleName: string;
  fileid: string;
  imgUrls: string[];
  /** Joined by "、". */
  locatNames: string;
  invNumSum: number;
  planNumSum: number;
  pickedNumSum: number;
  isExpand: boolean;
  skuCount: number;
}

export interface SkuRow {
  type: 'sku';
  key: string;
  detId: string;
  styleid: string;
  /** Whether it stands below the row of its style. */
  grouped: boolean;
  /**
   * False throughout the unfolded list, where no row belongs to a group.
   */
  lastInGroup: boolean;
  /**
   * The same object as in `details`, not a copy.
   */
  data: RowToPick;
}

/**
 * `type` tells the two apart, and the key prefixes keep a style and a row with equal ids from
 * clashing.
 */
export type RenderRow = StyleRow | SkuRow;

const toSkuRow = (data: RowToPick, grouped: boolean, lastInGroup: boolean): SkuRow => ({
  type: 'sku',
  key: `sku_${data.detId}`,
  detId: data.detId,
  styleid: data.styleid,
  grouped,
  lastInGroup,
  data,
});

/**
 * Values may be strings, so each is converted before adding; a plain + would join '2' and '3' to
 * '23'.
 */
const sumOf = (rows: readonly RowToPick[], numOf: (row: RowToPick) => number | string | undefined) =>
  rows.reduce((sum, row) => decimalMath.plus(sum, numberOf(numOf(row))), 0);

/** The rows of the list. With `isFolded`, those of a style are shown below it while it is open. */
export function groupDetailsByStyle(
  details: readonly RowToPick[] = [],
  expandedStyleIds: ReadonlySet<string>,
  isFolded: boolean,
): RenderRow[] {
  if (!isFolded) return details.map((row) => toSkuRow(row, false, false));
  // A Set keeps the order of first appearance: rows of styles A, B, A give A with both its rows,
  // then B.
  const styleIds = [...new Set(details.map(({ styleid }) => styleid))];
  return styleIds.flatMap((styleid): RenderRow[] => {
    const rows = details.filter((row) => row.styleid === styleid);
    // Each id was taken from `details`, so there is at least one row. The first one supplies the
    // head's descriptive fields.
    const { styleCode, styleName, fileid, imgUrls } = rows[0]!;
    const isExpand = expandedStyleIds.has(styleid);
    const style: StyleRow = {
      type: 'spu',
      key: `spu_${styleid}`,
      styleid,
      styleCode,
      styleName,
      fileid,
      imgUrls,
      locatNames: [...new Set(rows.map(({ locatNames }) => locatNames).filter(Boolean))].join(punctuate`、`),
      invNumSum: sumOf(rows, ({ invNum }) => invNum),
      planNumSum: sumOf(rows, ({ planNum }) => planNum),
      pickedNumSum: sumOf(rows, ({ __pickedNum }) => __pickedNum),
      isExpand,
      skuCount: rows.length,
    };
    const skus = isExpand ? rows.map((row, index) => toSkuRow(row, true, index === rows.length - 1)) : [];
    return [style, ...skus];
  });
}
