/** Whether both contain the same values, in any order. */
export function hasSameMembers(a: Iterable<unknown>, b: Iterable<unknown>): boolean {
  const others = new Set(b);
  const own = new Set(a);
  return own.size === others.size && [...own].every((value) => others.has(value));
}
