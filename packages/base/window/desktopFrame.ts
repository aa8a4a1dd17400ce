/** Widths of the side columns of the pad's desktop frame. */
export const LEFT_MENU_WIDTH = 80;
export const CENTER_VIEW_WIDTH = 500;
export const PAGE_GAP = 10;

const FRAME_WIDTH = LEFT_MENU_WIDTH + CENTER_VIEW_WIDTH + 2 * PAGE_GAP;

let isShown = () => false;

/** Registers the check for whether the desktop frame is shown. It runs on every use, since the mode is per session. */
export function setDesktopFrameSource(source: () => boolean): void {
  isShown = source;
}

export function desktopFrameWidth(): number {
  return isShown() ? FRAME_WIDTH : 0;
}
