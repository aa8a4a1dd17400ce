/**
 * Works out the cell size of a three-column grid from the window.
 */
export const ATTACHMENT_COLS = 3;

export function attachmentGridMetrics(windowWidth: number, isPad: boolean, isDuoHorizontal: boolean) {
  const isWide = isPad || isDuoHorizontal;
  const containerWidth = isWide ? 340 : windowWidth - 36;
  const itemMargin = isWide ? 26 : 20;
  // Margins stand before, between and after the columns: a phone 390 wide gives (354 - 4 * 20) /
  // 3, floored to 91.
  const itemWH = Math.floor((containerWidth - (ATTACHMENT_COLS + 1) * itemMargin) / ATTACHMENT_COLS);
  return { containerWidth, itemMargin, itemWH };
}
