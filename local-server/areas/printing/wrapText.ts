/** The columns that a text takes on paper: two for a Chinese character. */
export const columnsOf = (text: string) => text.length + (text.match(/[^ -~]/g)?.length ?? 0);

/** Printers break a long line inside words, and cut it on a label. Chinese may break after each character. */
export function wrapText(text: string, columns: number): string[] {
  const lines: string[] = [];
  let line = '';
  for (const piece of text.split(/(?<=\s)(?=\S)|(?<=\p{Script=Han})|(?=\p{Script=Han})/u)) {
    if (line && columnsOf((line + piece).trimEnd()) > columns) {
      lines.push(line.trimEnd());
      line = '';
    }
    line += piece;
  }
  return [...lines, line.trimEnd()];
}
