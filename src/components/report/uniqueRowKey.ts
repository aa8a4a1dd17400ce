import { takeUniqueRowKey } from './takeUniqueRowKey';

function hashOf(text: string): string {
  let hash = 5381;
  for (let index = 0; index < text.length; index += 1) {
    hash = (Math.imul(hash, 33) + text.charCodeAt(index)) | 0;
  }
  return (hash >>> 0).toString(36);
}

/** A key for a record without an id, made from its content. Equal records get different keys. */
export const uniqueRowKey = (record: object, used: Set<string>): string =>
  takeUniqueRowKey(`d${hashOf(JSON.stringify(record))}`, used);
