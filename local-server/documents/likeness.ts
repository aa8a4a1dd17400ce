import { decode as decodePng } from 'fast-png';
import { decode as decodeJpeg } from 'jpeg-js';

/** The mean red, green and blue of each cell of a coarse grid over the middle of a picture. */
export type Fingerprint = readonly number[];

const COLUMNS = 12;
const ROWS = 16;
/** Samples along each side of a cell. */
const SAMPLES = 4;
const PNG_MARK = 'PNG';

// Globals are slow to read under Jest.
const { abs, floor } = Math;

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
    const step = cell / SAMPLES;
    const sums: number[] = Array(COLUMNS * ROWS * 3).fill(0);
    for (let y = 0; y < ROWS * SAMPLES; y += 1) {
      for (let x = 0; x < COLUMNS * SAMPLES; x += 1) {
        const pixel = (floor(top + (y + 0.5) * step) * width + floor(left + (x + 0.5) * step)) * channels;
        const target = (floor(y / SAMPLES) * COLUMNS + floor(x / SAMPLES)) * 3;
        for (let color = 0; color < 3; color += 1) {
          sums[target + color]! += data[pixel + (channels < 3 ? 0 : color)] ?? 0;
        }
      }
    }
    return sums.map((sum) => sum / SAMPLES ** 2);
  } catch {
    return undefined;
  }
}

/** 0 for equal pictures, 255 for black and white. */
export const difference = (a: Fingerprint, b: Fingerprint): number =>
  a.reduce((sum, value, index) => sum + abs(value - (b[index] ?? 0)), 0) / a.length;
