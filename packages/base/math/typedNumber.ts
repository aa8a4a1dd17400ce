/** The full-width digits and marks of a Chinese or Japanese input method as plain ones. Their full stop is a point. */
export const toPlainWidth = (text: string): string =>
  text
    .replace(/[！-～]/g, (character) => String.fromCharCode(character.charCodeAt(0) - 0xfee0))
    .replace(/[。｡]/g, '.');

/** A letter without upper and lower case, as in Chinese, Japanese, Korean and Burmese. */
const CASELESS_LETTER = /\p{Lo}/u;

/**
 * The text that a page gets from a number input: plain digits and marks, and the comma of "12,50" is the decimal sign.
 * One that may group thousands ("1,000", "1,234.50") stays, so the text is no number. A name stays as typed, because goods
 * are searched for with the number keyboard, too.
 */
export function readTypedNumber(typed: string): string {
  if (CASELESS_LETTER.test(typed)) return typed;
  const text = toPlainWidth(typed);
  const mayGroupThousands = /^-?[1-9]\d{0,2},\d{3}$/.test(text);
  return /^-?\d*,\d*$/.test(text) && !mayGroupThousands ? text.replace(',', '.') : text;
}

/** Whether a text from a number input has a comma of unknown meaning. A page shows it as typed and does not save it. */
export const hasUnclearComma = (text: unknown): boolean => /^-?[\d.]*,[\d.,]*$/.test(String(text));
