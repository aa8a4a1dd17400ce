/*
 * Lays out a table column by column: first the colours, then one column for each size.
 * colorSizeGrid supplies the sizes and the rows, and a row's `nums` run parallel to `sizes`.
 * Nothing ties the cells of a row together except their equal height, so each text is kept to one
 * line.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { EText } from '@client/vek-component/text/EText';
import { ScrollView, StyleSheet, View } from 'react-native';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { colorSizeGrid, type DeliveredSku, type SizeEntry } from './deliveryCard';

const MOST_COLUMNS = 6;

interface ColorSizeGridProps {
  skus: readonly DeliveredSku[];
  allSizes: readonly SizeEntry[];
}

/** The delivered quantities of one style. With many sizes it scrolls sideways beside the colours. */
export function ColorSizeGrid({ skus, allSizes }: ColorSizeGridProps) {
  const params = useGlobalData(BizParamsStore);
  const styles = useStyles(getStyles);
  const { sizes, rows } = colorSizeGrid(skus, allSizes);
  // Up to six sizes share the window with the colour column: three sizes give four columns of a
  // quarter each. With more than six, a column takes a sixth, so the colours and five sizes are in
  // view and the rest is reached by scrolling.
  const width = useWindowDimensions().width / (sizes.length > MOST_COLUMNS ? MOST_COLUMNS : sizes.length + 1);

  // `cells` must follow the order of `rows`, as both are read by the same index.
  const column = (title: string, cells: string[], isFigure: boolean) => (
    <View key={title} style={{ width }}>
      <EText numberOfLines={1} style={[styles.cell, styles.head, isFigure ? styles.figure : styles.name]}>
        {title}
      </EText>
      {rows.map(({ color }, index) => (
        <EText
          key={color}
          numberOfLines={1}
          style={[styles.cell, isFigure ? styles.figure : styles.name, cells[index] === '0' && styles.zero]}
        >
          {cells[index]}
        </EText>
      ))}
    </View>
  );

  // A size for which a row has no number is shown as '0' and dimmed like one.
  return (
    <View style={styles.grid}>
      {column(
        params.getColorName(),
        rows.map(({ color }) => color),
        false,
      )}
      <ScrollView horizontal showsHorizontalScrollIndicator={false}>
        {sizes.map((size, index) =>
          column(
            size,
            rows.map(({ nums }) => nums[index] ?? '0'),
            true,
          ),
        )}
      </ScrollView>
    </View>
  );
}

/**
 * Heads and figures share the padding and font size of `cell`, which keeps the separate columns
 * level.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    grid: { flexDirection: 'row', paddingBottom: 4 },
    cell: { paddingVertical: 7, fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    head: { color: colors.secondaryInfoColor, backgroundColor: colors.primaryGroupBackgroundColor },
    name: { paddingLeft: space.hSpacingSm },
    figure: { paddingRight: space.hSpacingSm, textAlign: 'right', fontVariant: ['tabular-nums'] },
    zero: { color: colors.tertiaryInfoColor },
  });
