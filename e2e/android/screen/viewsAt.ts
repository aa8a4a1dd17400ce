import type { NativeView, Place } from '../NativeSide';
import { boxAt, holds, inPaintOrder, type Shift, shiftedBy } from './Box';
import { clipsContent, isLeftOut } from './viewKinds';
import { isWindow, windowsOf } from './windowsOf';

/** The view that gets a touch at a place, and the views around it, the innermost first. */
export function viewsAt(
  views: readonly NativeView[],
  places: ReadonlyMap<number, Place>,
  x: number,
  y: number,
): NativeView[] {
  const search = (siblings: readonly NativeView[], shift: Shift): NativeView[] | undefined => {
    for (const view of inPaintOrder(siblings).reverse()) {
      const place = places.get(view.tag);
      const mode = view.props.pointerEvents ?? 'auto';
      if (!place || isWindow(view) || isLeftOut(view) || mode === 'none') continue;
      const own = shiftedBy(view, shift);
      const isInside = holds(boxAt(place, own), x, y);
      if (!isInside && clipsContent(view)) continue;
      const isWhole = mode === 'box-only' || view.type === 'RCTText';
      const inner = isWhole ? undefined : search(view.children, own);
      if (inner) return [...inner, view];
      if (isInside && mode !== 'box-none') return [view];
    }
  };
  for (const window of windowsOf(views).reverse()) {
    const found = search(window, { x: 0, y: 0 });
    if (found) return found;
  }
  return [];
}
