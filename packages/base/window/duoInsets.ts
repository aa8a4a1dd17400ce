import { Platform } from 'react-native';
import { isDuoHardware } from './duoHardware';
import { useInsets } from './useInsets';

/** A window whose shorter side is above this is a pad, or an unfolded phone. */
export const TABLET_SHORT_SIDE = 600;

/** Minimum distance between a header's content and the top of the window. */
export const DUO_HEADER_MIN_TOP = 20;

export interface SideInsets {
  left: number;
  right: number;
}

export function isAsymmetric(left: number, right: number): boolean {
  return left !== right;
}

/** The side insets of a foldable phone, whose camera is on one side only. Zero on other devices. */
export function useDuoSideInsets(): SideInsets {
  const { left, right } = useInsets();
  return Platform.OS === 'ios' && isAsymmetric(left, right) ? { left, right } : { left: 0, right: 0 };
}

export function isDuoUnfoldedPortrait(width: number, height: number): boolean {
  return Math.min(width, height) > TABLET_SHORT_SIDE && height > width;
}

export function duoHeaderTopGap(isDuo: boolean, topInset: number): number {
  return isDuo ? Math.max(0, DUO_HEADER_MIN_TOP - topInset) : 0;
}

/** Height to leave free above a web page, which renders its own header. */
export function duoWebStatusBarHeight(isDuo: boolean, height?: number): number | undefined {
  return isDuo ? Math.max(height ?? 0, DUO_HEADER_MIN_TOP) : height;
}

export function useDuoTopGap(): number {
  return duoHeaderTopGap(isDuoHardware(), useInsets().top);
}
