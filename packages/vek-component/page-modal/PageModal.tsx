/*
 * Draws a backdrop and a panel that both follow one animated value, from 0 for closed to 1 for
 * open. The parent receives the show and hide functions through `onGetFunc`; they only set state,
 * and an effect then runs the animation.
 */
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet } from 'react-native';

export interface PageModalContent {
  children: ReactNode;
  /** Height of the panel. */
  height: number;
}

export interface PageModalFunctions {
  showPageModal: (content: PageModalContent) => void;
  hidePageModal: () => void;
}

const DURATION = 200;

/** A panel that slides up over its page. Only its content can close it. */
export function PageModal({ onGetFunc }: { onGetFunc: (functions: PageModalFunctions) => void }) {
  const { height: windowHeight } = useWindowDimensions();
  const [content, setContent] = useState<PageModalContent>();
  const [isOpen, setIsOpen] = useState(false);
  const [presence] = useState(() => new Animated.Value(0));

  // Runs once after mounting. The functions use nothing but state setters, so they don't go stale.
  useEffect(() => {
    onGetFunc({
      showPageModal: (next) => {
        setContent(next);
        setIsOpen(true);
      },
      hidePageModal: () => setIsOpen(false),
    });
  }, []);

  useEffect(() => {
    const toValue = isOpen ? 1 : 0;
    const running = Animated.timing(presence, {
      toValue,
      duration: DURATION,
      useNativeDriver: Platform.OS !== 'web',
    });
    // The content stays mounted while the panel slides out. If it is reopened midway, the cleanup
    // stops this animation, `finished` is false and the new content is kept.
    running.start(({ finished }) => {
      if (finished && !isOpen) setContent(undefined);
    });
    return () => running.stop();
  }, [isOpen, presence]);

  if (!content) return null;
  // In a window 800 high, a panel of height 300 moves from 800, just below the edge, to 500.
  const translateY = presence.interpolate({
    inputRange: [0, 1],
    outputRange: [windowHeight, windowHeight - content.height],
  });
  return (
    <>
      <Animated.View style={[StyleSheet.absoluteFill, styles.backdrop, { opacity: presence }]} />
      <Animated.View style={[StyleSheet.absoluteFill, { transform: [{ translateY }] }]}>
        {content.children}
      </Animated.View>
    </>
  );
}

const styles = StyleSheet.create({ backdrop: { backgroundColor: 'rgba(0, 0, 0, 0.3)' } });
