import type { KeyValueStore } from './types';

/** Holds its values in memory. Set `failure` to make every operation fail, as on a full disk. */
export class KeyValueSimulator implements KeyValueStore {
  readonly values = new Map<string, string>();
  failure?: Error;

  async get(key: string): Promise<string | null> {
    this.failIfAsked();
    return this.values.get(key) ?? null;
  }

  async set(key: string, value: string): Promise<void> {
    this.failIfAsked();
    this.values.set(key, value);
  }

  async remove(key: string): Promise<void> {
    this.failIfAsked();
    this.values.delete(key);
  }

  async keys(): Promise<string[]> {
    this.failIfAsked();
    return [...this.values.keys()];
  }

  async clear(): Promise<void> {
    this.failIfAsked();
    this.values.clear();
  }

  private failIfAsked(): void {
    if (this.failure) throw this.failure;
  }
}

export const keyValueStore = new KeyValueSimulator();
