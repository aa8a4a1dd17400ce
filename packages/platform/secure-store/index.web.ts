import { UnavailableError } from '../unavailable';
import type { SecureStore } from './types';

/** A page's storage opens to every script that runs in the page, so a browser keeps no secret. */
export const secureStore: SecureStore = {
  get: async () => null,
  async set() {
    throw new UnavailableError('secure-store');
  },
  remove: async () => {},
};
