/*
 * Asks `isStrayTap` in the capture phase, before the children; a true answer makes this view the
 * responder, so no child gets the press.
 */
import type { PropsWithChildren } from 'react';
import { type GestureResponderEvent, View } from 'react-native';
import { isStrayTap } from './doubleTap';

const takesTouch = ({ nativeEvent }: GestureResponderEvent) =>
  isStrayTap({ x: nativeEvent.pageX, y: nativeEvent.pageY, time: nativeEvent.timestamp });

/** Keeps stray taps (see `isStrayTap`) from everything inside. */
export const DoubleTapGuard = ({ children }: PropsWithChildren) => (
  <View style={{ flex: 1 }} onStartShouldSetResponderCapture={takesTouch}>
    {children}
  </View>
);
