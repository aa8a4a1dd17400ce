import { useTheme } from '@client/base/theme/theme';
import { PixelRatio, type StyleProp, View, type ViewStyle } from 'react-native';

/** A line that is thinner than this is drawn or not, depending on where it falls. */
const PIXEL = 1 / PixelRatio.get();

interface DividerLineHProps {
  height?: number;
  style?: StyleProp<ViewStyle>;
}

/** A line across; its `height` holds over one in `style`. */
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

/** A line down; a width in `style` holds over `width`. */
export function DividerLineV({ width = 1, style }: DividerLineVProps) {
  const { colors } = useTheme();
  return <View style={[{ backgroundColor: colors.divideLineColor, width }, style]} />;
}
