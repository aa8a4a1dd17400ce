import { type ReactNode, useMemo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';
import { fieldOf, type GroupOptions, groupRows, type TableLine, type TableRecord } from './groupRows';
import { TableCell } from './TableCell';
import { TableFrame, type TableListProps } from './TableFrame';
import { TableHead } from './TableHead';
import type { Align, ColumnLayout } from './tableLayout';

export interface TableColumn<Row> extends ColumnLayout {
  /** The field that the cell shows. */
  key: string;
  title?: ReactNode;
  /** Centred by default. */
  align?: Align;
  /** One cell for a whole group, showing its first row. Any such column turns the merge mode on. */
  mergeOnGroup?: boolean;
  /** `index` counts within the group. A merged cell gets the group's first row. */
  render?(cell: { item: Row; index: number; isGroup?: boolean }): ReactNode;
}

export interface TableProps<Row> extends TableListProps {
  columns: readonly TableColumn<Row>[];
  data: readonly TableRecord<Row>[];
  groupOptions?: GroupOptions;
  rowHeight?: number;
  headerHeight?: number;
  /** In a group, `index` counts within the group; in merge mode, within the rows of all groups. */
  onRowClick?(row: { data: Row; index: number }): void;
}

/** A table with fixed columns whose rows can be grouped. The first column spans its group. */
export function Table<Row extends object>({
  data,
  groupOptions = {},
  rowHeight = 44,
  headerHeight = 32,
  onRowClick,
  ...frame
}: TableProps<Row>) {
  const { groupKey } = groupOptions;
  const valueKey = groupOptions.valueKey ?? groupKey;
  const styles = useKitStyles(getStyles);
  const { fontFunScaling } = useKitTheme();
  const lines = useMemo(() => groupRows<Row>(data, { groupKey }), [data, groupKey]);
  const isMerging = frame.columns.some(({ mergeOnGroup }) => mergeOnGroup);

  function renderCell(column: TableColumn<Row>, line: TableLine<Row>, lineIndex: number, position: number) {
    const { key, align = 'center', render } = column;
    const contentOf = (item: Row, index: number) =>
      render ? render({ item, index }) : (fieldOf(item, key) as ReactNode);
    const first = line.rows[0]!;
    if (!line.isGroup) return <TableCell align={align}>{contentOf(first, lineIndex)}</TableCell>;

    const showsGroup = position === 0 || (isMerging && key === groupKey);
    if (showsGroup || column.mergeOnGroup) {
      const value = showsGroup ? fieldOf(line.record, valueKey ?? key) : fieldOf(first, key);
      return (
        <TableCell align={align} numberOfLines={1} ellipsizeMode="middle" style={styles.merged}>
          {render ? render({ item: first, index: 0, isGroup: true }) : (value as ReactNode)}
        </TableCell>
      );
    }
    // A fixed height keeps the cells of one row level across the columns.
    const height = fontFunScaling(rowHeight);
    const Box = onRowClick ? Pressable : View;
    return line.rows.map((item, index) => (
      <Box
        key={index}
        style={[{ height }, index > 0 && styles.following]}
        onPress={() => onRowClick?.({ data: item, index: isMerging ? line._index + index : index })}
      >
        <TableCell align={align}>{contentOf(item, index)}</TableCell>
      </Box>
    ));
  }

  return (
    <TableFrame
      {...frame}
      data={lines}
      headerHeight={headerHeight}
      rowHeight={rowHeight}
      keyOf={(_, index) => String(index)}
      renderHead={({ title, align = 'center' }) =>
        typeof title === 'string' ? (
          <TableHead title={title} align={align} />
        ) : (
          <TableCell align={align}>{title}</TableCell>
        )
      }
      renderCell={renderCell}
      isPressable={({ isGroup }) => !isGroup}
      onRowPress={onRowClick && (({ rows }, index) => onRowClick({ data: rows[0]!, index }))}
    />
  );
}

/** The kit's name for the same table. */
export const FixedColumnTable = Table;

const getStyles = ({ colors }: KitTheme) =>
  StyleSheet.create({
    merged: {
      borderLeftWidth: StyleSheet.hairlineWidth,
      borderRightWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
    },
    following: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.divideLineColor },
  });
