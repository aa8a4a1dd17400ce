import { localStorage } from './localStorage';
import type { Shape } from './shapes';

/** A stored value, or nothing when it is absent, cannot be read or has another shape. */
export async function loadStored<Value>(key: string, isValue: Shape<Value>): Promise<Value | undefined> {
  const stored = await localStorage.load<unknown>({ key }).catch(() => undefined);
  if (stored === undefined || isValue(stored)) return stored;
  kwlog(`stored value of another shape: ${key}`);
  return undefined;
}
