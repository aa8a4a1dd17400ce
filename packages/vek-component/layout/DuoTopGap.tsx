import { isDuoHardware } from '@client/base/window/duoHardware';
import { useContext } from 'react';
import { type ColorValue, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

/** How far a header stays from the upper edge of a foldable phone, whose insets may be 0 there. */
export const DUO_HEADER_MIN_TOP = 20;

export function duoHeaderTopGap(isDuo: boolean, topInset: number): number {
  return isDuo ? Math.max(0, DUO_HEADER_MIN_TOP - topInset) : 0;
}

export function duoWebStatusBarHeight(isDuo: boolean, height?: number): number | undefined {
  return isDuo ? Math.max(height ?? 0, DUO_HEADER_MIN_TOP) : height;
}

/** Fills what a foldable phone lacks above the header. */
export function DuoTopGap({ color }: { color?: ColorValue }) {
  const topInset = useContext(SafeAreaInsetsContext)?.top ?? 0;
  const height = duoHeaderTopGap(isDuoHardware(), topInset);
  return height > 0 ? <View testID="duo-top-gap" style={{ height, backgroundColor: color }} /> : null;
}
