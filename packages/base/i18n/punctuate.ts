import { i18n } from './i18n';

const HALF_WIDTH: Partial<Record<string, string>> = {
  '：': ': ',
  '，': ', ',
  '、': ', ',
  '？': '?',
  '（': ' (',
  '）': ')',
  '【': '[',
  '】': ']',
};

const isFullWidth = () => /^(zh|jp)/.test(i18n.locale);

/**
 * Tags a template that joins texts and values with full-width punctuation, as Chinese and Japanese use it. Other
 * languages get their own marks. What is inserted stays as it is; a missing value adds nothing.
 */
export function punctuate(marks: TemplateStringsArray, ...inserted: unknown[]): string {
  const values = inserted.map((value) => value ?? '');
  if (isFullWidth()) return String.raw({ raw: marks }, ...values);
  const own = marks.map((text) => text.replace(/[：，、？（）【】]/g, (mark) => HALF_WIDTH[mark] ?? mark));
  // A text that ends in a space, because others follow it, may also be the end of a question.
  return String.raw({ raw: own }, ...values).replace(/ +\?/g, '?');
}

/** A letter of any script. */
const LETTER = '[^\\s!-@[-`{-~]';
const FULL_WIDTH_COLON = new RegExp(`(${LETTER}): ?`, 'g');
const FULL_WIDTH_COMMA = new RegExp(`, ?(?=${LETTER})`, 'g');
const UNSPACED = new RegExp(`${LETTER}:(?=\\S)|,(?=${LETTER})`, 'g');

/** Punctuates labels and values that were joined as "Paid:5,Due:3". */
export const punctuatePairs = (text: string): string =>
  isFullWidth()
    ? text.replace(FULL_WIDTH_COLON, '$1：').replace(FULL_WIDTH_COMMA, '，')
    : text.replace(UNSPACED, '$& ');

/** Shows names that were joined as "Black,White". */
export const punctuateList = (names: string): string => names.replaceAll(',', punctuate`、`);
