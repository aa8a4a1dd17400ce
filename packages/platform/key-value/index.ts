import { SQLiteStorage } from 'expo-sqlite/kv-store';
import type { KeyValueStore } from './types';

// Uses its own SQLite file. Android's usual key-value store is limited to 2 MB per row and 6 MB in total, which a long
// bill's draft plus cached responses can exceed.
const storage = new SQLiteStorage('KeyValueStore');

export const keyValueStore: KeyValueStore = {
  get: (key) => storage.getItemAsync(key),
  set: (key, value) => storage.setItemAsync(key, value),
  remove: async (key) => {
    await storage.removeItemAsync(key);
  },
  keys: () => storage.getAllKeysAsync(),
  clear: async () => {
    await storage.clearAsync();
  },
};
