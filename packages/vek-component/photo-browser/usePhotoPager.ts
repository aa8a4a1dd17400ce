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
  initial: number;
  frame: Size;
  onTurn(page: number): void;
  /** Called with whether the current photo is zoomed. */
  onZoom(isEnlarged: boolean): void;
  onTap(): void;
}

const WHOLE: Zoom = { scale: 1, x: 0, y: 0 };
const TURN = { duration: 250 };
const SETTLE = { duration: 200 };
/** A finger that moves less is tapping. */
const LEAST_DRAG = 8;

/** Commands for the mouse and for buttons. */
export interface PhotoMoves {
  turnBy(pages: number): void;
  /** Zooms around a point of the frame. */
  zoomBy(factor: number, x: number, y: number): void;
}

/** Paging and zoom for a strip of photos, by touch, mouse and keyboard. */
export function usePhotoPager({ count, initial, frame, ...listeners }: PhotoPagerOptions) {
  const { width, height } = frame;
  const latest = useRef(listeners);
  latest.current = listeners;
  // Stable callbacks, so that the gestures are not recreated when the parent re-renders.
  const [{ onTurn, onZoom, onTap }] = useState(() => ({
    onTurn: (next: number) => latest.current.onTurn(next),
    onZoom: (isEnlarged: boolean) => latest.current.onZoom(isEnlarged),
    onTap: () => latest.current.onTap(),
  }));
  const page = useSharedValue(initial);
  const strip = useSharedValue(-initial * width);
  /** Applies to the photo on `zoomedPage`; all others are unzoomed. */
  const zoom = useSharedValue(WHOLE);
  const zoomedPage = useSharedValue(initial);
  /** Aspect ratios of the loaded photos. */
  const ratios = useSharedValue<Record<number, number>>({});
  const start = useSharedValue({ ...WHOLE, strip: 0, focalX: 0, focalY: 0 });

  useEffect(() => {
    strip.value = -page.value * width;
    zoom.value = WHOLE;
  }, [width, height]);

  const moves = useMemo(() => {
    const middle = (x: number, y: number) => {
      'worklet';
      return { x: x - width / 2, y: y - height / 2 };
    };

    /** Clamps a zoomed photo so that its edges stay outside the frame. */
    const within = ({ scale, x, y }: Zoom): Zoom => {
      'worklet';
      const limits = panLimits({ width, height }, ratios.value[page.value] ?? width / height, scale);
      return { scale, x: clamp(x, -limits.x, limits.x), y: clamp(y, -limits.y, limits.y) };
    };

    const begin = () => {
      'worklet';
      cancelAnimation(strip);
      cancelAnimation(zoom);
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
      .minDistance(LEAST_DRAG)
      .onStart(begin)
      .onUpdate(({ translationX, translationY }) => {
        const { scale, x, y, strip: from } = start.value;
        const moved = within({ scale, x: x + translationX, y: y + translationY });
        zoom.value = moved;
        // Movement beyond the photo's pan limit moves the strip.
        strip.value = from + x + translationX - moved.x;
      })
      .onEnd(({ velocityX }) => {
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
        const next = zoomAt(
          from,
          clamp(from.scale * scale, 0.6, MOST_ZOOM * 1.2),
          middle(from.focalX, from.focalY),
        );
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
        zoomTo(zoom.value.scale > 1 ? WHOLE : zoomAt(WHOLE, TAP_ZOOM, middle(x, y)));
      });

    const tap = Gesture.Tap().onEnd(() => scheduleOnRN(onTap));

    return {
      // In a race, a drag cancels the tap that a quick one would also count as.
      gesture: Gesture.Race(Gesture.Simultaneous(drag, pinch), Gesture.Exclusive(doubleTap, tap)),
      turnBy(pages: number) {
        turnTo(clamp(page.value + pages, 0, count - 1));
      },
      zoomBy(factor: number, x: number, y: number) {
        begin();
        const scale = clamp(zoom.value.scale * factor, 1, MOST_ZOOM);
        zoom.value = within(zoomAt(zoom.value, scale, middle(x, y)));
        onZoom(scale > 1);
      },
      setRatio(index: number, ratio: number) {
        ratios.value = { ...ratios.value, [index]: ratio };
      },
    };
  }, [count, width, height, onTurn, onZoom, onTap]);

  return { ...moves, strip, zoom, zoomedPage };
}
