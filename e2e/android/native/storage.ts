/*
 * Keeps the phone's files in one map, as text or as bytes, and converts them to the form that a
 * reader asks for. Reading a file that does not exist throws, whereas appending creates it.
 */
import { host } from './host';

type Content = string | Uint8Array;

/** The phone's files, by URI. */
export const files = new Map<string, Content>();

function read(uri: string): Content {
  const content = files.get(uri);
  if (content === undefined) throw new Error(`There is no file ${uri}.`);
  return content;
}

export function readText(uri: string): string {
  const content = read(uri);
  return typeof content === 'string' ? content : host.bytes.decodeText(content);
}

/** In an array of the client's context. */
export function readBytes(uri: string): Uint8Array {
  // The constructor copies, so a caller may change the result without touching the stored file.
  const content = read(uri);
  return new Uint8Array(typeof content === 'string' ? host.bytes.encodeText(content) : content);
}

/**
 * The kind of the added content decides how the whole file is stored from then on: text added to
 * bytes turns them into text, and the reverse. The first content is stored as it is, without a
 * copy.
 */
export function append(uri: string, content: Content): void {
  if (!files.has(uri)) files.set(uri, content);
  else if (typeof content === 'string') files.set(uri, readText(uri) + content);
  else files.set(uri, Uint8Array.of(...readBytes(uri), ...content));
}
