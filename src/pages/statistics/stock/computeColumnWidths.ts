export interface ColumnSizeSpec {
  key: string;
  /** The column's share of the free width; 0 for a column that always has its minimum width. */
  weight: number;
  minWidth: number;
}

/**
 * Shares out the width among the first `visibleCount` columns by their weights. The others get the same unit, so that
 * the table grows wider than the viewport.
 */
export function computeColumnWidths(
  specs: readonly ColumnSizeSpec[],
  viewportWidth: number,
  visibleCount: number,
): Map<string, number> {
  const widths = new Map(specs.map(({ key, minWidth }) => [key, minWidth]));
  if (viewportWidth <= 0 || !specs.length) return widths;
  const visible = specs.slice(0, Math.max(1, visibleCount));
  const fixed = visible.reduce((sum, { weight, minWidth }) => sum + (weight ? 0 : minWidth), 0);
  const totalWeight = visible.reduce((sum, { weight }) => sum + weight, 0);
  const unit = totalWeight ? Math.max(0, viewportWidth - fixed) / totalWeight : 0;
  for (const { key, weight, minWidth } of specs) {
    if (weight) widths.set(key, Math.max(minWidth, Math.round(weight * unit)));
  }
  if (visible.length < specs.length) return widths;

  const rest = viewportWidth - [...widths.values()].reduce((sum, width) => sum + width, 0);
  const heaviest = specs.reduce((best, spec) => (spec.weight > best.weight ? spec : best));
  const widened = widths.get(heaviest.key)! + rest;
  if (heaviest.weight && widened >= heaviest.minWidth) widths.set(heaviest.key, widened);
  return widths;
}
