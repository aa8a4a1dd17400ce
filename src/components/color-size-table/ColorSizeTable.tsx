/*
 * Draws grouped rows as two views side by side: the group names with the fixed columns, and a
 * sideways scroll view with the remaining ones. Column widths are worked out first, from titles,
 * figures and the measured table width, and head and body share them so that they line up.
 * Scrolling the body sideways moves the head through the two refs. Figures are formatted, then
 * masked, then styled by their sign. With `onFooterRefresh` the rows also get a vertical scroll
 * view, whose events feed the check for more groups.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { textWidth, widestWord } from '@client/base/theme/fitText';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { EText } from '@client/vek-component/text/EText';
import { type ReactNode, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  Pressable,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type ColorGroup, cutGroups, ROW_HEIGHT } from './colorGroups';
import { collectMaskedFields, maskValue } from './dataAuthMask';

export interface TableColumn {
  title: string;
  /**
   * The field to read, and also the React key of the cell, so it must be unique among the columns.
   */
  key: string;
  /** Written after each value. */
  unit?: string;
}

export interface ColorSizeTableProps<Row> {
  dataList: readonly ColorGroup<Row>[];
  /** The first column is read from the group, the second names the size, and the others are figures. */
  tabData: readonly TableColumn[];
  /** Its `width` is the least width of a figure's column. */
  cellStyle?: StyleProp<ViewStyle>;
  /** How many leading columns stay when the table scrolls sideways. */
  fixedLeftIndex?: number;
  /**
   * Turns off scaling for the texts and the column widths together, since one without the other
   * would cut the text or waste room.
   */
  fixedFontsSize?: boolean;
  /** The column whose figures are emphasised. */
  keyFields?: string;
  /** Replaces the text of a figure. */
  formatFigure?(value: string | number): string | number;
  onItemClick?(row: Row): void;
  /** With it the table scrolls under its head and asks for more groups near its end. Without it the host scrolls. */
  onFooterRefresh?(): void;
  containerStyle?: StyleProp<ViewStyle>;
  /** The bar with the arrows that scroll sideways. */
  actionBarStyle?: StyleProp<ViewStyle>;
  /** The text style of a colour or size that was removed from the style. */
  cellDelColorSizeStyle?: StyleProp<TextStyle>;
  /** The index of the last group to render, and of the last row within it. */
  sectionNum?: number;
  rowNumber?: number;
}

/**
 * Unlike the other columns, this one does not widen for its content; long names wrap and are cut.
 */
const NAME_WIDTH = 72;
const SIZE_WIDTH = 48;
const FIGURE_WIDTH = 66;
const CELL_PADDING = 8;
const HEAD_HEIGHT = 36;

/**
 * Reads a field that the type need not declare. Null, a missing field, a missing key or an object
 * becomes an empty string, which is drawn as a blank cell, while 0 stays 0.
 */
function fieldOf(record: object, key: string | undefined): string | number {
  const value: unknown = key && Reflect.get(record, key);
  return typeof value === 'string' || typeof value === 'number' ? value : '';
}

/** Rows grouped by colour, with the colour in a left column that spans its rows. */
export function ColorSizeTable<Row extends object>(props: ColorSizeTableProps<Row>) {
  const { tabData, fixedLeftIndex = 2, fixedFontsSize, onItemClick, onFooterRefresh } = props;
  const { t } = useTranslation();
  const { fonts, fontFunScaling } = useTheme();
  const styles = useStyles(getStyles);
  const head = useRef<ScrollView>(null);
  const body = useRef<ScrollView>(null);
  // A single object that lives as long as the component and is changed in place, so scroll and
  // layout events cause no render. `askedAt` is the number of groups at the last request, and -1
  // equals no such number.
  const paging = useRef({ viewHeight: 0, contentHeight: 0, askedAt: -1 }).current;
  // 0 until the first layout. The share of the room is then negative, so widths rest on the
  // content, and no arrows show.
  const [tableWidth, setTableWidth] = useState(0);

  // Masking, widths and paging below work on the cut groups, thus only on what is rendered.
  const groups = cutGroups(props.dataList, props.sectionNum, props.rowNumber);
  const masked = collectMaskedFields(groups.flatMap(({ children }) => children));
  // From here on `columns[0]` is the size and what follows it are figures.
  const [colorColumn, ...columns] = tabData;
  const scale = (width: number) => (fixedFontsSize ? width : fontFunScaling(width));
  // The style may be a nested array. Only a number is used as the least width; a percentage falls
  // back to the width of the titles.
  const wanted = StyleSheet.flatten(props.cellStyle)?.width;
  const nameWidth = scale(NAME_WIDTH);
  // A title wraps between words only.
  const widthFor = (least: number, titled: readonly TableColumn[]) =>
    scale(
      Math.max(
        least,
        ...titled.map(({ title }) => Math.ceil(widestWord(title, fonts.sizeSm)) + 2 * CELL_PADDING),
      ),
    );
  const sizeWidth = widthFor(SIZE_WIDTH, columns.slice(0, 1));
  // A missing value stays blank, without its unit. Otherwise `formatFigure` sees the raw value,
  // the thousands separators come next and the unit last.
  const figureText = (row: Row, { key, unit = '' }: TableColumn) => {
    const value = fieldOf(row, key);
    return value === '' ? '' : numberUtil.toThousands(props.formatFigure?.(value) ?? value) + unit;
  };
  // Measures each figure before masking. The font size must stay that of `styles.value`, or
  // figures could be cut.
  const widthsOfFigures = groups.flatMap(({ children }) =>
    children.flatMap((row) =>
      columns.slice(1).map((column) => textWidth(figureText(row, column), fonts.font14)),
    ),
  );
  // One padding is enough here, as cells are padded on the right only. The 0 covers a table
  // without rows, where `Math.max` would give -Infinity.
  const leastFigureWidth = scale(Math.ceil(Math.max(0, ...widthsOfFigures)) + CELL_PADDING);
  // Unscaled, a table of 375 leaves 375 - 72 - 48 = 255. Three figure columns share it at 85 each.
  // Five would get 51, less than the 66 they need at least, so they take 330 and the table
  // overflows.
  const figuresRoom = tableWidth - nameWidth - sizeWidth;
  // All figure columns share one width, the largest of these three. Rounding the share down keeps
  // columns that just fit from counting as an overflow.
  const figureWidth = Math.max(
    leastFigureWidth,
    typeof wanted === 'number' ? wanted : widthFor(FIGURE_WIDTH, columns.slice(1)),
    Math.floor(figuresRoom / Math.max(1, columns.length - 1)),
  );
  const overflows = tableWidth > 0 && figureWidth * (columns.length - 1) > figuresRoom;
  // `fixedLeftIndex` counts the group column too: 2 keeps the size beside it, while 1 or 0 leaves
  // just the group column in place.
  const fixed = columns.slice(0, Math.max(0, fixedLeftIndex - 1));
  const moving = columns.slice(fixed.length);
  const removed = [styles.removed, props.cellDelColorSizeStyle];

  // Serves the head and the body, which keeps their widths equal. The computed width stands last
  // so that it overrides the one in `cellStyle`. The size column is recognised by identity, so
  // callers must pass the objects of `columns`, not copies.
  const cell = (column: TableColumn, text: ReactNode, style: StyleProp<TextStyle>) => {
    const isSize = column === columns[0];
    return (
      <View
        key={column.key}
        style={[styles.cell, props.cellStyle, { width: isSize ? sizeWidth : figureWidth }]}
      >
        <EText disableScale={fixedFontsSize} numberOfLines={2} style={[!isSize && styles.figure, style]}>
          {text}
        </EText>
      </View>
    );
  };

  const valueCell = (row: Row, column: TableColumn) => {
    const value = fieldOf(row, column.key);
    if (column === columns[0])
      return cell(column, value, [styles.value, Reflect.get(row, 'delFlag') && removed]);
    const figure = figureText(row, column);
    const text = maskValue(masked, column.key, figure);
    // A masked figure gets the sign 1, which selects neither colour, so the look does not reveal
    // that it is zero or negative. Text that is no number gives NaN, which also matches neither.
    const sign = text === figure ? Math.sign(Number(value)) : 1;
    // The order matters: `zero` comes after `key` and takes back its bold weight.
    const look = [
      column.key === props.keyFields && styles.key,
      sign === 0 && styles.zero,
      sign < 0 && styles.negative,
    ];
    return cell(column, text, [styles.value, look]);
  };

  // Runs once for the fixed and once for the moving columns of a group. Both halves of a row get
  // the same handler, so a press works on either side.
  const rowsOf = (group: ColorGroup<Row>, shown: readonly TableColumn[]) =>
    group.children.map((row, index) => (
      <Pressable
        // biome-ignore lint/suspicious/noArrayIndexKey: rows have no common id, and hold no state
        key={index}
        disabled={!onItemClick}
        style={styles.row}
        onPress={() => onItemClick?.(row)}
      >
        {shown.map((column) => valueCell(row, column))}
      </Pressable>
    ));

  // Both sides are built through this, so their stripes and borders fall at the same heights. A
  // group without rows draws nothing on either side.
  const bands = (content: (group: ColorGroup<Row>) => ReactNode) =>
    groups.map(
      (group, index) =>
        group.children.length > 0 && (
          <View key={group.colorid ?? index} style={[styles.band, index % 2 === 1 && styles.oddBand]}>
            {content(group)}
          </View>
        ),
    );

  const colorCell = (group: ColorGroup<Row>) => {
    const name = fieldOf(group, colorColumn?.key);
    // A subtitle equal to the name is dropped. That also keeps the keys unique and lets the
    // comparisons with `lines[0]` below tell the two lines apart.
    const lines = [name, group.subTitle === name ? '' : group.subTitle].filter(Boolean);
    // The height is that of all rows of the group, so the name spans them and the next group
    // starts level with its rows.
    return (
      <View style={[styles.color, { width: nameWidth, height: group.children.length * ROW_HEIGHT }]}>
        {lines.map((line) => (
          <EText
            key={line}
            disableScale={fixedFontsSize}
            numberOfLines={Math.min(3, group.children.length + 1)}
            style={[
              styles.colorName,
              line !== lines[0] && styles.subTitle,
              line === lines[0] && group.delFlag && removed,
            ]}
          >
            {line}
          </EText>
        ))}
      </View>
    );
  };

  // The head follows the body without animation, as an animated scroll would trail behind the
  // finger.
  const rows = (
    <View style={styles.across}>
      <View>
        {bands((group) => (
          <View style={styles.across}>
            {colorCell(group)}
            <View>{rowsOf(group, fixed)}</View>
          </View>
        ))}
      </View>
      <ScrollView
        ref={body}
        horizontal
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) =>
          head.current?.scrollTo({ x: nativeEvent.contentOffset.x, animated: false })
        }
      >
        <View>{bands((group) => rowsOf(group, moving))}</View>
      </ScrollView>
    </View>
  );

  /** Asks once per length of the list, also when the first groups do not fill the view. */
  const askNearEnd = (event?: NativeScrollEvent) => {
    // The length still hidden below the view. With a view of 600 and a content of 2000, an offset
    // of 1000 leaves 400 and asks nothing; at 1100 the 300 left is half a view, and it asks.
    // Without an event the offset counts as 0.
    const rest = paging.contentHeight - paging.viewHeight - (event?.contentOffset.y ?? 0);
    if (!paging.viewHeight || rest > paging.viewHeight / 2 || paging.askedAt === groups.length) return;
    // Set before the call, so that further scroll events do not repeat the request while the
    // groups are on their way.
    paging.askedAt = groups.length;
    onFooterRefresh?.();
  };

  return (
    <View
      style={[styles.table, onFooterRefresh && styles.fill, props.containerStyle]}
      onLayout={({ nativeEvent }) => setTableWidth(nativeEvent.layout.width)}
    >
      <View style={styles.head}>
        <EText
          disableScale={fixedFontsSize}
          numberOfLines={2}
          style={[styles.title, styles.colorTitle, { width: nameWidth }]}
        >
          {colorColumn?.title}
        </EText>
        {fixed.map((column) => cell(column, column.title, styles.title))}
        <ScrollView ref={head} horizontal scrollEnabled={false} showsHorizontalScrollIndicator={false}>
          {moving.map((column) => cell(column, column.title, styles.title))}
        </ScrollView>
      </View>
      {onFooterRefresh ? (
        <ScrollView
          testID="color_size_rows"
          scrollEventThrottle={100}
          onScroll={({ nativeEvent }) => askNearEnd(nativeEvent)}
          onLayout={({ nativeEvent }) => {
            paging.viewHeight = nativeEvent.layout.height;
            askNearEnd();
          }}
          onContentSizeChange={(_, height) => {
            paging.contentHeight = height;
            // Rows added to the last group change the height but not the number of groups. Without
            // this reset the list could not ask again after such a page.
            paging.askedAt = -1;
            askNearEnd();
          }}
        >
          {rows}
        </ScrollView>
      ) : (
        rows
      )}
      {overflows && (
        <View style={[styles.arrows, props.actionBarStyle]}>
          <HeaderIcon
            name="back"
            label={t('firstColumns')}
            onPress={() => body.current?.scrollTo({ x: 0 })}
          />
          <HeaderIcon name="open" label={t('lastColumns')} onPress={() => body.current?.scrollToEnd()} />
        </View>
      )}
    </View>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    table: { backgroundColor: colors.primaryBackgroundColor },
    fill: { flex: 1 },
    across: { flexDirection: 'row' },
    head: {
      minHeight: HEAD_HEIGHT,
      flexDirection: 'row',
      alignItems: 'center',
      borderBottomWidth: 1,
      borderBottomColor: colors.divideLineColor,
    },
    title: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    colorTitle: { flexShrink: 0, textAlign: 'center' },
    band: { borderBottomWidth: 1, borderBottomColor: colors.divideLineColor },
    oddBand: { backgroundColor: colors.primaryGroupBackgroundColor },
    color: {
      paddingHorizontal: 4,
      gap: 3,
      alignItems: 'center',
      justifyContent: 'center',
      overflow: 'hidden',
    },
    colorName: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor, textAlign: 'center' },
    subTitle: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    // Fixed and scrolling columns are separate views, which line up only at a fixed height.
    row: { height: ROW_HEIGHT, flexDirection: 'row' },
    cell: { paddingRight: CELL_PADDING, justifyContent: 'center' },
    figure: { textAlign: 'right', fontVariant: ['tabular-nums'] },
    value: { fontSize: fonts.font14, color: colors.primaryInfoColor },
    key: { fontWeight: '600' },
    zero: { color: colors.tertiaryInfoColor, fontWeight: '400' },
    negative: { color: colors.greenColor },
    removed: { textDecorationLine: 'line-through', color: colors.depthBtnBgcColor },
    arrows: { flexDirection: 'row', justifyContent: 'flex-end' },
  });
