/*
 * Draws the sample garments as PNG pictures from outlines given in code. A garment's half outline
 * is mirrored and rounded, then filled as a dark edge with the cloth on top, and finally its trims
 * are painted over that. All coordinates are fractions of the picture's width, with the middle at
 * x = 0.5, so one set of numbers serves every size.
 */
import { Canvas, type Point, type Rgb, rounded } from './Canvas';

/**
 * The order matters to other code: the picker page takes the first six, and the catalogue messages
 * use the first one.
 */
export const garments = [
  'tee',
  'longSleeve',
  'dress',
  'skirt',
  'trousers',
  'coat',
  'downJacket',
  'scarf',
] as const;
export type Garment = (typeof garments)[number];

/** Right half of each outline from the top down, measured from the middle. */
const halves: Record<Exclude<Garment, 'scarf'>, Point[]> = {
  tee: [
    [0.09, 0.3],
    [0.2, 0.33],
    [0.39, 0.54],
    [0.3, 0.63],
    [0.215, 0.55],
    [0.225, 1.06],
  ],
  longSleeve: [
    [0.09, 0.28],
    [0.2, 0.31],
    [0.3, 0.46],
    [0.39, 0.98],
    [0.31, 1.0],
    [0.215, 0.58],
    [0.225, 1.06],
  ],
  dress: [
    [0.09, 0.18],
    [0.19, 0.21],
    [0.32, 0.36],
    [0.25, 0.44],
    [0.18, 0.38],
    [0.145, 0.58],
    [0.31, 1.2],
  ],
  skirt: [
    [0.15, 0.3],
    [0.165, 0.42],
    [0.32, 1.08],
  ],
  trousers: [
    [0.17, 0.2],
    [0.21, 0.45],
    [0.2, 1.2],
    [0.075, 1.2],
    [0.012, 0.56],
  ],
  coat: [
    [0.1, 0.16],
    [0.21, 0.2],
    [0.31, 0.36],
    [0.39, 0.84],
    [0.31, 0.86],
    [0.225, 0.5],
    [0.27, 1.2],
  ],
  downJacket: [
    [0.11, 0.24],
    [0.23, 0.28],
    [0.34, 0.44],
    [0.4, 0.94],
    [0.3, 0.96],
    [0.245, 0.56],
    [0.26, 1.1],
  ],
};

/**
 * Goes down the right side and back up the left, so the outline doesn't cross itself. A point at
 * 0.09 becomes 0.59 and 0.41. The copy before `reverse` keeps the shared half outlines unchanged.
 */
export const mirrored = (half: readonly Point[]): Point[] => [
  ...half.map(([x, y]) => [0.5 + x, y] as const),
  ...[...half].reverse().map(([x, y]) => [0.5 - x, y] as const),
];

const box = (x: number, y: number, width: number, height: number): Point[] => [
  [x, y],
  [x + width, y],
  [x + width, y + height],
  [x, y + height],
];

/**
 * An ellipse of 24 points, whose height is `flat` times its width. The first point isn't repeated,
 * because the canvas closes outlines itself.
 */
const disc = (x: number, y: number, radius: number, flat = 1): Point[] =>
  Array.from({ length: 24 }, (_, index) => {
    const angle = (index / 24) * 2 * Math.PI;
    return [x + Math.cos(angle) * radius, y + Math.sin(angle) * radius * flat];
  });

/**
 * Also used to paint neck openings, which must match the canvas behind the garment to look cut
 * out.
 */
const BACKGROUND: Rgb = [242, 240, 237];
const WHITE: Rgb = [255, 255, 255];
const INK: Rgb = [20, 20, 24];

/** Darker on light cloth, lighter on dark cloth. */
const contrast = ([red, green, blue]: Rgb): Rgb => (red + green + blue > 250 ? INK : WHITE);

/** Buttons, collars and seams, which distinguish the kinds at thumbnail size. */
const trims: Record<Garment, (canvas: Canvas, cloth: Rgb) => void> = {
  tee: (canvas, cloth) => {
    canvas.fill(disc(0.5, 0.3, 0.09, 0.55), contrast(cloth), 0.35);
    // Smaller and slightly higher than the disc before it, so a collar band stays visible that is
    // widest at the front: its lower edge runs from 0.326 to 0.35.
    canvas.fill(disc(0.5, 0.285, 0.075, 0.55), BACKGROUND);
  },
  longSleeve: (canvas, cloth) => {
    canvas.fill(disc(0.5, 0.285, 0.09, 0.5), contrast(cloth), 0.3);
    canvas.fill(disc(0.5, 0.27, 0.075, 0.5), BACKGROUND);
  },
  dress: (canvas, cloth) => {
    canvas.fill(disc(0.5, 0.19, 0.085, 0.8), BACKGROUND);
    // The belt spans 0.355 to 0.645, which is the waist of the outline, 0.145 to each side of the
    // middle. Moving one means moving the other.
    canvas.fill(box(0.355, 0.565, 0.29, 0.028), contrast(cloth), 0.4);
  },
  skirt: (canvas, cloth) => {
    canvas.fill(box(0.35, 0.315, 0.3, 0.05), contrast(cloth), 0.25);
    // Pleats are thin triangles that fan out towards the hem. For 0.12 the tip is at x = 0.596 and
    // the foot at 0.71 to 0.716.
    for (const x of [-0.12, -0.04, 0.04, 0.12]) {
      const line: Point[] = [
        [0.5 + x * 0.8, 0.38],
        [0.5 + x * 1.75, 1.06],
        [0.506 + x * 1.75, 1.06],
      ];
      canvas.fill(line, contrast(cloth), 0.3);
    }
  },
  trousers: (canvas, cloth) => {
    canvas.fill(box(0.34, 0.225, 0.32, 0.035), contrast(cloth), 0.3);
    canvas.fill(box(0.497, 0.25, 0.006, 0.2), contrast(cloth), 0.35);
    canvas.fill(disc(0.5, 0.243, 0.011), contrast(cloth), 0.8);
  },
  coat: (canvas, cloth) => {
    const lapel: Point[] = [
      [0.42, 0.17],
      [0.5, 0.5],
      [0.58, 0.17],
      [0.5, 0.2],
    ];
    canvas.fill(lapel, contrast(cloth), 0.28);
    canvas.fill(box(0.497, 0.48, 0.006, 0.7), contrast(cloth), 0.35);
    canvas.fill(box(0.26, 0.66, 0.48, 0.035), contrast(cloth), 0.3);
    // These heights leave out the belt, which lies between 0.66 and 0.695.
    for (const y of [0.56, 0.78, 0.9]) {
      for (const x of [0.45, 0.55]) canvas.fill(disc(x, y, 0.012), contrast(cloth), 0.7);
    }
  },
  downJacket: (canvas, cloth) => {
    canvas.fill(disc(0.5, 0.25, 0.1, 0.7), contrast(cloth), 0.25);
    for (const y of [0.46, 0.58, 0.7, 0.82, 0.94]) {
      canvas.fill(box(0.27, y, 0.46, 0.008), contrast(cloth), 0.3);
    }
    canvas.fill(box(0.495, 0.32, 0.01, 0.76), contrast(cloth), 0.5);
  },
  scarf: (canvas, cloth) => {
    canvas.fill(box(0.2, 0.37, 0.6, 0.6), contrast(cloth), 0.35);
    // Filling a smaller square with the cloth again leaves a border 0.015 wide. The rings below
    // are made in the same way.
    canvas.fill(box(0.215, 0.385, 0.57, 0.57), cloth);
    for (const [x, y] of [
      [0.5, 0.67],
      [0.34, 0.51],
      [0.66, 0.51],
      [0.34, 0.83],
      [0.66, 0.83],
    ] as const) {
      canvas.fill(disc(x, y, 0.06), contrast(cloth), 0.3);
      canvas.fill(disc(x, y, 0.03), cloth);
    }
  },
};

/** A garment on a plain background, with a 3:4 aspect ratio. */
export function drawGarment(garment: Garment, cloth: Rgb, striped: boolean, height: number): Buffer {
  // A height of 400 gives a width of 300. Rounding keeps the width whole, as the canvas uses it to
  // size its buffer.
  const canvas = new Canvas(Math.round((height * 3) / 4), height, BACKGROUND);
  // The shadow on the ground comes first, so the garment covers its upper part.
  canvas.fill(disc(0.5, 1.23, 0.3, 0.07), INK, 0.08);
  const outline = garment === 'scarf' ? box(0.17, 0.34, 0.66, 0.66) : rounded(mirrored(halves[garment]));
  canvas.fill(outline, INK, 0.25);
  // The cloth is shrunk by 1.2% towards the point (0.5, 0.7), which lets the darker shape beneath
  // show as a thin edge. At 0.3 from the middle that is 0.0036 of the width, about one pixel in
  // 300.
  canvas.fill(
    outline.map(([x, y]) => [0.5 + (x - 0.5) * 0.988, 0.7 + (y - 0.7) * 0.988] as const),
    cloth,
  );
  // Stripes run from 0.3 to 0.7, inside the body of these two outlines. They are drawn before the
  // trims, so collars stay on top.
  if (striped && ['tee', 'longSleeve'].includes(garment)) {
    for (const y of [0.62, 0.7, 0.78, 0.86]) canvas.fill(box(0.3, y, 0.4, 0.022), contrast(cloth), 0.3);
  }
  trims[garment](canvas, cloth);
  return canvas.png();
}
