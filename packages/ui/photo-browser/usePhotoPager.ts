/*
 * Turns pages of a photo strip and zooms the photo in sight. Gestures write to shared values on
 * the UI thread, and the listeners are called back on the React Native thread. Every gesture but
 * the single tap first runs `begin`, which stops animations and records the starting state;
 * updates are computed from that record. On release, `turnTo` settles the strip on a page and
 * `zoomTo` settles the photo within its limits.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { cancelAnimation, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import {
  clamp,
  MOST_ZOOM,
  pageAfter,
  panLimits,
  type Size,
  TAP_ZOOM,
  type Zoom,
  zoomAt,
} from './photoGeometry';

interface PhotoPagerOptions {
  count: number;
  /**
   * Read on the first render only; later changes don't turn the page.
   */
  initial: number;
  frame: Size;
  onTurn(page: number): void;
  /** Told whether the photo in sight is enlarged. */
  onZoom(isEnlarged: boolean): void;
  onTap(): void;
}

const WHOLE: Zoom = { scale: 1, x: 0, y: 0 };
const TURN = { duration: 250 };
const SETTLE = { duration: 200 };

/** What a mouse or buttons do with the photos. */
export interface PhotoMoves {
  turnBy(pages: number): void;
  /** Enlarges around a point of the frame. */
  zoomBy(factor: number, x: number, y: number): void;
}

/** Moves a strip of photos and enlarges the one in sight, by touch, mouse and keys. */
export function usePhotoPager({ count, initial, frame, ...listeners }: PhotoPagerOptions) {
  const { width, height } = frame;
  const latest = useRef(listeners);
  // Renewed on each render, so the stable wrappers below reach the current callbacks without the
  // gestures being rebuilt.
  latest.current = listeners;
  // The gestures stay the same ones however often their owner is drawn.
  const [{ onTurn, onZoom, onTap }] = useState(() => ({
    onTurn: (next: number) => latest.current.onTurn(next),
    onZoom: (isEnlarged: boolean) => latest.current.onZoom(isEnlarged),
    onTap: () => latest.current.onTap(),
  }));
  const page = useSharedValue(initial);
  // Offset of the whole strip: page 2 in a frame 400 wide rests at -800.
  const strip = useSharedValue(-initial * width);
  /** Of the photo on `zoomedPage`; every other one is whole. */
  const zoom = useSharedValue(WHOLE);
  const zoomedPage = useSharedValue(initial);
  /** Width by height of the photos that are loaded. */
  const ratios = useSharedValue<Record<number, number>>({});
  // State at the start of a gesture. Translation and scale are reported relative to that start, so
  // adding them to the live values would count them repeatedly.
  const start = useSharedValue({ ...WHOLE, strip: 0, focalX: 0, focalY: 0 });

  // Offsets in the old frame's size mean nothing in the new one, so the page is kept and the zoom
  // dropped.
  useEffect(() => {
    strip.value = -page.value * width;
    zoom.value = WHOLE;
  }, [width, height]);

  const moves = useMemo(() => {
    // Gestures count from the top left corner, the geometry functions from the middle.
    const middle = (x: number, y: number) => {
      'worklet';
      return { x: x - width / 2, y: y - height / 2 };
    };

    /** Keeps the edges of an enlarged photo out of the frame. */
    const within = ({ scale, x, y }: Zoom): Zoom => {
      'worklet';
      // Until a photo's ratio is known, it is treated as filling the frame.
      const limits = panLimits({ width, height }, ratios.value[page.value] ?? width / height, scale);
      return { scale, x: clamp(x, -limits.x, limits.x), y: clamp(y, -limits.y, limits.y) };
    };

    const begin = () => {
      'worklet';
      cancelAnimation(strip);
      cancelAnimation(zoom);
      // A turn that was interrupted has changed `page` but not yet the zoom, so this catches up.
      if (zoomedPage.value !== page.value) {
        zoomedPage.value = page.value;
        zoom.value = WHOLE;
      }
      start.value = { ...zoom.value, strip: strip.value, focalX: 0, focalY: 0 };
    };

    const zoomTo = (next: Zoom) => {
      'worklet';
      zoom.value = withTiming(within(next), SETTLE);
      scheduleOnRN(onZoom, next.scale > 1);
    };

    // `page` changes at once, but the zoom stays with the old photo until the strip has arrived;
    // otherwise that photo would shrink while still in sight. If the turn is interrupted, `begin`
    // does the reset.
    const turnTo = (next: number) => {
      'worklet';
      const leaves = next !== page.value;
      page.value = next;
      strip.value = withTiming(-next * width, TURN, (isFinished) => {
        if (!isFinished || !leaves) return;
        zoomedPage.value = next;
        zoom.value = WHOLE;
      });
      if (!leaves) return;
      scheduleOnRN(onZoom, false);
      scheduleOnRN(onTurn, next);
    };

    const drag = Gesture.Pan()
      .maxPointers(1)
      .minDistance(6)
      .onStart(begin)
      .onUpdate(({ translationX, translationY }) => {
        const { scale, x, y, strip: from } = start.value;
        // In a frame 400 wide, a photo of that width at scale 2 can move 200 either way. Starting
        // at 150, a drag of 100 moves it to 200 and the strip by the remaining 50.
        const moved = within({ scale, x: x + translationX, y: y + translationY });
        zoom.value = moved;
        // What the photo can't follow turns the page.
        strip.value = from + x + translationX - moved.x;
      })
      .onEnd(({ velocityX }) => {
        // Distance from the page's resting place. On page 2 at width 400, a strip at -950 gives
        // -150, which passes the 30% share and turns to page 3.
        const moved = strip.value + page.value * width;
        turnTo(pageAfter(page.value, count, width, moved, velocityX));
      });

    const pinch = Gesture.Pinch()
      .onStart(({ focalX, focalY }) => {
        begin();
        start.value = { ...start.value, focalX, focalY };
      })
      .onUpdate(({ scale, focalX, focalY }) => {
        const from = start.value;
        // A pinch may overshoot, from 0.6 up to 6, and settles between 1 and 5 on release.
        const next = zoomAt(
          from,
          clamp(from.scale * scale, 0.6, MOST_ZOOM * 1.2),
          middle(from.focalX, from.focalY),
        );
        // The photo also follows the fingers as their midpoint moves.
        zoom.value = { ...next, x: next.x + focalX - from.focalX, y: next.y + focalY - from.focalY };
      })
      .onEnd(() => {
        const { scale, x, y } = zoom.value;
        zoomTo(scale <= 1 ? WHOLE : { scale: Math.min(scale, MOST_ZOOM), x, y });
      });

    const doubleTap = Gesture.Tap()
      .numberOfTaps(2)
      .onEnd(({ x, y }) => {
        begin();
        // In a frame 400 wide, a tap at 300 lies 100 right of the middle; enlarging to 2.5 gives
        // an x of 100 - 250 = -150, which keeps that spot under the finger.
        zoomTo(zoom.value.scale > 1 ? WHOLE : zoomAt(WHOLE, TAP_ZOOM, middle(x, y)));
      });

    const tap = Gesture.Tap().onEnd(() => scheduleOnRN(onTap));

    // The single tap waits until a double tap is ruled out, so a double tap doesn't also call
    // `onTap`.
    return {
      gesture: Gesture.Simultaneous(drag, pinch, Gesture.Exclusive(doubleTap, tap)),
      turnBy(pages: number) {
        turnTo(clamp(page.value + pages, 0, count - 1));
      },
      zoomBy(factor: number, x: number, y: number) {
        begin();
        const scale = clamp(zoom.value.scale * factor, 1, MOST_ZOOM);
        // Set without animation, and limited at once because no release follows that would settle
        // it.
        zoom.value = within(zoomAt(zoom.value, scale, middle(x, y)));
        onZoom(scale > 1);
      },
      setRatio(index: number, ratio: number) {
        // Assigns a new object, since a change inside the old one would not be noticed.
        ratios.value = { ...ratios.value, [index]: ratio };
      },
    };
  }, [count, width, height, onTurn, onZoom, onTap]);

  return { ...moves, strip, zoom, zoomedPage };
}
