/*
 * Replaces the secure store with a map in memory, which a test can fill or inspect through
 * `values`.
 */
import type { SecureStore } from './types';

export class SecureStoreSimulator implements SecureStore {
  readonly values = new Map<string, string>();

  async get(key: string): Promise<string | null> {
    // `??` turns only a missing key into null.
    return this.values.get(key) ?? null;
  }

  async set(key: string, value: string): Promise<void> {
    this.values.set(key, value);
  }

  async remove(key: string): Promise<void> {
    this.values.delete(key);
  }
}

export const secureStore = new SecureStoreSimulator();
