/*
 * Renders the printouts of the sample printers as one HTML page. Each sheet becomes a section, and
 * each of its items becomes a block that is placed by coordinates on a label or stacked with its
 * alignment on a receipt. Pictures and QR codes share one way of drawing dots as SVG. Printed
 * text, printer names and faults are escaped before they enter the markup.
 */
import { create } from 'qrcode';
import { escapeHtml } from '../core/html';
import type { Printout } from './PaperTray';
import type { PaperItem, Sheet } from './sheet';

/** One CSS pixel per dot: a character is 12 by 24 dots, a Chinese one 24 by 24, and a receipt 576 dots wide. */
const STYLE = `
  body { font: 16px/1.5 sans-serif; margin: 24px; background: #e8e8e8; color: #222 }
  main { display: flex; flex-wrap: wrap; gap: 24px; align-items: flex-start }
  h2 { font-size: 15px; margin: 0 0 6px }
  .sheet { zoom: .62; position: relative; width: 576px; padding: 24px; background: #fff; box-shadow: 0 2px 8px #0003 }
  .label { padding: 0; border-radius: 14px; overflow: hidden }
  .label > div { position: absolute; white-space: nowrap }
  .line { font: 20px/30px monospace; min-height: 30px }
  .line i { display: inline-block; font-style: normal; white-space: pre; text-align: center; vertical-align: top }
  .line b { display: block; font-weight: normal; transform-origin: 0 0 }
  .barcode { display: inline-block; padding: 12px 20px; border: 3px solid; font: 22px monospace }
  .barcode small { display: block; font-size: 14px }
  .fault { color: #b00; max-width: 380px }
  @media (max-width: 440px) { body { margin: 12px } .sheet { zoom: .54 } }`;

function dotsSvg(width: number, height: number, dots: ArrayLike<number>, scale: number): string {
  // The dots are one flat list, row by row. With a width of 8, the dot at index 10 is drawn as a
  // unit square at x 2, y 1.
  const path = Array.from(dots, (dot, at) => (dot ? `M${at % width} ${Math.floor(at / width)}h1v1h-1z` : ''));
  const size = `width="${width * scale}" height="${height * scale}" viewBox="0 0 ${width} ${height}"`;
  return `<svg ${size} shape-rendering="crispEdges"><path d="${path.join('')}"/></svg>`;
}

/** Each character gets the cell it has on paper, so that columns line up and long lines wrap as they do there. */
function lineHtml(text: string, widthScale: number, heightScale: number): string {
  // Spreading splits by code point, so a character outside the basic plane stays whole.
  const cells = [...text].map((character) => {
    const width = character > '~' ? 24 : 12;
    // A CSS transform does not change the space an element takes, so the outer cell is given the
    // scaled size itself. A Latin letter at double width and height is a glyph 12px wide in a cell
    // of 24 by 60px.
    const glyph = `<b style="width:${width}px;transform:scale(${widthScale},${heightScale})">${escapeHtml(character)}</b>`;
    return `<i style="width:${width * widthScale}px;height:${30 * heightScale}px">${glyph}</i>`;
  });
  // The label carries the whole text, because the characters are split over separate elements.
  return `<div class="line" role="text" aria-label="${escapeHtml(text)}">${cells.join('')}</div>`;
}

function contentHtml(item: PaperItem, isOnLabel: boolean): string {
  switch (item.kind) {
    case 'line':
      return lineHtml(item.text, item.widthScale, item.heightScale);
    case 'picture':
      return dotsSvg(item.width, item.height, item.dots, 1);
    case 'barcode':
      return `<span class="barcode"><small>barcode</small>${escapeHtml(item.text)}</span>`;
    case 'qrcode': {
      // The library throws on an empty text, so a space stands in for it. The scale is the pixels
      // per module: a code of 21 modules is 84px wide on a label and 126px on a receipt.
      const { size, data } = create(item.text || ' ').modules;
      return `<span title="${escapeHtml(item.text)}">${dotsSvg(size, size, data, isOnLabel ? 4 : 6)}</span>`;
    }
  }
}

function sheetHtml({ printer, columns }: Printout, { label, items }: Sheet): string {
  const blocks = items.map((item) => {
    // A label's items have coordinates in dots, which are used as pixels. A receipt's items follow
    // one another and need only their alignment.
    const place = label ? `left:${item.x}px;top:${item.y}px` : `text-align:${item.align}`;
    return `<div style="${place}">${contentHtml(item, label !== undefined)}</div>`;
  });
  // Narrow paper gets its width from its characters, 12px each, so 32 columns make 384px. Without
  // `columns` the width of the style sheet applies.
  const frame = label
    ? `class="sheet label" style="width:${label.width}px;height:${label.height}px"`
    : `class="sheet"${columns ? ` style="width:${columns * 12}px"` : ''}`;
  const title = escapeHtml(printer) + (label ? ` × ${label.copies}` : '');
  return `<section><h2>${title}</h2><div ${frame}>${blocks.join('')}</div></section>`;
}

/** Shows the newest sheet first. */
export function paperPage(printouts: Printout[]): string {
  // Expects the oldest printout first, since the whole list is reversed at the end. A fault
  // follows the sheets of its printout here and therefore appears above them on the page.
  const sections = printouts.flatMap((printout) => [
    ...printout.sheets.map((sheet) => sheetHtml(printout, sheet)),
    ...(printout.fault
      ? [
          `<section><h2>${escapeHtml(printout.printer)}</h2><p class="fault">${escapeHtml(printout.fault)}</p></section>`,
        ]
      : []),
  ]);
  const empty =
    '<p>Nothing has been printed yet. The client has sample printers at <a href="/?devices=sample">/?devices=sample</a>.</p>';
  return `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>Paper</title>
<style>${STYLE}</style>
<h1>Paper</h1>
<main>${sections.reverse().join('\n') || empty}</main>
</html>`;
}
