export interface SortableColumn {
  dataIndex: string;
  /** The server's sort field, if it is not `dataIndex`. */
  key?: string;
  selected?: boolean;
  /** 1: descending. */
  sortMode?: 0 | 1;
}

/** The columns after a press on a head, which goes from unsorted to ascending, descending and unsorted again. */
export function pressColumn<Column extends SortableColumn>(
  columns: readonly Column[],
  { dataIndex }: Pick<SortableColumn, 'dataIndex'>,
): Column[] {
  return columns.map((column) => {
    if (column.dataIndex !== dataIndex) return { ...column, selected: false, sortMode: 0 };
    if (!column.selected) return { ...column, selected: true, sortMode: 0 };
    return { ...column, selected: column.sortMode !== 1, sortMode: 1 };
  });
}

/** The selected column as request parameters. */
export function columnSortParams(columns: readonly SortableColumn[]): {
  sortField?: string;
  sortfieldOrder?: 0 | 1;
} {
  const chosen = columns.find(({ selected }) => selected);
  return chosen ? { sortField: chosen.key ?? chosen.dataIndex, sortfieldOrder: chosen.sortMode ?? 0 } : {};
}
