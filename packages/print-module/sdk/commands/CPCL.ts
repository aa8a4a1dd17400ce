import { toBase64 } from '@client/platform/bytes';
import { writeGbk } from '@client/platform/gbk/writeGbk';
import type { Command } from './PrinterCommandSvc';

/** In dots, 8 per millimetre, from the label's top left corner. */
export interface Position {
  x: number;
  y: number;
}

const encode = (text: string): Command => toBase64(writeGbk(text));

/** A line break in a value would start a command of its own. */
const lines = (...texts: string[]): Command =>
  encode(texts.map((text) => `${text.replace(/\p{Cc}/gu, ' ')}\r\n`).join(''));

/** The CPCL label commands. */
export const CPCL = {
  begin: (width: number, height: number, copies: number): Command =>
    lines(`! 0 200 200 ${height} ${copies}`, `PAGE-WIDTH ${width}`),

  text: ({ x, y }: Position, content: string, font: number): Command =>
    lines(`TEXT ${font} 0 ${x} ${y} ${content}`),

  barcode: ({ x, y }: Position, content: string, height: number): Command =>
    lines(`BARCODE 128 1 1 ${height} ${x} ${y} ${content}`),

  qrCode: ({ x, y }: Position, content: string, moduleSize: number): Command =>
    lines(`BARCODE QR ${x} ${y} M 2 U ${moduleSize}`, `MA,${content}`, 'ENDQR'),

  print: (): Command => lines('FORM', 'PRINT'),

  /** A complete CPCL text. A printer runs the last line only once it is terminated. */
  document: (text: string): Command => encode(text === '' || text.endsWith('\n') ? text : `${text}\r\n`),
};
