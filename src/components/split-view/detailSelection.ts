/** Derives a detail's key from its parameters when the caller passes none. */
export function detailKeyOf(params: object | undefined): string | undefined {
  const { pk, id } = (params ?? {}) as { pk?: unknown; id?: unknown };
  const key = pk ?? id;
  return key === undefined || key === null ? undefined : String(key);
}

/**
 * Whether a row was removed: it is gone but its neighbour is not. A reload from the first page drops both,
 * and the row's detail is then still valid.
 */
export function leftTheList(before: readonly string[], now: readonly string[], key: string): boolean {
  const place = before.indexOf(key);
  if (place < 0 || now.includes(key)) return false;
  const neighbour = before[place - 1] ?? before[place + 1];
  return neighbour === undefined || now.includes(neighbour);
}
