const CELL_WIDTH = 134;

/** Whether a goods grid has the columns of a pad. */
export function goodsPadLayout(
  padLayout: boolean,
  duo: boolean,
  duoHorizontal: boolean,
  showMode: string,
): boolean {
  return (padLayout || (duo && duoHorizontal)) && showMode !== 'desktop';
}

export function goodsColumnCount(width: number, padLayout: boolean, bigFont: boolean): number {
  const [least, most] = bigFont ? [2, 5] : [3, 8];
  return padLayout ? Math.min(most, Math.max(least, Math.floor(width / CELL_WIDTH))) : least;
}
