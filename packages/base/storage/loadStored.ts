import { localStorage } from './localStorage';

/** A stored setting, or nothing when it is absent or cannot be read. */
export const loadStored = <Value>(key: string): Promise<Value | undefined> =>
  localStorage.load<Value>({ key }).catch(() => undefined);
