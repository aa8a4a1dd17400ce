/*
 * Turns stock rows into the columns of a matrix, with colours down the left side and either sizes
 * or statistics across. `sizeColLayout` sums the rows per colour, size and statistic;
 * `sizeRowLayout` keeps one line per row and only regroups them by colour. Both end in `layoutOf`,
 * which gives each colour a band as high as its lines. The cells and the bands must therefore list
 * the colours in the same order.
 */
import { sumField } from '@client/base/math/sumField';
import type { StockRow } from '@client/contract/goodsStatistics';
import { collectMaskedFields, maskValue } from './dataAuthMask';
import type { Statistic, StatisticKey } from './stockStatistics';

export const MATRIX_ROW_HEIGHT = 30;

type Cell = string | number;

export interface MatrixLayout {
  /** The left column: its title, then one text per colour. */
  colArr: readonly string[];
  colHeightArr: readonly number[];
  /** The other columns, each starting with its title. */
  colItemArr: readonly (readonly Cell[])[];
  colItemHeightArr: readonly number[];
}

type Rows = readonly StockRow[];

const distinct = <Value>(values: readonly Value[]) => [...new Set(values)];
/**
 * Colours are told apart by name, not by id, so rows of two ids with the same name share one band.
 * The order is that of first occurrence.
 */
const colorNamesOf = (rows: Rows) => distinct(rows.map((row) => row.propdresColorName));
const rowsOfColor = (rows: Rows, name: string) => rows.filter((row) => row.propdresColorName === name);

export const sizeNamesOf = (rows: Rows): string[] => distinct(rows.map((row) => row.propdresSizeName));

/** Sizes of the rows that `orderSizes` lacks come first. */
const allSizes = (rows: Rows, orderSizes: readonly string[]) =>
  distinct([...sizeNamesOf(rows).filter((size) => !orderSizes.includes(size)), ...orderSizes]);

/** The sums of one colour's rows, by size name and statistic. */
export function getSizeData(
  rows: Rows,
  orderSizes: readonly string[],
  statistics: readonly Statistic[],
): Record<string, Partial<Record<StatisticKey, number>>> {
  const sumsOf = (size: string) => {
    // A size without rows of this colour sums over an empty list and still gets an entry.
    const own = rows.filter((row) => row.propdresSizeName === size);
    return Object.fromEntries(statistics.map(({ key }) => [key, sumField(own, key)]));
  };
  // Read this record by size name and not by its key order: whole-number names such as '38' would
  // be listed before the others in rising order.
  return Object.fromEntries(allSizes(rows, orderSizes).map((size) => [size, sumsOf(size)]));
}

/** One column per size of any colour; within each colour one row per statistic. */
export function buildSizeColItems(
  rows: Rows,
  orderSizes: readonly string[],
  statistics: readonly Statistic[],
  title = 'type',
): { colorNames: string[]; colItemArr: Cell[][]; rowCount: number } {
  const colorNames = colorNamesOf(rows);
  const sizes = allSizes(rows, orderSizes);
  // Collected over all rows, so one row that masks a statistic hides it for each colour and size.
  // A sum that left out a hidden part would mislead.
  const masked = collectMaskedFields(rows);
  // Passing the full `sizes` gives each colour an entry for each size, including those found only
  // in other colours.
  const sums = colorNames.map((name) => getSizeData(rowsOfColor(rows, name), sizes, statistics));
  const sizeColumn = (size: string) => [
    size,
    ...sums.flatMap((bySize) =>
      statistics.map(({ key }) => maskValue(masked, key, bySize[size]?.[key] ?? 0)),
    ),
  ];
  // The statistic names repeat for each colour, in the same nesting as the cells of `sizeColumn`:
  // colour outside, statistic inside. Changing one without the other would put figures beside the
  // wrong name.
  const names = [title, ...colorNames.flatMap(() => statistics.map(({ name }) => name))];
  return { colorNames, colItemArr: [names, ...sizes.map(sizeColumn)], rowCount: statistics.length };
}

/** The size column, then one column per statistic. */
export function buildSizeRowColLists(
  sizeTerm: string,
  statistics: readonly Statistic[],
  rows: Rows,
): Cell[][] {
  const masked = collectMaskedFields(rows);
  // Nothing is summed here: two rows of the same colour and size stay two lines. A missing figure
  // becomes an empty cell, unlike the 0 of the other layout.
  return [
    [sizeTerm, ...rows.map((row) => row.propdresSizeName ?? '')],
    ...statistics.map(({ name, key }) => [
      name,
      ...rows.map((row) => maskValue(masked, key, row[key] ?? '')),
    ]),
  ];
}

function layoutOf(
  colorTerm: string,
  bands: [name: string, rows: number][],
  colItemArr: Cell[][],
): MatrixLayout {
  // Two colours with two statistics give left heights of 30, 60 and 60, which equal the five lines
  // of 30 in the other columns. The line count comes from the first column, so the columns must be
  // equally long.
  return {
    colArr: [colorTerm, ...bands.map(([name]) => name)],
    colHeightArr: [MATRIX_ROW_HEIGHT, ...bands.map(([, rows]) => rows * MATRIX_ROW_HEIGHT)],
    colItemArr,
    colItemHeightArr: (colItemArr[0] ?? []).map(() => MATRIX_ROW_HEIGHT),
  };
}

export function sizeColLayout(
  rows: Rows,
  orderSizes: readonly string[],
  statistics: readonly Statistic[],
  terms: { color: string; type: string },
): MatrixLayout {
  const { colorNames, colItemArr, rowCount } = buildSizeColItems(rows, orderSizes, statistics, terms.type);
  return layoutOf(
    terms.color,
    colorNames.map((name) => [name, rowCount]),
    colItemArr,
  );
}

export function sizeRowLayout(
  rows: Rows,
  statistics: readonly Statistic[],
  terms: { color: string; size: string },
): MatrixLayout {
  // Flattening these bands makes the rows of a colour adjacent even if they came apart, and
  // `own.length` then matches the lines beside each name.
  const bands = colorNamesOf(rows).map((name) => ({ name, own: rowsOfColor(rows, name) }));
  const columns = buildSizeRowColLists(
    terms.size,
    statistics,
    bands.flatMap(({ own }) => own),
  );
  return layoutOf(
    terms.color,
    bands.map(({ name, own }) => [name, own.length]),
    columns,
  );
}
