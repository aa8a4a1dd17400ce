import { keyValueStore } from '@client/platform/key-value';

interface StoredValue {
  data: unknown;
  /** The moment from which the value counts as gone; without it the value stays. */
  until?: number;
}

export interface SaveRequest {
  key: string;
  /** Any value that survives JSON; null is a value. */
  data: unknown;
  /** Lifetime in milliseconds; 1 clears the value at once. Without it, or with null, the value stays. */
  expires?: number | null;
}

/** Why a load found no value: never written, removed or expired. */
export class NotFoundError extends Error {
  override readonly name = 'NotFoundError';

  constructor(key: string) {
    super(`nothing is stored under ${key}`);
  }
}

/** Most callers neither wait for a write nor look after its failure; the log tells of it. */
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
