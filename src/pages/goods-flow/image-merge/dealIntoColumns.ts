export type Side = 'left' | 'right';

/** Deals each item into the column that is shorter so far; ties go left. `ratio` stands for an item's height. */
export function dealIntoColumns<Item extends { ratio?: number }>(items: readonly Item[]) {
  const columns: Record<Side, Item[]> = { left: [], right: [] };
  const heights = { left: 0, right: 0 };
  const shorter = (): Side => (heights.left <= heights.right ? 'left' : 'right');
  for (const item of items) {
    const side = shorter();
    columns[side].push(item);
    heights[side] += item.ratio ?? 0;
  }
  return { ...columns, shorter: shorter() };
}
