import type {
  StackCardInterpolatedStyle,
  StackCardInterpolationProps,
  StackNavigationOptions,
} from '@react-navigation/stack';
import { Animated, Easing, StyleSheet, type ViewStyle } from 'react-native';

const DURATION_MS = 250;
const DIMMED = 0.07;

/** React Native's types lack these properties of React Native for Web. */
const css = (style: object) => style as ViewStyle;

const styles = StyleSheet.create({
  card: css({
    animationDuration: `${DURATION_MS}ms`,
    animationKeyframes: [{ '0%': { transform: 'translateX(100%)' } }],
    animationTimingFunction: 'ease-out',
    transitionDuration: `${DURATION_MS}ms`,
    transitionProperty: 'transform',
    transitionTimingFunction: 'ease-out',
  }),
  overlay: css({
    animationDuration: `${DURATION_MS}ms`,
    animationKeyframes: [{ '0%': { opacity: 0 } }],
    transitionDuration: `${DURATION_MS}ms`,
    transitionProperty: 'opacity',
  }),
});

/**
 * The browser slides the page by itself, even while the client is busy rendering it. The navigator's own animation
 * would render the cards again for every frame.
 */
function slideByBrowser({
  index,
  current,
  closing,
  layouts,
}: StackCardInterpolationProps): StackCardInterpolatedStyle {
  if (index === 0) return {};
  // The page below is displayed when the progress falls below 1, so this page must not leave before.
  const hasBegun = current.progress.interpolate({ inputRange: [0, 1 - 1e-5, 1], outputRange: [1, 1, 0] });
  const isLeaving = Animated.multiply(closing as Animated.Value, hasBegun);
  return {
    cardStyle: [
      styles.card,
      { transform: [{ translateX: Animated.multiply(isLeaving, layouts.screen.width) }] },
    ],
    overlayStyle: [
      styles.overlay,
      { opacity: isLeaving.interpolate({ inputRange: [0, 1], outputRange: [DIMMED, 0] }) },
    ],
  };
}

export const pageTransition: StackNavigationOptions = {
  cardOverlayEnabled: true,
  cardStyleInterpolator: slideByBrowser,
  transitionSpec: {
    // The page below is detached when this ends.
    open: { animation: 'timing', config: { duration: 0, delay: DURATION_MS } },
    // The page below is attached as soon as the value changes, so this one runs from frame to frame.
    close: { animation: 'timing', config: { duration: DURATION_MS, easing: Easing.linear } },
  },
};
