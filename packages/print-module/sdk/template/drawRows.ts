import type { PrinterModelId } from '@client/contract/printers';
import { lacksCharacters } from '@client/platform/gbk/writeGbk';
import { capturePage } from '@client/platform/page-capture';
import { esc } from '../commands/esc';
import type { Command } from '../commands/PrinterCommandSvc';
import { describeError, PrintLogUtl } from '../PrintLogUtl';
import { withTimeout } from '../timers';
import { imageTypeOf } from './getImageCommand';
import { brightnessOf, paperDotsOf, readPicture } from './KWPrintUtilManager';
import { childrenNamed, type XmlElement } from './parseXml';

/** The size of one column in dots. A character beyond ASCII takes two columns. */
const COLUMN = 12;
/** Leaves room for the marks above and below Burmese letters. */
const ROW_HEIGHT = 36;
/** A digit of this size is one column wide. */
const FONT_SIZE = 20;
/** Anti-aliased edges that are lighter than this stay white. */
const BLACK_BELOW = 150;
const TIMEOUT_MS = 8000;

const columnsOf = (text: string) => text.length + (text.match(/[^ -~]/g)?.length ?? 0);

const escaped = (text: string) => text.replace(/[&<>]/g, (character) => `&#${character.charCodeAt(0)};`);

/** How many times wider and higher than normal a row's font is. */
function scaleOf({ attributes: { font } }: XmlElement): { x: number; y: number } {
  return { x: font === '2' || font === '3' ? 2 : 1, y: font === '1' || font === '3' ? 2 : 1 };
}

/** What is separated by several blanks stands in columns, which start where the printer would start them. */
function rowHtml(row: XmlElement): string {
  const { x, y } = scaleOf(row);
  const parts = [...row.text.matchAll(/\S+(?: \S+)*/g)].map(({ 0: part, index }) => {
    const left = columnsOf(row.text.slice(0, index)) * COLUMN;
    return `<span style="position:absolute;left:${left}px">${escaped(part)}</span>`;
  });
  const style = `height:${ROW_HEIGHT}px;margin-bottom:${(y - 1) * ROW_HEIGHT}px;transform:scale(${x},${y})`;
  return `<div style="position:relative;transform-origin:0 0;${style}">${parts.join('')}</div>`;
}

const pageOf = (rows: readonly XmlElement[]) =>
  `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<body style="margin:0;background:#fff;color:#000;white-space:pre;font:${FONT_SIZE}px/${ROW_HEIGHT}px monospace">${rows
    .map(rowHtml)
    .join('')}</body>`;

/** The rows of dots from `top`, as wide as their black dots, so that the row's alignment applies to them. */
function rasterOf(brightness: Float32Array, width: number, top: number, height: number): Command {
  const isBlack = (x: number, y: number) => brightness[(top + y) * width + x]! < BLACK_BELOW;
  const black = Array.from({ length: width * height }, (_, at) => at).filter((at) =>
    isBlack(at % width, Math.floor(at / width)),
  );
  const right = black.reduce((most, at) => Math.max(most, at % width), 0);
  const bytesPerRow = (right >> 3) + 1;
  const bits = new Uint8Array(bytesPerRow * height);
  for (const at of black) {
    const x = at % width;
    bits[Math.floor(at / width) * bytesPerRow + (x >> 3)]! |= 0x80 >> (x & 7);
  }
  return esc.raster(bits, bytesPerRow);
}

/**
 * Draws the rows that have characters which the printer's code page lacks. Empty if they can't be drawn: they then print
 * with "?".
 */
export async function drawRows(
  main: XmlElement,
  model: PrinterModelId | undefined,
): Promise<Map<XmlElement, Command>> {
  const rows = childrenNamed(main, 'row').filter(
    (row) => !row.attributes.picture && !row.children.length && lacksCharacters(row.text),
  );
  const drawn = new Map<XmlElement, Command>();
  if (!rows.length) return drawn;
  try {
    const width = paperDotsOf(imageTypeOf(model));
    const heights = rows.map((row) => ROW_HEIGHT * scaleOf(row).y);
    const height = heights.reduce((sum, each) => sum + each, 0);
    const capture = capturePage({ source: { html: pageOf(rows) }, width, height });
    // Screens have more pixels than dots, and the height may be rounded.
    const picture = await readPicture(await withTimeout(capture, TIMEOUT_MS), width, 2 * height);
    if (picture.width !== width) throw new Error(`The page is ${picture.width} dots wide`);
    const brightness = brightnessOf(picture);
    let top = 0;
    for (const [index, row] of rows.entries()) {
      drawn.set(row, rasterOf(brightness, width, top, heights[index]!));
      top += heights[index]!;
    }
  } catch (error) {
    PrintLogUtl.e(`drawRows ${describeError(error)}`);
    drawn.clear();
  }
  return drawn;
}
