import type { ReactNode } from 'react';
import { View } from 'react-native';
import { type DuoWidthDeduction, duoColumnOffset, useDuoWidthDeduction } from './DuoWidthDeduct';
import { isDuoHardware } from './duoHardware';
import { useWindowDimensions } from './useWindowDimensions';

interface DuoColumnLayerProps {
  /** The deduction where the owner of the pop-up sits. */
  colDeduct: DuoWidthDeduction;
  width: number;
  children(left: number): ReactNode;
}

/** Lines a pop-up that is drawn above the screens up with the column that it belongs to. */
export function DuoColumnLayer({ colDeduct, width, children }: DuoColumnLayerProps) {
  const window = useWindowDimensions();
  const layer = useDuoWidthDeduction();
  if (!isDuoHardware()) return <View style={{ width, height: '100%' }}>{children(0)}</View>;
  return (
    <View style={{ width: window.width, height: '100%' }}>{children(duoColumnOffset(colDeduct, layer))}</View>
  );
}
