/*
 * Draws a glyph centred in a pressable box of 44 by 44, which leaves room to touch around a
 * drawing of base size 24. Only the glyph follows `fontFunScaling`; the box keeps its size.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useTheme } from '@/theme/useTheme';

interface HeaderIconProps {
  name: GlyphName;
  onPress?(): void;
  color?: string;
  /** Told to who can't see the drawing. */
  label?: string;
  /**
   * Overrides the box's own style, but not the opacity of the pressed state, which is applied
   * last.
   */
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** An icon of a page's header with the touch area that it needs. */
export function HeaderIcon({ name, onPress, color, label, style, testID }: HeaderIconProps) {
  const { colors, fontFunScaling } = useTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      testID={testID}
      style={({ pressed }) => [styles.icon, style, pressed && styles.pressed]}
      onPress={onPress}
    >
      <IconFont name={name} size={fontFunScaling(24)} color={color ?? colors.primaryInfoColor} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  icon: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
});
