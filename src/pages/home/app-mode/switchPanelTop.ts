const GAP = 10;
const TALL_BAR = 64;

/** The top of the mode panel: below the status bar, the header and, if shown, a tall bar. */
export function switchPanelTop(
  statusBar: number,
  header: number,
  hasTallBar = false,
  isWide = false,
  isFoldable = false,
): number {
  return statusBar + header + GAP + (hasTallBar && !isWide && !isFoldable ? TALL_BAR : 0);
}
