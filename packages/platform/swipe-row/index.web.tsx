/*
 * Moves the content by an animated offset between 0, which is closed, and minus the width of the
 * actions, which is open. A pan responder follows the drag and settles the row at one end, and
 * keyboard focus on the actions opens it as well. The actions are mounted only while the row is
 * touched or focused, and their layout supplies the width that limits the drag.
 */
import { type FocusEvent, useEffect, useImperativeHandle, useMemo, useRef, useState } from 'react';
import { Animated, Easing, PanResponder, StyleSheet, View } from 'react-native';
import type { SwipeRowProps } from './types';

const DRAG = 10;
const FLING = 0.5;

/**
 * A row that slides left to reveal its actions. Implemented without the gesture library, which would be the
 * largest part of the initial web bundle.
 */
export function SwipeRow({ ref, enabled, renderActions, onDragStart, children }: SwipeRowProps) {
  const [offset] = useState(() => new Animated.Value(0));
  const [isTouched, setTouched] = useState(false);
  const [isFocused, setFocused] = useState(false);
  // `x` is the end where the row rests or is heading. A drag adds its `dx` to it, so it must not
  // change during the drag.
  const place = useRef({ x: 0, width: 0 }).current;
  // The pan responder is created once and reads the current props through this ref.
  const latest = useRef({ enabled, onDragStart });
  useEffect(() => {
    latest.current = { enabled, onDragStart };
  });

  const { panHandlers, slideTo } = useMemo(() => {
    const slideTo = (x: number) => {
      place.x = x;
      const slide = { toValue: x, duration: 150, easing: Easing.out(Easing.quad), useNativeDriver: false };
      // Only a close that ran to its end unmounts the actions. A new drag or slide interrupts it
      // and leaves them mounted.
      Animated.timing(offset, slide).start(({ finished }) => finished && x === 0 && setTouched(false));
    };
    // With a width of 80, -100 becomes -80 and 20 becomes 0. Until the actions are laid out the
    // width is 0 and the content stays in place.
    const within = (x: number) => Math.min(0, Math.max(-place.width, x));
    const settle = (dx: number, speed: number) => {
      // A fling decides by its direction alone. A slower release opens the row past half: with a
      // width of 80, -41 opens it and -40 closes it.
      const isOpen = Math.abs(speed) > FLING ? speed < 0 : within(place.x + dx) < -place.width / 2;
      slideTo(isOpen ? -place.width : 0);
    };
    const { panHandlers } = PanResponder.create({
      // With `dy` 10, a `dx` of 21 starts a drag and 20 does not, which leaves slanted moves to
      // scrolling.
      onMoveShouldSetPanResponder: (_, { dx, dy }) =>
        latest.current.enabled && Math.abs(dx) > DRAG && Math.abs(dx) > 2 * Math.abs(dy),
      onPanResponderGrant() {
        latest.current.onDragStart();
        setTouched(true);
      },
      onPanResponderMove: (_, { dx }) => offset.setValue(within(place.x + dx)),
      onPanResponderRelease: (_, { dx, vx }) => settle(dx, vx),
      onPanResponderTerminate: (_, { dx }) => settle(dx, 0),
    });
    return { panHandlers, slideTo };
  }, [offset, place]);

  useImperativeHandle(ref, () => ({ close: () => slideTo(0) }), [slideTo]);

  // The keyboard reaches the actions with Tab after the row, which then slides open.
  const onFocus = ({ target }: FocusEvent) => {
    if (enabled && target instanceof Element && target.matches(':focus-visible')) setFocused(true);
  };
  const onBlur = ({ currentTarget, relatedTarget }: FocusEvent) => {
    // Focus that moves between the row and its actions stays inside, so the actions are not
    // unmounted on the way to them.
    if (!currentTarget.contains(relatedTarget)) setFocused(false);
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: only observes the focus of its children
    <div style={ROW} onFocus={onFocus} onBlur={onBlur}>
      <Animated.View {...panHandlers} style={[styles.content, { transform: [{ translateX: offset }] }]}>
        {children}
      </Animated.View>
      {(isTouched || isFocused) && (
        <View
          style={styles.actions}
          onFocus={() => slideTo(-place.width)}
          onBlur={() => isFocused && slideTo(0)}
          onLayout={({ nativeEvent }) => {
            place.width = nativeEvent.layout.width;
          }}
        >
          {renderActions()}
        </View>
      )}
    </div>
  );
}

const ROW = {
  position: 'relative',
  display: 'flex',
  flexDirection: 'column',
  flexShrink: 0,
  overflow: 'hidden',
  zIndex: 0,
} as const;

const styles = StyleSheet.create({
  actions: { position: 'absolute', top: 0, right: 0, bottom: 0, flexDirection: 'row' },
  // The browser handles vertical scrolling and leaves horizontal drags to the row.
  content: { zIndex: 1, touchAction: 'pan-y', userSelect: 'none' } as object,
});
