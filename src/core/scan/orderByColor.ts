export interface ColorSizeLine {
  mat_propdres_colorid?: string | number;
  mat_propdres_sizeid?: string | number;
}

/** The lines grouped by colour, in the order in which the colours first appear, and by size within a colour. */
export function orderByColor<Line extends ColorSizeLine>(
  lines: readonly Line[],
  sizeRank: (line: Line) => number,
): Line[] {
  const colors = [...new Set(lines.map((line) => String(line.mat_propdres_colorid)))];
  const colorRank = (line: Line) => colors.indexOf(String(line.mat_propdres_colorid));
  return [...lines].sort((a, b) => colorRank(a) - colorRank(b) || sizeRank(a) - sizeRank(b));
}
