import type { NativeView, ScreenSize } from '../NativeSide';
import type { Box } from './Box';
import type { PaintedView } from './paintedViews';
import type { ScrollPositions } from './ScrollPositions';
import { middleOf, type SeenItem, seenItems } from './seenItems';
import { systemBars } from './systemBars';
import { isVerticalList } from './viewKinds';

const HALF_LINE = 8;

/** The painted views as they lie when all lists are scrolled to their ends. */
function* atEnds(painted: Iterable<PaintedView>, scrolling: ScrollPositions): Generator<PaintedView> {
  for (const each of painted) {
    const rest = each.around
      .filter(isVerticalList)
      .reduce((sum, list) => sum + scrolling.endOf(list).y - scrolling.of(list).y, 0);
    const box = { ...each.box, top: each.box.top - rest, bottom: each.box.bottom - rest };
    yield { ...each, box };
  }
}

/**
 * The texts, fields and icons that the system's navigation bar covers and that can't be scrolled clear of it.
 * Backgrounds may reach below the bar.
 */
export function coveredByNavigationBar(
  painted: Iterable<PaintedView>,
  size: ScreenSize,
  scrolling: ScrollPositions,
  textOf: (field: NativeView) => string,
): SeenItem[] {
  const barTop = size.height - systemBars(size).navigation;
  const middleBelowBar = (box: Box) => middleOf({ ...box, top: Math.max(box.top, barTop) });
  return seenItems(atEnds(painted, scrolling), textOf, middleBelowBar).filter(({ kind, box }) => {
    const half = (box.bottom - box.top) / 2;
    return box.bottom - barTop > (kind === 'text' ? Math.min(half, HALF_LINE) : half);
  });
}
