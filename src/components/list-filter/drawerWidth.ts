export const SLIDER_DRAWER_HORIZONTAL_WIDTH = 375;

/** The filter drawer's width: a phone's width in the pad's landscape layout, otherwise a fraction of the window. */
export function sliderDrawerWidth(horizontal: boolean, windowWidth: number, wide: boolean): number {
  if (horizontal) return SLIDER_DRAWER_HORIZONTAL_WIDTH;
  return windowWidth * (wide ? 0.5 : 0.8);
}
