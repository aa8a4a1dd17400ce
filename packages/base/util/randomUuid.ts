/*
 * Builds the identifier from sixteen random bytes written as hyphenated hex.
 */
import { toHex } from '@client/platform/bytes';
import { randomBytes } from '@client/platform/random';

/** A version 4 UUID. */
export function randomUuid(): string {
  const bytes = randomBytes(16);
  // The high half becomes the version: 0xab turns into 0x4b.
  bytes[6] = (bytes[6]! & 0x0f) | 0x40;
  // The top two bits become the variant 10: 0xff turns into 0xbf.
  bytes[8] = (bytes[8]! & 0x3f) | 0x80;
  return toHex(bytes).replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}
