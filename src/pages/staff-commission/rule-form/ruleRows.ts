import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import type { RuleTableRow } from '@client/vek-commission/rules/ruleTable';
import { TIER_WIDTH } from '@client/vek-commission/rules/StaffCommissionSchemaGetter';

type Rows = readonly RuleTableRow[];

export interface PickedItem {
  name: string;
  val: Id;
}

/** The number in a typed text, or undefined if it is none. */
export function typedNumber(typed: string | number | undefined): number | undefined {
  const text = String(typed ?? '').trim();
  return numberUtil.isNumber(text) ? Number(text) : undefined;
}

export const changeRow = (rows: Rows, index: number, changes: Partial<RuleTableRow>): Rows =>
  rows.map((row, position) => (position === index ? { ...row, ...changes } : row));

export function nextTier(rows: Rows): RuleTableRow {
  const rangeLow = typedNumber(rows.at(-1)?.rangeHigh) ?? 0;
  return { rangeLow, rangeHigh: decimalMath.plus(rangeLow, TIER_WIDTH), percent: 0 };
}

/**
 * Turns the typed upper bound of a tier into a number between its own lower bound and that of the next tier, which
 * then starts there. A text that is no number gives `former`.
 */
export function settleTier(
  rows: Rows,
  index: number,
  former: RuleTableRow['rangeHigh'],
): { rows: Rows; wasOutOfRange: boolean } {
  const typed = typedNumber(rows[index]?.rangeHigh);
  if (typed === undefined)
    return { rows: changeRow(rows, index, { rangeHigh: former }), wasOutOfRange: false };
  const least = Number(rows[index]?.rangeLow ?? 0);
  const most = Number(rows[index + 1]?.rangeLow ?? Number.POSITIVE_INFINITY);
  const bound = numberUtil.toFixed(Math.min(Math.max(typed, least), most), 2);
  return {
    rows: changeRow(changeRow(rows, index, { rangeHigh: bound }), index + 1, { rangeLow: bound }),
    wasOutOfRange: typed < least || typed > most,
  };
}

/** Whether a row's period shares at least one day with the given one. All days are "YYYY-MM-DD". */
export const overlapsPeriod = (rows: Rows, start: string, end: string): boolean =>
  rows.some(({ dateStart = '', dateEnd = '' }) => start <= dateEnd && end >= dateStart);

const rowOfItem = (rows: Rows, { val }: PickedItem) =>
  rows.find(({ textItem }) => sameId(textItem?.val, val));

/** One row for each item, in their order. An item that already has a row keeps it. */
export const replaceItems = (rows: Rows, items: readonly PickedItem[]): Rows =>
  items.map((item) => rowOfItem(rows, item) ?? { textItem: item, percent: 0 });

/** Keeps all rows, and appends one for each item that has none. */
export const appendItems = (rows: Rows, items: readonly PickedItem[]): Rows => [
  ...rows,
  ...replaceItems(
    [],
    items.filter((item) => !rowOfItem(rows, item)),
  ),
];
