import { useTheme } from '@client/base/theme/theme';
import { PixelRatio, type StyleProp, View, type ViewStyle } from 'react-native';

/** A line thinner than one pixel may disappear, depending on its position. */
const PIXEL = 1 / PixelRatio.get();

interface DividerLineHProps {
  height?: number;
  style?: StyleProp<ViewStyle>;
}

/** A horizontal line. `height` overrides a height in `style`. */
export function DividerLineH({ height = 0.5, style }: DividerLineHProps) {
  const { colors } = useTheme();
  return (
    <View style={[{ backgroundColor: colors.divideLineColor }, style, { height: Math.max(height, PIXEL) }]} />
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
