/** `String.fromCharCode` takes its input as arguments, whose number the engine limits. */
const CHUNK = 8192;

/** One character per byte. */
export function toLatin1(bytes: Uint8Array): string {
  let text = '';
  for (let at = 0; at < bytes.length; at += CHUNK) {
    // `subarray` stops at the end of the data, so 10000 bytes give chunks of 8192 and 1808.
    text += String.fromCharCode(...bytes.subarray(at, at + CHUNK));
  }
  return text;
}

/**
 * A byte keeps only the low eight bits of a character code: code 321 becomes 65.
 */
export const fromLatin1 = (text: string): Uint8Array =>
  Uint8Array.from(text, (character) => character.charCodeAt(0));

export const toBase64 = (bytes: Uint8Array): string => btoa(toLatin1(bytes));

export const fromBase64 = (text: string): Uint8Array => fromLatin1(atob(text));

/** Two lower-case digits per byte. */
export const toHex = (bytes: Uint8Array): string =>
  Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');

/**
 * Takes digits in pairs and drops an odd last one: "0aff1" gives 10 and 255. Text without a pair
 * gives an empty array.
 */
export const fromHex = (text: string): Uint8Array =>
  Uint8Array.from(text.match(/../g) ?? [], (digits) => Number.parseInt(digits, 16));

export function concatBytes(parts: readonly ArrayLike<number>[]): Uint8Array {
  // The total length comes first because a typed array cannot grow.
  const bytes = new Uint8Array(parts.reduce((length, part) => length + part.length, 0));
  let at = 0;
  for (const part of parts) {
    bytes.set(part, at);
    at += part.length;
  }
  return bytes;
}
