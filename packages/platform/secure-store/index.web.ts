import { UnavailableError } from '../unavailable';
import type { SecureStore } from './types';

/** Any script on the page can read its storage, so secrets are not stored in a browser. */
export const secureStore: SecureStore = {
  get: async () => null,
  async set() {
    throw new UnavailableError('secure-store');
  },
  remove: async () => {},
};
