import { SQLiteStorage } from 'expo-sqlite/kv-store';
import type { KeyValueStore } from './types';

// A file of its own: the usual Android key-value table refuses rows above 2 MB and files above 6 MB,
// which a long bill's draft beside cached answers reaches.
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
