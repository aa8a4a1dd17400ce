import { type ByteReader, decodeGbk } from './ByteReader';
import type { PaperItem, Sheet } from './sheet';

const HEADER = /^! \d+ \d+ \d+ (\d+) (\d+)\r?\n/;
const TEXT = /^(?:TEXT|T) \d+ \d+ (\d+) (\d+) (.*)$/;
const QR_CODE = /^(?:BARCODE|B) QR (\d+) (\d+)(?: M \d)?(?: U \d+)?$/;
/** The width in bytes, the height, the position and the dots. */
const PICTURE = /^EG (\d+) (\d+) (\d+) (\d+) ([\dA-F]+)$/;
const BARCODE = /^(?:BARCODE|B) (?:128|39|EAN13) \d+ \d+ \d+ (\d+) (\d+) (.+)$/;
/** Commands that change nothing that the reader keeps. */
const SETTING =
  /^(FORM|GAP-SENSE|BAR-SENSE|LEFT|SETBOLD \d|SPEED \d|TONE -?\d+|(BARCODE-TEXT|BT) (OFF|\d+ \d+ \d+)|)$/;

const DEFAULT_WIDTH = 576;

export const startsLabel = (reader: ByteReader): boolean => HEADER.test(reader.peek(40));

function pictureOf([, bytesPerRow, height, x, y, hex = '']: RegExpExecArray): PaperItem {
  const bits = Buffer.from(hex, 'hex');
  const size = { width: Number(bytesPerRow) * 8, height: Number(height) };
  const dots = Uint8Array.from(
    { length: size.width * size.height },
    (_, dot) => (bits[dot >> 3]! >> (7 - (dot % 8))) & 1,
  );
  return { kind: 'picture', ...size, dots, x: Number(x), y: Number(y) };
}

/** Reads one CPCL label, from its "!" line to "PRINT". */
export function readLabel(reader: ByteReader): Sheet {
  const nextLine = () => decodeGbk(reader.until(0x0a)).replace(/\r$/, '');
  const [, height, copies] = HEADER.exec(`${nextLine()}\n`) ?? reader.fail('No label header');
  const label = { width: DEFAULT_WIDTH, height: Number(height), copies: Number(copies) };
  const items: PaperItem[] = [];
  const placed = ([, x, y, text = '']: RegExpExecArray) => ({ x: Number(x), y: Number(y), text });
  let scale = { widthScale: 1, heightScale: 1 };

  for (let line = nextLine(); line !== 'PRINT'; line = nextLine()) {
    const [text, qrCode, barcode] = [TEXT, QR_CODE, BARCODE].map((pattern) => pattern.exec(line));
    const width = /^(?:PAGE-WIDTH|PW) (\d+)$/.exec(line);
    const magnify = /^SETMAG (\d+) (\d+)$/.exec(line);
    const picture = PICTURE.exec(line);
    if (picture) items.push(pictureOf(picture));
    else if (text) items.push({ kind: 'line', ...placed(text), ...scale });
    else if (barcode) items.push({ kind: 'barcode', ...placed(barcode) });
    else if (width) label.width = Number(width[1]);
    else if (magnify) scale = { widthScale: Number(magnify[1]) || 1, heightScale: Number(magnify[2]) || 1 };
    else if (qrCode) {
      const content = /^[HQML]A,(.*)$/.exec(nextLine())?.[1];
      if (content === undefined || nextLine() !== 'ENDQR') reader.fail('Malformed CPCL QR code');
      items.push({ kind: 'qrcode', ...placed(qrCode), text: content });
    } else if (!SETTING.test(line)) reader.fail(`Unknown CPCL command "${line}"`);
  }
  return { label, items };
}
