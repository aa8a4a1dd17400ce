import { titleWord } from '@client/base/theme/fitText';

export type FixedSide = 'left' | 'right';
export type Align = 'left' | 'center' | 'right';

export interface ColumnLayout {
  /** The least width, at the normal font size. */
  width?: number;
  /** The column stays at this edge while the others scroll sideways. */
  fixed?: FixedSide;
}

export interface PlacedColumn<Column> {
  column: Column;
  /** The position among the columns as they were given. */
  position: number;
  _realWidth: number;
}

export interface TableLayout<Column> extends Record<FixedSide | 'middle', PlacedColumn<Column>[]> {
  /** The width of all columns. */
  width: number;
  /** The width that is visible at once. */
  viewportWidth: number;
}

export const DEFAULT_COLUMN_WIDTH = 80;

export const CELL_PADDING = 8;

/** Digits are narrower than this share of their font size. */
const DIGIT_WIDTH = 0.6;

/** For units, since the width of letters is only an estimate. */
const SPARE_WIDTH = 4;

/** A figure, and the unit that may follow it. */
const FIGURE = /^([^\p{L}]+)(\p{L}\S*)?$/u;

/** The width in which a column's figures stand on one line, with their units. Other texts with letters may wrap. */
export function figuresWidth(cells: readonly unknown[], fontSize: number): number {
  const widths = cells.map((cell) => {
    const [, figure = '', unit = ''] = FIGURE.exec(String(cell ?? '')) ?? [];
    return figure.length * DIGIT_WIDTH * fontSize + (unit ? titleWord(unit, fontSize) + SPARE_WIDTH : 0);
  });
  return Math.ceil(Math.max(0, ...widths)) + 2 * CELL_PADDING;
}

/** Fixed columns may take this share of the viewport. Beyond it they scroll too, the right ones first. */
const MOST_FIXED = 0.7;

const widthOf = (columns: readonly PlacedColumn<unknown>[]) =>
  columns.reduce((sum, { _realWidth }) => sum + _realWidth, 0);

/** Divides the columns into the three blocks, and widens them in proportion until they fill the viewport. */
export function layOutTable<Column extends ColumnLayout>(
  columns: readonly Column[],
  viewportWidth: number,
  fontScale = 1,
): TableLayout<Column> {
  const least = columns.map(({ width = DEFAULT_COLUMN_WIDTH }) => width * fontScale);
  const needed = least.reduce((sum, width) => sum + width, 0);
  const stretch = Math.max(1, viewportWidth / needed);
  const placed = columns.map((column, position) => ({
    column,
    position,
    _realWidth: least[position]! * stretch,
  }));
  const [left, middle, right] = ['left', undefined, 'right'].map((side) =>
    placed.filter(({ column }) => column.fixed === side),
  ) as [typeof placed, typeof placed, typeof placed];

  const isCrowded = () => viewportWidth > 0 && widthOf(left) + widthOf(right) > MOST_FIXED * viewportWidth;
  while (right.length && isCrowded()) middle.push(right.shift()!);
  while (left.length && isCrowded()) middle.unshift(left.pop()!);
  return { left, middle, right, width: Math.max(needed, viewportWidth), viewportWidth };
}
