/*
 * Renders one colour of a style as a line of size cells between the colour name and the row's
 * sums. The window width and the number of sizes decide between two layouts: narrow columns under
 * a shared header, or wider cells that wrap and carry their own labels. Lines without a column
 * follow as labelled cells in either layout, then the remarks. The choice is made in each row
 * separately, so the rows of a style need equally many colorSkus for their cells to stand under
 * the first row's header.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { skuNames } from '@/billing/lines/lineText';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { remarksText } from '../../lines/billLine';
import type { ColorRow, GridCell } from '../../lines/listRows';
import { GoodsRowFrame } from './GoodsRowFrame';

/**
 * Width of the name and of the sums. The header's indent and the room for the cells are both
 * derived from it.
 */
const SIDE_WIDTH = 70;
/**
 * Limits before font scaling. Below the least width the header is given up and each cell takes the
 * labelled width.
 */
const CELL_WIDTH = { least: 34, most: 52, labelled: 52 };

interface SizeHeaderRowProps {
  /**
   * Lines in details are matched to colorSkus by object identity, so both lists must hold the same
   * objects; a copied line would show up twice.
   */
  row: ColorRow;
  /** The price of the row's lines, or their range. Absent when money may not be shown. */
  price?: string;
  /**
   * Without it the cells are disabled. The row itself has no press, so a cell is the only thing to
   * press.
   */
  onPressCell?(cell: GridCell): void;
  onDelete?(): void;
}

/**
 * One colour of a style with its sizes as columns. The style's first row also renders the size header. Sizes that
 * do not fit in one line wrap, each with its own label.
 */
export function SizeHeaderRow({ row, price, onPressCell, onDelete }: SizeHeaderRowProps) {
  const { t } = useTranslation();
  const { space, fontFunScaling } = useTheme();
  const styles = useStyles(getStyles);
  // The side width and the row's padding count on both sides: with a padding of 10, a window of
  // 390 leaves 390 - 2 * 80 = 230.
  const room = useWindowDimensions().width - 2 * (SIDE_WIDTH + space.hSpacingSm);
  // With unscaled fonts and a room of 230, five sizes get 46 each, while three would get 76 and
  // are held to 52. The || 1 avoids a division by zero for a row without sizes.
  const sharedWidth = Math.min(
    fontFunScaling(CELL_WIDTH.most),
    Math.floor(room / (row.colorSkus.length || 1)),
  );
  // Seven sizes in a room of 230 would get 32, less than the least 34, so the row changes to
  // labelled cells. A row without sizes has no header either.
  const hasHeader = row.colorSkus.length > 0 && sharedWidth >= fontFunScaling(CELL_WIDTH.least);
  // One width for all cells of the row, including the extra lines, so that wrapped cells still
  // form columns.
  const width = hasHeader ? sharedWidth : fontFunScaling(CELL_WIDTH.labelled);
  // A disabled size, or a second line of one size, has no column.
  const others = row.details.filter((line) => !row.colorSkus.includes(line));
  // Taken from all lines of the row, including those without a column.
  const remarks = remarksText(row.details);

  // Renders a size cell, with its size above the figure if labelled. The key includes skuIndex
  // because two lines may share a size. A skuIndex of -1 shows a blank instead of a number, yet
  // the cell can still be pressed and is passed to onPressCell.
  const renderCell = (cell: GridCell, isLabelled: boolean) => (
    <Pressable
      key={`${cell.mat_propdres_sizeid}_${cell.skuIndex}`}
      role="button"
      aria-label={t('labelValue', {
        label: skuNames(cell, ' '),
        value: cell.num,
      })}
      disabled={!onPressCell}
      style={[styles.cell, { width }]}
      onPress={() => onPressCell?.(cell)}
    >
      {isLabelled && (
        <EText numberOfLines={1} style={styles.small}>
          {cell.show_mat_propdres_sizeid}
        </EText>
      )}
      <EText style={[styles.figure, numberOf(cell.num) < 0 && styles.negative]}>
        {cell.skuIndex === -1 ? ' ' : cell.num}
      </EText>
    </Pressable>
  );

  // The header belongs to the row with skuIndex 0 and stands outside GoodsRowFrame, so it does not
  // move with the swipe. An undefined price also hides the sum of money on the right, leaving just
  // the quantity.
  return (
    <View>
      {hasHeader && row.skuIndex === 0 && (
        <View style={styles.header}>
          {row.colorSkus.map((cell) => (
            <EText
              key={cell.mat_propdres_sizeid}
              numberOfLines={1}
              style={[styles.small, styles.size, { width }]}
            >
              {cell.show_mat_propdres_sizeid}
            </EText>
          ))}
        </View>
      )}
      <GoodsRowFrame rowKey={row.rowKey} style={styles.row} onDelete={onDelete}>
        <View style={styles.side}>
          <EText numberOfLines={2} style={styles.name}>
            {row.show_mat_propdres_colorid}
          </EText>
          {price !== undefined && <EText style={styles.small}>{price}</EText>}
        </View>
        <View style={styles.cells}>
          {row.colorSkus.map((cell) => renderCell(cell, !hasHeader))}
          {others.map((cell) => renderCell(cell, true))}
          {remarks ? <EText style={[styles.small, styles.remarks]}>{remarks}</EText> : null}
        </View>
        <View style={[styles.side, styles.sums]}>
          <EText style={[styles.figure, row.totalNum < 0 && styles.negative]}>{row.totalNum}</EText>
          {price !== undefined && <EText style={styles.small}>{numberUtil.toThousands(row.totalSum)}</EText>}
        </View>
      </GoodsRowFrame>
    </View>
  );
}

/**
 * The header's indent equals the side width plus the row's padding, and labels and cells share a
 * right padding of 4, so each label ends above its figures. The row drops its vertical padding so
 * that the cells' dividers can fill its height.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    header: {
      minHeight: 28,
      flexDirection: 'row',
      alignItems: 'center',
      paddingLeft: SIDE_WIDTH + space.hSpacingSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    size: { paddingRight: 4, textAlign: 'right' },
    row: { paddingVertical: 0 },
    side: { width: SIDE_WIDTH, paddingVertical: 4 },
    sums: { alignItems: 'flex-end' },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    cells: { flex: 1, flexDirection: 'row', flexWrap: 'wrap' },
    cell: {
      minHeight: 44,
      paddingRight: 4,
      alignItems: 'flex-end',
      justifyContent: 'center',
      borderLeftWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
    },
    figure: { fontSize: fonts.sizeBase, fontVariant: ['tabular-nums'], color: colors.primaryInfoColor },
    negative: { color: colors.greenColor },
    small: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    remarks: { width: '100%', paddingBottom: 4 },
  });
