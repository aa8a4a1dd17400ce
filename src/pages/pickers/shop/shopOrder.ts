/** Sorts by a stored order of ids. Shops that it does not name follow, in their given order. */
export function applyOrder<Shop extends { id: string | number }>(
  shops: readonly Shop[],
  order: string[],
): Shop[] {
  const placeOf = ({ id }: Shop) => (order.includes(String(id)) ? order.indexOf(String(id)) : order.length);
  return [...shops].sort((a, b) => placeOf(a) - placeOf(b));
}

/** A picker may list only some of the shops; the others keep their places in the stored order. */
export function mergeOrder(stored: string[], sorted: string[]): string[] {
  const queue = [...sorted];
  return [...new Set([...stored, ...sorted])].map((id) => (sorted.includes(id) ? (queue.shift() ?? id) : id));
}
