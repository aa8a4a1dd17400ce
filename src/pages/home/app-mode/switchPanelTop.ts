const GAP = 10;
const TALL_BAR = 64;

/** Where the panel of modes begins: under a status bar and a header, and under a tall bar where one is shown. */
export function switchPanelTop(
  statusBar: number,
  header: number,
  hasTallBar = false,
  isWide = false,
  isFoldable = false,
): number {
  return statusBar + header + GAP + (hasTallBar && !isWide && !isFoldable ? TALL_BAR : 0);
}
