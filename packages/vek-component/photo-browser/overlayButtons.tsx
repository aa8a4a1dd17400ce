import { useTheme } from '@client/base/theme/theme';
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { IconFont } from '../icon/IconFont';
import type { GlyphName } from '../icon/svgData';

interface OverlayButtonProps {
  icon: GlyphName;
  label: string;
  style?: StyleProp<ViewStyle>;
  onPress(): void;
}

/** A white icon over photos. */
export function OverlayButton({ icon, label, style, onPress }: OverlayButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      style={({ pressed }) => [styles.button, style, pressed && styles.pressed]}
      onPress={onPress}
    >
      <IconFont name={icon} size={24} color="#ffffff" />
    </Pressable>
  );
}

interface OverlayMarkProps {
  isOn: boolean;
  style?: StyleProp<ViewStyle>;
  onPress(): void;
}

/** The selection mark of a photo. */
export function OverlayMark({ isOn, style, onPress }: OverlayMarkProps) {
  const { colors } = useTheme();
  return (
    <Pressable
      accessibilityRole="checkbox"
      aria-checked={isOn}
      style={[styles.button, styles.shade, style]}
      onPress={onPress}
    >
      <IconFont
        name={isOn ? 'checkboxChecked' : 'checkboxUncheck'}
        size={26}
        color={isOn ? [colors.primaryThemeColor, '#ffffff'] : '#ffffff'}
      />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  shade: { borderRadius: 22, backgroundColor: 'rgba(0,0,0,0.4)' },
  pressed: { opacity: 0.6 },
});
