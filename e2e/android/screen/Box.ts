import type { NativeView, Place } from '../NativeSide';

/** A part of the screen. */
export interface Box {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

export interface Shift {
  x: number;
  y: number;
}

export const boxAt = ({ pageX, pageY, width, height }: Place, { x, y }: Shift): Box => ({
  left: pageX + x,
  top: pageY + y,
  right: pageX + x + width,
  bottom: pageY + y + height,
});

export const overlap = (one: Box, other: Box): Box => ({
  left: Math.max(one.left, other.left),
  top: Math.max(one.top, other.top),
  right: Math.min(one.right, other.right),
  bottom: Math.min(one.bottom, other.bottom),
});

export const holds = ({ left, top, right, bottom }: Box, x: number, y: number) =>
  x >= left && x < right && y >= top && y < bottom;

/** `shift` plus that of the view's own transform, which moves the view after the layout. */
export function shiftedBy({ props }: NativeView, shift: Shift): Shift {
  const sum = { ...shift };
  for (const { translateX, translateY } of Array.isArray(props.transform) ? props.transform : []) {
    if (typeof translateX === 'number') sum.x += translateX;
    if (typeof translateY === 'number') sum.y += translateY;
  }
  return sum;
}

/** The views from the lowest to the topmost. */
export const inPaintOrder = (views: readonly NativeView[]): NativeView[] =>
  [...views].sort((one, other) => Number(one.props.zIndex ?? 0) - Number(other.props.zIndex ?? 0));
