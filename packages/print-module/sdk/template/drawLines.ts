import { capturePage } from '@client/platform/page-capture';
import { describeError, PrintLogUtl } from '../PrintLogUtl';
import { withTimeout } from '../timers';
import { brightnessOf, readPicture } from './KWPrintUtilManager';

export interface TextLine {
  text: string;
  widthScale: number;
  heightScale: number;
}

/** `bits` holds the rows from the top, eight dots per byte from the highest bit; a set bit is black. */
export interface DrawnLine {
  bits: Uint8Array;
  bytesPerRow: number;
  height: number;
}

/** The size of one column in dots. A character beyond ASCII takes two columns. */
const COLUMN = 12;
/** Leaves room for the marks above and below Burmese letters. */
export const LINE_HEIGHT = 36;
/** A digit of this size is one column wide. */
const FONT_SIZE = 20;
/** Anti-aliased edges that are lighter than this stay white. */
const BLACK_BELOW = 150;
const TIMEOUT_MS = 8000;

const columnsOf = (text: string) => text.length + (text.match(/[^ -~]/g)?.length ?? 0);

const escaped = (text: string) => text.replace(/[&<>]/g, (character) => `&#${character.charCodeAt(0)};`);

/** What is separated by several blanks stands in columns, which start where the printer would start them. */
function lineHtml({ text, widthScale, heightScale }: TextLine): string {
  const parts = [...text.matchAll(/\S+(?: \S+)*/g)].map(({ 0: part, index }) => {
    const left = columnsOf(text.slice(0, index)) * COLUMN;
    return `<span style="position:absolute;left:${left}px">${escaped(part)}</span>`;
  });
  const space = `height:${LINE_HEIGHT}px;margin-bottom:${(heightScale - 1) * LINE_HEIGHT}px`;
  const scale = `transform:scale(${widthScale},${heightScale});transform-origin:0 0`;
  return `<div style="position:relative;${space};${scale}">${parts.join('')}</div>`;
}

const pageOf = (lines: readonly TextLine[]) =>
  `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<body style="margin:0;background:#fff;color:#000;white-space:pre;font:${FONT_SIZE}px/${LINE_HEIGHT}px monospace">${lines
    .map(lineHtml)
    .join('')}</body>`;

/** The rows of dots from `top`, as wide as their black dots, so that the printer can align them. */
function cut(brightness: Float32Array, width: number, top: number, height: number): DrawnLine {
  const black: { x: number; y: number }[] = [];
  for (let y = 0; y < height; y += 1) {
    for (let x = 0; x < width; x += 1) {
      if (brightness[(top + y) * width + x]! < BLACK_BELOW) black.push({ x, y });
    }
  }
  const bytesPerRow = (black.reduce((right, { x }) => Math.max(right, x), 0) >> 3) + 1;
  const bits = new Uint8Array(bytesPerRow * height);
  for (const { x, y } of black) bits[y * bytesPerRow + (x >> 3)]! |= 0x80 >> (x & 7);
  return { bits, bytesPerRow, height };
}

/** Draws texts whose characters the printer lacks, on paper of this width in dots. Empty if that fails. */
export async function drawLines(lines: readonly TextLine[], width: number): Promise<DrawnLine[]> {
  if (!lines.length) return [];
  try {
    const heights = lines.map(({ heightScale }) => LINE_HEIGHT * heightScale);
    const height = heights.reduce((sum, each) => sum + each, 0);
    const capture = capturePage({ source: { html: pageOf(lines) }, width, height });
    // Screens have more pixels than dots, and the height may be rounded.
    const picture = await readPicture(await withTimeout(capture, TIMEOUT_MS), width, 2 * height);
    if (picture.width !== width) throw new Error(`The page is ${picture.width} dots wide`);
    const brightness = brightnessOf(picture);
    let top = 0;
    return heights.map((each) => {
      top += each;
      return cut(brightness, width, top - each, each);
    });
  } catch (error) {
    PrintLogUtl.e(`drawLines ${describeError(error)}`);
    return [];
  }
}
