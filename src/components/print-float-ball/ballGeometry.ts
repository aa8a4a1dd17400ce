/**
 * Computes where the centre of a round ball may be, which edge it settles at, and whether a touch
 * has moved enough to be a drag. The functions are pure: they take the size of the area with each
 * call and keep no state.
 */
export const BALL_SIZE = 48;
export const EDGE_MARGIN_PX = 8;
export const DRAG_THRESHOLD_PX = 5;

export interface Point {
  x: number;
  y: number;
}

export type Edge = 'left' | 'right' | 'top' | 'bottom';

const reachOf = (ballSize: number) => ballSize / 2 + EDGE_MARGIN_PX;

/**
 * The lower bound is applied last, so an area shorter than twice the reach yields `reach`, not a
 * negative place.
 */
const clamp = (value: number, length: number, reach: number) =>
  Math.max(reach, Math.min(value, length - reach));

export function clampCenterToViewport(
  x: number,
  y: number,
  width: number,
  height: number,
  ballSize: number,
): Point {
  const reach = reachOf(ballSize);
  return { x: clamp(x, width, reach), y: clamp(y, height, reach) };
}

/** On a tie the edge that comes first in `Edge` wins. */
export function snapToEdge(
  x: number,
  y: number,
  width: number,
  height: number,
  ballSize: number,
): Point & { edge: Edge } {
  const centre = clampCenterToViewport(x, y, width, height, ballSize);
  const edges: (Point & { edge: Edge; distance: number })[] = [
    { edge: 'left', distance: centre.x, x: 0, y },
    { edge: 'right', distance: width - centre.x, x: width, y },
    { edge: 'top', distance: centre.y, x, y: 0 },
    { edge: 'bottom', distance: height - centre.y, x, y: height },
  ];
  // The strict comparison keeps the earlier entry on a tie, so the order of `edges` matters.
  const nearest = edges.reduce((best, next) => (next.distance < best.distance ? next : best));
  return { edge: nearest.edge, ...clampCenterToViewport(nearest.x, nearest.y, width, height, ballSize) };
}

export const classifyPointerMove = (dx = 0, dy = 0, threshold = DRAG_THRESHOLD_PX): 'drag' | 'tap' =>
  Math.hypot(dx, dy) > threshold ? 'drag' : 'tap';
