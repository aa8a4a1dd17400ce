/** The first of `base`, `base_1`, `base_2`, … that is not in `used`. Adds it there. */
export function takeUniqueRowKey(base: string, used: Set<string>): string {
  let key = base;
  for (let count = 1; used.has(key); count += 1) key = `${base}_${count}`;
  used.add(key);
  return key;
}
