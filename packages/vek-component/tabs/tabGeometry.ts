export interface TabFrame {
  left: number;
  width: number;
}

/**
 * The bar's scroll offset for a tab: the next tab ends at the right edge, or the last tab at the end of the
 * row. The tab itself is never cut off.
 */
export function barOffset(
  tabs: readonly TabFrame[],
  index: number,
  rowWidth: number,
  areaWidth: number,
): number {
  const next = tabs[index + 1];
  const end = next ? next.left + next.width : rowWidth;
  const offset = Math.max(0, Math.min(end, rowWidth) - areaWidth);
  return next ? Math.min(offset, tabs[index]!.left) : offset;
}

export function underlineLeft({ left, width }: TabFrame, underlineWidth: number): number {
  return left + width / 2 - underlineWidth / 2;
}

/** The tab that a drag of the content ends on. */
export function tabAfterDrag(
  index: number,
  count: number,
  delta: number,
  distanceToChangeTab: number,
): number {
  if (Math.abs(delta) < distanceToChangeTab || delta === 0) return index;
  return Math.min(count - 1, Math.max(0, index + Math.sign(delta)));
}
