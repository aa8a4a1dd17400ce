import { sharedSize } from '@client/base/theme/fitText';

/** Bold digits are wider than the letters that `sharedSize` assumes. */
const DIGIT_WIDTH = 1.1;

/** One font size for bold figures that each have a width of `room`: the largest that fits, or else the last. */
export const figureSize = (
  values: readonly string[],
  room: number,
  sizes: readonly number[],
  fontScaleFactor: number,
): number => sharedSize(values, room / DIGIT_WIDTH, sizes, fontScaleFactor) ?? sizes.at(-1)!;
