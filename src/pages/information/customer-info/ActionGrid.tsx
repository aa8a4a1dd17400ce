/*
 * Lays out actions in rows of equally wide cells. Without `columns`, all items share one row; with
 * 4 columns each cell is 25% wide, so 8 items fill two rows.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { PageAction } from './customerInfoActions';

interface ActionGridProps {
  /**
   * Titles serve as React keys, so they must differ within one grid.
   */
  items: readonly PageAction[];
  columns?: number;
  /** Called before the item's handler. */
  onPress?(): void;
}

/** Actions as icons above their titles. */
export function ActionGrid({ items, columns = items.length, onPress }: ActionGridProps) {
  // An empty list draws an empty grid. The width is worked out per item, so the default of 0
  // columns is never divided by.
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  return (
    <View style={styles.grid}>
      {items.map(({ title, icon, handler }) => (
        <Pressable
          key={title}
          role="button"
          style={[styles.item, { width: `${100 / columns}%` }]}
          onPress={() => {
            // Both calls run in the same press, in this order, and an error thrown here would keep
            // the action from running.
            onPress?.();
            handler();
          }}
        >
          <IconFont name={icon} size={22} color={colors.primaryInfoColor} />
          <EText style={styles.title}>{title}</EText>
        </Pressable>
      ))}
    </View>
  );
}

/**
 * There is a gap between rows but none between columns. The cells already add up to 100%, so a
 * column gap would push the last one onto the next row.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 12 },
    item: { minHeight: 44, alignItems: 'center', gap: 2, padding: 2 },
    title: { textAlign: 'center', fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
  });
