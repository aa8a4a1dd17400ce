import { makeTable } from './table';

const QUESTION_MARK = 0x3f;
/** The table's euro sign is a Windows extension that printers don't know. */
const EURO = 0x80;

let codes: Map<string, number> | undefined;

/** Encodes a text as GBK. A character that GBK lacks becomes one "?". Importing this module loads the whole table. */
export function writeGbk(text: string): Uint8Array {
  codes ??= new Map(
    [...makeTable()].filter(([code]) => code !== EURO).map(([code, character]) => [character, code]),
  );
  const bytes: number[] = [];
  for (const character of text) {
    const code = codes.get(character) ?? QUESTION_MARK;
    if (code > 0xff) bytes.push(code >> 8);
    bytes.push(code & 0xff);
  }
  return Uint8Array.from(bytes);
}
