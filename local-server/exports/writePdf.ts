import { buffer } from 'node:stream/consumers';
import type PdfDocument from 'pdfkit';
import type { StoredFile } from '../core/ServiceState';
import type { ExportTable } from './ExportTarget';
import { columnWidths } from './layout';

/** Node's own `require`. Jest's resolves like a React Native app, and would pick the library's browser build. */
const nodeRequire = process.getBuiltinModule('node:module').createRequire(__filename);

/** Covers Chinese, Latin and Cyrillic. A PDF embeds only the glyphs that it uses. */
const FONT = '@expo-google-fonts/noto-sans-sc/400Regular/NotoSansSC_400Regular.ttf';
const MARGIN = 32;
const PADDING = 3;
const TEXT_SIZE = 9;
/** The width of a Latin letter as a share of the font size. */
const LETTER = 0.56;
const PORTRAIT_WIDTH = 595 - 2 * MARGIN;

/** A table on A4 pages, each with the column heads and a page number. A wide table is set in landscape. */
export async function writePdf(table: ExportTable): Promise<StoredFile> {
  const Document: typeof PdfDocument = nodeRequire('pdfkit');
  const { title, notes, columns, rows, sumRow } = table;
  const shares = columnWidths(table);
  const letters = shares.reduce((sum, share) => sum + share, 0);
  const pdf = new Document({
    size: 'A4',
    layout: letters * LETTER * TEXT_SIZE > PORTRAIT_WIDTH ? 'landscape' : 'portrait',
    margins: { top: MARGIN, left: MARGIN, right: MARGIN, bottom: 0 },
    font: nodeRequire.resolve(FONT),
    info: { Title: title },
  });
  const width = pdf.page.width - 2 * MARGIN;
  const bottom = pdf.page.height - MARGIN;
  const widths = shares.map((share) => (share / letters) * width);
  const size = Math.min(TEXT_SIZE, width / letters / LETTER);

  pdf.fontSize(16).text(title, { align: 'center' }).fontSize(10);
  for (const note of notes) pdf.text(note);
  pdf.fontSize(size);
  let top = pdf.y + 8;
  let pageNo = 1;

  const boxOf = (index: number) =>
    ({ width: widths[index]! - 2 * PADDING, align: columns[index]!.isNumber ? 'right' : 'left' }) as const;
  // Wrapping is slow, so only texts that need it are wrapped.
  const fits = (text: string, index: number) =>
    !text.includes('\n') && pdf.widthOfString(text) <= boxOf(index).width;
  const heightOf = (cells: readonly string[]) =>
    2 * PADDING +
    Math.max(
      ...cells.map((text, index) =>
        fits(text, index) ? pdf.currentLineHeight() : pdf.heightOfString(text, boxOf(index)),
      ),
    );

  function drawRow(cells: readonly string[], isShaded = false) {
    const height = heightOf(cells);
    if (top + height > bottom) turnPage();
    if (isShaded) pdf.rect(MARGIN, top, width, height).fill('#f0f0f0').fillColor('black');
    let left = MARGIN + PADDING;
    cells.forEach((text, index) => {
      const box = boxOf(index);
      if (fits(text, index)) {
        const indent = box.align === 'right' ? box.width - pdf.widthOfString(text) : 0;
        pdf.text(text, left + indent, top + PADDING, { lineBreak: false });
      } else pdf.text(text, left, top + PADDING, box);
      left += widths[index]!;
    });
    top += height;
    pdf.rect(MARGIN, top, width, 0.3).fill('#cccccc').fillColor('black');
  }

  function startPage() {
    pdf.text(String(pageNo), MARGIN, bottom + 8, { width, align: 'center' });
    drawRow(
      columns.map(({ name }) => name),
      true,
    );
  }

  function turnPage() {
    pdf.addPage();
    pageNo += 1;
    top = MARGIN;
    startPage();
  }

  startPage();
  for (const cells of rows) drawRow(cells);
  if (sumRow) drawRow(sumRow, true);
  pdf.end();
  return { type: 'application/pdf', bytes: await buffer(pdf) };
}
