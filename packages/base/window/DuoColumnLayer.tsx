import type { ReactNode } from 'react';
import { View } from 'react-native';
import { type DuoWidthDeduction, duoColumnOffset, useDuoWidthDeduction } from './DuoWidthDeduct';
import { isDuoHardware } from './duoHardware';
import { useWindowDimensions } from './useWindowDimensions';

interface DuoColumnLayerProps {
  /** The width deduction at the component that opens the pop-up. */
  colDeduct: DuoWidthDeduction;
  width: number;
  children(left: number): ReactNode;
}

/** Aligns a pop-up that is rendered above the screens with the column it belongs to. */
export function DuoColumnLayer({ colDeduct, width, children }: DuoColumnLayerProps) {
  const window = useWindowDimensions();
  const layer = useDuoWidthDeduction();
  if (!isDuoHardware()) return <View style={{ width, height: '100%', flexShrink: 1 }}>{children(0)}</View>;
  return (
    <View style={{ width: window.width, height: '100%', flexShrink: 1 }}>
      {children(duoColumnOffset(colDeduct, layer))}
    </View>
  );
}
