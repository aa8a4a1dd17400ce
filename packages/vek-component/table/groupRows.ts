export interface GroupOptions {
  /** The column that shows the group's value. Plain rows with the same value in this field become a group. */
  groupKey?: string;
  /** The field of a group that its cell shows. Defaults to `groupKey`. */
  valueKey?: string;
}

/** A row, or a group whose rows are its `_children`. */
export type TableRecord<Row> = Row | (Partial<Row> & { _children?: readonly Row[] });

/** One element of the table's list. */
export interface TableLine<Row> {
  /** The group's record, or the row itself. */
  record: object;
  rows: readonly Row[];
  isGroup: boolean;
  /** The position of its first row among the rows of all groups. */
  _index: number;
}

export const fieldOf = (record: object, field = '') => (record as Record<string, unknown>)[field];

/** Groups keep the order in which their first rows appear. */
export function groupRows<Row extends object>(
  data: readonly TableRecord<Row>[],
  { groupKey }: GroupOptions = {},
): TableLine<Row>[] {
  const lines: { record: object; rows: Row[]; isGroup: boolean }[] = [];
  const groups = new Map<unknown, Row[]>();
  for (const record of data) {
    const children = fieldOf(record, '_children') as Row[] | undefined;
    const value = groupKey && fieldOf(record, groupKey);
    if (children?.length) lines.push({ record, rows: children, isGroup: true });
    else if (groups.has(value)) groups.get(value)!.push(record as Row);
    else {
      const line = { record, rows: [record as Row], isGroup: value !== undefined };
      if (line.isGroup) groups.set(value, line.rows);
      lines.push(line);
    }
  }
  let count = 0;
  return lines.map((line) => {
    const _index = count;
    count += line.rows.length;
    return { ...line, _index };
  });
}
