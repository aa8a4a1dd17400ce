/*
 * Draws a window of the given size with shade on all four sides, and sweeps a line down it while
 * isScanning is true. One animated value links the two halves: the effect drives it and the render
 * turns it into the line's offset. The overlay takes no touches, so they reach what lies beneath.
 */
import { cameraColors } from '@client/vek-component/camera/cameraColors';
import { EText } from '@client/vek-component/text/EText';
import type { KitTheme } from '@client/vek-component/theme/theme';
import { useKitStyles } from '@client/vek-component/theme/useKitTheme';
import { useEffect, useState } from 'react';
import { Animated, Easing, Platform, StyleSheet, View } from 'react-native';

interface ScanWindowProps {
  width: number;
  height: number;
  lineDuration?: number;
  isScanning: boolean;
  prompt?: string;
}

/** Shades the preview around a window in which a line moves while codes are taken. */
export function ScanWindow({ width, height, lineDuration = 2000, isScanning, prompt }: ScanWindowProps) {
  const styles = useKitStyles(getStyles);
  // The initializer runs once, so every render and every loop works on the same value.
  const [lineTop] = useState(() => new Animated.Value(0));

  useEffect(() => {
    if (!isScanning) return;
    // The loop sets the value back before each pass: with a height of 200 and the default 2000 ms,
    // the line moves 100 units a second and then starts again at the top.
    const passes = Animated.loop(
      Animated.timing(lineTop, {
        toValue: height,
        duration: lineDuration,
        easing: Easing.linear,
        useNativeDriver: Platform.OS !== 'web',
      }),
    );
    passes.start();
    // A change of height, duration or isScanning stops the old loop before another starts, so two
    // loops never drive the same value.
    return () => passes.stop();
  }, [lineTop, height, lineDuration, isScanning]);

  return (
    <View style={styles.overlay}>
      <View style={styles.shade} />
      <View style={styles.middle}>
        <View style={styles.shade} />
        <View style={[styles.window, { width, height }]}>
          {isScanning && <Animated.View style={[styles.line, { transform: [{ translateY: lineTop }] }]} />}
        </View>
        <View style={styles.shade} />
      </View>
      <View style={styles.shade}>{prompt ? <EText style={styles.prompt}>{prompt}</EText> : null}</View>
    </View>
  );
}

/**
 * The shades share the space that is left: in a row 400 wide, a window of 240 leaves 80 on each
 * side.
 */
const getStyles = ({ colors, fonts, space }: KitTheme) =>
  StyleSheet.create({
    overlay: { position: 'absolute', inset: 0, pointerEvents: 'none' },
    shade: { flex: 1, backgroundColor: cameraColors.shade },
    middle: { flexDirection: 'row' },
    window: { flexShrink: 1, overflow: 'hidden', borderWidth: 1, borderColor: cameraColors.text },
    line: { height: 2, marginHorizontal: 8, backgroundColor: colors.primaryThemeColor },
    prompt: {
      marginTop: 12,
      paddingHorizontal: space.hSpacingMd,
      fontSize: fonts.sizeAssist,
      color: cameraColors.text,
      textAlign: 'center',
    },
  });
