/*
 * Keeps secrets in the phone's secure store, under keys rewritten to the characters it accepts.
 */
import * as ExpoSecureStore from 'expo-secure-store';
import type { SecureStore } from './types';

/** The key store takes letters, digits, ".", "-" and "_" only. */
function storedKey(key: string): string {
  // The dot is escaped too, because it delimits escapes. `a:b` becomes `a.3a.b` and `a.b` becomes
  // `a.2e.b`, so different keys never collide.
  return key.replace(/[^A-Za-z0-9_-]/g, (char) => `.${char.charCodeAt(0).toString(16)}.`);
}

export const secureStore: SecureStore = {
  get: (key) => ExpoSecureStore.getItemAsync(storedKey(key)),
  set: (key, value) => ExpoSecureStore.setItemAsync(storedKey(key), value),
  remove: (key) => ExpoSecureStore.deleteItemAsync(storedKey(key)),
};
