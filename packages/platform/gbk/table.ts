import rows from 'iconv-lite/encodings/tables/cp936.json';

/** A row starts with the code of its first character. A number in a row stands for that many consecutive characters. */
export function makeTable(): Map<number, string> {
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
