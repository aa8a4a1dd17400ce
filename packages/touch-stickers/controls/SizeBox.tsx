import { type StyleProp, View, type ViewStyle } from 'react-native';

/** An empty spacer, or a divider by its style. */
export const SizeBox = ({ height, style }: { height?: number; style?: StyleProp<ViewStyle> }) => (
  <View style={[{ height }, style]} />
);
