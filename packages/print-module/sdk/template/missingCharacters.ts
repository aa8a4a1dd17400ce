/*
 * Replaces text that the printer can't encode with pictures of that text, for bills and for
 * labels. Both paths collect the affected texts with their scale, have them drawn together in one
 * go, and match the results by index. Drawing yields either a picture for each text or none at
 * all, so the indexes stay aligned, and on failure the text remains as it was.
 */
import type { PrinterModelId } from '@client/contract/printers';
import { toHex } from '@client/platform/bytes';
import { lacksCharacters } from '@client/platform/gbk/writeGbk';
import { esc } from '../commands/esc';
import type { Command } from '../commands/PrinterCommandSvc';
import { drawLines, LINE_HEIGHT, type TextLine } from './drawLines';
import { imageTypeOf } from './getImageCommand';
import { paperDotsOf } from './KWPrintUtilManager';
import { childrenNamed, type XmlElement } from './parseXml';

/** In dots, of the fonts that labels use. */
const LABEL_FONT_HEIGHT = 24;

const paperOf = (model: PrinterModelId | undefined) => paperDotsOf(imageTypeOf(model));

function lineOf({ text, attributes: { font } }: XmlElement): TextLine {
  const isWide = font === '2' || font === '3';
  const isTall = font === '1' || font === '3';
  return { text, widthScale: isWide ? 2 : 1, heightScale: isTall ? 2 : 1 };
}

/**
 * The pictures of a bill's rows that have characters which the printer's code page lacks. Rows that can't be drawn are
 * missing, and print with "?".
 */
export async function drawRows(
  main: XmlElement,
  model: PrinterModelId | undefined,
): Promise<Map<XmlElement, Command>> {
  // Rows with a picture or with children print something other than their text, so they are left
  // out.
  const rows = childrenNamed(main, 'row').filter(
    ({ attributes, children, text }) => !attributes.picture && !children.length && lacksCharacters(text),
  );
  const drawn = await drawLines(rows.map(lineOf), paperOf(model));
  // The keys are the row objects themselves, so the writes must be built from the same parsed
  // tree.
  return new Map(drawn.map(({ bits, bytesPerRow }, index) => [rows[index]!, esc.raster(bits, bytesPerRow)]));
}

/** The CPCL text of a label, with pictures in place of such texts. */
export async function drawLabelTexts(label: string, model: PrinterModelId | undefined): Promise<string> {
  if (!lacksCharacters(label)) return label;
  const lines = label.split('\n');
  const texts: (TextLine & { at: number; x: number; y: number })[] = [];
  // A `SETMAG` line applies to the texts after it until the next one, so the scale is carried from
  // line to line.
  let scale = { widthScale: 1, heightScale: 1 };
  for (const [at, line] of lines.entries()) {
    const [, width, height] = /^SETMAG (\d+) (\d+)/.exec(line) ?? [];
    // A magnification of 0 counts as 1.
    if (width) scale = { widthScale: Number(width) || 1, heightScale: Number(height) || 1 };
    const [, x, y, text = ''] = /^(?:TEXT|T) \d+ \d+ (\d+) (\d+) (.*?)\r?$/.exec(line) ?? [];
    if (lacksCharacters(text)) texts.push({ at, text, x: Number(x), y: Number(y), ...scale });
  }
  const drawn = await drawLines(texts, paperOf(model));
  for (const [index, { bits, bytesPerRow, height }] of drawn.entries()) {
    const { at, x, y, heightScale } = texts[index]!;
    // The drawn line is 36 dots high and the label font 24, so the picture starts 6 dots higher
    // per height step: a text at 50 with double height starts at 38. It can't go above the label's
    // edge.
    const top = Math.max(0, y - ((LINE_HEIGHT - LABEL_FONT_HEIGHT) / 2) * heightScale);
    // Takes the place of the text line, so the indexes of the other lines still hold. The pattern
    // left out the carriage return, so it is added again.
    lines[at] = `EG ${bytesPerRow} ${height} ${x} ${top} ${toHex(bits).toUpperCase()}\r`;
  }
  return lines.join('\n');
}
