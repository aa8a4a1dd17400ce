/*
 * Draws one section of links as a card, with a heading above a wrapping grid of two entries per
 * line. Thin lines separate the cells: a right border on each left cell and a bottom border on
 * each line but the last. The card does not navigate; it passes the pressed entry to its owner.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { GroupEntry, GroupSection } from '@/pages/home/function-groups/GroupTable';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface InfomationCardProps {
  /**
   * Entry titles double as React keys, so they have to differ within one section.
   */
  list: GroupSection;
  contanierStyle?: StyleProp<ViewStyle>;
  /**
   * Gets the whole entry, so the owner can read its target and parameters.
   */
  onItemClick(entry: GroupEntry): void;
}

/** A titled card of entries in two columns. */
export function InfomationCard({ list, contanierStyle, onItemClick }: InfomationCardProps) {
  const styles = useStyles(getStyles);
  const { colors, fontFunScaling } = useTheme();
  const { title, data } = list;
  // Index of the first entry on the last line; entries before it get a bottom border. Five entries
  // give 5 - 1 = 4, so the single last one has none. Four give 4 - 2 = 2, as the remainder 0 falls
  // back to a full line of 2. An empty list gives -2 and draws nothing.
  const lastLine = data.length - (data.length % 2 || 2);
  return (
    <View style={[styles.card, contanierStyle]}>
      <EText role="heading" style={styles.title}>
        {title}
      </EText>
      <View style={styles.entries}>
        {data.map((entry, index) => (
          <Pressable
            key={entry.title}
            role="button"
            style={({ pressed }) => [
              styles.entry,
              index % 2 === 0 && styles.left,
              index < lastLine && styles.divided,
              pressed && styles.pressed,
            ]}
            onPress={() => onItemClick(entry)}
          >
            <IconFont name={entry.source} size={fontFunScaling(22)} color={colors.navKeyInfoColor} />
            <EText numberOfLines={2} style={styles.name}>
              {entry.title}
            </EText>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

/**
 * Two cells of 50% fill a line exactly. Borders count as part of the width in React Native, so the
 * hairline does not push the second cell down, whereas a gap or margin between the cells would.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    card: { borderRadius: radius.radiusCard, backgroundColor: colors.cardBackgroundColor },
    title: {
      padding: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    entries: { flexDirection: 'row', flexWrap: 'wrap' },
    entry: {
      width: '50%',
      minHeight: 56,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingHorizontal: space.hSpacingSm,
      borderColor: colors.divideLineColor,
    },
    left: { borderRightWidth: StyleSheet.hairlineWidth },
    divided: { borderBottomWidth: StyleSheet.hairlineWidth },
    pressed: { opacity: 0.6 },
    name: { flex: 1, fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
  });
