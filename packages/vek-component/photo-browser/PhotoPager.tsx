import { lazy, Suspense, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import type { Size } from './photoGeometry';
import type { PhotoMoves } from './usePhotoPager';

export interface PhotoPagerProps {
  photos: readonly string[];
  initial: number;
  onTurn?(page: number): void;
  onTap?(): void;
  /** Receives the pager's controls, for buttons outside it. */
  moves?: { current: PhotoMoves | null };
}

const PhotoStrip = lazy(async () => ({ default: (await import('../gestures/gestureControls')).PhotoStrip }));

export function PhotoPager(props: PhotoPagerProps) {
  const [frame, setFrame] = useState<Size>();
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    setFrame({ width: layout.width, height: layout.height });
  return (
    <View style={styles.frame} onLayout={measure}>
      <Suspense>{frame && frame.width > 0 && <PhotoStrip {...props} frame={frame} />}</Suspense>
    </View>
  );
}

const styles = StyleSheet.create({ frame: { flex: 1, overflow: 'hidden' } });
