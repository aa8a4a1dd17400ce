/*
 * Turns flat rows into two levels for an expandable list, dates outside and colours inside.
 */
import { groupBy } from '@client/base/util/groupBy';
import type { StyleCodeSalesRow } from '@client/contract/saleSums';
import type { ExpandGroup } from '@/components/table-list-cell/TableListCellItem';

/**
 * Groups keep the order in which their values first appear, so the order of the rows decides;
 * nothing is sorted here.
 */
const groupsOf = <Row>(rows: readonly Row[], by: (row: Row) => string) =>
  [...groupBy(rows, by)].map(([value, data]) => ({ value, data }));

/** A customer's purchases by date, then by colour. */
export const purchasesByDate = (rows: readonly StyleCodeSalesRow[]): ExpandGroup[] =>
  groupsOf(rows, ({ main_optime = '' }) => main_optime).map(({ value, data }) => ({
    value,
    data: groupsOf(data, ({ mat_color }) => mat_color),
  }));
