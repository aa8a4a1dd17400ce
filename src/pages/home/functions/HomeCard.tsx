/*
 * Provides the rounded container that the function grids and the folder popup sit in. The header
 * row appears only with a non-empty title.
 */
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface HomeCardProps {
  /**
   * Without it `desc` is not shown either.
   */
  title?: string;
  /** Shown opposite the title. */
  desc?: string;
  /**
   * Applied after the card's own style, so its values win; the folder popup relies on this to set
   * its margins.
   */
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A rounded card with an optional header row. */
export function HomeCard({ title, desc, style, children }: HomeCardProps) {
  const styles = useStyles(getStyles);
  // `!!` makes an empty string count as absent, and keeps it from being rendered as bare text
  // inside a `View`.
  return (
    <View style={[styles.card, style]}>
      {!!title && (
        <View style={styles.header}>
          <EText role="heading" style={styles.title}>
            {title}
          </EText>
          {!!desc && <EText style={styles.desc}>{desc}</EText>}
        </View>
      )}
      {children}
    </View>
  );
}

/**
 * Both header texts may shrink, so long ones wrap side by side instead of running out of the card.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    card: {
      marginTop: 8,
      marginHorizontal: space.hSpacingSm,
      padding: 4,
      borderRadius: radius.radiusCard,
      backgroundColor: colors.primaryBackgroundColor,
    },
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 12,
      paddingTop: 8,
      paddingHorizontal: 8,
    },
    title: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    desc: { flexShrink: 1, textAlign: 'right', fontSize: fonts.sizeSm, color: colors.tertiaryInfoColor },
  });
