import { ignoreClickOfDrag } from '@client/base/util/ignoreClickOfDrag';
import { useLayoutEffect, useMemo, useRef, useState } from 'react';
import { Animated, PanResponder, type PanResponderGestureState } from 'react-native';
import {
  BALL_SIZE,
  clampCenterToViewport,
  classifyPointerMove,
  type Point,
  snapToEdge,
} from './ballGeometry';

/** As fractions of the area: at the left edge, because rows have their buttons at the right. */
const FIRST_PLACE: Point = { x: 0, y: 0.6 };

/** Lets the user drag the ball inside an area. It rests at the nearest edge, and stays there when the area changes. */
export function useBallDrag(width: number, height: number, onTap: () => void) {
  const place = useRef(FIRST_PLACE);
  const [centre] = useState(() => new Animated.ValueXY());

  const { restingPoint, panHandlers } = useMemo(() => {
    const inside = (x: number, y: number) => clampCenterToViewport(x, y, width, height, BALL_SIZE);
    const restingPoint = () => inside(place.current.x * width, place.current.y * height);
    const dragged = ({ dx, dy }: PanResponderGestureState) => {
      const { x, y } = restingPoint();
      return inside(x + dx, y + dy);
    };
    const settle = (gesture: PanResponderGestureState) => {
      const { x, y } = dragged(gesture);
      const { edge } = snapToEdge(x, y, width, height, BALL_SIZE);
      const onEdge = { left: { x: 0 }, right: { x: 1 }, top: { y: 0 }, bottom: { y: 1 } }[edge];
      place.current = { x: x / width, y: y / height, ...onEdge };
      Animated.timing(centre, { toValue: restingPoint(), duration: 150, useNativeDriver: false }).start();
    };
    let isDrag = false;
    const { panHandlers } = PanResponder.create({
      // From the first touch: a fast mouse leaves the ball before its first move is reported.
      onStartShouldSetPanResponderCapture: () => true,
      onPanResponderGrant: () => {
        isDrag = false;
      },
      onPanResponderMove: (_, gesture) => {
        if (!isDrag && classifyPointerMove(gesture.dx, gesture.dy) === 'tap') return;
        if (!isDrag) ignoreClickOfDrag();
        isDrag = true;
        centre.setValue(dragged(gesture));
      },
      onPanResponderTerminationRequest: () => false,
      onPanResponderRelease: (_, gesture) => (isDrag ? settle(gesture) : onTap()),
      onPanResponderTerminate: (_, gesture) => settle(gesture),
    });
    return { restingPoint, panHandlers };
  }, [centre, width, height, onTap]);

  useLayoutEffect(() => centre.setValue(restingPoint()), [centre, restingPoint]);
  return { transform: centre.getTranslateTransform(), panHandlers };
}
