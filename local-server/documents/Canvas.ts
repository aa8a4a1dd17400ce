/*
 * Draws filled polygons into an RGB buffer in memory and encodes the result as a PNG. Each fill
 * scales the outline to pixels, measures how much of every touched pixel it covers, and blends the
 * colour in by that share. Later fills paint over earlier ones, so callers draw from back to
 * front.
 */
import { encode } from 'fast-png';

export type Point = readonly [x: number, y: number];
export type Rgb = readonly [red: number, green: number, blue: number];

// Under Jest each read of a global is slow, and these run per pixel.
const { ceil, floor, max, min } = Math;

/** Scan lines per pixel row, for anti-aliasing. */
const FINE = 4;

/** Rounds the corners of an outline. */
export const rounded = (points: readonly Point[], times = 2): readonly Point[] =>
  times === 0
    ? points
    : rounded(
        points.flatMap(([x, y], index) => {
          // The remainder joins the last point to the first, as outlines are closed without
          // repeating a point. Each pass replaces a corner by points at 20% and 80% of its edges,
          // which doubles the number of points.
          const [nextX, nextY] = points[(index + 1) % points.length]!;
          return [
            [x * 0.8 + nextX * 0.2, y * 0.8 + nextY * 0.2],
            [x * 0.2 + nextX * 0.8, y * 0.2 + nextY * 0.8],
          ] as const;
        }),
        times - 1,
      );

/** An image of filled shapes. Coordinates are in units of its width. */
export class Canvas {
  private readonly pixels: Buffer;

  constructor(
    private readonly width: number,
    private readonly height: number,
    background: Rgb,
  ) {
    // The three background bytes repeat through the whole buffer.
    this.pixels = Buffer.alloc(width * height * 3, Buffer.from(background));
  }

  fill(points: readonly Point[], color: Rgb, strength = 1) {
    const { width, height } = this;
    // Both axes are scaled by the width, so shapes keep their proportions. On a 3:4 canvas the
    // bottom edge is at y = 1.333.
    const outline = points.map(([x, y]) => [x * width, y * width] as const);
    const rows = outline.map(([, y]) => y);
    const first = max(0, floor(min(...rows)));
    const last = min(height - 1, ceil(max(...rows)));
    const coverage = new Float32Array(width);
    for (let row = first; row <= last; row += 1) {
      coverage.fill(0);
      // Samples at 0.125, 0.375, 0.625 and 0.875 of the pixel's height.
      for (let part = 0; part < FINE; part += 1) this.cover(coverage, outline, row + (part + 0.5) / FINE);
      coverage.forEach((covered, column) => {
        if (!covered) return;
        const at = (row * width + column) * 3;
        const share = min(1, covered) * strength;
        for (let channel = 0; channel < 3; channel += 1) {
          this.pixels[at + channel] = this.pixels[at + channel]! * (1 - share) + color[channel]! * share;
        }
      });
    }
  }

  /** Accumulates the outline's coverage of each pixel along one scan line. */
  private cover(coverage: Float32Array, outline: readonly Point[], y: number) {
    const crossings: number[] = [];
    outline.forEach(([x1, y1], index) => {
      const [x2, y2] = outline[(index + 1) % outline.length]!;
      // Counting one end as inclusive makes a corner that lies on the scan line count once, and
      // skips level edges, which would divide by zero.
      if (y1 <= y !== y2 <= y) crossings.push(x1 + ((y - y1) / (y2 - y1)) * (x2 - x1));
    });
    crossings.sort((a, b) => a - b);
    for (let pair = 0; pair + 1 < crossings.length; pair += 2) {
      const from = max(0, crossings[pair]!);
      const to = min(this.width, crossings[pair + 1]!);
      for (let column = floor(from); column < to; column += 1) {
        // A span from 2.25 to 4.5 adds 0.75, 1 and 0.5 to columns 2, 3 and 4, each divided by
        // FINE.
        coverage[column]! += (min(to, column + 1) - max(from, column)) / FINE;
      }
    }
  }

  png(): Buffer {
    const { width, height, pixels } = this;
    return Buffer.from(encode({ width, height, data: pixels, channels: 3 }));
  }
}
