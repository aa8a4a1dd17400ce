// These run during gestures, so they are worklets. Positions are relative to the centre of the frame.

export const MOST_ZOOM = 5;
/** The zoom after a double tap. */
export const TAP_ZOOM = 2.5;

/** Fraction of the page width that a drag must cover to change page. A flick needs less. */
const TURN_SHARE = 0.3;
const FLICK_SPEED = 500;

export interface Size {
  width: number;
  height: number;
}

/** A shared value needs a type alias; an interface is not accepted. */
export type Zoom = { scale: number; x: number; y: number };

export const clamp = (value: number, least: number, most: number): number => {
  'worklet';
  return Math.min(most, Math.max(least, value));
};

/** How far a zoomed photo can pan before its edge enters the frame. `ratio` is width / height. */
export function panLimits(frame: Size, ratio: number, scale: number) {
  'worklet';
  const width = Math.min(frame.width, frame.height * ratio);
  const height = width / ratio;
  return {
    x: Math.max(0, (width * scale - frame.width) / 2),
    y: Math.max(0, (height * scale - frame.height) / 2),
  };
}

/** Zooms around a point, which stays fixed. */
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
