/*
 * Shows titled values in a wrapping grid. For each item, `InfoRow` works out the value first,
 * since its kind decides both the alignment of the cell and whether the value is wrapped in text.
 * The cell widths from `getStyles`, not any counting of items, decide where a row breaks.
 */
import { punctuatePairs } from '@client/base/i18n/punctuate';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';

export interface InfoItem {
  title: string;
  value?: ReactNode;
  /** Renders custom content instead of the value. */
  render?: (item: InfoItem) => ReactNode;
  /** "full" takes the whole row; any other value takes half. */
  width?: 'full' | 'half' | (string & {});
  /**
   * Applies only to a string or number; other content lays itself out. One line by default.
   */
  numberOfLines?: number;
}

interface InfoRowProps {
  infos: readonly InfoItem[];
  style?: StyleProp<ViewStyle>;
}

/** Titles and their values, two to a row. One that needs more than half a row gets its own. */
export function InfoRow({ infos, style }: InfoRowProps) {
  const styles = useKitStyles(getStyles);
  return (
    <View style={[styles.grid, style]}>
      {infos.map((item, index) => {
        const value = item.render ? item.render(item) : item.value;
        // React Native accepts bare text only inside a text element, so a string or number is
        // wrapped, even one that `render` returned. The number 0 is shown too.
        const isText = typeof value === 'string' || typeof value === 'number';
        return (
          <View
            key={`${item.title}_${index}`}
            style={[item.width === 'full' ? styles.full : styles.half, isText && styles.line]}
          >
            <EText numberOfLines={1} ellipsizeMode="tail" style={styles.title}>
              {punctuatePairs(`${item.title}:`)}
            </EText>
            {isText ? (
              <EText numberOfLines={item.numberOfLines ?? 1} ellipsizeMode="tail" style={styles.value}>
                {value}
              </EText>
            ) : (
              value
            )}
          </View>
        );
      })}
    </View>
  );
}

const getStyles = ({ colors, fonts }: KitTheme) => {
  // `half` is a minimum of 50%, not a fixed width: two short cells share a row, while one that
  // needs 70% grows and pushes its neighbour to the next row.
  const cell = {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 3,
    paddingRight: 8,
    columnGap: 4,
  } as const;
  return StyleSheet.create({
    grid: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline' },
    half: { ...cell, minWidth: '50%', maxWidth: '100%' },
    full: { ...cell, width: '100%' },
    line: { alignItems: 'baseline' },
    title: { flexShrink: 0, maxWidth: '100%', fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    value: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
  });
};
