import { readFileSync } from 'node:fs';
import { create, type Font } from 'fontkit';

const FILES: Record<number, string> = {
  100: '100Thin/Roboto_100Thin',
  200: '200ExtraLight/Roboto_200ExtraLight',
  300: '300Light/Roboto_300Light',
  400: '400Regular/Roboto_400Regular',
  500: '500Medium/Roboto_500Medium',
  600: '600SemiBold/Roboto_600SemiBold',
  700: '700Bold/Roboto_700Bold',
  800: '800ExtraBold/Roboto_800ExtraBold',
  900: '900Black/Roboto_900Black',
};

/** The width of a Chinese character, and of those that Roboto lacks, in font sizes. */
const WIDE = 1;

const NAMES: Record<string, number> = { normal: 400, bold: 700 };
const fonts = new Map<number, Font>();
const widths = new Map<number, Map<string, number>>();

/** The file of Android's font in a weight such as 600. */
export const fontFile = (weight: number) =>
  require.resolve(`@expo-google-fonts/roboto/${FILES[weight] ?? FILES[400]}.ttf`);

export const weightOf = (value: unknown): number => NAMES[String(value)] ?? (Number(value) || 400);

function measureLetter(letter: string, weight: number): number {
  const font = fonts.get(weight) ?? (create(readFileSync(fontFile(weight))) as Font);
  fonts.set(weight, font);
  const code = letter.codePointAt(0)!;
  return font.hasGlyphForCodePoint(code) ? font.glyphForCodePoint(code).advanceWidth / font.unitsPerEm : WIDE;
}

/** The width of a text in Android's font, letter by letter, without kerning. */
export function widthOfText(text: string, fontSize: number, weight: number): number {
  const known = widths.get(weight) ?? new Map<string, number>();
  widths.set(weight, known);
  let sum = 0;
  for (const letter of text) {
    const width = known.get(letter) ?? measureLetter(letter, weight);
    known.set(letter, width);
    sum += width;
  }
  return sum * fontSize;
}
