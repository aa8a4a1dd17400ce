import type { IObservableValue } from 'mobx';
import { observer } from 'mobx-react-lite';
import { type ReactElement, type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { Animated, Platform, Pressable, StyleSheet, View } from 'react-native';
import type { SheetPlace } from './placeSheet';

/** Closes the sheet, and calls `then` once it has closed. */
export type CloseSheet = (then?: () => void) => void;
/** Renders the panel. `height` is the maximum available. */
export type RenderPanel = (close: CloseSheet, height: number) => ReactElement;

interface DropSheetProps {
  place: SheetPlace;
  panel: IObservableValue<RenderPanel>;
  remove(): void;
  onLeave?(): void;
  onGone(): void;
  ref?: Ref<{ close: CloseSheet }>;
}

const DURATION = 250;
const SLIDE = 200;
const SHADE = 0.3;

/** A panel that slides down from its trigger and dims the page below. */
export const DropSheet = observer(function DropSheet({
  place,
  panel,
  remove,
  onLeave,
  onGone,
  ref,
}: DropSheetProps) {
  const presence = useRef(new Animated.Value(0)).current;
  const afterwards = useRef<() => void>(undefined);
  const isLeaving = useRef(false);
  const told = useRef({ onLeave, onGone });

  const run = (toValue: number, done?: () => void) =>
    Animated.timing(presence, { toValue, duration: DURATION, useNativeDriver: Platform.OS !== 'web' }).start(
      done,
    );

  useEffect(() => {
    run(1);
    // Runs however the sheet closes: the back key removes it without animation.
    return () => {
      if (!isLeaving.current) told.current.onLeave?.();
      told.current.onGone();
      afterwards.current?.();
    };
  }, []);

  const close: CloseSheet = (then) => {
    if (isLeaving.current) return;
    isLeaving.current = true;
    afterwards.current = then;
    told.current.onLeave?.();
    run(0, remove);
  };
  useImperativeHandle(ref, () => ({ close }));

  const offset = presence.interpolate({ inputRange: [0, 1], outputRange: [-SLIDE, 0] });
  const shade = presence.interpolate({ inputRange: [0, 1], outputRange: [0, SHADE] });
  const outside = <Pressable style={StyleSheet.absoluteFill} accessible={false} onPress={() => close()} />;
  return (
    <View style={styles.sheet}>
      <View style={{ height: place.top }}>{outside}</View>
      <View style={styles.below}>
        <Animated.View style={[StyleSheet.absoluteFill, styles.shade, { opacity: shade }]}>
          {outside}
        </Animated.View>
        <Animated.View
          style={[
            styles.panel,
            { marginLeft: place.left, width: place.width, transform: [{ translateY: offset }] },
          ]}
        >
          {panel.get()(close, place.height)}
        </Animated.View>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  sheet: { flex: 1, width: '100%' },
  below: { flex: 1, overflow: 'hidden' },
  shade: { backgroundColor: '#000' },
  panel: { maxHeight: '100%' },
});
