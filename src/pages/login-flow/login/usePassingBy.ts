import { useEffect, useRef } from 'react';
import { Animated, Easing } from 'react-native';

export interface Passing {
  /** The distance; nothing moves at 0. */
  by: number;
  duration: number;
  axis: 'translateX' | 'translateY';
}

/** An animated style that moves backwards along the axis once, at constant speed. */
export function usePassingBy({ by, duration, axis }: Passing) {
  const offset = useRef(new Animated.Value(0)).current;
  useEffect(() => {
    offset.setValue(0);
    if (by === 0) return undefined;
    const passing = Animated.timing(offset, {
      toValue: -by,
      duration,
      easing: Easing.linear,
      useNativeDriver: true,
    });
    passing.start();
    return () => passing.stop();
  }, [by, duration, offset]);
  return { transform: [axis === 'translateX' ? { translateX: offset } : { translateY: offset }] };
}
