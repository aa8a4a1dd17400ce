/*
 * Draws one glyph in a fixed box of 44 by 44 and turns it into a button only when a press handler
 * is given. The glyph size passes through the theme's `fontFunScaling`, while the box does not
 * grow with it.
 */
import { useTheme } from '@client/base/theme/theme';
import {
  type GestureResponderEvent,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { IconFont } from '../icon/IconFont';
import type { GlyphName } from '../icon/svgData';

interface HeaderIconProps {
  name: GlyphName;
  /** Omit when the icon is inside another pressable. */
  onPress?(event: GestureResponderEvent): void;
  color?: string;
  /** The accessibility label. */
  label?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** A header icon with a sufficient touch area. */
export function HeaderIcon({ name, onPress, color, label, style, testID }: HeaderIconProps) {
  const { colors, fontFunScaling } = useTheme();
  const icon = <IconFont name={name} size={fontFunScaling(24)} color={color ?? colors.primaryInfoColor} />;
  // No button role is set here, and `label` and `testID` are dropped, so the surrounding pressable
  // has to carry its own.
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
