const LONGEST_TITLE = 60;

/** A file name for a title, without path separators and other characters that file systems reject. */
export function fileNameOf(title: string, extension: string): string {
  const name = title.replace(/[\p{Cc}/\\:*?"<>|%#]+/gu, '_').replace(/^[.\s]+/, '');
  return `${[...name].slice(0, LONGEST_TITLE).join('').trim() || 'export'}.${extension}`;
}
