import type { NativeView, Place, ScreenSize } from '../NativeSide';
import { type Box, boxAt, inPaintOrder, overlap, type Shift, shiftedBy } from './Box';
import { clipsContent, isField, isLeftOut } from './viewKinds';
import { isWindow, windowsOf } from './windowsOf';

export interface PaintedView {
  view: NativeView;
  box: Box;
  /** The part of the screen that the views around it leave to it. */
  clip: Box;
  /** The views around it, the outermost first. */
  around: readonly NativeView[];
}

/** The views that Android paints, in this order. A later one may cover earlier ones. */
export function* paintedViews(
  views: readonly NativeView[],
  places: ReadonlyMap<number, Place>,
  { width, height }: ScreenSize,
): Generator<PaintedView> {
  function* paint(
    siblings: readonly NativeView[],
    clip: Box,
    shift: Shift,
    around: readonly NativeView[],
  ): Generator<PaintedView> {
    for (const view of inPaintOrder(siblings)) {
      const place = places.get(view.tag);
      if (!place || isWindow(view) || isLeftOut(view) || view.props.opacity === 0) continue;
      const own = shiftedBy(view, shift);
      const box = boxAt(place, own);
      yield { view, box, clip, around };
      // What is in a text or a field belongs to it.
      if (view.type === 'RCTText' || isField(view)) continue;
      yield* paint(view.children, clipsContent(view) ? overlap(box, clip) : clip, own, [...around, view]);
    }
  }
  const screen = { left: 0, top: 0, right: width, bottom: height };
  for (const window of windowsOf(views)) yield* paint(window, screen, { x: 0, y: 0 }, []);
}
