import { type Box, placePopup } from '@client/ui/drop-down/placePopup';

export type Placement = 'top' | 'bottom' | 'left' | 'right' | 'auto';

interface Size {
  width: number;
  height: number;
}

const EDGE = 8;

const clamp = (start: number, length: number, room: number) =>
  Math.max(EDGE, Math.min(start, room - EDGE - length));

/** The popover's corner, `offset` away from its anchor. A side without the room for it is replaced by another. */
export function placePopover(anchor: Box, size: Size, window: Size, placement: Placement, offset: number) {
  const sides = { left: anchor.x - offset - size.width, right: anchor.x + anchor.width + offset };
  if (placement === 'left' || placement === 'right') {
    const x = [sides[placement], sides.left, sides.right].find(
      (start) => clamp(start, size.width, window.width) === start,
    );
    const y = clamp(anchor.y + (anchor.height - size.height) / 2, size.height, window.height);
    if (x !== undefined) return { x, y };
  }
  const around = {
    x: anchor.x + (anchor.width - size.width) / 2,
    y: anchor.y - offset,
    width: size.width,
    height: anchor.height + 2 * offset,
  };
  const { x, y } = placePopup(around, size, window, placement === 'top' ? 'up' : 'down');
  return { x, y: clamp(y, size.height, window.height) };
}
