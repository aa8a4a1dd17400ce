import { View } from 'react-native';
import type { AlignedBoxProps } from './Row';

/** Lays its children out one below the other. */
export function Col({ justifyContent, alignItems, style, ...rest }: AlignedBoxProps) {
  return <View {...rest} style={[{ flexDirection: 'column', justifyContent, alignItems }, style]} />;
}
