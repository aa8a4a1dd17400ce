import { getRandomBytes } from 'expo-crypto';

/** Cryptographically secure random bytes. */
export const randomBytes = (length: number): Uint8Array => getRandomBytes(length);
