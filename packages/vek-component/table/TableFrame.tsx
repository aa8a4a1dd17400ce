import { observer } from 'mobx-react-lite';
import { type ReactElement, type ReactNode, useCallback, useMemo, useState } from 'react';
import { PixelRatio, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { scrollBarWidth } from '../list/scrollBarWidth';
import type { FlatRefreshListProps } from '../refresh-list/RefreshListView';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';
import { Seperate } from './Seperate';
import { Pinned, TableScroller } from './TableScroller';
import { type ColumnLayout, type FixedSide, layOutTable, type TableLayout } from './tableLayout';

/** What every table passes on to its list. */
export interface TableListProps
  extends Pick<
    FlatRefreshListProps<unknown>,
    | 'refreshState'
    | 'onHeaderRefresh'
    | 'onFooterRefresh'
    | 'onEndReachedThreshold'
    | 'footerNoMoreDataText'
    | 'contentContainerStyle'
    | 'listRef'
  > {
  ListEmptyComponent?: ReactElement;
  /** False renders all rows at their full height, for a short table inside a page that scrolls. */
  scrollEnabled?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

interface TableFrameProps<Row, Column> extends TableListProps {
  columns: readonly Column[];
  data: readonly Row[];
  /** Least heights, at the normal font size. */
  headerHeight: number;
  rowHeight: number;
  keyOf(row: Row, index: number): string;
  renderHead(column: Column, position: number): ReactNode;
  /** Rows re-render when this function, `columns` or `onRowPress` changes. */
  renderCell(column: Column, row: Row, index: number, position: number): ReactNode;
  /** Must be opaque, because the other columns scroll under the fixed ones. */
  colorOf?(row: Row, index: number): string | undefined;
  isPressable?(row: Row): boolean;
  onRowPress?(row: Row, index: number): void;
}

const HEADER_COLOR = '#FAFAFA';

/**
 * The layout and scrolling of all tables. A row is one element that includes its fixed cells, so the blocks cannot
 * drift apart.
 */
export function TableFrame<Row, Column extends ColumnLayout>({
  columns,
  data,
  headerHeight,
  rowHeight,
  keyOf,
  renderHead,
  renderCell,
  colorOf,
  isPressable,
  onRowPress,
  ListEmptyComponent,
  scrollEnabled = true,
  style,
  testID,
  ...listProps
}: TableFrameProps<Row, Column>) {
  const styles = useKitStyles(getStyles);
  const { colors, fontFunScaling } = useKitTheme();
  const [viewportWidth, setViewportWidth] = useState(0);
  const fontScale = Math.max(1, (fontFunScaling(100) / 100) * PixelRatio.getFontScale());
  const layout = useMemo(
    () => layOutTable(columns, viewportWidth, fontScale),
    [columns, viewportWidth, fontScale],
  );

  const renderItem = ({ item, index }: { item: Row; index: number }) => (
    <TableRow
      layout={layout}
      row={item}
      index={index}
      isLast={index === data.length - 1}
      minHeight={fontFunScaling(rowHeight)}
      color={colorOf?.(item, index) ?? colors.primaryBackgroundColor}
      renderCell={renderCell}
      onPress={isPressable?.(item) === false ? undefined : onRowPress}
    />
  );
  // The empty view and the paging footer are centred in the viewport, not across all columns.
  const wrapNotice = useCallback(
    (notice: ReactNode) => (
      <Pinned side="left" style={viewportWidth > 0 && { width: viewportWidth }}>
        {notice}
      </Pinned>
    ),
    [viewportWidth],
  );
  const empty = ListEmptyComponent && wrapNotice(ListEmptyComponent);

  return (
    <View
      testID={testID}
      style={[styles.table, scrollEnabled && styles.filling, style]}
      onLayout={({ nativeEvent }) =>
        setViewportWidth(Math.max(0, nativeEvent.layout.width - (scrollEnabled ? scrollBarWidth() : 0)))
      }
    >
      <TableScroller
        contentWidth={layout.width}
        viewportWidth={viewportWidth}
        header={
          <View
            style={[
              styles.row,
              styles.last,
              { minHeight: fontFunScaling(headerHeight), backgroundColor: HEADER_COLOR },
            ]}
          >
            {blocksOf(layout, HEADER_COLOR, renderHead)}
          </View>
        }
        list={
          scrollEnabled
            ? {
                ...listProps,
                data,
                renderItem,
                keyExtractor: keyOf,
                ListEmptyComponent: empty,
                wrapFooter: wrapNotice,
              }
            : undefined
        }
      >
        {!scrollEnabled &&
          (data.length
            ? data.map((item, index) => <View key={keyOf(item, index)}>{renderItem({ item, index })}</View>)
            : empty)}
      </TableScroller>
    </View>
  );
}

function blocksOf<Column>(
  layout: TableLayout<Column>,
  backgroundColor: string,
  render: (column: Column, position: number) => ReactNode,
) {
  const cellsOf = (block: FixedSide | 'middle') =>
    layout[block].map(({ column, position, _realWidth }) => (
      <View key={position} style={{ width: _realWidth }}>
        {render(column, position)}
      </View>
    ));
  const pinned = (side: FixedSide) =>
    layout[side].length > 0 && (
      <Pinned side={side} style={{ flexDirection: 'row', backgroundColor }}>
        {cellsOf(side)}
        {layout.width > layout.viewportWidth && <Seperate position={side} />}
      </Pinned>
    );
  return (
    <>
      {pinned('left')}
      {cellsOf('middle')}
      {pinned('right')}
    </>
  );
}

interface TableRowProps<Row, Column> extends Pick<TableFrameProps<Row, Column>, 'renderCell'> {
  layout: TableLayout<Column>;
  row: Row;
  index: number;
  isLast: boolean;
  minHeight: number;
  color: string;
  onPress?(row: Row, index: number): void;
}

/** An observer, so that a column's `render` may read a store. */
const TableRow = observer(function TableRow<Row, Column>(props: TableRowProps<Row, Column>) {
  const { layout, row, index, isLast, minHeight, color, renderCell, onPress } = props;
  const styles = useKitStyles(getStyles);
  const style = [
    styles.row,
    index > 0 && styles.following,
    isLast && styles.last,
    { minHeight, backgroundColor: color },
  ];
  const cells = blocksOf(layout, color, (column, position) => renderCell(column, row, index, position));
  // No button role, because cells may hold buttons.
  return onPress ? (
    <Pressable style={style} onPress={() => onPress(row, index)}>
      {cells}
    </Pressable>
  ) : (
    <View style={style}>{cells}</View>
  );
});

const getStyles = ({ colors }: KitTheme) =>
  StyleSheet.create({
    table: { overflow: 'hidden', backgroundColor: colors.primaryBackgroundColor },
    filling: { flex: 1 },
    row: { flexDirection: 'row' },
    last: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.divideLineColor },
    // At the top, because a row whose height is no whole number of pixels is partly covered by the next one.
    following: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.divideLineColor },
  });
