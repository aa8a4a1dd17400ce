// These run while a finger moves, so they are worklets. Positions are measured from the middle of the frame.

export const MOST_ZOOM = 5;
/** What a double tap enlarges to. */
export const TAP_ZOOM = 2.5;

/** Share of a page that a drag must pass to turn it; a flick needs less. */
const TURN_SHARE = 0.3;
const FLICK_SPEED = 500;

export interface Size {
  width: number;
  height: number;
}

/** An animated value has to be a type of its own, not an interface. */
export type Zoom = { scale: number; x: number; y: number };

export const clamp = (value: number, least: number, most: number): number => {
  'worklet';
  return Math.min(most, Math.max(least, value));
};

/** How far an enlarged photo can be moved before its edge comes into the frame. `ratio` is width by height. */
export function panLimits(frame: Size, ratio: number, scale: number) {
  'worklet';
  const width = Math.min(frame.width, frame.height * ratio);
  const height = width / ratio;
  return {
    x: Math.max(0, (width * scale - frame.width) / 2),
    y: Math.max(0, (height * scale - frame.height) / 2),
  };
}

/** Enlarges so that what lies under the point stays there. */
export function zoomAt(zoom: Zoom, scale: number, point: { x: number; y: number }): Zoom {
  'worklet';
  const factor = scale / zoom.scale;
  return {
    scale,
    x: point.x - (point.x - zoom.x) * factor,
    y: point.y - (point.y - zoom.y) * factor,
  };
}

/** The page to settle on after a drag; `moved` and `speed` are positive to the right. */
export function pageAfter(page: number, count: number, width: number, moved: number, speed: number): number {
  'worklet';
  const isFlick = Math.abs(speed) > FLICK_SPEED && Math.sign(speed) === Math.sign(moved);
  const turns = isFlick || Math.abs(moved) > width * TURN_SHARE;
  return clamp(turns ? page - Math.sign(moved) : page, 0, count - 1);
}
