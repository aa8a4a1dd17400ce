import { useEffect, useState } from 'react';
import type { Passing } from './usePassingBy';

/** Uses a CSS transition, because updating every frame from JavaScript would keep a slow machine busy. */
export function usePassingBy({ by, duration, axis }: Passing) {
  const [isMoving, setMoving] = useState(false);
  useEffect(() => {
    const frame = requestAnimationFrame(() => setMoving(true));
    return () => cancelAnimationFrame(frame);
  }, []);
  return {
    transform: `${axis}(${isMoving ? -by : 0}px)`,
    transition: `transform ${isMoving ? duration : 0}ms linear`,
    willChange: 'transform',
  } as object;
}
