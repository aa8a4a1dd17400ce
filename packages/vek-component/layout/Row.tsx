/*
 * Lays children out in a row, centred vertically unless `alignItems` differs; `style` comes last
 * and overrides both alignment props.
 */
import { type FlexStyle, View, type ViewProps } from 'react-native';

export interface AlignedBoxProps extends ViewProps {
  justifyContent?: FlexStyle['justifyContent'];
  alignItems?: FlexStyle['alignItems'];
}

export function Row({ justifyContent, alignItems = 'center', style, ...rest }: AlignedBoxProps) {
  return <View {...rest} style={[{ flexDirection: 'row', justifyContent, alignItems }, style]} />;
}
