import { KWImage } from '@client/ui/image/KWImage';
import { memo, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import type { PhotoPagerProps } from './PhotoPager';
import type { Size, Zoom } from './photoGeometry';
import { useMouseAndKeys } from './useMouseAndKeys';
import { usePhotoPager } from './usePhotoPager';

/** A horizontal strip of photos in a frame of known size. Only the current photo and its neighbours are loaded. */
export function PhotoStrip({
  photos,
  initial,
  onTurn,
  onTap,
  moves,
  frame,
}: PhotoPagerProps & { frame: Size }) {
  const [page, setPage] = useState(initial);
  const [isEnlarged, setEnlarged] = useState(false);
  const area = useRef<View>(null);
  const pager = usePhotoPager({
    count: photos.length,
    initial,
    frame,
    onTurn(next) {
      setPage(next);
      onTurn?.(next);
    },
    onZoom: setEnlarged,
    onTap: () => onTap?.(),
  });
  if (moves) moves.current = pager;
  useMouseAndKeys(area, pager);
  // A worklet that captured the whole pager would fail, since gestures can't be copied to the UI thread.
  const { strip: position } = pager;
  const strip = useAnimatedStyle(() => ({ transform: [{ translateX: position.value }] }));

  return (
    <GestureDetector gesture={pager.gesture}>
      <View ref={area} style={styles.frame} collapsable={false}>
        <Animated.View style={[styles.strip, strip]}>
          {photos.map((photo, index) =>
            Math.abs(index - page) > 1 ? null : (
              <Photo
                // The same photo may appear twice.
                key={index}
                photo={photo}
                index={index}
                frame={frame}
                isSharp={isEnlarged && index === page}
                zoom={pager.zoom}
                zoomedPage={pager.zoomedPage}
                onRatio={pager.setRatio}
              />
            ),
          )}
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

interface PhotoProps {
  photo: string;
  index: number;
  frame: Size;
  /** Loads the full resolution. A photo that is not zoomed needs only the screen's. */
  isSharp: boolean;
  zoom: SharedValue<Zoom>;
  zoomedPage: SharedValue<number>;
  onRatio(index: number, ratio: number): void;
}

const Photo = memo(function Photo({ photo, index, frame, isSharp, zoom, zoomedPage, onRatio }: PhotoProps) {
  const [isLoading, setLoading] = useState(true);
  const enlarged = useAnimatedStyle(() => {
    const { scale, x, y } = zoom.value;
    return {
      transform:
        zoomedPage.value === index
          ? [{ translateX: x }, { translateY: y }, { scale }]
          : [{ translateX: 0 }, { translateY: 0 }, { scale: 1 }],
    };
  });
  return (
    <Animated.View
      style={[styles.photo, frame, { left: index * frame.width }, enlarged]}
      pointerEvents="none"
    >
      <KWImage
        source={photo}
        style={frame}
        contentFit="contain"
        allowDownscaling={!isSharp}
        onLoad={({ source }) => onRatio(index, source.width / source.height)}
        onLoadEnd={() => setLoading(false)}
      />
      {isLoading && <ActivityIndicator size="large" color="#ffffff" style={styles.spinner} />}
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
  strip: { flex: 1 },
  photo: { position: 'absolute', top: 0 },
  spinner: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
});
