import { unbrokenSize } from '@client/base/theme/fitText';
import { FontScaleLevel, fontScaleFactorOf } from '@client/base/theme/fontScale';
import { useTextLevel } from './textScale';

/** The first of `sizes` at which a text that may wrap breaks inside no word, or else the last. Use `disableScale`. */
export function useUnbrokenSize(text: string, room: number, sizes: readonly [number, ...number[]]): number {
  const level = useTextLevel() ?? FontScaleLevel.Standard;
  return unbrokenSize([text], room, sizes, fontScaleFactorOf(level)) ?? sizes.at(-1)!;
}
