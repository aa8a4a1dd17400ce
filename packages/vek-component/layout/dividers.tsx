import { type StyleProp, View, type ViewStyle } from 'react-native';

const backgroundColor = '#EEEEEE';

interface DividerLineHProps {
  /** Holds over a height in the style. */
  height?: number;
  style?: StyleProp<ViewStyle>;
}

export function DividerLineH({ height = 0.5, style }: DividerLineHProps) {
  return <View style={[{ backgroundColor }, style, { height }]} />;
}

interface DividerLineVProps {
  /** A width in the style holds over it. */
  width?: number;
  style?: StyleProp<ViewStyle>;
}

export function DividerLineV({ width = 1, style }: DividerLineVProps) {
  return <View style={[{ backgroundColor, width }, style]} />;
}
