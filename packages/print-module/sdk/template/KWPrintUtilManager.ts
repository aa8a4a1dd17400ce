/*
 * Turns picture URLs into raster commands for a receipt printer. Each picture is downloaded to a
 * temporary file, scaled to fit, decoded, reduced to one brightness per pixel and then dithered to
 * black and white dots. The pictures are handled one after another, which keeps their order on
 * paper, and one failure rejects the whole call. The reading and brightness steps are exported
 * because drawn text takes the same path.
 */
import type { PrinterModelId } from '@client/contract/printers';
import { fromBase64, toHex } from '@client/platform/bytes';
import { files } from '@client/platform/files';
import { resizeImage } from '@client/platform/image-resizer';
import type { DecodedPng } from 'fast-png';
import { esc } from '../commands/esc';
import { type Command, concat } from '../commands/PrinterCommandSvc';

export const PrinterType = {
  PRINTER_ZK_80: 190,
  PRINTER_ZK_110: 180,
  PRINTER_SPRT_887: 120,
  PRINTER_SPRT_587: 200,
  PRINTER_SPRT_L32I: 270,
} as const;

/** Lengths are in dots. Pictures print one below the other, without captions. */
export interface PrintImageSettingOptionsType {
  /** Larger pictures are scaled down to fit this box. */
  imageWidth: number;
  imageHeight: number;
  descPosition: 1;
  /** The gap below each picture. */
  margin: number;
  /**
   * An upper limit: the model's paper width applies if it is smaller.
   */
  printerWidth: number;
  align: 'left';
  /**
   * Blank dots left of the picture. They take up room on the paper, so they reduce the width left
   * for it.
   */
  startX: number;
  column: 1;
}

const PAPER_DOTS: Partial<Record<PrinterModelId, number>> = {
  [PrinterType.PRINTER_SPRT_587]: 384,
  [PrinterType.PRINTER_ZK_110]: 832,
};
/**
 * Also used for an undefined model and for types without an entry above, such as `PRINTER_ZK_80`.
 */
const DEFAULT_PAPER_DOTS = 576;

let downloads = 0;

/** The width that a printer prints, in dots. */
export const paperDotsOf = (model: PrinterModelId | undefined): number =>
  (model && PAPER_DOTS[model]) || DEFAULT_PAPER_DOTS;

async function loadPicture(url: string, maxWidth: number, maxHeight: number): Promise<DecodedPng> {
  // Counted up before the first wait, so that downloads running at the same time get different
  // file names.
  downloads += 1;
  return readPicture(await files.download(url, `print-picture-${downloads}`), maxWidth, maxHeight);
}

/** Reads a temporary file and deletes it. */
export async function readPicture(file: string, maxWidth: number, maxHeight: number): Promise<DecodedPng> {
  const { decode } = await import('fast-png');
  const temporary = [file];
  try {
    const { uri } = await resizeImage(file, { maxWidth, maxHeight, quality: 1, format: 'PNG' });
    temporary.push(uri);
    return decode(await files.read(uri));
  } finally {
    // Runs after the decoding or a failure. A file that can't be deleted neither hides the result
    // nor replaces the original error.
    await Promise.allSettled(temporary.map((uri) => files.remove(uri)));
  }
}

/** From 0 for black to 255 for white. Transparent pixels show the white paper. */
export function brightnessOf({ data, channels, depth, palette, width, height }: DecodedPng): Float32Array {
  if (depth !== 8 || palette) throw new Error('The resized picture is not an 8-bit grey or colour PNG');
  return Float32Array.from({ length: width * height }, (_, index) => {
    const pixel = data.subarray(index * channels, (index + 1) * channels);
    const grey = channels < 3 ? pixel[0]! : 0.299 * pixel[0]! + 0.587 * pixel[1]! + 0.114 * pixel[2]!;
    // An even number of channels means that the last one is opacity: 2 is grey with alpha, 4 is
    // colour with alpha.
    const opacity = channels % 2 === 0 ? pixel[channels - 1]! / 255 : 1;
    return 255 - (255 - grey) * opacity;
  });
}

/** Dithers with the Floyd-Steinberg weights. */
function rasterOf(picture: DecodedPng, startX: number): Command {
  const { width, height } = picture;
  const brightness = brightnessOf(picture);
  // Rows are padded to whole bytes: 20 blank dots and 200 picture dots need 28 bytes.
  const bytesPerRow = Math.ceil((startX + width) / 8);
  const bits = new Uint8Array(bytesPerRow * height);
  const spread = (x: number, y: number, error: number) => {
    // Error that would leave the picture is dropped. Without the check on `x`, it would land at
    // the other end of a neighbouring row.
    if (x >= 0 && x < width && y < height) brightness[y * width + x]! += error / 16;
  };
  for (let y = 0; y < height; y += 1) {
    for (let x = 0; x < width; x += 1) {
      const value = brightness[y * width + x]!;
      const isBlack = value < 128;
      const dot = startX + x;
      // The highest bit is the leftmost dot: dot 20 is mask 08 in byte 2.
      if (isBlack) bits[y * bytesPerRow + (dot >> 3)]! |= 0x80 >> (dot & 7);
      // A value of 100 prints black and passes on +100, of which the right neighbour gets 43.75;
      // 200 stays white and passes on -55. Only pixels still to be visited receive a share, so the
      // scan order matters.
      const error = isBlack ? value : value - 255;
      spread(x + 1, y, error * 7);
      spread(x - 1, y + 1, error * 3);
      spread(x, y + 1, error * 5);
      spread(x + 1, y + 1, error);
    }
  }
  return esc.raster(bits, bytesPerRow);
}

export const KWPrintUtilManager = {
  /** Downloads the pictures and resolves with the commands that print them, as hexadecimal text. */
  async printImages(
    pictures: readonly { url: string }[],
    printerType: PrinterModelId | undefined,
    { imageWidth, imageHeight, printerWidth, startX, margin }: PrintImageSettingOptionsType,
  ): Promise<string> {
    const paperWidth = Math.min(printerWidth, paperDotsOf(printerType));
    const commands: Command[] = [];
    for (const { url } of pictures) {
      const picture = await loadPicture(url, Math.min(imageWidth, paperWidth - startX), imageHeight);
      commands.push(rasterOf(picture, startX), esc.feedDots(margin));
    }
    return toHex(fromBase64(concat(commands)));
  },
};
