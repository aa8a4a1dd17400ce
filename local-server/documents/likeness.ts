import { decode as decodePng } from 'fast-png';
import { decode as decodeJpeg } from 'jpeg-js';

/** The mean red, green and blue of each cell of a coarse grid over the middle of a picture. */
export type Fingerprint = readonly number[];

const COLUMNS = 12;
const ROWS = 16;
const PNG_MARK = 'PNG';

function pixelsOf(file: Buffer) {
  if (file.toString('latin1', 1, 4) !== PNG_MARK)
    return { ...decodeJpeg(file, { useTArray: true }), channels: 4 };
  return decodePng(file);
}

/** Nothing for a file that is no JPEG or PNG picture. */
export function fingerprintOf(file: Buffer): Fingerprint | undefined {
  try {
    const { width, height, channels, data } = pixelsOf(file);
    const cell = Math.min(width / COLUMNS, height / ROWS);
    const left = (width - cell * COLUMNS) / 2;
    const top = (height - cell * ROWS) / 2;
    // Sixteen samples per cell.
    const offsets = [0.125, 0.375, 0.625, 0.875];
    const sample = (x: number, y: number, channel: number) =>
      data[
        (Math.floor(top + y * cell) * width + Math.floor(left + x * cell)) * channels +
          (channels < 3 ? 0 : channel)
      ] ?? 0;

    return Array.from({ length: COLUMNS * ROWS * 3 }, (_, index) => {
      const column = Math.floor(index / 3) % COLUMNS;
      const row = Math.floor(index / 3 / COLUMNS);
      const samples = offsets.flatMap((dy) => offsets.map((dx) => sample(column + dx, row + dy, index % 3)));
      return samples.reduce((sum, value) => sum + value) / samples.length;
    });
  } catch {
    return undefined;
  }
}

/** 0 for equal pictures, 255 for black and white. */
export const difference = (a: Fingerprint, b: Fingerprint): number =>
  a.reduce((sum, value, index) => sum + Math.abs(value - (b[index] ?? 0)), 0) / a.length;
