/** In three bytes each, with an extension and a number, they fit into the 255 bytes of a file name. */
const LONGEST_TITLE = 75;

/** The name itself, or with the first number under which it is not taken: "Sales (2).pdf". */
export function freeNameOf(name: string, isTaken: (name: string) => boolean): string {
  const [, stem = name, extension = ''] = /^(.+)(\.[^.]*)$/.exec(name) ?? [];
  let free = name;
  for (let number = 2; isTaken(free); number += 1) free = `${stem} (${number})${extension}`;
  return free;
}

/** A file name for a title, without path separators and other characters that file systems reject. */
export function fileNameOf(title: string, extension: string): string {
  const name = title.replace(/[\p{Cc}/\\:*?"<>|%#]+/gu, '_').replace(/^[.\s]+/, '');
  return `${[...name].slice(0, LONGEST_TITLE).join('').trim() || 'export'}.${extension}`;
}
