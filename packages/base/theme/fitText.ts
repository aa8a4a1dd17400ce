import { PixelRatio } from 'react-native';

export const BUTTON_SIZES = [17, 15, 13];
export const TITLE_SIZES = [19, 17, 15];

const WIDE =
  /[\p{Script=Han}\p{Script=Hangul}\p{Script=Hiragana}\p{Script=Katakana}\u3000-\u303f\uff00-\uff60]/u;
const CYRILLIC = /\p{Script=Cyrillic}/u;
const WIDE_CYRILLIC = /[джмфшщыю]/iu;
const MARK = /\p{Mn}/u;

function widthOfLetter(letter: string, isBold: boolean): number {
  if (MARK.test(letter)) return 0;
  if (WIDE.test(letter)) return 1;
  if (WIDE_CYRILLIC.test(letter)) return isBold ? 0.92 : 0.82;
  if (CYRILLIC.test(letter)) return isBold ? 0.7 : 0.66;
  return isBold ? 0.6 : 0.56;
}

/** Estimates a text's width in em, at the system's text size, without measuring it on screen. */
const lettersOf = (text: string, isBold = false): number =>
  [...text].reduce((letters, letter) => letters + widthOfLetter(letter, isBold), 0) *
  PixelRatio.getFontScale();

export const textWidth = (text: string, fontSize: number, isBold?: boolean): number =>
  lettersOf(text, isBold) * fontSize;

/** Width of the longest unbreakable part of a text. */
export function widestWord(text: string, fontSize: number, isBold?: boolean): number {
  const words = text.split(/\s+|(?=[\u3000-\u9fff])/);
  return Math.max(...words.map((word) => textWidth(word, fontSize, isBold)));
}

/** The same for the title of a table's column, whose width the table itself enlarges with the text. */
export const titleWord = (title: string, fontSize: number): number =>
  widestWord(title, fontSize) / PixelRatio.getFontScale();

export interface FittedText {
  fontSize: number;
  /** False if the text wraps or is truncated even at the smallest size. */
  fits: boolean;
}

/** The first of `sizes` at which the text fits on one line, or else the last. */
export function fitText(
  text: string,
  width: number,
  sizes: readonly number[] = BUTTON_SIZES,
  isBold = false,
): FittedText {
  const letters = lettersOf(text, isBold);
  const fontSize = sizes.find((size) => letters * size <= width);
  return { fontSize: fontSize ?? sizes.at(-1) ?? 0, fits: fontSize !== undefined };
}

/** Candidate sizes, largest first: scaled to the user's font size, then unscaled as a fallback for long texts. */
export function scaledSizes(sizes: readonly number[], fontScaleFactor: number): number[] {
  return [...sizes.map((size) => size * fontScaleFactor), ...sizes].sort((a, b) => b - a);
}

/** One font size for adjacent texts: the first at which each fits on one line of its width. */
export function sharedSize(
  texts: readonly string[],
  room: number,
  sizes: readonly number[],
  fontScaleFactor: number,
  isBold = false,
): number | undefined {
  return scaledSizes(sizes, fontScaleFactor).find((size) =>
    texts.every((text) => fitText(text, room, [size], isBold).fits),
  );
}

/** One font size for texts that may wrap: the first at which no word is wider than `room`. */
export function unbrokenSize(
  texts: readonly string[],
  room: number,
  sizes: readonly number[],
  fontScaleFactor: number,
  isBold = false,
): number | undefined {
  return scaledSizes(sizes, fontScaleFactor).find((size) =>
    texts.every((text) => widestWord(text, size, isBold) <= room),
  );
}
