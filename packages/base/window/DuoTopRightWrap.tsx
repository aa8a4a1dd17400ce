import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { useDuoTopRightReserve } from './duoTopRight';

/** Keeps top-right controls clear of a foldable phone's status corner. */
export function DuoTopRightWrap({
  right = 0,
  src = 'DuoTopRightWrap',
  children,
}: PropsWithChildren<{ right?: number; src?: string }>) {
  const reserve = useDuoTopRightReserve(right, src);
  return reserve > 0 ? <View style={{ marginRight: reserve }}>{children}</View> : children;
}
