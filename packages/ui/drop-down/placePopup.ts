/** Distance that a pop-up keeps from the edges of the window. */
const EDGE = 8;

export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Positions a list beside its trigger: on the preferred side, unless the other side has the space for it. */
export function placePopup(
  trigger: Box,
  wanted: { width: number; height: number },
  window: { width: number; height: number },
  direction: 'down' | 'up',
): Box {
  const below = window.height - EDGE - (trigger.y + trigger.height);
  const above = trigger.y - EDGE;
  const opensDown =
    direction === 'down' ? wanted.height <= below || below >= above : wanted.height > above && below > above;

  const width = Math.min(wanted.width, window.width - 2 * EDGE);
  const height = Math.min(wanted.height, opensDown ? below : above);
  const x = Math.max(EDGE, Math.min(trigger.x, window.width - EDGE - width));
  return { x, y: opensDown ? trigger.y + trigger.height : trigger.y - height, width, height };
}
