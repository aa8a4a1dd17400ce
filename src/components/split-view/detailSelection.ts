/** What tells a detail from others when its opener gives no key. */
export function detailKeyOf(params: object | undefined): string | undefined {
  const { pk, id } = (params ?? {}) as { pk?: unknown; id?: unknown };
  const key = pk ?? id;
  return key === undefined || key === null ? undefined : String(key);
}

/**
 * Whether a row was taken off the list: it went while its neighbour stayed. A list that starts again at its first
 * page loses both, and the row is still there to be looked at.
 */
export function leftTheList(before: readonly string[], now: readonly string[], key: string): boolean {
  const place = before.indexOf(key);
  if (place < 0 || now.includes(key)) return false;
  const neighbour = before[place - 1] ?? before[place + 1];
  return neighbour === undefined || now.includes(neighbour);
}
