export const SLIDER_DRAWER_HORIZONTAL_WIDTH = 375;

/** How wide the filter drawer is: as a phone in the pad's landscape layout, else a part of the window. */
export function sliderDrawerWidth(horizontal: boolean, windowWidth: number, wide: boolean): number {
  if (horizontal) return SLIDER_DRAWER_HORIZONTAL_WIDTH;
  return windowWidth * (wide ? 0.5 : 0.8);
}
