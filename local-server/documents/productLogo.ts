import { Canvas, type Point, type Rgb } from './Canvas';
import { mirrored } from './garments';

const ORANGE: Rgb = [255, 85, 0];
const WHITE: Rgb = [255, 255, 255];

/** The right half of a neckline, from its lowest point upwards. */
const neckline = (radius: number, degrees: number): Point[] =>
  Array.from({ length: 9 }, (_, index) => {
    const angle = ((index / 8) * degrees * Math.PI) / 180;
    return [Math.sin(angle) * radius, 0.22 + Math.cos(angle) * radius];
  });

/** The right halves of the outline's two edges, measured from the middle. */
const OUTER: Point[] = [
  ...neckline(0.11, 90),
  [0.13, 0.18],
  [0.37, 0.315],
  [0.265, 0.505],
  [0.203, 0.48],
  [0.203, 0.812],
];
const INNER: Point[] = [...neckline(0.172, 73), [0.285, 0.34], [0.237, 0.427], [0.141, 0.387], [0.141, 0.75]];

/** The app's icon as a square PNG: the white outline of a T-shirt on orange. */
export function drawProductLogo(side: number): Buffer {
  const canvas = new Canvas(side, side, ORANGE);
  canvas.fill(mirrored(OUTER), WHITE);
  canvas.fill(mirrored(INNER), ORANGE);
  return canvas.png();
}
