type Fields = Record<string, unknown>;

const isFields = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The properties of `override` over those of `base`. Objects are merged, everything else but undefined replaces. */
export function deepMerge<Base extends object>(base: Base, override: object): Base {
  const merged: Fields = { ...(base as Fields) };
  for (const [key, value] of Object.entries(override)) {
    if (value === undefined) continue;
    const old = merged[key];
    merged[key] = isFields(value) && isFields(old) ? deepMerge(old, value) : value;
  }
  return merged as Base;
}
