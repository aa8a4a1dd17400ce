/**
 * The text that a page gets from a number input: the comma of "12,50" is the decimal sign. One that may group
 * thousands ("1,000", "1,234.50") stays, so the text is no number.
 */
export function readTypedNumber(text: string): string {
  const mayGroupThousands = /^-?[1-9]\d{0,2},\d{3}$/.test(text);
  return /^-?\d*,\d*$/.test(text) && !mayGroupThousands ? text.replace(',', '.') : text;
}

/** Whether a text from a number input has a comma of unknown meaning. A page shows it as typed and does not save it. */
export const hasUnclearComma = (text: unknown): boolean => /^-?[\d.]*,[\d.,]*$/.test(String(text));
