import { concatBytes, fromBase64, fromLatin1, toBase64 } from '@client/platform/bytes';
import { writeGbk } from '@client/platform/gbk/writeGbk';
import { type Command, PrinterCommandSvc } from './PrinterCommandSvc';

const LF = 0x0a;
const ESC = 0x1b;
const FS = 0x1c;
const GS = 0x1d;

const CHINESE_MODE = [FS, 0x26];
const FONT_A = [ESC, 0x4d, 0];
const GAP_BELOW_CODE = [ESC, 0x4a, 16];

const ALIGNMENTS = new Map(Object.entries({ left: 0, center: 1, right: 2, 0: 0, 1: 1, 2: 2 }));
/** Normal, double height, double width, both. */
const CHARACTER_SIZES = new Map(Object.entries({ 0: 0x00, 1: 0x01, 2: 0x10, 3: 0x11 }));

/** The longest CODE128 text that fits 80 mm paper with bars of two dots, and with bars of one. */
const WIDE_BARCODE_LENGTH = 23;
const LONGEST_BARCODE = 49;

const command = (...parts: ArrayLike<number>[]): Command => toBase64(concatBytes(parts));
const word = (value: number) => [value & 0xff, value >> 8];
const qrFunction = (id: number, data: ArrayLike<number>) =>
  concatBytes([[GS, 0x28, 0x6b, ...word(data.length + 2), 0x31, id], data]);

/** Control characters in a name or a remark must not reach the printer as commands. */
const text = (content: string): Command => command(writeGbk(content.replace(/[^\P{Cc}\n]/gu, ' ')));

/** The ESC/POS receipt commands. */
export const esc = {
  printInit: (): Command => command([ESC, 0x40], CHINESE_MODE),

  printNewLine: (lines = 1): Command => command(Array(lines).fill(LF)),

  text,

  /** Takes "left", "center" and "right", or 0 to 2. */
  align(value: string): (() => Command) | undefined {
    const alignment = ALIGNMENTS.get(value);
    return alignment === undefined ? undefined : () => command([ESC, 0x61, alignment]);
  },

  /** Takes 0 to 3. Both scripts get the size, because Chinese punctuation counts as neither. */
  font(value: string | number): ((isChinese: boolean) => Command) | undefined {
    const size = CHARACTER_SIZES.get(String(value));
    if (size === undefined) return undefined;
    return (isChinese) => command(isChinese ? CHINESE_MODE : FONT_A, [GS, 0x21, size]);
  },

  printQRCode(content: string): Command {
    const data = concatBytes([[0x30], new TextEncoder().encode(content)]);
    const moduleSize = qrFunction(0x43, [6]);
    const errorLevelM = qrFunction(0x45, [0x31]);
    return command(moduleSize, errorLevelM, qrFunction(0x50, data), qrFunction(0x51, [0x30]), GAP_BELOW_CODE);
  },

  /** CODE128 with its text below. Content that no barcode can hold prints as a line of text. */
  printBarCode(content: string): Command {
    if (content.length > LONGEST_BARCODE || /[^ -~]/.test(content)) return text(`${content}\n`);
    const data = fromLatin1(`{B${content.replaceAll('{', '{{')}`);
    const barWidth = content.length > WIDE_BARCODE_LENGTH ? 1 : 2;
    const layout = [GS, 0x68, 80, GS, 0x77, barWidth, GS, 0x48, 2];
    return command(layout, [GS, 0x6b, 73, data.length], data, GAP_BELOW_CODE);
  },

  /** `bits` holds the rows from the top, eight dots per byte from the highest bit; a set bit is black. */
  raster: (bits: Uint8Array, bytesPerRow: number): Command =>
    command([GS, 0x76, 0x30, 0, ...word(bytesPerRow), ...word(bits.length / bytesPerRow)], bits),

  feedDots: (dots: number): Command => command([ESC, 0x4a, dots]),

  commandLength: (data: Command): number => fromBase64(data).length,

  split: PrinterCommandSvc.split,
};
