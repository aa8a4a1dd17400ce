import { toastMessage } from '@client/base/dialogs/toast';
import type { FlashListProps, FlashListRef } from '@shopify/flash-list';
import type { RefObject } from 'react';
import { Dimensions, type View } from 'react-native';

/** What `showRow` needs of a list. */
export interface RowFinder
  extends Pick<
    FlashListRef<unknown>,
    | 'getLayout'
    | 'getFirstItemOffset'
    | 'getAbsoluteLastScrollOffset'
    | 'getNativeScrollRef'
    | 'scrollToOffset'
  > {
  props: Pick<FlashListProps<unknown>, 'data' | 'stickyHeaderIndices'>;
}

const PAUSE_MS = 50;
const TRIES = 8;

let next: ReturnType<typeof setTimeout> | undefined;

interface Place {
  top: number;
  bottom: number;
  /** The top of the row's heading. */
  headTop: number;
}

type Range = readonly [from: number, to: number];

/** How far a list has to scroll until a row lies in one of the areas, with its heading if there is room. */
function distanceTo(
  { top, bottom, headTop }: Place,
  areas: Range[],
  [least, most]: Range,
): number | undefined {
  if (areas.some(([from, to]) => top >= from && bottom <= to)) return 0;
  for (const start of [headTop, top]) {
    const [nearest] = areas
      .filter(([from, to]) => bottom - start <= to - from)
      .map(([from, to]) => (start < from ? start - from : bottom - to))
      .filter((distance) => distance >= least && distance <= most)
      .sort((a, b) => Math.abs(a) - Math.abs(b));
    if (nearest !== undefined) return nearest;
  }
  return undefined;
}

/**
 * Brings a row into view, for example after a scan, below or above the message about it. The list doesn't move if the row
 * can be seen already, and otherwise just as far as needed to see it with the last row before it that is a heading.
 */
export function showRow<Row>(
  list: RefObject<RowFinder | null>,
  isWanted: (row: Row, index: number) => boolean,
  isHeading: (row: Row) => boolean = () => false,
): void {
  /** How far the list can be scrolled, once it is known. */
  let end = Number.POSITIVE_INFINITY;
  let target = 0;

  function attempt(triesLeft: number) {
    const { current } = list;
    const rows = (current?.props.data ?? []) as Row[];
    const index = rows.findLastIndex(isWanted);
    const row = current?.getLayout(index);
    if (!current || !row) return retry(triesLeft);
    const headIndex = rows.findLastIndex((each, position) => position <= index && isHeading(each));
    const stuck = (current.props.stickyHeaderIndices ?? []).findLast((position) => position < index) ?? -1;
    const view = current.getNativeScrollRef() as unknown as View | null;
    view?.measureInWindow((_x, listTop, _width, height) => {
      const offset = current.getAbsoluteLastScrollOffset();
      // At first the list may not have its full height yet.
      if (triesLeft < TRIES / 2 && offset < target - 1) end = offset;
      const start = current.getFirstItemOffset() - offset;
      const place = {
        top: start + row.y,
        bottom: start + row.y + row.height,
        headTop: start + (current.getLayout(headIndex) ?? row).y,
      };
      const middle = Dimensions.get('window').height / 2 - listTop;
      const covered = toastMessage.getSnapshot() ? toastMessage.height / 2 : 0;
      const top = current.getLayout(stuck)?.height ?? 0;
      const areas: Range[] = [
        [top, Math.min(height, middle - covered)],
        [Math.max(top, middle + covered), height],
      ];
      const range: Range = [-offset, end - offset];
      const distance = distanceTo(place, areas, range) ?? distanceTo(place, [[top, height]], range);
      if (!distance) return;
      target = offset + distance;
      current.scrollToOffset({ offset: target, animated: false });
      // Only now the heights of the rows around it are known.
      retry(triesLeft);
    });
  }

  function retry(triesLeft: number) {
    clearTimeout(next);
    if (triesLeft > 0) next = setTimeout(() => attempt(triesLeft - 1), PAUSE_MS);
  }

  // The row may be new, and is rendered first.
  retry(TRIES);
}
