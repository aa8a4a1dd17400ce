/*
 * Draws a pressable text with an icon after it, in the theme's colours, and leaves what a press
 * does to the caller.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface MoreLinkProps {
  title: string;
  disabled?: boolean;
  onPress(): void;
}

/** A link to a page with more details. */
export function MoreLink({ title, disabled, onPress }: MoreLinkProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // The disabled flag does two things: it stops the press and dims the link. When it is absent,
  // the style array holds undefined, which React Native ignores.
  return (
    <Pressable
      role="button"
      disabled={disabled}
      style={[styles.link, disabled && styles.disabled]}
      onPress={onPress}
    >
      <EText style={styles.text}>{title}</EText>
      <IconFont name="open" size={16} color={colors.navKeyInfoColor} />
    </Pressable>
  );
}

/**
 * The text can shrink, so a long title gives way before the icon does.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    link: {
      minHeight: 44,
      flexShrink: 1,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 2,
    },
    disabled: { opacity: 0.4 },
    text: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
  });
