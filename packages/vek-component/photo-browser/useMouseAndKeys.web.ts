import { type RefObject, useEffect, useRef } from 'react';
import type { View } from 'react-native';
import type { PhotoMoves } from './usePhotoPager';

/** One wheel notch zooms by about 20%. */
const WHEEL = 0.002;

/** The wheel zooms and the arrow keys change page. */
export function useMouseAndKeys(frame: RefObject<View | null>, moves: PhotoMoves) {
  const latest = useRef(moves);
  latest.current = moves;

  useEffect(() => {
    const element = frame.current as unknown as HTMLElement;
    const onWheel = (event: WheelEvent) => {
      event.preventDefault();
      const { left, top } = element.getBoundingClientRect();
      latest.current.zoomBy(Math.exp(-event.deltaY * WHEEL), event.clientX - left, event.clientY - top);
    };
    const onKey = ({ key }: KeyboardEvent) => {
      if (key === 'ArrowLeft') latest.current.turnBy(-1);
      else if (key === 'ArrowRight') latest.current.turnBy(1);
    };
    element.addEventListener('wheel', onWheel, { passive: false });
    document.addEventListener('keydown', onKey);
    return () => {
      element.removeEventListener('wheel', onWheel);
      document.removeEventListener('keydown', onKey);
    };
  }, [frame]);
}
