import { IndexedTable } from '../browser/IndexedTable';
import { refusedWrites } from '../refused-writes';
import type { KeyValueStore } from './types';

// Not `localStorage`, which is limited to 5 MB and blocks the page while it writes.
const table = new IndexedTable<string>('key-value');

/** Values that the browser refused to store. They are lost when the page is closed. */
const unstored = new Map<string, string>();

export const keyValueStore: KeyValueStore = {
  get: async (key) => unstored.get(key) ?? (await table.get(key)) ?? null,
  async set(key, value) {
    try {
      await table.set(key, value);
      unstored.delete(key);
    } catch {
      unstored.set(key, value);
      refusedWrites.report();
    }
  },
  async remove(key) {
    unstored.delete(key);
    await table.remove(key);
  },
  keys: async () => [...new Set([...(await table.keys()), ...unstored.keys()])],
  async clear() {
    unstored.clear();
    await table.clear();
  },
};
