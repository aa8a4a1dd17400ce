/*
 * Draws a notice as a coloured bar that can also serve as a button. Whether `onPress` is given
 * decides everything about that: the role, whether presses are accepted, and the icon at the end
 * that hints at more.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/**
 * Colours for the `color` prop, which accepts other strings as well.
 */
export const NoticeColor = { success: '#4CAF50', warning: '#FF8C29', missing: '#FF5A00' } as const;

interface NoticeBarProps {
  text: string;
  color: string;
  icon?: GlyphName;
  onPress?(): void;
}

/** White text on a coloured bar. */
export function NoticeBar({ text, color, icon, onPress }: NoticeBarProps) {
  const styles = useStyles(getStyles);
  return (
    <Pressable
      role={onPress && 'button'}
      disabled={!onPress}
      style={[styles.bar, { backgroundColor: color }]}
      onPress={onPress}
    >
      {icon && <IconFont name={icon} size={20} color={styles.text.color} />}
      <EText style={styles.text}>{text}</EText>
      {onPress && <IconFont name="open" size={16} color={styles.text.color} />}
    </Pressable>
  );
}

/**
 * The text takes the free width, which pushes the last icon to the edge. The height is a minimum,
 * so a text of several lines makes the bar grow.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    bar: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 4,
    },
    text: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '700', color: colors.depthBgInfoColor },
  });
