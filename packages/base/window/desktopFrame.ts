/** Columns of the pad's desktop frame around the page in its middle. */
export const LEFT_MENU_WIDTH = 80;
export const CENTER_VIEW_WIDTH = 500;
export const PAGE_GAP = 10;

const FRAME_WIDTH = LEFT_MENU_WIDTH + CENTER_VIEW_WIDTH + 2 * PAGE_GAP;

let isShown = () => false;

/** The client tells here when it shows the frame; asked at each use, since the mode outlives no session. */
export function setDesktopFrameSource(source: () => boolean): void {
  isShown = source;
}

export function desktopFrameWidth(): number {
  return isShown() ? FRAME_WIDTH : 0;
}
