import { keyValueStore } from '@client/platform/key-value';

interface StoredValue {
  data: unknown;
  /** Expiry time. Without it the value never expires. */
  until?: number;
}

export interface SaveRequest {
  key: string;
  /** Any JSON-serialisable value, including null. */
  data: unknown;
  /** Lifetime in milliseconds; 1 clears the value immediately. Undefined or null means no expiry. */
  expires?: number | null;
}

/** The key was never written, was removed or has expired. */
export class NotFoundError extends Error {
  override readonly name = 'NotFoundError';

  constructor(key: string) {
    super(`nothing is stored under ${key}`);
  }
}

/** Most callers ignore the result of a write, so failures are logged here. */
function noteFailure(write: Promise<void>, key: string): Promise<void> {
  write.catch((error) => kwlog(`localStorage ${key}: ${error}`));
  return write;
}

export const localStorage = {
  save({ key, data, expires }: SaveRequest): Promise<void> {
    const stored: StoredValue = expires ? { data, until: Date.now() + expires - 1 } : { data };
    return noteFailure(keyValueStore.set(key, JSON.stringify(stored)), key);
  },

  async load<Value>({ key }: { key: string }): Promise<Value> {
    const text = await keyValueStore.get(key);
    if (text === null) throw new NotFoundError(key);
    const { data, until } = JSON.parse(text) as StoredValue;
    if (until === undefined || Date.now() < until) return data as Value;
    throw new NotFoundError(key);
  },

  remove: ({ key }: { key: string }): Promise<void> => noteFailure(keyValueStore.remove(key), key),
};
