import type { NativeSide, ScreenSize } from '../NativeSide';
import { type Box, holds, overlap } from './Box';
import { type PaintedView, paintedViews } from './paintedViews';
import type { ScrollPositions } from './ScrollPositions';
import { contentOf, isOpaque, type SeenItem } from './seenItems';
import { systemBars } from './systemBars';
import { isVerticalList } from './viewKinds';

export interface CoveredItem extends Pick<SeenItem, 'kind' | 'text'> {
  /** Its place when the lists around it are scrolled to their ends. */
  box: Box;
}

const HALF_LINE = 8;

/**
 * The texts, fields and icons of the open page that the system's navigation bar covers, and that can't be scrolled
 * clear of it. Backgrounds may reach below the bar.
 */
export function coveredByNavigationBar(
  native: NativeSide,
  size: ScreenSize,
  scrolling: ScrollPositions,
): CoveredItem[] {
  const barTop = size.height - systemBars(size).navigation;
  const boxAtEnd = ({ box, around }: PaintedView): Box => {
    const rest = around
      .filter(isVerticalList)
      .reduce((sum, list) => sum + scrolling.endOf(list).y - scrolling.of(list).y, 0);
    return { ...box, top: box.top - rest, bottom: box.bottom - rest };
  };
  const middleOf = ({ left, right, top, bottom }: Box) =>
    [(left + right) / 2, (Math.max(top, barTop) + bottom) / 2] as const;

  let covered: CoveredItem[] = [];
  for (const painted of paintedViews(native.views, native.places(), size)) {
    const box = boxAtEnd(painted);
    const shown = overlap(box, painted.clip);
    if (isOpaque(painted.view)) covered = covered.filter((item) => !holds(shown, ...middleOf(item.box)));
    const content = contentOf(painted.view);
    if (!content?.text.trim() || !holds(painted.clip, ...middleOf(box))) continue;
    const half = (box.bottom - box.top) / 2;
    const tolerated = content.kind === 'text' ? Math.min(half, HALF_LINE) : half;
    if (box.bottom - barTop > tolerated) covered.push({ ...content, box });
  }
  return covered;
}
