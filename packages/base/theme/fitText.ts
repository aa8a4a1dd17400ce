export const BUTTON_SIZES = [17, 15, 13];
export const TITLE_SIZES = [19, 17, 15];

const WIDE =
  /[\p{Script=Han}\p{Script=Hangul}\p{Script=Hiragana}\p{Script=Katakana}\u3000-\u303f\uff00-\uff60]/u;
/** Wider than Latin letters, except for bold ones. */
const CYRILLIC = /\p{Script=Cyrillic}/u;
const MARK = /\p{Mn}/u;

/** Estimates a text's width in em, without measuring it on screen. */
function lettersOf(text: string, isBold = false): number {
  let letters = 0;
  for (const letter of text) {
    if (MARK.test(letter)) continue;
    letters += WIDE.test(letter) ? 1 : isBold || CYRILLIC.test(letter) ? 0.66 : 0.6;
  }
  return letters;
}

export const textWidth = (text: string, fontSize: number): number => lettersOf(text) * fontSize;

/** Width of the longest unbreakable part of a text. */
export function widestWord(text: string, fontSize: number): number {
  const words = text.split(/\s+|(?=[\u3000-\u9fff])/);
  return Math.max(...words.map((word) => textWidth(word, fontSize)));
}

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
): number | undefined {
  return scaledSizes(sizes, fontScaleFactor).find((size) =>
    texts.every((text) => fitText(text, room, [size]).fits),
  );
}
