import { useTheme } from '@client/base/theme/theme';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { IconFont } from '../icon/IconFont';
import type { GlyphName } from '../icon/svgData';

interface HeaderIconProps {
  name: GlyphName;
  /** Without it the icon is a drawing inside something else that is pressed. */
  onPress?(): void;
  color?: string;
  /** Told to who can't see the drawing. */
  label?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** An icon of a page's header with the touch area that it needs. */
export function HeaderIcon({ name, onPress, color, label, style, testID }: HeaderIconProps) {
  const { colors, fontFunScaling } = useTheme();
  const icon = <IconFont name={name} size={fontFunScaling(24)} color={color ?? colors.primaryInfoColor} />;
  if (!onPress) return <View style={[styles.icon, style]}>{icon}</View>;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      testID={testID}
      style={({ pressed }) => [styles.icon, style, pressed && styles.pressed]}
      onPress={onPress}
    >
      {icon}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  icon: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
});
