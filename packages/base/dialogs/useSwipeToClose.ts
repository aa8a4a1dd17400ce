/*
 * Tracks a drag on a swipeable sheet in one of two animated offsets, x for a sheet from the right
 * and y otherwise, and on release either closes the layer or springs the offset back to 0.
 */
import { useMemo, useRef } from 'react';
import { Animated, type GestureResponderHandlers, PanResponder, Platform } from 'react-native';
import { type Layer, layers } from './layers';

const START = 12;
const FAR = 80;
const FAST = 0.6;

interface Swipe {
  x: Animated.Value;
  y: Animated.Value;
  handlers: GestureResponderHandlers | undefined;
}

/** Lets the user drag a sheet back to its edge to close it. */
export function useSwipeToClose({ id, isSwipeable, animationIn }: Layer): Swipe {
  const x = useRef(new Animated.Value(0)).current;
  const y = useRef(new Animated.Value(0)).current;

  const handlers = useMemo(() => {
    if (!isSwipeable) return undefined;
    const sideways = animationIn === 'slideInRight';
    const moving = sideways ? x : y;
    return PanResponder.create({
      onMoveShouldSetPanResponder: (_, { dx, dy }) => {
        const [along, across] = sideways ? [dx, dy] : [dy, dx];
        // For a sheet from the right, dx 30 with dy 10 starts a swipe (30 > 20), but with dy 20 it
        // does not (30 < 40).
        return along > START && along > 2 * Math.abs(across);
      },
      onPanResponderMove: (_, { dx, dy }) => moving.setValue(Math.max(0, sideways ? dx : dy)),
      onPanResponderRelease: (_, { dx, dy, vx, vy }) => {
        if ((sideways ? dx : dy) > FAR || (sideways ? vx : vy) > FAST) layers.close(id);
        // Must use the same driver as the enter animation, because the two values are added.
        else Animated.spring(moving, { toValue: 0, useNativeDriver: Platform.OS !== 'web' }).start();
      },
      // Another responder has taken the gesture over, so no release follows and the offset is
      // reset here.
      onPanResponderTerminate: () => moving.setValue(0),
    }).panHandlers;
  }, [id, isSwipeable, animationIn, x, y]);

  return { x, y, handlers };
}
