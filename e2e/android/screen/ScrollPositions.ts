import type { NativeSide, NativeView, ScreenSize } from '../NativeSide';
import { isHorizontalList } from './viewKinds';

export interface Position {
  x: number;
  y: number;
}

export const START: Position = { x: 0, y: 0 };

type Sizes = ReadonlyMap<number, ScreenSize>;

/** How far the lists are scrolled. */
export class ScrollPositions {
  private readonly positions = new Map<number, Position>();
  private readonly extraHeights = new Map<number, number>();

  constructor(private readonly native: NativeSide) {}

  of(list: NativeView): Position {
    return this.positions.get(list.tag) ?? START;
  }

  /** Lets a list scroll further than its content reaches, as it must above the keyboard. */
  setExtraHeight(list: NativeView, height: number): void {
    this.extraHeights.set(list.tag, height);
  }

  /** The position at the end of a list. */
  endOf(list: NativeView, sizes: Sizes = this.native.places()): Position {
    const frame = sizes.get(list.tag);
    const content = list.children[0] && sizes.get(list.children[0].tag);
    if (!frame || !content) return START;
    if (isHorizontalList(list)) return { x: Math.max(0, content.width - frame.width), y: 0 };
    const height = content.height + (this.extraHeights.get(list.tag) ?? 0);
    return { x: 0, y: Math.max(0, height - frame.height) };
  }

  /** The position within the list's content that is nearest to `wanted`. */
  private within(list: NativeView, wanted: Position, sizes?: Sizes): Position {
    const end = this.endOf(list, sizes);
    return { x: Math.max(0, Math.min(wanted.x, end.x)), y: Math.max(0, Math.min(wanted.y, end.y)) };
  }

  /** Scrolls a list back whose content has become shorter, and returns its position. */
  keepWithin(list: NativeView, sizes: Sizes): Position {
    if (this.positions.has(list.tag)) this.positions.set(list.tag, this.within(list, this.of(list), sizes));
    return this.of(list);
  }

  /** Scrolls a list and sends its events: those of a finger only if one has moved it. */
  move(list: NativeView, wanted: Position, isByFinger: boolean): Position {
    const places = this.native.places();
    const { width = 0, height = 0 } = places.get(list.tag) ?? {};
    const content = (list.children[0] && places.get(list.children[0].tag)) ?? { width, height };
    const contentOffset = this.within(list, wanted);
    this.positions.set(list.tag, contentOffset);
    this.native.invalidateLayout();
    const event = {
      contentOffset,
      contentSize: { width: content.width, height: content.height },
      layoutMeasurement: { width, height },
      contentInset: { top: 0, left: 0, bottom: 0, right: 0 },
      zoomScale: 1,
      velocity: START,
    };
    if (isByFinger) this.native.tell(list, 'topScrollBeginDrag', event);
    this.native.tell(list, 'topScroll', event);
    this.native.emitToWorklets(list.tag, 'onScroll', event);
    if (isByFinger) {
      this.native.tell(list, 'topScrollEndDrag', event);
      this.native.tell(list, 'topMomentumScrollEnd', event);
    }
    return contentOffset;
  }
}
