/*
 * Turns the bills of the history service into rows, groups them by date and defines the figures
 * above the list. It also holds the small rules of paging: a gate that opens with the first drag
 * and closes on refresh, and the test for the last page. Apart from the cache, the groups and the
 * gate that callers pass in and own, the functions change nothing.
 */
import { joinTexts } from '@client/base/i18n/joinTexts';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { HistoryBill, HistoryLine, HistorySums } from '@client/contract/selectMats';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';

/**
 * All fields are optional because an unreadable line becomes an empty object.
 */
export type ParsedLine = Partial<HistoryLine> & { spec?: string };

/**
 * Makes the date and the details optional while the other fields of a bill stay required.
 */
type HistoryRecord = Omit<HistoryBill, 'prodate' | 'details'> & Partial<HistoryBill>;

export interface HistoryRow extends HistoryRecord {
  key: string;
  title: string;
  renderDate: string;
  child: [ParsedLine[]];
}

export interface SummaryEntry {
  title: TextKey;
  value(sums?: Partial<HistorySums>): string | number;
  hide: boolean;
}

/**
 * Missing sums or a missing field count as 0, so a figure can be shown before anything is loaded.
 */
const entry = (title: TextKey, field: keyof HistorySums, hide = false): SummaryEntry => ({
  title,
  value: (sums) => sums?.[field] ?? 0,
  hide,
});

export const TOP_ROW_DATA = (showsAmounts: boolean) => [
  entry('quantityTraded', 'actualNum'),
  entry('amountTraded', 'actualSum', !showsAmounts),
  entry('returnedQuantity', 'backNum'),
  entry('returnedAmount', 'backSum', !showsAmounts),
];

export const SALE_ORDER_TOP_ROW_DATA = (showsAmounts: boolean) => [
  entry('timesOrdered', 'purchaseCount'),
  entry('orderedQuantity', 'purchaseNum'),
  entry('orderedAmount', 'purchaseSum', !showsAmounts),
];

export function parseDetail(text: string): ParsedLine {
  try {
    const line: HistoryLine = JSON.parse(text);
    // The specification joins colour and size with a slash, as in "Black/M".
    return { ...line, spec: joinTexts([line.mat_color, line.mat_size], '/') };
  } catch {
    return {};
  }
}

/**
 * The date is the part of prodate before the first space, which drops the time. A bill without a
 * date gets an empty one and is grouped with others like it.
 */
export const buildRow = (bill: HistoryRecord): HistoryRow => ({
  ...bill,
  key: bill.id,
  title: `#${bill.billno}`,
  renderDate: bill.prodate?.split(' ')[0] ?? '',
  child: [(bill.details ?? []).map(parseDetail)],
});

/** The rows of a page. A bill that `cache` has keeps its row; the others are added to it. */
export function mergeHistoryRows(
  cache: { get(key: string): HistoryRow | undefined; set(key: string, row: HistoryRow): unknown },
  page: readonly HistoryRecord[] = [],
): HistoryRow[] {
  return page.map((bill) => {
    // The cached row wins over the new data, so changed contents of a known bill do not show until
    // the cache has dropped it.
    const row = cache.get(bill.id) ?? buildRow(bill);
    cache.set(row.key, row);
    return row;
  });
}

/** Appends each row to the group of its date, unless the group has that bill already. */
export function groupRowsByDate(
  groups: Map<string, readonly HistoryRow[]>,
  rows: readonly HistoryRow[],
): void {
  for (const row of rows) {
    const group = groups.get(row.renderDate) ?? [];
    // Replaces the group with a longer copy, since the arrays are read-only and may be in use
    // elsewhere.
    if (!group.some(({ key }) => key === row.key)) groups.set(row.renderDate, [...group, row]);
  }
}

/**
 * A row of unknown kind is not masked by this rule.
 */
export const shouldMaskPurPrice = <Kind>(
  kind: Kind | undefined,
  maskedKinds: readonly Kind[],
  maySee: boolean,
) => !maySee && kind !== undefined && maskedKinds.includes(kind);

// Further pages load only after the user has moved the list.

export interface DragGate {
  dragged: boolean;
}

export const createDragGate = (): DragGate => ({ dragged: false });

export function onHeaderRefreshStart(gate: DragGate): void {
  gate.dragged = false;
}

/** True for the first drag since the gate was reset. */
export function onUserDragBegin(gate: DragGate): boolean {
  const isFirst = !gate.dragged;
  gate.dragged = true;
  return isFirst;
}

/**
 * A full page leaves the end open: 20 of 20 means idle, 19 of 20 means the end. If the total is an
 * exact multiple, one more, empty page is requested.
 */
export const refreshStateAfterPage = (received: number, pageSize: number): RefreshState =>
  received < pageSize ? RefreshState.NoMoreData : RefreshState.Idle;

export const shouldLoadMore = (gate: DragGate, state: RefreshState): boolean =>
  gate.dragged && state === RefreshState.Idle;
