import rows from 'iconv-lite/encodings/tables/cp936.json';
import type { ReadGbk } from './types';

const FIRST_PAIR = 0x80;

let table: Map<number, string> | undefined;

/** A row starts with the code of its first character. A number in a row stands for that many consecutive characters. */
function makeTable(): Map<number, string> {
  const characters = new Map<number, string>();
  for (const [start, ...parts] of rows) {
    let code = Number.parseInt(String(start), 16);
    let last = 0;
    const add = (character: number) => {
      last = character;
      characters.set(code, String.fromCharCode(character));
      code += 1;
    };
    for (const part of parts) {
      if (typeof part === 'string') for (const character of part) add(character.charCodeAt(0));
      else for (let step = 0; step < part; step += 1) add(last + 1);
    }
  }
  return characters;
}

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
