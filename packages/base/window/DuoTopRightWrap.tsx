import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { useDuoTopRightReserve } from './duoTopRight';

/** Holds controls of the top right clear of the status corner of a foldable phone. */
export function DuoTopRightWrap({
  right = 0,
  src = 'DuoTopRightWrap',
  children,
}: PropsWithChildren<{ right?: number; src?: string }>) {
  const reserve = useDuoTopRightReserve(right, src);
  return reserve > 0 ? <View style={{ marginRight: reserve }}>{children}</View> : children;
}
