/*
 * Stacks children in a column; `style` comes last, so it overrides both alignment props.
 */
import { View } from 'react-native';
import type { AlignedBoxProps } from './Row';

export function Col({ justifyContent, alignItems, style, ...rest }: AlignedBoxProps) {
  return <View {...rest} style={[{ flexDirection: 'column', justifyContent, alignItems }, style]} />;
}
