/*
 * Turns rows of loosely typed cells into a table with a fixed head, coloured ranks, goods cells
 * and plain texts. The component works out column widths, one row height and the table's height,
 * then hands them to `TableFrame` with callbacks that draw each head and cell. Presses travel back
 * to the caller as the head, the cell with its position, or the row index. No sort state is kept
 * here: a pressed head is only reported, and the arrow follows the head objects passed in.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { TableCell } from '@client/vek-component/table/TableCell';
import { TableFrame, type TableListProps } from '@client/vek-component/table/TableFrame';
import { TableHead } from '@client/vek-component/table/TableHead';
import { type Align, DEFAULT_COLUMN_WIDTH, figuresWidth } from '@client/vek-component/table/tableLayout';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { getSplitStyles } from '@/components/split-view/splitStyles';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import { UserStore } from '@/core/session/UserStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type GoodsCell, GoodsTableCell } from './GoodsTableCell';

export interface ListTableHead {
  title: string;
  /** Only a head that has one can be pressed. */
  sortField?: string;
  selected?: boolean;
  /** 1: descending. */
  sortfieldOrder?: 0 | 1;
  sortHidden?: boolean;
  /** Of the whole column. */
  align?: Align;
}

export interface TextCell extends Pick<TextStyle, 'color' | 'fontWeight'> {
  title?: string | number;
}

export type ListTableCell = string | number | TextCell | GoodsCell | null | undefined;
type Cells = readonly ListTableCell[];

export interface ListTableViewProps extends Omit<TableListProps, 'style' | 'scrollEnabled'> {
  /**
   * The heads decide how many columns there are. `widthArr` and the cells of each row are matched
   * to them by position.
   */
  tableHead: readonly ListTableHead[];
  widthArr: readonly number[];
  dataList: readonly Cells[];
  /** The first column shows the rank in place of its cell. True by default. */
  showCellIndex?: boolean;
  cellStyle?: StyleProp<ViewStyle>;
  /** Renders the cells other than ranks and goods. */
  renderCellItem?(cell: ListTableCell, row: number, column: number): ReactNode;
  onTouchHeadSortItem?(head: ListTableHead): void;
  onTouchCellItem?(cell: ListTableCell, row: number, column: number): void;
  itemClick?(row: number): void;
  /** The row's key in a split view. */
  getRowKey?(row: number): string | number | undefined;
  viewStyle?: StyleProp<ViewStyle>;
  /** Fills the available height. */
  flexLayout?: boolean;
  /** False shows all rows, for a page that scrolls itself. */
  flatlistScrollEnabled?: boolean;
}

const HEADER_HEIGHT = 44;
/**
 * Badge colours for positions 0 to 3; later ranks have no badge.
 */
const RANK_COLORS = ['#FF5050', '#FF5500', '#FFB366', '#999'];

/**
 * The null check must come before `in`, because `typeof null` is 'object' and `in` throws on null.
 */
const isGoods = (cell: ListTableCell): cell is GoodsCell =>
  typeof cell === 'object' && cell !== null && ('styleCode' in cell || 'styleName' in cell);

/**
 * `{ title: '60' }` gives '60'; plain values, null and undefined come back unchanged.
 */
const titleOf = (cell: ListTableCell) =>
  typeof cell === 'object' && cell && 'title' in cell ? cell.title : cell;

/** A ranking: rows of cells by position, under sortable heads. The caller keeps the sort. */
export const ListTableView = observer(function ListTableView({
  tableHead,
  widthArr,
  dataList,
  showCellIndex = true,
  cellStyle,
  renderCellItem,
  onTouchHeadSortItem,
  onTouchCellItem,
  itemClick,
  getRowKey,
  viewStyle,
  flexLayout,
  flatlistScrollEnabled = true,
  ...list
}: ListTableViewProps) {
  const theme = useTheme();
  const styles = useStyles(getStyles);
  const { pane, selectedKey } = useSplitPane();
  const { horizontalMode } = useGlobalData(UserStore);
  const { colors, fontFunScaling } = theme;

  // The first row sets the height for all rows, so goods must already appear there to get the
  // taller 54. An empty list gets 40.
  const rowHeight = dataList[0]?.some(isGoods) ? 54 : 40;
  const mostHeight = horizontalMode ? 300 : 400;
  // Before scaling, 3 plain rows need 44 + 3 * 40 = 164 and 20 rows need 844. The second exceeds
  // the limit of 400, or 300 in horizontal mode, so the table scrolls inside it. An empty list
  // takes the whole limit.
  const fullHeight = fontFunScaling(HEADER_HEIGHT + dataList.length * rowHeight);
  // A recycling list needs a definite height.
  const size = { flex: 0, flexBasis: dataList.length ? Math.min(fullHeight, mostHeight) : mostHeight };

  // Only right-aligned columns grow with their content: if the given width is 80 and the widest
  // value needs 95, the column gets 95. A column missing from `widthArr` starts from the default
  // width.
  const widthOf = ({ align }: ListTableHead, column: number) => {
    const width = widthArr[column] ?? DEFAULT_COLUMN_WIDTH;
    if (align !== 'right') return width;
    const texts = dataList.map((cells) => titleOf(cells[column]));
    return Math.max(width, figuresWidth(texts, theme.fonts.sizeAssist));
  };

  function colorOf(_: Cells, row: number) {
    // The key becomes a string because the comparison with `selectedKey` is strict: a row key of 7
    // matches '7'. A row without a key gives '', which the check below excludes, so it is never
    // highlighted as selected.
    const key = String(getRowKey?.(row) ?? '');
    if (pane === 'left' && key && key === selectedKey) {
      return getSplitStyles(theme).splitSelectedSwipeContent.backgroundColor;
    }
    return row % 2 ? colors.primaryGroupBackgroundColor : colors.primaryBackgroundColor;
  }

  function renderCell(
    { head }: { head: ListTableHead; width?: number },
    cells: Cells,
    row: number,
    column: number,
  ) {
    const cell = cells[column];
    // Stays undefined without `onTouchCellItem`, and that makes the cell a plain view whose press
    // goes to the row.
    const onPress = onTouchCellItem && (() => onTouchCellItem(cell, row, column));
    // Comes before the check for empty cells, so a row whose first cell is null still shows its
    // rank.
    if (showCellIndex && column === 0)
      return (
        <Touch onPress={onPress}>
          <Rank position={row} />
        </Touch>
      );
    // `renderCellItem` is therefore never called with null or undefined, while 0 and '' still
    // reach it.
    if (cell === undefined || cell === null) return null;
    if (isGoods(cell)) {
      return (
        <TableCell>
          <GoodsTableCell cell={cell} onPress={onPress} />
        </TableCell>
      );
    }
    if (renderCellItem) return renderCellItem(cell, row, column);
    // What remains of a text cell besides its title, such as `color` and `fontWeight`, becomes the
    // text style. A plain value such as '70' is wrapped to take the secondary colour.
    const { title, ...look } =
      typeof cell === 'object' ? cell : { title: cell, color: colors.secondaryInfoColor };
    return (
      <Touch onPress={onPress}>
        <TableCell align={head.align} style={cellStyle} textStyle={look}>
          {title}
        </TableCell>
      </Touch>
    );
  }

  // `list` is spread after the first two props and before the others, so a caller can replace the
  // end threshold and the footer text but not what is computed here. The computed height applies
  // only if the table scrolls itself and `flexLayout` is off; `viewStyle` comes last and can
  // override it.
  return (
    <TableFrame
      onEndReachedThreshold={0.1}
      footerNoMoreDataText=""
      {...list}
      columns={tableHead.map((head, column) => ({ head, width: widthOf(head, column) }))}
      data={[...dataList]}
      scrollEnabled={flatlistScrollEnabled}
      style={[styles.table, flatlistScrollEnabled && !flexLayout && size, viewStyle]}
      headerHeight={HEADER_HEIGHT}
      rowHeight={rowHeight}
      keyOf={(_, row) => String(row)}
      colorOf={colorOf}
      renderHead={({ head }, column) => {
        // An arrow needs a selected head with a sort field that isn't hidden. Order 1 points down;
        // 0 or a missing order points up.
        const hasArrow = head.selected && head.sortField && !head.sortHidden;
        const direction = head.sortfieldOrder === 1 ? 'down' : 'up';
        return (
          <TableHead
            title={head.title}
            align={showCellIndex && column === 0 ? 'center' : head.align}
            selected={head.selected}
            arrow={hasArrow ? direction : undefined}
            style={cellStyle}
            onPress={head.sortField ? () => onTouchHeadSortItem?.(head) : undefined}
          />
        );
      }}
      renderCell={renderCell}
      onRowPress={itemClick && ((_, row) => itemClick(row))}
    />
  );
});

/** Without `onPress`, a press goes to the row. */
function Touch({ onPress, children }: { onPress?(): void; children: ReactNode }) {
  const styles = useStyles(getStyles);
  // Same choice as in `GoodsTableCell`: a `Pressable` without a handler would still swallow the
  // row's press.
  const Box = onPress ? Pressable : View;
  return (
    <Box style={styles.touch} onPress={onPress}>
      {children}
    </Box>
  );
}

function Rank({ position }: { position: number }) {
  const styles = useStyles(getStyles);
  // Position 3 shows 4 on the last colour. Position 4 finds undefined and shows a plain 5.
  const backgroundColor = RANK_COLORS[position];
  return (
    <EText style={[styles.rank, backgroundColor !== undefined && { backgroundColor, color: '#fff' }]}>
      {position + 1}
    </EText>
  );
}

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    table: { borderBottomLeftRadius: radius.radiusCard, borderBottomRightRadius: radius.radiusCard },
    touch: { flexGrow: 1, flexShrink: 1, justifyContent: 'center' },
    rank: {
      minWidth: 15,
      alignSelf: 'center',
      borderRadius: 2,
      textAlign: 'center',
      fontSize: fonts.sizeIcontext,
      color: colors.primaryInfoColor,
    },
  });
