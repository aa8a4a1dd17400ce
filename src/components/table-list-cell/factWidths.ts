import { PixelRatio } from 'react-native';
import type { ContentItem } from './TableListCellItem';

const WIDE =
  /[\p{Script=Han}\p{Script=Hangul}\p{Script=Hiragana}\p{Script=Katakana}\u3000-\u303f\uff00-\uff60]/u;
const NARROW = /[\s\p{P}]/u;

/** From this width on, fields use four columns instead of two. */
export const ROOM_FOR_FOUR = 700;
/** The possible widths of the first of two columns, as fractions of the line. */
const FIRST_OF_TWO = [0.5, 0.6, 0.66];

/** Estimates a text's width at the system's text size, without measuring it on screen. */
function widthOf(text: string | number | undefined, fontSize: number): number {
  let letters = 0;
  for (const letter of String(text ?? ''))
    letters += WIDE.test(letter) ? 1 : NARROW.test(letter) ? 0.3 : 0.56;
  return letters * fontSize * PixelRatio.getFontScale();
}

export interface FactSizes {
  label: number;
  value: number;
  /** Between label and value, and after the value. */
  gap: number;
}

function widthOfFact(item: ContentItem, { label, value, gap }: FactSizes): number {
  const parts = [
    item.hideTitle ? 0 : widthOf(item.title, label),
    widthOf(item.titleValue, value),
    widthOf(item.titleValueUnit, label),
    widthOf(item.footerText, label),
  ].filter(Boolean);
  return parts.reduce((sum, part) => sum + part + gap, gap);
}

/**
 * Each field's width as a fraction of the line, so that fields align in columns. With two columns the
 * boundary moves to fit a long field; otherwise a long field spans several columns.
 */
export function factWidths(facts: readonly ContentItem[], room: number, sizes: FactSizes): number[] {
  const needed = facts.map((fact) => widthOfFact(fact, sizes) / room);
  const columns = room < ROOM_FOR_FOUR ? 2 : 4;
  for (const first of columns === 2 ? FIRST_OF_TWO : []) {
    const parts = needed.map((_, index) => (index % 2 ? 1 - first : first));
    if (needed.every((part, index) => part <= parts[index]!)) return parts;
  }
  return needed.map((part) => Math.min(columns, Math.ceil(part * columns)) / columns);
}

/** An estimate may be short by a tenth. */
const MARGIN = 1.1;

/** Like `factWidths`, with `end` at the right end of the first line, after `count` fields. 0 means that it does not fit there. */
export function factWidthsBefore(
  end: ContentItem,
  facts: readonly ContentItem[],
  room: number,
  sizes: FactSizes,
): { widths: number[]; count: number } {
  const widths = factWidths(facts, room, sizes);
  const partOf = (fact: ContentItem) => (MARGIN * widthOfFact(fact, sizes)) / room;
  const sum = (parts: readonly number[]) => parts.reduce((total, part) => total + part, 0);
  let count = 0;
  while (count < facts.length && sum(widths.slice(0, count + 1)) < 1.001) count++;
  for (; count > 0; count--) {
    const last = count - 1;
    // A field that outgrows its column pushes the following ones to the right.
    const before = facts.slice(0, last).map((fact, index) => Math.max(widths[index]!, partOf(fact)));
    const left = 1 - partOf(end) - sum(before);
    if (partOf(facts[last]!) > left) continue;
    widths[last] = left;
    break;
  }
  return { widths, count };
}
