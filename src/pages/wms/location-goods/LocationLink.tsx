import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface LocationLinkProps {
  text: string;
  /** Without it the text is only shown. */
  onPress?(): void;
}

/** The line of a row of goods that tells or chooses a location. */
export function LocationLink({ text, onPress }: LocationLinkProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  return (
    <Pressable role={onPress && 'button'} disabled={!onPress} style={styles.link} onPress={onPress}>
      <EText numberOfLines={2} style={[styles.text, onPress && styles.accent]}>
        {text}
      </EText>
      {onPress && <IconFont name="open" size={14} color={colors.navKeyInfoColor} />}
    </Pressable>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    link: { minHeight: 32, flexDirection: 'row', alignItems: 'center', gap: 4 },
    text: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    accent: { color: colors.navKeyInfoColor },
  });
