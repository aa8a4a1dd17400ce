import { makeTable } from './table';
import type { ReadGbk } from './types';

const FIRST_PAIR = 0x80;

let table: Map<number, string> | undefined;

/** The JavaScript engine only decodes UTF-8. */
export const readGbk: ReadGbk = (bytes) => {
  table ??= makeTable();
  let text = '';
  for (let at = 0; at < bytes.length; at += 1) {
    let code = bytes[at]!;
    if (code > FIRST_PAIR) {
      at += 1;
      code = code * 256 + (bytes[at] ?? 0);
    }
    const character = table.get(code);
    if (character === undefined) return undefined;
    text += character;
  }
  return text;
};
