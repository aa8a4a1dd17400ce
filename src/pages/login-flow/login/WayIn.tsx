/*
 * Draws an icon above a caption as one pressable column, coloured by the theme. It holds no state
 * and leaves the login step itself to the caller's onPress.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import { type GlyphName } from '@client/vek-component/icon/svgData';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface WayInProps {
  icon: GlyphName;
  title: string;
  onPress(): void;
}

/** A button for an alternative login method. */
export function WayIn({ icon, title, onPress }: WayInProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  return (
    <Pressable accessibilityRole="button" style={styles.way} onPress={onPress}>
      <IconFont name={icon} size={36} color={colors.primaryThemeColor} />
      <EText style={styles.title}>{title}</EText>
    </Pressable>
  );
}

/**
 * With flex 1 several of these share a row equally, while maxWidth keeps a single one from
 * stretching across it.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    way: { flex: 1, marginTop: 12, minHeight: 64, maxWidth: 140, alignItems: 'center', gap: 6 },
    title: { fontSize: fonts.sizeSm, textAlign: 'center', color: colors.secondaryInfoColor },
  });
