import { IndexedTable } from '../browser/IndexedTable';
import { UnavailableError } from '../unavailable';
import type { SecureStore } from './types';

interface Sealed {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}

const secrets = new IndexedTable<Sealed>('secure-store');
const keys = new IndexedTable<CryptoKey>('secure-store-key');
let sealingKey: Promise<CryptoKey> | undefined;

/** The browser hands out this key for use, never its bytes, so that a copied profile holds no readable secret. */
function getSealingKey(): Promise<CryptoKey> {
  sealingKey ??= (async () => {
    const kept = await keys.get('key');
    if (kept) return kept;
    const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
      'encrypt',
      'decrypt',
    ]);
    await keys.set('key', made);
    return made;
  })();
  return sealingKey;
}

// A page that came over plain HTTP from another machine has no cryptography.
const isAvailable = () => Boolean(globalThis.crypto?.subtle);

export const secureStore: SecureStore = {
  isAvailable,
  async get(key) {
    const sealed = isAvailable() ? await secrets.get(key) : undefined;
    if (!sealed) return null;
    const data = await crypto.subtle.decrypt(
      { name: 'AES-GCM', iv: sealed.iv },
      await getSealingKey(),
      sealed.data,
    );
    return new TextDecoder().decode(data);
  },
  async set(key, value) {
    if (!isAvailable()) throw new UnavailableError('secure-store');
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const text = new TextEncoder().encode(value);
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await getSealingKey(), text);
    await secrets.set(key, { iv, data });
  },
  remove: (key) => secrets.remove(key),
};
