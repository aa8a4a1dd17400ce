import { useTheme } from '@client/base/theme/theme';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface DividerLineHProps {
  height?: number;
  style?: StyleProp<ViewStyle>;
}

/** A horizontal line. `height` overrides a height in `style`. A line thinner than a hairline could disappear. */
export function DividerLineH({ height = 0.5, style }: DividerLineHProps) {
  const { colors } = useTheme();
  return (
    <View
      style={[
        { backgroundColor: colors.divideLineColor },
        style,
        { height: Math.max(height, StyleSheet.hairlineWidth) },
      ]}
    />
  );
}

interface DividerLineVProps {
  width?: number;
  style?: StyleProp<ViewStyle>;
}

/** A vertical line. A width in `style` overrides `width`. */
export function DividerLineV({ width = 1, style }: DividerLineVProps) {
  const { colors } = useTheme();
  return <View style={[{ backgroundColor: colors.divideLineColor, width }, style]} />;
}
