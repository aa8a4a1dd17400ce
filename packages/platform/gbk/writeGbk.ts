import { makeTable } from './table';

const QUESTION_MARK = 0x3f;
/** The table's euro sign is a Windows extension that printers don't know. */
const EURO = 0x80;

/** What stands for characters that GBK lacks. The last two are blanks that don't break. */
const SUBSTITUTES: Partial<Record<string, string>> = {
  '¥': '￥',
  '£': '￡',
  '€': 'EUR',
  '\u00a0': ' ',
  '\u202f': ' ',
};

let codes: Map<string, number> | undefined;

function table(): Map<string, number> {
  codes ??= new Map(
    [...makeTable()].filter(([code]) => code !== EURO).map(([code, character]) => [character, code]),
  );
  return codes;
}

/** The characters to write, with substitutes for those that GBK lacks. */
const writableCharacters = (text: string): string[] =>
  [...text.normalize('NFC')].flatMap((character) =>
    table().has(character)
      ? character
      : [...(SUBSTITUTES[character] ?? character.normalize('NFD').charAt(0))],
  );

/** Whether `writeGbk` would write a "?" in place of a character. */
export const lacksCharacters = (text: string): boolean =>
  writableCharacters(text).some((character) => !table().has(character));

/**
 * Encodes a text as GBK. A letter whose accent GBK lacks loses it, and any other missing character becomes one "?".
 * Importing this module loads the whole table.
 */
export function writeGbk(text: string): Uint8Array {
  const bytes: number[] = [];
  for (const character of writableCharacters(text)) {
    const code = table().get(character) ?? QUESTION_MARK;
    if (code > 0xff) bytes.push(code >> 8);
    bytes.push(code & 0xff);
  }
  return Uint8Array.from(bytes);
}
