/*
 * Implements the byte and text conversions of `HostBytes` with Node's `Buffer` and `crypto`.
 */
import { createHash } from 'node:crypto';
import type { HostBytes } from './native/host';

/** Conversions that the client's context lacks. */
export const hostBytes: HostBytes = {
  atob: (text) => atob(text),
  btoa: (text) => btoa(text),
  encodeText: (text) => Buffer.from(text),
  // Wrapping in a `Buffer` is needed to decode UTF-8: a plain `Uint8Array` would print its
  // numbers.
  decodeText: (bytes) => Buffer.from(bytes).toString(),
  toBase64: (bytes) => Buffer.from(bytes).toString('base64'),
  fromBase64: (text) => Buffer.from(text, 'base64'),
  md5: (bytes) => createHash('md5').update(bytes).digest('hex'),
};
