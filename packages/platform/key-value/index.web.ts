import { IndexedTable } from '../browser/IndexedTable';
import type { KeyValueStore } from './types';

// Not `localStorage`, which is limited to 5 MB and blocks the page while it writes.
const table = new IndexedTable<string>('key-value');

export const keyValueStore: KeyValueStore = {
  get: async (key) => (await table.get(key)) ?? null,
  set: (key, value) => table.set(key, value),
  remove: (key) => table.remove(key),
  keys: () => table.keys(),
  clear: () => table.clear(),
};
