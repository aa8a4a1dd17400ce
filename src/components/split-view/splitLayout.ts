export const SPLIT_LEFT_RATIO = 1 / 3;
export const SPLIT_LEFT_MIN = 380;
export const SPLIT_LEFT_MAX = 480;
export const SPLIT_DIVIDER_WIDTH = 1;

export function calcSplitLeftWidth(windowWidth: number): number {
  const left = Math.round(windowWidth * SPLIT_LEFT_RATIO);
  return Math.min(SPLIT_LEFT_MAX, Math.max(SPLIT_LEFT_MIN, left));
}

export function calcSplitPaneWidths(windowWidth: number): { left: number; right: number } {
  const left = calcSplitLeftWidth(windowWidth);
  return { left, right: windowWidth - left - SPLIT_DIVIDER_WIDTH };
}
