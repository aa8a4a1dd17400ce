/** Strokes as filled outlines, for icons that are coloured by their fill. */

const HALF = 0.8;

const round = (value: number) => Math.round(value * 100) / 100;

type Point = readonly [x: number, y: number];

function segment([x1, y1]: Point, [x2, y2]: Point): string {
  const length = Math.hypot(x2 - x1, y2 - y1);
  const nx = (-(y2 - y1) / length) * HALF;
  const ny = ((x2 - x1) / length) * HALF;
  const arc = `A${HALF} ${HALF} 0 0 1`;
  const at = (x: number, y: number) => `${round(x)} ${round(y)}`;
  return `M${at(x1 + nx, y1 + ny)}${arc} ${at(x1 - nx, y1 - ny)}L${at(x2 - nx, y2 - ny)}${arc} ${at(x2 + nx, y2 + ny)}Z`;
}

/** A line through the points, with round ends. */
export const line = (...points: Point[]): string =>
  points
    .slice(1)
    .map((point, index) => segment(points[index]!, point))
    .join('');

/** A hole has the opposite winding, so that it is cut out of the shape below. */
export function disc([x, y]: Point, radius: number, isHole = false): string {
  const arc = `a${radius} ${radius} 0 1 ${isHole ? 0 : 1}`;
  return `M${x - radius} ${y}${arc} ${2 * radius} 0${arc} ${-2 * radius} 0Z`;
}

export const ring = (center: Point, radius: number): string =>
  disc(center, round(radius + HALF)) + disc(center, round(radius - HALF), true);

/** A rounded square centred in the 24-point grid. */
export function box(half: number, corner: number, isHole = false): string {
  const low = round(12 - half);
  const side = round(2 * (half - corner));
  const arc = (x: number, y: number) => `a${corner} ${corner} 0 0 ${isHole ? 0 : 1} ${x} ${y}`;
  return isHole
    ? `M${round(low + corner)} ${low}${arc(-corner, corner)}v${side}${arc(corner, corner)}h${side}${arc(corner, -corner)}v${-side}${arc(-corner, -corner)}Z`
    : `M${round(low + corner)} ${low}h${side}${arc(corner, corner)}v${side}${arc(-corner, corner)}h${-side}${arc(-corner, -corner)}v${-side}${arc(corner, -corner)}Z`;
}
