import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet } from 'react-native';
import type { ScrollMotion } from './ScrollMotion';

const FADE_MS = 150;

interface FloatingLayerProps {
  motion: ScrollMotion;
  children: ReactNode;
}

/** Holds the buttons that float above a list, and hides them while the list is scrolled. */
export const FloatingLayer = observer(function FloatingLayer({ motion, children }: FloatingLayerProps) {
  const { isMoving } = motion;
  const [opacity] = useState(() => new Animated.Value(1));
  useEffect(() => {
    const fading = Animated.timing(opacity, {
      toValue: isMoving ? 0 : 1,
      duration: FADE_MS,
      useNativeDriver: Platform.OS !== 'web',
    });
    fading.start();
    return () => fading.stop();
  }, [opacity, isMoving]);
  return (
    <Animated.View style={[StyleSheet.absoluteFill, isMoving ? styles.hidden : styles.shown, { opacity }]}>
      {children}
    </Animated.View>
  );
});

// "box-none" has an effect in a browser only in a style sheet.
const styles = StyleSheet.create({
  shown: { pointerEvents: 'box-none' },
  hidden: { pointerEvents: 'none' },
});
