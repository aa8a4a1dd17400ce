import type { StyleCodeSalesRow } from '@client/contract/saleSums';
import type { ExpandGroup } from '@/components/table-list-cell/TableListCellItem';

/** Groups in the order of their first rows. */
function groupsOf<Row>(rows: readonly Row[], by: (row: Row) => string): { value: string; data: Row[] }[] {
  const groups = new Map<string, Row[]>();
  for (const row of rows) groups.set(by(row), [...(groups.get(by(row)) ?? []), row]);
  return [...groups].map(([value, data]) => ({ value, data }));
}

/** A customer's purchases by date, then by colour. */
export const purchasesByDate = (rows: readonly StyleCodeSalesRow[]): ExpandGroup[] =>
  groupsOf(rows, ({ main_optime = '' }) => main_optime).map(({ value, data }) => ({
    value,
    data: groupsOf(data, ({ mat_color }) => mat_color),
  }));
