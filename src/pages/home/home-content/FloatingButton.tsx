import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, type ViewStyle } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

const SIZE = 48;
const GAP = 12;

/** The height of a column of floating buttons with its gaps. */
export const floatingHeight = (numButtons: number) => GAP + numButtons * (SIZE + GAP);

interface FloatingButtonProps {
  label: string;
  icon: GlyphName;
  /** Its place in the column at the bottom right; 0 is the lowest. */
  level: number;
  /** A button with a badge is the page's main action. */
  badge?: number;
  testID: string;
  onPress(): void;
}

/** A layer whose floating buttons stand to the left of the others. */
export const leftOfFloatingButtons: ViewStyle = { right: SIZE + GAP };

/** The place of a note to the left of the lowest floating button. */
export const besideFloatingButton: ViewStyle = {
  position: 'absolute',
  right: GAP + SIZE + 8,
  bottom: GAP,
  minHeight: SIZE,
};

export function FloatingButton({ label, icon, level, badge, testID, onPress }: FloatingButtonProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const isMain = badge !== undefined;
  return (
    <Pressable
      role="button"
      aria-label={label}
      testID={testID}
      style={[styles.button, isMain && styles.main, { bottom: floatingHeight(level) }]}
      onPress={onPress}
    >
      <IconFont name={icon} size={24} color={isMain ? colors.depthBgInfoColor : colors.primaryInfoColor} />
      {isMain && (
        <EText numberOfLines={1} style={styles.badge}>
          {badge}
        </EText>
      )}
    </Pressable>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    button: {
      position: 'absolute',
      right: GAP,
      width: SIZE,
      height: SIZE,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: SIZE / 2,
      backgroundColor: colors.primaryBackgroundColor,
      boxShadow: '0 2px 8px rgba(0, 0, 0, 0.2)',
    },
    main: { backgroundColor: colors.primaryThemeColor },
    badge: {
      position: 'absolute',
      top: -4,
      right: -4,
      minWidth: 18,
      minHeight: 18,
      paddingHorizontal: 4,
      overflow: 'hidden',
      borderRadius: 9,
      borderWidth: 1,
      borderColor: colors.primaryBackgroundColor,
      textAlign: 'center',
      fontSize: fonts.sizeSm,
      fontWeight: '700',
      color: colors.depthBgInfoColor,
      backgroundColor: colors.redColor,
    },
  });
