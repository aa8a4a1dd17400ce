import { UnavailableError } from '../unavailable';
import type { SecureStore } from './types';

export class SecureStoreSimulator implements SecureStore {
  readonly values = new Map<string, string>();
  available = true;

  isAvailable(): boolean {
    return this.available;
  }

  async get(key: string): Promise<string | null> {
    return (this.available && this.values.get(key)) || null;
  }

  async set(key: string, value: string): Promise<void> {
    if (!this.available) throw new UnavailableError('secure-store');
    this.values.set(key, value);
  }

  async remove(key: string): Promise<void> {
    this.values.delete(key);
  }
}

export const secureStore = new SecureStoreSimulator();
