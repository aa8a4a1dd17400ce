import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { type ReactNode, useCallback, useMemo } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { useKitTheme } from '../theme/useKitTheme';
import { pressColumn, type SortableColumn } from './columnSort';
import { TableCell } from './TableCell';
import { TableFrame, type TableListProps } from './TableFrame';
import { TableHead } from './TableHead';
import { type Align, type ColumnLayout, DEFAULT_COLUMN_WIDTH, figuresWidth } from './tableLayout';

export interface TableViewColumn<Row> extends SortableColumn, ColumnLayout {
  title: string;
  disableSort?: boolean;
  /** Sortable, but without an arrow. */
  sortHidden?: boolean;
  /** Right-aligned, with thousands separators, and green if negative. */
  isFigure?: boolean;
  align?: Align;
  /** By default a cell shows `dataIndex` of the row's `tableData`, or of the row itself. */
  render?(row: Row, index: number): ReactNode;
}

export interface TableViewProps<Row> extends TableListProps {
  /** Rows are identified by their `key`, or by position. */
  data: readonly Row[];
  columns: readonly TableViewColumn<Row>[];
  /** How many columns stay at each edge. */
  fixedLeftColumn?: number;
  fixedRightColumn?: number;
  /** Hides the row numbers before the left columns. */
  hideIndex?: boolean;
  rowHeight?: number;
  /** The caller advances the sort itself. */
  onSortChange?(column: TableViewColumn<Row>): void;
  /** Without `onSortChange`: receives the columns with the next sort, and `onHeaderRefresh` follows. */
  onColumnsChange?(columns: TableViewColumn<Row>[], change: { sortValue: string; sortMode?: 0 | 1 }): void;
  /** Replaces the head of the last right column with a filter button. */
  onFilterClick?(): void;
  /** Keep it stable: rows re-render when it changes. */
  onRowClick?(row: Row, index: number): void;
}

const INDEX_WIDTH = 48;

const alignOf = ({ align, isFigure }: Pick<TableViewColumn<never>, 'align' | 'isFigure'>) =>
  align ?? (isFigure ? 'right' : 'left');

function fieldOf(row: object, field: string): ReactNode {
  const { tableData = row } = row as { tableData?: object };
  return (tableData as Record<string, ReactNode>)[field];
}

const figureText = (content: ReactNode): ReactNode =>
  numberUtil.isNumber(content) ? numberUtil.toThousands(String(content)) : content;

// The position is part of the key, because a list's keys may repeat.
const keyOf = (row: object, index: number) => `${(row as { key?: unknown }).key}_${index}`;

/** A report table with sortable heads, paging, and columns that stay at the left and right edge. */
export function TableView<Row extends object>({
  columns,
  fixedLeftColumn = 0,
  fixedRightColumn = 0,
  hideIndex,
  rowHeight = 50,
  onSortChange,
  onColumnsChange,
  onFilterClick,
  onRowClick,
  ...frame
}: TableViewProps<Row>) {
  const { t } = useTranslation();
  const { colors, fonts } = useKitTheme();
  const indexTitle = t('rowNo');
  const { data } = frame;

  // A text, so that the columns stay the same while further rows load.
  const widthsOfFigures = useMemo(() => {
    const widthOf = ({ dataIndex }: TableViewColumn<Row>) =>
      figuresWidth(
        data.map((row) => figureText(fieldOf(row, dataIndex))),
        fonts.sizeAssist,
      );
    return columns.map((column) => (column.isFigure && !column.render ? widthOf(column) : 0)).join();
  }, [columns, data, fonts.sizeAssist]);

  const shown = useMemo(() => {
    const leastWidths = widthsOfFigures.split(',').map(Number);
    const wide = columns.map((column, position) => ({
      ...column,
      width: Math.max(column.width ?? DEFAULT_COLUMN_WIDTH, leastWidths[position] ?? 0),
    }));
    const placed = wide.map((column, position): TableViewColumn<Row> => {
      if (position < fixedLeftColumn) return { ...column, fixed: 'left' };
      return position >= columns.length - fixedRightColumn ? { ...column, fixed: 'right' } : column;
    });
    if (hideIndex || !fixedLeftColumn) return placed;
    const numbers: TableViewColumn<Row> = {
      dataIndex: '',
      title: indexTitle,
      width: INDEX_WIDTH,
      fixed: 'left',
      disableSort: true,
      render: (_, index) => index + 1,
    };
    return [numbers, ...placed];
  }, [columns, widthsOfFigures, fixedLeftColumn, fixedRightColumn, hideIndex, indexTitle]);

  function sortBy({ dataIndex }: TableViewColumn<Row>) {
    const position = columns.findIndex((column) => column.dataIndex === dataIndex);
    if (onSortChange) return onSortChange(columns[position]!);
    const next = pressColumn(columns, { dataIndex });
    const { selected, sortMode } = next[position]!;
    onColumnsChange?.(next, { sortValue: dataIndex, ...(selected && { sortMode }) });
    frame.onHeaderRefresh?.();
  }

  function renderHead(column: TableViewColumn<Row>, position: number) {
    const { title, selected, sortMode } = column;
    if (onFilterClick && fixedRightColumn > 0 && position === shown.length - 1) {
      return (
        <Pressable role="button" style={styles.filter} onPress={onFilterClick}>
          <TableCell align={alignOf(column)} textStyle={{ color: colors.blueColor }}>
            {t('filter')}
          </TableCell>
        </Pressable>
      );
    }
    if (column.disableSort || !(onSortChange || onColumnsChange)) {
      return <TableHead title={title} align={alignOf(column)} />;
    }
    const direction = sortMode === 1 ? 'down' : 'up';
    return (
      <TableHead
        title={title}
        align={alignOf(column)}
        selected={selected}
        arrow={column.sortHidden ? undefined : selected ? direction : 'both'}
        onPress={() => sortBy(column)}
      />
    );
  }

  const renderCell = useCallback(
    (column: TableViewColumn<Row>, row: Row, index: number) => {
      const content = column.render ? column.render(row, index) : fieldOf(row, column.dataIndex);
      // A unit may follow the number.
      const isNegative = column.isFigure && Number.parseFloat(String(content)) < 0;
      return (
        <TableCell align={alignOf(column)} textStyle={isNegative && { color: colors.greenColor }}>
          {column.isFigure ? figureText(content) : content}
        </TableCell>
      );
    },
    [colors],
  );

  return (
    <TableFrame
      {...frame}
      columns={shown}
      headerHeight={40}
      rowHeight={rowHeight}
      keyOf={keyOf}
      renderHead={renderHead}
      renderCell={renderCell}
      onRowPress={onRowClick}
    />
  );
}

const styles = StyleSheet.create({ filter: { flexGrow: 1 } });
