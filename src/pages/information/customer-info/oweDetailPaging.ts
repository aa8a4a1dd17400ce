/*
 * Helpers for reading owed goods page by page and for grouping the lines by colour or by bill.
 * Grouping sees only the rows it is given, so a group that spans two pages is complete only when
 * it is built from the merged rows.
 */
import type { OwedLine } from '@client/contract/owedGoods';

export const OWE_DETAIL_PAGE_SIZE = 20;

export const buildDetailPageParams = <Filter>(jsonParam: Filter, pageNo: number) => ({
  jsonParam,
  pageNo,
  pageSize: OWE_DETAIL_PAGE_SIZE,
});

export const mergeDetailRows = (loaded: readonly OwedLine[] = [], page: readonly OwedLine[] = []) => [
  ...loaded,
  ...page,
];

/**
 * `count` is the size of the latest page, not of the merged list. 13 rows end the list, while a
 * total of 40 leads to a third, empty page.
 */
export const hasMoreDetailRows = (count: number, pageSize = OWE_DETAIL_PAGE_SIZE) => count === pageSize;

/** Groups in the order in which each value of the field first occurs. */
export function groupsBy(rows: readonly OwedLine[], field: keyof OwedLine): [OwedLine, ...OwedLine[]][] {
  const groups = new Map<string, [OwedLine, ...OwedLine[]]>();
  for (const row of rows) {
    // As text, 1 and "1" fall into one group, and rows without the field share the group
    // "undefined".
    const value = String(row[field]);
    const group = groups.get(value);
    if (group) group.push(row);
    else groups.set(value, [row]);
  }
  return [...groups.values()];
}

export const classification = (rows: readonly OwedLine[] = []) =>
  groupsBy(rows, 'color').map((children) => ({ color: children[0].color, children }));

export const classificationByBill = (rows: readonly OwedLine[] = []) =>
  groupsBy(rows, 'billNo').map((children) => {
    // A group is created with its first row, so there is a line to take the bill's data from.
    const [{ billId, billNo, proDate }] = children;
    return { billId, billNo, proDate, children };
  });

export type BillGroup = ReturnType<typeof classificationByBill>[number];
